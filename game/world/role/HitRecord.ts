import { DIGITAL, HIT_RESULT } from '#game';

const WORDS: Record<number, string | undefined> = { [DIGITAL.shared]: '分担', [DIGITAL.shield]: '吸收' };
const STRONG: Record<number, [word: string, kind: DIGITAL] | undefined> = {
    [HIT_RESULT.critical]: ['暴击', DIGITAL.crit],
    [HIT_RESULT.heartStrike]: ['会心一击', DIGITAL.heart],
};

/** A number that waits to rise from a role. */
export class HitRecord {
    /** Below 0 it heals. */
    nDmg = 0;
    /** See `HIT_RESULT`. */
    eAtkType = 0;
    eType = DIGITAL.hurt;
    /** The attribute that was changed. */
    attType = 0;
    /** Stands before the number. */
    extInfo = '';

    describe(): { text: string; kind: DIGITAL } {
        if (this.eAtkType === HIT_RESULT.dodge) return { text: '闪避', kind: DIGITAL.dodge };
        const strong = STRONG[this.eAtkType];
        let kind = this.nDmg < 0 ? DIGITAL.heal : this.eType;
        if (strong && kind !== DIGITAL.heal) kind = strong[1];
        return { text: `${WORDS[kind] ?? ''}${this.extInfo}${strong?.[0] ?? ''}${Math.abs(this.nDmg)}`, kind };
    }
}
