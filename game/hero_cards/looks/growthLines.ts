import { UIEffect } from '#core';
import {
    attrPairs,
    CARD_KIND,
    GetCardColorByQua,
    isMainLookKind,
    JUMP,
    MainCommon,
    s_battle_power,
    s_card,
    s_card_soul_bead,
    s_rank_cost_attr,
    sumAttrs,
    SYSTEM,
    ui,
    VQCardInfoMgr,
    VQUserCardInfoMgr,
    type AttrObj,
    type CardInfo,
} from '#game';
import type { LookStageSkin } from '#types';
import { TEXT } from '#texts';

// A growth line is a kind of looks whose base card gains ranks: wing, mount, god weapon and nine more.

/** Texts of a line: this id + its kind. Names and book titles are there for the four main lines only. */
const NAMES = TEXT.wing - CARD_KIND.wing,
    BOOK_TITLES = TEXT.wingBook - CARD_KIND.wing,
    BEAD_BONUSES = TEXT.wingBeadAttributes - CARD_KIND.wing;

/** How the animated looks stand on the pedestal. */
const POSES: Record<number, { y: number; scale: number } | undefined> = {
    [CARD_KIND.wing]: { y: 60, scale: 1.4 },
    [CARD_KIND.mount]: { y: 2, scale: 0.9 },
    [CARD_KIND.weapon]: { y: -70, scale: 1.3 },
    [CARD_KIND.talisman]: { y: -70, scale: 1.7 },
    [CARD_KIND.formation]: { y: -60, scale: 1.5 },
};

export function lineName(kind: number): string {
    return isMainLookKind(kind) ? ui.text(NAMES + kind) : s_card.Ins.getHeroTypeName(kind);
}

export function bookTitle(kind: number): string {
    return isMainLookKind(kind) ? ui.text(BOOK_TITLES + kind) : ui.text(TEXT.lookKindBook, lineName(kind));
}

export function beadBonusName(kind: number): string {
    return ui.text(BEAD_BONUSES + kind);
}

/** The owned card that carries a line's rank. */
export function lineCard(kind: number): CardInfo | null {
    return VQCardInfoMgr.Ins.GetCardInfoByTypeId(s_card.Ins.QuerySkinSelf(kind)?.id ?? 0);
}

export function beadLevel(kind: number): number {
    return VQUserCardInfoMgr.Ins.Query(kind)?.soulBead ?? 0;
}

/** What a bead adds to everything in its line, in percent. */
export function beadBonus(kind: number, level: number): number {
    return (s_card_soul_bead.Ins.Query(kind, level)?.power ?? 0) / 100;
}

export function beadAttrs(kind: number, level: number): AttrObj {
    const row = s_card_soul_bead.Ins.Query(kind, level);
    return row ? sumAttrs(attrPairs(row, 'attr_type1', 7)) : {};
}

/** Battle power of a look at a rank, with its training. */
export function lookPower(kind: number, typeId: number, rank: number): number {
    return Math.floor(s_battle_power.Ins.GetObjAttrPower(s_rank_cost_attr.Ins.Query(kind, typeId, rank)?.descObjEx ?? {}));
}

/** Fills a `LookStageSkin` with a look as it is at its line's rank; without a type, with the one that is worn. */
export function showLookStage(stage: LookStageSkin, kind: number, typeId = 0): void {
    const user = VQUserCardInfoMgr.Ins,
        type = typeId || user.GetCardId(kind) || (s_card.Ins.QuerySkinSelf(kind)?.id ?? 0),
        rank = user.GetRankLev(kind) || 1,
        quality = s_card.Ins.QueryQua(type),
        pose = POSES[kind];
    ui.SetAllTextAttr(stage.outlook_name, s_card.Ins.QueryName(type), GetCardColorByQua(quality));
    ui.ShowCtrl(stage.model, !!pose);
    ui.ShowCtrl(stage.picture, !pose);
    if (!pose) return ui.SetImg(stage.picture, `line_${kind}_png`);
    stage.model.y = pose.y;
    stage.model.scaleX = pose.scale;
    stage.model.scaleY = pose.scale;
    UIEffect.DelSeqAni(stage.model);
    MainCommon.ShowCardTrainModel(stage.model, kind, type, rank);
}

/** The looks whose growth pages the job window leads to. */
export const JOB_GROWTH_LINES = [
    { kind: CARD_KIND.wing, system: SYSTEM.wing, jump: JUMP.wing },
    { kind: CARD_KIND.mount, system: SYSTEM.mount, jump: JUMP.mount },
    { kind: CARD_KIND.weapon, system: SYSTEM.godWeapon, jump: JUMP.godWeapon },
    { kind: CARD_KIND.talisman, system: SYSTEM.talisman, jump: JUMP.talisman },
];
