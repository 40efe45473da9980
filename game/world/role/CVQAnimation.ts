import { VQAnimation } from '#core';

/** A part of a figure or an effect on it. Its `SEQ_ID` is the number of the part, or the handle of the effect. */
export class CVQAnimation extends VQAnimation {
    /** Takes a new handle and returns it. */
    override RefreshID(): number {
        super.RefreshID();
        return this.SEQ_ID;
    }
}
