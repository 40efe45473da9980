import { getTimer } from '#engine';
import { RhythmMgr, TimeOutData, UIMgr } from '#core';
import {
    AMDynInfoMgr,
    ATTR,
    BATTLE_STEP,
    GAIN,
    isMapSeen,
    ITEM,
    MainCommon,
    OFFLINE_GAIN,
    ownAttr,
    SoundMgr,
    ui,
    UIFlyWndMgr,
    vqToRaviLocTargetEvent,
    WND,
    WndArenaRes,
    WndLevGet,
    type BattleMgr,
} from '#game';

const LEVEL_UP_SOUND = 'shengji_mp3';
const REPORTED_LEVEL = 20;
/** Milliseconds between two flights of experience, and before each. */
const EXP_FLY = { interval: 1000, delay: 500 };

/** Shows gained levels and experience when no battle and no result is in their way. */
export class GrowthShows {
    /** The level that the player has been shown. */
    private shownLevel = 0;
    private prev_team_exp = 0;
    private prev_exp_fly_time = -Infinity;
    private expGain = 0;
    private readonly expFlyTimer = new TimeOutData(() => MainCommon.playExpFly(this.expGain), this, EXP_FLY.delay);

    constructor(private readonly battle: BattleMgr) {}

    /** Counts from what the player has now: it was gained earlier, and isn't shown again. */
    begin(): void {
        this.shownLevel = ownAttr(ATTR.level);
        this.prev_team_exp = ownAttr(ITEM.exp);
    }

    end(): void {
        RhythmMgr.Ins.delTimeOut(this.expFlyTimer);
    }

    /** The gains that come now are the award of a battle. */
    private get isPaying(): boolean {
        return AMDynInfoMgr.Ins.isCurrLockMethod(GAIN.silent);
    }

    /** A level gained in an activity's battle is shown after its result. */
    OnTeamLevUp(): void {
        const { battle } = this,
            level = ownAttr(ATTR.level);
        if (level <= this.shownLevel) return void (this.shownLevel = level);
        // The award of an hourglass shows first, also on a slow line, and asks for this again.
        const isAwardComing = UIMgr.Ins.IsWndOpn(WND.offlineAward) && !UIMgr.Ins.IsWndVisible(WND.offlineAward);
        if (isAwardComing || AMDynInfoMgr.Ins.isCurrLockMethod(OFFLINE_GAIN.giftItem)) return;
        if (battle.isActivityBattle && !battle.canSkipResult(battle.GetAttMapType())) return void WndArenaRes.Ins.SetLevUpFlag();
        if (this.shownLevel < REPORTED_LEVEL && level >= REPORTED_LEVEL) vqToRaviLocTargetEvent('role_lev_20', '玩家等级达到20级');
        this.shownLevel = level;
        UIFlyWndMgr.Ins.isLevelBehind = this.isPaying && !isMapSeen();
        UIFlyWndMgr.Ins.showWhenFree(() => {
            SoundMgr.Ins.playEffectLimited(LEVEL_UP_SOUND);
            ui.openFor(WND.levelUp);
        }, this.isPaying);
        WndLevGet.Ins.CheckOpen();
    }

    onExpUpd(): void {
        const gain = ownAttr(ITEM.exp) - this.prev_team_exp,
            now = getTimer();
        this.prev_team_exp += gain;
        if (!gain || now - this.prev_exp_fly_time < EXP_FLY.interval || AMDynInfoMgr.Ins.isCurrLockMethod(GAIN.expTeam)) return;
        // The flight would cover the award in its result window.
        if (this.battle.CheckBattleStep(BATTLE_STEP.result) || UIFlyWndMgr.Ins.holdsGains || (this.isPaying && !isMapSeen())) return;
        this.prev_exp_fly_time = now;
        this.expGain = gain;
        RhythmMgr.Ins.setTimeOut(this.expFlyTimer);
    }
}
