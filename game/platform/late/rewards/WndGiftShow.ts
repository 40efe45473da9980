import { Ins, UIMgr } from '#core';
import {
    ATTR,
    DESKTOP_GIFTID,
    MainCommon,
    MsgDBThread2,
    ownAttr,
    PLATFORM_ACTION,
    s_gift,
    SDKProxy,
    ui,
    USER_DATA,
    UserDataMgr,
    WND,
    WndBase,
    WX_DESKTOP_GIFTID,
} from '#game';
import type { CollectGameSkin, GiftShowSkin } from '#types';
import { TEXT } from '#texts';

/** Puts the game on the desktop, and asks for the gift by its code. */
function addToDesktop(code: string): void {
    SDKProxy.Ins.TakeAction(PLATFORM_ACTION.addToDesktop);
    MsgDBThread2.CreateACTIVEGIFTCODE_EX_REQ(ownAttr(ATTR.id), code).send();
}

/** What the desktop gift or the gift of a code holds. */
export class WndGiftShow extends WndBase<GiftShowSkin> {
    static get Ins(): WndGiftShow {
        return Ins(WndGiftShow);
    }
    static wnd = { id: WND.giftShow, skin: 'GiftShowSkin', need_black: true };

    private giftID = 0;
    private hasGet = false;

    private get isDesktopGift(): boolean {
        return this.giftID === Number(DESKTOP_GIFTID);
    }

    openFor(gift: number, received = false): void {
        this.giftID = gift;
        this.hasGet = received;
        UIMgr.Ins.CheckOpen(WND.giftShow);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('sure', this.OnBtnFunc);
    }

    private OnBtnFunc(): void {
        if (this.isDesktopGift && !this.hasGet) addToDesktop(DESKTOP_GIFTID);
        this.SimpleClose();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, isDesktopGift, hasGet } = this;
        if (!skin) return;
        skin.frame.title = ui.text(isDesktopGift ? TEXT.desktopGift : TEXT.packageTitle);
        ui.SetImg(skin.banner, isDesktopGift ? 'desktop_banner_png' : 'envelope_banner_png');
        ui.SetTextFlow(
            skin.desc1,
            isDesktopGift
                ? ui.text(hasGet ? TEXT.desktopGiftClaimed : TEXT.desktopGiftContents)
                : ui.text(hasGet ? TEXT.packageClaimed : TEXT.packageContents),
        );
        ui.ShowCtrl(skin.tips, !isDesktopGift);
        ui.SetBtnText(skin.sure, ui.text(isDesktopGift && !hasGet ? TEXT.addToDesktop : TEXT.ok));
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(this.giftID), skin, 'item');
    }
}

/** The gift for adding the game to the favourites of a mini-program. */
export class WndCollectGame extends WndBase<CollectGameSkin> {
    static get Ins(): WndCollectGame {
        return Ins(WndCollectGame);
    }
    static wnd = { id: WND.collectGame, skin: 'CollectGameSkin', need_black: true };

    canShow(): boolean {
        return SDKProxy.Ins.NeedShowCollect() && UserDataMgr.Ins.GetData(USER_DATA.hasDesktopGift) !== 1;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(Number(WX_DESKTOP_GIFTID)), this.curSkin, 'item');
        this.AddEvt('sure', () => {
            addToDesktop(WX_DESKTOP_GIFTID);
            this.SimpleClose();
        });
    }
}
