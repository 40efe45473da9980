import type { Texture } from '../../display/Texture';
import type { Image } from '../Image';
import type { Label } from '../Label';
import { Pressable } from './Pressable';

/** Parts: `labelDisplay` shows the label, `iconDisplay` the icon. */
export class Button extends Pressable {
    _label = '';
    _icon: string | Texture = '';
    _labelPart: Label | null = null;
    _iconPart: Image | null = null;

    constructor() {
        super();
        // The button itself is what is touched.
        this._touchChildren = false;
    }

    get label(): string {
        return this._label;
    }
    set label(v: string) {
        this._label = v ?? '';
        if (this._labelPart) this._labelPart.text = this._label;
    }

    get icon(): string | Texture {
        return this._icon;
    }
    set icon(v: string | Texture) {
        this._icon = v ?? '';
        if (this._iconPart) this._iconPart.source = this._icon;
    }

    /** What the skin itself writes or shows there stays until the program gives something else. */
    override partAdded(name: string, part: any): void {
        super.partAdded(name, part);
        if (name === 'labelDisplay') {
            this._labelPart = part;
            if (this._label) part.text = this._label;
        } else if (name === 'iconDisplay') {
            this._iconPart = part;
            if (this._icon) part.source = this._icon;
        }
    }

    override partRemoved(name: string, part: any): void {
        super.partRemoved(name, part);
        if (part === this._labelPart) this._labelPart = null;
        if (part === this._iconPart) this._iconPart = null;
    }
}
