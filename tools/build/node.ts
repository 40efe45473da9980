import { bundleForNode } from './bundle';
import { whenChanged } from './files';

/** The game's code, and what it imports: the hosts, the numbers of texts. */
export const SCRIPT_SOURCES = [
    'dep_libs',
    'game',
    'resource/js',
    'resource/settings.json',
    'build/types/textNames.ts',
    'tools/build',
    'package-lock.json',
    'tsconfig.json',
];

/** Builds the doors for Node, which is all that the stand-in needs to begin. */
export default function buildForNode(): Promise<void> {
    return whenChanged('node', SCRIPT_SOURCES, ['build/node'], bundleForNode);
}
