import { Event } from '../../events/Event';
import { EventDispatcher } from '../../events/EventDispatcher';
import type { TweenItem } from './TweenItem';

/** Movements of a skin that play together. "complete" fires when all have ended; a looping one never does. */
export class TweenGroup extends EventDispatcher {
    _items: TweenItem[] = [];

    get items(): TweenItem[] {
        return this._items;
    }
    set items(v: TweenItem[]) {
        this.stop();
        this._items = v;
        for (const item of v) item._ended = () => this.ended();
    }

    /** Plays all from a position in ms. */
    play(position = 0): void {
        for (const item of this._items) item.play(position);
    }

    stop(): void {
        for (const item of this._items) item.stop();
    }

    private ended(): void {
        if (!this._items.some(i => i.isPlaying)) this.dispatchEventWith(Event.COMPLETE);
    }
}
