import { getTimer } from '#engine';
import { Observer, ShotScreen, UIMgr } from '#core';
import { Config, EVT_ENTER_KEY, SDK_CHANNEL, WND } from '#game';

const KEY = { enter: 13, escape: 27, printScreen: 44 };
/** So many presses in a row, each soon after the one before, open the console. */
const PRESSES = 9;
const SOON = 500;

/** The keys that the game itself listens to. */
export class KeyManage {
    /** The key that went down last, until it is released. */
    private static keyDownLog: number | null = null;
    private static log_ESC_T = 0;
    private static log_ESC_TS = 0;

    static OnKeyDown(e: KeyboardEvent): void {
        const code = codeOf(e);
        if (code === KeyManage.keyDownLog) return;
        KeyManage.keyDownLog = code;
        if (code === KEY.escape) KeyManage.onEscape();
    }

    static OnKeyUp(e: KeyboardEvent): void {
        const code = codeOf(e);
        // A player who types fast still holds the last letter when Enter goes down.
        if (code !== KeyManage.keyDownLog) return;
        KeyManage.keyDownLog = null;
        if (code === KEY.enter) Observer.dispatchEvent(EVT_ENTER_KEY);
        else if (code === KEY.printScreen) ShotScreen(`shotscreen/${Math.floor(Date.now() / 1000)}.png`);
    }

    private static onEscape(): void {
        const now = getTimer(),
            isOpen = UIMgr.Ins.IsWndVisible(WND.commandConsole);
        KeyManage.log_ESC_T = now - KeyManage.log_ESC_TS < SOON ? KeyManage.log_ESC_T + 1 : 0;
        KeyManage.log_ESC_TS = now;
        const opens = Config.CUR_SDK_TYPE === SDK_CHANNEL.trial ? !isOpen : KeyManage.log_ESC_T >= PRESSES;
        if (opens) UIMgr.Ins.OpenWindow(WND.commandConsole);
        else if (isOpen) UIMgr.Ins.CloseWindow(WND.commandConsole);
    }
}

function codeOf(e: KeyboardEvent): number {
    return e.keyCode || e.which || e.charCode;
}
