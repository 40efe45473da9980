import { Rectangle } from '../base/geometry';
import { frameLoop } from '../time/FrameLoop';
import type { DisplayObject } from './DisplayObject';
import { DisplayObjectContainer } from './DisplayObjectContainer';

/** Root of everything shown. A touch that hits nothing belongs to it. */
export class Stage extends DisplayObjectContainer {
    /** Size of the whole stage in its own points. */
    stageWidth = 0;
    stageHeight = 0;
    maxTouches = 2;

    constructor() {
        super();
        this._stage = this;
        this._onStage = true;
        this._touchEnabled = true;
    }

    get frameRate(): number {
        return frameLoop.frameRate;
    }
    set frameRate(v: number) {
        frameLoop.frameRate = v;
    }

    /** The "render" event comes on every drawn frame; nothing has to be asked for. */
    invalidate(): void {}

    override _contentBounds(out: Rectangle): Rectangle {
        return out.setTo(0, 0, this.stageWidth, this.stageHeight);
    }

    override hitTest(stageX: number, stageY: number): DisplayObject {
        return super.hitTest(stageX, stageY) ?? this;
    }
}
