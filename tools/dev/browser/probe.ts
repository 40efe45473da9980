import { frameLoop, player, type UIElement } from '#engine';
import { faults } from './faults';

/** The middle of an object on the page, for the mouse. */
function middleOf(object: UIElement): { x: number; y: number } {
    const p = object.localToGlobal(object.width / 2, object.height / 2),
        box = player.canvas!.getBoundingClientRect();
    return { x: box.left + (p.x / player.stage.stageWidth) * box.width, y: box.top + (p.y / player.stage.stageHeight) * box.height };
}

/** Waits until so many frames have been shown. */
async function frames(count: number): Promise<void> {
    for (let i = 0; i <= count; i++) await new Promise<void>(done => frameLoop.callLater(done));
}

/** For those who drive the page from outside. */
Object.assign(globalThis, { probe: { faults, frames, middleOf } });
