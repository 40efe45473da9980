import type { DengxianRoleInfo } from '#types';
import { TouchEvent } from '#engine';
import { RhythmMgr, SceneMgr, TimeOutData } from '#core';
import { DxtMapMonsMgr, DxtMgr, RoleUIBase, ui, type MapPlayerBase, type MapRoleBase } from '#game';

const SHOW_TIME = 3000;
const KILL_PLAYER = 0;

/** Asks over a figure of the climbing map whether to fight it. It goes by itself. */
export class VQRoleUIDXT extends RoleUIBase<DengxianRoleInfo> {
    private target: [role: MapPlayerBase, id: number, type: number] | null = null;
    private readonly timeout = new TimeOutData(this.Close, this, SHOW_TIME);

    constructor() {
        super('dengxian_RoleInfo');
        this.touchChildren = true;
    }

    /** @param role who is fought @param type 0 for a player, else the kind of monster */
    Create(owner: MapRoleBase, role: MapPlayerBase, id: number, type: number): void {
        this.bind(owner);
        this.target = [role, id, type];
        SceneMgr.Ins.MapLayer_BaseObj_FEFF.addChild(this);
        RhythmMgr.Ins.setTimeOut(this.timeout);
    }

    protected override onSkin(parts: DengxianRoleInfo): void {
        parts.btn_fight.addEventListener(TouchEvent.TAP, this.Fight, this);
        parts.close.addEventListener(TouchEvent.TAP, this.Close, this);
    }

    protected fill(): void {
        this.UpdateButton();
    }

    UpdateButton(): void {
        ui.ShowCtrl(this.parts?.battleG, true);
    }

    UpdatePos(): void {
        const owner = this.roleOwner;
        if (!owner) return;
        this.x = owner.worldX - this.width / 2;
        this.y = owner.worldY - 1.5 * owner.GetRelRoleH();
    }

    /** The layer over the map takes all taps, so the owner hands them on. Returns whether one was meant for a button. */
    onMapTap(stageX: number, stageY: number): boolean {
        const { parts } = this;
        if (parts?.btn_fight.hitTestPoint(stageX, stageY)) this.Fight();
        else if (parts?.close.hitTestPoint(stageX, stageY)) this.Close();
        else return false;
        return true;
    }

    Fight(): void {
        const { target } = this;
        this.Close();
        if (!target) return;
        DxtMgr.Ins.targetId &&= -1;
        if (target[2] === KILL_PLAYER) DxtMapMonsMgr.Ins.killPlayer(target[0], target[1]);
        else DxtMapMonsMgr.Ins.DoRunFor(...target);
    }

    Close(): void {
        this.Release();
    }

    override Release(): void {
        RhythmMgr.Ins.delTimeOut(this.timeout);
        this.target = null;
        super.Release();
    }
}
