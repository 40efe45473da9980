import { Ins } from '#core';

/** Taps on the map. */
export class MapClickMgr {
    static get Ins(): MapClickMgr { return Ins(MapClickMgr); }

    Init(): boolean { return true; }
}
