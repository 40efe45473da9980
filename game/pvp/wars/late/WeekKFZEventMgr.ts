import { Ins, Observer } from '#core';
import { EventInfo, EVT_RELOGIN, EVT_WEEKEND_WAR_HISTORY } from '#game';
import { acceptWeekly, WeekKFBattleRankMgr, WeekKFBattleReqMgr, type CrossReply } from '#late';

interface HistoryReply {
    event: ([own: number, foe: number, name: string, attacked: number, won: number, change: number, time: number] | null)[];
}

/** The player's fights in the weekly war. */
export class WeekKFZEventMgr {
    static get Ins(): WeekKFZEventMgr {
        return Ins(WeekKFZEventMgr);
    }

    private events?: EventInfo[];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.events = undefined), this);
    }

    ask(): void {
        const ranks = WeekKFBattleRankMgr.Ins;
        WeekKFBattleReqMgr.Ins.UpdHistoryInfos<HistoryReply>(ranks.GetSWGroup(ranks.GetMyRankType()), this.OnUpdWeekKFZEventInfosRet);
    }

    readonly OnUpdWeekKFZEventInfosRet = (reply: CrossReply<HistoryReply> | null): void => {
        const events: EventInfo[] = (this.events = []);
        if (reply && !acceptWeekly(reply)) return;
        for (const entry of reply?.event ?? []) {
            if (!entry?.length) continue;
            const [idUser, idEnemy, szOtherUserName, attacked, won, change, i32LeftSecs] = entry,
                i32PosChange = Math.abs(change);
            events.push(
                EventInfo.of({ idUser, idEnemy, szOtherUserName, bIsAtker: !!attacked, bWin: won === 1, i32PosChange, i32LeftSecs }),
            );
        }
        Observer.dispatchEvent(EVT_WEEKEND_WAR_HISTORY);
    };

    /** None until they have come. */
    GetEventInfos(): readonly EventInfo[] | undefined {
        return this.events;
    }
}
