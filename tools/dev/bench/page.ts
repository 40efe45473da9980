import { busyMap } from './busyMap';
import { drawing } from './drawing';
import { list } from './list';
import { packets } from './packets';
import { startStage } from './stage';
import { windows } from './windows';

/** Called by name from outside. */
Object.assign(globalThis, { bench: { start: startStage, drawing, busyMap, windows, list, packets } });
