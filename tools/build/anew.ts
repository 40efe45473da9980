import { bundleScript } from './bundle';
import { writeDoors } from './doors';
import { buildResources, deliverSkins, writePage } from './main';
import { writeSkinTypes } from './skins';
import { writeTextNames } from './texts';

/** Readable scripts, which take half the time. */
export const READABLE = 'build/readable';

/** What a watched page is built of after a change. */
const STEPS = {
    texts: writeTextNames,
    page: () => writePage(),
    doors: writeDoors,
    core: () => bundleScript('core', READABLE),
    main: () => bundleScript('main', READABLE),
    ext: () => bundleScript('ext', READABLE),
    skins: deliverSkins,
    types: writeSkinTypes,
    pictures: buildResources,
};
export type Step = keyof typeof STEPS;

/** Runs beside a stand-in that watches the sources: does the steps that it asks for, and answers with the fault or with none. */
export default function main(): void {
    process.on('message', async (step: Step) => {
        try {
            await STEPS[step]();
            process.send!('');
        } catch (e) {
            const { name, message, stack } = e as Error;
            // The stack alone tells the file of a slip in a drawing, such as a wrong name.
            process.send!(name === 'Error' ? message : stack);
        }
    });
    process.on('disconnect', () => process.exit());
}
