import { Ins, Observer } from '#core';
import {
    EVT_RELOGIN,
    EVT_WEEKEND_WAR_COUNTS,
    EVT_WEEKEND_WAR_TARGETS,
    getTimeServer_HHMMSS,
    MainCommon,
    SerTimeMgr,
    ui,
    WEEK_SER_WAR_MAX_POS,
    WEEK_SER_WAR_OPN_FLAG,
    WEEK_SER_WAR_SAT_OPN_BEG_T,
    WEEK_SER_WAR_SAT_VIEW_BEG_T,
    WEEK_SER_WAR_SUN_OPN_END_T,
    WEEK_SER_WAR_SUN_VIEW_END_T,
} from '#game';
import { KFBattleMgr, showPlayerQueryError, WeekKFBattleRankMgr, WeekKFBattleReqMgr, type CrossReply } from '#late';
import { TEXT } from '#texts';

/** The player is not ranked. */
const CODE_UNRANKED = 120003;
const SATURDAY = 6;

/** A player whom one may fight. Places count from 1. */
export interface WeekKFBTargetInfo {
    UserId: number;
    Pos: number;
}

interface TargetsReply {
    info: { Pos: number; TargetList: (WeekKFBTargetInfo | null)[] };
}

/** Takes an answer about the weekly war, or tells what is wrong with it. */
export function acceptWeekly<T>(reply: CrossReply<T>): boolean {
    if (reply.code === 1) return true;
    if (reply.code === CODE_UNRANKED) ui.refuse(TEXT.peakWarForBestOnly, WEEK_SER_WAR_MAX_POS);
    else showPlayerQueryError(reply.code);
    return false;
}

/** The weekly war: at the weekend the best of the server war's groups 2 and 3 fight for places. Here are the player's fights. */
export class WeekKFBattleMgr {
    static get Ins(): WeekKFBattleMgr {
        return Ins(WeekKFBattleMgr);
    }

    /** In the order of the answer. */
    private targets: WeekKFBTargetInfo[] = [];
    private leftCount = 0;
    private buyedCount = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.targets = [];
            this.leftCount = this.buyedCount = 0;
        });
    }

    /** Asks for other targets; with them comes the player's own place. */
    askTargets(): void {
        const ranks = WeekKFBattleRankMgr.Ins;
        WeekKFBattleReqMgr.Ins.UpdTargetInfos<TargetsReply>(ranks.GetSWGroup(ranks.GetMyRankType()), this.OnUpdWeekKFBTargetInfosRet);
    }

    readonly OnUpdWeekKFBTargetInfosRet = (reply: CrossReply<TargetsReply> | null): void => {
        if (reply?.code === CODE_UNRANKED) WeekKFBattleRankMgr.Ins.SetMyPos(0);
        if (!reply || !acceptWeekly(reply) || !reply.info) return;
        const { Pos, TargetList } = reply.info;
        WeekKFBattleRankMgr.Ins.SetMyPos(Pos + 1);
        this.targets = TargetList.flatMap(it => (it ? [{ ...it, Pos: it.Pos + 1 }] : []));
        Observer.dispatchEvent(EVT_WEEKEND_WAR_TARGETS);
    };

    ParseCSPKWeekCount(left: number, bought: number): void {
        this.leftCount = left;
        this.buyedCount = bought;
        Observer.dispatchEvent(EVT_WEEKEND_WAR_COUNTS);
    }

    HasTarget(): boolean {
        return this.targets.length > 0;
    }
    GetTargetIds(): number[] {
        return this.targets.map(it => it.UserId);
    }
    GetTarget(index: number): WeekKFBTargetInfo | undefined {
        return this.targets[index];
    }
    GetLeftCount(): number {
        return this.leftCount;
    }
    GetBuyedCount(): number {
        return this.buyedCount;
    }

    /** Fights are open on both days, from noon until 21:00. */
    IsWKFZOpened(): boolean {
        return KFBattleMgr.Ins.IsActOpen(WEEK_SER_WAR_OPN_FLAG, WEEK_SER_WAR_SAT_OPN_BEG_T, WEEK_SER_WAR_SUN_OPN_END_T);
    }

    /** The window is open from Saturday morning to the end of Sunday. */
    CanViewKFZ(): boolean {
        const now = getTimeServer_HHMMSS(),
            isSaturday = SerTimeMgr.Ins.ServerDate.getDay() === SATURDAY;
        return (
            MainCommon.CheckWeekOpen(WEEK_SER_WAR_OPN_FLAG) &&
            (isSaturday ? now >= WEEK_SER_WAR_SAT_VIEW_BEG_T : now <= WEEK_SER_WAR_SUN_VIEW_END_T)
        );
    }

    CanJoinWeekKFZ(): boolean {
        const place = WeekKFBattleRankMgr.Ins.GetMyPos();
        return place >= 1 && place <= WEEK_SER_WAR_MAX_POS;
    }
}
