// Behind every npm script: installs what is missing, bundles the tools it names and runs them in order.
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { spawnSync } from 'node:child_process';
import { dirname, join, relative } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';

const root = dirname(dirname(fileURLToPath(import.meta.url)));
process.chdir(root);

const commands = {
    doors: ['build/doors', 'build/types'],
    build: ['build/main', 'build/release'],
    check: ['build/check'],
    format: ['build/format'],
    start: ['build/main', 'standin/main'],
    test: ['build/check', 'build/main', 'dev/test'],
    bench: ['build/main', 'dev/bench'],
    shot: ['build/main', 'dev/shot'],
    ask: ['build/main', 'dev/ask'],
    messages: ['dev/messages'],
};
const [command = '', ...args] = process.argv.slice(2);
// A stand-in that watches the sources keeps a process beside it that builds the page.
if (process.send) commands.anew = ['build/anew'];
if (args.includes('--watch')) commands.start = ['build/node', 'standin/main'];
const tools = commands[command];
if (!tools) {
    console.error(`Usage: npm run ${Object.keys(commands).join(' | ')}`);
    process.exit(2);
}

// A stand-in that watches ends with 75 to begin anew, and with 1 when a source has a fault.
if (command === 'start' && args.includes('--watch') && !process.env.STANDIN_WATCHED) {
    const env = { ...process.env, STANDIN_WATCHED: '1' };
    for (;;) {
        const sources = lastChange(),
            { status } = spawnSync(process.execPath, process.argv.slice(1), { stdio: 'inherit', env });
        if (status !== 75 && status !== 1) process.exit(status ?? 0);
        if (status === 1) console.error('Waiting until that is mended ...');
        while (status === 1 && lastChange() === sources) await new Promise(done => setTimeout(done, 1000));
    }
}

/** When a source was last saved, moved or deleted. */
function lastChange() {
    const files = ['dep_libs', 'game', 'page', 'resource', 'tools'].flatMap(dir =>
        readdirSync(dir, { recursive: true }).map(file => join(dir, file)),
    );
    return Math.max(...files.map(file => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0));
}

const installed = 'node_modules/.package-lock.json';
const isInstalling = process.env.npm_lifecycle_event === 'prepare';
const stale =
    !isInstalling && (!existsSync(installed) || (statSync(installed).mtimeMs < statSync('package-lock.json').mtimeMs && !sameLock()));
if (stale) {
    console.log('Installing packages ...');
    const done = spawnSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
        stdio: 'inherit',
        shell: process.platform === 'win32',
    });
    if (done.status !== 0) process.exit(done.status ?? 1);
}

function sameLock() {
    const wanted = JSON.parse(readFileSync('package-lock.json', 'utf8')).packages;
    const have = JSON.parse(readFileSync(installed, 'utf8')).packages;
    return Object.entries(wanted).every(([path, p]) => !path || p.optional || have[path]?.version === p.version);
}

// The skin compiler is the engine's own; the drawing library in it asks for a navigator, which older hosts lack.
globalThis.navigator ??= { userAgent: '', platform: '' };

// A developer who tries a topic wants to see it play, so the imports are mended first.
if (command === 'test' && args.length) tools.unshift('build/format');

// The other tools are built from the generated lists, so these come first. The stand-in that watches has just written them.
if (tools[0] !== 'build/doors' && command !== 'anew') tools.unshift('build/doors');

// This comes early: without a browser, and without a way to get one, the command fails at once.
if (['test', 'bench'].includes(command) || (['shot', 'ask'].includes(command) && args.length)) tools.unshift('dev/browser');

// Errors name the source files.
process.setSourceMapsEnabled(true);

const { build } = await import('rolldown');
for (const tool of tools) {
    const file = join('build/tools', `${tool.replace('/', '-')}.mjs`);
    try {
        await build({
            input: `tools/${tool}.ts`,
            platform: 'node',
            // Packages and the doors stay outside; `#play` is a file of the tools.
            external(id, user) {
                if (tool.startsWith('build/') && /^#(engine|core|game|late)$/.test(id))
                    throw new Error(`${relative(root, user)}: the build reads this file before ${id} is built: take nothing from there`);
                return id !== '#play' && id !== '#texts' && !/^([./]|[A-Za-z]:)/.test(id);
            },
            logLevel: 'warn',
            output: { file, format: 'esm', codeSplitting: false, sourcemap: true },
        });
        const code = await (await import(pathToFileURL(join(root, file)).href)).default(args);
        if (code) process.exit(code);
    } catch (e) {
        // A plain error tells whoever ran the tool what to mend, as does a name that a door lacks; any other is a fault of the tool.
        if ((e?.constructor !== Error || e.code) && !/not provide an export/.test(e?.message)) throw e;
        console.error(e.message);
        process.exit(1);
    }
}
