import { basename } from 'node:path';
import { parseArgs } from 'node:util';
import sharp from 'sharp';
import { checkWords, matcher, wayJobs, windowGroups, type Job } from './play/jobs';
import { playRun } from './play/playRun';
import type { Setup } from './play/types';

const USAGE = `Usage: npm run shot -- <window id | part of a path> ... [options]

Saves pictures of windows, opened by their samples, into build/shots; several also go onto contact sheets. Id 0 is the main screen.
    --ways            plays the ways of that path or name instead, and saves what they ask for by p.picture(name)
    --role=novice     or new; the default is the veteran
    --level=80        of the role
    --size=960x1280   of the screen
    --phone           in a phone's browser, where the game fills the screen (--size=390x844)
    --web             the wide layout
    --do="code"       runs after the window has opened, with all of the game and the player p in reach: await p.tap(WND.bag, 'tab2')
    --film=100        frames so many ms apart, side by side, in place of each picture
    --wait=2000       game time in ms before the picture`;

const CAPTION = 24;

/** Saves pictures of the running game. */
export default async function main(args: string[]): Promise<number> {
    const [text, flag] = [{ type: 'string' }, { type: 'boolean' }] as const;
    const { values, positionals } = parseArgs({
        args,
        allowPositionals: true,
        options: { help: flag, ways: flag, phone: flag, web: flag, role: text, level: text, size: text, do: text, wait: text, film: text },
    });
    const { web = false } = values;
    const words = positionals.filter(it => !/^\d+$/.test(it));
    const ids = positionals.filter(it => /^\d+$/.test(it)).map(Number);
    checkWords(words, wanted => !!(values.ways ? wayJobs(wanted) : windowGroups(wanted)).length);
    const groups = [...(ids.length ? [ids] : []), ...(words.length ? windowGroups(matcher(words)).map(([, group]) => group) : [])];
    const jobs: Job[] = values.ways
        ? wayJobs(matcher(words))
        : groups.map(group => ({
              name: `windows ${group.join(' ')}`,
              options: { web, role: values.role as Setup['role'], commands: values.level ? [`level ${values.level}`] : [] },
              run: session => session.task('shoot', group, values.do ?? '', Number(values.wait ?? 500)),
          }));
    if (!positionals.length || !jobs.length) {
        console.error(USAGE);
        return 2;
    }
    const size = values.size?.split('x').map(Number) ?? (web ? [1422, 800] : [540, 960]);
    const { failed, pictures } = await playRun(jobs, {
        size,
        takesPictures: true,
        isPhone: values.phone,
        filmMs: Number(values.film ?? 0),
    });
    console.log((pictures.length > 1 ? await contactSheets(pictures, web, !!values.film) : pictures).join('\n'));
    return failed ? 1 : 0;
}

/** Lays pictures side by side, each under its name; as many sheets as keep the texts readable. */
async function contactSheets(pictures: string[], web: boolean, isFilm: boolean): Promise<string[]> {
    const [columns, width, height] = isFilm ? [6, 270, 480] : web ? [2, 854, 480] : [4, 405, 720];
    const sheets: string[] = [];
    for (let first = 0; first < pictures.length; first += 2 * columns) {
        const own = pictures.slice(first, first + 2 * columns);
        const cells = own.map(async (file, i) => {
            const left = (i % columns) * width;
            const top = Math.floor(i / columns) * (height + CAPTION);
            const caption = `<svg width="${width}" height="${CAPTION}"><text x="6" y="18" font-size="18" font-family="sans-serif" fill="#fff">${basename(file, '.png').replace(/[<&]/g, '')}</text></svg>`;
            return [
                { input: Buffer.from(caption), left, top },
                {
                    input: await sharp(file)
                        .resize(width - 4, height, { fit: 'contain' })
                        .toBuffer(),
                    left,
                    top: top + CAPTION,
                },
            ];
        });
        const size = { width: Math.min(columns, own.length) * width, height: Math.ceil(own.length / columns) * (height + CAPTION) };
        const sheet = `build/shots/sheet${sheets.length + 1}.png`;
        await sharp({ create: { ...size, channels: 3, background: '#000' } })
            .composite((await Promise.all(cells)).flat())
            .toFile(sheet);
        sheets.push(sheet);
    }
    return sheets;
}
