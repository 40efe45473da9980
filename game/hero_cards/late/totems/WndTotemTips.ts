import { Ins, UIMgr } from '#core';
import {
    BaseItemRenderer,
    GetEffectVal,
    partN,
    s_card,
    s_effect,
    s_sj_totem_soul,
    totemCard,
    totemStarBonus,
    ui,
    WND,
    WndBase,
    type CardInfo,
    type Row,
    type s_sj_totem_soul_item,
} from '#game';
import { showTotemIcon } from '#late';
import type { TotemBonusSkin, TotemDetailSkin, TotemPreviewSkin, TotemPreviewTblSkin } from '#types';
import { TEXT } from '#texts';

const SLOTS = 3;
const COLOR = { reached: 0xffffff, current: 0x00ff1e, ahead: 0x959595 };

type Bonus = ReturnType<typeof totemStarBonus>[number];

/** Fills a `TotemBonusSkin` with a star's first bonuses and its extra attribute. */
function showBonuses(
    part: TotemBonusSkin,
    star: s_sj_totem_soul_item,
    level: number,
    textOf: (bonus: Bonus) => string,
    color: number,
): void {
    const { ext_attr_type: extra, ext_attr_val: value } = star,
        lines = totemStarBonus(star, level)
            .slice(0, SLOTS)
            .map(bonus => ({ type: bonus.type, text: textOf(bonus) }));
    if (extra && value) lines.push({ type: extra, text: `${s_effect.Ins.QueryDesc(extra)}+${GetEffectVal(extra, value)}` });
    for (let n = 1; n <= SLOTS + 1; n++) {
        const line = lines[n - 1];
        ui.SetImg(partN(part, 'attr_pic', n), line ? `vxbg1577_${line.type}_png` : '');
        ui.SetAllTextAttr(partN(part, 'buff_', n), line?.text ?? '', color);
    }
}

/** Every star of a totem. */
export class WndTotemPreviewTips extends WndBase<TotemPreviewSkin> {
    static get Ins(): WndTotemPreviewTips {
        return Ins(WndTotemPreviewTips);
    }
    static wnd = { id: WND.totemStarPreview, skin: 'TotemPreviewSkin', need_black: true };

    private card: CardInfo | null = null;

    get starLev(): number {
        return this.card?.soulLevel ?? 0;
    }

    OpenFor(totemType: number): void {
        this.card = totemCard(totemType);
        UIMgr.Ins.OpenWindow(WND.totemStarPreview);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list1, [], TotemStarUpTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const type = this.card?.TypeID ?? 0;
        ui.SetText(this.curSkin?.title, s_sj_totem_soul.Ins.QueryEx(type, 1)?.name ?? '');
        ui.SetListData(this.curSkin?.list1, s_sj_totem_soul.Ins.QueryByCardId(type) ?? [], type, this.starLev);
    }
}

class TotemStarUpTbl extends BaseItemRenderer<TotemPreviewTblSkin, Row> {
    static skin = 'TotemPreviewTblSkin';

    override OnDataChg(): void {
        const star = this.data && s_sj_totem_soul.Ins.Query(this.data[0]);
        if (!star) return;
        const ahead = star.soul_lev - WndTotemPreviewTips.Ins.starLev,
            textOf = ({ type, rate }: Bonus) => `${ui.text(TEXT.totemBonusOf, s_effect.Ins.QueryDesc(type))}${rate}%`;
        ui.SetText(this.parts.lev, star.soul_lev);
        ui.ShowCtrl(this.parts.look, !ahead);
        showBonuses(this.parts.bonus, star, star.need_lev, textOf, ahead > 0 ? COLOR.ahead : ahead ? COLOR.reached : COLOR.current);
    }
}

/** What a totem's star adds now, and what the next one will. */
export class WndTotemDetailTips extends WndBase<TotemDetailSkin> {
    static get Ins(): WndTotemDetailTips {
        return Ins(WndTotemDetailTips);
    }
    static wnd = { id: WND.totemDetail, skin: 'TotemDetailSkin', need_black: true };

    private card: CardInfo | null = null;

    OpenFor(totemType: number): void {
        this.card = totemCard(totemType);
        UIMgr.Ins.OpenWindow(WND.totemDetail);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, card } = this;
        if (!skin || !card) return;
        const { TypeID, rank, soulLevel } = card,
            [now, next] = [soulLevel, soulLevel + 1].map(star => s_sj_totem_soul.Ins.QueryEx(TypeID, star)),
            textOf = ({ type, gain, rate }: Bonus) =>
                ui.text(TEXT.totemAttributeGain, s_effect.Ins.QueryDesc(type), gain + ui.text(TEXT.totemBonusPercent, rate));
        ui.SetText(skin.tt, s_card.Ins.QueryName(TypeID));
        ui.SetText(skin.name_jn, s_card.Ins.Query(TypeID)?.desc ?? '');
        ui.SetStr(skin.lev, TEXT.totemLevel, rank);
        showTotemIcon(skin.ys, TypeID, soulLevel);
        ui.SetText(skin.name1, now?.name ?? '');
        ui.showInLayout(skin.next_g, !!next);
        if (now) showBonuses(skin.bonus, now, rank, textOf, COLOR.reached);
        if (next) showBonuses(skin.next_bonus, next, rank, textOf, COLOR.current);
    }
}
