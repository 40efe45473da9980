/*
 * Jewel state is kept per equipment position, and the rules for setting, raising and choosing
 * jewels are answered from it. Parsed messages replace a position's record, and a relogin drops
 * them all. The state methods combine that record with the config tables and the bag; the
 * yes-or-no methods are built on them. Types are plain numbers, so level, kind and order within a
 * kind come from arithmetic.
 */
import { Ins, MsgRecord, Observer, rec, row, u32, u8 } from '#core';
import {
    EVT_RELOGIN,
    GEM_CREATE_FAIL_INFO,
    idsBetween,
    NEW_JEWEL_SENIOR_MIN_LEV,
    PKG,
    s_effect,
    s_item_create,
    s_new_jewel_attr,
    s_new_jewel_config,
    VQComAttrMgr,
    type VQItemInfo,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** Slots of one equipment position, numbered from 1. */
export const NEW_JEWEL_MAX_POS_NUM = 5;
export const JEWEL_SLOTS: readonly number[] = idsBetween(1, NEW_JEWEL_MAX_POS_NUM);
/** A jewel's item type is 100 × its kind + its level. */
export const JEWEL_KINDS: readonly number[] = [100, 101, 102, 103, 110, 111, 112, 113];

/**
 * Results of getLevState.
 */
export const JEWEL_LEV_STATE = { possible: 1, lacksPieces: 2, highest: 3, closed: 4 } as const;
/**
 * Results of getEqpState; only better lets a jewel be set.
 */
export const JEWEL_EQP_STATE = { noSlot: 0, better: 1, same: 2, worse: 3, otherKind: 4, closed: 5 } as const;

/** What kind of jewels a slot takes. */
export const slotKindName = (kind: number) => ui.text(TEXT.redCrystalSocket + kind - JEWEL_KINDS[0]);
export const jewelLevel = (type: number) => type % 100;
/**
 * For 10203 this gives 102. A number whose hundreds aren't a listed kind gives 0, which is how
 * isJewel tells other items apart.
 */
export const jewelKind = (type: number) => JEWEL_KINDS.find(kind => kind === Math.floor(type / 100)) ?? 0;

/** The jewels of one equipment position. The two states have a bit for each slot. */
export class UserJewelInfo extends MsgRecord({ openState: u8, jewels: row(NEW_JEWEL_MAX_POS_NUM, u32), buyState: u8 }) {
    eqpPos = 0;

    isOpen(slot: number): boolean {
        // Slot 1 is the lowest bit, so slot 3 is tested with the value 4.
        return !!(this.openState & (1 << (slot - 1)));
    }
    isBuy(slot: number): boolean {
        return !!(this.buyState & (1 << (slot - 1)));
    }
    getJewel(slot: number): number {
        // Slots count from 1 and the array from 0; a slot outside the array reads as empty.
        return this.jewels[slot - 1] ?? 0;
    }
    isEqped(slot: number): boolean {
        return !!this.getJewel(slot);
    }
    getJType(slot: number): number {
        return jewelKind(this.getJewel(slot));
    }
    get totalLevel(): number {
        return this.jewels.reduce((sum, type) => sum + jewelLevel(type), 0);
    }
}

export class PositionJewels extends MsgRecord({ pos: u8, info: rec(UserJewelInfo) }) {}

/** The jewels in the role's equipment. */
export class NewJewelMgr {
    static get Ins(): NewJewelMgr {
        return Ins(NewJewelMgr);
    }

    private jewelDicInfo: Record<number, UserJewelInfo> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.jewelDicInfo = {}));
    }

    getUserJewelInfo(pos: number): UserJewelInfo {
        // A position that has no record yet gets a new one, which is stored, so callers never meet
        // null and later calls return the same object.
        return (this.jewelDicInfo[pos] ??= Object.assign(new UserJewelInfo(), { eqpPos: pos }));
    }

    parseJewelInfo({ pos, info }: PositionJewels): void {
        // The message's own object is kept, not a copy. The position is added because it travels
        // beside the record, not in it.
        this.jewelDicInfo[pos] = Object.assign(info, { eqpPos: pos });
    }

    parseJewelInfos(positions: readonly PositionJewels[]): void {
        for (const position of positions) this.parseJewelInfo(position);
    }

    /** The key of a jewel slot. */
    getJewelPos(equipPos: number, slot: number): number {
        // Position 1 with slot 5 gives 15. getEqpPos and getPos take it apart again, which works
        // as long as slots stay below 10.
        return 10 * equipPos + slot;
    }
    getEqpPos(key: number): number {
        return Math.floor(key / 10);
    }
    getPos(key: number): number {
        return key % 10;
    }

    isJewel(type: number): boolean {
        return !!jewelKind(type);
    }
    getJewelType(type: number): number {
        return jewelKind(type);
    }
    getJewelTypeArr(): readonly number[] {
        return JEWEL_KINDS;
    }
    getJTypeDesc(kind: number): string {
        return ui.text(TEXT.redCrystal + kind - JEWEL_KINDS[0]);
    }
    getLev(type: number): number {
        return jewelLevel(type);
    }
    getNextId(type: number): number {
        return type + 1;
    }
    getPreId(type: number): number {
        return type - 1;
    }
    isBetter(type: number, than: number): boolean {
        // Compares levels only between jewels of one kind; across kinds the larger kind would win,
        // so check the kind first.
        return type > than;
    }
    isMax(type: number): boolean {
        // A jewel is at its highest when no composition yields the type after it.
        return !s_item_create.Ins.CanCompose2(this.getNextId(type));
    }
    isSenior(type: number): boolean {
        return (s_new_jewel_attr.Ins.query(type)?.lev ?? 0) >= NEW_JEWEL_SENIOR_MIN_LEV;
    }

    /** The text for a failed composition at a level; the last one serves all levels that no other names. */
    getTipTxtId(level: number): number {
        // Each entry holds the first level, the last level, both included, and the text id.
        const ranges = Object.values(GEM_CREATE_FAIL_INFO);
        return (ranges.find(it => it![0] <= level && level <= it![1]) ?? ranges.at(-1))![2];
    }

    /** The stacks in the bag. @param kind 0 for any */
    inBag(kind = 0): VQItemInfo[] {
        return VQComAttrMgr.Ins.itemsIn(PKG.general).filter(
            item => item.IsEffect() && this.isJewel(item.TypeID) && (!kind || jewelKind(item.TypeID) === kind),
        );
    }

    isEqped(pos: number, slot: number, type: number): boolean {
        return this.getUserJewelInfo(pos).getJewel(slot) === type;
    }

    /** The set jewel counts as one of the pieces. The price is not looked at. */
    getLevState(pos: number, slot: number): number {
        const info = this.getUserJewelInfo(pos),
            jewel = info.getJewel(slot);
        // A closed slot is reported before its jewel is looked at.
        if (!info.isOpen(slot)) return JEWEL_LEV_STATE.closed;
        if (this.isMax(jewel)) return JEWEL_LEV_STATE.highest;
        return s_item_create.Ins.CanCompose(this.getNextId(jewel), jewel, 1) ? JEWEL_LEV_STATE.possible : JEWEL_LEV_STATE.lacksPieces;
    }

    canLevUp(pos: number, slot: number): boolean {
        return this.getLevState(pos, slot) === JEWEL_LEV_STATE.possible;
    }

    getEqpState(pos: number, slot: number, type: number): number {
        const info = this.getUserJewelInfo(pos),
            config = s_new_jewel_config.Ins.queryEx(pos, slot);
        if (!info.isOpen(slot)) return JEWEL_EQP_STATE.closed;
        // Sameness is settled before the comparison at the end, so worse there means truly lower.
        if (this.isEqped(pos, slot, type)) return JEWEL_EQP_STATE.same;
        if (!config) return JEWEL_EQP_STATE.noSlot;
        // The kind has to match before isBetter is asked, since type numbers rank levels only
        // within a kind. An empty slot holds 0, so a jewel of the right kind beats it.
        if (jewelKind(type) !== config.jewel_type) return JEWEL_EQP_STATE.otherKind;
        return this.isBetter(type, info.getJewel(slot)) ? JEWEL_EQP_STATE.better : JEWEL_EQP_STATE.worse;
    }

    canEqp(pos: number, slot: number, type: number): boolean {
        return this.getEqpState(pos, slot, type) === JEWEL_EQP_STATE.better;
    }

    /** The best jewel in the bag that beats the slot's; 0 for none. */
    getBestJewel(pos: number, slot: number): number {
        // With 10201 and 10203 in the bag, best is 10203. It is returned for a slot that holds
        // 10202, but 0 for one that already holds 10203. Whether the slot is open is not looked at
        // here.
        const kind = s_new_jewel_config.Ins.queryEx(pos, slot)?.jewel_type,
            best = kind ? Math.max(0, ...this.inBag(kind).map(item => item.TypeID)) : 0;
        return this.isBetter(best, this.getUserJewelInfo(pos).getJewel(slot)) ? best : 0;
    }

    getTotalLevel(): number {
        // Only positions with a record count; empty slots add 0.
        return Object.values(this.jewelDicInfo).reduce((sum, info) => sum + info.totalLevel, 0);
    }
}

/** A jewel's plain attribute and its rate, as shown. An attribute that it lacks has an empty value. */
export function jewelAttrs(type: number): { name: string; value: string }[] {
    const jewel = s_new_jewel_attr.Ins.query(type);
    // Two entries are returned in either case, so the rate keeps the second place even if the
    // plain attribute is lacking.
    return [1, 2].map(n => {
        const value = jewel?.getAttrVal(n) ?? 0;
        if (!jewel || value <= 0) return { name: '', value: '' };
        // The rate is stored in hundredths of a percent: 250 is shown as 2.5%.
        return { name: s_effect.Ins.QueryDesc(jewel.getAttrType(n)), value: n === 1 ? `${value}` : `${value / 100}%` };
    });
}
