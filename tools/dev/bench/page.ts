import { busyMap } from './busyMap';
import { drawing } from './drawing';
import { startStage } from './stage';

/** Called by name from outside. */
Object.assign(globalThis, { bench: { start: startStage, drawing, busyMap } });
