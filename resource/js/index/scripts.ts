import { unzipSync } from 'fflate';
import { digestOf } from './digest';

/** The three roads by which script text comes to run, and the archive reader. */
export function installScriptRunners(): void {
    const g = globalThis;
    g.vqDigest = digestOf;

    g.vqExec = (text, forceTag) => {
        if (!text) return text;
        if (!forceTag) {
            // oxlint-disable-next-line no-eval -- running the script is the job; its digest has been checked
            (0, eval)(text);
            return text;
        }
        const script = document.createElement('script');
        script.text = text;
        document.body.append(script);
        script.remove();
        return text;
    };

    g.vqWriteScriptTag = (url, direct, charset, digest) => {
        const script = vqScriptTag(url, digest);
        if (charset) script.charset = charset;
        if (direct) {
            document.write(script.outerHTML);
            return undefined;
        }
        document.body.append(script);
        return script;
    };

    g.vqWriteScriptTagEx = (url, cb, digest) => {
        const script = vqWriteScriptTag(`${url}?t=${Date.now()}`, false, undefined, digest)!;
        const end = (ok: boolean) => {
            script.onload = script.onerror = script.onabort = null;
            cb(ok);
        };
        script.onload = () => end(true);
        script.onerror = script.onabort = () => end(false);
    };

    g.zipUnpack = (data, onText, onFail) => {
        setTimeout(() => {
            let text: string | null;
            try {
                text = firstFile(data instanceof Uint8Array ? data : new Uint8Array(data));
            } catch {
                text = null;
            }
            if (text === null) onFail();
            else onText(text);
        });
        return true;
    };
}

/** Text of the first file in the archive's own order; null when it holds none. */
export function firstFile(archive: Uint8Array): string | null {
    let name: string | undefined;
    const files = unzipSync(archive, {
        filter: file => {
            if (name !== undefined || file.name.endsWith('/')) return false;
            name = file.name;
            return true;
        },
    });
    return name === undefined ? null : new TextDecoder().decode(files[name]);
}
