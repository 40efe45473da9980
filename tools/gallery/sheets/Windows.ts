import { TextParser, TouchEvent } from '#engine';
import type { GalleryWindowsSkin } from '#types';
import { Sheet } from '../Sheet';

export class Windows extends Sheet<GalleryWindowsSkin> {
    readonly skinId = 'galleryWindowsSkin';
    readonly title = '視窗';

    ready({ dialog, again }: GalleryWindowsSkin): void {
        const { question, yes, no, sT } = dialog;
        question.textFlow = TextParser.Ins.parse('是否花費 <font color=0xd35f00><b>200 元寶</b></font> 刷新商店？');
        const show = (visible: boolean) => {
            dialog.visible = visible;
            if (visible) sT.play();
        };
        yes.addEventListener(TouchEvent.TAP, () => show(false));
        no.addEventListener(TouchEvent.TAP, () => show(false));
        again.addEventListener(TouchEvent.TAP, () => show(true));
        // The dialog grows from its middle.
        dialog.anchorOffsetX = dialog.width / 2;
        dialog.anchorOffsetY = dialog.height / 2;
        show(true);
    }
}
