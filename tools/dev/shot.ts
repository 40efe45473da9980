import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { start } from '../standin/server';
import { openBrowser } from './browser';
import { GamePage } from './gamePage';

const USAGE = `Usage: npm run shot -- <window id> ... [file.png] [--size=960x1280] [--web] [--level=80] [--do="code"] [--wait=ms]

Saves pictures of windows of the running game, as a new player sees them, or one of the level given. The code runs first, with everything of the game in reach, and may
open the window itself:
    npm run shot -- 29 --do="ui.openFor(29, '確定離開公會？')"`;

/** Saves a picture of a window. */
export default async function main(args: string[]): Promise<number> {
    const options = new Map(args.filter(a => a.startsWith('--')).map(a => /^--(\w+)=?([^]*)$/.exec(a)!.slice(1) as [string, string]));
    const plain = args.filter(a => !a.startsWith('--')),
        ids = plain.map(Number).filter(id => id > 0),
        file = plain.find(a => !(Number(a) > 0));
    if (!ids.length) {
        console.error(USAGE);
        return 2;
    }
    const web = options.has('web'),
        [width, height] = (options.get('size') || (web ? '1422x800' : '720x1280')).split('x').map(Number);
    const log = console.log;
    console.log = () => {};
    const [browser, standIn] = await Promise.all([openBrowser(), start({ port: 0 })]);
    try {
        const game = await GamePage.open(browser, { url: `http://127.0.0.1:${standIn.port}/`, width, height, web });
        await game.signIn('shot', 'secret1', true);
        await game.enter();
        await game.inGame();
        await game.until('the whole game', 'game.DynFlag.hasSubCodeLoaded');
        const level = options.get('level');
        if (level) {
            await game.run(`game.MsgTalk.createTestTalk('/level ${level}').send()`);
            await game.until('the level', `game.VQComAttrMgr.Ins.Query(100000006, 0, 1) === ${level}`);
        }
        let missing = 0;
        for (const id of ids) {
            const isOpen = await game.page.evaluate(openOnly, { id, code: options.get('do') });
            if (!isOpen) {
                console.error(`There is no window ${id}.`);
                missing++;
                continue;
            }
            await game.page.waitForTimeout(Number(options.get('wait') ?? 1500));
            const path = file ?? `build/shots/${id}.png`;
            mkdirSync(dirname(path), { recursive: true });
            await game.page.screenshot({ path });
            log(path);
        }
        return missing ? 1 : 0;
    } finally {
        console.log = log;
        await browser.close();
        await standIn.close();
    }
}

/** Runs in the page. */
function openOnly({ id, code }: { id: number; code?: string }): boolean {
    const { game, core, engine } = (globalThis as any).vq;
    core.UIMgr.Ins.CloseAllWindow();
    if (code) new Function('scope', `with (scope) { ${code} }`)({ ...engine, ...core, ...game });
    else core.UIMgr.Ins.OpenWindow(id);
    return !!core.WND_INFO[id];
}
