import {
    DAILY_ACH_DAY_EXTRA,
    DAILY_ACH_DAY_EXTRA_INFO,
    DAILY_ACH_GIFT_ITEM_NUM,
    DAILY_ACH_GIFT_ITEM_TPYE_ID,
    DAILY_ACH_GIFT_ITEM_TPYE_VAL,
    DAILY_CATEGORY,
    DAILY_GOAL,
    ITEM,
    MainCommon,
    RECOMMEND_ACH_ARR_ID,
    s_achieve,
    s_achieve_limit,
    s_gift,
    VQActivityMapMgr,
    type s_achieve_item,
} from '#game';

/** The tab that lists several categories together. */
export const RECOMMENDED_TAB = 999;

export const pointsOfTask = (task: s_achieve_item): number => task.GoalVal * s_gift.Ins.QueryIncludeNum(task.GiftID, ITEM.livenessPoints);

/** The tasks of a tab that are open for the player. */
export function dailyTasksOf(tab: number): s_achieve_item[] {
    const goals = s_achieve.Ins,
        rows =
            tab === DAILY_CATEGORY.tasks
                ? goals.getAchArr(tab)
                : (tab === RECOMMENDED_TAB ? RECOMMEND_ACH_ARR_ID : [tab]).flatMap(it => goals.QueryForActive(it));
    return rows
        .map(row => goals.CacheNew(row)!)
        .filter(({ AchieveType: type }) => {
            const map = s_achieve_limit.Ins.AchMapId(type);
            return s_achieve_limit.Ins.checkOpen(type) && (!map || VQActivityMapMgr.Ins.isFighted(map));
        });
}

const isYoungServer = () => !MainCommon.CheckOpenDayWithTips(DAILY_ACH_DAY_EXTRA);

/** The chests in rising order. A young server lacks the last. */
export function dailyChests(): s_achieve_item[] {
    const leftOut: readonly number[] = isYoungServer() ? DAILY_ACH_DAY_EXTRA_INFO.achId : [];
    return s_achieve.Ins.QuerySubList(DAILY_CATEGORY.chests).filter(chest => !leftOut.includes(chest.id));
}

export function mostDailyPoints(): number {
    return isYoungServer() ? DAILY_ACH_DAY_EXTRA_INFO.val : s_achieve.Ins.GetMaxPrg(DAILY_CATEGORY.chests, 0);
}

/** The big prize beside the chests: the next that is not claimed, or the last. */
export function dailyPrize(): [item: number, count: number] {
    if (isYoungServer()) return [DAILY_ACH_DAY_EXTRA_INFO.typeId, DAILY_ACH_DAY_EXTRA_INFO.typeNum];
    const next = DAILY_ACH_GIFT_ITEM_TPYE_VAL.findIndex(
        goal => !s_achieve.Ins.QuerySomeAch(DAILY_CATEGORY.chests, DAILY_GOAL.points, goal)?.IsDone(),
    );
    return [DAILY_ACH_GIFT_ITEM_TPYE_ID.at(next)!, DAILY_ACH_GIFT_ITEM_NUM.at(next)!];
}
