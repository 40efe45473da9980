import {
    EQUIP_POSITIONS,
    ITEM_ATTR,
    JEWEL_SLOTS,
    MsgQOLM,
    PositionJewels,
    s_equip,
    s_new_jewel_config,
    UserJewelInfo,
    type s_equip_item,
    EXTRA_SLOTS,
} from '#game';
import type { Item } from '../store';
import type { Connection } from './Connection';
import { itemOf } from './items';
import { roleState } from './state';

/** One of the role's equipment positions. `uid` is 0 while nothing is worn. */
export interface EquipPosition {
    pos: number;
    uid: number;
    level: number;
    rank: number;
    jewels: number[];
}

export const equipPositions = roleState('equipment', () =>
    EQUIP_POSITIONS.map((pos): EquipPosition => ({ pos, uid: 0, level: 0, rank: 0, jewels: JEWEL_SLOTS.map(() => 0) })),
);

export function equipPosition(c: Connection, pos: number): EquipPosition | undefined {
    return equipPositions(c)[pos - 1];
}

export function wornRow(c: Connection, { uid }: EquipPosition): s_equip_item | undefined {
    return s_equip.Ins.Query(itemOf(c, uid)?.type ?? 0);
}

/** The extra attributes of a composed piece. */
export function extraAttrsOf(item: Item | undefined): [type: number, value: number][] {
    const { attrs = {} } = item ?? {};
    return EXTRA_SLOTS.map((slot): [number, number] => [
        attrs[ITEM_ATTR.firstExtraEffect + slot] ?? 0,
        attrs[ITEM_ATTR.firstExtraValue + slot] ?? 0,
    ]).filter(([type]) => type);
}

export function isSlotOpen({ pos, rank }: EquipPosition, slot: number): boolean {
    return (s_new_jewel_config.Ins.queryEx(pos, slot)?.equip_pos_rank ?? Infinity) <= rank;
}

export function sendJewels(c: Connection, positions: readonly EquipPosition[]): void {
    const records = positions.map(position => {
        const openState = JEWEL_SLOTS.reduce((bits, slot) => bits | (Number(isSlotOpen(position, slot)) << (slot - 1)), 0);
        return PositionJewels.of({ pos: position.pos, info: UserJewelInfo.of({ openState, jewels: position.jewels, buyState: 0 }) });
    });
    c.send(MsgQOLM, 95, records);
}
