import { Ins } from '#core';
import { BattleMgr, KeyTable, RowOf } from '#game';

/** What a player gains while away, by the main-line stage reached. */
export class s_offline_map_item extends RowOf({
    mapid: 0,
    chapter_name: '',
    money: 0,
    exp: 0,
    exp_crystal: 0,
    pet_stone: 0,
    equip_quality: 0,
    pkg: 0,
}) {}

export class s_offline_map extends KeyTable(s_offline_map_item) {
    static get Ins(): s_offline_map {
        return Ins(s_offline_map);
    }

    getCurrItem(_keep = true): s_offline_map_item | undefined {
        return this.Query(BattleMgr.Ins.getNorMapId());
    }
}
