import { Ins } from '#core';
import { ITEM, KeyTable, RandomNumBoth, RowOf, type Dic, type Row } from '#game';

export const TREASURE_MAPS: readonly number[] = [ITEM.treasureMap, ITEM.rareTreasureMap];

/** From this level on they yield more. */
const HIGH_LEVEL = 110;
/** The tier of a player's level. */
export const treasureTier = (level: number): number => (level >= HIGH_LEVEL ? HIGH_LEVEL : 1);

/** Something that a treasure map may yield. */
export class s_treasure_map_award_item extends RowOf({
    id: 0,
    item_type: 0,
    /** What the server calls the prize. */
    award_id: 0,
    gift_item: 0,
    gift_num: 0,
    rate: 0,
    /** One of `treasureTier`. */
    level: 0,
}) {}

export class s_treasure_map_award extends KeyTable(s_treasure_map_award_item) {
    static get Ins(): s_treasure_map_award {
        return Ins(s_treasure_map_award);
    }

    private readonly obj: Dic<number[]> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { id, item_type } = this.look(row);
        (this.obj[item_type] ??= []).push(id);
    }

    GetId(itemType: number, awardId: number, level: number): number {
        return this.tier(itemType, level).find(id => this.Query(id)!.award_id === awardId) ?? 0;
    }

    /** Prizes in random order for the show, up to n different ones; what the server granted is among them. */
    GetRandomArr(itemType: number, awardId: number, level: number, n = 20): number[] {
        const granted = this.GetId(itemType, awardId, level),
            left = this.tier(itemType, level),
            shown: number[] = [];
        while (left.length && shown.length < n) shown.push(...left.splice(RandomNumBoth(0, left.length - 1), 1));
        if (!shown.includes(granted)) shown[shown.length ? RandomNumBoth(0, shown.length - 1) : 0] = granted;
        return shown;
    }

    /** All that a map may bring. */
    prizesOf(itemType: number, level: number): s_treasure_map_award_item[] {
        return this.tier(itemType, level).map(id => this.Query(id)!);
    }

    private tier(itemType: number, level: number): number[] {
        return (this.obj[itemType] ?? []).filter(id => this.Query(id)!.level === level);
    }
}
