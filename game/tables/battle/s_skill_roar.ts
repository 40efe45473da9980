import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_skill_roar_item extends RowOf({
    id: 0,
    /** The words on his banner. */
    banner: '',
}) {}

/** What a fighter shouts when he casts a skill, by its type. */
export class s_skill_roar extends KeyTable(s_skill_roar_item) {
    static get Ins(): s_skill_roar {
        return Ins(s_skill_roar);
    }
}
