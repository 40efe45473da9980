import { EventBus } from '#core';

/** What happens in the whole game, by event number. */
export const Observer = new EventBus();
