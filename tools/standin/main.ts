import { parseArgs } from 'node:util';
import { platformPages } from './platforms/pages';
import { start } from './server';
import { SetupError } from './store';
import { watchSources } from './watch';

/** Exit code on which the program is built and started again. */
const BEGIN_ANEW = 75;
const LOOPBACK = '127.0.0.1';

const USAGE = 'Usage: npm start -- [--port 8080] [--host 0.0.0.0] [--fresh] [--veteran] [--watch]';

function readOptions(args: string[]) {
    // `parseArgs` throws on unknown options too, so those and the checks below all end in one
    // message followed by the usage.
    try {
        const { values } = parseArgs({
            args,
            options: {
                port: { type: 'string', default: '8080' },
                host: { type: 'string', default: LOOPBACK },
                fresh: { type: 'boolean' },
                veteran: { type: 'boolean' },
                watch: { type: 'boolean' },
            },
        });
        // The port arrives as text, so "80a", "-1" and an empty value fail the pattern, and 65536
        // fails the range. Port 0 passes and lets the system choose.
        if (!/^\d+$/.test(values.port) || Number(values.port) > 65535)
            throw new Error(`The port is a number up to 65535, not "${values.port}"`);
        // A watched server lets players in again without a password.
        if (values.watch && values.host !== LOOPBACK) throw new Error(`--watch serves this machine only, not ${values.host}`);
        return { ...values, port: Number(values.port) };
    } catch (e) {
        throw new SetupError(`${(e as Error).message}\n${USAGE}`);
    }
}

async function serve(args: string[]): Promise<number | void> {
    const options = readOptions(args),
        { host, port } = options;
    const standIn = await start({ ...options, file: '.standin/store.json' }).catch((e: NodeJS.ErrnoException) => {
        if (e.code === 'EADDRINUSE') throw new SetupError(`Port ${port} is taken. Choose another: npm start -- --port ${port + 1}`);
        // These are addresses that this machine can't listen on, or names that can't be resolved.
        if (e.syscall === 'listen' || e.syscall === 'getaddrinfo')
            throw new SetupError(`${host}:${port} can't be opened (${e.code}).\n${USAGE}`);
        throw e;
    });
    console.log(options.watch ? 'Building the page ...' : `Open http://${host === '0.0.0.0' ? LOOPBACK : host}:${standIn.port}/`);
    console.log(`On pretended platforms: ${platformPages.join(', ')}`);
    console.log('This stand-in is for development: its rules are as simple as play allows, and it is not meant for the open network.');
    // The process ends only after `close` has finished.
    for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void standIn.close().then(() => process.exit()));
    if (!options.watch) return;
    await watchSources(standIn);
    // The port must be free again before the caller starts the program anew.
    await standIn.close();
    return BEGIN_ANEW;
}

/** Serves the built game to those who develop and try it. It is no server for players. */
export default async function main(args: string[]): Promise<number | void> {
    try {
        return await serve(args);
    } catch (e) {
        if (!(e instanceof SetupError)) throw e;
        console.error(e.message);
        return 2;
    }
}
