import { Ins, Observer, UIMgr } from '#core';
import {
    BattleMgr,
    EVT_CANCEL_MAP_ACTION,
    EVT_RANK,
    EVT_RELOGIN,
    EXPEDITION_NUM,
    FORM_TYPE,
    GM_POS_SORT,
    GMPkFormationMgr,
    HOUR_SECONDS,
    HUNT_BOSS_OPEN_LEV,
    MsgCard2,
    RANK_TYPE,
    SerTimeMgr,
    ui,
    VQCardInfoMgr,
    VQGuildMgr,
    WND,
    WORLD_MAP_TAB,
    type s_map_item,
} from '#game';
import { RankDataMgr, Wnd_world_boss_hp } from '#late';
import { TEXT } from '#texts';

const SUNDAY = 0;
/** Seconds left of the day when the hunt begins and ends. */
const FIRST_LEFT = 14 * HOUR_SECONDS,
    LAST_LEFT = 2 * HOUR_SECONDS;

/** Fights against the bosses of the areas, wherever they begin. */
export class HuntBossMgr {
    static get Ins(): HuntBossMgr {
        return Ins(HuntBossMgr);
    }

    /** The map of the boss that was fought last; the ranking by damage to it goes by the same number. */
    huntBossRankType = 0;
    /** The player's damage to that boss before the fight. */
    begHuntBossHP = 0;
    /** When the fight was asked for (ms); 0 once the ranking has told the damage before it. */
    private askedAt = 0;
    private returnTo: (() => unknown) | null = null;

    constructor() {
        Observer.addEventListener(EVT_RANK, this.onRank, this);
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.returnTo = null;
            this.huntBossRankType = this.begHuntBossHP = this.askedAt = 0;
        });
        // A fight that was asked for doesn't come.
        Observer.addEventListener(EVT_CANCEL_MAP_ACTION, () => {
            if (!BattleMgr.Ins.CheckInUnNorBattle()) this.returnTo = null;
        });
    }

    /**
     * Every fight against a boss of an area begins here.
     * @param isRevival the boss is dead, and the player pays for its return @param returnTo opens the window again from which he came
     */
    startFight(map: s_map_item, isRevival: boolean, returnTo: () => unknown): boolean {
        const askedAt = isRevival ? 0 : SerTimeMgr.Ins.NowRel;
        MsgCard2.CreateQueryRankInfo(RANK_TYPE.mapBoss, 0, 19, map.id).send();
        if (!BattleMgr.Ins.ReqBattleBoss(map.id, map.activity_type, isRevival)) return false;
        Wnd_world_boss_hp.Ins.SetRankType(map.id);
        this.begHuntBossHP = 0;
        this.askedAt = askedAt;
        this.huntBossRankType = map.id;
        this.returnTo = returnTo;
        return true;
    }

    /** The server counts the damage anew when a boss comes back, so an older list would tell too much. */
    private onRank(): void {
        const list = RankDataMgr.Ins.getRankByType(this.huntBossRankType);
        if (!this.askedAt || !list || list.GetRecordTime() < this.askedAt) return;
        this.askedAt = 0;
        this.begHuntBossHP = list.GetUserValue();
    }

    /** After a fight opens the window from which it began, else the bosses on the world map. */
    goBack(): void {
        const { returnTo } = this;
        this.returnTo = null;
        if (returnTo) returnTo();
        else ui.openFor(WND.worldMap, WORLD_MAP_TAB.areaBosses);
    }

    /** The guild hunts from Monday to Saturday, from 10:00 to 22:00. */
    isHuntTime(): boolean {
        const left = SerTimeMgr.Ins.getLeftTimeToday();
        return SerTimeMgr.Ins.ServerDate.getDay() !== SUNDAY && left <= FIRST_LEFT && left >= LAST_LEFT;
    }

    private get hasLevel(): boolean {
        return (VQGuildMgr.Ins.GetMyGuildInfo()?.lev ?? 0) >= HUNT_BOSS_OPEN_LEV;
    }

    /** Whether the player's guild may hunt now; a refusal may say why. */
    checkOpen(showTip = true): boolean {
        const { hasLevel } = this;
        if (hasLevel && this.isHuntTime()) return true;
        if (showTip && VQGuildMgr.Ins.GetMyGuildInfo())
            ui.refuse(hasLevel ? TEXT.guildHuntClosed : TEXT.unlocksAtGuildLevel, HUNT_BOSS_OPEN_LEV);
        return false;
    }

    get lockHint(): string {
        return this.hasLevel ? ui.text(TEXT.worldBossNotOpen) : ui.text(TEXT.unlocksAtGuildLevel, HUNT_BOSS_OPEN_LEV);
    }

    openHall(): void {
        if (!this.checkOpen()) return;
        for (const id of [WND.huntAchievements, WND.huntBoxes]) UIMgr.Ins.CloseWindow(id);
        ui.openFor(WND.huntHall);
    }

    /** Whether somebody stands in the hunt's formation; if not, it opens. */
    checkGMPos(): boolean {
        const formation = GMPkFormationMgr.Ins.getGloryData(FORM_TYPE.huntBoss),
            isSet = GM_POS_SORT.slice(0, EXPEDITION_NUM).some(pos => VQCardInfoMgr.Ins.GetCardInfoById(formation?.GetCardByPos(pos) ?? 0));
        if (!isSet) ui.openFor(WND.huntFormation, FORM_TYPE.huntBoss);
        return isSet;
    }
}
