import { ilog, Ins } from '#core';
import { RowOf, TableOf, type Dic, type Row } from '#game';

/** A variant of a tile map. */
export class s_map_info_item extends RowOf({
    id: 0,
    name: '',
    wL: 0,
    wT: 0,
    /** px */
    mW: 0,
    mH: 0,
    bornX: 0,
    bornY: 0,
    /** Where monsters stand, as [x, y]. */
    monsPosArr: [] as [x: number, y: number][],
    thumbnail: '',
}) {
    /** The variant after this one. */
    get nextIndex(): number {
        return s_map_info.Ins.queryNextIndex(this);
    }
}

/** The variants of each tile map. The file holds a list of them for each map id. */
export class s_map_info extends TableOf(s_map_info_item) {
    static get Ins(): s_map_info {
        return Ins(s_map_info);
    }

    private readonly cfgData: Dic<Row[]> = {};
    private readonly mcacheItem: Dic<s_map_info_item> = {};

    override Init(resName: string, key: string): boolean {
        const maps: Record<string, Row[]> | undefined = this.getRes(resName)?.[key];
        if (!maps) {
            ilog.Print(`cfgerror:${resName}`);
            return false;
        }
        for (const [id, variants] of Object.entries(maps))
            this.cfgData[id] = variants.filter(row => row.length).map(row => [Number(id), ...row]);
        return this.OnInitDone(resName);
    }

    Query(mapId: number, index: number, _keep?: boolean): s_map_info_item | undefined {
        const last = this.getTxmNum(mapId) - 1;
        if (last < 0) return undefined;
        const i = Math.min(last, Math.max(0, index));
        return (this.mcacheItem[`${mapId}_${i}`] ??= this.fresh(this.cfgData[mapId]![i]));
    }

    queryNextIndex(variant: s_map_info_item | null | undefined): number {
        const variants = variant && this.cfgData[variant.id];
        return variants?.length ? (variants.indexOf(variant!.data) + 1) % variants.length : 0;
    }

    getTxmNum(mapId: number): number {
        return this.cfgData[mapId]?.length ?? 0;
    }
}
