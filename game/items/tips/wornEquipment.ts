import { UIEffect } from '#core';
import {
    EQUIP_WITH_EXTRA_ATTR_LEV_REQ,
    EQUIP_WITH_EXTRA_ATTR_QUA_REQ,
    GetEffectVal,
    GetQuaDesc,
    GetShowLev,
    PAPER_COLOR,
    s_effect,
    ui,
    type s_equip_item,
} from '#game';
import type { WornBlocksSkin } from '#types';
import { TEXT } from '#texts';

const STARRED_QUALITY = 6;
const STARS_WITH_BACKGROUND = 4;

/** Shows the block of the god equipment on a position, but for its extra attributes; none hides it. */
export function showGodBlock(skin: WornBlocksSkin, god: s_equip_item | undefined): void {
    ui.showInLayout(skin.page_1, !!god);
    UIEffect.DelSeqAni(skin.GEqpAttrEff);
    if (!god) return;
    const effect = god.GetGCateEffTag();
    if (effect) UIEffect.AddEffectFront(skin.GEqpAttrEff, effect);
    skin.GEqpAttrTitle.title = god.GetGCateDescForRoleTip() || god.name;
    ui.SetTextFlow(skin.geqp_base_attr, god.attr_desc);
    ui.SetImg(skin.BG, godBackground(god));
}

function godBackground({ quality, star }: s_equip_item): string {
    if (quality >= STARRED_QUALITY && star >= 1 && star <= STARS_WITH_BACKGROUND) return `wld_bgp119_${star + 1}_png`;
    return quality >= STARRED_QUALITY - 1 ? 'wld_bgp119_1_png' : 'wld_bgp63_png';
}

/** The forged attributes of a piece, or that it has none, or which pieces may have some. */
export function showForgeLines(
    skin: WornBlocksSkin,
    { lev_req, quality }: s_equip_item,
    pairs: readonly (readonly [type: number, value: number])[] = [],
): void {
    const lines = pairs.filter(([type]) => type).map(([type, value]) => `${s_effect.Ins.QueryDesc(type)}:${GetEffectVal(type, value)}`),
        couldHave = lev_req >= EQUIP_WITH_EXTRA_ATTR_LEV_REQ && quality >= EQUIP_WITH_EXTRA_ATTR_QUA_REQ,
        hint = couldHave
            ? ui.text(TEXT.noBestAttributes)
            : ui.text(TEXT.bestAttributesNeedLevel, GetShowLev(EQUIP_WITH_EXTRA_ATTR_LEV_REQ), GetQuaDesc(EQUIP_WITH_EXTRA_ATTR_QUA_REQ));
    ui.SetTextByFlag(skin.equip_forge_att, lines.join('\n') || hint, lines.length > 0, PAPER_COLOR.green, PAPER_COLOR.note);
}
