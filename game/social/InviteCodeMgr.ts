import { gLoaderCfg, Ins, Observer } from '#core';
import { EVT_INVITER_FOUND, UIFlyWndMgr, VQComStr } from '#game';

type Answer = (() => void) | null;

/** Codes by which players invite others, and the clipboard that carries them. */
export class InviteCodeMgr {
    static get Ins(): InviteCodeMgr {
        return Ins(InviteCodeMgr);
    }

    /** @stub social */
    querySelfCode(): void {}

    /** @stub social */
    getSelfCode(): string {
        return '';
    }

    /** The role that holds the account's invitations; `uid` 0 while it isn't known. @stub social */
    getInviteCache(): { uid: number; gsId: number; uName: string } {
        return { uid: 0, gsId: 0, uName: '' };
    }

    /** @stub social */
    updUserInviterInfo(_code: string): void {
        Observer.dispatchEvent(EVT_INVITER_FOUND);
    }

    /** Copies the words of an invitation, which hold no code yet. @stub social */
    onCopyEx(): void {
        this.copyWithToast(VQComStr.Ins.Get(77181000));
    }

    copyWithToast(text: string): void {
        const toasts = UIFlyWndMgr.Ins;
        this.copyTextToClipboard(
            text,
            () => toasts.openSuccessTipWindow2(38700001),
            () => toasts.openErrorTipWindow2(38700002),
        );
    }

    onCopy(text: string): void {
        this.copyTextToClipboard(text);
    }

    /** Through the host's clipboard, else the browser's. */
    copyTextToClipboard(text: string, onOk: Answer = null, onFail: Answer = null): void {
        const host = gLoaderCfg.miniSDK,
            clipboard = globalThis.navigator?.clipboard;
        if (host?.setClipboardData) host.setClipboardData({ data: text, success: () => onOk?.(), fail: () => onFail?.() });
        else if (clipboard?.writeText)
            clipboard.writeText(text).then(
                () => onOk?.(),
                () => this.fallbackCopyTextToClipboard(text, onOk, onFail),
            );
        else this.fallbackCopyTextToClipboard(text, onOk, onFail);
    }

    /** Pages without a secure address have no clipboard: what is selected in a field can still be copied. */
    private fallbackCopyTextToClipboard(text: string, onOk: Answer, onFail: Answer): void {
        let done = false;
        try {
            const field = document.createElement('textarea');
            field.value = text;
            document.body.append(field);
            field.select();
            field.setSelectionRange(0, text.length);
            done = document.execCommand('copy');
            field.remove();
        } catch {
            // Told below.
        }
        (done ? onOk : onFail)?.();
    }
}
