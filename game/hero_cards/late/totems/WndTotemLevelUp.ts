import type { Group } from '#engine';
import { Ins, Observer, TapMeaning, UIMgr } from '#core';
import {
    CARD_ATTR,
    EVT_CARD_RANK_STEP,
    EVT_ITEMS,
    ITEM,
    MainCommon,
    MsgML,
    ReconnetMgr,
    s_card,
    s_rank_cost_attr,
    showAttrRows,
    totemCard,
    totemLevelCost,
    totemStepsAtHand,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    type CardInfo,
} from '#game';
import type { TotemLevelSkin } from '#types';

/** The page that raises a totem's level. */
export class WndTotemLevelUp extends WndBase<TotemLevelSkin> {
    static get Ins(): WndTotemLevelUp {
        return Ins(WndTotemLevelUp);
    }
    static wnd = { id: WND.totemLevel, skin: 'TotemLevelSkin' };

    private totemType = 0;
    private isRunning = false;

    OpenFor(totemType: number, host: Group): void {
        this.totemType = totemType;
        UIMgr.Ins.OpenWindow(WND.totemLevel, host);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('step_up', () => this.onUp(1));
        this.AddClickCTEvt('lev_up', () => this.onUp(Infinity));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_CARD_RANK_STEP, EVT_ITEMS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.money, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            card = totemCard(this.totemType);
        if (!skin || !card) return;
        const cost = totemLevelCost(card),
            next = cost && s_rank_cost_attr.Ins.GetBaseAttrObj(card.mainType, card.TypeID, card.rank + 1);
        showAttrRows(skin, { name: 'attr_name', value: 'attr_now', next: 'attr_next' }, s_card.Ins.GetMerRankAttrObj(card), next);
        ui.ShowCtrl(skin.up_g, !!cost);
        ui.ShowCtrl(skin.rank_max_g, !cost);
        if (!cost) return;
        ui.fillBarWithCount(skin.pro, card.GetAttr(CARD_ATTR.rankSteps) * cost.exp, cost.rank_exp);
        MainCommon.showCost(skin.item_icon, skin.item_cost_num, cost.item_type_req, cost.item_num_req);
        ui.SetTextByFlag(skin.money, MainCommon.CostFormate(cost.money_req), MainCommon.CheckItemNumEx(ITEM.money, cost.money_req));
    }

    /** Takes so many steps, but none beyond the next level. */
    private onUp(most: number): void {
        if (this.isRunning) return TapMeaning.Ins.refuse('the last request still awaits its answer');
        const card = totemCard(this.totemType),
            cost = card && totemLevelCost(card);
        if (!card || !cost || !MainCommon.requireLevel(cost.lev_req)) return;
        const steps = Math.min(most, totemStepsAtHand(card));
        if (!steps && MainCommon.requireItems(cost.item_type_req, cost.item_num_req)) MainCommon.ItemUnEnoughTips(ITEM.money);
        this.takeSteps(card, card.rank, steps);
    }

    /** Takes one step after the other: steps may count twice, so that the level is full before its time. */
    private takeSteps(card: CardInfo, rank: number, left: number): void {
        const request = MsgML.CreateMerCardRankUpReq(card.ID);
        this.isRunning = left > 0 && card.rank === rank && request.send();
        if (this.isRunning) ReconnetMgr.Ins.whenAnswered(isLost => this.takeSteps(card, rank, isLost ? 0 : left - 1), request);
    }
}
