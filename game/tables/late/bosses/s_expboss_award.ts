import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class s_expboss_award_item extends RowOf({
    star: 0,
    /** Multiplier of the rewards in ten-thousandths. */
    rate: 0,
}) {}

/** What the star of an experience boss multiplies its rewards by. */
export class s_expboss_award extends TableOf(s_expboss_award_item) {
    static get Ins(): s_expboss_award {
        return Ins(s_expboss_award);
    }

    GetRate(star: number): number {
        return (this.at(star)?.rate ?? 10000) / 10000;
    }
}
