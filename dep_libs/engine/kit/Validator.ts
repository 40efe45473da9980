import { reportFault } from '../base/report';
import type { DisplayObject } from '../display/DisplayObject';
import { frameLoop } from '../time/FrameLoop';

/** What a kit object may have to do again. */
export const Step = { props: 1, size: 2, layout: 4 } as const;

/** A kit object as the validator sees it. */
export interface Validated extends DisplayObject {
    /** Steps that are due. */
    _dirty: number;
    _commitNow(): void;
    _measureNow(): void;
    _layoutNow(): void;
    _tellReady(): void;
}

/** Objects waiting for one step, by their depth on the stage. */
class Waiting {
    private rows: Validated[][] = [];
    size = 0;

    add(object: Validated, depth: number): void {
        while (this.rows.length <= depth) this.rows.push([]);
        this.rows[depth]!.push(object);
        this.size++;
    }

    /** Parents first; what is added for a depth that has passed waits for the next round. */
    down(run: (o: Validated) => void): void {
        for (let d = 0; d < this.rows.length; d++) this.take(d, run);
    }

    /** Children first. */
    up(run: (o: Validated) => void): void {
        for (let d = this.rows.length - 1; d >= 0; d--) this.take(d, run);
    }

    private take(depth: number, run: (o: Validated) => void): void {
        const row = this.rows[depth]!;
        if (!row.length) return;
        this.rows[depth] = [];
        this.size -= row.length;
        for (const object of row) if (object._stage) run(object);
    }
}

/** Runs a step of one object; what it throws is reported, and the others still have their turn. */
const reported = (step: (o: Validated) => void) => (object: Validated) => {
    try {
        step(object);
    } catch (e) {
        reportFault(e);
    }
};

export const commitOne = reported(o => o._commitNow());
export const measureOne = reported(o => o._measureNow());
export const layoutOne = reported(o => o._layoutNow());
const tell = reported(o => o._tellReady());

function depthOf(object: Validated): number {
    let depth = 0;
    for (let p = object._parent; p; p = p._parent) depth++;
    return depth;
}

/** Brings the kit objects on the stage up to date: their properties, then their sizes, then their layout. */
export class Validator {
    private props = new Waiting();
    private sizes = new Waiting();
    private layouts = new Waiting();
    private ready = new Waiting();

    /** Takes an object on the stage in for the steps given. */
    add(object: Validated, steps: number): void {
        const depth = depthOf(object);
        if (steps & Step.props) this.props.add(object, depth);
        if (steps & Step.size) this.sizes.add(object, depth);
        if (steps & Step.layout) this.layouts.add(object, depth);
    }

    /** The object has a skin and its first layout; it is notified when the round is over. */
    addReady(object: Validated): void {
        this.ready.add(object, depthOf(object));
    }

    /** Goes on while handlers make new work, but not without end: the rest waits for the next frame. */
    validate(): void {
        for (let round = 0; round < 10 && (this.props.size || this.sizes.size || this.layouts.size || this.ready.size); round++) {
            this.props.down(commitOne);
            this.sizes.up(measureOne);
            this.layouts.down(layoutOne);
            // Windows opened together begin in that order.
            this.ready.up(tell);
        }
    }
}

export const validator = new Validator();
frameLoop.validate = () => validator.validate();
