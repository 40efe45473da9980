import { Point, type DisplayObjectContainer } from '#engine';
import { CacheDelete, CacheNew, VQAnimation } from '#core';
import { VQAttrMgr, type RoleInfo } from '#game';

/** A figure on the map, in a battle or in a window. */
export class MapRoleBase {
    readonly AttrMgr = new VQAttrMgr();
    /** Shown in a window. */
    isOnUI = false;
    /** 1 faces up, 2 down. */
    DIR = 2;
    private info: RoleInfo | null = null;
    private body: VQAnimation | null = null;
    private readonly foot = new Point();
    private scale = 1;

    get Scale(): number { return this.scale; }
    set Scale(v: number) {
        this.scale = v;
        this.place();
    }

    Create(info: RoleInfo, _camp: number, _noBorn = false): boolean {
        this.Release();
        this.info = info;
        return true;
    }

    /** Places the role with its feet at a point. */
    Born(x: number, y: number, _pos = 0, _show = true, _mode = 0): void {
        this.foot.setTo(x, y);
        this.place();
    }

    LoadForShow(container: DisplayObjectContainer): void {
        if (!this.info) return;
        const body = this.body = CacheNew(VQAnimation), up = this.DIR === 1;
        body.Reset();
        if (body.SetAction(this.info.look, up ? 'u_stand' : 'd_stand')) body.gotoAndPlay(1, -1);
        container.addChild(body);
        this.place();
    }

    private place(): void {
        if (!this.body || !this.info) return;
        const up = this.DIR === 1, { scaleU, scaleD, scaleUIU, scaleUID } = this.info;
        this.body.scaleX = this.body.scaleY = this.scale * (up ? scaleU * scaleUIU : scaleD * scaleUID);
        this.body.SetPos(this.foot.x, this.foot.y);
    }

    Release(): void {
        if (!this.body) return;
        this.body.parent?.removeChild(this.body);
        CacheDelete(this.body);
        this.body = null;
    }

    /** 0 hides the bars and the name, 3 shows the name. */
    ShowUIInfo(_mode: number): void {}
    SetPointEff(_position: number, _flag = false): void {}
    createStarEffect(_cardType: number, _star: number): void {}
    SetMainType(_attr: number, _mainType: number): void {}

    // Looks, by card type and rank
    SetDress(_cardType: number, _rank: number, _refresh = true): void {}
    SetWing(_cardType: number, _rank: number, _refresh = true): void {}
    SetWeapon(_cardType: number, _rank: number, _refresh = true): void {}
    SetMount(_cardType: number, _rank: number): void {}
    SetTalisman(_cardType: number, _rank: number): void {}
    SetTalismanSPK(_scene: number): void {}
    SetHonor(_titleType: number): void {}
    SetHalosTitle(_typeId: number, _timeLimit: number): void {}
    StopAction(_action: unknown): void {}
}
