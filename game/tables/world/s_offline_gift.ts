import { Ins } from '#core';
import { BattleMgr, KeyTable, RowOf, type Dic, type Row } from '#game';

/** A package of the offline gift of a stage. */
export class s_offline_gift_item extends RowOf({
    id: 0,
    mapid: 0,
    /** Counted from 1. */
    pkg_order: 0,
    pkg_id: 0,
}) {}

export class s_offline_gift extends KeyTable(s_offline_gift_item) {
    static get Ins(): s_offline_gift {
        return Ins(s_offline_gift);
    }

    /** Package ids of a map by their order. */
    private readonly m_map2pkgids: Dic<number[]> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { mapid, pkg_order, pkg_id } = this.look(row);
        (this.m_map2pkgids[mapid] ??= [])[pkg_order] = pkg_id;
    }

    getPkgIds(mapId: number): number[] {
        return this.m_map2pkgids[mapId] ?? [];
    }

    getPkgId(mapId: number, order = 1): number | undefined {
        return this.getPkgIds(mapId)[order];
    }

    getCurrPkgOrder(): number {
        return 1;
    }

    getCurPkgId(): number | undefined {
        return this.getPkgId(BattleMgr.Ins.getNorMapId(), this.getCurrPkgOrder());
    }
}
