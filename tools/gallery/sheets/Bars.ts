import { setTimeout, TouchEvent, type Label, type ProgressBar } from '#engine';
import type { GalleryBarsSkin } from '#types';
import { everyFrame, Sheet } from '../Sheet';

export class Bars extends Sheet<GalleryBarsSkin> {
    readonly skinId = 'galleryBarsSkin';
    readonly title = '進度';

    ready({ bar0, bar1, bar2, bar3, left, slow, jump, up, down, less, more }: GalleryBarsSkin): void {
        const moving: (ProgressBar & { vqPrgVal: Label })[] = [bar0, bar1, bar2, bar3, left, slow, jump],
            byHand = [left, slow, jump, up, down];
        everyFrame(this, () => {
            for (const bar of moving)
                bar.vqPrgVal.text = `${Math.round(bar.shownValue).toLocaleString('en')} / ${bar.maximum.toLocaleString('en')}`;
        });
        const step = (by: number) => {
            for (const bar of byHand) bar.value = Math.max(0, Math.min(100, bar.value + by));
        };
        step(50);
        less.addEventListener(TouchEvent.TAP, () => step(-15));
        more.addEventListener(TouchEvent.TAP, () => step(15));
        const change = () => {
            if (!this.stage) return;
            for (const bar of [bar0, bar1, bar2, bar3]) bar.value = bar.maximum * Math.random();
            setTimeout(change, null, 1200);
        };
        setTimeout(change, null, 1200);
    }
}
