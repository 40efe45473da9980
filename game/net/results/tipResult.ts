import { ui, UIFlyWndMgr } from '#game';

/** Tells the player how a request ended. */
export function tipResult(ok: boolean, success: number, error: number): void {
    if (ok) UIFlyWndMgr.Ins.openSuccessTipWindow2(success);
    else ui.refuse(error);
}
