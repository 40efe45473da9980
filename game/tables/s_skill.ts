/*
 * Declares the fields of a skill row and a KeyTable over them, adding only the shared instance.
 */
import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_skill_item extends RowOf({ id: 0, name: '', expend_MP: 0, battle_power: 0 }) { }

/** The skills. */
export class s_skill extends KeyTable(s_skill_item) {
    static get Ins(): s_skill { return Ins(s_skill); }
}
