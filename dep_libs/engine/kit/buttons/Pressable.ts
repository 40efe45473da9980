import { guard } from '../../base/report';
import type { Event } from '../../events/Event';
import { TouchEvent } from '../../events/TouchEvent';
import { Component } from '../Component';

/** Shows that it is touched: states "up", "down" and "disabled". */
export class Pressable extends Component {
    _pressed = false;
    _refusal: boolean | (() => void) = false;

    /**
     * Looks disabled, and yet takes the tap, since the player wants to know why. A function says so in place of the button's
     * listeners; `true` leaves it to them.
     */
    get refusal(): boolean | (() => void) {
        return this._refusal;
    }
    set refusal(v: boolean | (() => void)) {
        const looked = !!this._refusal;
        this._refusal = v;
        if (looked !== !!v) this.invalidateState();
    }

    override getCurrentState(): string {
        return !this._enabled || this._refusal ? 'disabled' : this._pressed ? 'down' : 'up';
    }

    private press(v: boolean): void {
        if (v === this._pressed) return;
        this._pressed = v;
        this.invalidateState();
    }

    override _pales(): boolean {
        return false;
    }

    // Not listeners, since windows take every listener off their parts.
    override _notify(event: Event, capture: boolean): void {
        const type = event.type;
        // The end of a touch is heard on the way down, where nothing inside the button can stop it.
        if (capture && (type === TouchEvent.TAP || type === TouchEvent.RELEASE_OUTSIDE || type === TouchEvent.CANCEL)) this.press(false);
        else if (!capture && type === TouchEvent.BEGIN) this.press(true);
        else if (!capture && type === TouchEvent.TAP) {
            if (typeof this._refusal === 'function') {
                event.stopImmediatePropagation();
                return guard(this._refusal);
            }
            this._tapped();
        }
        super._notify(event, capture);
    }

    /** The player tapped it; the program's listeners are called next. */
    _tapped(): void {}

    override _left(): void {
        this.press(false);
        super._left();
    }
}
