import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_skill_cd_item extends RowOf({
    id: 0,
    /** Rounds before the first cast, and after each. */
    cd_before: 0,
    cd_after: 0,
}) {}

/** Cool-downs of element skills, by skill id. */
export class s_skill_cd extends KeyTable(s_skill_cd_item) {
    static get Ins(): s_skill_cd {
        return Ins(s_skill_cd);
    }
}
