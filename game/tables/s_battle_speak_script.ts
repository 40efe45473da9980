import { Ins, RandGet } from '#core';
import { KeyTable, RowOf, type Dic, type Row } from '#game';

export class s_battle_speak_script_item extends RowOf({
    id: 0,
    /** The kind of speech that the battle asks for. */
    battle_type: 0,
    script: 0,
}) { }

/** Scripts for each kind of battle speech. */
export class s_battle_speak_script extends KeyTable(s_battle_speak_script_item) {
    static get Ins(): s_battle_speak_script { return Ins(s_battle_speak_script); }

    private readonly types: Dic<number[]> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        (this.types[row[1]] ??= []).push(row[0]);
    }

    /** One of a kind's scripts, a random one without an index. */
    getBy(battleType: number, index?: number | null): s_battle_speak_script_item | undefined {
        const ids = this.types[battleType];
        return ids && this.Query(ids[index ?? RandGet(ids.length)]);
    }
}
