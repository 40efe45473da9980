import { Ins } from '#core';
import {
    AttrList,
    CARD_ATTR,
    CARD_KIND,
    D_GM_SKILL_SKILL_MAX,
    DEPTH,
    GodMerMgr,
    maxSoulLevel,
    s_card,
    s_card_soul_attr,
    s_card_star_cost,
    s_card_variance,
    s_skill,
    SEAL_STONE_SKILL_GET_MAX_NUM,
    showAttrRows,
    showCardStage,
    soulLevelsOf,
    TALENT_SKILL_NUM_MAX,
    ui,
    VQCardInfoMgr,
    WND,
    type AttrObj,
    type CardInfo,
} from '#game';
import { SkillBookTbl, WndCardPopup } from '#late';
import type { CardSheetSkin } from '#types';
import { TEXT } from '#texts';

const TAB = { skills: 1, attributes: 2 };

/** One card in detail: an owned one, or the template of a type. */
export class WndCardAttr extends WndCardPopup<CardSheetSkin> {
    static get Ins(): WndCardAttr {
        return Ins(WndCardAttr);
    }
    static wnd = { id: WND.cardAttributes, skin: 'CardSheetSkin', zVal: DEPTH.cardDetail, need_black: true };

    private tab = TAB.skills;

    OpenFor(card: CardInfo | null | undefined): void {
        this.open(card);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(TEXT.cardAttributesRulesTitle), ui.text(TEXT.cardAttributesRules)));
        this.AddRbtEvt('bth_hb', () => this.showTab(ui.GetSelectionVal(this.curSkin?.bth_hb) || TAB.skills));
        ui.InitList(this.curSkin?.list1, [], AttrList);
        ui.InitList(this.curSkin?.skill_list, [], SkillBookTbl);
    }

    protected show(skin: CardSheetSkin, card: CardInfo): void {
        const { mainType, TypeID } = card,
            isPet = mainType === CARD_KIND.mercenary,
            kind = s_card.Ins.GetTypeDesc(mainType);
        this.showTab(this.tab);
        showCardStage(skin.stand, card);
        ui.SetStr(skin.title, TEXT.cardKindDetails, kind);
        ui.SetText(skin.desc, isPet ? ui.text(TEXT.petNameAndLevel, card.Name, card.rank) : '');
        ui.SetStr(skin.type_img, TEXT.cardKindAttributes, kind);
        showAttrRows(skin, { row: 'tatt_g', name: 'tatt', value: 'tatt_num' }, this.attrsOf(card));
        const variations = isPet ? this.variationAttrs(card) : {};
        ui.showInLayout(skin.variance_g, Object.keys(variations).length > 0);
        showAttrRows(skin, { row: 'att_g', name: 'att', value: 'att_num' }, variations);
        ui.SetListData(skin.list1, s_card_soul_attr.Ins.queryBy(TypeID, 1) ? soulLevelsOf(card, maxSoulLevel(card)) : [], TypeID);
        ui.SetListData(
            skin.skill_list,
            this.skillsOf(TypeID).map(skillId => ({ skillId, mainType })),
            TypeID,
        );
    }

    /** An owned god mercenary has the same attributes here as on the page of his level. */
    private attrsOf(card: CardInfo): AttrObj {
        const isOwnGod = card.mainType === CARD_KIND.godMercenary && VQCardInfoMgr.Ins.GetCardInfoByTypeId(card.TypeID) === card;
        return isOwnGod ? GodMerMgr.Ins.GetCardAttr(card.TypeID) : s_card.Ins.GetMerRankAttrObj(card);
    }

    private showTab(tab: number): void {
        this.tab = tab;
        ui.SetSelectionVal(this.curSkin?.bth_hb, tab);
        ui.ShowCtrl(this.curSkin?.hbjn_g, tab === TAB.skills);
        ui.ShowCtrl(this.curSkin?.sxsx_g, tab === TAB.attributes);
    }

    private variationAttrs(card: CardInfo): AttrObj {
        const table = s_card_variance.Ins,
            max = table.GetMaxNum(card.TypeID),
            count = card.GetAttr(CARD_ATTR.variations);
        return (
            (count >= max ? table.Query(card.TypeID, max)?.GetAttrObj(1, true) : table.Query(card.TypeID, 1)?.GetAttrObj(count, true)) ?? {}
        );
    }

    /** A type's skills, each at its highest level. */
    private skillsOf(typeId: number): number[] {
        const type = s_card.Ins.Query(typeId);
        if (!type) return [];
        // The row of a god mercenary names one more skill, which his own page doesn't have and nothing raises.
        const bornSkills = type.mainType === CARD_KIND.godMercenary ? D_GM_SKILL_SKILL_MAX : SEAL_STONE_SKILL_GET_MAX_NUM;
        return [
            type.default_skill,
            s_card.Ins.isGodPet(typeId) ? type.getTalent(TALENT_SKILL_NUM_MAX) : 0,
            s_card_star_cost.Ins.QueryByStar(typeId, 0)?.extSkill ?? 0,
            ...Array.from({ length: bornSkills }, (_, i) => type.GetSkill(i + 1)),
        ]
            .filter(id => s_skill.Ins.IsEffectSkill(id, true))
            .map(id => s_skill.Ins.GetSkillMaxLevId(id));
    }
}
