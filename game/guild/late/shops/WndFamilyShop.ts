/*
 * Draws the guild shop from three sources: the goods and reset count held by VQShopMgr, the
 * player's amount of the refresh currency, and the clock. OnInit subscribes to changes of the
 * first two and then asks VQShopMgr to fill the goods. Their events redraw the whole window
 * through OnUpdateUI, while a timer redraws only the countdown. Paying for new goods just sends a
 * request; nothing on the window changes until one of those events arrives.
 */
import { Ins, Observer } from '#core';
import {
    askToPay,
    CHOICE,
    EVT_SHOP_GOODS,
    FamilyShopItemTbl,
    FLAG,
    Flag,
    GUILD_DOT,
    GUILD_SHOP_CFG,
    goodsLayout,
    goTimerSAuto,
    MainCommon,
    MsgShop,
    s_item_type,
    SHOP,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    VQShopMgr,
    WND,
    WndBase,
    getLeftTime2AnyHHMM,
} from '#game';
import type { FamilyShopSkin } from '#types';
import { TEXT } from '#texts';

const TICK_MS = 500;
const { REFERSH_COST_ITEM: CURRENCY, REFRESH_COST_NUM: PRICE, AUTO_REFRESH_TIMES } = GUILD_SHOP_CFG;

/** The guild's shop, whose goods change twice a day and whenever the player pays for it. */
export class WndFamilyShop extends WndBase<FamilyShopSkin> {
    static get Ins(): WndFamilyShop {
        return Ins(WndFamilyShop);
    }
    static wnd = { id: WND.guildShop, skin: 'FamilyShopSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('get_new', this.onRefresh, this, TICK_MS);
        this.AddEvt('award', () => ui.openFor(WND.shop, SHOP.guild));
        ui.InitList(this.curSkin?.list, [], FamilyShopItemTbl, goodsLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        this.listen(VQAttrObserver, CURRENCY, this.OnUpdateUI);
        this.bindDot(this.curSkin?.flag, FLAG.guild, () => Flag.Get(FLAG.guild, GUILD_DOT.shop));
        this.every(TICK_MS, this.showTime);
        VQShopMgr.Ins.fill(SHOP.guildGoods);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        // Until the shop's data is there, the count falls back to 0, so the window shows the price
        // and not the free resets.
        const skin = this.curSkin,
            resets = VQShopMgr.Ins.GetShopByType(SHOP.guildGoods)?.GetResetNum() ?? 0;
        ui.SetText(skin?.num, MainCommon.MoneyFormate(VQComAttrMgr.Ins.QueryAmount(CURRENCY)));
        ui.SetText(skin?.item_num, PRICE);
        ui.SetImgEx(skin?.need_item, CURRENCY);
        // A negative count of resets stands for free ones.
        ui.ShowCtrl(skin?.need_money, resets >= 0);
        ui.ShowCtrl(skin?.free, resets < 0);
        // The sign is turned for display: a count of -2 is shown as 2 free resets.
        if (resets < 0) ui.SetStr(skin?.free_num, TEXT.freeShopResetsToday, -resets);
        // The list gets a copy, so it does not hold the manager's own array.
        ui.SetListData(skin?.list, [...VQShopMgr.Ins.GetShopArr(SHOP.guildGoods)]);
        this.showTime();
    }

    private showTime(): void {
        ui.SetText(this.curSkin?.time, goTimerSAuto(getLeftTime2AnyHHMM(AUTO_REFRESH_TIMES)));
    }

    private onRefresh(): void {
        askToPay(
            () => ui.text(TEXT.askRefreshGuildShop, PRICE, s_item_type.Ins.QueryName(CURRENCY)),
            () => {
                // The amount is checked in this callback and not on the click, because it may
                // change while the question is open.
                if (MainCommon.CheckItemNum(CURRENCY, PRICE)) MsgShop.AskRefreshGuildShop().send();
                else MainCommon.ItemUnEnoughTips(CURRENCY, PRICE);
            },
            CHOICE.guildShop,
        );
    }
}
