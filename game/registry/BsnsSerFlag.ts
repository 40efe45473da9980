/*
 * Keeps a lit state per activity group and recomputes them on an update. Shop activities take
 * another path: a change of a cost item leads to `CheckExt`, which stores the shop's state in the
 * registry and then notifies. Looks are kept per activity and dropped together with the lit states
 * in `forgetRole`.
 */
import { Ins } from '#core';
import {
    ACTIVITY,
    ATTR,
    BsnsSerInfoMgr,
    bus_list_ser,
    EVENT_GROUP,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    FLAG,
    FlagBase,
    MAINCITY_SECOND_BATCH_SHOW_LEV,
    MainCommon,
    MERGE_FUNDS,
    VQAttrObserver,
    VQShopMgr,
    type Dic,
    type FlagTriggers,
} from '#game';

const GROUPS = 11;

/** The announced activities, by their group. What is lit is asked by `GetFlag`; the dot itself only tells when to ask again. */
export class BsnsSerFlag extends FlagBase {
    static get Ins(): BsnsSerFlag {
        return Ins(BsnsSerFlag);
    }
    override flagID = FLAG.bsnsSer;

    private flagObj: Dic<boolean> = {};
    /** Activities that the player has looked at. */
    private hasLook: Dic<boolean> = {};

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST] };
    }

    protected override forgetRole(): void {
        this.flagObj = {};
        this.hasLook = {};
    }

    GetFlag(group: number): boolean {
        // The day is tested on reading, so from day 9 on the opening group reads false even if its
        // stored state is still true.
        return !!this.flagObj[group] && (group !== EVENT_GROUP.opening || BsnsSerInfoMgr.Ins.OpenEight);
    }

    override UpdateOp(): void {
        // Below this level the stored states stay as they were.
        if (!MainCommon.CheckTeamLev(MAINCITY_SECOND_BATCH_SHOW_LEV)) return;
        for (let group = 1; group <= GROUPS; group++) {
            // In the opening group the unlisted activity and the rows after it don't count: found
            // at index 3, rows 0 to 2 decide; -1 keeps all rows.
            const rows = bus_list_ser.Ins.QueryAll(group),
                end = group === EVENT_GROUP.opening ? rows.findIndex(row => row.id === ACTIVITY.openingUnlisted) : -1;
            this.flagObj[group] = (end < 0 ? rows : rows.slice(0, end)).some(row => row.isLit);
        }
    }

    // Activities that are shops

    CheckExt(type: number): void {
        const shop = VQShopMgr.Ins.GetShopByType(type);
        if (!shop || !BsnsSerInfoMgr.Ins.IsValid(type)) return;
        BsnsSerInfoMgr.Ins.SetFlag(type, shop.CanGetEnable());
        this.Notify();
    }

    /** Follows what the first good takes. */
    InitItemEvt(type: number): void {
        const [good] = VQShopMgr.Ins.GetShopArr(type);
        // One function is kept per type, so repeated calls pass the same listener instead of a new
        // one.
        const follow = (this.followers[type] ??= () => this.CheckExt(type));
        for (const { costItem } of good?.getValidBuyCost() ?? []) VQAttrObserver.addEventListener(costItem, follow);
    }

    private readonly followers: Dic<() => void> = {};

    SetLook(type: number): void {
        if (this.hasLook[type]) return;
        this.hasLook[type] = true;
        if (MERGE_FUNDS.includes(type)) this.Notify();
    }

    GetLook(type: number): boolean {
        return !!this.hasLook[type];
    }
}
