import type { DisplayObject } from '#engine';
import { ACT_TYPE, BattleMgr, s_map, SendaiMgr, ui, WndBase } from '#game';
import { FLOOR_STATE, hasRoomForAwards, SendaiTowerMgr, WindowFights } from '#late';
import type { TowerFootSkin } from '#types';
import { TEXT } from '#texts';

export type AutoFightParts = Pick<TowerFootSkin, 'bt_auto_fight' | 'auto_txt' | 'auto_g'>;

/** Base of the windows that fight a tower floor by floor, by the player's tap or by themselves. */
export abstract class WndTowerFight<S extends object> extends WndBase<S> {
    actType: number = ACT_TYPE.godTrial;
    protected readonly auto = new WindowFights({
        chkTag: 'bt_auto_fight',
        tipTag: 'auto_txt',
        wnd: () => this.wndId,
        CheckBattleType: kind => kind === this.actType,
        canGoOn: () => this.canFight(),
        hasTeam: () => this.hasTeam(),
        fight: () => this.onFight(),
    });

    protected abstract get autoParts(): AutoFightParts | undefined;

    setAutoBossBase(on: boolean): void {
        if (!on) this.auto.EndLsn();
    }
    getAutoBoss(): boolean {
        return this.auto.IsLsning();
    }
    // The mode sees by itself that a battle runs, or closes the window.
    setCloseByBoss(): void {}
    setIsInBoss(): void {}

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.autoParts?.bt_auto_fight as DisplayObject | undefined, () => this.auto.toggle());
    }

    override OnInit(): void {
        super.OnInit();
        this.untilHidden(this.auto.OnWndShow(this.autoParts));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.ShowCtrl(this.autoParts?.auto_g, this.canFight());
    }

    private canFight(): boolean {
        return SendaiTowerMgr.Ins.canFightByType(this.actType);
    }

    /** Each team that the floor needs has a god. */
    protected hasTeam(): boolean {
        return true;
    }

    /** Fights the next floor, or tells why not. */
    protected onFight(): void {
        const map = SendaiMgr.Ins.getCurMapId(this.actType),
            state = SendaiTowerMgr.Ins.getSenDaiFightState(map);
        if (state === FLOOR_STATE.finished) ui.refuse(TEXT.allStagesPassed);
        else if (state === FLOOR_STATE.needsLevel) ui.refuse(TEXT.floorNeedsLevel, s_map.Ins.Query(map)!.needlev);
        else if (state === FLOOR_STATE.canFight) {
            if (!hasRoomForAwards()) return this.auto.EndLsn();
            const isSent = BattleMgr.Ins.ReqBattleBoss(map, this.actType);
            if (isSent && this.actType === ACT_TYPE.godTrial) SendaiTowerMgr.Ins.setReplay(true);
        }
    }
}
