import { player, textInput } from '#engine';
import { gLoaderCfg, UIBase, withoutHiddenMarks } from '#core';
import { AsyncDataProxy, Config, GetStrLen, PLATFORM_ACTION, SDKProxy, ui, WndNetWait } from '#game';
import { TEXT } from '#texts';

type Callback<T> = ((answer: T) => void) | null;

const SDK_CHECKS_TEXT = 20;
/** What each window has had checked last. */
const newest = new WeakMap<object, object>();

/** A window that has closed no longer wants what it has had checked. */
export function forgetCheck(window: object): void {
    newest.delete(window);
}

/**
 * Checks what a player typed: neither blank, nor too long, nor with words that are not allowed. False when it is refused
 * at once; else the callback gets the verdict, and the player a message when it is no. The answer may take long: a window that
 * has closed, or has another text checked meanwhile, no longer wants it.
 * @param typed the text, or how a window reads it from its field: then the answer counts only if the same still stands there
 * @param max greatest width, in which a Chinese character counts as 2
 */
export function checkInput(
    typed: string | null | undefined | (() => string),
    max: number,
    context: unknown = null,
    callback: Callback<boolean> = null,
): boolean {
    const read = () => withoutHiddenMarks((typeof typed === 'function' ? typed() : typed) ?? ''),
        text = read(),
        check = {},
        { field } = textInput;
    if (context instanceof UIBase) newest.set(context, check);
    if (!checkWidth(text, max)) return false;
    const act = player.touch.later((ok: boolean) => callback?.call(context, ok));
    const onAnswer = (answer: unknown) => {
        // A player who has gone back to a field is about to correct it.
        const stands = read() === text && [null, field].includes(textInput.field);
        if (context instanceof UIBase && (newest.get(context) !== check || !stands)) return;
        const ok = parseInt(String(answer), 10) === 0;
        if (!ok) ui.refuse(answer ? TEXT.inputForbidden : TEXT.inputNotChecked);
        act(ok);
    };
    if (askSDK('isbad', text, onAnswer)) return true;
    if (gLoaderCfg.iswxgame) return askFilter(Config.WFILTER_URL_WX, '', text, onAnswer);
    if (Config.WFILTER_URL) return askFilter(Config.WFILTER_URL, 'isbad', text, onAnswer);
    onAnswer(0);
    return true;
}

/** As `checkInput`, but the callback gets the text with its bad words replaced; nothing when the check failed. */
export function checkInputReplace(
    text: string | null | undefined,
    max: number,
    context: unknown = null,
    callback: Callback<string | null> = null,
): boolean {
    text = withoutHiddenMarks(text ?? '');
    if (!checkWidth(text, max)) return false;
    const onAnswer = (answer: unknown) => {
        if (!answer) ui.refuse(TEXT.inputNotChecked);
        callback?.call(context, answer as string | null);
    };
    if (askSDK('wfilter', text, onAnswer)) return true;
    if (Config.WFILTER_URL) return askFilter(Config.WFILTER_URL, 'wfilter', text, onAnswer);
    onAnswer(text);
    return true;
}

function checkWidth(text: string, max: number): boolean {
    if (!text.trim()) return ui.refuse(TEXT.typeSomething);
    if (GetStrLen(text) > max) return ui.refuse(TEXT.inputTooLong, Math.floor(max / 2));
    return true;
}

function askSDK(act: string, code: string, cb: (answer: unknown) => void): boolean {
    return Config.CUR_SDK_TYPE === SDK_CHECKS_TEXT && !!SDKProxy.Ins.TakeAction(PLATFORM_ACTION.checkText, { code, cb, act });
}

function askFilter(url: string, act: string, text: string, onAnswer: (answer: unknown) => void): boolean {
    const endWait = WndNetWait.Ins.watch();
    return AsyncDataProxy.Ins.SafeReq({
        url,
        act,
        bGet: true,
        isTyped: act === 'wfilter',
        srcInfo: { src: encodeURIComponent(text) },
        cbFunc: answer => {
            endWait();
            onAnswer(answer);
        },
        EChgToIP: Config.WDATA_URL_IP_SET,
    });
}
