import { Event } from '../events/Event';

/** How much of one file has arrived. */
export class LoadProgressEvent extends Event {
    constructor(
        public bytesLoaded = 0,
        public bytesTotal = 0,
    ) {
        super(Event.PROGRESS);
    }
}
