import { gLoaderCfg, Ins, Observer, UIMgr } from '#core';
import {
    ACTIVITY,
    BsnsSerInfoMgr,
    claimGoal,
    DEPTH,
    EVT_ACHIEVE_PROGRESS,
    EVT_SHARE_BRAND,
    Flag,
    FLAG,
    KestrumShareMgr,
    MainCommon,
    partN,
    s_achieve,
    SHARE_CATEGORY,
    ui,
    WND,
    WndBase,
} from '#game';
import { WndSharePageBase } from '#late';
import type { BrandGiftPageSkin, BrandGiftSkin, BrandShareHubSkin } from '#types';
import { TEXT } from '#texts';

const TAB = { share: 1, invite: 2, gift: 3 };
const PAGES = [WND.brandSharePage, WND.brandInvitePage, WND.brandGiftPage];
const claimGift = () => claimGoal(KestrumShareMgr.Ins.waitingGift, { bag: false });

/** The share brand's event. Below its full level only the gifts are offered. */
export class WndKestrumShareMain extends WndBase<BrandShareHubSkin> {
    static get Ins(): WndKestrumShareMain {
        return Ins(WndKestrumShareMain);
    }
    static wnd = { id: WND.brandShareHub, skin: 'BrandShareHubSkin', zVal: DEPTH.shareHub, need_black: true };

    private _tab = TAB.gift;

    openFor(tab?: number): void {
        const mgr = KestrumShareMgr.Ins;
        if (!mgr.canShowEntry()) return;
        this._tab = tab ?? (mgr.canShowEntry(true) ? TAB.share : TAB.gift);
        UIMgr.Ins.OpenWindow(WND.brandShareHub);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bth1', () => {
            this._tab = ui.GetSelectionVal(this.curSkin?.bth1);
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        BsnsSerInfoMgr.Ins.CheckInit(ACTIVITY.invitation);
        this.listen(Observer, EVT_SHARE_BRAND, this.OnUpdateUI);
        for (const tab of Object.values(TAB))
            this.bindDot(partN(this.curSkin, 'bth', tab)?.flag, FLAG.kestrumShare, () => Flag.Get(FLAG.kestrumShare, tab));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            page = PAGES[this._tab - 1];
        if (!skin) return;
        ui.SetSelectionVal(skin.bth1, this._tab);
        for (const button of [skin.bth1, skin.bth2]) ui.showInLayout(button, KestrumShareMgr.Ins.canShowEntry(true));
        for (const id of PAGES) if (id !== page) UIMgr.Ins.CloseWindow(id);
        UIMgr.Ins.CheckOpen(page);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
    }
}

/** One gift for each accepted invitation. */
export class WndKestrumShare3 extends WndSharePageBase<BrandGiftPageSkin> {
    static get Ins(): WndKestrumShare3 {
        return Ins(WndKestrumShare3);
    }
    static wnd = { id: WND.brandGiftPage, skin: 'BrandGiftPageSkin' };

    protected override hub: number = WND.brandShareHub;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('get', claimGift);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.friendEnvelopeRulesTitle, TEXT.friendEnvelopeRules));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            mgr = KestrumShareMgr.Ins;
        ui.ShowCtrl(skin?.honbao, mgr.hasGift2Get());
        ui.ShowCtrl(skin?.nohonbao, !mgr.hasGift2Get());
        ui.SetEnable(skin?.get, mgr.hasGift2Get());
        ui.SetStr(skin?.count, TEXT.envelopesOpened, mgr.hasGotGiftNum(), mgr.canGetGiftNumTotal());
        MainCommon.ShowGiftAuto(s_achieve.Ins.GetOneShowItem(SHARE_CATEGORY.brandGifts)?.GiftArr, skin, 'item');
        this.UpdOpenDataContext(mgr.hasGift2Get());
    }

    /** Inside the host, the friend who brought a waiting gift shows on it. */
    private UpdOpenDataContext(shows: boolean): void {
        const image = this.curSkin?.role_icon0;
        if (!image || !gLoaderCfg.iswxgame) return;
        ui.ShowCtrl(image, shows);
        if (shows)
            return this.updOpenDataImg(image, 'share_gift', { key: { idx: KestrumShareMgr.Ins.getCurrentGiftIdx(), circle: false } });
        this.postMessage({ command: 'type', key: 'share_gift' });
        this.postMessage({ command: 'close' });
    }
}

/** Pops up the next gift. */
export class WndKestrumShareGift extends WndBase<BrandGiftSkin> {
    static get Ins(): WndKestrumShareGift {
        return Ins(WndKestrumShareGift);
    }
    static wnd = { id: WND.brandNextGift, skin: 'BrandGiftSkin', zVal: DEPTH.shareGift, need_black: true, noEntrance: true };

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.brandNextGift);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('get', () => claimGift() && this.SimpleClose());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const gift = KestrumShareMgr.Ins.waitingGift;
        ui.PlayTweenG(this.curSkin?.open1);
        MainCommon.ShowGiftAuto(gift?.GiftArr, this.curSkin, 'item');
        ui.SetEnable(this.curSkin?.get, !!gift);
    }
}
