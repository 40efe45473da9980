import { Bitmap, DisplayObjectContainer, TextField, type ResourceEvent } from '#engine';
import { loader, ResProxy } from '#core';

/** Shows how far the first loading has come, in hosts without a page of their own. */
export interface ILoaderView {
    setTips(text: string): void;
    onProgress(e: ResourceEvent): void;
}

export class LoadingUI extends DisplayObjectContainer implements ILoaderView {
    private tip = '正在启动';
    private readonly label = new TextField();

    constructor(width: number, height: number) {
        super();
        const picture = loader.loaderState.gBgResTag;
        if (picture) {
            const background = new Bitmap();
            background.width = width;
            background.height = height;
            this.addChild(background);
            ResProxy.Ins.loadImagePre(picture).then(
                texture => {
                    background.texture = texture;
                },
                () => {},
            );
        }
        this.label.width = width || 720;
        this.label.y = (height || 300) - 100;
        this.label.textAlign = 'center';
        this.label.size = 30;
        this.label.fontFamily = '黑体';
        this.label.textColor = 0xffffff;
        this.label.stroke = 2;
        this.label.strokeColor = 0x3c3c3c;
        this.addChild(this.label);
        this.setTips(this.tip);
    }

    setTips(text: string): void {
        this.label.text = this.tip = text;
    }

    onProgress({ itemsLoaded, itemsTotal }: ResourceEvent): void {
        this.label.text = `${this.tip}(${itemsLoaded}/${itemsTotal})`;
    }
}
