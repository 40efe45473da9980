import { Component, Event, type DisplayObject } from '#engine';

/** One page of the gallery. It wears a skin, and `ready` brings its parts to life. */
export abstract class Sheet<S> extends Component {
    abstract readonly skinId: string;
    abstract readonly title: string;

    /** The skin's parts, once it is there. */
    get parts(): S {
        return this as unknown as S;
    }

    abstract ready(parts: S): void;

    override createChildren(): void {
        super.createChildren();
        this.addEventListener(Event.COMPLETE, () => this.ready(this.parts));
        this.skinName = this.skinId;
    }
}

/** Calls back while an object is on the stage, once a frame. */
export function everyFrame(object: DisplayObject, call: () => void): void {
    object.addEventListener(Event.ENTER_FRAME, () => {
        if (object.stage) call();
    });
}
