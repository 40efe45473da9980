import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ACTIVITY,
    askToPay,
    BaseItemRenderer,
    BsnsSerInfoMgr,
    CHOICE,
    CommonItemTbl,
    DEPTH,
    EVT_ACTIVITY_MAPS,
    EVT_ACTIVITY_SWITCH,
    EVT_COPY_PROGRESS,
    EVT_PET_COPY_SWEPT,
    EVT_ROOM,
    EVT_ROULETTE_LOG,
    EVT_SACRIFICE,
    EVT_SERVER_DAY,
    EVT_SHOP_GOODS,
    FLAG,
    goodsLayout,
    ITEM,
    MainCommon,
    MsgVX4,
    OpenSubWnd,
    PET_DUNGEON_CGF,
    petDungeonAttempts,
    PRICE_LIST,
    qualityColorOnPaper,
    rowLayout,
    s_gift,
    s_item_type,
    s_map,
    s_sacrifice_price,
    SHOP,
    ShopItemTbl,
    ui,
    VQActivityMapMgr,
    VQShopMgr,
    WND,
    WndBase,
    WndSweepConfirm,
    type GoodLook,
} from '#game';
import {
    MissionTeamMgr,
    MsgCard2,
    MsgML2,
    openPetRules,
    RRecordInfo,
    showBeast,
    VQRouletteRecordMgr,
    WndTeamJoin,
    WndTeamShow,
} from '#late';
import type {
    PetDungeonHubSkin,
    PetDungeonLogSkin,
    PetDungeonLogTblSkin,
    PetDungeonShopSkin,
    PetDungeonSkin,
    PetRoomListSkin,
} from '#types';
import { TEXT } from '#texts';

const TAB_WINDOWS: Record<number, number | undefined> = { 1: WND.petDungeon, 2: WND.petDungeonLog };

/** The frame of the pet dungeon, with its page and its log. */
export class WndPetDungeonMain extends WndBase<PetDungeonHubSkin> {
    static get Ins(): WndPetDungeonMain {
        return Ins(WndPetDungeonMain);
    }
    static wnd = { id: WND.petDungeonHub, skin: 'PetDungeonHubSkin', need_black: true };

    private tab = 1;

    openFor(tab = 1): void {
        if (!MainCommon.requireLevel(s_map.Ins.QueryFst(ACT_TYPE.petDungeon)?.needlev ?? 1)) return;
        this.tab = tab;
        UIMgr.Ins.OpenWindow(WND.petDungeonHub);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bt1', () => {
            this.tab = Number(this.curSkin?.bt1.group?.selectedValue);
            this.OnUpdateUI();
        });
        this.AddEvt('rule', () => openPetRules(TEXT.petCopyRulesTitle, TEXT.petCopyRules));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SERVER_DAY, this.OnUpdateUI);
        this.bindDot(this.curSkin?.bt1.flag, FLAG.petDungeon);
        BsnsSerInfoMgr.Ins.UpdateLogVersion(ACTIVITY.petDungeon);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const page = TAB_WINDOWS[this.tab];
        if (!this.curSkin || !page) return;
        ui.SetSelectionVal(this.curSkin.bt1, this.tab);
        if (UIMgr.Ins.IsWndOpn(page)) return;
        this.closeAllSubWnds();
        OpenSubWnd(page, this.curSkin);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
    }
}

/** The dungeon's boss, drops and attempts, above the rooms or the player's own room. */
export class WndPetDungeon extends WndBase<PetDungeonSkin> {
    static get Ins(): WndPetDungeon {
        return Ins(WndPetDungeon);
    }
    static wnd = { id: WND.petDungeon, skin: 'PetDungeonSkin' };

    private get idMap(): number {
        return s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.petDungeon);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('xybx_g', () => ui.openFor(WND.petDungeonShop));
        this.AddClickCTEvt('add', buyAttempt);
        ui.InitList(this.curSkin?.drop_items, s_gift.Ins.QueryImm(PET_DUNGEON_CGF.giftId), CommonItemTbl, rowLayout());
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_PET_COPY_SWEPT, EVT_SACRIFICE]) this.listen(Observer, event, this.showAttempts);
        for (const event of [EVT_ROOM, EVT_ACTIVITY_MAPS]) this.listen(Observer, event, this.OnUpdateUI);
        this.bindDot(this.curSkin?.flag, FLAG.petDungeon);
        Observer.dispatchEvent(EVT_ACTIVITY_SWITCH, ACT_TYPE.petDungeon);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.curSkin) return;
        showBeast(this.curSkin.boss, PET_DUNGEON_CGF.bossId);
        this.showAttempts();
        this.showRooms();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
    }

    private showAttempts(): void {
        const progress = VQActivityMapMgr.Ins.GetActivityData(ACT_TYPE.petDungeon, this.idMap),
            left = petDungeonAttempts();
        ui.SetText(this.curSkin?.times, left);
        ui.showInLayout(this.curSkin?.add, !!progress && !left && progress.nAmount < PET_DUNGEON_CGF.swapNum);
    }

    private showRooms(): void {
        const isSeated = !!MissionTeamMgr.Ins.roomMapOf(ACT_TYPE.petDungeon);
        UIMgr.Ins.CloseWindow(isSeated ? WND.petDungeonRooms : WND.petDungeonRoom);
        if (isSeated) ui.openFor(WND.petDungeonRoom);
        else ui.openFor(WND.petDungeonRooms, this.idMap);
    }
}

const priceOf = (count: number) => count * s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.petDungeonFight, 1);
const canPay = (count: number) => MainCommon.requireItems(ITEM.premiumMoney, priceOf(count));

/** Always asks: no button names the price. */
function buyAttempt(): void {
    askToPay(
        () => (petDungeonAttempts() ? '' : ui.text(TEXT.askBuyPetCopyFights, priceOf(1), 1)),
        () => canPay(1) && MsgCard2.CreateSacrifice(PRICE_LIST.petDungeonFight).send(),
    );
}

/** The dungeon's rooms. After enough fights it can be swept in place of them. */
export class WndPetDungeonFAsk extends WndTeamJoin<PetRoomListSkin> {
    static get Ins(): WndPetDungeonFAsk {
        return Ins(WndPetDungeonFAsk);
    }
    static wnd = { id: WND.petDungeonRooms, skin: 'PetRoomListSkin' };

    private isFirst = true;

    override OpenFor(map: number): void {
        super.OpenFor(map);
        // A failed join asks for the open list again.
        if (!this.IsSkinShow()) this.isFirst = true;
        UIMgr.Ins.OpenWindow(WND.petDungeonRooms);
    }

    /** Without an attempt left one is offered for sale. */
    override CheckCanFight(map: number): boolean {
        if (!BsnsSerInfoMgr.Ins.IsValid(ACTIVITY.petDungeon)) return ui.refuse(TEXT.petCopyClosed);
        if (petDungeonAttempts() > 0) return super.CheckCanFight(map);
        buyAttempt();
        return false;
    }

    protected override hasAttempts(): boolean {
        return petDungeonAttempts() > 0;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const [part, count] of [
            ['onekey', 1],
            ['tenkey', 10],
        ] as const)
            this.AddClickCTEvt(part, () =>
                WndSweepConfirm.Ins.askOrAct(
                    ui.text(TEXT.askPayPetCopySweeps, priceOf(count), count),
                    count > 1 ? CHOICE.petCopySweeps : CHOICE.petCopySweep,
                    () => canPay(count) && MsgVX4.PetCoopOneKeySweepReq(this.idMap, count).send(),
                ),
            );
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_COPY_PROGRESS, EVT_ACTIVITY_MAPS]) this.listen(Observer, event, this.OnUpdateUI);
        this.bindDot(this.curSkin?.fight_flag, FLAG.petDungeon);
    }

    override OnUpdateUI(): void {
        // Only the player's own tap starts the automatic join here.
        if (this.isFirst) this.StopTickForTmp();
        this.isFirst = false;
        super.OnUpdateUI();
        const fights = VQActivityMapMgr.Ins.GetActivityData(ACT_TYPE.petDungeon, this.idMap)?.nAmount ?? 0,
            canSweep = fights >= PET_DUNGEON_CGF.swapNum;
        ui.ShowCtrl(this.curSkin?.tz_g, !canSweep);
        ui.ShowCtrl(this.curSkin?.sd_g, canSweep);
        ui.SetStr(this.curSkin?.sweep_price, TEXT.petCopySweepPrice, priceOf(1));
        // Sweeps are paid, so the day's free attempts keep their button.
        this.setCurState(!canSweep ? 'rooms' : petDungeonAttempts() ? 'free' : 'sweep');
    }

    override OnTeamFlag(): void {}
}

/** The player's room in the dungeon. */
export class WndPetDungeonRoom extends WndTeamShow {
    static get Ins(): WndPetDungeonRoom {
        return Ins(WndPetDungeonRoom);
    }
    static wnd = { id: WND.petDungeonRoom, skin: 'RoomSkin' };
}

/** What players have won in the dungeon. */
export class WndPetDungeonLog extends WndBase<PetDungeonLogSkin> {
    static get Ins(): WndPetDungeonLog {
        return Ins(WndPetDungeonLog);
    }
    static wnd = { id: WND.petDungeonLog, skin: 'PetDungeonLogSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], PetDungeonLogTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ROULETTE_LOG, this.OnUpdateUI);
        MsgML2.QueryLuckWheelListReq(ACTIVITY.petDungeon).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.list, VQRouletteRecordMgr.Ins.GetRRInfoArr(ACTIVITY.petDungeon));
    }
}

class PetDungeonLogTbl extends BaseItemRenderer<PetDungeonLogTblSkin, RRecordInfo> {
    static skin = 'PetDungeonLogTblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('item', MainCommon.ShowItemTip);
    }

    override OnDataChg(): void {
        const { sName, i64ItemType, i32Num } = this.data;
        ui.SetText(this.parts.title1, sName);
        ui.SetAllTextAttr(
            this.parts.title2,
            `${s_item_type.Ins.QueryName(i64ItemType)}x${i32Num}`,
            qualityColorOnPaper(s_item_type.Ins.QueryQua(i64ItemType)),
        );
        MainCommon.SetItemById(this.parts.item, i64ItemType);
    }
}

/** What the dungeon's badges buy. */
export class WndPetDungeonShop extends WndBase<PetDungeonShopSkin> {
    static get Ins(): WndPetDungeonShop {
        return Ins(WndPetDungeonShop);
    }
    static wnd = { id: WND.petDungeonShop, skin: 'PetDungeonShopSkin', zVal: DEPTH.petActivity, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('empty', () => MainCommon.ItemUnEnoughTips(ITEM.petDungeonCurrency));
        this.curSkin?.purse.show(ITEM.petDungeonCurrency);
        ui.InitList(this.curSkin?.list, [], PetDungeonShopTbl, goodsLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        VQShopMgr.Ins.fill(SHOP.petDungeon);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.list, [...VQShopMgr.Ins.GetShopArr(SHOP.petDungeon)]);
    }
}

class PetDungeonShopTbl extends ShopItemTbl {
    protected override look(): GoodLook {
        return { byOldPrice: true, limitText: TEXT.petCopyPurchaseLimit };
    }
}
