import { gLoaderCfg } from '#core';

type Answer = (() => void) | null;

/** Through the host's clipboard, else the browser's. */
export function copyTextToClipboard(text: string, onOk: Answer = null, onFail: Answer = null): void {
    const host = gLoaderCfg.miniSDK,
        clipboard = globalThis.navigator?.clipboard;
    if (host?.setClipboardData) host.setClipboardData({ data: text, success: () => onOk?.(), fail: () => onFail?.() });
    else if (clipboard?.writeText)
        clipboard.writeText(text).then(
            () => onOk?.(),
            () => copySelected(text, onOk, onFail),
        );
    else copySelected(text, onOk, onFail);
}

/** Pages without a secure address have no clipboard: what is selected in a field can still be copied. */
function copySelected(text: string, onOk: Answer, onFail: Answer): void {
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
        // The callback below reports the failure.
    }
    (done ? onOk : onFail)?.();
}
