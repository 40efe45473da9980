import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_battle_speak_content_item extends RowOf({
    id: 0,
    script: 0,
    order: 0,
    /** Seconds until the next line. */
    time: 0,
    /** Camp of the speaker. */
    speaker: 0,
    content: '',
}) {}

/** The lines of each script, spoken in the table's order. */
export class s_battle_speak_content extends KeyTable(s_battle_speak_content_item) {
    static get Ins(): s_battle_speak_content {
        return Ins(s_battle_speak_content);
    }

    private readonly scripts = this.rowsBy('script');

    getContentIds(script: number): number[] | undefined {
        return this.scripts[script]?.map(row => this.look(row).id);
    }
}
