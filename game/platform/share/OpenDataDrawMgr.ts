import { Texture, type Image } from '#engine';
import { Ins } from '#core';
import { VQTimerMgr } from '#game';

const UPLOAD_MS = 16;

export interface OpenDataMessage {
    command: 'type' | 'open' | 'invite' | 'refresh' | 'close' | 'receive_invite' | 'prepage' | 'nextpage';
    key?: unknown;
    uiInfo?: object;
}

/** What sharing uses of a mini-game host. */
export interface ShareHost {
    getOpenDataContext(): { canvas?: HTMLCanvasElement; postMessage(message: OpenDataMessage): void };
    getLaunchOptionsSync(): { query?: Record<string, string> };
    updateShareMenu(options: object): void;
    setMessageToFriendQuery(query: object): void;
    onShareMessageToFriend?(listener: (result: unknown) => void): void;
    onInteractiveStorageModified(listener: () => void): void;
    onShow(listener: () => void): void;
    offShow(listener: () => void): void;
    previewImage(options: { urls: string[] }): void;
}

export function shareHost(): ShareHost | undefined {
    const { qq, wx } = globalThis as { qq?: ShareHost; wx?: ShareHost };
    return qq ?? wx;
}

/** Only the host's open-data context may read the player's friends. It takes messages, and draws them into a canvas that the game shows. */
export class OpenDataDrawMgr {
    static get Ins(): OpenDataDrawMgr {
        return Ins(OpenDataDrawMgr);
    }

    private textureSC: Texture | null = null;

    getSharedCanvas(): HTMLCanvasElement | undefined {
        return shareHost()?.getOpenDataContext().canvas;
    }

    postMessage(message: OpenDataMessage): void {
        shareHost()?.getOpenDataContext().postMessage(message);
    }

    /** Shows the canvas at its present size, and uploads it again and again until `OnHideWindow`. */
    updateImg(image: Image): void {
        const canvas = this.getSharedCanvas();
        if (!canvas) return;
        if (this.textureSC?.width !== canvas.width || this.textureSC.height !== canvas.height) {
            this.textureSC?.dispose();
            this.textureSC = Texture.from(canvas);
        }
        image.source = this.textureSC;
        this.OnHideWindow();
        VQTimerMgr.Ins.Register(this.onTimer, this, UPLOAD_MS);
    }

    OnHideWindow(): void {
        VQTimerMgr.Ins.UnRegister(this.onTimer, this);
    }

    private onTimer(): void {
        this.textureSC?.refresh();
    }
}
