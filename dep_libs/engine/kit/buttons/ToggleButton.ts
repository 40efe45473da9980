import { Event } from '../../events/Event';
import { Button } from './Button';

/** Each tap selects it or takes the selection back. Adds the states "upAndSelected", "downAndSelected" and "disabledAndSelected". */
export class ToggleButton extends Button {
    _selected = false;

    get selected(): boolean {
        return this._selected;
    }
    set selected(v: boolean) {
        this._setSelected(!!v);
    }

    _setSelected(v: boolean): void {
        if (v === this._selected) return;
        this._selected = v;
        this.invalidateState();
    }

    override _tapped(): void {
        this._setSelected(!this._selected);
        this.dispatchEventWith(Event.CHANGE);
    }

    override getCurrentState(): string {
        return super.getCurrentState() + (this._selected ? 'AndSelected' : '');
    }
}
