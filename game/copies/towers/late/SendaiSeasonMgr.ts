import { i64, Ins, MsgRecord, Observer } from '#core';
import {
    ACTIVITY,
    AllPKMgr,
    ATTR,
    BsnsSerInfoMgr,
    DynFlag,
    EVT_GOD_TRIAL_RANK,
    EVT_GOD_TRIAL_SEASON,
    EVT_GOD_TRIAL_SIGN_STATE,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    HOUR_SECONDS,
    MainCommon,
    MsgCard2 as Rankings,
    RANK_TYPE,
    s_gift,
    SENDAI_END_TIME,
    SENDAI_OPN_LEV,
    SENDAI_SIGN_UP_DAY,
    SendaiMgr,
    ACT_TYPE,
    SerTimeMgr,
    SLCB_GIFT,
    SLCB_RANK_GIFT,
    SLCB_TOP_GIFT,
    timeLeftText,
    ToptenzDetailMgr,
    VQAttrObserver,
    type s_gift_item,
    ui,
} from '#game';
import { MsgCard2, MsgVX2, s_pk_daypos_award } from '#late';
import { TEXT } from '#texts';

/** The times of a season, in seconds of the server. */
export class SendaiCSOpenTime extends MsgRecord({
    nBeginTime: i64,
    nSignUpBeginTime: i64,
    nSignUpEndTime: i64,
    nBattleBeginTime: i64,
    nBattleEndTime: i64,
    nAwardTime: i64,
    nClearDataTime: i64,
    nEndTime: i64,
    nNextSignUpBegin: i64,
}) {}

type Moment = Exclude<keyof SendaiCSOpenTime, 'parse' | 'serialize'>;

/** A new server's season stays announced for an hour after its end. */
const SETTLING = HOUR_SECONDS;

/** On top of the main tower runs a season: three days each on a new server, later across servers, with a sign-up and a list for each tier. */
export class SendaiSeasonMgr {
    static get Ins(): SendaiSeasonMgr {
        return Ins(SendaiSeasonMgr);
    }

    /** The main screen's icon shows the player's standing. */
    static atLogin(): void {
        SendaiSeasonMgr.Ins.askIfOpen();
    }

    OpenTime: SendaiCSOpenTime | null = null;
    /** The season was asked for since the login. */
    private hasAsked = false;
    private hasSignedUp = false;
    private topType = 0;
    private awardType = 0;
    private tier = 0;
    /** Floors passed by the simulated entries of the top list. */
    private robots: readonly number[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.OpenTime = null;
            this.hasAsked = this.hasSignedUp = false;
            this.topType = this.awardType = this.tier = 0;
            this.robots = [];
        });
        // The next season may have begun.
        Observer.addEventListener(EVT_SERVER_DAY, this.askIfOpen, this);
        // A new level may open the trial.
        VQAttrObserver.addEventListener(ATTR.level, () => DynFlag.IsLoginEnd && !this.hasAsked && this.askIfOpen());
    }

    private askIfOpen(): void {
        if (!MainCommon.CheckOpen(SENDAI_OPN_LEV)) return;
        this.hasAsked = true;
        this.askSeason();
    }

    /** Asks for all that the season's windows show. */
    askSeason(): void {
        if (this.isCrossServer) {
            MsgVX2.QueryUserSendaiCSTopType().send();
            MsgVX2.QuerySendaiCSTopFakeLines().send();
        } else {
            BsnsSerInfoMgr.Ins.CheckInit(ACTIVITY.newServerSeason);
            MsgVX2.QueryTpzAwardAwardBaseNum().send();
            MsgCard2.CreateMyPKRankPos(this.GetTopType(true)).send();
        }
    }

    // What the server tells

    setSeason(times: SendaiCSOpenTime, hasSignedUp: boolean, topType: number, awardType: number, tier: number): void {
        this.OpenTime = times;
        this.hasSignedUp = hasSignedUp;
        this.topType = topType;
        this.awardType = awardType;
        this.tier = tier;
        if (topType) MsgCard2.CreateMyPKRankPos(topType).send();
        Observer.dispatchEvent(EVT_GOD_TRIAL_SIGN_STATE);
        Observer.dispatchEvent(EVT_GOD_TRIAL_SEASON);
    }

    setSignUp(hasSignedUp: boolean): void {
        this.hasSignedUp = hasSignedUp;
    }

    setRobots(lines: readonly number[]): void {
        this.robots = lines;
        Observer.dispatchEvent(EVT_GOD_TRIAL_RANK);
    }

    // The schedule

    /** Seasons are held across servers. */
    get isCrossServer(): boolean {
        return MainCommon.CheckOpen(0, SENDAI_SIGN_UP_DAY);
    }

    InTimeBegToEnd(from: Moment, to: Moment): boolean {
        const now = SerTimeMgr.Ins.NowRelSec;
        return !!this.OpenTime && now >= this.OpenTime[from] && now < this.OpenTime[to];
    }

    /** For the season that runs, not for one that is over. */
    HasSignUp(): boolean {
        return this.hasSignedUp && this.InTimeBegToEnd('nBeginTime', 'nEndTime');
    }

    /** Sign-ups are taken, and the player's is missing. */
    canSignUp(): boolean {
        return !this.HasSignUp() && this.InTimeBegToEnd('nSignUpBeginTime', 'nSignUpEndTime');
    }

    /** The player is ranked: before a server's day 10 everybody, later those who have signed up, while the season is fought. */
    isRanked(): boolean {
        return !this.isCrossServer || (this.hasSignedUp && this.InTimeBegToEnd('nBattleBeginTime', 'nEndTime'));
    }

    /** What the season is at, and its seconds: 0 once it is over. */
    private get stage(): [text: number, left: number] {
        const times = this.OpenTime,
            now = SerTimeMgr.Ins.NowRelSec,
            isIn = this.hasSignedUp;
        if (!times) return [0, 0];
        const stages: [text: number, end: number, holds?: boolean][] = [
            [TEXT.signUpBeginsIn, times.nSignUpBeginTime],
            [TEXT.signUpClosesIn, times.nSignUpEndTime],
            [TEXT.contestBeginsIn, times.nBattleBeginTime],
            [TEXT.contestEndsIn, times.nBattleEndTime, isIn],
            [TEXT.contestSettledIn, times.nBattleEndTime + SENDAI_END_TIME, isIn],
            [TEXT.contestSeasonOver, times.nEndTime, isIn],
            [TEXT.nextSignUpIn, times.nNextSignUpBegin],
        ];
        const [text, end] = stages.find(([, until, holds = true]) => holds && now < until) ?? [TEXT.contestSeasonOver, 0];
        return [text, text === TEXT.contestSeasonOver ? 0 : end - now];
    }

    /** Seconds until a new server's season ends; 0 or less while it is settled. */
    get newServerLeft(): number {
        return BsnsSerInfoMgr.Ins.GetLeftTime(ACTIVITY.newServerSeason) - SETTLING;
    }

    getStageLeft(): number {
        return this.stage[1];
    }

    GetLeftTimeStr(): string {
        const [text, left] = this.stage;
        return text ? ui.text(text) + (left ? timeLeftText(left) : '') : '';
    }

    /** The same for the three seasons of a new server. */
    getNewServerTime(): string {
        const left = this.newServerLeft;
        return ui.text(TEXT.contestSeasonEndsIn) + (left > 0 ? timeLeftText(left) : ui.text(TEXT.seasonOver));
    }

    /** 1 to 3 on a new server, else 0. */
    get newServerSeason(): number {
        return BsnsSerInfoMgr.Ins.GetItem(ACTIVITY.newServerSeason)?.maxPrg1 ?? 0;
    }

    // The top list

    /** The list's number (`RANK_TYPE`), 0 while it isn't known. @param isList false for the key of its awards */
    GetTopType(isList = false): number {
        if (!this.isCrossServer) return RANK_TYPE.godTrial;
        return isList ? this.topType : this.awardType;
    }

    /** A key of `s_sendai_rank`, 0 without one. */
    GetRankType(): number {
        return this.tier;
    }

    /** Asks for the first place, and with it for the length of the list. */
    askTop(): void {
        const type = this.GetTopType(true);
        if (type) Rankings.CreateDetailTop(0, 1, type).send();
    }

    /** Keeps the player's standing fresh as long as it shows. */
    askTopInBattle(): void {
        if (this.isCrossServer && this.isRanked()) this.askTop();
    }

    /** Whether a value stands above all simulated entries of the list. */
    ComRobot(value: number): boolean {
        return this.robots.every(it => value > it);
    }

    /** How many simulated entries the list has. @param isBelow only those below the player */
    GetRobotNum(activityType: number, isBelow = false): number {
        const passed = SendaiMgr.Ins.floorsPassed(activityType);
        return isBelow ? this.robots.filter(it => it < passed).length : this.robots.length;
    }

    /** Percent of the others whom the player is ahead of; 100 for the first. */
    GetGodTrialRank(): number {
        const type = this.GetTopType(true);
        if (!type) return 0;
        const real = this.isCrossServer ? ToptenzDetailMgr.Ins.GetRankTotalNum2(type) : BsnsSerInfoMgr.Ins.getActNum(),
            robots = this.isCrossServer ? this.GetRobotNum(ACT_TYPE.godTrial) : 0,
            below = this.isCrossServer ? this.GetRobotNum(ACT_TYPE.godTrial, true) : 0,
            all = real + robots,
            place = AllPKMgr.Ins.GetData(type).GetCurRank();
        // A player alone on the list counts as the first.
        if (all <= 1) return place ? 100 : 0;
        return Math.max(0, ((real - (place || all) + below) / (all - 1)) * 100);
    }

    // Awards

    /** What a threshold of `SLCB_GIFT` earns in a season. @param season of a new server; 0 for the awards of a tier */
    getAward(index: number, season: number, tier: number): s_gift_item[] | undefined {
        const key = season || tier;
        if (!index) return s_gift.Ins.QueryImm(season ? SLCB_TOP_GIFT[season] : SLCB_RANK_GIFT[tier - 1]);
        const row = s_pk_daypos_award.Ins.QueryMixByType(this.GetTopType(), key)[index - 1];
        return row && s_gift.Ins.QueryImm(s_pk_daypos_award.Ins.RefactorArray([row])![0].gift);
    }

    /** What the player's percentage earns now; nothing below the lowest threshold. */
    getOwnAward(): s_gift_item[] {
        const percent = this.GetGodTrialRank(),
            index = SLCB_GIFT.findIndex(it => percent >= it);
        return index < 0 ? [] : (this.getAward(index, this.newServerSeason, this.tier) ?? []);
    }
}
