import { parseArgs } from 'node:util';
import { start } from './server';

const LOOPBACK = '127.0.0.1';

/** Serves the built game to those who develop and try it. It is no server for players. */
export default async function main(args: string[]): Promise<void> {
    const { values } = parseArgs({
        args,
        options: { port: { type: 'string', default: '8080' }, host: { type: 'string', default: LOOPBACK }, fresh: { type: 'boolean' } },
    });
    const standIn = await start({ port: Number(values.port), host: values.host, fresh: values.fresh, file: '.standin/store.json' });
    console.log(`Open http://${values.host === '0.0.0.0' ? LOOPBACK : values.host}:${standIn.port}/`);
    console.log('This stand-in is for development: it knows no rules of the game and is not meant for the open network.');
    for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void standIn.close().then(() => process.exit()));
}
