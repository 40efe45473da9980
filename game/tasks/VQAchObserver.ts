import { EventBus } from '#core';

/** Progress and claims of achievements, by achievement type; always delivered at once. */
export const VQAchObserver = new EventBus(false);
