import { Ins } from '#core';
import { BsnsSerInfoMgr, CUMULATIVE_RANK2ACT, EVENT_GROUP, KeyTable, RowOf } from '#game';

/** The `showType` of an activity whose steps stand in four tabs. */
const IN_TIERS = 7;

export class bus_list_ser_item extends RowOf({
    /** Activity type; a ranking has its rank type as a negative number. */
    id: 0,
    /** One of `EVENT_GROUP`. */
    group: 0,
    /** One of `ACTIVITY_PAGE`. */
    tbl: 0,
    /** How values are written. */
    showType: 0,
    title: '',
    /** Title of a step, with {0} for its goal. */
    itemTitle: '',
    /** A line or two below the title. */
    desc: '',
    img: '',
    img_title: '',
    img_entry: '',
    list_icon: '',
    /** Jump to where it is done. */
    goType: 0,
    /** Its tab is marked as new. */
    showIcon: 0,
    /** Of a ranking: heading of its values, what to do, what it takes to earn the gift for taking part and the first place, and more. */
    rank_subtitle: '',
    rank_desc1: '',
    rank_desc2: '',
    rank_desc3: '',
    rank_desc4: '',
    /** Texts for the value of a step and for the player's own, with {0} for the value. */
    stepDesc: '{0}',
    currDesc: '{0}',
    /** Card main type that the activity ranks. */
    cardType: 0,
    /** Its entry among the worshipped rankings. */
    worship: 0,
    /** Shown whether the server announces it or not. */
    isFixed: 0,
}) {
    /** The activities that it stands for: a ranking's own, or those that share a page by tabs. */
    get activities(): number[] {
        return this.showType === IN_TIERS ? [0, 1, 2, 3].map(tier => this.id + tier) : [this.activity];
    }
    get activity(): number {
        return CUMULATIVE_RANK2ACT[-this.id] ?? this.id;
    }
    /** Whether there is something to claim, or an activity is new. */
    get isLit(): boolean {
        return this.activities.some(type => BsnsSerInfoMgr.Ins.GetFlag(type));
    }
    get isRunning(): boolean {
        return !!this.isFixed || (this.activity > 0 && BsnsSerInfoMgr.Ins.IsValid(this.activity));
    }

    getFormatTitle(): string {
        return this.title;
    }

    getFormatDesc(_value?: unknown): string {
        return this.stepDesc;
    }

    getFormatCurrDesc(_value?: unknown): string {
        return this.currDesc;
    }
}

/** How announced activities are shown, in groups. */
export class bus_list_ser extends KeyTable(bus_list_ser_item) {
    static get Ins(): bus_list_ser {
        return Ins(bus_list_ser);
    }

    private readonly groups = this.rowsBy('group');

    /** What a group shows now, in the table's order. Rankings without an activity of their own stay as long as any of the others. */
    QueryAll(group: number): bus_list_ser_item[] {
        const items = this.views(this.groups[group]);
        return items.some(it => it.isRunning) ? items.filter(it => it.activity < 0 || it.isRunning) : [];
    }

    /** The card main type that an activity ranks, 0 for other activities. */
    getCurUpCardType(activityType: number): number {
        return this.Query(activityType)?.cardType ?? 0;
    }

    getWorshipFlag(activityType: number): number {
        return this.Query(activityType)?.worship ?? 0;
    }

    isShowWelfare(): boolean {
        return this.QueryAll(EVENT_GROUP.festival).length > 0;
    }

    /** The first recharge has no end, and goes with its last award. */
    isShowTotalFirstAct(): boolean {
        return this.QueryAll(EVENT_GROUP.firstRecharge).some(({ activity }) => !BsnsSerInfoMgr.Ins.isAllGot(activity));
    }

    isShowTotalAddAct(): boolean {
        return this.QueryAll(EVENT_GROUP.totalRecharge).length > 0;
    }
}
