import { buildPageAnew } from './main';

/** Runs beside a stand-in that watches the sources: builds what has changed, and answers with the fault or with none. */
export default function main(): void {
    process.on('message', async (changed: string[]) => {
        const fault = await buildPageAnew(changed.length ? changed : undefined).catch((e: Error) => e);
        process.send!(fault ? fault.message : '');
    });
    process.on('disconnect', () => process.exit());
}
