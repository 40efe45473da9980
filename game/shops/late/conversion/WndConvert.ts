import type { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    ATTR,
    canJump,
    CfgOpFunc,
    CHOICE,
    conversionOf,
    conversionsLeft,
    CONVERT,
    DEPTH,
    EVT_SACRIFICE,
    GUILD_CONVERT_COST,
    GUILD_CONVERT_GET,
    GUILD_CONVERT_MAX,
    ITEM,
    JUMP,
    MainCommon,
    MsgCard2,
    ownAttr,
    PRIVILEGE,
    PrivilegeMgr,
    s_item_type,
    s_vip_2,
    s_vip_right,
    tipResult,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    type ChoiceId,
    type Conversion,
} from '#game';
import type { ConvertSkin } from '#types';
import { TEXT } from '#texts';

const COLOR = { left: 946179, usedUp: 16716825 };

const held = (type: number) => VQComAttrMgr.Ins.QueryAmount(type);
const vipLevel = () => ownAttr(ATTR.vipLevel);
/** Sells one currency for another, a few times a day. */
export class WndConvert extends WndBase<ConvertSkin> {
    static get Ins(): WndConvert {
        return Ins(WndConvert);
    }
    static wnd = { id: WND.currencyConversion, skin: 'ConvertSkin', zVal: DEPTH.conversion, need_black: true };

    private ctype: number = CONVERT.money;

    /** @param mode one of `CONVERT` */
    OpenFor(mode: number = CONVERT.money): void {
        this.ctype = mode;
        UIMgr.Ins.OpenWindow(WND.currencyConversion);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btn_do', this.onConvert);
        this.AddEvt('bt_go', () => CfgOpFunc(JUMP.vip));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SACRIFICE, this.onResult);
        const counters = Object.values(CONVERT).flatMap(mode => conversionOf(mode)?.counter ?? []),
            card = PrivilegeMgr.Ins.endOf(PRIVILEGE.conversionBonus);
        for (const id of new Set([...counters, ATTR.vipLevel, ITEM.moneyExchangeTicket, ITEM.soulCoin, card]))
            this.listen(VQAttrObserver, id, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        const terms = conversionOf(this.ctype);
        ui.ShowCtrl(skin.hide, !!terms);
        ui.toggleAbleShow(skin.btn_do, !terms || conversionsLeft(terms) > 0);
        ui.showInLayout(skin.pic1, !!terms);
        MainCommon.SetItemImage(skin.prize, terms?.gainItem ?? ITEM.guildContribution);
        if (terms) return this.showTerms(skin, terms);
        this.showPrice(ITEM.premiumMoney, GUILD_CONVERT_COST);
        ui.SetTextFlow(skin.left_times, ui.text(TEXT.triesLeftToday, 1));
        ui.SetStr(skin.get_money, TEXT.guildContributionGained, GUILD_CONVERT_GET);
    }

    /** A free conversion takes no ticket. */
    private usesTicket(price: number): boolean {
        return this.ctype === CONVERT.money && price > 0 && held(ITEM.moneyExchangeTicket) > 0;
    }

    private showTerms(skin: ConvertSkin, terms: Conversion): void {
        const done = held(terms.counter);
        const price = terms.price(done);
        if (this.usesTicket(price)) this.showPrice(ITEM.moneyExchangeTicket, `(${held(ITEM.moneyExchangeTicket)}/1)`);
        else if (!price) this.showPrice(0, ui.text(TEXT.priceFree));
        else this.showPrice(terms.priceItem, price);

        const bonus = this.ctype === CONVERT.money ? PrivilegeMgr.Ins.GetParam(PRIVILEGE.conversionBonus) / 10000 : 0;
        MainCommon.SetItemImage(skin.pic1, terms.gainItem);
        ui.SetText(skin.get_money, MainCommon.CostFormate(Math.floor(terms.gain(done) * (1 + bonus))));
        const left = conversionsLeft(terms);
        ui.SetTextFlow(skin.left_times, ui.text(TEXT.purchasesLeftToday, left ? COLOR.left : COLOR.usedUp, left));

        const vip = this.nextVip(terms);
        ui.ShowCtrl(skin.next, !!vip);
        ui.ShowCtrl(skin.bt_go, !!vip && canJump(JUMP.vip));
        if (vip) ui.SetStr(skin.next, TEXT.purchasesPerDayAtVip, vip, s_vip_2.Ins.Query(terms.right, vip));
    }

    private showPrice(item: number, text: string | number): void {
        ui.showInLayout(this.curSkin?.pic, !!item);
        MainCommon.SetItemImage(this.curSkin?.pic, item);
        ui.SetText(this.curSkin?.need_emoney, text);
    }

    /** The VIP level to point to: for money the next one, else the next with another allowance. 0 for none. */
    private nextVip({ right }: Conversion): number {
        const own = s_vip_2.Ins.Query(right, vipLevel());
        for (let vip = vipLevel() + 1; vip <= s_vip_right.Ins.MaxVip; vip++) {
            if (this.ctype === CONVERT.money || s_vip_2.Ins.Query(right, vip) !== own) return vip;
        }
        return 0;
    }

    private onConvert(): void {
        const terms = conversionOf(this.ctype);
        if (!terms) {
            // The protocol has no request for the guild's contribution.
            if (GUILD_CONVERT_MAX < 1) ui.refuse(TEXT.guildConversionsUsed);
            else MainCommon.requireItems(ITEM.premiumMoney, GUILD_CONVERT_COST);
            return;
        }
        const price = () => terms.price(held(terms.counter));
        const send = () => MsgCard2.CreateSacrifice(terms.kind).send();
        const payAndSend = () => MainCommon.requireItems(terms.priceItem, price()) && send();
        const ask = (text: number, choice: ChoiceId) =>
            askToPay(() => ui.text(text, price(), s_item_type.Ins.QueryName(terms.gainItem)), payAndSend, choice);
        if (!conversionsLeft(terms)) ui.refuse(TEXT.conversionsOfDayUsed);
        else if (this.usesTicket(price()) || !price()) send();
        else if (this.ctype === CONVERT.money) ask(TEXT.askConvertPremiumToMoney, CHOICE.convertMoney);
        else if (this.ctype === CONVERT.soulCoins) ask(TEXT.askConvertPremiumToSoulCoins, CHOICE.convertSoulCoins);
        else payAndSend();
    }

    private onResult(e: Event): void {
        if (this.ctype === CONVERT.soulCoins || this.ctype === CONVERT.guildContribution) return;
        tipResult(!!e.data, TEXT.converted, TEXT.purchaseItemsMissing);
        this.OnUpdateUI();
    }
}
