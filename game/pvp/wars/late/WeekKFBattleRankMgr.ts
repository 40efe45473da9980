import { Ins, Observer } from '#core';
import { EVT_RANK, EVT_RELOGIN, EVT_WEEKEND_WAR_RANK, RANK_TYPE } from '#game';
import { acceptWeekly, RankDataInfo, RankDataMgr, ServerWarDataMgr, WeekKFBattleMgr, WeekKFBattleReqMgr, type CrossReply } from '#late';

/** A place of the weekly war, from 0. */
interface WeekKFBRankInfo {
    Pos: number;
    UserId: number;
    Name: string;
    Level: number;
    VipLev: number;
    BattlePower: number;
    /** His server. */
    GsId: number;
}

interface RankReply {
    max_num: number;
    /** The player's own place, from 0. */
    pos: number;
    info: (WeekKFBRankInfo | null)[];
}

/** The player's place in the weekly war. The lists of its groups stand in `RankDataMgr`. */
export class WeekKFBattleRankMgr {
    static get Ins(): WeekKFBattleRankMgr {
        return Ins(WeekKFBattleRankMgr);
    }

    /** From 1, 0 for none; the service tells it. */
    private myPos?: number;
    /** What the last fight has changed. */
    private mPosChg = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.myPos = undefined;
            this.mPosChg = 0;
        });
    }

    /** Places count from 0, the last one included. */
    askRanks(rankType: number, first: number, last: number): void {
        WeekKFBattleReqMgr.Ins.UpdRankInfo<RankReply>(this.GetSWGroup(rankType), first, last, reply =>
            this.OnUpdWeekKFBTargetInfosRet(rankType, reply),
        );
    }

    OnUpdWeekKFBTargetInfosRet(rankType: number, reply: CrossReply<RankReply> | null): void {
        if (reply && !acceptWeekly(reply)) return;
        if (reply?.info) {
            const { max_num = 0, pos = -1, info } = reply,
                lists = RankDataMgr.Ins;
            if (rankType === this.GetMyRankType()) this.myPos = pos + 1;
            lists.CreateRank(rankType, pos + 1, 0, 0, max_num);
            for (const it of info) {
                if (!it) continue;
                const { UserId: id, Name: name, Level: lev, VipLev: vip, BattlePower: i64BattlePower, GsId: u32GsId } = it;
                lists
                    .getRankByType(rankType)!
                    .AddRankData(RankDataInfo.of({ pos: it.Pos + 1, id, name, lev, vip, i64BattlePower, u32GsId }));
            }
        }
        Observer.dispatchEvent(EVT_RANK);
        Observer.dispatchEvent(EVT_WEEKEND_WAR_RANK);
    }

    /** A fight has ended, also one that another player began. @param place from 0 */
    ParseWeekKFBRet(hasWon: boolean, change: number, place: number): void {
        this.mPosChg = hasWon ? change : 0;
        if (!change) return;
        if (hasWon) this.SetMyPos(place + 1);
        // The player has lost his place, and meets other rivals from the lower one.
        else WeekKFBattleMgr.Ins.askTargets();
    }

    GetPosChg(): number {
        return this.mPosChg;
    }
    GetMyPos(): number {
        return this.myPos ?? 0;
    }
    /** The same, but undefined until it is known. */
    get knownPlace(): number | undefined {
        const isInGroup = !ServerWarDataMgr.Ins.GetInfo().idUser || this.GetMyRankType() > 0;
        return isInGroup ? this.myPos : 0;
    }
    SetMyPos(place: number): void {
        this.myPos = place;
        Observer.dispatchEvent(EVT_WEEKEND_WAR_RANK);
    }

    /** The ranking of the player's group; 0 for the first group, which has none. */
    GetMyRankType(): number {
        return { 2: RANK_TYPE.weekWar2, 3: RANK_TYPE.weekWar3 }[ServerWarDataMgr.Ins.GetCurGroup()] ?? 0;
    }
    GetSWGroup(rankType: number): number {
        return rankType === RANK_TYPE.weekWar2 ? 2 : 3;
    }
}
