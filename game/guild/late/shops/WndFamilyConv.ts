import { Ins, Observer } from '#core';
import {
    checkBagRoom,
    clockText,
    EVT_ITEMS,
    EVT_SHOP_GOODS,
    EVT_SHOPS,
    FLAG,
    GetShopQua,
    GUILD_REFRESH_CONV_COST,
    GUILD_REFRESH_CONV_TIME,
    ITEM,
    MainCommon,
    MsgShop,
    partN,
    qualityColorOnPaper,
    s_item_type,
    IMsgShop,
    SerTimeMgr,
    SHOP,
    ui,
    VQComAttrMgr,
    VQShopMgr,
    WND,
    WndBase,
    type s_shop_item,
} from '#game';
import type { FamilyConvSkin } from '#types';
import { TEXT } from '#texts';

const PLACES = 4;
const TICK_MS = 500;
const REFRESH = 2;

/** Money is an attribute, anything else lies in the bag. */
const held = (type: number) => VQComAttrMgr.Ins.QueryAmount(type);
const isLeft = ({ canbyeNum, hasByeNum }: s_shop_item) => !canbyeNum || canbyeNum > hasByeNum;
/** Why a good can't be had, as the id of a text; 0 if it can. */
function obstacleTo(good: s_shop_item): number {
    if (!isLeft(good)) return TEXT.guildExchangeLimitReached;
    return VQShopMgr.Ins.CheckCost(good) ? TEXT.guildExchangeMaterialsMissing : 0;
}

/** Four goods that cost items. */
export class WndFamilyConv extends WndBase<FamilyConvSkin> {
    static get Ins(): WndFamilyConv {
        return Ins(WndFamilyConv);
    }
    static wnd = { id: WND.guildExchangeShop, skin: 'FamilyConvSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin;
        for (let i = 0; i < PLACES; i++) {
            const slot = partN(skin, 'goods', i + 1);
            this.AddEvtObj(slot?.buy, () => this.onBuy(this.goods[i]));
            for (const part of [slot?.reward1, slot?.reward2]) this.AddEvtObj(part, e => MainCommon.ShowItemTip(e));
        }
        this.AddClickCTEvt('reset', this.onReset, this, TICK_MS);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.guildExchangeRulesTitle, TEXT.guildExchangeRules));
        ui.SetText(skin?.cost_num, GUILD_REFRESH_CONV_COST);
        ui.SetImgEx(skin?.cost_item, ITEM.premiumMoney);
    }

    private get goods(): s_shop_item[] {
        return VQShopMgr.Ins.GetShopArr(SHOP.guildExchange);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_SHOPS, EVT_SHOP_GOODS, EVT_ITEMS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listenFlag(FLAG.shopGet, () => this.OnUpdateUI());
        this.every(TICK_MS, this.showTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const resets = VQShopMgr.Ins.GetShopByType(SHOP.guildExchange)?.GetResetNum() ?? 0;
        for (let i = 0; i < PLACES; i++) this.setItem(i, this.goods[i]);
        ui.toggleAbleShow(this.curSkin?.reset, resets < GUILD_REFRESH_CONV_TIME, TEXT.guildActionDoneToday);
        this.showTime();
    }

    private showTime(): void {
        const next = VQShopMgr.Ins.GetShopByType(SHOP.guildExchange)?.GetRefreshTimecc() ?? 0;
        ui.SetText(this.curSkin?.auto_reset, clockText(Math.ceil(next / 1000 - SerTimeMgr.Ins.NowRelSec)));
    }

    private setItem(place: number, good?: s_shop_item): void {
        const slot = partN(this.curSkin, 'goods', place + 1);
        ui.ShowCtrl(slot, !!good);
        if (!slot || !good) return;
        ui.SetAllTextAttr(slot.good_name, good.title, qualityColorOnPaper(GetShopQua(good.goodID)));
        for (let k = 1; k < IMsgShop.S_SHOP2_COST_ITEMTYPE_MAX; k++) {
            const { costItem = 0, costNum = 0 } = good.costInfo[k - 1] ?? {},
                have = held(costItem),
                name = partN(slot, 'need_item', k),
                count = slot[`need_item${k}_num` as 'need_item1_num'],
                reward = partN(slot, 'reward', k),
                it = good.itemObj[k - 1];
            ui.ShowCtrl(name, costItem > 0);
            ui.ShowCtrl(count, costNum > 0);
            ui.SetText(name, s_item_type.Ins.QueryName(costItem));
            ui.SetTextByFlag(count, `${have}/${costNum}`, costNum <= have);
            ui.ShowCtrl(reward, !!it);
            if (it) MainCommon.SetItemById(reward, it.idItemType, it.unItemAmount);
        }
        const obstacle = obstacleTo(good);
        ui.toggleAbleShow(slot.buy, !obstacle, obstacle);
        ui.SetBtnText(slot.buy, ui.text(isLeft(good) ? TEXT.exchange : TEXT.exchangedOut));
    }

    private onBuy(good?: s_shop_item): void {
        if (!good) return;
        const obstacle = obstacleTo(good);
        if (obstacle) return void ui.refuse(obstacle);
        if (!checkBagRoom()) return;
        MsgShop.CreateBuyItemReq(SHOP.guildExchange, good.goodID, 1).send();
    }

    private onReset(): void {
        if (MainCommon.CheckItemNum(ITEM.premiumMoney, GUILD_REFRESH_CONV_COST))
            MsgShop.CreateRefreshShopReq(SHOP.guildExchange, REFRESH).send();
        else MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, GUILD_REFRESH_CONV_COST);
    }
}
