import { TapMeaning } from '#core';
import {
    ATTR,
    BsnsSerInfoMgr,
    CARD_KIND,
    FreeVipMgr,
    GetNumberFlagOpenDate,
    GodMerMgr,
    GROWTH_SYSTEMS,
    ITEM,
    MARRIAGE_OPN_LEV,
    ownAttr,
    s_map,
    s_sys_open_limit,
    SerTimeMgr,
    TaskMgr,
    ui,
    VQActivityMapMgr,
    VQComAttrMgr,
} from '#game';
import { TEXT } from '#texts';
import { ItemUnEnoughTips } from './missing';

// Levels and days

/**
 * True when the player has the level and the server has run for the days; a refusal may say which it takes. The first day is
 * open to all, also before the server has told which day it is.
 */
export function CheckOpen(lev = 1, day = 1, showTip = false, msg = ''): boolean {
    if (lev <= ownAttr(ATTR.level) && day <= Math.max(1, BsnsSerInfoMgr.Ins.OpenDay)) return true;
    const why = msg || openingText(lev, day);
    if (showTip && why) ui.errorTip(why);
    return false;
}

function openingText(lev: number, day: number): string {
    if (lev > 1 && day > 1) return ui.text(TEXT.opensOnDayAtLevel, lev, day);
    if (lev > 1) return ui.text(TEXT.mapNeedsTeamLevel, lev);
    return day > 1 ? ui.text(TEXT.opensOnDayAfterLaunch, day) : '';
}

export function CheckTeamLev(lev: number, showTip = false): boolean {
    return CheckOpen(lev, 1, showTip);
}

/** No level, or 0, is open to all. */
export function CheckOpenLevWithTips(lev = 0, showTip = false): boolean {
    return !lev || CheckTeamLev(lev, showTip);
}

export function CheckOpenDayWithTips(day: number, showTip = false): boolean {
    return CheckOpen(0, day, showTip);
}

/** Days since the server was merged with others. */
export function CheckMixDayWithTips(day: number, showTip = false): boolean {
    return BsnsSerInfoMgr.Ins.MixDay >= day || (showTip && ui.refuse(TEXT.opensOnMergeDay, day));
}

/** Whether today is one of the weekdays that an activity names, one digit for each from Monday on. */
export function CheckWeekOpen(openDate: number, _radix = 10): boolean {
    return GetNumberFlagOpenDate(openDate, SerTimeMgr.Ins.ServerDate.getDay()) >= 0;
}

export function CheckVipLev(lev: number, showTip = false): boolean {
    return ownAttr(ATTR.vipLevel) >= lev || (showTip && ui.refuse(TEXT.needsVip, lev));
}

export function CheckFreeVipLev(lev: number, showTip = false): boolean {
    return (FreeVipMgr.Ins.GetLevelInfo()?.u8VipLevel ?? 0) >= lev || (showTip && ui.refuse(TEXT.needsFreeVip, lev));
}

// What an action takes: each of these tells the player what is missing.

/** @param why in place of the usual reason */
export function requireLevel(lev = 1, why?: string): boolean {
    return CheckOpen(lev, 1, true, why);
}

/** The player's level, and the days since the server's launch. */
export function requireOpen(lev: number, day: number): boolean {
    return CheckOpen(lev, day, true);
}

/** All that one of the `SYSTEM`s takes. */
export function requireSystem(system: number): boolean {
    const showTip = true;
    return s_sys_open_limit.Ins.checkOpen(system, showTip);
}

export function requireVip(lev: number): boolean {
    return CheckVipLev(lev, true);
}

/** Offers ways to get what is missing. */
export function requireItems(itemType: number, count: number): boolean {
    return CheckItemNumWithTip(itemType, count, true);
}

// Cards

export function GetHeroTypeOpenLev(mainType: number): number {
    if (mainType === CARD_KIND.ring) return MARRIAGE_OPN_LEV;
    return mainType in GROWTH_SYSTEMS ? s_sys_open_limit.Ins.getLev(GROWTH_SYSTEMS[mainType]) || 1 : 0;
}

export function GetHeroTypeOpenDay(mainType: number): number {
    if (mainType === CARD_KIND.ring) return 1;
    return mainType in GROWTH_SYSTEMS ? s_sys_open_limit.Ins.getDay(GROWTH_SYSTEMS[mainType]) || 1 : 0;
}

const MAIN_LINE = 1;

/** Whether the player has come as far as a map. */
export function checkMapId(mapId: number): boolean {
    const map = s_map.Ins.Query(mapId);
    if (!map) return false;
    const reached =
        map.activity_type === MAIN_LINE
            ? ownAttr(ATTR.mainMap)
            : (VQActivityMapMgr.Ins.GetTypeTotalData(map.activity_type)?.i64PhaseMax ?? 0);
    return reached !== 0 && mapId <= reached;
}

/** Whether the new player's guide is over; most of the main screen waits for that. */
export function checkNewUserGuidePassed(showTip = true): boolean {
    return TaskMgr.Ins.hasDoneGuideNew() || (showTip && ui.refuse(TEXT.opensAfterGuide));
}

export function IsMe(userId: number): boolean {
    return userId === ownAttr(ATTR.id);
}

// Items

/** What the player holds beyond a number; 0 gives the amount held. */
export function CheckItemDelta(itemType: number, needed = 0): number {
    if (itemType === ITEM.premiumMoney || itemType === ITEM.giftMoney) TapMeaning.Ins.notePrice(itemType, needed);
    return VQComAttrMgr.Ins.QueryAmount(itemType) - needed;
}

/** A count of 0 is always there. */
export function CheckItemNumEx(itemType: number, count: number): boolean {
    return CheckItemDelta(itemType, count) >= 0;
}

export const CheckItemNumRe = CheckItemNumEx;

/** A refusal may offer ways to get what is missing. */
export function CheckItemNumWithTip(itemType: number, count: number, showTip = false): boolean {
    const enough = CheckItemNumEx(itemType, count);
    if (!enough && showTip) ItemUnEnoughTips(itemType, count);
    return enough;
}

export const CheckItemNum = CheckItemNumWithTip;

/** Whether god equipment of a type that is worn, or lies in the bag, can't rise any further. */
export function CheckEquSoulEqpMax(itemType: number): boolean {
    return GodMerMgr.Ins.IsSoulEquipMax(itemType, true);
}

export function CheckBagSoulEqpMax(itemType: number): boolean {
    return GodMerMgr.Ins.IsSoulEquipMax(itemType, false);
}

export const CheckGMSoulEqpMax = CheckEquSoulEqpMax;
