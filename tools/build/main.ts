import { bundleForNode, bundleForPage } from './bundle';
import { writeDoors } from './doors';
import { writeSkinTypes } from './skins';

/** Builds everything that runs into dist/, and the modules for Node into build/node. */
export default async function main(): Promise<void> {
    writeDoors();
    writeSkinTypes();
    await bundleForNode();
    await bundleForPage('build/page', true);
}
