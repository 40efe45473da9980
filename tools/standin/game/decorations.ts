import { roleState } from './state';

/** The uids of the activated items, and the worn item type of each decoration type. */
export const decorationsOf = roleState('decorations', () => ({ activated: [] as number[], worn: {} as Record<number, number> }));
