import type { DisplayObjectContainer } from '#engine';
import { MapObject, SceneMgr, type SimplePt } from '#core';
import {
    BattleInfoMgr,
    BattleMgr,
    CAMP,
    CurveFlight,
    FACING,
    SPEAK_SCENE,
    TALISMAN_CFG,
    TALISMAN_OFFY,
    VQSpeakUI,
    type LookRecord,
    type MapRoleBase,
} from '#game';

/** Fixed places, aside from the owner's feet and above them: in a window; in a single battle with a mercenary in the hero's place, and without. */
const OFF_PT: readonly SimplePt[] = [
    { x: -90, y: 120 },
    { x: 110, y: 155 },
    { x: 90, y: 145 },
];
/** How far the talisman floats above the head, and how far it bobs up and down. */
const ABOVE = 30,
    BOB = 15;
const DRIFT_TIME = 1500,
    BOB_TIME = 4000;

/** Floats beside a role and drifts after it. Its owner updates it. */
export class MapTalisman extends MapObject {
    private roleOwner: MapRoleBase | null = null;
    private info: LookRecord | null = null;
    private spker: VQSpeakUI | null = null;
    private ptOff: SimplePt | null = null;
    private readonly drift = new CurveFlight();
    /** The height that it bobs around. */
    private hover = 0;
    /** Time of the bob, which begins in the middle of a rise. */
    private passTime1 = 0;

    get isCreated(): boolean {
        return !!this.roleOwner;
    }

    override get lookTag(): string {
        return this.info?.mrc ?? '';
    }

    Create(role: MapRoleBase, info: LookRecord): boolean {
        this.roleOwner = role;
        this.info = info;
        this.ptOff = null;
        this.passTime1 = BOB_TIME / 2;
        this.visible = true;
        this.alpha = this.scaleX = 1;
        return true;
    }

    LoadWithLayer(layer: DisplayObjectContainer): void {
        const { roleOwner: role, info } = this,
            scene = SceneMgr.Ins;
        if (!role || !info) return;
        const isOnMap = layer === scene.MapLayer_BaseObj,
            isInBattle = layer === scene.MapLayer_GroundObj;
        layer.addChild(this);
        this.LoadDisplayObj();
        this.SetAction('d_stand', -1);
        this.OnDirUpd();
        const isAlone = isInBattle && role.Camp === CAMP.own && BattleMgr.Ins.IsSingleBattle();
        this.ptOff = isAlone ? OFF_PT[BattleInfoMgr.Ins.IsMerOcp() ? 1 : 2] : null;
        const bubbles = isOnMap ? scene.MapLayer_BaseObj_FEFF : isInBattle ? scene.MapLayer_Ground_FEFFECT : layer;
        (this.spker ??= new VQSpeakUI()).Create(role, info, bubbles, VQSpeakUI.dirBeside(role));
        if (isOnMap || isInBattle) this.SetSpkScene(isOnMap ? SPEAK_SCENE.map : SPEAK_SCENE.battle);
        this.UpdatePos(true);
    }

    SetSpkScene(scene: number): void {
        if (!this.roleOwner) return;
        this.scaleX = scene === SPEAK_SCENE.battle && this.info?.dirChg && this.roleOwner.Camp === CAMP.own ? -1 : 1;
        if (scene === SPEAK_SCENE.figure) this.ptOff = OFF_PT[0];
        this.UpdatePos(true);
        this.spker?.SetSpkScene(scene);
    }

    /** @param force puts it at its place at once */
    UpdatePos(force = false): void {
        if (!this.roleOwner) return;
        this.hover = this.ptOff?.y ?? this.roleOwner.GetRelRoleH() + ABOVE;
        this.bob(0);
        if (!force) return;
        const { wantedX: x, wantedY: y } = this;
        this.drift.start(x, y, x, y, 0);
        this.SetPos(x, y);
    }

    // In a window it is a child of its owner.

    private get wantedX(): number {
        const role = this.roleOwner!,
            { ratio, offset } = TALISMAN_CFG.posX;
        return (role.isOnUI ? 0 : role.worldX) + (this.ptOff?.x ?? -role.MirrorSign * (role.GetRelRoleW() * ratio + offset));
    }

    private get wantedY(): number {
        const role = this.roleOwner!,
            { ratio, offset } = TALISMAN_CFG.posY;
        return (role.isOnUI ? 0 : role.worldY) - (this.ptOff ? 0 : role.GetRelRoleH() * ratio + offset);
    }

    override OnUpdateScrPos(): void {
        this.spker?.SetPos(this.worldX, this.worldY + BOB - this.hover + TALISMAN_OFFY);
    }

    override OnDirUpd(): void {
        const { roleOwner: role, info } = this;
        if (role && info) this.curAction.SetScale(((role.DIR === FACING.up ? info.sU : info.sD) || 1) * (role.isOnUI ? 1 : role.Scale));
    }

    OnOwnerDie(): void {
        this.show(false);
    }

    private show(on: boolean): void {
        this.visible = on;
        if (this.spker) this.spker.visible = on;
    }

    override OnUpdate(dt: number): void {
        const { roleOwner: role, drift } = this;
        if (!role || !this.parent) return;
        if (this.visible !== role.CanShowTalisman) this.show(!this.visible);
        if (!this.visible) return this.UpdatePos(true);
        this.alpha = role.alpha;
        const { wantedX: x, wantedY: y } = this;
        if (Math.abs(x - drift.dstPt.x) >= 1 || Math.abs(y - drift.dstPt.y) >= 1)
            drift.start(this.worldX, this.worldY, x, y, DRIFT_TIME).bend(x, y);
        if (drift.progress >= 1) return this.bob(dt);
        drift.advance(dt);
        this.SetPos(drift.x, drift.y);
    }

    private bob(dt: number): void {
        this.passTime1 = (this.passTime1 + dt) % (2 * BOB_TIME);
        this.curAction.y = -this.hover + BOB * (2 * Math.abs(1 - this.passTime1 / BOB_TIME) - 1);
    }

    override Release(): void {
        if (!this.roleOwner) return;
        this.parent?.removeChild(this);
        this.spker?.Release();
        this.roleOwner = this.info = null;
        this.actionTag = '';
        super.Release();
    }
}
