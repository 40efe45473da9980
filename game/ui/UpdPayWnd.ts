import { UIMgr, WND_INFO, type WND_INFO_DATA } from '#core';
import { Config, WND } from '#game';

const PAY_WINDOWS = [WND.recharge, WND.rechargePackages, WND.firstRecharge];
/** The windows that were taken out of the table. */
const hidden = new Map<number, WND_INFO_DATA>();

/** Offers the windows of the recharge, or takes them away, as the settings say now. */
export function UpdPayWnd(): void {
    for (const id of PAY_WINDOWS) {
        const info = Config.NOT_SHOW_PAY ? WND_INFO[id] : hidden.get(id);
        if (!info) continue;
        if (Config.NOT_SHOW_PAY) {
            // Once the window is out of the table, nothing closes it any more.
            UIMgr.Ins.CloseWindow(id);
            hidden.set(id, info);
        }
        WND_INFO[id] = Config.NOT_SHOW_PAY ? null : info;
    }
}
