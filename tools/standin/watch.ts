import { fork } from 'node:child_process';
import { once } from 'node:events';
import { watch } from 'node:fs';
import type { Step } from '../build/anew';
import { loadAgain, type Steps } from './http/watched';
import type { StandIn } from './server';

const SOURCES = ['dep_libs', 'game', 'page', 'resource', 'tools/standin'];
/** What each build writes. */
const GENERATED = /(^game|engine|vqcore|art|tables|replies)\/(index|late|index\.play)\.ts$|\/joined\//;
/** What only the page has. The stand-in shares all else, and begins anew with it. */
const ONLY_PAGE = /^(page|game\/(?!tables|constants|net).*(?<!\/Msg\w+)\.ts|dep_libs\/engine|resource\/(skins|skins_web|texts|js)\/)/;
const TESTS = /\.(test|play)\.ts$/;
/** An editor may write several files for one saving. */
const SETTLE_MS = 30;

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
};
const ALL_STEPS = Object.keys(STEPS) as Step[];

/** Builds the page again whenever its sources change, and lets it load again. Returns when the stand-in itself must be built. */
export async function watchSources({ port }: StandIn): Promise<void> {
    const changed = new Set<string>();
    let wake = () => {};
    for (const dir of SOURCES)
        watch(dir, { recursive: true }, (_, file) => {
            const path = `${dir}/${file}`.replaceAll('\\', '/');
            if (!/\.\w+$/.test(path) || GENERATED.test(path) || TESTS.test(path)) return;
            changed.add(path);
            wake();
        });
    const build = builder();
    /** What could not be built is built with the next change. */
    let failed: string[] = [];
    const first = build(ALL_STEPS);
    loadAgain(first);
    await Promise.all(first.values());
    console.log(`Watching the sources: what you save shows at http://127.0.0.1:${port}/`);
    for (;;) {
        if (!changed.size) await new Promise<void>(done => (wake = done));
        await new Promise(done => setTimeout(done, SETTLE_MS));
        const paths = [...new Set([...failed, ...changed])],
            began = Date.now();
        failed = [];
        changed.clear();
        if (!paths.every(path => ONLY_PAGE.test(path))) return;
        const steps = build(ALL_STEPS.filter(step => paths.some(path => STEPS[step].test(path))));
        loadAgain(steps);
        await Promise.all(steps.values()).then(
            () => console.log(`${paths.join(', ')}: built in ${((Date.now() - began) / 1000).toFixed(1)} s`),
            e => {
                failed = paths;
                console.error((e as Error).message);
            },
        );
    }
}
