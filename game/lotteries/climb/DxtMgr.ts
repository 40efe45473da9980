import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BattleMgr,
    CLIMB,
    ClimbRun,
    DXT_CHALLENGE_CD,
    DXT_CLOSE_TIME,
    DXT_OPEN_DAY,
    DXT_OPEN_LEV,
    DXT_OPEN_TIME,
    DxtPlayerMgr,
    EVT_CLIMB_BEST_PLAYER,
    EVT_CLIMB_FIGHT_TIME,
    EVT_CLIMB_FLOOR,
    EVT_RELOGIN,
    FSB_BEGIN_TIME,
    FSB_END_TIME,
    FSB_OPEN_DAY,
    FSB_OPEN_LEV,
    FSB_OPEN_WEEK,
    getCurHHMM,
    getLeftTime2HHMM,
    MainCommon,
    MsgVX2,
    ownAttr,
    PlayerMainMgr,
    s_battle_skip,
    s_map,
    SerTimeMgr,
    SKIP_OPEN_LEV_GOD_WAR,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** Days from 0 for Sunday, hours as HHMM; the title is a card that the best player wears. */
const RULES = {
    [CLIMB.first]: {
        day: DXT_OPEN_DAY,
        level: DXT_OPEN_LEV,
        days: [0, 1, 2, 3, 4, 5, 6],
        open: DXT_OPEN_TIME,
        close: DXT_CLOSE_TIME,
        title: 8999999,
    },
    [CLIMB.second]: {
        day: FSB_OPEN_DAY,
        level: FSB_OPEN_LEV,
        days: FSB_OPEN_WEEK,
        open: FSB_BEGIN_TIME,
        close: FSB_END_TIME,
        title: 8999998,
    },
};
const SECOND_FLOORS = [6800100, 6800108];
/** Later than any round. */
const LAST_ROUND = 999;

/** The climbing event: the floor on which the player stands, the pause between two challenges, and the best player. */
export class DxtMgr {
    static get Ins(): DxtMgr {
        return Ins(DxtMgr);
    }

    /** Map of the floor; 0 for none. */
    curmapId = 0;
    bestPlayerID = 0;
    /** Defender of the running challenge, -1 for none; the player himself when it is he who was challenged. */
    targetId = -1;
    /** The player has tapped the second run's entry since the login. */
    clickState = false;
    private lastFightStamp = -Infinity;
    private _skipReport = true;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
    }

    private clearCache(): void {
        this.clickState = false;
        this.bestPlayerID = 0;
    }

    // Whether a run is open

    checkIsOpen(showTip = true): boolean {
        return this.mayJoin(CLIMB.first, showTip);
    }
    checkFsbIsOpen(showTip = true): boolean {
        return this.mayJoin(CLIMB.second, showTip);
    }

    private mayJoin(run: ClimbRun, showTip: boolean): boolean {
        const { day, level } = RULES[run];
        return MainCommon.CheckOpenDayWithTips(day, showTip) && MainCommon.CheckTeamLev(level, showTip);
    }

    /** The player may join, and it is the time of the day. */
    isShown(run: ClimbRun): boolean {
        const { days, open } = RULES[run];
        return (
            this.mayJoin(run, false) &&
            days.includes(SerTimeMgr.Ins.ServerDate.getDay()) &&
            getCurHHMM() >= open &&
            this.getDxtLftTime(run) > 0
        );
    }

    /** Seconds until the run closes; 0 from then to midnight. */
    getDxtLftTime(run: ClimbRun): number {
        return Math.max(0, getLeftTime2HHMM(RULES[run].close));
    }

    /** The player leaves all windows for the climb, and asks to be let in unless he is there. */
    reqEnter(run: ClimbRun): void {
        // The server would begin at the first floor again.
        if (this.curmapId && this.CheckEtype(this.curmapId) === run) return UIMgr.Ins.CloseAllWindow();
        if (!this.mayJoin(run, true)) return;
        // The way there quits a battle, and with it what it wins.
        if (BattleMgr.Ins.CheckInUnNorBattle() || BattleMgr.Ins.IsReqingSpBtl()) ui.refuse(TEXT.battleRunning);
        else if (this.isShown(run)) {
            UIMgr.Ins.CloseAllWindow();
            MsgVX2.AskEnterClimb(run).send();
        } else ui.refuse(TEXT.eventNotBegun);
    }

    // The floors

    CheckEtype(mapId: number): ClimbRun {
        return mapId >= SECOND_FLOORS[0] && mapId <= SECOND_FLOORS[1] ? CLIMB.second : CLIMB.first;
    }

    getCurMapID(): number {
        return this.curmapId;
    }

    /** The server has put the player on a floor: a higher one after a win, else the same or a lower one. */
    ParseMapPlayerEnterInfo(mapId: number): void {
        const map = s_map.Ins.Query(mapId),
            battle = BattleMgr.Ins,
            team = PlayerMainMgr.Ins;
        if (map?.activity_type !== ACT_TYPE.climbing) return;
        for (const effect of this.curmapId < mapId ? ['ui_dxcga', 'ui_dxcgb'] : ['ui_dxsbb']) team.hero?.AddEffect(effect, 0, 0, 2, 2);
        const stays = this.curmapId === mapId,
            place = stays && battle.GetMapRCInfo();
        this.curmapId = mapId;
        battle.PreEnterMap(map);
        if (place) {
            team.SetHeroPos(place.bornX, place.bornY);
            team.SetHeroDirTo(place.mW / 2, place.mH / 2);
            DxtPlayerMgr.Ins.OnEnterMap();
        }
        Observer.dispatchEvent(EVT_CLIMB_FLOOR);
    }

    // Challenges

    /** Seconds until the next one may begin. */
    get CoolingIntervale(): number {
        return Math.max(0, DXT_CHALLENGE_CD - Math.floor((SerTimeMgr.Ins.NowRel - this.lastFightStamp) / 1000));
    }

    ResetLastFightStamp(): void {
        this.lastFightStamp = SerTimeMgr.Ins.NowRel;
        Observer.dispatchEvent(EVT_CLIMB_FIGHT_TIME);
    }

    get canskipReport(): boolean {
        const rule = s_battle_skip.Ins.getByActType(ACT_TYPE.climbing);
        return !!rule?.canSkip(ACT_TYPE.climbing, LAST_ROUND, null) && MainCommon.CheckTeamLev(SKIP_OPEN_LEV_GOD_WAR);
    }

    /** Challenges are not shown, only their results. */
    get skipReport(): boolean {
        return this.canskipReport && this._skipReport;
    }
    set skipReport(on: boolean) {
        this._skipReport = on;
    }

    // The best player

    setBestPlayer(id: number): void {
        this.bestPlayerID = id;
        DxtPlayerMgr.Ins.showBestPlayer();
        if (this.curmapId) BattleMgr.Ins.UpdateHeroRolePart();
        Observer.dispatchEvent(EVT_CLIMB_BEST_PLAYER);
    }

    /** The title that a player wears on this floor for being the best, or 0. */
    getBestTitle(playerId: number): number {
        return this.curmapId && playerId === this.bestPlayerID ? RULES[this.CheckEtype(this.curmapId)].title : 0;
    }

    getOwnBestTitle(): number {
        return this.getBestTitle(ownAttr(ATTR.id));
    }
}
