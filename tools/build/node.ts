import { bundleForNode } from './bundle';
import { whenChanged } from './files';

export const SCRIPT_SOURCES = ['dep_libs', 'game', 'tools/build', 'package-lock.json'];

/** Builds the doors for Node, which is all that the stand-in needs to begin. */
export default function buildForNode(): Promise<void> {
    return whenChanged('node', SCRIPT_SOURCES, 'build/node', bundleForNode);
}
