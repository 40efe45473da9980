/** What the game keeps on parts of skins for later touches. */
declare module '../../dep_libs/engine/display/DisplayObject' {
    interface PartData {
        /** A long press has been reported; a tap handler of the same part may then do nothing. */
        is_touch_lasting?: boolean;
        /** When the finger came, in engine time; 0 when the press is over. */
        touch_begin_timer?: number;
        touch_begin_timer_id?: number;
        /** Effect that a tap plays. */
        tapSound?: string;
    }
}

export {};
