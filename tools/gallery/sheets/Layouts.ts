import { Event } from '#engine';
import type { GalleryLayoutsSkin } from '#types';
import { Sheet } from '../Sheet';

export class Layouts extends Sheet<GalleryLayoutsSkin> {
    readonly skinId = 'galleryLayoutsSkin';
    readonly title = '佈局';

    ready({ box, state0, room, size }: GalleryLayoutsSkin): void {
        state0.group!.addEventListener(Event.CHANGE, () => {
            box.currentState = state0.group!.selectedValue;
        });
        size.addEventListener(Event.CHANGE, () => {
            room.width = size.value;
        });
    }
}
