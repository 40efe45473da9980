import type { Image } from '#engine';
import { OpenDataDrawMgr, WndBase, type OpenDataMessage } from '#game';

/** A window that may show what the host draws of the player's friends. */
export class WndOpenDataDraw<S> extends WndBase<S> {
    private isDrawn = false;

    protected get sharedCanvas(): HTMLCanvasElement | undefined {
        return OpenDataDrawMgr.Ins.getSharedCanvas();
    }

    protected postMessage(message: OpenDataMessage): void {
        OpenDataDrawMgr.Ins.postMessage(message);
    }

    /** Has the host draw a kind of picture at the size of the image, which then follows it until the window closes. */
    protected updOpenDataImg(image: Image, type: 'share' | 'share_gift' | 'rank', layout: Omit<OpenDataMessage, 'command'>): void {
        const canvas = this.sharedCanvas;
        if (!canvas) return;
        canvas.width = image.width;
        canvas.height = image.height;
        this.postMessage({ command: 'type', key: type });
        this.postMessage({ command: 'open', ...layout });
        OpenDataDrawMgr.Ins.updateImg(image);
        this.isDrawn = true;
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        if (this.isDrawn) OpenDataDrawMgr.Ins.OnHideWindow();
        this.isDrawn = false;
    }
}
