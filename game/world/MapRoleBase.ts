import { TextField, type DisplayObjectContainer } from '#engine';
import { MapObject, VQAnimation } from '#core';
import { VQAttrMgr, type RoleInfo } from '#game';

/** Attributes of a role. */
export const ROLE_ATTR = { speed: 0, mainType: 14, cardId: 16, cardType: 19, name: 20, nameColor: 28, vip: 29 };

const NAME_COLOR = 0xffffff;
const SHADOW = 'shadow';
/** Shows while a body is on its way. */
const PLACEHOLDER = 'wenhao';

/** A figure on the map, in a battle or in a window. */
export class MapRoleBase extends MapObject {
    readonly AttrMgr = new VQAttrMgr();
    /** Shown in a window. */
    isOnUI = false;
    protected info: RoleInfo | null = null;
    private readonly shadow = new VQAnimation();
    private readonly plate = new TextField();
    private isMirrored = false;

    override get lookTag(): string {
        return this.info?.look ?? '';
    }
    get BaseInfo(): RoleInfo | null {
        return this.info;
    }

    Create(info: RoleInfo, _camp: number, _noBorn = false): boolean {
        if (this.info) this.Release();
        this.AttrMgr.Reset();
        this.info = info;
        this.dirTo = 2;
        this.isMirrored = false;
        this.visible = true;
        this.alpha = 1;
        this.rectObj.Reset(0, 0, info.width, info.height);
        return true;
    }

    /** Places the role with its feet at a point. */
    Born(x: number, y: number, _pos = 0, _show = true, _mode = 0): void {
        this.SetPos(x, y);
    }

    /** Shows the role in a window or on a layer, where it lives by itself. */
    LoadForShow(container: DisplayObjectContainer): void {
        if (!this.info) return;
        this.LoadDisplayObj();
        container.addChild(this);
        this.SetAction('stand', -1);
    }

    override LoadDisplayObj(): void {
        super.LoadDisplayObj();
        this.shadow.Reset();
        this.addChildAt(this.shadow, 0);
        if (this.shadow.SetAction(SHADOW, '')) this.shadow.gotoAndPlay(1, -1);
    }

    override ReleaseDisplayObj(): void {
        super.ReleaseDisplayObj();
        this.shadow.Release();
        this.ShowUIInfo(0);
    }

    override Release(): void {
        super.Release();
        this.parent?.removeChild(this);
        this.actionTag = '';
        this.info = null;
    }

    /** Actions have a picture from the front and one from behind. */
    override SetSeqAction(action: string): boolean {
        const { info, curAction } = this;
        if (!info) return false;
        const up = this.DIR === 1,
            scale = this.isOnUI ? (up ? info.scaleUIU : info.scaleUID) : up ? info.scaleU : info.scaleD;
        curAction.scaleX = this.isMirrored ? -scale : scale;
        curAction.scaleY = scale;
        return curAction.SetAction(info.look, `${up ? 'u' : 'd'}_${action}`, PLACEHOLDER);
    }

    /** Figures are drawn looking left. */
    RoleDirTo(dx: number, dy: number): void {
        const { curAction } = this;
        if (dx) this.isMirrored = dx > 0;
        curAction.scaleX = Math.abs(curAction.scaleX) * (this.isMirrored ? -1 : 1);
        this.DIR = dy < 0 ? 1 : 2;
    }

    /** 0 hides the bars and the name; any other mode shows the name. */
    ShowUIInfo(mode: number): void {
        const { plate, info } = this;
        if (!mode || !info) return void plate.parent?.removeChild(plate);
        const vip = this.AttrMgr.GetAttr(ROLE_ATTR.vip),
            name = this.AttrMgr.GetAttr(ROLE_ATTR.name, info.name),
            width = 240;
        Object.assign(plate, {
            text: vip ? `VIP${vip} ${name}` : name,
            size: 22,
            bold: true,
            stroke: 3,
            strokeColor: 0x2a1640,
            textColor: this.AttrMgr.GetAttr(ROLE_ATTR.nameColor, NAME_COLOR),
            textAlign: 'center',
            width,
            x: -width / 2,
            y: -info.height * this.curAction.scaleY - 34,
        });
        this.addChild(plate);
    }

    SetPointEff(_position: number, _flag = false): void {}
    createStarEffect(_cardType: number, _star: number): void {}
    SetMainType(attr: number, mainType: number): void {
        this.AttrMgr.SetAttr(attr, mainType);
    }

    // Looks, by card type and rank
    SetDress(_cardType: number, _rank: number, _refresh = true): void {}
    SetWing(_cardType: number, _rank: number, _refresh = true): void {}
    SetWeapon(_cardType: number, _rank: number, _refresh = true): void {}
    SetMount(_cardType: number, _rank: number): void {}
    SetTalisman(_cardType: number, _rank: number): void {}
    SetTalismanSPK(_scene: number): void {}
    SetHonor(_titleType: number): void {}
    SetHalosTitle(_typeId: number, _timeLimit: number): void {}

    StopAction(_action: unknown): void {
        this.curAction.stop();
    }
}
