import { Ins, Observer } from '#core';
import {
    ATTR,
    BAG_SMELT_AUTO_VIP,
    bagEntries,
    CARD_KIND,
    DecomposeItemInfo,
    EquipMgr,
    EVT_EQUIP_WORN,
    EVT_RELOGIN,
    ITEM_ATTR,
    MainCommon,
    MsgQOLM,
    ownAttr,
    PKG,
    VQAttrObserver,
    VQComAttrMgr,
    VQUserCardInfoMgr,
    type EqpSelItemInfo,
    type s_equip_item,
    type VQItemInfo,
} from '#game';

/** Called with how many copies of an instance are to be kept. Returning false ends the iteration. */
type Verdict = (item: VQItemInfo, row: s_equip_item, kept: number) => boolean | void;

/** The kind of `DecomposeItemsReq` for equipment. */
export const SMELT_EQUIPMENT = 1;

/** Smelts weak equipment when the bag is nearly full, for players who have switched that on. */
export class BagAutoSmeltMgr {
    static get Ins(): BagAutoSmeltMgr {
        return Ins(BagAutoSmeltMgr);
    }

    /** The part of the capacity above which it smelts. */
    readonly OVER_RATE = 0.8;
    private SentsvrArr: DecomposeItemInfo[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.SentsvrArr = []));
    }

    init(): void {
        Observer.addEventListener(EVT_EQUIP_WORN, this.smeltIfDue, this);
        VQAttrObserver.addEventListener(ATTR.autoSmelt, this.smeltIfDue, this);
    }

    /**
     * Keeps for each position the best piece that beats the worn one, and the best of each requirement that is not met yet.
     * An entry that a later one beats is passed again, with one copy fewer than its count.
     */
    PickUpEqp(entries: readonly EqpSelItemInfo[], verdict: Verdict): void {
        const best = new Map<string, Required<EqpSelItemInfo>>();
        for (const { dInfo, sInfo } of entries) {
            if (!sInfo) continue;
            const { worn, unmet } = wearerOf(sInfo),
                worth = worthOf(sInfo, dInfo),
                now = `${sInfo.equip_type}/${sInfo.pos_id}`,
                place = unmet ? `${now}/${unmet}` : now,
                rivals = [best.get(now) ?? worn, best.get(place)],
                isWanted =
                    (sInfo.equip_type !== CARD_KIND.hero || VQComAttrMgr.Ins.fitsJob(sInfo)) &&
                    rivals.every(it => !it?.sInfo || worthOf(it.sInfo, it.dInfo) < worth),
                beaten = isWanted ? best.get(place) : undefined;
            if (isWanted) best.set(place, { dInfo, sInfo });
            if (beaten && verdict(beaten.dInfo, beaten.sInfo, beaten.dInfo.spareNum - 1) === false) return;
            if (verdict(dInfo, sInfo, Number(isWanted)) === false) return;
        }
    }

    /** A verdict for `PickUpEqp`: orders the copies that are not kept, and never a worn one. */
    AddItems2Pool(item: VQItemInfo, _row: s_equip_item, kept = 0): boolean {
        const order = new DecomposeItemInfo(item.ID, item.spareNum - Math.max(0, kept));
        if (order.IsEffect()) this.SentsvrArr.push(order);
        return true;
    }

    CanBeSmelt(item: VQItemInfo | null | undefined, row: s_equip_item | null | undefined): boolean {
        return !!row && !!item?.IsEffect();
    }

    /** Sends the orders if smelting is due. Either way they are forgotten: a piece may be worn by the next time. */
    checkSmelt(): void {
        const orders = this.SentsvrArr.splice(0);
        if (orders.length && this.isDue) MsgQOLM.decompose(SMELT_EQUIPMENT, orders);
    }

    private get isDue(): boolean {
        const store = VQComAttrMgr.Ins;
        return (
            !!ownAttr(ATTR.autoSmelt) &&
            MainCommon.CheckVipLev(BAG_SMELT_AUTO_VIP) &&
            store.TotalOCBagNum > ownAttr(ATTR.bagCapacity) * this.OVER_RATE
        );
    }

    private smeltIfDue(): void {
        if (!this.isDue) return;
        // The bag has an entry for each copy; one piece that yields nothing would spoil the whole request.
        const stacks = new Map(bagEntries(PKG.equipment).map(entry => [entry.dInfo, entry]));
        this.PickUpEqp(
            [...stacks.values()].filter(entry => entry.sInfo?.package_id),
            (item, row, kept) => this.AddItems2Pool(item, row, kept),
        );
        this.checkSmelt();
    }
}

/** Between equal pieces the roll of their extra attributes decides, which is at most 100. */
const worthOf = (row: s_equip_item, item?: VQItemInfo | null) => row.total_point + (item?.GetAttr(ITEM_ATTR.point) ?? 0) / 1000;

/** What is worn where a piece would go, and the level or rank that it needs and its wearer lacks (else 0). */
function wearerOf(row: s_equip_item): { worn?: { sInfo?: s_equip_item | null; dInfo?: VQItemInfo | null }; unmet: number } {
    if (row.equip_type === CARD_KIND.hero) {
        const level = ownAttr(ATTR.level),
            worn = EquipMgr.Ins.GetPosInfoByIndex(row.pos_id);
        return { worn: { sInfo: worn?.eqpSInfo, dInfo: worn?.eqpDInfo }, unmet: level < row.lev_req ? row.lev_req : 0 };
    }
    const kind = VQUserCardInfoMgr.Ins.Query(row.equip_type);
    return { worn: { sInfo: kind?.equips[row.pos_id]?.sInfo }, unmet: (kind?.rankLev ?? 0) < row.rank_req ? row.rank_req : 0 };
}
