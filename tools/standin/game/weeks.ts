// The activities of the week: in each kind of week one of each sort, which takes turns with others of its sort.
import { ATTR, GAIN, s_week_activity, WEEK_OFFER } from '#game';
import { MsgVX3, s_week_activity_order, WeekActivityInfo, WeekActivityItem } from '#late';
import { on } from './answers';
import { WEEKDAY } from './Clock';
import type { Connection } from './Connection';
import { levelForDeed, onDeed, type Deed } from './deeds';
import { giftOf, grant, type Amount } from './items';
import { mailAtDayEnd } from './mail';
import type { Realm } from './Realm';
import { attr } from './role';
import { tells, weeklyState } from './state';

interface WeekActivity {
    ids: readonly number[];
    /** The deed that it counts. */
    counts?: Deed;
    /** The deed that it makes cheaper. */
    cheapens?: Deed;
    /** Each deed counts as one, whatever its value. */
    byTimes?: true;
    /** Each claimed stage takes its value, and the next one begins. */
    byStages?: true;
    /** It stands on the page of the activity that counts this deed, and is told of with it. */
    beside?: Deed;
}

const SORTS: WeekActivity[] = [
    { ids: [1, 2, 3], counts: 'recharged' },
    { ids: [11, 12, 13], counts: 'recharged', byTimes: true, byStages: true },
    { ids: [21, 22, 23, 24], counts: 'recruited' },
    { ids: [WEEK_OFFER.draws], cheapens: 'recruited' },
    { ids: [41], counts: 'teamCopyWon', byTimes: true },
    { ids: [46], counts: 'voyageDone', byStages: true, beside: 'teamCopyWon' },
    { ids: [51, 52, 53, 54], counts: 'voyageDone' },
    { ids: [WEEK_OFFER.voyages], cheapens: 'voyageDone' },
];

const idOf = ({ ids }: WeekActivity, r: Realm) => ids[r.store.clock.week % ids.length];
const sortOf = (id: number) => SORTS.find(it => it.ids.includes(id));
export const isThisWeek = (r: Realm, id: number): boolean => SORTS.some(it => idOf(it, r) === id);

/** The price that holds this week; 0 while the offer doesn't run. @param id of `WEEK_OFFER` */
export const weekPrice = (r: Realm, id: number): number => (isThisWeek(r, id) ? s_week_activity.Ins.Query(id)!.extVal : 0);

const items = weeklyState('weekActivities', () => ({}) as Record<number, { value: number; claimed: number }>);

/** How much the role has done for an activity of this week, and how many steps it has claimed. */
export const weekItem = (c: Connection, id: number) => (items(c)[id] ??= { value: 0, claimed: 0 });

function recordOf(c: Connection, id: number): WeekActivityItem {
    const { value, claimed } = weekItem(c, id),
        last = s_week_activity_order.Ins.queryItemByType(id).length;
    return WeekActivityItem.of({ actId: id, curOrder: Math.max(1, Math.min(claimed + 1, last)), curVal: value, hasGotPrgOrder: claimed });
}

/** An activity with a ranking ends a while before the week does. */
function hasEnded({ store: { clock } }: Realm, id: number): boolean {
    return clock.weekday === WEEKDAY.sunday && clock.midnight - clock.now <= s_week_activity.Ins.Query(id)!.subTime;
}

onDeed((c, deed, value) => {
    for (const sort of SORTS) {
        const id = idOf(sort, c);
        if (sort.counts === deed && !hasEnded(c, id)) weekItem(c, id).value += sort.byTimes ? 1 : value;
    }
});

const sendItem = (c: Connection, id: number) => c.send(MsgVX3, 246, recordOf(c, id));

tells(MsgVX3, 248, (c, tell) =>
    tell(
        SORTS.filter(({ beside, counts, cheapens }) => levelForDeed((beside ?? counts ?? cheapens)!) <= attr(c, ATTR.level)).map(sort =>
            WeekActivityInfo.of({ actId: idOf(sort, c), begWeekDay: 1, endWeekDay: 7, isOrderPerDay: !!sort.byStages }),
        ),
    ),
);
on(MsgVX3.QueryWeekActData, sendItem);

/** Claims the next step; returns its gift, 0 when it isn't reached. */
function claimNext(c: Connection, id: number): number {
    const item = weekItem(c, id),
        step = s_week_activity_order.Ins.queryItemByOrder(id, item.claimed + 1);
    if (!isThisWeek(c, id) || !step || item.value < step.needValue) return 0;
    item.claimed++;
    if (sortOf(id)?.byStages) item.value -= step.needValue;
    return step.giftId;
}
on(MsgVX3.AskGetWeekActReward, (c, id) => {
    const gift = claimNext(c, id);
    if (gift) grant(c, gift, GAIN.awardWindow);
    sendItem(c, id);
});

mailAtDayEnd(
    '每週活動',
    c => {
        const owed: Amount[] = [];
        for (const sort of SORTS)
            for (let gift = claimNext(c, idOf(sort, c)); gift; gift = claimNext(c, idOf(sort, c))) owed.push(...giftOf(gift));
        return owed;
    },
    [WEEKDAY.sunday],
);
