import { readFileSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { dirname } from 'node:path';
import { WND } from '#game';
import { READABLE, type Step } from '../../build/anew';
import { SCRIPTS, type Script } from '../../build/bundle';
import { MADE } from '../../build/deliver';
import { writePage } from '../../build/main';
import { pageHtml, pageScript, type PageSettings } from '../../build/page';
import { serveFile, serveText } from './files';

/** The steps of a build, each with its end. */
export type Steps = Map<Step, Promise<void>>;

const pages = new Set<ServerResponse>();
let running: Steps = new Map();
/** Other pages have yet to get the changed scripts. */
let isStale = false;
/** A page that was served before it has to load again. */
let began = 0;
/** What is wrong with the sources, as a page hears it. */
let fault = '';
const CHANGED = 'data: changed\n\n';

/** Lets the open pages load again while the build runs. Files that it leaves as they are come at once. */
export function loadAgain(steps: Steps): void {
    running = steps;
    isStale = true;
    began = Date.now();
    fault = '';
    tell(CHANGED);
    Promise.all(steps.values()).catch((e: Error) => tell((fault = `event: fault\ndata: ${JSON.stringify(e.message)}\n\n`)));
}

function tell(event: string): void {
    for (const page of pages) page.write(event);
}

/** What the development mode asks for by these names. The game's own scripts come without archives, as soon as they are built. */
const FILES: Record<string, () => Promise<string> | string> = {
    '/': async () => {
        const events = `/watch/${began}`;
        await isDone('page');
        const [index] = JSON.parse(readFileSync('page/pages.json', 'utf8')) as PageSettings[],
            closing = `<script>(${reloadWhenChanged})('${events}', ${JSON.stringify(WND)})</script>`;
        return pageHtml({ ...index, isDebug: true, closing });
    },
    '/vqencore.min.js': () => built('core'),
    '/resource/js/common.js': () => '',
    '/resource/js/vorncfg.js': () => pageScript('vorncfg', 'resource/js/vorncfg.ts'),
    '/main.min.js': () => built('main'),
    '/main.min.ext.js': () => built('ext'),
    '/debug.js': () => `(${nameFiles})(${JSON.stringify(SCRIPTS.ext)})`,
};

/** Waits for a step; false when it can't be done. */
const isDone = async (step: Step) => (await running.get(step)?.catch(() => false)) !== false;

/** A script as soon as it is built, with escapes in place of what isn't ASCII: the browser parses that in half the time. */
async function built(script: Script): Promise<string> {
    // The note about the fault says more than the page would say of the missing script.
    if (!(await isDone(script))) return 'onerror = null';
    const text = readFileSync(`${READABLE}/${SCRIPTS[script]}`, 'utf8');
    return text.replace(/[^\0-\x7f]/g, c => `\\u${c.charCodeAt(0).toString(16).padStart(4, '0')}`);
}

/** Serves the start page in its development mode, and the events for which it waits. */
export async function serveWatched(path: string, request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    if (path.startsWith('/watch/')) {
        response.writeHead(200, { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' });
        response.write(`retry: 300\n\n${path === `/watch/${began}` ? fault : CHANGED}`);
        pages.add(response);
        response.on('close', () => pages.delete(response));
        return true;
    }
    if (isStale && path.endsWith('.html')) {
        try {
            await Promise.all(running.values());
            await writePage(READABLE);
        } catch (e) {
            serveText('fault.txt', (e as Error).message, response);
            return true;
        }
        isStale = false;
    }
    if (/\/zuk_skins\w*\/(?!start)/.test(path)) await isDone('skins');
    // The newest version of a skin or picture, whichever the page knows.
    const newest = path.replace(/\.[0-9a-f]{8}(\.\w+)$/, '$1');
    if (newest !== path) return serveFile(dirname(MADE), newest, request, response);
    const text = FILES[path]?.();
    if (text === undefined) return false;
    serveText(path === '/' ? '/index.html' : path, await text, response);
    return true;
}

/** Runs in the page: names the files that the version file names elsewhere. */
function nameFiles(ext: string): void {
    const g = globalThis as Record<string, any>,
        web = g.VQ_WEB_GAME ? '_web' : '';
    Object.assign(g.vqLoaderCfg, { pre_vc_cfg: g.loc_vq_ver_cfg, RES_CFG: g[`loc_vq_res_cfg${web}`], THM_CFG: g[`loc_vq_thm_cfg${web}`] });
    // The script has yet to be built, so there is no digest to compare.
    const digest = 'any';
    Object.assign(g, { main_ext_file: ext, vq_digests: { [ext]: digest }, vqDigest: () => digest });
}

/** Runs in the page: after a reload the player signs in by himself, and what was open comes back. */
function reloadWhenChanged(address: string, wnd: typeof WND): void {
    const KEY = 'openWindows',
        kept = JSON.parse(sessionStorage.getItem(KEY) ?? 'null') as number[] | null,
        events = new EventSource(address),
        game = () => (globalThis as any).vq?.game,
        ui = () => (globalThis as any).vq?.core?.UIMgr?.Ins,
        // What tells of the connection ends with it.
        passing: number[] = [wnd.connectionLost, wnd.networkWait],
        openWindows = (): number[] => [...ui().QuerySkinBuffer().keys()].filter((id: number) => ui().IsWndOpn(id) && !passing.includes(id));
    let isBroken = false;
    events.onmessage = () => {
        if (game()?.DynFlag?.IsLoginEnd && !sessionStorage.getItem(KEY)) sessionStorage.setItem(KEY, JSON.stringify(openWindows()));
        location.reload();
    };
    events.addEventListener('fault', ({ data }) => {
        const style = 'position:fixed;inset:0 0 auto;z-index:99;margin:0;padding:1em;background:#fff;white-space:pre-wrap',
            note = Object.assign(document.createElement('pre'), { textContent: JSON.parse(data), style, onclick: () => note.remove() });
        document.body.append(note);
        // What was open before comes back once that is mended.
        isBroken = true;
        if (kept) sessionStorage.setItem(KEY, JSON.stringify(kept));
    });
    if (!kept) return;
    const steps = [
        () => {
            if (!ui()?.IsWndVisible(wnd.accountSignIn)) return false;
            game().SDKCallBack.OnSDKLoginCB(true, localStorage.getItem('shAcc') ?? '', '');
            return true;
        },
        () => {
            const { serG, BtBeginGame } = ui().QuerySkin(wnd.startScreen) ?? {};
            if (!serG?.visible || ui().IsWndVisible(wnd.accountSignIn)) return false;
            BtBeginGame.dispatchEventWith('touchTap');
            return true;
        },
        () => {
            if (!game().DynFlag.IsLoginEnd || !game().DynFlag.hasSubCodeLoaded) return false;
            const shown = openWindows();
            for (const id of kept) if (!shown.includes(id)) ui().OpenWindow(id);
            return true;
        },
    ];
    const timer = setInterval(() => {
        if (steps[0]()) steps.shift();
        if (steps.length) return;
        clearInterval(timer);
        if (!isBroken) sessionStorage.removeItem(KEY);
    }, 5);
}
