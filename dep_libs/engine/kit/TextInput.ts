import { Event } from '../events/Event';
import { TouchEvent } from '../events/TouchEvent';
import { Component } from './Component';
import type { EditableText } from './EditableText';

const FORWARDED = [Event.CHANGE, Event.FOCUS_IN, Event.FOCUS_OUT];
type Settings = Partial<Pick<EditableText, 'text' | 'prompt' | 'displayAsPassword' | 'maxChars' | 'textColor'>>;

/** A field to type in. Its part `textDisplay` holds the text. States "normal", "focused" and "disabled". */
export class TextInput extends Component {
    _field: EditableText | null = null;
    /** What was set before the part was there. */
    private settings: Settings = {};

    get text(): string {
        return this.read('text', '');
    }
    set text(v: string) {
        this.write('text', v ?? '');
    }
    /** Shown while nothing is typed. */
    get prompt(): string {
        return this.read('prompt', '');
    }
    set prompt(v: string) {
        this.write('prompt', v ?? '');
    }
    get displayAsPassword(): boolean {
        return this.read('displayAsPassword', false);
    }
    set displayAsPassword(v: boolean) {
        this.write('displayAsPassword', !!v);
    }
    /** Number of letters that may be typed; 0 sets no limit. */
    get maxChars(): number {
        return this.read('maxChars', 0);
    }
    set maxChars(v: number) {
        this.write('maxChars', v);
    }
    get textColor(): number {
        return this.read('textColor', 0);
    }
    set textColor(v: number) {
        this.write('textColor', v);
    }

    get isFocused(): boolean {
        return this._field?.focused ?? false;
    }

    setFocus(): void {
        this._field?.setFocus();
    }

    private read<K extends keyof Settings>(key: K, otherwise: Required<Settings>[K]): Required<Settings>[K] {
        return (this._field?.[key] ?? this.settings[key] ?? otherwise) as Required<Settings>[K];
    }

    private write<K extends keyof Settings>(key: K, value: Settings[K]): void {
        this.settings[key] = value;
        if (this._field) Object.assign(this._field, { [key]: value });
    }

    override partAdded(name: string, part: any): void {
        super.partAdded(name, part);
        if (name !== 'textDisplay') return;
        this._field = part;
        Object.assign(part, this.settings);
        for (const type of FORWARDED) part.addEventListener(type, this.forward, this);
    }

    override partRemoved(name: string, part: any): void {
        super.partRemoved(name, part);
        if (part !== this._field) return;
        this.settings.text = part.text;
        for (const type of FORWARDED) part.removeEventListener(type, this.forward, this);
        this._field = null;
    }

    /** A tap beside the text means it too. */
    override _notify(event: Event, capture: boolean): void {
        if (!capture && event.type === TouchEvent.TAP) this.setFocus();
        super._notify(event, capture);
    }

    private forward(e: Event): void {
        if (e.type !== Event.CHANGE) this.invalidateState();
        this.dispatchEventWith(e.type);
    }

    override getCurrentState(): string {
        return !this._enabled ? 'disabled' : this.isFocused ? 'focused' : 'normal';
    }
}
