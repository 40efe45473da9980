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
        if (!capture) {
            if (event.type === TouchEvent.BEGIN) this.press(true);
            else if (event.type === TouchEvent.TAP || event.type === TouchEvent.RELEASE_OUTSIDE || event.type === TouchEvent.CANCEL) {
                this.press(false);
                if (event.type === TouchEvent.TAP) this._tapped();
            }
        }
        super._notify(event, capture);
    }

    /** The player tapped it; the program's listeners are told next. */
    _tapped(): void {}

    override _left(): void {
        this.press(false);
        super._left();
    }
}
