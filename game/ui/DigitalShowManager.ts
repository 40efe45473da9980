import type { DisplayObject } from '#engine';
import { Ins } from '#core';

/** Floating numbers. */
export class DigitalShowManager {
    static get Ins(): DigitalShowManager { return Ins(DigitalShowManager); }

    Load(): void {}
    /** Beside a part of a window. */
    AddUIDgShow(_part: DisplayObject, _text: string, _x: number, _y: number, _style: number): void {}
}
