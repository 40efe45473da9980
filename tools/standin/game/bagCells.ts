import { ATTR } from '#game';
import type { Connection } from './Connection';
import { attr, setAttr } from './role';
import { roleState } from './state';

const granted = roleState('grantedCells', () => ({}) as Record<string, number>);

/** Gives the bag cells that last as long as their source: `grantCells(c, 'monthCard', 20)`, later 0. */
export function grantCells(c: Connection, source: string, cells: number): void {
    const more = cells - (granted(c)[source] ?? 0);
    granted(c)[source] = cells;
    if (more) setAttr(c, ATTR.bagCapacity, attr(c, ATTR.bagCapacity) + more);
}
