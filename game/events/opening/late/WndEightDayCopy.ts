import { Ins, Observer } from '#core';
import {
    AchieveMgr,
    ACTIVITY,
    ACTIVITY_PAGE,
    EVENT_GROUP,
    EVT_SERVER_DAY,
    FLAG,
    GOAL,
    GOAL_CATEGORY,
    MainCommon,
    SVR_BOSS_OPEN_LEV,
    WND,
    type bus_list_ser_item,
} from '#game';
import { CUMULATIVE_ACT_CFG, QueryAllTypes, WndPageHub, type HubPage } from '#late';
import { TEXT } from '#texts';

const BOSS_GIFT = { category: GOAL_CATEGORY.dailyGifts, type: GOAL.openingBossGift };

function pageOf(group: number, row: bus_list_ser_item): Pick<HubPage, 'wnd' | 'args'> {
    const { id, activity } = row;
    if (id === ACTIVITY.openingBoss) return { wnd: WND.serverOpeningBoss };
    if (id < 0 && CUMULATIVE_ACT_CFG[activity]) return { wnd: WND.cumulativeRecharge, args: () => [activity] };
    if (CUMULATIVE_ACT_CFG[id]?.only_rank) return { wnd: WND.cumulativeRecharge, args: () => [id] };
    if (row.tbl === ACTIVITY_PAGE.own) return { wnd: WND.eightDayRank };
    return { wnd: WND.eightDayTasks, args: () => [group, id] };
}

/** The activities of one group behind a bar of tabs: those of a new server, and others. */
export class WndEightDayCopy extends WndPageHub {
    static get Ins(): WndEightDayCopy {
        return Ins(WndEightDayCopy);
    }
    static wnd = { id: WND.eightDayHub, skin: 'PageHubSkin', need_black: true };

    group = EVENT_GROUP.opening;

    protected get title(): number {
        return this.group === EVENT_GROUP.opening ? TEXT.openingFestival : TEXT.eventCentre;
    }

    protected get pages(): HubPage[] {
        return QueryAllTypes(this.group).map(row => ({
            key: row.id,
            label: row.getFormatTitle(),
            icon: row.list_icon,
            isNew: !!row.showIcon,
            ...pageOf(this.group, row),
            dots: [FLAG.bsnsSer],
            activities: row.activities,
            lit: () => row.isLit || (row.id === ACTIVITY.openingBoss && AchieveMgr.Ins.CanGetAny(BOSS_GIFT.category, BOSS_GIFT.type)),
        }));
    }

    /** @param id the activity to begin with; one that the group doesn't list means its first */
    override openFor(group: number = EVENT_GROUP.opening, id = 0): void {
        if (id === ACTIVITY.openingBoss && !MainCommon.requireLevel(SVR_BOSS_OPEN_LEV)) return;
        const shown = this.group;
        this.group = group;
        if (!this.leadTo(id)) this.group = shown;
    }

    get CurActId(): number {
        return this.curPage;
    }

    override OnInit(): void {
        super.OnInit();
        // Another day begins with its first page.
        this.listen(Observer, EVT_SERVER_DAY, this.showFirst);
    }
}
