import { DefaultScreenAdapter, type StageSize } from '#engine';
import { Ins } from '#core';

/** Fits the stage to the screen's shape. */
export class VQScreenAdapter extends DefaultScreenAdapter {
    static get Ins(): VQScreenAdapter { return Ins(VQScreenAdapter); }

    /** The last result; empty until the engine has asked once. */
    sizeObj: StageSize | null = null;
    exatFit = false;
    /** Height of the status bar in pixels of the screen. */
    private sbHeight = 0;

    setStatusBarH(pixels: number): void {
        this.sbHeight = pixels;
    }

    override calculateStageSize(...screen: Parameters<DefaultScreenAdapter['calculateStageSize']>): StageSize {
        return this.sizeObj = super.calculateStageSize(...screen);
    }
}
