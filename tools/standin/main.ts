import { parseArgs } from 'node:util';
import { start } from './server';

const LOOPBACK = '127.0.0.1';

/** Serves the built game to those who develop and try it. It is no server for players. */
export default async function main(args: string[]): Promise<number | void> {
    const { values } = parseArgs({
        args,
        options: {
            port: { type: 'string', default: '8080' },
            host: { type: 'string', default: LOOPBACK },
            fresh: { type: 'boolean' },
            veteran: { type: 'boolean' },
        },
    });
    const standIn = await start({
        port: Number(values.port),
        host: values.host,
        fresh: values.fresh,
        veteran: values.veteran,
        file: '.standin/store.json',
    }).catch((e: NodeJS.ErrnoException) => {
        if (e.code !== 'EADDRINUSE') throw e;
        console.error(`Port ${values.port} is taken. Choose another: npm start -- --port ${Number(values.port) + 1}`);
    });
    if (!standIn) return 1;
    console.log(`Open http://${values.host === '0.0.0.0' ? LOOPBACK : values.host}:${standIn.port}/`);
    console.log('This stand-in is for development: its rules are as simple as play allows, and it is not meant for the open network.');
    for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void standIn.close().then(() => process.exit()));
}
