import { reportOnce } from '#engine';
import { CacheClear, Ins, Observer, RhythmMgr, UIMgr } from '#core';
import {
    BattleHelper,
    BattleInfoMgr,
    BattleMgr,
    CAST,
    EVT_BATTLE_ROUND,
    EVT_BATTLE_RUN_BACK,
    EVT_BATTLE_UNIT_DONE,
    EVT_RAGE_FAR,
    EVT_RAGE_NEXT_ROUND,
    EVT_RAGE_ROUND,
    NextTurnInfo,
    RoleMgr,
    s_activity_instance,
    SkillRunMgr,
    WND,
    type TURN_INFO,
} from '#game';

/** Pause between two tries to cast what comes next, in ms of battle time. */
const CAST_STEP = 210;
/** Pause before a turn goes on that entering fighters have interrupted, in ms of battle time. */
const RESUME_AFTER = 800;
const MAX_CASTS_AT_ONCE = 99;
/** A replay in which somebody is busy for so long without a break is ended, in ms of battle time: no show takes as long. */
const STUCK_AFTER = 60000;
/** At most so much of a frame counts toward that, since a show begins only one step in a frame, however long it is. */
const BUSY_FRAME = 66;
/** The fight stands still while the guide explains it or a banner lies over it. */
const PAUSING_WINDOWS = [WND.guideTalk, WND.waveBanner, WND.seriesBanner, WND.stageBossBanner, WND.activityBossBanner];

/** Plays the report of a battle unit turn by turn: casts, then all run home, then the next turn. */
export class BattleEventMgr {
    static get Ins(): BattleEventMgr {
        return Ins(BattleEventMgr);
    }

    /** The turn that is played; those of entering fighters stand before it. */
    private readonly lastInfo: TURN_INFO[] = [];
    /** How many of them are activated. */
    private lastShowIndex = 0;
    private cast_int_time = 0;
    private passTime = 0;
    /** How long somebody has been busy without a break. */
    private busyTime = 0;
    private flagNeedRunBack = false;
    /** A fighter runs in. */
    private flagHasOtherShow = false;
    /** The report has no further turn. */
    private isBattleEnd = true;
    /** Nothing is played. */
    private isBattleEndRel = true;
    private curBattleRound = 0;

    constructor() {
        RhythmMgr.Ins.Register(this, 1);
    }

    Start(): boolean {
        this.ClearCache();
        this.isBattleEnd = this.isBattleEndRel = false;
        return true;
    }

    ClearBattle(): void {
        this.ClearCache();
    }

    ClearCache(): void {
        this.isBattleEnd = this.isBattleEndRel = true;
        this.flagHasOtherShow = false;
        this.lastShowIndex = this.curBattleRound = this.passTime = this.busyTime = this.cast_int_time = 0;
        CacheClear(this.lastInfo);
        SkillRunMgr.Ins.Reset();
    }

    GetCurRound(): number {
        return this.curBattleRound;
    }

    /** Lets fighters enter, and takes their turns out of the list. Returns whether there were any. */
    CheckNewRole(turns: TURN_INFO[]): boolean {
        if (!turns.length || this.isBattleEndRel) return false;
        for (const turn of turns.splice(0)) {
            this.lastInfo.unshift(turn);
            const fighter = turn.newRoleInfo!,
                slot = BattleHelper.Ins.GetPosShow(fighter.eUserCamp, fighter.u8UserPos),
                role = slot !== undefined && RoleMgr.Ins.CreateRole(0, fighter.eUserCamp, slot, fighter, true);
            if (!role) continue;
            this.flagHasOtherShow = true;
            role.SetName(fighter.name, fighter.idCard);
            role.ResetEles();
            for (const element of fighter.eles) role.AddEle(element.u8Type, element.u32Val);
        }
        return true;
    }

    OnUpdate(dt: number): void {
        if (this.isBattleEndRel || PAUSING_WINDOWS.some(id => UIMgr.Ins.IsWndVisible(id))) return;
        if (!this.flagHasOtherShow && this.lastShowIndex < this.lastInfo.length) {
            this.cast_int_time += dt;
            if (this.cast_int_time < RESUME_AFTER) return;
            this.cast_int_time = 0;
            this.ActiveTurnInfo(this.lastInfo[this.lastShowIndex++]);
            return;
        }
        this.passTime += dt;
        this.busyTime += Math.min(dt, BUSY_FRAME);
        if (this.passTime < CAST_STEP) return;
        this.passTime -= CAST_STEP;
        this.cast_int_time = 0;
        if (!RoleMgr.Ins.IsAnyRoleInBusy(!this.isBattleEnd)) {
            this.busyTime = 0;
            this.castStep();
        } else if (this.busyTime < STUCK_AFTER) this.passTime = 0;
        else {
            reportOnce(`A fighter never came to rest in round ${this.curBattleRound} of a battle of type ${BattleMgr.Ins.EType}.`);
            this.endUnit();
        }
    }

    private endUnit(): void {
        this.isBattleEndRel = true;
        Observer.dispatchEvent(EVT_BATTLE_UNIT_DONE);
    }

    private castStep(): void {
        this.flagHasOtherShow = false;
        if (this.lastInfo.slice(0, this.lastShowIndex).some(turn => this.castUntilWait(turn))) this.flagNeedRunBack = true;
        else if (this.flagNeedRunBack) {
            this.flagNeedRunBack = false;
            RoleMgr.Ins.AllRunBack();
            Observer.dispatchEvent(EVT_BATTLE_RUN_BACK);
        } else if (this.isBattleEnd) this.endUnit();
        else if (this.lastShowIndex >= this.lastInfo.length) this.startNextTurn();
    }

    private startNextTurn(): void {
        CacheClear(this.lastInfo);
        const turn = NextTurnInfo(BattleInfoMgr.Ins);
        this.lastShowIndex = turn ? 1 : 0;
        this.isBattleEnd = !turn;
        if (!turn) return;
        this.lastInfo.push(turn);
        this.ActiveTurnInfo(turn);
    }

    private ActiveTurnInfo(turn: TURN_INFO): void {
        this.DispatchRound(turn.round);
        if (this.CheckNewRole(turn.newRoleTurns)) return;
        this.castUntilWait(turn);
        this.flagNeedRunBack = true;
    }

    /** Returns whether there is something to wait for. */
    private castUntilWait(turn: TURN_INFO): boolean {
        for (let casts = 0; !turn.IsAllSkillCast(); casts++) {
            if (casts >= MAX_CASTS_AT_ONCE || this.flagHasOtherShow || turn.CastNextSkill() >= CAST.wait) return true;
        }
        return false;
    }

    private DispatchRound(round: number): void {
        if (round === -1 || round === this.curBattleRound) return;
        this.curBattleRound = round;
        Observer.dispatchEvent(EVT_BATTLE_ROUND, round);
        const rageRound = s_activity_instance.Ins.getRageRound(BattleMgr.Ins.EType);
        if (!rageRound || round > rageRound) return;
        if (round === rageRound) {
            UIMgr.Ins.OpenWindow(WND.rageBanner);
            Observer.dispatchEvent(EVT_RAGE_ROUND, round);
        } else if (round === rageRound - 1) Observer.dispatchEvent(EVT_RAGE_NEXT_ROUND, round);
        else {
            UIMgr.Ins.CloseWindow(WND.rageBanner);
            Observer.dispatchEvent(EVT_RAGE_FAR, round);
        }
    }
}
