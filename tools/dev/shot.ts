import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { openBrowser } from './browser';
import { openStage } from './stage';

const USAGE = `Usage: npm run shot -- <window id> [file.png] [--size=960x1280] [--web] [--do="code"] [--wait=ms]

Saves a picture of a window. The code runs before it is taken, with everything of the game in reach, and may open the window itself:
    npm run shot -- 29 --do="ui.openFor(29, '確定離開公會？')"`;

/** Saves a picture of a window. */
export default async function main(args: string[]): Promise<number> {
    const options = new Map(args.filter(a => a.startsWith('--')).map(a => /^--(\w+)=?([^]*)$/.exec(a)!.slice(1) as [string, string]));
    const [id, file = `build/shots/${id}.png`] = args.filter(a => !a.startsWith('--'));
    if (!(Number(id) > 0)) {
        console.error(USAGE);
        return 2;
    }
    const web = options.has('web'), [width, height] = (options.get('size') || (web ? '1422x800' : '720x1280')).split('x').map(Number);
    const browser = await openBrowser();
    try {
        const page = await openStage(browser, { width, height, web });
        const isOpen = await page.evaluate(({ id, code }) => {
            const { game, core, engine } = (globalThis as any).vq;
            if (code) new Function('scope', `with (scope) { ${code} }`)({ ...engine, ...core, ...game });
            else core.UIMgr.Ins.OpenWindow(id);
            return !!core.WND_INFO[id];
        }, { id: Number(id), code: options.get('do') });
        if (!isOpen) console.error(`There is no window ${id}.`);
        await page.waitForTimeout(Number(options.get('wait') ?? 1500));
        mkdirSync(dirname(file), { recursive: true });
        await page.screenshot({ path: file });
        console.log(file);
        return isOpen ? 0 : 1;
    } finally {
        await browser.close();
    }
}
