import { Ins } from '#core';
import { _SD, cellsFrom, keyTable, RowOf, type Dic, type Row } from '#game';

const DESTINY_GROOVE_MAX_NUM = 8;

/** A storey of the god tower, and the fates that it unlocks, one for each groove. */
export class s_god_tower_unlock_item extends RowOf({
    id: 0,
    map_type: 0,
    storey_num: 0,
    normal_gift: 0,
    good_gift: 0,
    better_gift: 0,
    unlocked_groove_num1: 0,
    unlocked_groove_num2: 0,
    unlocked_groove_num3: 0,
    unlocked_groove_num4: 0,
    unlocked_groove_num5: 0,
    fate1: _SD(11, 0),
}) {
    get grooves(): number[] {
        return cellsFrom(this, 'unlocked_groove_num1', 5);
    }

    get unlock_fate_arr(): number[] {
        return cellsFrom(this, 'fate1').filter(fate => fate);
    }

    getUnLockDestinyId(groove: number): number {
        return cellsFrom(this, 'fate1', DESTINY_GROOVE_MAX_NUM)[groove - 1] ?? 0;
    }
}

/** The rows of a tower. */
export class GodTowerUnlockInfo {
    isSort = false;
    infos: Row[] = [];

    reset(): void {
        this.isSort = false;
        this.infos.length = 0;
    }
}

export class s_god_tower_unlock extends keyTable(s_god_tower_unlock_item) {
    static get Ins(): s_god_tower_unlock {
        return Ins(s_god_tower_unlock);
    }

    private readonly storeyDicInfo: Dic<GodTowerUnlockInfo> = {};
    /** Sorted by storey when first asked. */
    private readonly unlockedDicInfo: Dic<GodTowerUnlockInfo> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { map_type } = this.look(row);
        (this.storeyDicInfo[map_type] ??= new GodTowerUnlockInfo()).infos.push(row);
        (this.unlockedDicInfo[map_type] ??= new GodTowerUnlockInfo()).infos.push(row);
    }

    getStoreyUnlockInfo(mapType: number): GodTowerUnlockInfo | undefined {
        return this.storeyDicInfo[mapType];
    }

    getUnlockedNumUnlockInfo(mapType: number): GodTowerUnlockInfo | undefined {
        return this.unlockedDicInfo[mapType];
    }

    QueryByStorey(mapType: number, storey: number): s_god_tower_unlock_item | undefined {
        return this.view(this.storeyDicInfo[mapType]?.infos.find(row => this.look(row).storey_num === storey));
    }

    /** The lowest storey with that many grooves of the first kind, else the highest. */
    queryByUnlockedNum(mapType: number, count: number): s_god_tower_unlock_item | undefined {
        const tower = this.unlockedDicInfo[mapType];
        if (!tower) return undefined;
        if (!tower.isSort) tower.infos.sort((a, b) => this.sortByStorey(a, b));
        tower.isSort = true;
        return this.view(tower.infos.find(row => this.look(row).unlocked_groove_num1 >= count) ?? tower.infos.at(-1));
    }

    /** The first storey that has a number of grooves of any kind, 0 for none. */
    QueryLockFloor(mapType: number, count: number, _kind?: number): number {
        return this.look(this.storeyDicInfo[mapType]?.infos.find(row => this.look(row).grooves.includes(count)))?.storey_num ?? 0;
    }

    /** True when a storey has more grooves than the one before it. */
    HasNewNum(storey: s_god_tower_unlock_item): boolean {
        const { id, grooves } = storey,
            rows = this.storeyDicInfo[storey.map_type]?.infos ?? [];
        const before = this.look(rows[rows.findIndex(row => row[0] === id) - 1])?.grooves;
        return !!before && grooves.some((count, i) => count > before[i]);
    }

    private sortByStorey(rowA: Row, rowB: Row): number {
        const a = this.look(rowA),
            b = this.GetItem2(rowB);
        return a.storey_num - b.storey_num || a.id - b.id;
    }
}
