import type { Field, OutBuffer } from '#core';
import { CARD_RECORD, ItemRecord, ML_FORMATION_MAX_NUM, MsgCardInfo, MsgH5, MsgRoleAttr, MsgTimeSyn, ROLE_RECORD, RoleAttrMap } from '#game';
import type { Item, Role } from '../store';
import { body, type Connection } from './Connection';

const ROLE = 100000000;
const ATTR = { id: 200000002, name: 200000003, look: 200000004, money: 101, premium: 100, gift: 102 };

const START_MAP = 100001;
const HERO = { type: 1001000, perJob: 1000, main: 1 };
/** Fellows of a new hero. */
const FELLOWS = [3300000, 3000051], FELLOW = 2;
const ITEM_COUNT = 1;

/** A new player's role; job 0 leaves the choice to the server. @param sex 1 male, 2 female */
export function newRole(id: number, name: string, job: number, sex: number): Role {
    const now = Math.floor(Date.now() / 1000), jobGroup = job || 1, power = 100, jobIdx = (jobGroup - 1) * 2 + sex;
    return {
        id, name,
        attrs: {
            [ATTR.look]: jobIdx * ROLE + 1, [ATTR.money]: 10000, [ATTR.premium]: 1000, [ATTR.gift]: 1000, [ROLE + 5]: now, [ROLE + 6]: 1, [ROLE + 11]: START_MAP,
            [ROLE + 12]: 100, [ROLE + 136]: jobGroup, [ROLE + 13]: 1, [ROLE + 18]: power,
        },
        cards: [
            { ID: id * 100 + 1, TypeID: HERO.type + HERO.perJob * (jobGroup - 1) + sex - 1, mainType: HERO.main, 16: name, 20: power, 22: 1, 38: power },
            ...FELLOWS.map((TypeID, i) => ({ ID: id * 100 + 2 + i, TypeID, mainType: FELLOW, 16: '', 20: power, 22: 1, 38: power })),
        ],
        items: [],
        userData: {},
        features: {},
    };
}

function writeRecord(w: OutBuffer, record: readonly (readonly [Field<any>, string | number])[], values: Record<string, unknown>): void {
    for (const [field, target] of record) field.write(w, values[target] ?? 0);
}

/** Everything a client must know of its player. The role record comes last: the game begins within its handler. */
export function sendRole(c: Connection): void {
    const { role } = c;
    c.send(MsgTimeSyn, 2, Math.floor(Date.now() / 1000));
    c.send(MsgH5, 66, body(w => {
        const values = Object.entries(role.userData);
        w.pushUint16(values.length);
        for (const [id, value] of values) {
            w.pushUint16(Number(id));
            w.pushUint32(value);
        }
    }));
    c.send(MsgCardInfo, 1, role.cards.length, body(w => role.cards.forEach(card => writeRecord(w, CARD_RECORD, card))));
    c.send(MsgCardInfo, 2, body(w => {
        const fellows = role.cards.filter(card => card.mainType === FELLOW);
        for (let i = 0; i < ML_FORMATION_MAX_NUM; i++) {
            w.pushInt64(Number(fellows[i]?.ID ?? 0));
            w.pushUint8(fellows[i] ? i + 1 : 0);
        }
    }));
    c.send(MsgRoleAttr, 14, role.items.map(record));
    c.send(MsgH5, 92, []);
    c.send(MsgH5, 1, body(w => writeRecord(w, ROLE_RECORD, { ...role.attrs, [ATTR.id]: role.id, [ATTR.name]: role.name })));
}

const codes = new Map(Object.entries(RoleAttrMap).map(([code, { eType }]) => [eType, Number(code)]));

/** Changes one of the player's attributes and tells the client. */
export function setAttr(c: Connection, id: number, value: number): void {
    c.role.attrs[id] = value;
    c.store.changed();
    const code = codes.get(id);
    if (code !== undefined) c.send(MsgRoleAttr, 8, value, code);
}

/** Puts items into the bag, onto the stack that is there. */
export function addItem(c: Connection, type: number, count: number): void {
    const held = c.role.items.find(i => i.type === type);
    if (held) {
        held.count += count;
        c.send(MsgRoleAttr, 12, held.uid, ITEM_COUNT, held.count);
    } else {
        const item: Item = { uid: c.store.newItemId(), type, count, time: Math.floor(Date.now() / 1000) };
        c.role.items.push(item);
        c.send(MsgRoleAttr, 10, record(item));
    }
    c.store.changed();
}

function record({ uid, type, count, time }: Item) {
    return ItemRecord.of({ uid, itemType: type, count, time });
}
