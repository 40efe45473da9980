import { Button, TouchEvent } from '#engine';
import type { GalleryButtonsSkin } from '#types';
import { Sheet } from '../Sheet';

export class Buttons extends Sheet<GalleryButtonsSkin> {
    readonly skinId = 'galleryButtonsSkin';
    readonly title = '按鈕';
    private taps = 0;

    ready({ act0, tab1, nav1, said }: GalleryButtonsSkin): void {
        for (const { flag } of [act0, tab1, nav1]) flag.visible = true;
        this.addEventListener(TouchEvent.TAP, e => {
            if (e.target instanceof Button) said.text = `${e.target.label || '圖示'}：點了 ${++this.taps} 次`;
        });
    }
}
