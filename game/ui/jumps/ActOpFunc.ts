import {
    ACTIVITY,
    BsnsSerInfoMgr,
    CfgOpFunc,
    COPY_TAB,
    DAILY_CATEGORY,
    EVENT_GROUP,
    FLASHPETORDER,
    FLASHTITLE,
    GOD_MER_OPEN_LEV,
    JUMP,
    MAINCITY_SECOND_BATCH_SHOW_LEV,
    MainCommon,
    NAV_PAGE,
    RechargeFirstMgr,
    s_activity_instance,
    s_card,
    SVR_BOSS_OPEN_LEV,
    TEAM_TAB,
    ui,
    VQActInsMapMgr,
    VQFlashMgr,
    VQGuildMgr,
    WAR_TAB,
    WND,
    GO_TYPE,
    SHOP,
    ACT_TYPE,
    WndMainCity,
} from '#game';
import { TEXT } from '#texts';

/** Jumps that only open a shop. */
const SHOPS: Readonly<Record<number, number>> = {
    11: SHOP.arena,
    12: SHOP.materialCopy,
    13: SHOP.personalBoss,
    14: SHOP.areaBoss,
    15: SHOP.equipmentCopyPoints,
    16: SHOP.giftMoney,
    20: SHOP.pets,
    27: SHOP.friends,
    30: SHOP.supply,
    34: SHOP.activationCards,
    35: SHOP.tutor,
};
/** Jumps to the rights of a VIP level. */
const VIP_LEVELS: Readonly<Record<number, number>> = { 4: 6, 7: 10, 8: 9, 10: 8, 19: 5, 22: 7 };
/** Jumps to a step of the first recharge. */
const CHARGE_STEPS: Readonly<Record<number, number>> = { 2: 3, 9: 2, 18: 4 };

/** Leads the player to where a card is to be had, or to an activity. @param param a card type, for those jumps that want one */
export function ActOpFunc(goType: number, param = 0): void {
    if (goType in SHOPS) return ui.openFor(WND.shop, SHOPS[goType]);
    if (goType in VIP_LEVELS) return void CfgOpFunc(JUMP.vip, VIP_LEVELS[goType]);
    if (goType in CHARGE_STEPS) return ui.openFor(WND.rechargeTiers, CHARGE_STEPS[goType]);
    switch (goType) {
        case GO_TYPE.nowhere:
            return void ui.refuse(TEXT.noEntryNow);
        case GO_TYPE.loginCalendar:
            return ui.openFor(WND.loginCalendar, DAILY_CATEGORY.loginDays);
        case GO_TYPE.petChallenge:
            ui.callWndFn(WND.petChallenge, 'SetMapInfo', VQActInsMapMgr.Ins.GetDefSelMapId(ACT_TYPE.petChallenge));
            return ui.openFor(WND.activityMapHub, COPY_TAB.petChallenge);
        case GO_TYPE.fashionShop:
            return ui.openFor(WND.fashionShop, SHOP.fashion, param);
        case GO_TYPE.guildShop:
            return VQGuildMgr.Ins.checkGuildAvailable(true) ? ui.openFor(WND.shop, SHOP.guild) : undefined;
        case GO_TYPE.oneStepRecharge: {
            const act = BsnsSerInfoMgr.Ins;
            return act.IsValid(act.GetOneOrTenAType()) ? ui.openFor(WND.oneStepRecharge) : void ui.refuse(TEXT.eventNotOpen);
        }
        case GO_TYPE.supplyCopy:
            return ui.openFor(WND.teamHub, TEAM_TAB.supply);
        case GO_TYPE.serverWar:
            return void WndMainCity.Ins.OnKFBattle();
        case GO_TYPE.weeklyWar:
            return ui.openFor(WND.serverWarHub, WAR_TAB.weekly);
        case GO_TYPE.yearBoss: {
            const left = s_activity_instance.Ins.GetLeftTime(ACT_TYPE.yearBoss);
            return left > 0 ? ui.openFor(WND.yearBoss) : void ui.refuse(left < 0 ? TEXT.eventNotBegun : TEXT.eventTimeOver);
        }
        case GO_TYPE.treasureWheel:
            return MainCommon.requireLevel(MAINCITY_SECOND_BATCH_SHOW_LEV) ? ui.openFor(WND.treasureWheel) : undefined;
        case GO_TYPE.recharge:
            return void CfgOpFunc(JUMP.recharge);
        case GO_TYPE.chapterTasks:
            return ui.openFor(WND.navigation, NAV_PAGE.chapterTasks);
        case GO_TYPE.flashSale:
            return flashSale(param);
        case GO_TYPE.firstRecharge:
            return void CfgOpFunc(JUMP.firstRechargeStep);
        case GO_TYPE.openingBoss:
            return MainCommon.requireLevel(SVR_BOSS_OPEN_LEV)
                ? ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, ACTIVITY.openingBoss)
                : undefined;
        case GO_TYPE.recruit:
            if (MainCommon.requireLevel(GOD_MER_OPEN_LEV))
                ui.callWndFn(WND.recruit, 'OpenByGiftType', s_card.Ins.Query(param)?.activate_item ?? 0);
            return;
        case GO_TYPE.godCalls:
            return MainCommon.requireLevel(GOD_MER_OPEN_LEV) ? ui.openFor(WND.callList, SHOP.mateCalls) : undefined;
        case GO_TYPE.dailyActivity:
            return void CfgOpFunc(JUMP.dailyActivity);
        case GO_TYPE.godKingAltar:
            return void WndMainCity.Ins.onGodKingAltar();
    }
}

/** The offers of the flash sale come in an order: first a title, at last a pet. @param isTitle the player comes for the title */
function flashSale(isTitle: number): void {
    const { getFlashInfo, isOpen, curOrder } = VQFlashMgr.Ins;
    if (!RechargeFirstMgr.Ins.isGot()) {
        ui.refuse(TEXT.opensAfterFirstRecharge);
        CfgOpFunc(JUMP.recharge);
        return;
    }
    if (!getFlashInfo) return void ui.refuse(TEXT.noTimedOffer);
    if (!isOpen || (isTitle && curOrder > FLASHTITLE)) return void ui.refuse(TEXT.timedOfferOver);
    if (!isTitle && curOrder < FLASHPETORDER) ui.refuse(TEXT.buyEarlierOffersFirst);
    ui.openFor(WND.flashRecharge);
}
