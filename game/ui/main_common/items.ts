import { BsnsSerInfoMgr, MainCommon, UIFlyWndMgr, VQComAttrMgr, VQComStr } from '#game';

/**
 * True when the player has the level and the server has run for the days; a refusal may say which it takes. The first day is
 * open to all, also before the server has told which day it is.
 */
export function CheckOpen(lev = 1, day = 1, showTip = false, msg = ''): boolean {
    const open = lev <= VQComAttrMgr.Ins.Query(100000006, 0, 1) && day <= Math.max(1, BsnsSerInfoMgr.Ins.OpenDay);
    if (open || !showTip) return open;
    const text = msg || (lev > 1 && day > 1 ? VQComStr.Ins.Format(38200310, lev, day)
        : lev > 1 ? VQComStr.Ins.Format(40000427, lev)
        : day > 1 ? VQComStr.Ins.Format(10100232, day) : '');
    if (text) UIFlyWndMgr.Ins.openErrorTipWindow(text);
    return false;
}

export function CheckItemNumEx(type: number, count: number): boolean {
    return VQComAttrMgr.Ins.QueryAmount(type) >= count;
}

export function CheckItemNum(type: number, count: number, showTip = false): boolean {
    return CheckItemNumWithTip(type, count, showTip);
}

export function CheckItemNumWithTip(type: number, count: number, showTip = false): boolean {
    const enough = CheckItemNumEx(type, count);
    if (!enough && showTip) MainCommon.ItemUnEnoughTips(type, count);
    return enough;
}

export function CheckVipLev(lev: number, _showTip = false): boolean {
    return VQComAttrMgr.Ins.Query(100000004, 0, 1) >= lev;
}

export function CheckFreeVipLev(lev: number, _showTip = false): boolean {
    return !lev;
}

export function CheckTeamLev(lev: number, showTip = false): boolean {
    return MainCommon.CheckOpen(lev, 1, showTip);
}
