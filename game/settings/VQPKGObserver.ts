import { EventBus } from '#core';

/** Changes of the item packages, by package type. */
export const VQPKGObserver = new EventBus();
