import { Ins } from '#core';
import { GetEffectVal, RowOf, s_effect, TableOf, valuesOf, type Row } from '#game';

/** A level of a guild beast. */
export class s_fb_levup_item extends RowOf({
    id: 0,
    gb_type: 0,
    fb_name: '',
    lev: 0,
    need_god_power: 0,
    attr_type1: 0,
    attr_val1: 0,
    /** Its model. */
    body: '',
    /** Health from which the row's buff holds. */
    hp_toplimit: 0,
    /** Hundredths of a percent. */
    effect_num: 0,
}) {
    get attr_desc(): string {
        return `${this.fb_name}${s_effect.Ins.QueryDesc(this.attr_type1)}+${GetEffectVal(this.attr_type1, this.attr_val1)}`;
    }
}

export class s_fb_levup extends TableOf(s_fb_levup_item) {
    static get Ins(): s_fb_levup {
        return Ins(s_fb_levup);
    }

    /** Beast, level. */
    private readonly fbDicInfo = this.rowBy('gb_type', 'lev');

    Query(type: number, lev: number): s_fb_levup_item | undefined {
        return this.view(this.fbDicInfo[type]?.[lev]);
    }

    /** The level whose buff a beast of that health gives: the highest threshold, then the highest level. */
    QueryByHp(type: number, hp: number): s_fb_levup_item | undefined {
        let best = 0,
            chosen: Row | undefined;
        for (const row of valuesOf(this.fbDicInfo[type])) {
            const { hp_toplimit } = this.look(row);
            if (hp_toplimit <= hp && hp_toplimit >= best) [best, chosen] = [hp_toplimit, row];
        }
        return this.view(chosen);
    }

    QueryEffectNum(type: number, hp: number): number {
        return this.QueryByHp(type, hp)?.effect_num ?? 0;
    }
}
