import { Event } from '../../events/Event';
import { player } from '../../host/Player';
import { RadioButtonGroup } from './RadioButtonGroup';
import { ToggleButton } from './ToggleButton';

/** One of several buttons; a tap selects it, and only another one's selection takes that back. */
export class RadioButton extends ToggleButton {
    _value: any = null;
    _group: RadioButtonGroup | null = null;
    _groupName = '';

    get value(): any {
        return this._value;
    }
    set value(v: any) {
        this._value = v;
    }

    get group(): RadioButtonGroup | null {
        return this._group;
    }
    set group(v: RadioButtonGroup | null) {
        this._groupName = '';
        if (v === this._group) return;
        if (this._onStage) this._group?._leave(this);
        this._group = v ?? null;
        if (this._onStage) this._group?._join(this);
    }

    /** Buttons of the same name in a window are a group. */
    get groupName(): string {
        return this._groupName;
    }
    set groupName(v: string) {
        this.group = this.groupOf(v);
        this._groupName = v ?? '';
    }

    override get selected(): boolean {
        return this._selected;
    }
    override set selected(v: boolean) {
        const group = this._onStage ? this._group : null;
        if (group && v) group.selection = this;
        else if (group && group.selection === this) group.selection = null;
        else this._setSelected(!!v);
    }

    override _tapped(): void {
        if (this._selected) return;
        this._setSelected(true);
        // A listener of the group may take the choice back.
        this._group?._tapped(this);
        this.dispatchEventWith(Event.CHANGE);
    }

    private groupOf(name: string): RadioButtonGroup | null {
        return name ? RadioButtonGroup.of(name, player.touch.layerOf(this)) : null;
    }

    override _entered(): void {
        // Only now is its window known.
        this._group = this.groupOf(this._groupName) ?? this._group;
        this._group?._join(this);
        super._entered();
    }

    override _left(): void {
        this._group?._leave(this);
        super._left();
    }
}
