import type { DisplayObject, Maker } from '#engine';
import { DegreeWithY } from '#core';

const ids = { next: 1 };

/** What every animation can do with its place on the display, whatever draws it. */
export function placedAni<T extends Maker<DisplayObject>>(Base: T) {
    return class extends Base {
        override tag: any = '';
        oX = 0;
        oY = 0;
        SEQ_ID = 0;

        Reset(): void {
            this.tag = '';
            this.oX = this.oY = this.SEQ_ID = 0;
            this.alpha = this.scaleX = this.scaleY = 1;
            this.rotation = 0;
            // One that has played once may have been hidden by its last owner.
            this.visible = true;
            this.blendMode = 'normal';
        }

        RefreshID(): void {
            if (ids.next < 1) ids.next = 1;
            this.SEQ_ID = ids.next++;
        }

        SetPos(x: number, y: number): void {
            this.x = x + this.oX;
            this.y = y + this.oY;
        }

        RotateTo(dx: number, dy: number): void {
            this.rotation = DegreeWithY(dx, dy);
        }

        /** A mirrored animation stays mirrored. */
        SetScale(scale: number): void {
            this.scaleX = this.scaleX < 0 ? -scale : scale;
            this.scaleY = scale;
        }

        get Rotation(): number {
            return this.rotation;
        }
        set Rotation(v: number) {
            this.rotation = v;
        }
    };
}
