import { flag, i32, i64, Ins, MsgRecord, Observer, u32 } from '#core';
import {
    DAY_SECONDS,
    MINUTE_MS,
    EVT_RELOGIN,
    EVT_WEEK_ACTIVITIES,
    EVT_WEEK_ACTIVITY_PROGRESS,
    s_week_activity,
    SerTimeMgr,
    VQTimerMgr,
    type Dic,
    type Row,
} from '#game';
import { MsgVX3, s_week_activity_order } from '#late';

/** An activity of this week; weekdays from 1, Monday. */
export class WeekActivityInfo extends MsgRecord({
    actId: u32,
    begWeekDay: u32,
    endWeekDay: u32,
    /** Only the present step can be claimed. */
    isOrderPerDay: flag,
}) {}

/** The player's progress: the present step, the value that steps ask for, and the highest step claimed. */
export class WeekActivityItem extends MsgRecord({ actId: u32, curOrder: i32, curVal: i64, hasGotPrgOrder: i32, timestamp: i64 }) {}

/** Buttons of a week's hub: an activity, and the ranking that may go with it. */
export const WEEK_BUTTON = { activity: 1, ranking: 2 } as const;
export interface WeekActBtnData {
    typeId: number;
    /** One of `WEEK_BUTTON`. */
    btnType: number;
}

type Ids = readonly [first: number, last: number];
export const isIn = (id: number, [first, last]: Ids) => id >= first && id <= last;

/** The activities of each kind of week, by what they do. */
export const WEEK_IDS = {
    /** The week of recruiting. */
    1: { all: [1, 29], tiers: [1, 10], lamps: [11, 20], rewards: [21, 30], welfare: 31 },
    /** The week of voyages. */
    2: { all: [41, 54], tiers: [41, 45], lamps: [46, 50], rewards: [51, 55], welfare: 32 },
} as const satisfies Record<number, { all: Ids; tiers: Ids; lamps: Ids; rewards: Ids; welfare: number }>;
export type WeekKind = keyof typeof WEEK_IDS;

const CROSS_SERVER_RANKS: Ids[] = [
    [204, 207],
    [212, 215],
];

/** How often the red dots learn what the player has done. */
const ASK_MS = 2 * MINUTE_MS;

/** The activities of the week, which pay by steps. */
export class WeekActivityMgr {
    static get Ins(): WeekActivityMgr {
        return Ins(WeekActivityMgr);
    }

    private weekActListInfo: Dic<WeekActivityInfo> = {};
    /** In the server's order. */
    private actArr: number[] = [];
    private weekActData: Dic<WeekActivityItem> = {};

    static atLogin(): void {
        VQTimerMgr.Ins.Register(WeekActivityMgr.Ins.sendMsg, WeekActivityMgr.Ins, ASK_MS);
    }

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.weekActListInfo = {};
            this.actArr = [];
            this.weekActData = {};
        });
    }

    parseWeekActList(list: WeekActivityInfo[]): void {
        this.weekActListInfo = Object.fromEntries(list.map(it => [it.actId, it]));
        this.actArr = list.map(it => it.actId);
        this.sendMsg();
        Observer.dispatchEvent(EVT_WEEK_ACTIVITIES);
    }

    /** Asks for the player's progress; nobody tells it. */
    sendMsg(): void {
        this.askFor(this.actArr);
    }

    askFor(activities: readonly number[]): void {
        for (const id of activities) if (this.weekActListInfo[id]) MsgVX3.QueryWeekActData(id).send();
    }

    parseWeekActData(item: WeekActivityItem): void {
        this.weekActData[item.actId] = item;
        Observer.dispatchEvent(EVT_WEEK_ACTIVITY_PROGRESS);
    }

    // What runs

    getAllActArr(kind: WeekKind): number[] {
        const { all, welfare } = WEEK_IDS[kind];
        return this.actArr.filter(id => id === welfare || isIn(id, all));
    }

    /** The activity of a kind of week that does one thing, or 0. */
    findAct(kind: WeekKind, part: 'tiers' | 'lamps' | 'rewards'): number {
        return this.getAllActArr(kind).find(id => isIn(id, WEEK_IDS[kind][part])) ?? 0;
    }

    /** The welfare comes first. Lamps stand beside the tiers, and rewards are followed by their ranking. */
    getActArr(kind: WeekKind): WeekActBtnData[] {
        const { lamps, rewards, welfare } = WEEK_IDS[kind],
            order = (id: number) => (id === welfare ? Infinity : id);
        return this.getAllActArr(kind)
            .filter(id => !isIn(id, lamps))
            .sort((a, b) => order(b) - order(a))
            .flatMap(typeId => {
                const ranking = isIn(typeId, rewards) && s_week_activity.Ins.Query(typeId)?.extVal;
                return [{ typeId, btnType: WEEK_BUTTON.activity }, ...(ranking ? [{ typeId: ranking, btnType: WEEK_BUTTON.ranking }] : [])];
            });
    }
    getFirstAct(kind: WeekKind): WeekActBtnData | undefined {
        return this.getActArr(kind)[0];
    }

    getActOpenInfo(id: number): WeekActivityInfo | undefined {
        return this.weekActListInfo[id];
    }
    getActItemData(id: number): WeekActivityItem {
        return (this.weekActData[id] ??= WeekActivityItem.of({ actId: id, curOrder: 1 }));
    }

    /** Seconds; 0 while it doesn't run. @param extra seconds in which its ranking is settled */
    getLeftTime(id: number, extra = 0): number {
        const info = this.weekActListInfo[id],
            row = s_week_activity.Ins.Query(id),
            today = SerTimeMgr.Ins.ServerDate.getDay() || 7;
        if (!info || !row || today < info.begWeekDay || today > info.endWeekDay) return 0;
        return Math.max(0, SerTimeMgr.Ins.getLeftTimeToday() + DAY_SECONDS * (info.endWeekDay - today) - row.subTime + extra);
    }
    isOpen(id: number): boolean {
        return this.getLeftTime(id) > 0;
    }

    /** Whether the players of a ranking come from several servers. */
    isKFRank(rankType: number): boolean {
        return CROSS_SERVER_RANKS.some(types => isIn(rankType, types));
    }

    // Steps

    isCanGet(id: number, order: number): boolean {
        const info = this.weekActListInfo[id],
            item = this.weekActData[id],
            step = s_week_activity_order.Ins.queryItemByOrder(id, order);
        if (!info || !item || !step) return false;
        return item.hasGotPrgOrder < order && step.needValue <= item.curVal && (!info.isOrderPerDay || item.curOrder === order);
    }
    hasGot(id: number, order: number): boolean {
        const item = this.weekActData[id];
        return (
            !!this.weekActListInfo[id] && !!s_week_activity_order.Ins.queryItemByOrder(id, order) && !!item && item.hasGotPrgOrder >= order
        );
    }

    /** To claim, in progress, claimed; then as the table lists them. */
    readonly sortByState = (a: Row, b: Row): number => {
        const state = (row: Row) => {
            const step = s_week_activity_order.Ins.Query(row[0] as number);
            return !step ? 0 : this.isCanGet(step.typeId, step.order) ? -1 : Number(this.hasGot(step.typeId, step.order));
        };
        return state(a) - state(b) || (a[0] as number) - (b[0] as number);
    };
}
