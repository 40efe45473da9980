import { DIGEST } from './digest';

/** The platforms' common script, as its own page sees it. */
interface AllSdk {
    ScriptTagInit(channel: number, app: number): void;
    ScriptTagInitAsync(channel: number, app: number): void;
}

const RETRY_MS = 1000;

/**
 * What a channel page does for the platforms' common script: two tries while the page is parsed, each followed by a look whether the
 * script has come, then further ones without end. The load queue waits meanwhile.
 */
export function installAllSdk(): void {
    const g = globalThis as typeof globalThis & {
        vq_allsdk?: AllSdk;
        IsNewAllSDK?: boolean;
        vqallurl1: string;
        vqallurl2: string;
        vqalldigest: string;
    };
    const init = (how: 'ScriptTagInit' | 'ScriptTagInitAsync') => {
        g.vq_allsdk![how](VQSDKP, VQAPPID);
        g.vqAllSDKState = true;
    };
    const write = (url: string) => {
        vqWriteScriptTag(`${url}?timeStamp=${Math.floor(Date.now() / 10000)}`, true, undefined, g.vqalldigest);
    };
    const retry = () => {
        const again = () => void setTimeout(retry, RETRY_MS);
        vqWriteScriptTagEx(
            g.vqallurl2,
            ok => {
                if (!ok) return again();
                try {
                    init('ScriptTagInitAsync');
                } catch {
                    again();
                }
            },
            g.vqalldigest,
        );
    };
    g.vqAllSdkStep = step => {
        // Nothing could tell whose script it is.
        if (!DIGEST.test(g.vqalldigest)) return;
        if (step === 1) return write(g.vqallurl1);
        if (step === 2) {
            g.IsNewAllSDK = true;
            g.vqAllSDKState = false;
        }
        if (g.vqAllSDKState) return;
        try {
            init('ScriptTagInit');
        } catch {
            if (step === 2) write(g.vqallurl2);
            else retry();
        }
    };
    // The page has been parsed before this script came.
    if (g.vqallurl1) {
        g.IsNewAllSDK = true;
        g.vqAllSdkStep(3);
    }
}
