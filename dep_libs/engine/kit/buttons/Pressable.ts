import type { Event } from '../../events/Event';
import { TouchEvent } from '../../events/TouchEvent';
import { Component } from '../Component';

/** Shows that it is touched: states "up", "down" and "disabled". */
export class Pressable extends Component {
    _pressed = false;

    override getCurrentState(): string {
        return !this._enabled ? 'disabled' : this._pressed ? 'down' : 'up';
    }

    private press(v: boolean): void {
        if (v === this._pressed) return;
        this._pressed = v;
        this.invalidateState();
    }

    // Not listeners, since windows take every listener off their parts.
    override _notify(event: Event, capture: boolean): void {
        const type = event.type;
        // The end is seen on the way down, where nothing inside can keep it back.
        if (capture && (type === TouchEvent.TAP || type === TouchEvent.RELEASE_OUTSIDE || type === TouchEvent.CANCEL)) this.press(false);
        else if (!capture && type === TouchEvent.BEGIN) this.press(true);
        else if (!capture && type === TouchEvent.TAP) this._tapped();
        super._notify(event, capture);
    }

    /** The player tapped it; the program's listeners are called next. */
    _tapped(): void {}

    override _left(): void {
        this.press(false);
        super._left();
    }
}
