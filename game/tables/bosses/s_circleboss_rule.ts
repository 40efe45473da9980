import { Ins } from '#core';
import { RowOf, s_map, VQDataMgrBase, type Dic, type Row } from '#game';

export class s_circleboss_rule_item extends RowOf({
    id: 0,
    /** Of the activity. */
    type: 0,
    /** Of bosses. */
    group: 0,
    /** The lowest one of the bracket. */
    level: 0,
    /** Counted from 0. */
    circle: 0,
    /** Of the boss. */
    map: 0,
}) {}

/** Columns of a raw row. */
export const CIRCLE_RULE = s_circleboss_rule_item.prototype.places;
const { type: TYPE, group: GROUP, level: LEV, circle: CIRCLE, map: MAP } = CIRCLE_RULE;

/**
 * Bosses that are fought one circle after another, each on a map of its own. Rows are read by their columns. An activity's
 * rows stand by level, then group, then circle.
 */
export class s_circleboss_rule extends VQDataMgrBase {
    static get Ins(): s_circleboss_rule {
        return Ins(s_circleboss_rule);
    }

    cfgData: Row[] = [];
    /** Activity type, lowest level. */
    private readonly levDicInfo: Dic<Dic<Row[]>> = {};

    override Init(resName: string, key: string): boolean {
        const source = this.getRes(resName);
        if (!source) return false;
        this.cfgData = source[key] ?? [];
        for (const row of this.cfgData) ((this.levDicInfo[row[TYPE]] ??= {})[row[LEV]] ??= []).push(row);
        return this.OnInitDone(resName);
    }

    getIndex(a: number, b: number): number {
        return 1000 * a + b;
    }

    /** The first row for a level; the table's first one for an activity that it doesn't have. */
    GetBegData(lev: number, type: number): Row | undefined {
        return (this.getLevArr(lev, type) ?? this.cfgData)[0];
    }

    GetBegDataByMap(mapId: number): Row | undefined {
        return this.cfgData.find(row => row[MAP] === mapId);
    }

    /** Circles of the group that a map belongs to. */
    getMaxCircleNumByMapId(mapId: number): number | undefined {
        const it = this.GetBegDataByMap(mapId);
        const group = it && this.levDicInfo[it[TYPE]]?.[it[LEV]]?.filter(row => row[GROUP] === it[GROUP]);
        return group && group.at(-1)![CIRCLE] + 1;
    }

    getMaxCircleNum(lev: number, type: number): number {
        const last = this.getLevArr(lev, type)?.at(-1) ?? this.cfgData[0];
        return last ? last[CIRCLE] + 1 : 0;
    }

    /** All rows of the bracket that fits a level: the highest not above it, else the lowest. */
    getLevArr(lev: number, type: number): Row[] | undefined {
        const brackets = this.levDicInfo[type],
            levs = Object.keys(brackets ?? {});
        const fit = levs.findLast(it => Number(it) <= lev) ?? levs[0];
        return fit === undefined ? undefined : brackets![fit];
    }

    /** The rows of a map's bracket from the map on. */
    FilterData(mapId: number): Row[] {
        const first = this.GetBegDataByMap(mapId),
            type = s_map.Ins.Query(mapId)?.activity_type;
        if (!first) return [];
        const rows = this.cfgData.slice(this.cfgData.indexOf(first)).filter(row => row[TYPE] === type);
        const end = rows.findIndex(row => row[LEV] !== first[LEV]);
        return end < 0 ? rows : rows.slice(0, end);
    }
}
