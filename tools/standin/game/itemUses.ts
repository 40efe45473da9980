import type { Connection } from './Connection';
import type { Amount } from './items';

/** What using items costs beside the items, and what it gives. */
export interface Use {
    costs?: Amount[];
    award: Amount[];
}

/** Returns nothing for an item that isn't the feature's, or that the role may not use now. It changes nothing by itself. */
type UseRule = (c: Connection, type: number, count: number, choice: number) => Use | undefined;

export const useRules: UseRule[] = [];

/** Says what the items of a feature do when they are used from the bag. */
export function whenUsed(rule: UseRule): void {
    useRules.push(rule);
}
