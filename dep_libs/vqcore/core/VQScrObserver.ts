/*
 * Static calls that all go to one dispatcher private to this module, so sender and listeners need
 * no reference to each other; the screen adapter sends `SIZE_CHG` through it after a burst of size
 * changes.
 */
import { EventDispatcher, type Listener } from '#engine';

const dispatcher = new EventDispatcher();

/** Events of the screen's size. */
export class VQScrObserver {
    static readonly SIZE_CHG = 'scr_chg';

    static addEventListener(type: string, listener: Listener, context?: unknown, useCapture = false, priority = 0): void {
        dispatcher.addEventListener(type, listener, context, useCapture, priority);
    }

    static removeEventListener(type: string, listener: Listener, context?: unknown, useCapture = false): void {
        dispatcher.removeEventListener(type, listener, context, useCapture);
    }

    static dispatchEvent(type: string, data?: unknown): void {
        dispatcher.dispatchEventWith(type, false, data);
    }
}
