import {
    BsnsSerInfoMgr,
    CfgOpFunc,
    COPY_TAB,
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
    UIFlyWndMgr,
    VQActInsMapMgr,
    VQFlashMgr,
    VQGuildMgr,
    WAR_TAB,
    WND,
} from '#game';
import { TEXT } from '#texts';

/** Jumps that only open a shop. */
const SHOPS: Readonly<Record<number, number>> = {
    11: 25,
    12: 112,
    13: 113,
    14: 114,
    15: 115,
    16: 110,
    20: 117,
    27: 134,
    30: 136,
    34: 165,
    35: 166,
};
/** Jumps to the rights of a VIP level. */
const VIP_LEVELS: Readonly<Record<number, number>> = { 4: 6, 7: 10, 8: 9, 10: 8, 19: 5, 22: 7 };
/** Jumps to a step of the first recharge. */
const CHARGE_STEPS: Readonly<Record<number, number>> = { 2: 3, 9: 2, 18: 4 };

const GOD_KING_ALTAR = 100;

const YEAR_BOSS_ACT = 102,
    PET_CHALLENGE = 8;

/** Leads the player to where a card is to be had, or to an activity. @param param a card type, for those jumps that want one */
export function ActOpFunc(goType: number, param = 0): void {
    if (goType in SHOPS) return ui.openFor(WND.shop, SHOPS[goType]);
    if (goType in VIP_LEVELS) return void CfgOpFunc(JUMP.vip, VIP_LEVELS[goType]);
    if (goType in CHARGE_STEPS) return ui.openFor(WND.rechargeTiers, CHARGE_STEPS[goType]);
    switch (goType) {
        case 1:
            return UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.noEntryNow);
        case 3:
            return ui.openFor(WND.loginCalendar, 15);
        case 17:
            ui.callWndFn(WND.petChallenge, 'SetMapInfo', VQActInsMapMgr.Ins.GetDefSelMapId(PET_CHALLENGE));
            return ui.openFor(WND.activityMapHub, COPY_TAB.petChallenge);
        case 21:
            return ui.openFor(WND.fashionShop, 126, param);
        case 23:
            return VQGuildMgr.Ins.checkGuildAvailable(true) ? ui.openFor(WND.shop, 22) : undefined;
        case 25: {
            const act = BsnsSerInfoMgr.Ins;
            return act.IsValid(act.GetOneOrTenAType())
                ? ui.openFor(WND.oneStepRecharge)
                : UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.eventNotOpen);
        }
        case 31:
            return ui.openFor(WND.teamHub, TEAM_TAB.supply);
        case 32:
            return void ui.callWndFn(WND.mainCity, 'OnKFBattle');
        case 36:
            return ui.openFor(WND.serverWarHub, WAR_TAB.weekly);
        case 39: {
            const left = s_activity_instance.Ins.GetLeftTime(YEAR_BOSS_ACT);
            return left > 0
                ? ui.openFor(WND.yearBoss)
                : UIFlyWndMgr.Ins.openErrorTipWindow2(left < 0 ? TEXT.eventNotBegun : TEXT.eventTimeOver);
        }
        case 40:
            return isOpen(MAINCITY_SECOND_BATCH_SHOW_LEV) ? ui.openFor(WND.treasureWheel) : undefined;
        case 41:
            return void CfgOpFunc(JUMP.recharge);
        case 42:
            return ui.openFor(WND.navigation, NAV_PAGE.chapterTasks, 1);
        case 43:
            return flashSale(param);
        case 44:
            return void CfgOpFunc(JUMP.firstRechargeStep);
        case 45:
            return isOpen(SVR_BOSS_OPEN_LEV) ? ui.openFor(WND.eightDayHub, EVENT_GROUP.opening, 29001) : undefined;
        case 47:
            if (isOpen(GOD_MER_OPEN_LEV)) ui.callWndFn(WND.recruit, 'OpenByGiftType', s_card.Ins.Query(param)?.activate_item ?? 0);
            return;
        case 48:
            return isOpen(GOD_MER_OPEN_LEV) ? ui.openFor(WND.callList, 204) : undefined;
        case 49:
            return void CfgOpFunc(JUMP.dailyActivity);
        case GOD_KING_ALTAR:
            return void ui.callWndFn(WND.mainCity, 'onGodKingAltar');
    }
}

const isOpen = (lev: number) => MainCommon.CheckOpen(lev, 1, true);

/** Its offers come in an order: first a title, at last a pet. @param isTitle the player comes for the title */
function flashSale(isTitle: number): void {
    const { getFlashInfo, isOpen, curOrder } = VQFlashMgr.Ins;
    if (!RechargeFirstMgr.Ins.isGot()) {
        UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.opensAfterFirstRecharge);
        CfgOpFunc(JUMP.recharge);
        return;
    }
    if (!getFlashInfo) return UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.noTimedOffer);
    if (!isOpen || (isTitle && curOrder > FLASHTITLE)) return UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.timedOfferOver);
    if (!isTitle && curOrder < FLASHPETORDER) UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.buyEarlierOffersFirst);
    ui.openFor(WND.flashRecharge);
}
