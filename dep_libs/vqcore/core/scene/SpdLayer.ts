import { DisplayObjectContainer, type DisplayObject } from '#engine';
import { WorldObject } from '#core';

/** How fast objects live in the layers of battles, and in those of the map. */
export const FR_STD = 1;
export const FR_NOR = 1.15;

/** A layer that says how fast the objects in it live. */
export interface ISpdLayer {
    OnFRateSTDUpded(): void;
}

export class SpdLayer extends DisplayObjectContainer implements ISpdLayer {
    /** Each kind of layer has its own. */
    static rate = FR_STD;

    private get rate(): number {
        return (this.constructor as typeof SpdLayer).rate;
    }

    override addChild<T extends DisplayObject>(child: T): T {
        if (child instanceof WorldObject) child.UpdFRateSTD(this.rate);
        return super.addChild(child);
    }

    /** The rate has changed. */
    OnFRateSTDUpded(): void {
        for (let i = this.numChildren - 1; i >= 0; i--) {
            const child = this.children[i];
            if (child instanceof WorldObject) child.UpdFRateSTD(this.rate);
        }
    }
}
