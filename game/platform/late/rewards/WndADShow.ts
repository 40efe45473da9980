import { Ins, UIMgr } from '#core';
import { APP_DOWN_GIFTID, MainCommon, PLATFORM_ACTION, s_gift, SDKProxy, ui, WND, WndBase } from '#game';
import type { AppAdvertSkin } from '#types';
import { TEXT } from '#texts';

/** Advertises the app. Its gift comes with the first login there. */
export class WndADShow extends WndBase<AppAdvertSkin> {
    static get Ins(): WndADShow {
        return Ins(WndADShow);
    }
    static wnd = { id: WND.appAdvert, skin: 'AppAdvertSkin', need_black: true };

    readonly giftID = Number(APP_DOWN_GIFTID);

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.appAdvert);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('sure', () => {
            // Some platforms have no download.
            if (!SDKProxy.Ins.TakeAction(PLATFORM_ACTION.downloadApp)) ui.refuse(TEXT.notOpenYet);
            this.SimpleClose();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(this.giftID), this.curSkin, 'item');
    }
}
