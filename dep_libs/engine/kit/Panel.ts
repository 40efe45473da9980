import { Component } from './Component';
import type { Label } from './Label';

/** A component with a title, shown by its part `titleDisplay`. */
export class Panel extends Component {
    _title = '';
    private titlePart: Label | null = null;

    get title(): string {
        return this._title;
    }
    set title(v: string) {
        this._title = v ?? '';
        if (this.titlePart) this.titlePart.text = this._title;
    }

    override partAdded(name: string, part: any): void {
        super.partAdded(name, part);
        if (name !== 'titleDisplay') return;
        this.titlePart = part;
        if (this._title) part.text = this._title;
    }

    override partRemoved(name: string, part: any): void {
        super.partRemoved(name, part);
        if (part === this.titlePart) this.titlePart = null;
    }
}
