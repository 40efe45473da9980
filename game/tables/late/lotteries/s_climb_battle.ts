import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** A floor of the climbing battle; the one above has the next map id. */
export class s_climb_battle_item extends RowOf({
    map_id: 0,
    win_score: 0,
    lost_score: 0,
    gift: 0,
    npc_win_gift: 0,
    npc_loss_gift: 0,
    player_win_gift: 0,
    player_loss_gift: 0,
    super_gift: 0,
}) {}

export class s_climb_battle extends KeyTable(s_climb_battle_item) {
    static get Ins(): s_climb_battle {
        return Ins(s_climb_battle);
    }

    override Query(mapId: number): s_climb_battle_item | undefined {
        return this.at(mapId);
    }
}
