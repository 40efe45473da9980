/** How a skill met its target. */
export const HIT_RESULT = { none: 0, dodge: 1, plain: 2, critical: 3, heartStrike: 4 } as const;

/** What happens to a buff. */
export const BUFF_OP = { add: 1, update: 2, remove: 3 } as const;

/** What became of a skill record that was cast. */
export const CAST = {
    /** Its show has begun, or there was nothing to cast. */
    started: 0,
    /** There is no show; the results are applied. */
    applied: 1,
    /** The next record waits until all stand still. */
    wait: 2,
    /** The same, between the skills of a fighter who casts in another's turn. */
    waitForOther: 3,
} as const;
export type CastResult = (typeof CAST)[keyof typeof CAST];
