import { Ins } from '#core';
import {
    ATTR,
    BsnsSerInfoMgr,
    bus_list_ser,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    FLAG,
    FlagBase,
    MAINCITY_SECOND_BATCH_SHOW_LEV,
    MainCommon,
    VQAttrObserver,
    VQShopMgr,
    type Dic,
    type FlagTriggers,
} from '#game';

const GROUPS = 11,
    OPENING = 1;
/** Nothing from here on in the list of the opening counts. */
const LAST_OF_OPENING = 2506;
/** Their red dot changes with the first look. */
const LOOKED_AT = [147, 178, 251];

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
        return !!this.flagObj[group] && (group !== OPENING || BsnsSerInfoMgr.Ins.OpenEight);
    }

    override UpdateOp(): void {
        if (!MainCommon.CheckTeamLev(MAINCITY_SECOND_BATCH_SHOW_LEV)) return;
        for (let group = 1; group <= GROUPS; group++) {
            const rows = bus_list_ser.Ins.QueryAll(group),
                end = group === OPENING ? rows.findIndex(row => row.id === LAST_OF_OPENING) : -1;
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
        const follow = (this.followers[type] ??= () => this.CheckExt(type));
        for (const { costItem } of good?.getValidBuyCost() ?? []) VQAttrObserver.addEventListener(costItem, follow);
    }

    private readonly followers: Dic<() => void> = {};

    SetLook(type: number): void {
        if (this.hasLook[type]) return;
        this.hasLook[type] = true;
        if (LOOKED_AT.includes(type)) this.Notify();
    }

    GetLook(type: number): boolean {
        return !!this.hasLook[type];
    }
}
