import { Ins } from '#core';
import {
    AchieveMgr,
    ATTR,
    EVT_ACTIVITY_LIST,
    EVT_ORDINATION,
    EVT_ORDINATION_GIFT,
    FLAG,
    FlagBase,
    GOAL,
    GOAL_CATEGORY,
    s_achieve,
    type FlagTriggers,
} from '#game';
import { ExchangeKingMgr } from '#late';

/** Goals of the category that are not on show. */
const HIDDEN: readonly number[] = [9, 10, 11, 12].map(n => GOAL.godsEarned + n);
export const isOrdinationGoal = (type: number): boolean => type !== GOAL.ordinationGift && !HIDDEN.includes(type);
/** Also the tabs of its window. */
export const ORDINATION_DOT = { gods: 1, goals: 2, daily: 4 } as const;

/** The ordination of god mercenaries. */
export class ExchangeKingFlag extends FlagBase {
    static get Ins(): ExchangeKingFlag {
        return Ins(ExchangeKingFlag);
    }
    override flagID = FLAG.exchangeKing;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.flags],
            events: [EVT_ACTIVITY_LIST, EVT_ORDINATION, EVT_ORDINATION_GIFT],
            achievementCategories: [GOAL_CATEGORY.ordination],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(ExchangeKingMgr.Ins.ordinIsGet(), ORDINATION_DOT.gods);
        const types = new Set(s_achieve.Ins.views(s_achieve.Ins.QueryTypeAchs(GOAL_CATEGORY.ordination)).map(goal => goal.AchieveType));
        this.Set(
            [...types].some(type => isOrdinationGoal(type) && AchieveMgr.Ins.isExchangKingCanGet(GOAL_CATEGORY.ordination, type)),
            ORDINATION_DOT.goals,
        );
        this.Set(
            !AchieveMgr.Ins.isDailyGot(GOAL.ordinationGift) && !AchieveMgr.Ins.isDailyCanReset(GOAL.ordinationGift),
            ORDINATION_DOT.daily,
        );
    }
}
