import { flag, many, payments, push, rec, reply, u32, u8, Observer } from '#core';
import { EVT_TRAINING_PACKAGE_BOUGHT, MSG_TYPE, ui, WND, WndTurnMgr } from '#game';
import { ActivityMgr, CardTrainItem, LimitItem } from '#late';

const pay = payments(MSG_TYPE.VX2);

/** Answers `TimeLimitActListReq`. */
export const reply1 = push([many(u8, rec(LimitItem))], items => {
    ActivityMgr.Ins.ClearLimitInfo();
    items.forEach(item => ActivityMgr.Ins.UpdLimistInfo(item));
});

export const BuyTimeLimitActReq = pay<[packageIndex: number]>(228, u32);
export const reply228 = reply([u32, flag], (packageIndex, isBought) => ActivityMgr.Ins.UpdBuyFlag(packageIndex, isBought));
/** A new offer. */
export const reply229 = push([rec(LimitItem)], item => ActivityMgr.Ins.UpdLimistInfo(item));

export const BuyCardTrainPackageReq = pay<[cardMainType: number]>(230, u8);
/** A card's new rank has brought the player an offer, or he has bought it. */
export const reply230 = push([rec(CardTrainItem)], item => {
    ActivityMgr.Ins.UpdCardTrainInfo(item);
    if (item.isBuy) Observer.dispatchEvent(EVT_TRAINING_PACKAGE_BOUGHT);
    else
        WndTurnMgr.Ins.add(() => {
            // Of each kind only the last offer is sold.
            const last = ActivityMgr.Ins.GetCardTrainArrByType(item.cardTrainType).at(-1);
            if (last === item) ui.openFor(WND.trainingDiscountPackage, item.cardTrainType, item.rank);
        });
});
/** All such offers to the player, in place of those before. */
export const reply231 = push([many(u8, rec(CardTrainItem))], items => {
    ActivityMgr.Ins.ClearCardTrainInfo();
    ActivityMgr.Ins.SetCardTrainInfo(items);
});

/** Begin and end of one of `SELF_ACT`. */
export const reply232 = push([u8, u32, u32], (activity, begin, end) => ActivityMgr.Ins.SetTime(begin, end, activity));
/** The player has used a treasure map, which leads to this. */
export const reply233 = push([u32, u32], (mapItem, award) => ActivityMgr.Ins.SetTMInfo(mapItem, award));
/** The world's level, and when its experience is handed out next. */
export const reply235 = push([u32, flag, u32], (level, canGet, next) => {
    ActivityMgr.Ins.WLev = level;
    ActivityMgr.Ins.SetState(canGet, next);
});
