// Written by `npm run doors`.
export * from './core/Ins';
import * as all from './index';
import { registerClasses } from '#engine';
registerClasses('vq.core', all);
function pick(names: string[]): object {
    return Object.fromEntries(names.map(n => [n, (all as Record<string, unknown>)[n]]));
}
