import type { DisplayObject } from '#engine';
import { NorLayer } from '#core';

/** Takes every touch that nothing in it takes, wherever on the stage. */
export class ContainerDOTouch extends NorLayer {
    override hitTest(stageX: number, stageY: number): DisplayObject | null {
        return this.visible && this.touchEnabled ? (super.hitTest(stageX, stageY) ?? this) : null;
    }
}
