import { Ins, RandGet } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_battle_speak_script_item extends RowOf({
    id: 0,
    /** The kind of speech that the battle asks for. */
    battle_type: 0,
    script: 0,
}) {}

/** Scripts for each kind of battle speech. */
export class s_battle_speak_script extends KeyTable(s_battle_speak_script_item) {
    static get Ins(): s_battle_speak_script {
        return Ins(s_battle_speak_script);
    }

    private readonly types = this.rowsBy('battle_type');

    /** One of a kind's scripts, a random one without an index. */
    getBy(battleType: number, index?: number | null): s_battle_speak_script_item | undefined {
        const rows = this.types[battleType];
        return rows && this.view(rows[index ?? RandGet(rows.length)]);
    }
}
