import '../base/env';
import { BrowserAdapter, DOMAdapter, InstructionSet, RenderGroupSystem, type ICanvas, type RenderGroup } from 'pixi.js';

// The only file that says where the drawing library comes from.
export * from 'pixi.js';

// A new filter asks a canvas how precise its shader may be; without a page there is none to ask.
if (typeof document === 'undefined')
    DOMAdapter.set({ ...BrowserAdapter, createCanvas: () => ({ getContext: () => null }) as unknown as ICanvas });

// The library overwrites the steps of earlier frames only by and by, which would keep closed windows in memory.
InstructionSet.prototype.reset = function () {
    this.instructions.length = this.instructionSize = 0;
};

/** In frames. Hidden groups keep removed objects in memory until they are updated. */
const HIDDEN_UPDATE = 60;
const hiddenFor = new WeakMap<RenderGroup, number>();

// The library lays out and batches hidden groups in every frame.
const groups = RenderGroupSystem.prototype as unknown as { _updateRenderGroups(group: RenderGroup): void },
    update = groups._updateRenderGroups;
groups._updateRenderGroups = function (group) {
    const frames = group.root.visible || !group.renderGroupParent ? 0 : (hiddenFor.get(group) ?? 0) + 1;
    if (frames) hiddenFor.set(group, frames);
    if (frames % HIDDEN_UPDATE === 0) update.call(this, group);
};
