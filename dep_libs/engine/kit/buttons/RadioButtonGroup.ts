import { Event } from '../../events/Event';
import { EventDispatcher } from '../../events/EventDispatcher';
import type { RadioButton } from './RadioButton';

/** By window, and by name. */
const groups = new WeakMap<object, Map<string, RadioButtonGroup>>();

/** Radio buttons of which one is selected. "change" fires on the player's choices, not on the program's. */
export class RadioButtonGroup extends EventDispatcher {
    /** The buttons on the stage; a closed window leaves nothing behind. */
    private buttons = new Set<RadioButton>();
    private chosen: RadioButton | null = null;
    private value: unknown = null;
    /** A value was asked for before its button was there. */
    private isOpen = false;

    /** The group of a name in a window; buttons outside of windows share theirs. */
    static of(name: string, window?: object | null): RadioButtonGroup {
        const owner = window ?? groups,
            named = groups.get(owner) ?? new Map<string, RadioButtonGroup>();
        groups.set(owner, named);
        let group = named.get(name);
        if (!group) named.set(name, (group = new RadioButtonGroup()));
        return group;
    }

    get selection(): RadioButton | null {
        return this.chosen;
    }
    set selection(button: RadioButton | null) {
        this.chosen = button ?? null;
        this.value = button ? button._value : null;
        this.isOpen = false;
        for (const b of this.buttons) b._setSelected(b === button);
        button?._setSelected(true);
    }

    /** Value of the selected button. Skins write "1" where code says 1. */
    get selectedValue(): any {
        return this.chosen ? this.chosen._value : this.value;
    }
    set selectedValue(v: any) {
        const wanted = text(v);
        this.selection = [...this.buttons].find(b => text(b._value) === wanted) ?? null;
        this.isOpen = !this.chosen;
        this.value = v;
    }

    get numRadioButtons(): number {
        return this.buttons.size;
    }

    _join(button: RadioButton): void {
        this.buttons.add(button);
        if (this.isOpen ? text(button._value) === text(this.value) : button._selected) this.selection = button;
        else if (this.isOpen) button._setSelected(false);
    }

    _leave(button: RadioButton): void {
        this.buttons.delete(button);
        if (this.chosen !== button) return;
        this.value = button._value;
        this.chosen = null;
    }

    _tapped(button: RadioButton): void {
        if (this.chosen === button) return;
        this.selection = button;
        this.dispatchEventWith(Event.CHANGE);
    }
}

const text = (v: unknown) => String(v ?? '');
