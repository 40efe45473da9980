import { Ins } from '#core';
import { RowOf, TableOf, VQGuildMgr } from '#game';
import { FmlBattleMgr } from '#late';

/** The battle map of a node at a level. */
export class s_guild_battle_map_item extends RowOf({ id: 0, nodeId: 0, petLev: 0, mapId: 0 }) {}

export class s_guild_battle_map extends TableOf(s_guild_battle_map_item) {
    static get Ins(): s_guild_battle_map {
        return Ins(s_guild_battle_map);
    }

    /** Node, level. */
    private readonly infObj = this.rowBy('nodeId', 'petLev');

    /** Side 1 goes by the player's guild, the other by the guild it meets. */
    GetMapId(node: number, side: number, a: number, b: number): number {
        const lev = side === 1 ? (VQGuildMgr.Ins.GetMyGuildInfo()?.lev ?? 1) : FmlBattleMgr.Ins.GetOtherPetLev(a, b);
        return this.mapAt(node, lev);
    }

    /** @param lev of the guild that holds the node */
    mapAt(node: number, lev: number): number {
        return this.look(this.infObj[node]?.[lev])?.mapId ?? 0;
    }
}
