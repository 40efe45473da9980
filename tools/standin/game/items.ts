import {
    ATTR,
    AUTOLEVUP_MAX,
    GAIN,
    GEqpAttr,
    InstanceRecord,
    ITEM,
    ITEM_ATTR,
    ItemAttrRecord,
    ItemRecord,
    MsgML,
    MsgRoleAttr,
    s_gift,
    s_item_type,
    s_team,
    s_user_rank,
} from '#game';
import type { Item } from '../store';
import type { Connection } from './Connection';
import { hook } from './hooks';
import { attr, isAttr, setAttr } from './role';

/** An item type, or an attribute such as money, and how much of it. Of `ITEM.card` the count is the card's type. */
export type Amount = readonly [type: number, count: number];

/** A card is part of an award: give it to the role. */
export const onCardGranted = hook<[cardType: number]>();
/** An unstackable item was made and is about to be sent: fill its `attrs` and `godAttrs`. */
export const onNewInstance = hook<[item: Item]>();
/** Something other than a card was granted. */
const onGranted = hook<[type: number, count: number]>();
/** Something was paid. */
export const onPaid = hook<[type: number, count: number]>();

/** Instances of one type that one award may bring. */
const MAX_INSTANCES = 1000;
/** Records that surely fit into one packet. */
const PER_PACKET = 100;

const isCount = (count: number) => Number.isSafeInteger(count) && count >= 0;

/** What a gift holds, so many times over. */
export function giftOf(giftId: number, times = 1): Amount[] {
    return multiplied(
        s_gift.Ins.QueryImm(giftId).map(it => [it.itemtype, it.item_data]),
        times,
    );
}

export function multiplied(list: readonly Amount[], times: number): Amount[] {
    return list.flatMap(([type, count]) => (type === ITEM.card ? Array<Amount>(times).fill([type, count]) : [[type, count * times]]));
}

/** One entry for each type; cards stay one by one. */
export function summed(list: readonly Amount[]): Amount[] {
    const sums = new Map<number, number>();
    for (const [type, count] of list) if (type && count && type !== ITEM.card) sums.set(type, (sums.get(type) ?? 0) + count);
    return [...sums, ...list.filter(([type]) => type === ITEM.card)];
}

export function itemOf(c: Connection, uid: number): Item | undefined {
    return c.role.items.find(item => item.uid === uid);
}

/** The copies of an item that nobody wears. */
export const spare = (item: Item) => item.count - (item.worn ?? 0);

/** Of one type the plainest copies are used up first: those with the fewest attributes of their own, then with the worst roll. */
export const plainestFirst = (a: Item, b: Item) => worthOf(a) - worthOf(b);
const worthOf = ({ attrs = {} }: Item) => 1000 * Object.values(attrs).filter(Boolean).length + (attrs[ITEM_ATTR.point] ?? 0);

/** How much of an item type or attribute the role can spend. */
export function held(c: Connection, type: number): number {
    return isAttr(type) ? attr(c, type) : c.role.items.reduce((sum, item) => (item.type === type ? sum + spare(item) : sum), 0);
}

/** The same costs, with premium money making up for the gift money that the role lacks. */
export function withPremium(c: Connection, costs: readonly Amount[]): Amount[] {
    const lack = (summed(costs).find(([type]) => type === ITEM.giftMoney)?.[1] ?? 0) - held(c, ITEM.giftMoney);
    if (lack <= 0) return [...costs];
    return [...costs.filter(([type]) => type !== ITEM.giftMoney), [ITEM.giftMoney, held(c, ITEM.giftMoney)], [ITEM.premiumMoney, lack]];
}

/** Entries of type 0 or count 0, the empty slots of a table's row, cost nothing; a negative or broken count can't be paid. */
export function canPay(c: Connection, costs: readonly Amount[]): boolean {
    return costs.every(([, count]) => isCount(count)) && summed(costs).every(([type, count]) => held(c, type) >= count);
}

/** Takes all of the costs or nothing. Pay before `grant`: inside a gain group a cost would cancel a gain of its kind. */
export function pay(c: Connection, costs: readonly Amount[]): boolean {
    if (!canPay(c, costs)) return false;
    for (const [type, count] of summed(costs)) {
        if (isAttr(type)) setAttr(c, type, attr(c, type) - count);
        let left = count;
        for (const item of c.role.items.filter(it => it.type === type).sort(plainestFirst)) {
            const taken = Math.min(left, spare(item));
            if (taken) setCount(c, item, item.count - taken);
            left -= taken;
        }
        onPaid.run(c, type, count);
    }
    return true;
}

/** Takes the very instances that a request names, all or nothing and never a worn one. Returns their types and counts. */
export function takeItems(c: Connection, orders: readonly (readonly [uid: number, count: number])[]): Amount[] | null {
    const counts = new Map<Item, number>();
    for (const [uid, count] of orders) {
        const item = itemOf(c, uid);
        if (!item || !count || !isCount(count)) return null;
        counts.set(item, (counts.get(item) ?? 0) + count);
    }
    if ([...counts].some(([item, count]) => count > spare(item))) return null;
    for (const [item, count] of counts) setCount(c, item, item.count - count);
    return [...counts].map(([item, count]) => [item.type, count]);
}

/**
 * Gives a gift or a list as one gain group. Send the feature's own reply afterwards. Returns the items that are new.
 * @param method one of `GAIN`: how the client shows it @param inside tells the client what is shown together with the gains
 */
export function grant(c: Connection, award: number | readonly Amount[], method: number, inside?: () => void): Item[] {
    const made: Item[] = [];
    c.send(MsgML, 63, method);
    inside?.();
    for (const [type, count] of summed(typeof award === 'number' ? giftOf(award) : award)) {
        if (!isCount(count)) continue;
        if (type === ITEM.card) {
            onCardGranted.run(c, count);
            continue;
        }
        if (type === ITEM.exp) addExp(c, count);
        else if (isAttr(type)) setAttr(c, type, attr(c, type) + count);
        else made.push(...addItems(c, type, count));
        onGranted.run(c, type, count);
    }
    c.send(MsgML, 64);
    return made;
}

/** Gives so much of each item as the role lacks of it. */
export function fillUp(c: Connection, stock: readonly Amount[]): void {
    grant(
        c,
        stock.map(([type, count]) => [type, Math.max(0, count - held(c, type))]),
        GAIN.silent,
    );
}

/**
 * Experience raises the level as far as the role's rank allows; the rest is kept. With 0 it catches up after a new rank.
 * @param asked the player asks for one level, as he must from `AUTOLEVUP_MAX` on
 */
export function addExp(c: Connection, gain: number, asked = false): void {
    const cap = Math.min(
            asked ? attr(c, ATTR.level) + 1 : AUTOLEVUP_MAX,
            s_team.Ins.maxLev,
            s_user_rank.Ins.Query(attr(c, ATTR.roleRank))?.lev_limit ?? Infinity,
        ),
        needed = (level: number) => s_team.Ins.Query(level)?.exp ?? Infinity;
    let level = attr(c, ATTR.level),
        exp = attr(c, ITEM.exp) + gain;
    while (level < cap && exp >= needed(level)) exp -= needed(level++);
    setAttr(c, ITEM.exp, exp);
    if (level !== attr(c, ATTR.level)) setAttr(c, ATTR.level, level);
}

/** Changes one attribute of an instance and tells the client. */
export function setItemAttr(c: Connection, item: Item, id: number, value: number): void {
    (item.attrs ??= {})[id] = value;
    c.send(MsgRoleAttr, 12, item.uid, id, value);
}

/** Tells a client that logs in of everything in the bag. */
export function sendItems(c: Connection): void {
    const { items } = c.role;
    for (let at = 0; at < items.length; at += PER_PACKET) {
        const some = items.slice(at, at + PER_PACKET);
        c.send(MsgRoleAttr, 14, some.filter(item => !item.attrs).map(stackRecord));
        c.send(MsgRoleAttr, 17, some.filter(item => item.attrs).map(instanceRecord));
        for (const item of some) sendGodAttrs(c, item);
    }
}

function sendGodAttrs(c: Connection, { uid, godAttrs }: Item): void {
    if (godAttrs)
        c.send(
            MsgRoleAttr,
            19,
            uid,
            godAttrs.map(it => GEqpAttr.of(it)),
        );
}

function addItems(c: Connection, type: number, count: number): Item[] {
    const make = (amount: number, attrs?: Item['attrs']) => {
        const item: Item = { uid: c.store.newItemId(), type, count: amount, time: c.now, attrs };
        c.role.items.push(item);
        return item;
    };
    if (s_item_type.Ins.Query(type)?.is_unstackable) {
        return Array.from({ length: Math.min(count, MAX_INSTANCES) }, () => {
            const item = make(1, {});
            onNewInstance.run(c, item);
            c.send(MsgRoleAttr, 18, instanceRecord(item));
            sendGodAttrs(c, item);
            return item;
        });
    }
    // A held stack only grows: sent anew, all of it would count as gained.
    const stack = c.role.items.find(item => item.type === type);
    if (stack) {
        // A stack that runs out lasts as long as its newest piece.
        if (s_item_type.Ins.Query(type)?.valid_time) {
            stack.time = c.now;
            c.send(MsgRoleAttr, 12, stack.uid, ITEM_ATTR.obtainedAt, c.now);
        }
        setCount(c, stack, stack.count + count);
        return [];
    }
    const item = make(count);
    c.send(MsgRoleAttr, 10, stackRecord(item));
    return [item];
}

function setCount(c: Connection, item: Item, count: number): void {
    item.count = count;
    if (count) return c.send(MsgRoleAttr, 12, item.uid, ITEM_ATTR.count, count);
    c.role.items.splice(c.role.items.indexOf(item), 1);
    c.send(MsgRoleAttr, 11, item.uid);
}

function stackRecord({ uid, type, count, time }: Item): ItemRecord {
    return ItemRecord.of({ uid, itemType: type, count, time });
}

function instanceRecord({ uid, type, count, time, attrs }: Item): InstanceRecord {
    const all = Object.entries(count === 1 ? { ...attrs } : { ...attrs, [ITEM_ATTR.count]: count });
    return InstanceRecord.of({ uid, itemType: type, time, attrs: all.map(([id, value]) => ItemAttrRecord.of({ id: Number(id), value })) });
}
