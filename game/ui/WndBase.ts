import { Event, type Component } from '#engine';

/** Base of the game's windows. */
export class WndBase<S = Component> {
    /** The shown skin; nothing while the window is hidden. */
    curSkin: S | null = null;

    OnCreateWindow(): void {
    }

    /** Listens to a part of the skin. */
    AddEvt(_part: string, _handler: (e: Event) => void, _context: unknown, _type?: string): void {
    }

    SimpleClose(): void {
    }
}
