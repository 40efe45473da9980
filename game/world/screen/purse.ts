import { gLoaderCfg, UIEffect, UIMgr } from '#core';
import {
    activityNews,
    anyDotLit,
    CfgOpFunc,
    CONVERT,
    FLAG,
    FOUR_TIMES_ACTIVITIES,
    FourTimesRechargeMgr,
    GIFT_FLAG_THRESHOLD,
    guidePassed,
    ITEM,
    JUMP,
    MainCommon,
    openInFront,
    ui,
    VQComAttrMgr,
    WND,
    type Entry,
    type EntryRows,
} from '#game';
import type { BattleTopFullSkin } from '#types';

/** The parts that both top bars have. */
type Purse = Omit<BattleTopFullSkin, 'user_name'>;

/** A tap that waits for the end of the guide, and says so. */
export const afterGuide = (tap: () => unknown) => () => MainCommon.checkNewUserGuidePassed() && tap();

/** The three currencies with their buttons and dots. */
export function purseEntries(skin: Purse): EntryRows<Purse> {
    const currency = (name: 'money' | 'emoney' | 'gift', item: number, glint: string, tap: () => unknown): Entry => ({
        tap: afterGuide(tap),
        draw() {
            ui.SetText(skin[name], MainCommon.MoneyFormate(VQComAttrMgr.Ins.QueryAmount(item)));
            UIEffect.AddEffectFront(skin[`ani_${name}`], glint);
        },
        on: { attrs: [item] },
    });
    return {
        add_money: currency('money', ITEM.money, 'ui_jinbi', () => {
            openInFront(WND.currencyConversion, CONVERT.money);
            UIMgr.Ins.CloseWindow(WND.giftMoneyExchange);
        }),
        add_emoney: {
            ...currency('emoney', ITEM.premiumMoney, 'ui_zuanshi', () => CfgOpFunc(JUMP.recharge)),
            wnd: WND.recharge,
            tells: true,
        },
        add_gift: currency('gift', ITEM.giftMoney, 'ui_zuanshi', () => {
            openInFront(WND.giftMoneyExchange);
            UIMgr.Ins.CloseWindow(WND.currencyConversion);
        }),
        add_diamonds: { shows: () => ui.isBuilt(WND.recharge) },
        add_banzuan: { shows: () => !gLoaderCfg.isoppogame },
        gift_red: {
            shows: () =>
                guidePassed() &&
                anyDotLit([[FLAG.oneClick, WND.giftMoneyExchange]]) &&
                !MainCommon.CheckItemNumEx(ITEM.giftMoney, GIFT_FLAG_THRESHOLD),
            on: { flags: [FLAG.oneClick], attrs: [ITEM.giftMoney] },
        },
        gift_red1: { shows: () => ui.isBuilt(WND.recharge) && anyDotLit([FLAG.cycleCharge]), on: { flags: [FLAG.cycleCharge] } },
        four_award: {
            wnd: WND.fourTimesRecharge,
            shows: () => FourTimesRechargeMgr.Ins.isShowFlag(),
            tap: () => CfgOpFunc(JUMP.fourTimesRecharge),
            on: activityNews(...FOUR_TIMES_ACTIVITIES),
        },
    };
}
