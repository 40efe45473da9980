import { Ins, Observer, UIMgr } from '#core';
import {
    DEPTH,
    EVT_CARD_RANK_STEP,
    EVT_ITEMS,
    ITEM,
    lookPower,
    MainCommon,
    MsgML,
    nextLookStep,
    s_card_skin_skill,
    s_item_type,
    s_skill,
    showLookStage,
    showSkillCell,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    WND,
    WndBase,
    type CardInfo,
    type s_rank_cost_item,
} from '#game';
import type { LookRankResultSkin, LookRankUpSkin, LookStepSkin } from '#types';
import { TEXT } from '#texts';

/** Fills a `LookStepSkin` with the step that leaves a rank. A look shows one star less than its rank. */
function showStep(step: LookStepSkin, { mainType, TypeID }: CardInfo, rank: number, nextSkill: number): void {
    ui.SetText(step.star1, rank - 1);
    ui.SetText(step.star2, rank);
    ui.SetText(step.pow1, lookPower(mainType, TypeID, rank));
    ui.SetText(step.pow2, lookPower(mainType, TypeID, rank + 1) || '');
    ui.showInLayout(step.skill_g, !!nextSkill);
    showSkillCell(step.skill1, s_card_skin_skill.Ins.getSkill(TypeID, rank), mainType);
    showSkillCell(step.skill2, nextSkill, mainType);
}

/** A look's next star and its cost. */
export class WndSkinUpPreview extends WndBase<LookRankUpSkin> {
    static get Ins(): WndSkinUpPreview {
        return Ins(WndSkinUpPreview);
    }
    static wnd = { id: WND.lookRankUp, skin: 'LookRankUpSkin', zVal: DEPTH.cardStepPreview, need_black: true };

    private cardType = 0;

    private get card(): CardInfo | null {
        return VQCardInfoMgr.Ins.GetCardInfoByTypeId(this.cardType);
    }

    private get cost(): s_rank_cost_item | undefined {
        return this.card ? nextLookStep(this.card) : undefined;
    }

    OpenFor(cardType: number): void {
        this.cardType = cardType;
        UIMgr.Ins.OpenWindow(WND.lookRankUp);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.curSkin?.step.skill1, MainCommon.OnSkillTip);
        this.AddEvtObj(this.curSkin?.step.skill2, MainCommon.OnSkillTip);
        this.AddEvt('cost_item', MainCommon.ShowItemTip);
        this.AddClickCTEvt('rank_up', this.onRankUp);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_RANK_STEP, this.SimpleClose);
        this.listen(Observer, EVT_ITEMS, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.money, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, card, cost } = this;
        if (!skin || !card) return;
        const next = cost && s_card_skin_skill.Ins.getNextSkill(card.TypeID, card.rank);
        ui.SetText(skin.step.unlock_skill, next ? ui.text(TEXT.skillLevelAtStars, next.lev - 1, s_skill.getSkillLev(next.skill_id)) : '');
        showStep(skin.step, card, card.rank, next?.skill_id ?? 0);
        ui.showInLayout(skin.cost_g, !!cost);
        if (!cost) return;
        MainCommon.SetItemById(skin.cost_item, cost.item_type_req);
        ui.SetText(skin.cost_item_name, s_item_type.Ins.QueryName(cost.item_type_req));
        MainCommon.showCost(undefined, skin.cost_item_num, cost.item_type_req, cost.item_num_req);
        ui.SetTextByFlag(skin.money, MainCommon.CostFormate(cost.money_req), MainCommon.CheckItemNumEx(ITEM.money, cost.money_req));
    }

    private onRankUp(): void {
        const { card, cost } = this;
        if (!card || !cost || !MainCommon.requireLevel(cost.lev_req)) return;
        if (!MainCommon.requireItems(cost.item_type_req, cost.item_num_req)) return;
        if (MainCommon.requireItems(ITEM.money, cost.money_req)) MsgML.CreateMerCardRankUpReq(card.ID, 0, 0).send();
    }
}

/** What a look's new star has brought. */
export class WndTipSkinUp extends WndBase<LookRankResultSkin> {
    static get Ins(): WndTipSkinUp {
        return Ins(WndTipSkinUp);
    }
    static wnd = { id: WND.lookRankUpResult, skin: 'LookRankResultSkin', need_black: true };

    private cardInfo: CardInfo | null = null;

    OpenFor(card: CardInfo): void {
        this.cardInfo = card;
        UIMgr.Ins.OpenWindow(WND.lookRankUpResult);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, cardInfo: card } = this;
        if (!skin || !card) return;
        const [before, now] = [card.rank - 1, card.rank].map(rank => s_card_skin_skill.Ins.getSkill(card.TypeID, rank));
        showStep(skin.step, card, card.rank - 1, before < now ? now : 0);
        showLookStage(skin.stage, card.mainType, card.TypeID);
        ui.SetText(skin.stage.battlePower, lookPower(card.mainType, card.TypeID, card.rank));
    }
}
