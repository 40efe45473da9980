import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    BaseItemRenderer,
    BsnsSerInfoMgr,
    DEPTH,
    DRAW_RULES,
    EVT_LOTTERIES,
    EVT_LOTTERY_FREE_DRAWS,
    EVT_LOTTERY_LOG,
    EVT_PET_PARK_DRAWN,
    EVT_SERVER_DAY,
    Flag,
    FLAG,
    GeneralLotteryMgr,
    ITEM,
    LOTTERY_PETPARK_COST_ITEM,
    LOTTERY_TREASURE_COST_ITEM,
    LOTTERY_TREASURE_ONE,
    MainCommon,
    partN,
    PET_PARK_LOTTERY,
    PET_PARK_PRICES,
    PETPARK_LOTTERY_CIDS,
    qualityColorOnPaper,
    s_card,
    s_item_type,
    SHOP,
    TREASURE_TEN_GIFT,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    type GeneralLotteryLog,
} from '#game';
import { MsgVX } from '#late';
import type { PetParkPurchaseSkin, PetParkSkin, PetParkSpotSkin, TmXunXianGeTbl } from '#types';
import { TEXT } from '#texts';

const DRAW_TAP_MS = 500,
    LOG_MS = 3000;
/** Days of a new server on which the park carries its opening note. */
const OPENING_DAYS = 12;

function drawForMoney(count: number): void {
    if (MainCommon.requireItems(ITEM.premiumMoney, PET_PARK_PRICES[count]!)) MsgVX.AskGeneralLottery(PET_PARK_LOTTERY, count, true).send();
}

/** The meadow with the pets that can be won; a tap picks one out for its preview. */
export class Wnd_PetParkBase extends WndBase<PetParkSkin> {
    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.forEachPet((spot, typeId) => {
            this.AddEvtObj(spot.body, () => this.selectPet(typeId));
            this.AddEvtObj(spot.look, () => ui.openFor(WND.petPreview, typeId));
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.forEachPet((spot, typeId) => {
            MainCommon.SetBody(spot.body, typeId);
            ui.SetTextByQua(spot.mName, s_card.Ins.Query(typeId)?.name ?? '', s_card.Ins.QueryQua(typeId));
        });
        this.selectPet(0);
    }

    private forEachPet(act: (spot: PetParkSpotSkin, typeId: number) => void): void {
        PETPARK_LOTTERY_CIDS.forEach((typeId, i) => {
            const spot = partN(this.curSkin, 'pet', i + 1);
            if (spot) act(spot, typeId);
        });
    }

    private selectPet(selected: number): void {
        this.forEachPet((spot, typeId) => {
            UIEffect.DelSeqAni(spot.ani);
            if (typeId === selected) UIEffect.AddEffectFront(spot.ani, 'ground_ring');
            ui.ShowCtrl(spot.look, typeId === selected);
        });
    }
}

/** The lottery for pets: free, for tickets or for premium money. */
export class Wnd_PetPark extends Wnd_PetParkBase {
    static get Ins(): Wnd_PetPark {
        return Ins(Wnd_PetPark);
    }
    static wnd = { id: WND.petPark, skin: 'PetParkSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddClickCTEvt('l_one', () => this.readySend(1), this, DRAW_TAP_MS);
        this.AddClickCTEvt('l_ten', () => this.readySend(10), this, DRAW_TAP_MS);
        this.AddClickCTEvt('l_fifty', () => this.readySend(50), this, DRAW_TAP_MS);
        this.AddEvt('item0', e => MainCommon.ShowItemTip(e));
        this.AddEvt('rule', () => ui.openFor(WND.drawRules, DRAW_RULES.petSearch));
        this.AddEvt('shop', () => ui.openFor(WND.shop, SHOP.petPark));
        this.AddEvt('godBeasts', () => ui.openFor(WND.godBeasts));
        this.AddEvt('holyBeasts', () => ui.openFor(WND.holyBeasts));
        skin.tickets.show(LOTTERY_TREASURE_COST_ITEM);
        skin.coupons.show(LOTTERY_PETPARK_COST_ITEM);
        ui.InitList(skin.record, [], ShowLogTbl);
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin!,
            askForLog = () => MsgVX.AskGeneralLotteryLog(PET_PARK_LOTTERY).send();
        this.listen(Observer, EVT_LOTTERY_LOG, this.showLog);
        for (const event of [EVT_LOTTERY_FREE_DRAWS, EVT_LOTTERIES, EVT_SERVER_DAY]) this.listen(Observer, event, this.showDay);
        for (const [dot, count] of [
            [skin.l_onefree_flag0, 1],
            [skin.l_ten_red, 10],
            [skin.l_fifty_red, 50],
        ] as const)
            this.bindDot(dot, FLAG.lotrTreasure, () => Flag.Get(FLAG.lotrTreasure, count));
        this.every(LOG_MS, askForLog);
        askForLog();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        MainCommon.SetItemByIdEff(skin.item0, TREASURE_TEN_GIFT);
        ui.SetText(skin.gift0, s_item_type.Ins.QueryName(TREASURE_TEN_GIFT));
        for (const icon of [skin.ticket1, skin.ticket10, skin.ticket50]) ui.SetImgEx(icon, LOTTERY_TREASURE_COST_ITEM);
        this.showLog();
        this.showDay();
    }

    /** Tickets, or premium money when they don't suffice. */
    costOf(count: number): [item: number, count: number] {
        const isFree = count === 1 && GeneralLotteryMgr.Ins.GetFreeTime(PET_PARK_LOTTERY) > 0;
        if (isFree) return [LOTTERY_TREASURE_COST_ITEM, 0];
        return MainCommon.CheckItemNumEx(LOTTERY_TREASURE_COST_ITEM, count)
            ? [LOTTERY_TREASURE_COST_ITEM, count]
            : [ITEM.premiumMoney, PET_PARK_PRICES[count]!];
    }

    readySend(count: number): void {
        const [item, price] = this.costOf(count);
        if (item === ITEM.premiumMoney) ui.openFor(WND.petParkPurchase, price, count);
        else MsgVX.AskGeneralLottery(PET_PARK_LOTTERY, count, false).send();
    }

    private showDay(): void {
        const skin = this.curSkin,
            free = GeneralLotteryMgr.Ins.GetFreeTime(PET_PARK_LOTTERY);
        ui.SetStr(skin?.left_times, TEXT.freePetSearches, free);
        ui.ShowCtrl(skin?.left_times, free > 0);
        ui.ShowCtrl(skin?.l_oneG0, !free);
        ui.ShowCtrl(skin?.day, BsnsSerInfoMgr.Ins.OpenDay <= OPENING_DAYS);
    }

    private showLog(): void {
        ui.SetLogData(this.curSkin?.record, [...GeneralLotteryMgr.Ins.GetLog(PET_PARK_LOTTERY)]);
    }
}

class ShowLogTbl extends BaseItemRenderer<TmXunXianGeTbl, GeneralLotteryLog> {
    static skin = 'tm_xun_xian_ge_tbl';

    override OnDataChg(): void {
        const { userName, itemType, itemNum } = this.data;
        ui.SetText(this.parts.user1_name0, userName);
        ui.SetAllTextAttr(
            this.parts.tm_get_name0,
            `${s_item_type.Ins.QueryName(itemType)}x${itemNum}`,
            qualityColorOnPaper(s_item_type.Ins.QueryQua(itemType)),
        );
    }
}

/** Asks before draws are paid in premium money. */
export class Wnd_PetParkBuyTips extends WndBase<PetParkPurchaseSkin> {
    static get Ins(): Wnd_PetParkBuyTips {
        return Ins(Wnd_PetParkBuyTips);
    }
    static wnd = { id: WND.petParkPurchase, skin: 'PetParkPurchaseSkin', zVal: DEPTH.petPurchase, need_black: true };

    private cost = 0;
    private num = 1;

    OpenFor(cost: number, count = 1): void {
        this.cost = cost;
        this.num = count;
        UIMgr.Ins.OpenWindow(WND.petParkPurchase);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('btnbuy', this.onBuy);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PET_PARK_DRAWN, this.SimpleClose);
        this.listen(VQAttrObserver, ITEM.premiumMoney, this.OnUpdateUI);
    }

    private onBuy(): void {
        if (Wnd_PetPark.Ins.costOf(this.num)[0] === ITEM.premiumMoney) return drawForMoney(this.num);
        // At midnight a free search has come.
        ui.refuse(TEXT.stateChanged);
        this.SimpleClose();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        MainCommon.SetItemNameById(skin.item1, LOTTERY_TREASURE_COST_ITEM, this.num);
        ui.SetStr(skin.desc, TEXT.askSearchPetsWithPremium, this.num);
        ui.SetImgEx(skin.money, ITEM.premiumMoney);
        ui.showInLayout(skin.da_zhe, this.num !== 1);
        ui.SetText(skin.old_price, LOTTERY_TREASURE_ONE * this.num);
        ui.SetTextByFlag(skin.price, this.cost, MainCommon.CheckItemNumEx(ITEM.premiumMoney, this.cost));
    }
}
