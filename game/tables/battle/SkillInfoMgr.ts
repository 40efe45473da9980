import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class SkillInfoData extends RowOf({
    /** The skill type; the row of type 0 serves all skills without a row. */
    type: 0,
    show: 0,
    /** Looks may have a show of their own for skills of this category (`s_look_show`); 0 for none. */
    category: 0,
}) {}

/** The show of each skill type. */
export class SkillInfoMgr extends TableOf(SkillInfoData) {
    static get Ins(): SkillInfoMgr {
        return Ins(SkillInfoMgr);
    }

    Query(skillType: number): number {
        return (this.at(skillType) ?? this.at(0))?.show ?? 0;
    }

    GetSSCate(skillType: number): number {
        return (this.at(skillType) ?? this.at(0))?.category ?? 0;
    }
}
