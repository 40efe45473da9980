/*
 * Shows the packages of one kind as a row of tabs, with the contents, price, refund and button of
 * the selected one below. The full redraw sorts the ids, makes sure that the selection is among
 * them, and only then calls the methods that look up the selected row. Tab taps, changes of kind,
 * results, flags and level changes all lead to that redraw, while a tick each second renews just
 * the waiting text and the button. One button serves for both buying and collecting, so the
 * package's state decides what a tap sends.
 */
import { HorizontalLayout, type Event } from '#engine';
import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    CfgOpFunc,
    DEPTH,
    EVT_FREE_BUY_BOUGHT,
    EVT_FREE_BUY_COLLECTED,
    Flag,
    FLAG,
    FormatDDHHMM_CN,
    FREE_KIND,
    ITEM,
    JUMP,
    MainCommon,
    ownAttr,
    s_free_package,
    s_gift,
    SerTimeMgr,
    ui,
    VQAttrObserver,
    VQFreeBuyMgr,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import { MsgQOLM } from '#late';
import type { ActivityZeroSkin, ActivityZeroTbl } from '#types';
import { TEXT } from '#texts';

const CELLS = 6;

/**
 * The id must have a row: the `!` only quiets the type check, and callers read fields straight
 * away.
 */
const rowOf = (id: number) => s_free_package.Ins.Query(id)!;
/**
 * Drives the mark on a tab and the one beside the button, though the latter also needs the package
 * to be open.
 */
const isInviting = (id: number) => VQFreeBuyMgr.Ins.CanGet(id) || VQFreeBuyMgr.Ins.ZeroCanBuy(id);

/** When the price comes back, unless it can be collected. */
function refundText(id: number): string {
    const { is_new_type, cd_lev, cd_day } = rowOf(id),
        packages = VQFreeBuyMgr.Ins,
        refund = s_free_package.Ins.GetEmoney(id);
    // An empty string makes the caller drop the line. Packages of the new type name a level and
    // never reach the time texts; the others name a number of days before purchase and the time
    // left after it.
    if (!refund || packages.CanGet(id)) return '';
    if (is_new_type) return ui.text(TEXT.packageRefundAtLevel, cd_lev, refund);
    const left = packages.GetAwardTime(id) - SerTimeMgr.Ins.NowRelSec;
    return packages.HasBuy(id)
        ? ui.text(TEXT.packageRefundIn, FormatDDHHMM_CN(left), refund)
        : ui.text(TEXT.packageRefundAfterDays, cd_day, refund);
}

/** Packages to buy come first: those with an opening day, then by the VIP level that they need. */
function byOffer(a: number, b: number): number {
    // Gives 0 to an unbought package with an opening day, 1 to an unbought one without, and 2 to a
    // bought one.
    const rank = (id: number) => (VQFreeBuyMgr.Ins.HasBuy(id) ? 2 : rowOf(id).svr_days ? 0 : 1);
    // A difference of 0 falls through to the next test. Equal ranks mean that b is bought whenever
    // a is, so testing a is enough. Unbought packages 7 and 5 of the same rank, both needing VIP
    // 3, end up as 5, 7 by id.
    return rank(a) - rank(b) || (VQFreeBuyMgr.Ins.HasBuy(a) ? 0 : rowOf(a).vip_req - rowOf(b).vip_req) || a - b;
}

/** The zero-price packages of one kind. */
export class WndFreeBuy extends WndBase<ActivityZeroSkin> {
    static get Ins(): WndFreeBuy {
        return Ins(WndFreeBuy);
    }
    static wnd = { id: WND.zeroPricePackages, skin: 'Activity_zeroSkin', zVal: DEPTH.freePackages, need_black: true };

    private bType_: number = FREE_KIND.afterTime;
    private curId = 0;

    /** @param kind one of `FREE_KIND` */
    OpenFor(kind: number = FREE_KIND.afterTime): void {
        // Stored before the window opens, so that its first redraw already lists this kind.
        this.bType_ = kind;
        UIMgr.Ins.OpenWindow(WND.zeroPricePackages);
    }

    getCurId(): number {
        return this.curId;
    }

    updSelect(id: number): void {
        // Must be set before the redraw, because the tabs and the details read the selection from
        // here.
        this.curId = id;
        this.OnUpdateUI();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('p1', this.onKind);
        this.AddEvt('get', this.onBuy);
        this.AddEvt('bt_cfg', this.onCfg);
        ui.InitList(this.curSkin?.list, [], FreeBuyTbl, Object.assign(new HorizontalLayout(), { gap: 4 }));
    }

    override OnInit(): void {
        super.OnInit();
        this.every(1000, this.showWait);
        // Both answers share a handler and differ only in the text for a failure.
        this.listen(Observer, EVT_FREE_BUY_BOUGHT, e => this.onResult(e, TEXT.packagePurchaseFailed));
        this.listen(Observer, EVT_FREE_BUY_COLLECTED, e => this.onResult(e, TEXT.packageClaimFailed));
        for (const id of [ATTR.level, ATTR.vipLevel]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.listenFlag(FLAG.freeBuy, this.OnUpdateUI);
        this.curSkin?.AddEffectFront('ret', '0yuangou');
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        const packages = VQFreeBuyMgr.Ins;
        const ids = packages.getShowItems(this.bType_).sort(byOffer);
        // With no package left there is no row to draw, and the steps below need one.
        if (!ids.length) return this.SimpleClose();
        // A selection survives redraws while it is still listed. With ids 4 and 2 in sorted order
        // and 9 selected, the selection moves to 4.
        if (!ids.includes(this.curId)) this.curId = ids[0];
        ui.SetSelectionVal(skin.p1, this.bType_);
        ui.showInLayout(skin.p1, packages.ShowZero);
        ui.showInLayout(skin.p2, packages.ShowNREZero);
        ui.ShowCtrl(skin.flag1, packages.ShowZero && !!Flag.Get(FLAG.freeBuy, FREE_KIND.afterTime));
        ui.ShowCtrl(skin.flag2, packages.ShowNREZero && !!Flag.Get(FLAG.freeBuy, FREE_KIND.atLevel));
        ui.SetListData(skin.list, ids, this.bType_);
        this.onShow(skin);
        this.OnUpdateButton();
        this.showWait();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        // Forgets the package last viewed, so that it isn't carried over to the next opening.
        this.curId = 0;
    }

    private get contents() {
        return s_gift.Ins.QueryImm(rowOf(this.curId).gift_id);
    }

    private onShow(skin: ActivityZeroSkin): void {
        const row = rowOf(this.curId);
        ui.SetImg(skin.zero_return, row.price_img);
        ui.SetImg(skin.zero_change, row.title_img);
        ui.ShowCtrl(skin.bt_cfg, row.is_cfg);
        // Clears the animation of the package shown before, ahead of drawing the new showpiece in
        // the same place.
        UIEffect.DelSeqAni(skin.flame);
        // The first item of the contents is the showpiece; with empty contents, 0 is passed as its
        // type.
        MainCommon.ShowCardModelOrItemImg(this.contents[0]?.itemtype ?? 0, skin.flame, skin.img);
        // The row gives a percentage: 80 becomes a scale of 0.8. Both parts get it, whichever of
        // them shows the item.
        for (const part of [skin.flame, skin.img]) part.scaleX = part.scaleY = row.scale / 100;
        MainCommon.ShowGift(this.contents, CELLS, 'item', skin, false, true);
        // A price of 0 is falsy and gives way to the text for a free package.
        ui.SetText(skin.price, row.emoney || ui.text(TEXT.priceFree));
        ui.SetText(skin.refund, s_free_package.Ins.GetEmoney(row.id));
    }

    /**
     * A closed package outranks the other states. After that, one bought but not yet collectable
     * reads as bought and is disabled. A price of 100 reads as buy until the package can be
     * collected, then as claim; a price of 0 reads as claim from the start.
     */
    private OnUpdateButton(): void {
        const { curId: id, curSkin: skin } = this;
        const packages = VQFreeBuyMgr.Ins;
        const isOpen = packages.IsOpen(id);
        const waits = packages.HasBuy(id) && !packages.CanGet(id);
        const costs = rowOf(id).emoney > 0 && !packages.CanGet(id);
        ui.toggleAbleShow(skin?.get, isOpen && !waits);
        ui.SetBtnText(
            skin?.get,
            ui.text(!isOpen ? TEXT.packageNotOpen : waits ? TEXT.packageBought : costs ? TEXT.buy : TEXT.claimPackage),
        );
        ui.ShowCtrl(skin?.zero_f, isOpen && isInviting(id));
    }

    private showWait(): void {
        // The VIP line goes away once the package is bought. Filtering drops `false` and empty
        // texts, so no stray comma is left when only one line applies.
        const { id, vip_req } = rowOf(this.curId),
            needsVip = vip_req > 0 && !VQFreeBuyMgr.Ins.HasBuy(id),
            lines = [needsVip && ui.text(TEXT.packageNeedsVip, vip_req), refundText(id)];
        ui.SetText(this.curSkin?.zero_day, lines.filter(Boolean).join('，'));
        // The refund may have become due.
        this.OnUpdateButton();
    }

    private onKind(): void {
        this.bType_ = ui.GetSelectionVal(this.curSkin?.p1);
        this.OnUpdateUI();
    }

    private onCfg(): void {
        // Contents may be empty, in which case the tap does nothing.
        const [showpiece] = this.contents;
        if (showpiece) MainCommon.JumpSkin(showpiece.itemtype);
    }

    /**
     * The order of the tests matters. Collecting is tried before the refusal for a bought package,
     * since a bought one whose refund is due passes both tests. The level is required only for
     * collecting, and premium money only for buying.
     */
    private onBuy(): void {
        const { id, vip_req, lev, emoney } = rowOf(this.curId);
        const packages = VQFreeBuyMgr.Ins;
        if (!packages.IsOpen(id)) return;
        if (ownAttr(ATTR.vipLevel) < vip_req) {
            WndConfirm.Ins.openFor(ui.text(TEXT.askRaiseVipForPackage, vip_req), YES_NO, null, () => CfgOpFunc(JUMP.vip));
        } else if (packages.CanGet(id)) {
            if (MainCommon.requireLevel(lev, ui.text(TEXT.packageNeedsLevel, lev))) MsgQOLM.createFreeRecvReq(id).send();
        } else if (packages.HasBuy(id)) ui.refuse(TEXT.packageAlreadyBought);
        else if (MainCommon.requireItems(ITEM.premiumMoney, emoney)) MsgQOLM.createFreeBuyReq(id).send();
    }

    private onResult(e: Event, refusal: number): void {
        // The redraw follows success and failure alike, so the button matches the state after the
        // answer.
        ui.errorEvent(e, refusal);
        this.OnUpdateUI();
    }
}

/** The tab of one package, by its id. */
class FreeBuyTbl extends BaseItemRenderer<ActivityZeroTbl, number> {
    static skin = 'Activity_zero_tbl';

    override OnCreateTbl(): void {
        // The id is read at the tap, so a cell that has been given other data selects what it now
        // shows.
        this.AddEvt('zero_btn', () => WndFreeBuy.Ins.updSelect(this.data));
    }

    override OnDataChg(): void {
        const { zero_btn, buy_flag, zero_flag } = this.parts;
        ui.SetBtnText(zero_btn, rowOf(this.data).desc);
        ui.SetSelected(zero_btn, this.data === WndFreeBuy.Ins.getCurId());
        // The mark stands for the time between buying and collecting.
        ui.ShowCtrl(buy_flag, VQFreeBuyMgr.Ins.HasBuy(this.data) && !VQFreeBuyMgr.Ins.HasGet(this.data));
        ui.ShowCtrl(zero_flag, isInviting(this.data));
    }
}
