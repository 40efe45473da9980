import { HttpRequest } from '#engine';
import { Config, ilog } from '#core';

/** Says which build, player and server an error report comes from. */
export const errorLog = {
    getErrInfo: null as (() => Record<string, unknown>) | null,
};

const told = new Set<string>();

/** Writes an error line and tells the error-log service, each text once. Never throws and never tries again. */
export function SendError(text: string, unhandled = false): void {
    ilog.PrintError(text);
    if (told.has(text)) return;
    try {
        const page = globalThis as { vqCheckLogT?: (text: string) => boolean };
        if (page.vqCheckLogT && !page.vqCheckLogT(text)) return;
        told.add(text);
        const record = { ...errorLog.getErrInfo?.(), msg: encodeURIComponent(text) };
        const body = `data=${encodeURIComponent(JSON.stringify(record))}&flag=${encodeURIComponent(Config.LOG_TAG ?? '')}${unhandled ? 'Un' : ''}`;
        const request = new HttpRequest();
        request.open(`${Config.LOG_URL ?? ''}/log/log.php`, 'POST');
        request.setRequestHeader('Content-Type', 'application/x-www-form-urlencoded');
        request.send(body);
    } catch {
        // The line in the console is all that is left of it.
    }
}
