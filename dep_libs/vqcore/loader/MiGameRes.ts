import { LoadProgressEvent, setTimeout } from '#engine';
import { ResBase, type OnProgress, type ReadAs } from '#core';

/** What a quick-game host offers for code that it delivers itself. */
export interface MiSDK {
    loadSubpackage(options: { name: string; success: () => void; fail: () => void }):
        | {
              onProgressUpdate(call: (progress: { totalBytesWritten?: number; totalBytesExpectedToWrite?: number }) => void): void;
          }
        | undefined;
}

const RETRY_DT = 2000;

/** Asks the host for the sub-package named by the address until it is there. The host runs it by itself. */
export function loadSubpackage(sdk: MiSDK, url: string, onProgress: OnProgress, context?: unknown): Promise<true> {
    const name = url.replace(/^.*\//, '');
    return new Promise(done => {
        const ask = () => {
            const task = sdk.loadSubpackage({ name, success: () => done(true), fail: () => setTimeout(ask, null, RETRY_DT) });
            task?.onProgressUpdate(({ totalBytesWritten: loaded, totalBytesExpectedToWrite: total }) => {
                onProgress?.call(context, loaded && total ? new LoadProgressEvent(loaded, total) : new LoadProgressEvent(0, 1));
            });
        };
        ask();
    });
}

/** For hosts that deliver code as sub-packages and run it themselves. */
export class MiGameRes extends ResBase {
    constructor(private readonly sdk: MiSDK) {
        super();
    }

    override requestCode(url: string, _as: ReadAs, onProgress: OnProgress = null, context?: unknown): Promise<true> {
        return loadSubpackage(this.sdk, url, onProgress, context);
    }
}
