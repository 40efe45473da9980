import { many, push, rec, reply, requests, u16, u32, u8 } from '#core';
import {
    FlashRechargeInfo,
    FreeVipGiftInfo,
    FreeVipLevelInfo,
    FreeVipMgr,
    MSG_TYPE,
    PrivilegeMgr,
    PurchaseCount,
    RechargeDailyInfo,
    RmbMgr,
    VQFlashMgr,
    VQRechargeDaily,
} from '#game';

const ask = requests(MSG_TYPE.VX2);

/** What was recharged toward a privilege card, in hundredths. */
export const AskPrivilegeRecharge = ask<[cardType: number]>(200, u8);
export const reply200 = reply([u8, u32], (card, amount) => PrivilegeMgr.Ins.setPrivilegeRechargeRet(card, amount));

/** The free VIP level of the player: at login and after each change. */
export const reply203 = push([rec(FreeVipLevelInfo)], info => FreeVipMgr.Ins.SetLevelInfo(info));
/** The gifts of these levels that the player has taken: at login and after each change. */
export const reply204 = push([rec(FreeVipGiftInfo)], info => FreeVipMgr.Ins.SetGiftInfo(info));
/** A payment has raised the paid VIP level. */
export const reply205 = push([], () => FreeVipMgr.Ins.upSvip());

/** How often packages were bought: all at login, later those that changed. */
export const reply206 = push([many(u16, rec(PurchaseCount))], packages => RmbMgr.Ins.setTimes(packages));

/** The player's awards for what he recharges today: at login and after each change. */
export const reply207 = push([rec(RechargeDailyInfo)], info => VQRechargeDaily.Ins.SetRDInfo(info));
/** All flash offers: at login and after each change. */
export const reply208 = push([many(u8, rec(FlashRechargeInfo))], offers => VQFlashMgr.Ins.parseAwardInfo(offers));
/** A flash offer has changed. */
export const reply209 = push([rec(FlashRechargeInfo)], offer => VQFlashMgr.Ins.parseSAwardInfo(offer));
