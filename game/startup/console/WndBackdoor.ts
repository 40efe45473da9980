/*
 * Shows the lines kept by `BackdoorMgr` in one label, with buttons to copy, clear, hide or extend
 * the log. The label is filled from the manager on opening and after clearing; in between, each
 * announced line is appended to its text. While `auto_scroll` is on, every change also starts a
 * delayed scroll to the end.
 */
import { setTimeout, type Event } from '#engine';
import { Ins, Observer } from '#core';
import {
    BackdoorMgr,
    EquipMgr,
    EVT_DIAGNOSTIC_LINE,
    copyTextToClipboard,
    ui,
    UIFlyWndMgr,
    VQConstVal,
    WND,
    WndBase,
    type LogData,
} from '#game';
import type { Backdoor } from '#types';

const LAYOUT_DT = 100;

/** Shows the diagnostic log on the device. */
export class WndBackdoor extends WndBase<Backdoor> {
    static get Ins(): WndBackdoor {
        return Ins(WndBackdoor);
    }
    static wnd = { id: WND.diagnosticLog, skin: 'backdoor' };

    private auto_scroll = true;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('copy_log', this.copyLog);
        this.AddEvt('clear_log', this.clearLog);
        this.AddEvt('toggle_log', () => ui.ShowCtrl(this.curSkin?.log_g, !ui.GetVisible(this.curSkin?.log_g)));
        this.AddEvt('toggle_autoscroll', this.toggleAutoScroll);
        this.AddEvt('equip_star', this.printEquipStar);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_DIAGNOSTIC_LINE, this.onLine);
        this.showLog();
    }

    private showLog(): void {
        ui.SetText(this.curSkin?.log, BackdoorMgr.Ins.getLogStr());
        this.checkScroll();
    }

    private onLine(e: Event): void {
        const label = this.curSkin?.log;
        // The line is formatted at once, since the manager later gives it up with `CacheDelete`.
        // The manager drops its oldest line beyond 100, but the label keeps that text until
        // `showLog` fills it again.
        ui.SetText(label, `${ui.GetText(label)}\n${(e.data as LogData).format()}`);
        this.checkScroll();
    }

    /** The text has its height only with the next layout. */
    private checkScroll(): void {
        if (this.auto_scroll) setTimeout(this.scrollToEnd, this, LAYOUT_DT);
    }

    private scrollToEnd(): void {
        // The skin may be gone by the time the delay is over.
        const view = this.curSkin?.scroll.viewport;
        // Content of 900 in a view of 600 scrolls to 300; content shorter than the view stays at 0
        // instead of going negative.
        if (view) view.scrollV = Math.max(0, view.contentHeight - view.height);
    }

    private copyLog(): void {
        const tell = (text: string) => () => {
            UIFlyWndMgr.Ins.openSuccessTipWindow(text);
        };
        copyTextToClipboard(ui.GetText(this.curSkin?.log), tell(VQConstVal.COPY_SUC), tell(VQConstVal.COPY_FAIL));
    }

    private clearLog(): void {
        BackdoorMgr.Ins.clearLog();
        // Clearing dispatches no event, so the label has to be refilled here.
        this.showLog();
    }

    private toggleAutoScroll(): void {
        this.auto_scroll = !this.auto_scroll;
        this.checkScroll();
    }

    private printEquipStar(): void {
        // The text comes back to this window through the manager's event. `JSON.stringify` returns
        // undefined for an undefined value; the empty text used instead is ignored by `addLog`.
        const print = (value: unknown) => BackdoorMgr.Ins.addLog(JSON.stringify(value, null, 4) ?? '');
        print(EquipMgr.Ins.posEqpNomalStar);
        print(ui.callWndFn(WND.equipmentStars, 'selectedItem'));
    }
}
