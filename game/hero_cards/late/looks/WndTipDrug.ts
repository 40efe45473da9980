import { Ins, Observer, UIMgr } from '#core';
import {
    addAttrs,
    EVT_CARD_TRAINING,
    EVT_ITEMS,
    lineName,
    MainCommon,
    MsgQOLM,
    s_battle_power,
    s_card,
    s_train_card_attr,
    s_train_card_cost,
    showAttrRows,
    TrainCardDrugMgr,
    TRAINING,
    TRAINING_STATE,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
    type CardInfo,
} from '#game';
import type { PillTipSkin } from '#types';
import { TEXT } from '#texts';

/** The pills of a growth line. */
export class WndTipDrug extends WndBase<PillTipSkin> {
    static get Ins(): WndTipDrug {
        return Ins(WndTipDrug);
    }
    static wnd = { id: WND.trainingDrugTip, skin: 'PillTipSkin', need_black: true };

    private cardType = 0;

    private get card(): CardInfo | null {
        return VQCardInfoMgr.Ins.GetCardInfoByTypeId(this.cardType);
    }

    /** @param cardType the line's base card */
    OpenFor(cardType: number): void {
        this.cardType = cardType;
        UIMgr.Ins.OpenWindow(WND.trainingDrugTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('cost_item1', MainCommon.ShowItemTip);
        this.AddClickCTEvt('bt_cost', this.onUse);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_CARD_TRAINING, EVT_ITEMS]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, card } = this,
            mgr = TrainCardDrugMgr.Ins,
            tier = card && mgr.getTier(card.ID);
        if (!skin || !card || !tier) return;
        const { ID, mainType, rank } = card,
            taken = mgr.getTrainCardInfoEx(TRAINING.pills, ID)!.curNum,
            state = mgr.getDrugState(TRAINING.pills, ID),
            limit = Math.max(tier.max_count, s_train_card_cost.Ins.queryByRank(mainType, rank)?.max_count ?? 0),
            totals = s_train_card_attr.Ins.getTotalDrugAttrObj(mainType, rank, taken),
            gain = state === TRAINING_STATE.top ? null : s_train_card_attr.Ins.query(tier.cost_type)?.getAttrObj(tier.cost_num),
            next = gain && addAttrs(gain, totals);
        MainCommon.SetItemById(skin.cost_item1, tier.cost_type);
        MainCommon.SetItemNameFull(skin.cost_item_name, tier.cost_type);
        ui.SetStr(skin.use_num, TEXT.drugsTaken, taken, limit);
        showAttrRows(skin, { name: 'total_attr_desc', value: 'total_val', next: 'single_val' }, totals, next);
        ui.SetText(skin.power, Math.floor(s_battle_power.Ins.GetObjAttrPower(totals)));
        ui.SetText(skin.next_power, next ? Math.floor(s_battle_power.Ins.GetObjAttrPower(next)) : '');
        for (const part of [skin.next_title, skin.to_power]) ui.ShowCtrl(part, !!next);
        ui.ShowCtrl(skin.g_cost, state === TRAINING_STATE.ready || state === TRAINING_STATE.noItems);
        ui.ShowCtrl(skin.max_g2, state === TRAINING_STATE.top);
        ui.ShowCtrl(skin.max_g1, state === TRAINING_STATE.lowRank);
        ui.SetStr(skin.max_g1, TEXT.moreDrugsAtRank, lineName(mainType), s_card.Ins.GetRankDesc(mainType, tier.rank_lev));
        MainCommon.showCost(skin.cost_item, skin.cost_num, tier.cost_type, tier.cost_num);
    }

    private onUse(): void {
        const { card } = this,
            tier = card && TrainCardDrugMgr.Ins.getTier(card.ID);
        if (card && tier && MainCommon.requireItems(tier.cost_type, tier.cost_num))
            MsgQOLM.TakeCardGrowingUpPillReq(card.mainType, tier.cost_num).send();
    }
}
