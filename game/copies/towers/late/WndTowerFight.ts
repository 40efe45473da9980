import { getTimer, type DisplayObject, type Label } from '#engine';
import { Observer, UIMgr } from '#core';
import { ACT_TYPE, AutoBattleMgr, BattleMgr, EVT_BATTLE_LOST, s_map, SendaiMgr, ui, WndBase, WndBattleChatEx } from '#game';
import { FLOOR_STATE, hasRoomForAwards, SendaiTowerMgr } from '#late';
import type { TowerFootSkin } from '#types';
import { TEXT } from '#texts';

export type AutoFightParts = Pick<TowerFootSkin, 'bt_auto_fight' | 'auto_txt' | 'auto_g'>;

/** Base of the windows that fight a tower floor by floor, by the player's tap or by themselves. */
export abstract class WndTowerFight<S extends object> extends WndBase<S> {
    actType: number = ACT_TYPE.godTrial;
    /** Milliseconds between two fights that start by themselves. */
    protected readonly fightDelay: number = 3000;
    private isAutoBoss = false;
    /** A fight that began by itself hasn't ended. */
    private isInBoss = false;
    /** The last one has only led to the formation. */
    private wasWithoutTeam = false;
    private isCloseByBattle = false;
    private lastTime = 0;

    protected abstract get autoParts(): AutoFightParts | undefined;

    // For the battle

    /** A battle has ended. @param on false ends the automatic fights */
    setAutoBossBase(on: boolean): void {
        if (!on) this.isAutoBoss = false;
    }
    /** A battle is about to close this window, which will open again after it. */
    setCloseByBoss(is = true): void {
        this.isCloseByBattle = is;
    }
    setIsInBoss(is: boolean): void {
        this.isInBoss = is;
    }
    getAutoBoss(): boolean {
        return this.isAutoBoss;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.autoParts?.bt_auto_fight as DisplayObject | undefined, () => {
            // The last fight may have been refused.
            this.isInBoss = false;
            this.setAuto(!this.isAutoBoss);
            if (this.isAutoBoss) AutoBattleMgr.Ins.OnOtherAuto(this.actType);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.isCloseByBattle = false;
        this.lastTime = getTimer();
        this.every(1000, this.onAutoTick);
        this.listen(Observer, EVT_BATTLE_LOST, () => this.setIsInBoss(false));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showAuto();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        if (!this.isCloseByBattle) this.isAutoBoss = false;
        this.isInBoss = this.isCloseByBattle = false;
    }

    protected setAuto(on: boolean): void {
        this.isAutoBoss = on && this.canFight();
        this.wasWithoutTeam = false;
        this.lastTime = getTimer();
        this.showAuto();
    }

    protected canFight(): boolean {
        return SendaiTowerMgr.Ins.canFightByType(this.actType);
    }

    /** Each team that the floor needs has a god. */
    protected hasTeam(): boolean {
        return true;
    }

    private onAutoTick(): void {
        if (!this.isAutoBoss) return;
        if (!this.canFight()) return this.setAuto(false);
        // Not while the player changes the team, or reads.
        if (UIMgr.Ins.frontPopUp !== this.wndId) this.lastTime = getTimer();
        this.showAuto();
        const battle = BattleMgr.Ins;
        // The battle may be slow to come.
        if (getTimer() - this.lastTime < this.fightDelay || (this.isInBoss && battle.IsReqingSpBtl())) return;
        const isTeamMissing = !this.hasTeam();
        if (WndBattleChatEx.Ins.IsInBOSS || this.isInBoss || (this.wasWithoutTeam && isTeamMissing)) return this.setAuto(false);
        this.lastTime = getTimer();
        this.wasWithoutTeam = isTeamMissing;
        this.onFight();
        this.isInBoss = battle.IsReqingSpBtl();
    }

    private showAuto(): void {
        const parts = this.autoParts,
            left = Math.max(0, this.fightDelay - (getTimer() - this.lastTime));
        ui.ShowCtrl(parts?.auto_g, this.canFight());
        ui.SetSelected(parts?.bt_auto_fight, this.isAutoBoss);
        const text = this.isAutoBoss ? ui.text(TEXT.fightBeginsIn, Math.ceil(left / 1000)) : ui.text(TEXT.challengeByItself);
        ui.SetText(parts?.auto_txt as Label | undefined, text);
    }

    /** Fights the next floor, or tells why not. */
    protected onFight(): void {
        const map = SendaiMgr.Ins.getCurMapId(this.actType),
            state = SendaiTowerMgr.Ins.getSenDaiFightState(map);
        if (state === FLOOR_STATE.finished) ui.refuse(TEXT.allStagesPassed);
        else if (state === FLOOR_STATE.needsLevel) ui.refuse(TEXT.floorNeedsLevel, s_map.Ins.Query(map)!.needlev);
        else if (state === FLOOR_STATE.canFight) {
            if (!hasRoomForAwards()) return this.setAuto(false);
            const isSent = BattleMgr.Ins.ReqBattleBoss(map, this.actType);
            if (isSent && this.actType === ACT_TYPE.godTrial) SendaiTowerMgr.Ins.setReplay(true);
        }
    }
}
