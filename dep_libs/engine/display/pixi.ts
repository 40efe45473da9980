import '../base/env';
import { BrowserAdapter, DOMAdapter, InstructionSet, type ICanvas } from 'pixi.js';

// The only file that says where the drawing library comes from.
export * from 'pixi.js';

// A new filter asks a canvas how precise its shader may be; without a page there is none to ask.
if (typeof document === 'undefined')
    DOMAdapter.set({ ...BrowserAdapter, createCanvas: () => ({ getContext: () => null }) as unknown as ICanvas });

// Steps of earlier frames, which the library writes over only by and by, would keep closed windows alive.
InstructionSet.prototype.reset = function () {
    this.instructions.length = this.instructionSize = 0;
};
