import { i32, Observer, reply, str } from '#core';
import {
    APP_DOWN_GIFTID,
    DESKTOP_GIFTID,
    EVT_GIFT_TAKEN,
    MsgDBThread2,
    OnActCodeCheckRet,
    ui,
    UIFlyWndMgr,
    USER_DATA,
    UserDataMgr,
    WND,
    WX_DESKTOP_GIFTID,
} from '#game';
import { TEXT } from '#texts';

/** The code of a gift that the player has already. */
const TAKEN = 46;

export const reply18 = reply([i32, str(200)], (code, gift) => {
    const once =
        gift === DESKTOP_GIFTID || gift === WX_DESKTOP_GIFTID
            ? USER_DATA.hasDesktopGift
            : gift === APP_DOWN_GIFTID
              ? USER_DATA.hasAppGift
              : 0;
    if (code !== 0 && code !== TAKEN) {
        MsgDBThread2.ShowErrCode(code);
    } else if (once) {
        UserDataMgr.Ins.SetData(once, 1);
        Observer.dispatchEvent(EVT_GIFT_TAKEN);
        if (gift === DESKTOP_GIFTID) ui.openFor(WND.giftShow, Number(gift), true);
    } else {
        ui.openFor(WND.channelGiftShow, Number(gift), code === TAKEN);
        if (code === 0) UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.codeGiftMailed);
    }
});

export const reply20 = reply([i32, str(64)], (code, gift) => {
    if (code === TAKEN) ui.openFor(WND.channelGiftShow, Number(gift), true);
    else OnActCodeCheckRet(gift, code === 0);
});
