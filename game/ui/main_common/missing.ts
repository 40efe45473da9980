import { UIMgr } from '#core';
import {
    BsnsSerInfoMgr,
    COMPOSE_TAB,
    CfgOpFunc,
    Config,
    CONVERT,
    FIRST_CHARGE_ACTIVITIES,
    ITEM,
    JUMP,
    openInFront,
    RechargeFirstMgr,
    ROOM_FOR_AWARDS,
    s_item_cfg,
    s_item_type,
    ui,
    VQComAttrMgr,
    VQFreeBuyMgr,
    VQRechargeDaily,
    WND,
    WndConfirm,
    WndGetMaterial,
    YES_NO,
    isBetween,
} from '#game';
import { TEXT } from '#texts';

const ZERO_PRICE = 2;

function ask(text: string, onOk: () => void): void {
    WndConfirm.Ins.openFor(text, YES_NO, null, onOk);
}

// How the player comes by the currencies; they answer the questions below.

export function onAddMoney(): void {
    ui.openFor(WND.currencyConversion, CONVERT.money);
}

export function onAddRMB(): void {
    CfgOpFunc(JUMP.recharge);
}

export function onAddGift(): void {
    openInFront(WND.giftMoneyExchange);
}

export function onAddLuckyKey(): void {
    UIMgr.Ins.CloseWindow(WND.confirm);
    const daily = VQRechargeDaily.Ins.GetRDInfo();
    if (!daily) return void CfgOpFunc(JUMP.firstRecharge);
    const first = BsnsSerInfoMgr.Ins.GetItem(FIRST_CHARGE_ACTIVITIES[0]);
    if (!first) return;
    if (first.canGet || !RechargeFirstMgr.Ins.isRechargeFirstGot()) CfgOpFunc(JUMP.firstRecharge);
    else if (daily.bIsStart) ui.openFor(WND.dailyFirstRecharge, 1);
    else CfgOpFunc(JUMP.recharge);
}

/** Asked while payment is on offer; without an answer here the item goes the general way. */
function askForSpecial(itemType: number, needed: number, missing: number): boolean {
    const name = () => s_item_type.Ins.QueryName(itemType);
    switch (itemType) {
        case ITEM.money:
            ask(ui.text(TEXT.askGetMoney), onAddMoney);
            return true;
        case ITEM.premiumMoney:
            ask(ui.text(TEXT.askRechargePremium), onAddRMB);
            return true;
        case ITEM.giftMoney:
            ask(ui.text(TEXT.askGetBoundPremium), onAddGift);
            return true;
        case ITEM.luckyKey:
            ask(ui.text(TEXT.askGetLuckyKeys), onAddLuckyKey);
            return true;
        case ITEM.soulCoin:
            ui.openFor(WND.currencyConversion, CONVERT.soulCoins);
            return true;
        case ITEM.composedRankItem:
            ask(ui.text(TEXT.askComposeMaterial), () => {
                ui.callWndFn(WND.composeRecipes, 'SetSelcreateItemIndex', itemType);
                ui.openFor(WND.compose, COMPOSE_TAB.items);
            });
            return true;
        case ITEM.freeBuyItem:
            if (!VQFreeBuyMgr.Ins.isShow(ZERO_PRICE)) ui.refuse(TEXT.freePackagesTaken);
            return true;
        case ITEM.jobChangeItem:
            ask(ui.text(TEXT.askGetMissing, name()), () => CfgOpFunc(JUMP.shops));
            return true;
        case ITEM.friendPoints:
            ask(ui.text(TEXT.askGetMissing, name()), () => CfgOpFunc(JUMP.friends));
            return true;
        case ITEM.petWashCostItem:
        case ITEM.petWashProCostItem:
        case ITEM.luckyBoxKeyA:
        case ITEM.luckyBoxKeyB:
            ui.openFor(WND.quickBuy, itemType, needed, canPayBound(itemType, needed));
            return true;
        case ITEM.godStarStone:
            ui.openFor(WND.quickBuy, itemType, missing, canPayBound(itemType, missing));
            return true;
        default:
            return false;
    }
}

/** Whether bound premium money may pay for it. */
function canPayBound(itemType: number, count: number): boolean {
    return WndGetMaterial.Ins.IsCanBuyBy102(itemType, count);
}

/** Tells the player what is missing, and how to get it. */
export function ItemUnEnoughTips(itemType: number, needed = 1): void {
    const lacking = needed - VQComAttrMgr.Ins.QueryAmount(itemType),
        missing = Math.max(1, lacking);
    if (!Config.NOT_SHOW_PAY && askForSpecial(itemType, needed, missing)) return;
    const row = s_item_type.Ins.Query(itemType);
    if (!row) ui.refuse(TEXT.itemsMissing);
    else if (s_item_cfg.Ins.hasCfg(itemType)) ui.openFor(WND.itemSources, itemType, lacking);
    else if (row.emoney_price)
        ui.openFor(
            WND.quickBuy,
            itemType,
            missing,
            canPayBound(itemType, needed),
            itemType === ITEM.pupilToken && !Config.NOT_SHOW_PAY ? 100 : 10,
        );
    else ui.refuse(isBetween(itemType, ITEM.firstPetSkillItem, 6999) ? TEXT.itemFromEvents : TEXT.itemMissing, row.name);
}

/** @param _wndId the window that found no room */
export function BagUnenoughTips(_wndId = 0): void {
    ask(ui.text(TEXT.askTidyBag, ROOM_FOR_AWARDS + 1), () => CfgOpFunc(JUMP.bag));
}

export function PetBagFullTips(): void {
    ask(ui.text(TEXT.askTidyPetBag), () => CfgOpFunc(JUMP.petHub));
}
