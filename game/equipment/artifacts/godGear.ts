import { MsgRecord, Observer, u16, u32 } from '#core';
import {
    addAttrs,
    attrPairs,
    CARD_KIND,
    CardInfo,
    GOD_MER_HIGHEST_LEV,
    ITEM_ATTR,
    POS_GOD_EQUIP,
    s_equip,
    s_equip_enhance_new,
    s_equip_enhance_new_item,
    s_equip_extra,
    s_equip_suit_new,
    s_sj_artifact_lev_up,
    showAttrs,
    ui,
    VQCardInfoMgr,
    VQItemInfo,
    type AttrObj,
    type Dic,
} from '#game';
import { TEXT } from '#texts';

/** An extra attribute of a god mercenary's piece. */
export class GodPieceExtra extends MsgRecord({ attrType: u16, attrValue: u32, bp: u32 }) {}

/** Iron for each star of a piece that is taken apart. */
const IRON_PER_STAR = 5;

const isArtifact = (type: number) => s_equip.Ins.QueryPos(type) === POS_GOD_EQUIP;

/** The rank from which a card may wear a piece or an artifact. */
export function godGearRank(type: number): number {
    return isArtifact(type) ? GOD_MER_HIGHEST_LEV : (s_equip.Ins.Query(type)?.rank_req ?? 0);
}

/** What a piece has at an enhancement level, and what reaching it costs. Nothing above its highest. */
export function godPieceStep(type: number, level: number): s_equip_enhance_new_item | undefined {
    const extra = s_equip_extra.Ins;
    if (level > extra.GetMaxEnhance(type)) return undefined;
    return s_equip_enhance_new.Ins.QueryByPSL(CARD_KIND.godMercenary, s_equip.Ins.QueryPos(type), extra.GetStar(type), level);
}

/** The attributes of a piece or an artifact at a level. */
export function godGearAttrs(type: number, level: number, extras: readonly GodPieceExtra[] = []): AttrObj {
    if (isArtifact(type)) return s_sj_artifact_lev_up.Ins.Query(type, level)?.attObj ?? {};
    const attrs = showAttrs(extras.map(it => [it.attrType, it.attrValue]));
    return addAttrs(addAttrs(attrs, s_equip.Ins.Query(type)?.attr_obj), godPieceStep(type, level)?.obj);
}

/** The suit rows that pieces of these types activate together. */
export function godSuitRows(types: readonly number[]): number[] {
    const stars: Dic<number[]> = {};
    for (const type of types) (stars[s_equip_extra.Ins.GetSuitId(type)] ??= []).push(s_equip_extra.Ins.GetStar(type));
    return Object.entries(stars).flatMap(([suit, ofSuit]) => s_equip_suit_new.Ins.GetFitArr(Number(suit), ofSuit ?? []));
}

/** What the suits that pieces of these types activate add. */
export function godSuitAttrs(types: readonly number[]): AttrObj {
    return godSuitRows(types).reduce(
        (sum: AttrObj, id) => addAttrs(sum, showAttrs(attrPairs(s_equip_suit_new.Ins.Query(id)!, 'attr_type1', 3))),
        {},
    );
}

/** The iron that taking a piece apart gives: some for its star, and that of its levels. */
export function godPieceRefund(type: number, level: number): number {
    let iron = IRON_PER_STAR * s_equip_extra.Ins.GetStar(type);
    for (let step = 1; step <= level; step++) iron += godPieceStep(type, step)?.cost_num ?? 0;
    return iron;
}

export function cardWearing(item: VQItemInfo | null | undefined): CardInfo | null {
    const uid = item?.GetAttr(ITEM_ATTR.wearer);
    return (uid && VQCardInfoMgr.Ins.GetCardInfoById(uid)) || null;
}

/** Fires the events of a request that was carried out, or tells the player that it was refused. */
export function tellGearResult(done: boolean, ...events: number[]): void {
    if (!done) ui.refuse(TEXT.godEquipmentConditionsNotMet);
    else for (const event of events) Observer.dispatchEvent(event);
}

/** A comparison by several keys, each from high to low. */
export function highestFirst<T>(keysOf: (it: T) => number[]): (a: T, b: T) => number {
    return (a, b) => {
        const ofA = keysOf(a);
        return (
            keysOf(b)
                .map((key, i) => key - ofA[i])
                .find(Boolean) ?? 0
        );
    };
}
