import { Ins } from '#core';
import { KeyTable, RowOf, type Row } from '#game';

export class s_effects_skills_text_item extends RowOf({ id: 0, name: '', desc: '' }) {}

/** What the effects that skills name do, for the book of effects. */
export class s_effects_skills_text extends KeyTable(s_effects_skills_text_item) {
    static get Ins(): s_effects_skills_text {
        return Ins(s_effects_skills_text);
    }

    private readonly rows = this.allRows();

    QueryByAll(): Row[] {
        return this.rows;
    }
}
