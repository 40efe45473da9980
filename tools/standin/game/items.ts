import { ItemRecord, MsgRoleAttr } from '#game';
import type { Item } from '../store';
import type { Connection } from './Connection';

const ITEM_COUNT = 1;

/** Puts items into the bag, onto the stack that is there. */
export function addItem(c: Connection, type: number, count: number): void {
    const held = c.role.items.find(i => i.type === type);
    if (held) {
        held.count += count;
        c.send(MsgRoleAttr, 12, held.uid, ITEM_COUNT, held.count);
    } else {
        const item: Item = { uid: c.store.newItemId(), type, count, time: c.now };
        c.role.items.push(item);
        c.send(MsgRoleAttr, 10, record(item));
    }
}

export function record({ uid, type, count, time }: Item) {
    return ItemRecord.of({ uid, itemType: type, count, time });
}
