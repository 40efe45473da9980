import { clearTimeout, DefaultScreenAdapter, setTimeout, type StageSize } from '#engine';
import { Config, Ins, VQScrObserver } from '#core';

/** What the screen's shape makes of the stage. */
export interface ScreenSize extends Required<StageSize> {
    /** Room kept for the status bar, in points of the stage. */
    top: number;
}

const NEWS_DT = 100;
const FIT_RATE = 0.512;

const even = (v: number) => (v % 2 === 1 ? v + 1 : v);
const ratio = (a: number, b: number) => a / b || 1;

/** Fits the stage to the screen's shape: within its limits it grows in one direction, never in both. */
export class VQScreenAdapter extends DefaultScreenAdapter {
    static get Ins(): VQScreenAdapter {
        return Ins(VQScreenAdapter);
    }

    // The settings are complete before the engine starts.
    readonly minWidth = Config.GAME_W;
    readonly minHeight = Config.GAME_H;
    readonly maxWidth = Config.GAME_W_MAX;
    readonly maxHeight = Config.GAME_H_MAX;
    /** Limits of the stage's height divided by its width. */
    readonly thinScale = this.maxHeight / this.minWidth;
    readonly midMaxScale = this.maxHeight / this.maxWidth;
    readonly midMinScale = this.minHeight / this.minWidth;
    readonly fatScale = this.minHeight / this.maxWidth;

    /** The last result; empty until the engine has asked once. */
    sizeObj: ScreenSize | null = null;
    /** Widens the stage towards the screen's shape, so that less of the screen stays empty. */
    exatFit = false;
    /** Height of the status bar in pixels of the screen. */
    private sbHeight = 0;
    private newsTimer = 0;

    setStatusBarH(pixels: number): void {
        this.sbHeight = pixels;
    }

    override calculateStageSize(_scaleMode: string, width: number, height: number): ScreenSize {
        const isTight = height - width * this.thinScale < this.sbHeight;
        const kept = isTight ? Math.trunc(this.sbHeight / 2) : this.sbHeight;
        const [w, h] = this.stageFor((height - kept) / width);
        const stageWidth = even(w),
            stageHeight = even(h);
        const size: ScreenSize = {
            stageWidth,
            stageHeight,
            relStageWidth: stageWidth,
            relStageHeight: stageHeight,
            displayWidth: width,
            displayHeight: height,
            top: isTight ? (kept / height) * h : 0,
        };
        if (!Config.IS_XIAOYOUXI && !Config.FULL_FIT) this.fit(size, width, height);
        this.sizeObj = size;
        this.announce();
        return size;
    }

    private stageFor(shape: number): [w: number, h: number] {
        const { minWidth, minHeight, maxWidth, maxHeight } = this;
        if (shape < this.fatScale) return [maxWidth, minHeight];
        if (shape > this.thinScale) return [minWidth, maxHeight];
        const isWide = shape < (Config.USE_MAX_SIZE ? this.midMaxScale : this.midMinScale);
        if (Config.USE_MAX_SIZE) return isWide ? [maxWidth, Math.trunc(maxWidth * shape)] : [Math.trunc(maxHeight / shape), maxHeight];
        return isWide ? [Math.trunc(minHeight / shape), minHeight] : [minWidth, Math.trunc(minWidth * shape)];
    }

    /** Shows the stage in its own shape inside the screen. */
    private fit(size: ScreenSize, width: number, height: number): void {
        const { stageWidth, stageHeight } = size;
        if (this.exatFit || Config.FIT_RATE) {
            const screen = ratio(width, height);
            if (ratio(stageWidth, stageHeight) > screen) {
                const wanted = stageWidth / Math.max(screen, Config.FIT_RATE || FIT_RATE) - stageHeight;
                size.relStageHeight += Math.max(0, Math.min(wanted, Math.trunc(stageHeight / 8)));
            } else size.relStageWidth += Math.min(stageHeight * screen - stageWidth, Math.trunc(stageWidth / 4));
        }
        const scaleX = ratio(width, size.relStageWidth),
            scaleY = ratio(height, size.relStageHeight);
        if (scaleY > scaleX) size.displayHeight = Math.ceil(size.relStageHeight * scaleX);
        else size.displayWidth = Math.ceil(size.relStageWidth * scaleY);
        size.displayWidth = even(size.displayWidth);
        size.displayHeight = even(size.displayHeight);
    }

    /** One event for a burst of changes, once the screen has come to rest. */
    private announce(): void {
        clearTimeout(this.newsTimer);
        this.newsTimer = setTimeout(() => VQScrObserver.dispatchEvent(VQScrObserver.SIZE_CHG), null, NEWS_DT);
    }
}
