import { Component } from '../Component';
import { isElement, type UIElement } from '../UIElement';
import { Step } from '../Validator';

/** A value between two ends. It is held between them when the object is brought up to date, so that the order of setting doesn't matter. */
export class Range extends Component {
    _min = 0;
    _max = 100;
    _value = 0;
    snapInterval = 0;
    /** The part `thumb`, which shows the value. */
    protected thumbPart: UIElement | null = null;

    override partAdded(name: string, part: any): void {
        super.partAdded(name, part);
        if (name === 'thumb' && isElement(part)) this.thumbPart = part;
    }

    override partRemoved(name: string, part: any): void {
        super.partRemoved(name, part);
        if (part === this.thumbPart) this.thumbPart = null;
    }

    get minimum(): number {
        return this._min;
    }
    set minimum(v: number) {
        this._min = +v || 0;
        this._mark(Step.props);
    }

    get maximum(): number {
        return this._max;
    }
    set maximum(v: number) {
        this._max = +v || 0;
        this._mark(Step.props);
    }

    get value(): number {
        return this._value;
    }
    set value(v: number) {
        this._value = +v || 0;
        this._mark(Step.props);
    }

    override commitProperties(): void {
        super.commitProperties();
        this._value = Math.max(this._min, Math.min(this._max, this._value));
        this._valueCommitted();
    }

    /** Minimum, maximum or value may have changed. */
    _valueCommitted(): void {
        this._mark(Step.layout);
    }
}
