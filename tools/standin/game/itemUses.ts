import { hook } from './hooks';
import type { Amount } from './items';

/** What using items costs beside the items, and what it gives. */
export interface Use {
    costs?: Amount[];
    award: Amount[];
}

/**
 * Says what the items of a feature do when they are used from the bag; nothing for other items, and those that the role may not use now.
 * It changes nothing by itself.
 */
export const whenUsed = hook<[type: number, count: number, choice: number], Use | undefined>();
