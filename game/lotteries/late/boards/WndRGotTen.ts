import { Ease, Tween, type TouchEvent } from '#engine';
import { EFFECT_POS, Ins, UIEffect, UIMgr } from '#core';
import {
    BaseItemRenderer,
    compareAwards,
    DEPTH,
    DRAW_POINTS,
    FormatArray,
    MainCommon,
    PRIZE_PLACES,
    prizesHeight,
    ui,
    WND,
    WndBase,
} from '#game';
import type { SettleSwapSkin, SettleSwapTblSkin } from '#types';
import { TEXT } from '#texts';

type WonItem = { item_data: number } & ({ itemType: number } | { itemtype: number });
interface Row {
    items: readonly (readonly [type: number, count: number])[];
    /** The row has been revealed, and isn't again when the list draws it anew. */
    isShown: boolean;
}

const REVEAL_MS = 300;
const CLOSE_SECONDS = 5;

/** A list of won items, revealed row by row; it closes by itself. */
export class WndRGotTen extends WndBase<SettleSwapSkin> {
    static get Ins(): WndRGotTen {
        return Ins(WndRGotTen);
    }
    static wnd = { id: WND.tenDrawResult, skin: 'Settle_swapSkin', zVal: DEPTH.award, need_black: true };

    private rows: Row[] = [];
    private shownRows = 0;
    private wait = 0;
    private isPlayEffect = false;

    /** The next opening plays an effect. */
    SetIsPlayEffect(on: boolean): void {
        this.isPlayEffect = on;
    }

    /** Opens with the items that can be shown, if there are any. @param isSorted the best first, else in their order */
    CheckOpen(list: readonly WonItem[] | null | undefined, isSorted = false): void {
        const items = (list ?? [])
            .map(it => ['itemType' in it ? it.itemType : it.itemtype, it.item_data] as const)
            .filter(([type, count]) => count > 0 && !DRAW_POINTS.includes(type));
        if (!items.length) return;
        if (isSorted) items.sort(([a], [b]) => compareAwards(a, b));
        this.rows = (FormatArray(items, PRIZE_PLACES.length) ?? []).map(row => ({ items: row, isShown: false }));
        UIMgr.Ins.OpenWindow(WND.tenDrawResult);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('award', this.SimpleClose);
        ui.InitList(this.curSkin?.single, [], RowTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
        this.every(REVEAL_MS, this.showNextRow);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        for (const part of [skin.text, skin.call, skin.cost_g1]) ui.showInLayout(part, false);
        skin.single.height = prizesHeight(this.rows.length);
        this.shownRows = 1;
        this.wait = 0;
        ui.SetListData(skin.single, this.rows.slice(0, 1), this.rows);
        this.showSeconds(CLOSE_SECONDS);
        if (this.isPlayEffect) UIEffect.AddEffectFront(skin.ani, 'choujiang', EFFECT_POS.center, 1);
        this.isPlayEffect = false;
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.rows = [];
        this.isPlayEffect = false;
        ui.ClearListData(this.curSkin?.single);
    }

    /** After the last row the seconds run down. */
    private showNextRow(): void {
        const list = this.curSkin?.single;
        if (this.shownRows < this.rows.length) {
            ui.SetListData(list, this.rows.slice(0, ++this.shownRows));
            return ui.ScrollListTo(list, this.shownRows - 1);
        }
        const left = CLOSE_SECONDS - Math.floor((++this.wait * REVEAL_MS) / 1000);
        if (left > 0) return this.showSeconds(left);
        this.SimpleClose();
        ui.dropLateTap();
    }

    private showSeconds(left: number): void {
        ui.SetBtnText(this.curSkin?.award, ui.text(TEXT.confirmAwardIn, left));
    }
}

class RowTbl extends BaseItemRenderer<SettleSwapTblSkin, Row> {
    static skin = 'Settle_swap_tblSkin';

    override OnCreateTbl(): void {
        for (const n of PRIZE_PLACES) this.AddEvtObj(this.parts[`item${n}`].goos_icon, (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnDataChg(): void {
        const { items, isShown } = this.data;
        for (const n of PRIZE_PLACES) {
            const slot = this.parts[`item${n}`],
                item = items[n];
            ui.ShowCtrl(slot, !!item);
            if (!item) continue;
            MainCommon.SetItemNameById(slot, ...item, { effect: true });
            if (isShown) continue;
            Tween.get(slot, { override: true })
                .set({ scaleX: 0.2, scaleY: 0.2, alpha: 0 })
                .wait(n * 40)
                .to({ scaleX: 1, scaleY: 1, alpha: 1 }, 200, Ease.backOut(1.7));
        }
        this.data.isShown = true;
    }
}
