import {
    BsnsSerInfoMgr,
    CfgOpFunc,
    FLASHPETORDER,
    FLASHTITLE,
    GOD_MER_OPEN_LEV,
    MAINCITY_SECOND_BATCH_SHOW_LEV,
    MainCommon,
    RechargeFirstMgr,
    s_activity_instance,
    s_card,
    SVR_BOSS_OPEN_LEV,
    ui,
    UIFlyWndMgr,
    VQActInsMapMgr,
    VQFlashMgr,
    VQGuildMgr,
} from '#game';

const WND_GM_RECRUIT = 99,
    WND_FIRST_CHARGE = 245,
    WND_FLASH = 248,
    WND_ONE_OR_TEN = 251,
    WND_WORLD_TEAM = 308,
    WND_ELITE = 365,
    WND_EIGHT_DAYS = 432,
    WND_NAV = 544,
    WND_SERVER_WAR = 672,
    WND_GM_CALL = 675,
    WND_FASHION_SHOP = 700,
    WND_SHOP = 701,
    WND_YEAR_BOSS = 729,
    WND_ACTIVITY_MAP = 744,
    WND_LOGIN_DAYS = 745,
    WND_TREASURE = 753,
    WND_CITY = 822;
const RECHARGE = 12,
    VIP_PAGE = 300;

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

const YEAR_BOSS_ACT = 102,
    PET_CHALLENGE = 8;

/** Leads the player to where a card is to be had, or to an activity. @param param a card type, for those jumps that want one */
export function ActOpFunc(goType: number, param = 0): void {
    if (goType in SHOPS) return ui.openFor(WND_SHOP, SHOPS[goType]);
    if (goType in VIP_LEVELS) return void CfgOpFunc(VIP_PAGE, VIP_LEVELS[goType]);
    if (goType in CHARGE_STEPS) return ui.openFor(WND_FIRST_CHARGE, CHARGE_STEPS[goType]);
    switch (goType) {
        case 1:
            return tip(30000049);
        case 3:
            return ui.openFor(WND_LOGIN_DAYS, 15);
        case 17:
            ui.callWndFn(WND_ELITE, 'SetMapInfo', VQActInsMapMgr.Ins.GetDefSelMapId(PET_CHALLENGE));
            return ui.openFor(WND_ACTIVITY_MAP, 3);
        case 21:
            return ui.openFor(WND_FASHION_SHOP, 126, param);
        case 23:
            return VQGuildMgr.Ins.checkGuildAvailable(true) ? ui.openFor(WND_SHOP, 22) : undefined;
        case 25: {
            const act = BsnsSerInfoMgr.Ins;
            return act.IsValid(act.GetOneOrTenAType()) ? ui.openFor(WND_ONE_OR_TEN) : tip(40006015);
        }
        case 31:
            return ui.openFor(WND_WORLD_TEAM, 1);
        case 32:
            return void ui.callWndFn(WND_CITY, 'OnKFBattle');
        case 36:
            return ui.openFor(WND_SERVER_WAR, 2);
        case 39: {
            const left = s_activity_instance.Ins.GetLeftTime(YEAR_BOSS_ACT);
            return left > 0 ? ui.openFor(WND_YEAR_BOSS) : tip(left < 0 ? 34000909 : 34000908);
        }
        case 40:
            return isOpen(MAINCITY_SECOND_BATCH_SHOW_LEV) ? ui.openFor(WND_TREASURE) : undefined;
        case 41:
            return void CfgOpFunc(RECHARGE);
        case 42:
            return ui.openFor(WND_NAV, 9, 1);
        case 43:
            return flashSale(param);
        case 44:
            return void CfgOpFunc(216);
        case 45:
            return isOpen(SVR_BOSS_OPEN_LEV) ? ui.openFor(WND_EIGHT_DAYS, 1, 29001) : undefined;
        case 47:
            if (isOpen(GOD_MER_OPEN_LEV))
                ui.callWndFn(WND_GM_RECRUIT, 'OpenByGiftType', s_card.Ins.Query(param, false)?.activate_item ?? 0);
            return;
        case 48:
            return isOpen(GOD_MER_OPEN_LEV) ? ui.openFor(WND_GM_CALL, 204) : undefined;
        case 49:
            return void CfgOpFunc(97);
    }
}

function tip(stringId: number): void {
    UIFlyWndMgr.Ins.openErrorTipWindow2(stringId);
}

const isOpen = (lev: number) => MainCommon.CheckOpen(lev, 1, true);

/** Its offers come in an order: first a title, at last a pet. @param isTitle the player comes for the title */
function flashSale(isTitle: number): void {
    const { getFlashInfo, isOpen, curOrder } = VQFlashMgr.Ins;
    if (!RechargeFirstMgr.Ins.isGot()) {
        tip(600000008);
        CfgOpFunc(RECHARGE);
        return;
    }
    if (!getFlashInfo) return tip(600000006);
    if (!isOpen || (isTitle && curOrder > FLASHTITLE)) return tip(600000009);
    if (!isTitle && curOrder < FLASHPETORDER) tip(600000010);
    ui.openFor(WND_FLASH, 2);
}
