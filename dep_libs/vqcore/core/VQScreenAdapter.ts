import { type StageSize, DefaultScreenAdapter } from '#engine';
import { Ins } from '#core';

/** Fits the stage to the screen's shape. */
export class VQScreenAdapter extends DefaultScreenAdapter {
    static get Ins(): VQScreenAdapter { return Ins(VQScreenAdapter); }

    /** The last result; empty until the engine has asked once. */
    sizeObj: StageSize | null = null;
}
