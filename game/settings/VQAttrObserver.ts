import { EventBus } from '#core';

/** Changes of the player's attributes and item counts, by attribute id or item type; always delivered at once. */
export const VQAttrObserver = new EventBus(false);
