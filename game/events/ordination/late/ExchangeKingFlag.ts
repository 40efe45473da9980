import { Ins } from '#core';
import {
    AchieveMgr,
    ACTIVITY,
    ATTR,
    EVT_ACTIVITY_LIST,
    EVT_ORDINATION,
    EVT_ORDINATION_GIFT,
    FLAG,
    FlagBase,
    GOAL_CATEGORY,
    s_achieve,
    type FlagTriggers,
} from '#game';
import { ExchangeKingMgr } from '#late';

/** The ordination's activity, and the category of its achievements, with the daily gift among them. */
export const ORDINATION = { activity: ACTIVITY.ordination, category: GOAL_CATEGORY.ordination, dailyGift: 110106 } as const;
/** Goals of the category that are not on show. */
const HIDDEN: readonly number[] = [154009, 154010, 154011, 154012];
export const isOrdinationGoal = (type: number): boolean => type !== ORDINATION.dailyGift && !HIDDEN.includes(type);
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
            achievementCategories: [ORDINATION.category],
        };
    }

    override UpdateOp(): void {
        const { category, dailyGift } = ORDINATION;
        this.Reset();
        this.Set(ExchangeKingMgr.Ins.ordinIsGet(), ORDINATION_DOT.gods);
        const types = new Set(s_achieve.Ins.views(s_achieve.Ins.QueryTypeAchs(category)).map(goal => goal.AchieveType));
        this.Set(
            [...types].some(type => isOrdinationGoal(type) && AchieveMgr.Ins.isExchangKingCanGet(category, type)),
            ORDINATION_DOT.goals,
        );
        this.Set(!AchieveMgr.Ins.isDailyGot(dailyGift) && !AchieveMgr.Ins.isDailyCanReset(dailyGift), ORDINATION_DOT.daily);
    }
}
