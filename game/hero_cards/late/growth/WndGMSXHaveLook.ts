import { Ins, Observer } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    DEPTH,
    EVT_CARD_EXTRA_STAR,
    EVT_ITEMS,
    MainCommon,
    MsgVX2,
    rankCeiling,
    s_battle_power,
    s_card_soul_cost_new,
    s_card_star_cost,
    s_item_type,
    s_skill,
    showAttrRows,
    showCardCell,
    starLevelAttrs,
    ui,
    VQCardInfoMgr,
    WND,
    type CardInfo,
    type s_card_star_cost_item,
} from '#game';
import { showChange, showSkillPair, WndCardPopup } from '#late';
import type { StarLevelUpSkin } from '#types';
import { TEXT } from '#texts';

/** What the skills of a star level do. */
export function starEffects(row: s_card_star_cost_item | undefined): string[] {
    return row
        ? [row.skill1, row.skill2, row.skill3, row.skill4, row.skill5].flatMap(id => s_skill.Ins.Query(id)?.getDesc(true) ?? [])
        : [];
}

/** Raises a card's star level. */
export class WndGMSXHaveLook extends WndCardPopup<StarLevelUpSkin> {
    static get Ins(): WndGMSXHaveLook {
        return Ins(WndGMSXHaveLook);
    }
    static wnd = { id: WND.starLevelUp, skin: 'StarLevelUpSkin', zVal: DEPTH.cardPage, need_black: true };

    OpenFor(cardType: number): void {
        this.open(VQCardInfoMgr.Ins.GetCardInfoByTypeId(cardType));
    }

    private rowAt(ahead: number): s_card_star_cost_item | undefined {
        const card = this.cardInfo;
        return card ? s_card_star_cost.Ins.QueryByStar(card.TypeID, card.GetAttr(CARD_ATTR.starLevel) + ahead) : undefined;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('go', this.onStarUp);
        this.AddEvt('detail', () => ui.openFor(WND.starLevelTable, this.cardInfo));
        this.AddEvt('bg', MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_EXTRA_STAR, this.onRaised);
        this.listen(Observer, EVT_ITEMS, this.OnUpdateUI);
    }

    protected show(skin: StarLevelUpSkin, card: CardInfo): void {
        const { TypeID, mainType } = card,
            star = card.GetAttr(CARD_ATTR.starLevel),
            row = this.rowAt(0),
            next = this.rowAt(1),
            power = (at: number) => Math.floor(s_battle_power.Ins.GetObjAttrPower(starLevelAttrs(card, at))),
            // Stars can also be raised without a promotion.
            limit = (at: number) => Math.max(s_card_soul_cost_new.Ins.getMaxRankByStar(TypeID, at), rankCeiling(card)),
            ceiling = (at: number) => ui.text(TEXT.levelLimitAtStar, limit(at)),
            effects = (of: typeof row) => starEffects(of).join('　') || ui.text(TEXT.noStarEffects);
        [skin.icon1, skin.icon2].forEach((cell, i) => {
            showCardCell(cell, TypeID, { plain: true });
            MainCommon.showCardIcon(cell, TypeID, star + i);
            MainCommon.showIconStar(cell, star + i);
            ui.ShowCtrl(cell.star_bg, star + i > 0);
            ui.SetAllTextAttr(cell.Name, ui.text(TEXT.promotionStep, star + i), 0xffe9a3);
        });
        for (const part of [skin.icon2, skin.to_img, skin.cost_g, skin.go]) ui.showInLayout(part, !!next);
        ui.ShowCtrl(skin.top_tip, !next);
        showChange(skin.power, power(star), next && power(star + 1));
        ui.showInLayout(skin.lev_g, mainType !== CARD_KIND.mercenary);
        showChange(skin.lev, ceiling(star), next && limit(star + 1) > limit(star) ? ceiling(star + 1) : undefined);
        showAttrRows(
            skin,
            { row: 'attr', name: 'attr_name', value: 'attr_now', next: 'attr_next' },
            starLevelAttrs(card),
            next && starLevelAttrs(card, star + 1),
        );
        ui.SetText(skin.buff, effects(row));
        ui.SetText(skin.add_buff, effects(next));
        const skillRises = !!row && !!next && next.extSkill > row.extSkill;
        showSkillPair(skin.jn_g, skillRises ? row.extSkill || next.extSkill : 0, skillRises && row.extSkill ? next.extSkill : 0, mainType);
        if (!row?.costItem) return;
        MainCommon.SetItemById(skin.bg, row.costItem);
        ui.SetStr(skin.sp1, TEXT.promotionCosts, s_item_type.Ins.QueryName(row.costItem));
        MainCommon.SetItemNum(skin.have, row.costItem, row.costNum);
    }

    private onStarUp(): void {
        const row = this.rowAt(0),
            card = this.cardInfo;
        if (card && row && MainCommon.requireItems(row.costItem, row.costNum)) MsgVX2.SJStarUpReq(card.mainType, card.ID).send();
    }

    private onRaised(): void {
        const card = this.cardInfo!;
        this.OnUpdateUI();
        if (card.mainType === CARD_KIND.mercenary) ui.openFor(WND.petExtraStarResult, card);
        else ui.openFor(WND.starLevelShow, card);
        if (!this.rowAt(1)) this.SimpleClose();
    }
}
