import { coloured } from '#engine';
import { Ins } from '#core';
import {
    CARD_ATTR,
    CARD_SKILL_BOX_BUY_TYPE,
    DEPTH,
    GetStarName,
    GetStarNameQua,
    GM_ESKILL1_LEV_RANK,
    GM_ESKILL2_LEV_RANK,
    GM_FORGET_SKILL_LEV,
    GM_SKILL_INDEX_LEV,
    GOD_MER_HIGHEST_LEV,
    GodMerMgr,
    MainCommon,
    maxSoulLevel,
    MsgML,
    qualityColorOnPaper,
    rankCeiling,
    s_card_soul_cost_new,
    s_rank_cost,
    s_skill,
    s_skill_box_buy,
    s_star_pos,
    showCardStage,
    talentBoxes,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    WND,
    type CardInfo,
} from '#game';
import { showSoulStep, WndCardPopup } from '#late';
import type { SoulRankUpSkin } from '#types';
import { TEXT } from '#texts';

const RANK_NOTES: Record<number, number> = {
    [GM_ESKILL1_LEV_RANK]: TEXT.opensFirstAmuletSlot,
    [GM_ESKILL2_LEV_RANK]: TEXT.opensSecondAmuletSlot,
    [GOD_MER_HIGHEST_LEV]: TEXT.opensArtifactSlot,
    [GM_FORGET_SKILL_LEV]: TEXT.allowsForgettingRaceSkills,
};

/** What the ranks bring that the next soul level opens, a line each. */
export function soulStepNotes(card: CardInfo): string[] {
    const from = rankCeiling(card),
        to = s_rank_cost.Ins.getMaxRankBySoul(card.mainType, card.soulLevel + 1),
        look = s_star_pos.Ins.getNextShow(card.TypeID, from),
        notes = look && look <= to ? [ui.text(TEXT.unlocksNewLook)] : [];
    for (let rank = from + 1; rank <= to; rank++) {
        const grade = GetStarName(rank, false, true),
            box = s_skill_box_buy.Ins.QueryBoxByRankLev(card.mainType, rank, CARD_SKILL_BOX_BUY_TYPE.TALENT_SKILL),
            index = GM_SKILL_INDEX_LEV.indexOf(rank),
            talent: number = index < 0 ? 0 : card.GetAttr(CARD_ATTR.firstTalent + index);
        if (grade && !notes.length) notes.push(ui.text(TEXT.godRisesToQuality, coloured(qualityColorOnPaper(GetStarNameQua(rank)), grade)));
        if (box && box.open_num <= talentBoxes(card.TypeID)) notes.push(ui.text(TEXT.opensSkillSlot, box.open_num));
        else if (RANK_NOTES[rank]) notes.push(ui.text(RANK_NOTES[rank]));
        if (talent) notes.push(ui.text(TEXT.talentWorksAtLevel, rank, s_skill.Ins.QueryName(s_skill.Ins.GetEffectSkillId(talent))));
    }
    return notes;
}

/** Raises a god mercenary's soul level. */
export class WndGMUpHaveLook extends WndCardPopup<SoulRankUpSkin> {
    static get Ins(): WndGMUpHaveLook {
        return Ins(WndGMUpHaveLook);
    }
    static wnd = { id: WND.soulRankUp, skin: 'SoulRankUpSkin', zVal: DEPTH.cardPage, need_black: true };

    OpenFor(cardType: number): void {
        this.open(VQCardInfoMgr.Ins.GetCardInfoByTypeId(cardType));
    }

    /** The price of the next level; none at the highest. */
    private get row() {
        const card = this.cardInfo;
        return card && card.soulLevel < maxSoulLevel(card) ? s_card_soul_cost_new.Ins.QueryBySoul(card.TypeID, card.soulLevel) : undefined;
    }

    /** A card with ten lit sub-stars needs no star level. */
    private get lacksStar(): boolean {
        const card = this.cardInfo!,
            bySubStars = GodMerMgr.Ins.CanStarUp(card.TypeID) && s_card_soul_cost_new.Ins.CanUp(card, false);
        return !bySubStars && card.GetAttr(CARD_ATTR.starLevel) < (this.row?.maxStar ?? 0);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('go', this.onRankUp);
        this.AddEvt('get', () => this.row && MainCommon.ItemUnEnoughTips(this.row.costItem, this.row.costNum));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, this.row?.costItem ?? 0, this.OnUpdateUI);
    }

    protected show(skin: SoulRankUpSkin, card: CardInfo): void {
        const { row } = this;
        showCardStage(skin.stand, card);
        showSoulStep(skin.step, card, row ? 'next' : 'top');
        for (const part of [skin.cost_g, skin.go, skin.get]) ui.ShowCtrl(part, !!row);
        ui.SetTextFlow(skin.notes, row ? soulStepNotes(card).join('\n') || ui.text(TEXT.starUpBenefits) : ui.text(TEXT.godStarsFull));
        ui.SetText(skin.title3, row && this.lacksStar ? ui.text(TEXT.needsPromotionFirst, row.maxStar) : '');
        if (row) MainCommon.showCost(skin.cost_item, skin.neednum, row.costItem, row.costNum);
    }

    private onRankUp(): void {
        const { row } = this;
        if (!row) return;
        if (this.lacksStar) return void ui.refuse(TEXT.needsPromotionFirst, row.maxStar);
        if (!MainCommon.requireItems(row.costItem, row.costNum)) return;
        if (MsgML.CreateMerCardSoulRankUpReq(this.cardInfo!.ID).send()) this.SimpleClose();
    }
}
