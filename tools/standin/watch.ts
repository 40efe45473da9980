import { fork } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readdirSync, statSync, watch } from 'node:fs';
import type { Step } from '../build/anew';
import { isKnown, listFiles } from '../build/files';
import { outlineOf } from '../build/outline';
import { loadAgain, type Steps } from './http/watched';
import type { StandIn } from './server';

const SOURCES = ['dep_libs', 'game', 'page', 'resource', 'tools/build', 'tools/standin'];
/** What each build writes. */
const GENERATED = /(^game|engine|vqcore|art|tables|replies)\/(index|late|index\.play)\.ts$|\/joined\//;
/** Tests, documents and the drafts that editors keep beside a file. */
const OTHERS = /\.(test|play)\.ts$|\.md$|\/\W[^/]*$|(?<!\.[a-z\d]+)$/;
/** What only the page has, but for the code. */
const ONLY_PAGE = /^(page|resource\/(skins|skins_web|texts|js))\//;
/** Code that the stand-in always shares. */
const SHARED = /^game\/(tables|constants|net)\/|\/Msg\w+\.ts$/;
/** An editor may write several files for one saving. */
const SETTLE_MS = 30;

/** Tells of all that changes below a directory. Node's own way loses the files that an editor replaces. */
function watchFolder(dir: string, tell: (path: string) => void): void {
    watch(dir, (event, name) => {
        const path = `${dir}/${name}`;
        if (event !== 'rename' || !statSync(path, { throwIfNoEntry: false })?.isDirectory()) return tell(path);
        watchFolder(path, tell);
        listFiles(path).forEach(tell);
    });
    for (const it of readdirSync(dir, { withFileTypes: true })) if (it.isDirectory()) watchFolder(`${dir}/${it.name}`, tell);
}

/** The build has a process of its own, so that the page is served meanwhile. Returns when each step is done. */
const builder = () => {
    const child = fork('tools/run.mjs', ['anew']).once('exit', () => process.exit(1));
    const run = async (step: Step) => {
        child.send(step);
        const [fault] = (await once(child, 'message')) as [string];
        if (fault) throw new Error(fault);
    };
    return (steps: Step[]): Steps => {
        let last = Promise.resolve();
        return new Map(steps.map(step => [step, (last = last.then(() => run(step)))]));
    };
};

/** Each step in its turn, with the files that ask for it. The page needs no more than its own to begin. */
const STEPS: Record<Step, RegExp> = {
    texts: /^resource\/texts\//,
    page: /^(page|resource)\//,
    doors: /^(game|dep_libs)\//,
    core: /^dep_libs\//,
    main: /^(game\/(?!.*\/late\/)|resource\/texts\/)/,
    ext: /^(game|dep_libs|resource\/texts)\//,
    skins: /^(game|dep_libs)\//,
    types: /^resource\/skins\//,
    pictures: /^game\//,
};
const ALL_STEPS = Object.keys(STEPS) as Step[];

/** Whether the stand-in uses the file, too, and must begin anew. */
function isShared(path: string): boolean {
    if (!path.startsWith('game/')) return !ONLY_PAGE.test(path);
    if (!existsSync(path)) return SHARED.test(path);
    try {
        const { exports } = outlineOf(path),
            used = new Set(listFiles('tools/standin', /(?<!\.test)\.ts$/).flatMap(file => outlineOf(file).uses.map(([name]) => name)));
        return SHARED.test(path) || exports.some(name => used.has(name));
    } catch {
        // The build of the page tells what is wrong with it.
        return false;
    }
}

/** Builds the page, and again whenever its sources change, and lets it load again. Returns when the stand-in itself must be built. */
export async function watchSources({ port }: StandIn): Promise<void> {
    const changed = new Set<string>();
    let wake = () => {};
    const tell = (path: string) => {
        if (GENERATED.test(path) || OTHERS.test(path)) return;
        changed.add(path);
        wake();
    };
    for (const dir of SOURCES) {
        watchFolder(dir, tell);
        // What was saved while this program was built may not be in it.
        for (const path of listFiles(dir)) if (!isKnown(path)) tell(path);
    }
    const build = builder(),
        /** What could not be built is built with the next change. */
        due = new Set(ALL_STEPS);
    let paths: string[] = [];
    for (;;) {
        const began = Date.now(),
            steps = build(ALL_STEPS.filter(step => due.has(step)));
        loadAgain(steps);
        await Promise.all(steps.values()).then(
            () => {
                due.clear();
                const time = `built in ${((Date.now() - began) / 1000).toFixed(1)} s`;
                console.log(paths.length ? `${paths.join(', ')}: ${time}` : `What you save shows at http://127.0.0.1:${port}/`);
            },
            e => console.error((e as Error).message),
        );
        if (!changed.size) await new Promise<void>(done => (wake = done));
        await new Promise(done => setTimeout(done, SETTLE_MS));
        paths = [...changed];
        changed.clear();
        if (paths.some(isShared)) return;
        for (const step of ALL_STEPS) if (paths.some(path => STEPS[step].test(path))) due.add(step);
    }
}
