import { clearTimeout, setTimeout } from '#engine';
import { Ins, MapMgr, RhythmMgr, UIMgr } from '#core';
import { BattleMgr, DEPTH, ui, WND, WndBase } from '#game';
import type { NetWaitSkin } from '#types';
import { TEXT } from '#texts';

/** What the player may be waiting for. */
export enum SLOW {
    server,
    service,
    files,
}

/** What the page's loading panel says during the login. */
export const LOGGING_IN = '开始登录...';
/** Milliseconds: until the player is told, and between two looks at the files. */
const PATIENCE = 3000;
const CHECK_DT = 500;

/** Says that the line is slow, for as long as anything is waited for. */
export class WndNetWait extends WndBase<NetWaitSkin> {
    static get Ins(): WndNetWait {
        return Ins(WndNetWait);
    }
    static wnd = { id: WND.networkWait, skin: 'NetWaitSkin', zVal: DEPTH.networkWait };

    override readonly outlivesLogin = true;
    private readonly awaited = new Set<SLOW>();
    /** Timers of the web services that take long. */
    private readonly lateServices = new Set<number>();
    /** How long a window or the map has waited for its files without a break. */
    private filesMs = 0;
    private lastCheck = 0;

    Init(): boolean {
        return RhythmMgr.Ins.Register(this);
    }

    /** @param isSlow false once it has come, or is no longer wanted */
    tell(what: SLOW, isSlow: boolean): void {
        if (isSlow) this.awaited.add(what);
        else if (!this.awaited.delete(what)) return;
        if (this.awaited.size) UIMgr.Ins.CheckOpen(WND.networkWait);
        else UIMgr.Ins.CloseWindow(WND.networkWait);
        // The page's loading panel hides every window until a new player is on his way, so it shows the message, too.
        globalThis.vqSetLoadingTips?.(this.awaited.size ? ui.text(this.message) : LOGGING_IN);
    }

    /** Somebody taps in vain until a window's files are there. */
    tellFilesAreLate(): void {
        this.filesMs = PATIENCE;
        this.tell(SLOW.files, true);
    }

    /** If only files are late, the phone itself may be slow. */
    private get message(): number {
        return this.awaited.size === 1 && this.awaited.has(SLOW.files) ? TEXT.loadingIsSlow : TEXT.serverIsSlow;
    }

    /** A web service was asked for something: tells the player, should it take long. Call the result when it is over. */
    watch(): () => void {
        const timer = setTimeout(
            () => {
                this.lateServices.add(timer);
                this.tell(SLOW.service, true);
            },
            null,
            PATIENCE,
        );
        return () => {
            clearTimeout(timer);
            this.lateServices.delete(timer);
            if (!this.lateServices.size) this.tell(SLOW.service, false);
        };
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.text, this.message);
    }

    OnUpdate(dt: number): void {
        this.lastCheck += dt;
        if (this.lastCheck < CHECK_DT) return;
        const isWaiting = UIMgr.Ins.awaitsSkin() || MapMgr.Ins.isAwaitingFiles || BattleMgr.Ins.mapEntry.isLoadingMap;
        this.filesMs = isWaiting ? this.filesMs + this.lastCheck : 0;
        this.lastCheck = 0;
        this.tell(SLOW.files, this.filesMs >= PATIENCE);
    }
}
