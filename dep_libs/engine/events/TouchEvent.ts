import { getTimer } from '../time/FrameLoop';
import { Event } from './Event';

/** A finger or the mouse. Anyone may build one and dispatch it, as the tutorial guide does. */
export class TouchEvent extends Event {
    static readonly BEGIN = 'touchBegin';
    static readonly MOVE = 'touchMove';
    static readonly END = 'touchEnd';
    static readonly TAP = 'touchTap';
    /** The touch was taken over, by a scroller for example. */
    static readonly CANCEL = 'touchCancel';
    /** Released over another object than the one it began on. */
    static readonly RELEASE_OUTSIDE = 'touchReleaseOutside';

    constructor(
        type: string,
        public stageX = 0,
        public stageY = 0,
        public touchPointID = 0,
        bubbles = true,
        /** When the finger was there: a busy page hears of it later. */
        readonly time = getTimer(),
    ) {
        super(type, bubbles);
    }
}
