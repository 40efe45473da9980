import { Event } from '#engine';
import type { WND_REG } from '#core';
import {
    ARTIFACT_SHOP_TAB,
    BaseItemRenderer,
    CfgOpFunc,
    clockText,
    DEPTH,
    JUMP,
    MainCommon,
    NAV_PAGE,
    RING_TASK_TAB,
    SENIOR_TEAM_OPN_DAY,
    SENIOR_TEAM_OPN_LEV,
    SerTimeMgr,
    shopCurrencyOf,
    shopLookOf,
    SPLIT_PAGE,
    TEAM_TAB,
    ui,
    WND,
    WndBase,
    WndNavMgr,
} from '#game';
import type { ShopHeadSkin, ShopTabSkin } from '#types';
import { TEXT } from '#texts';

export const SHOP_WND = { zVal: DEPTH.shop, need_black: true } satisfies Partial<WND_REG>;
export const SHOP_TICK_MS = 500;

/** A window with the shopkeeper's heading: what she says, a value or countdown below it, and the currency. */
export class WndShopBase<S extends { head: ShopHeadSkin }> extends WndBase<S> {
    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.curSkin?.head.typeTxt, this.OnLink, this, Event.LINK);
    }

    protected showHead(type: number, note = shopLookOf(type).note, currency = shopCurrencyOf(type)): void {
        const head = this.curSkin?.head;
        head?.purse.show(currency);
        ui.SetTextFlow(head?.typeTxt, ui.text(note));
    }

    /** An empty text takes no room. */
    protected showValue(text: string | number): void {
        ui.showInLayout(this.curSkin?.head.times, text !== '');
        ui.SetText(this.curSkin?.head.times, text);
    }

    /** @param end server time in seconds */
    protected showCountdown(end: number): void {
        this.showValue(clockText(end - SerTimeMgr.Ins.NowRelSec));
    }

    /** Goes on to another full window, which would open behind this one. */
    protected leaveFor(open: () => void): void {
        this.SimpleClose();
        open();
    }

    OnLink(e: Event): void {
        switch (String(e.data).split('_')[0]) {
            case 'jump':
                // The daily tasks pay this currency long before the ring tasks open.
                return this.leaveFor(() =>
                    WndNavMgr.Ins.checkOpenLev(NAV_PAGE.ringTasks, RING_TASK_TAB.seniorCopies)
                        ? ui.openFor(WND.lowNavigation, NAV_PAGE.ringTasks, RING_TASK_TAB.seniorCopies)
                        : CfgOpFunc(JUMP.dailyTasks),
                );
            case 'skin':
                return ui.openFor(WND.splitting, SPLIT_PAGE.looks);
            case 'soul':
                return ui.openFor(WND.splitting, SPLIT_PAGE.godChips);
            case 'chips':
                return this.leaveFor(() => ui.openFor(WND.artifactShop, ARTIFACT_SHOP_TAB.chips));
            case 'team':
                if (
                    MainCommon.requireLevel(SENIOR_TEAM_OPN_LEV, ui.text(TEXT.needsLevel, SENIOR_TEAM_OPN_LEV)) &&
                    MainCommon.requireOpen(1, SENIOR_TEAM_OPN_DAY)
                )
                    this.leaveFor(() => ui.openFor(WND.teamHub, TEAM_TAB.senior));
        }
    }
}

export interface ShopTab {
    label: string;
    icon?: string;
    isChosen: boolean;
    isLocked?: boolean;
    choose: () => void;
}

/** A tab in a list: a level band, a kind of look, a shop. */
export class ShopTabTbl extends BaseItemRenderer<ShopTabSkin, ShopTab> {
    static skin = 'ShopTabSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => this.data.isLocked || this.data.choose());
    }

    override OnDataChg(): void {
        const { face, picture, caption, lock } = this.parts,
            { label, icon = '', isChosen, isLocked = false } = this.data;
        ui.SetImg(face, isChosen ? 'tab_on_png' : 'tab_off_png');
        ui.SetImg(picture, icon);
        ui.showInLayout(picture, !!icon);
        ui.SetTextByFlag(caption, label, isChosen, 0x6b3208, isLocked ? 0x8d83b8 : 0xd8cdf0);
        ui.ShowCtrl(lock, isLocked);
    }
}
