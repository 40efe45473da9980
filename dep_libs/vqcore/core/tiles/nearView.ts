import type { Rectangle } from '#engine';
import { Rect } from '#core';

/** What stands this near to the view is on the display. */
const NEAR = 50;
const view = new Rect();

/** The part of a map that is shown or about to be, for a map that stands at a place of the world. Each call writes the same rectangle anew. */
export function nearView(camera: Rectangle, mapX = 0, mapY = 0): Rect {
    view.Reset(camera.x - mapX - NEAR, camera.y - mapY - NEAR, camera.width + 2 * NEAR, camera.height + 2 * NEAR);
    return view;
}
