import { LoadProgressEvent, setTimeout } from '#engine';
import { ResBase } from '#core';

/** What a quick-game host offers for code that it delivers itself. */
export interface MiSDK {
    loadSubpackage(options: { name: string; success: () => void; fail: () => void }): {
        onProgressUpdate(call: (progress: { totalBytesWritten?: number; totalBytesExpectedToWrite?: number }) => void): void;
    } | undefined;
}

const RETRY_DT = 2000;

/** For hosts that deliver code as sub-packages and run it themselves. */
export class MiGameRes extends ResBase {
    constructor(private readonly sdk: MiSDK) {
        super();
    }

    /** Asks until the sub-package named by the address is there. */
    requestCode(url: string, _type: string, onProgress: ((e: LoadProgressEvent) => void) | null, context?: unknown): Promise<true> {
        const name = url.replace(/^.*\//, '');
        return new Promise(done => {
            const ask = () => {
                const task = this.sdk.loadSubpackage({ name, success: () => done(true), fail: () => setTimeout(ask, null, RETRY_DT) });
                task?.onProgressUpdate(({ totalBytesWritten: loaded, totalBytesExpectedToWrite: total }) => {
                    onProgress?.call(context, loaded && total ? new LoadProgressEvent(loaded, total) : new LoadProgressEvent(0, 1));
                });
            };
            ask();
        });
    }
}
