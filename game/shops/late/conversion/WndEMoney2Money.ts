/*
 * Lists the ids of the exchange table in three columns and lets each cell show its offer and send
 * the request for it. A cell holds only an id, so both drawing and tapping look the row up again.
 * A tap passes the price check, then a question, and sends the request once that is accepted. The
 * cells don't update themselves afterwards: a change of the taken-bonuses attribute redraws the
 * list.
 */
import { TileLayout } from '#engine';
import { Ins } from '#core';
import { askToPay, ATTR, BaseItemRenderer, DEPTH, ITEM, MainCommon, MsgML2, OneClickFlag, ui, VQAttrObserver, WND, WndBase } from '#game';
import { EMoney2MoneyMgr, EXCHANGE_STATE, s_giftmoney_exchange } from '#late';
import type { AddrmbMoreSkin, AddrmbMoreTbl } from '#types';
import { TEXT } from '#texts';

const PRICE_COLOR = 1217066;
const PILES = 3;

/** The offers that turn premium money into gift money. */
export class WndEMoney2Money extends WndBase<AddrmbMoreSkin> {
    static get Ins(): WndEMoney2Money {
        return Ins(WndEMoney2Money);
    }
    static wnd = { id: WND.giftMoneyExchange, skin: 'addrmb_moreSkin', zVal: DEPTH.conversion, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(
            this.curSkin?.reward_list,
            [],
            ExchangeTbl,
            Object.assign(new TileLayout(), { requestedColumnCount: 3, verticalGap: 12 }),
        );
    }

    override OnInit(): void {
        super.OnInit();
        OneClickFlag.Ins.SetFlag(WND.giftMoneyExchange);
        this.listen(VQAttrObserver, ATTR.giftMoneyBonusesTaken, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        // Object keys are strings, so they are turned back into numbers for the lookups.
        // Whole-number keys come out in ascending order, which is also the order of the offers.
        ui.SetListData(this.curSkin?.reward_list, Object.keys(s_giftmoney_exchange.Ins.dicData).map(Number));
    }
}

/** One offer, by its id. */
class ExchangeTbl extends BaseItemRenderer<AddrmbMoreTbl, number> {
    static skin = 'addrmb_more_tbl';

    override OnCreateTbl(): void {
        this.AddEvt('card', this.onExchange);
    }

    override OnDataChg(): void {
        const { pile, emoney, gift_money, extra_g, extra_num } = this.parts;
        const offer = s_giftmoney_exchange.Ins.Query(this.data)!;
        // Two ids share a picture and the last picture serves the rest: ids 1 and 2 give 1, 3 and
        // 4 give 2, 5 and above give 3.
        ui.SetImg(pile, `gift_pile_${Math.min(PILES, Math.ceil(offer.id / 2))}_png`);
        ui.SetText(emoney, offer.cost_emoney);
        ui.SetText(gift_money, offer.gift_money);
        ui.ShowCtrl(extra_g, !EMoney2MoneyMgr.Ins.isGot(offer.id));
        ui.SetText(extra_num, offer.first_extra_award);
    }

    private onExchange(): void {
        const { id, cost_emoney } = s_giftmoney_exchange.Ins.Query(this.data)!;
        // Returning here keeps the question from opening for an offer that can't be paid.
        if (EMoney2MoneyMgr.Ins.getExchangeState(id) === EXCHANGE_STATE.tooDear)
            return MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, cost_emoney);
        askToPay(
            () =>
                ui.text(
                    EMoney2MoneyMgr.Ins.isGot(id) ? TEXT.askConvertToBoundPremium : TEXT.askFirstBoundConversion,
                    PRICE_COLOR,
                    cost_emoney,
                ),
            () => MsgML2.CreateEMoney2MoneyReq(id).send(),
        );
    }
}
