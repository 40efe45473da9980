import { clearTimeout, Ease, resources, setTimeout, Tween, type TouchEvent } from '#engine';
import { EFFECT_POS, Observer, TapMeaning, UIEffect, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CARD_KIND,
    compareAwards,
    DRAW,
    DRAW_POINTS,
    drawAgainOf,
    EVT_AWARD_WINDOW_CLOSED,
    EVT_RECRUIT_SHOW_CLOSED,
    EVT_RECRUIT_SHOW_SKIPPED,
    EVT_RELOGIN,
    FormatArray,
    gainEntries,
    IconInfoMgr,
    IsActivationCard,
    IsFragment,
    ITEM,
    LotteryItemMgr,
    MainCommon,
    RECRUIT_DRAWS,
    s_card,
    s_item_type,
    SoundMgr,
    SWAP_SETTLE_CFG,
    TMBoxMgr,
    ui,
    VQComAttrMgr,
    VQUserCardInfoMgr,
    WND,
    WndBase,
    WndBlack,
    type DrawAgain,
    type Gains,
    type ShownItem,
} from '#game';
import type { SettleSwapSkin, SettleSwapTblSkin } from '#types';
import { TEXT } from '#texts';

/** A place in the window: its item, once it is revealed. */
interface Prize extends ShownItem {
    isRevealed: boolean;
    /** The effect that plays when the row draws this prize next. */
    pending?: 'appear' | 'turn';
}

/** The places of a row. */
export const PRIZE_PLACES = [0, 1, 2, 3, 4] as const;
const ROW_HEIGHT = 140,
    ROW_GAP = 10,
    MAX_ROWS_IN_SIGHT = 4;
/** The height of the list; more rows scroll. */
export const prizesHeight = (rows: number): number => Math.max(1, Math.min(rows, MAX_ROWS_IN_SIGHT)) * (ROW_HEIGHT + ROW_GAP) - ROW_GAP;
/** Time in ms from one item to the next. */
const APPEAR_TIME = 140;
const AUTO_CLOSE_SECONDS = 5;

const sortItem = (a: ShownItem, b: ShownItem) => compareAwards(a.itemType, b.itemType);

/** Reveals what a draw or an award has brought, one item after the other. */
export class WndSwapSettleBase extends WndBase<SettleSwapSkin> {
    override readonly outlivesLogin = true;
    private lotteryType: number = DRAW.grant;
    private showText = false;
    private isTreasureMap = false;
    private isAutoClose = false;
    private isPlayEffect = false;
    private prizes: Prize[] = [];
    private showArr: Prize[][] = [];
    /** God mercenaries that are still to be presented before the window opens; null while nothing waits. */
    private showHeroAnis: number[] | null = null;
    /** The one thing that happens next: a step of the reveal or of the countdown. */
    private timer = 0;

    constructor() {
        super();
        Observer.addEventListener(EVT_RECRUIT_SHOW_CLOSED, this.onGmRecruitShowComplete, this);
        Observer.addEventListener(EVT_RECRUIT_SHOW_SKIPPED, this.skipAllAni, this);
        Observer.addEventListener(EVT_RELOGIN, () => (this.showHeroAnis = null));
    }

    /** @param kind one of `DRAW` @param _method the gain group's; it has chosen the window */
    openFor(gains: Gains | null, kind = 0, _method = 0, showText = false, isTreasureMap = false, autoClose = true): void {
        const items = gainEntries(gains ?? {}).map(([itemType, item_data]) => ({ itemType, item_data }));
        this.pretreatArr(items, kind, showText, isTreasureMap, autoClose);
    }

    openForArr(list: readonly (ShownItem | { itemtype: number; item_data: number })[], kind = 0, _method = 0, showText = false): void {
        const items = list.map(it => ({ itemType: 'itemType' in it ? it.itemType : it.itemtype, item_data: it.item_data }));
        this.pretreatArr(items, kind, showText, false, kind !== DRAW.altar);
    }

    /** The next opening plays an effect. */
    SetIsPlayEffect(on: boolean): void {
        this.isPlayEffect = on;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('award', this.onClose);
        this.AddEvt('call', this.onLottery);
        ui.InitList(this.curSkin?.single, [], ItemTblBase);
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
        this.setEnableClose(false);
        this.every(SWAP_SETTLE_CFG.time_for_manual_close, () => this.setEnableClose(true));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        const again = drawAgainOf(this.lotteryType);
        skin.single.height = prizesHeight(this.showArr.length);
        ui.SetListData(skin.single, [...this.showArr], this.showArr);
        ui.showInLayout(skin.text, this.showText);
        ui.showInLayout(skin.call, !!again);
        if (again) ui.SetBtnText(skin.call, ui.text(again.textId, again.count));
        this.showCloseText(AUTO_CLOSE_SECONDS);
        this.showCost(skin, again);
        this.PlayEffect(skin);
        if (!this.timer) this.after(APPEAR_TIME, this.revealNext);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.stopTimer();
        this.isPlayEffect = false;
        this.setEnableClose(true);
        ui.ClearListData(this.curSkin?.single);
        // The next draw may be under way already.
        if (!this.showHeroAnis) LotteryItemMgr.Ins.clearCache();
    }

    override OnClosed(): void {
        super.OnClosed();
        Observer.dispatchEvent(EVT_AWARD_WINDOW_CLOSED);
    }

    override OnUnseen(): void {
        this.OnClosed();
    }

    /** An award with nothing to show leaves the window as it is. */
    private pretreatArr(all: ShownItem[], kind: number, showText: boolean, isTreasureMap: boolean, autoClose: boolean): void {
        const items = all.filter(it => it.item_data > 0 && !DRAW_POINTS.includes(it.itemType) && s_item_type.Ins.Query(it.itemType));
        LotteryItemMgr.Ins.replaceCardDecompose(items);
        if (!items.length) return;
        const isFestival = kind === DRAW.festival || kind === DRAW.festivalAtOnce,
            isLast = (it: ShownItem) => Number(isFestival && it.itemType === ITEM.festivalPoints);
        this.stopTimer();
        this.lotteryType = kind;
        this.showText = showText;
        this.isTreasureMap = isTreasureMap;
        this.isAutoClose = autoClose && kind === DRAW.grant;
        this.prizes = items.sort((a, b) => isLast(a) - isLast(b) || sortItem(a, b)).map(it => ({ ...it, isRevealed: false }));
        // Each icon is a file of its own, and should be there when its turn comes.
        for (const { itemType } of items) {
            const icon = IconInfoMgr.Ins.QueryItem(itemType, false);
            if (icon) void resources.load(icon);
        }
        this.showArr = FormatArray(this.prizes, PRIZE_PLACES.length) ?? [];
        this.showHeroAnis = this.willSkipHeroAni
            ? []
            : items
                  .filter(it => s_card.Ins.GetAcivateType(it.itemType) === CARD_KIND.godMercenary)
                  .map(it => s_card.Ins.GetAcivateCard(it.itemType));
        this.checkShowHeroAnis(true);
    }

    // The shows of god mercenaries

    /** The player has switched these shows off, or their windows are not loaded yet. */
    private get willSkipHeroAni(): boolean {
        return !ui.isBuilt(WND.recruitShow) || ui.callInsFn('WndGMRecruit', 'checkShow') === false;
    }

    private checkShowHeroAnis(isFirst = false): void {
        if (!this.showHeroAnis) return;
        const card = this.showHeroAnis.shift(),
            present = () => ui.openFor(WND.recruitShow, card!);
        if (card) return isFirst ? ui.openFor(WND.recruitLeadIn, present) : present();
        this.showHeroAnis = null;
        // A card whose show was skipped isn't new at the next draw either.
        for (const it of this.prizes) VQUserCardInfoMgr.Ins.addActCardData(s_card.Ins.GetAcivateCard(it.itemType));
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    private onGmRecruitShowComplete(): void {
        this.checkShowHeroAnis();
    }

    private skipAllAni(): void {
        this.showHeroAnis?.splice(0);
        this.checkShowHeroAnis();
    }

    // The reveal

    private after(ms: number, step: () => void): void {
        this.timer = setTimeout(step, this, ms);
    }

    private stopTimer(): void {
        clearTimeout(this.timer);
        this.timer = 0;
    }

    private revealNext(): void {
        const prize = this.prizes.find(it => !it.isRevealed);
        if (!prize) return this.onRevealed();
        prize.isRevealed = true;
        this.play(prize, 'appear');
        if (RECRUIT_DRAWS.includes(this.lotteryType) || this.lotteryType === DRAW.altar) SoundMgr.Ins.playEffect('chouka_mp3');
        const real = LotteryItemMgr.Ins.CheckReal(prize);
        if (real && IsFragment(real.itemType)) this.playFragmentAni(prize, real);
        else this.after(APPEAR_TIME, this.revealNext);
    }

    /** A card that the player owns already turns into its chips. */
    private playFragmentAni(prize: Prize, chips: ShownItem): void {
        const { delay_of_frag_ani: glowAt, delay_of_frag_transform: turnAt, duration_of_frag_ani: endAt } = SWAP_SETTLE_CFG;
        this.after(APPEAR_TIME + glowAt, () => {
            this.play(prize, 'turn');
            this.after(turnAt - glowAt, () => {
                this.play(Object.assign(prize, chips), 'appear');
                this.after(endAt - turnAt, this.revealNext);
            });
        });
    }

    private play(prize: Prize, what: Prize['pending']): void {
        const row = Math.floor(this.prizes.indexOf(prize) / PRIZE_PLACES.length);
        prize.pending = what;
        if (row >= MAX_ROWS_IN_SIGHT) ui.ScrollListTo(this.curSkin?.single, row - MAX_ROWS_IN_SIGHT + 1);
        ui.ListItemUpd(this.curSkin?.single, row);
    }

    private onRevealed(): void {
        LotteryItemMgr.Ins.CleareHasShow(this.lotteryType);
        this.setEnableClose(true);
        if (this.isAutoClose) this.countDown(AUTO_CLOSE_SECONDS);
    }

    private countDown(seconds: number): void {
        if (!seconds) {
            this.onClose();
            return ui.dropLateTap();
        }
        this.showCloseText(seconds);
        // Under a message, or the tip of something that it has brought, nobody sees what came.
        this.after(1000, () => this.countDown(UIMgr.Ins.frontPopUp === this.wndId ? seconds - 1 : seconds));
    }

    // Around the prizes

    private showCloseText(seconds: number): void {
        const canDigAgain = this.isTreasureMap && VQComAttrMgr.Ins.HasItem(TMBoxMgr.Ins.itemType);
        if (!this.isAutoClose) ui.SetBtnText(this.curSkin?.award, ui.text(TEXT.confirmAward));
        else
            ui.SetBtnText(
                this.curSkin?.award,
                canDigAgain ? ui.text(TEXT.huntTreasureAgainIn, seconds) : ui.text(TEXT.confirmAwardIn, seconds),
            );
    }

    private showCost(skin: SettleSwapSkin, again?: DrawAgain): void {
        const [type, count] = again?.cost ?? [0, 0];
        ui.showInLayout(skin.cost_g1, !!type);
        if (!type) return;
        ui.SetImgEx(skin.cost1, type);
        ui.SetTextByFlag(skin.cost_num1, count, count <= VQComAttrMgr.Ins.QueryAmount(type), 0xffffff, 0xff8a70);
        ui.showInLayout(skin.zhekou, !!again?.isCheaper);
    }

    private PlayEffect(skin: SettleSwapSkin): void {
        if (this.isPlayEffect) UIEffect.AddEffectFront(skin.ani, 'choujiang', EFFECT_POS.center, 1);
        this.isPlayEffect = false;
    }

    /** Whether a tap on the mask closes the window. */
    private setEnableClose(on: boolean): void {
        WndBlack.Ins.enableClose(this.wndId, on);
    }

    private onClose(): void {
        if (this.isTreasureMap) ui.callWndFn(WND.treasureMap, 'onSelectItem');
        this.SimpleClose();
    }

    private onLottery(): void {
        drawAgainOf(this.lotteryType)?.draw();
        if (!TapMeaning.Ins.refusal) this.SimpleClose();
    }
}

/** A row of prizes. */
class ItemTblBase extends BaseItemRenderer<SettleSwapTblSkin, Prize[]> {
    static skin = 'Settle_swap_tblSkin';

    /** What each place shows, so that its effect isn't begun again with every neighbour. */
    private readonly shown: Prize[] = [];

    override OnCreateTbl(): void {
        for (const n of PRIZE_PLACES) this.AddEvtObj(this.parts[`item${n}`].goos_icon, (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnDataChg(): void {
        for (const n of PRIZE_PLACES) {
            const slot = this.parts[`item${n}`],
                prize: Prize | undefined = this.data[n],
                type = prize?.isRevealed ? prize.itemType : 0;
            // A single row is only as long as it needs to be.
            ui.showInLayout(this.parts[`place${n}`], !!prize || this.itemIndex > 0);
            ui.ShowCtrl(slot, !!type);
            if (!type) continue;
            if (prize.pending === 'turn') UIEffect.AddEffectFront(slot.goos_icon, 'ui_suipian', EFFECT_POS.center, 1);
            else if (prize.pending || this.shown[n] !== prize) this.setItem(slot, prize);
            if (prize.pending === 'appear')
                Tween.get(slot, { override: true }).set({ scaleX: 0.2, scaleY: 0.2 }).to({ scaleX: 1, scaleY: 1 }, 260, Ease.backOut(1.7));
            this.shown[n] = prize;
            prize.pending = undefined;
        }
    }

    private setItem(slot: SettleSwapTblSkin['item0'], { itemType, item_data }: Prize): void {
        // The card that turns would hide its chips.
        UIEffect.DelSeqAni(slot.goos_icon, 'ui_suipian');
        MainCommon.SetItemNameById(slot, itemType, item_data, { effect: true });
        if (IsActivationCard(itemType)) MainCommon.SetItemEffect(slot.goos_icon, 0, 'ui_kapai');
    }
}
