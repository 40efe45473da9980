import { Ins, RateHitTest } from '#core';
import { ATTR, BATTLE_SPEAK_CFG, KeyTable, ownAttr, RowOf } from '#game';

export class s_battle_speak_type_item extends RowOf({
    id: 0,
    /** In ten-thousandths. */
    chance: 0,
}) {
    /** Draws whether this battle has speech; at some levels every battle has. */
    canTrigger(): boolean {
        const { min_lev, max_lev } = BATTLE_SPEAK_CFG.force,
            level = ownAttr(ATTR.level);
        return (level >= min_lev && level <= max_lev) || RateHitTest(this.chance);
    }
}

/** How often fighters speak, by the kind of battle. */
export class s_battle_speak_type extends KeyTable(s_battle_speak_type_item) {
    static get Ins(): s_battle_speak_type {
        return Ins(s_battle_speak_type);
    }
}
