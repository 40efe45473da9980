import { readFileSync } from 'node:fs';
import type { ServerResponse } from 'node:http';
import { WND } from '#game';
import { serveText } from './files';

/** A script that comes when the build has ended. */
const BUILT = '/built.js';
const pages = new Set<ServerResponse>();
let build: Promise<unknown> | null = null;

/** Lets the open pages load again: they are left at once, which takes a while, and come back when the build has ended. */
export function loadAgain(running: Promise<unknown>): void {
    build = running.finally(() => (build = null));
    for (const page of pages) page.write('data: changed\n\n');
}

/** Serves the start pages with a script that loads them again, and the events for which it waits. */
export function serveWatched(path: string, response: ServerResponse): boolean {
    if (path === '/watch') {
        response.writeHead(200, { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' });
        response.write('retry: 300\n\n');
        pages.add(response);
        response.on('close', () => pages.delete(response));
        return true;
    }
    if (path === BUILT) {
        void Promise.resolve(build).then(() => serveText(path, 'location.reload()', response));
        return true;
    }
    if (path !== '/') return false;
    const page = build
        ? `<script src="${BUILT}"></script>`
        : `${readFileSync('dist/index.html', 'utf8')}<script>(${reloadWhenChanged})(${WND.accountSignIn}, ${WND.startScreen})</script>`;
    serveText('/index.html', page, response);
    return true;
}

/** Runs in the page: after a reload the player signs in by himself, and what was open comes back. */
function reloadWhenChanged(accountSignIn: number, startScreen: number): void {
    const KEY = 'openWindows',
        kept = JSON.parse(sessionStorage.getItem(KEY) ?? 'null') as number[] | null,
        events = new EventSource('/watch'),
        game = () => (globalThis as any).vq?.game,
        ui = () => (globalThis as any).vq?.core?.UIMgr?.Ins,
        openWindows = (): number[] => [...ui().QuerySkinBuffer().keys()].filter((id: number) => ui().IsWndOpn(id));
    const reload = () => {
        if (game()?.DynFlag?.IsLoginEnd) sessionStorage.setItem(KEY, JSON.stringify(openWindows()));
        location.reload();
    };
    events.onmessage = reload;
    // The server was built anew, too.
    events.onerror = () => (events.onopen = reload);
    if (!kept) return;
    sessionStorage.removeItem(KEY);
    const steps = [
        () => {
            if (!ui()?.IsWndVisible(accountSignIn)) return false;
            game().SDKCallBack.OnSDKLoginCB(true, localStorage.getItem('shAcc') ?? '', '');
            return true;
        },
        () => {
            const { serG, BtBeginGame } = ui().QuerySkin(startScreen) ?? {};
            if (!serG?.visible || ui().IsWndVisible(accountSignIn)) return false;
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
        if (!steps.length) clearInterval(timer);
    }, 30);
}
