import { EventBus } from '#core';

/** Content, progress and claims of announced activities, by activity type; always delivered at once. */
export const ActivityObserver = new EventBus(false);
