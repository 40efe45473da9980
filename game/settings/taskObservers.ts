import { EventBus } from '#core';

// All three deliver at once.

/** Progress and claims of achievements, by achievement type. */
export const VQAchObserver = new EventBus(false);
/** The same by category: once for each type of it that has changed. */
export const VQAchCateObserver = new EventBus(false);
/** Task records, by task type. */
export const TaskObserver = new EventBus(false);
