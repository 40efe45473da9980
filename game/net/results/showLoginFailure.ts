import { OK_ONLY, VQComStr, WndConfirm } from '#game';

/** Tells of a failed login. The page's loading panel would hide the dialog. */
export function showLoginFailure(textId: number, onOk?: () => void): void {
    globalThis.removeLoading?.();
    WndConfirm.Ins.openFor(VQComStr.Ins.Get(textId), OK_ONLY, null, onOk);
}
