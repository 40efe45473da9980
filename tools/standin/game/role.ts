import type { Field, OutBuffer } from '#core';
import {
    ATTR,
    BitTest,
    CARD_KIND,
    ITEM,
    MsgH5,
    MsgML2,
    MsgRoleAttr,
    MsgTimeSyn,
    ROLE_RECORD,
    RoleAttrMap,
    s_vip_2,
    USER_DATA,
} from '#game';
import type { Role } from '../store';
import { body, type Connection } from './Connection';
import { atLogin, atNewDay, beforeAttr, beforeLogin, eachMinute, forVeteran, hook, onAttr } from './hooks';
import { tellChanges } from './state';

/** The job and sex stand above these digits of a look. */
export const LOOK_JOB = 100000000;

/** A role's cards count up from its own id times this. */
export const UIDS_PER_ROLE = 10000;

/** The guide's first map. */
const START_MAP = 3100000;

/** The hero's card. @param line of jobs, from 1 */
export const heroType = (line: number, sex: number): number => 1000000 + 1000 * line + sex - 1;

/** A new player's role; job 0 leaves the choice to the server. @param sex 1 male, 2 female */
export function newRole(id: number, name: string, job: number, sex: number, now: number): Role {
    const jobGroup = job || 1,
        jobIdx = (jobGroup - 1) * 2 + sex;
    return {
        id,
        name,
        attrs: {
            [ATTR.look]: jobIdx * LOOK_JOB + 1,
            [ITEM.money]: 10000,
            [ITEM.premiumMoney]: 1000,
            [ITEM.giftMoney]: 1000,
            [ATTR.createdAt]: now,
            [ATTR.level]: 1,
            [ATTR.roleRank]: 1,
            [ATTR.mainMap]: START_MAP,
            [ATTR.bagCapacity]: 100,
            [ATTR.job]: jobGroup,
            [ATTR.battleSpeed]: 1,
        },
        cards: [{ ID: id * UIDS_PER_ROLE + 1, TypeID: heroType(jobGroup, sex), mainType: CARD_KIND.hero }],
        items: [],
        userData: {},
        features: {},
    };
}

export function writeRecord(
    w: OutBuffer,
    record: readonly (readonly [Field<any>, string | number])[],
    values: Record<string, unknown>,
): void {
    for (const [field, target] of record) field.write(w, values[target] ?? 0);
}

type RecordValues = Record<string | number, number | string>;
/** The role record is about to be sent: add what is kept elsewhere. */
export const onRoleRecord = hook<[values: RecordValues]>();

/** Tells the client the server's time. */
export function sendTime(c: Connection): void {
    c.send(MsgTimeSyn, 2, c.now);
}

/** Tells the client how many days ago the servers opened and merged. */
export const sendDay = (c: Connection): void => c.send(MsgML2, 1, c.store.clock.day, c.store.clock.mergeDay);

/** Puts the server's clock forward, for everybody. */
export function skipTime(c: Connection, seconds: number): void {
    c.standIn.passTime(Math.max(0, seconds));
    c.standIn.players().forEach(sendTime);
}

function startDay(c: Connection): void {
    const { day } = c.store.clock,
        passed = day - (c.role.day ?? day);
    c.role.day = day;
    if (passed <= 0) return;
    atNewDay.run(c, passed);
    sendDay(c);
    // The client learns of the new day from the time.
    sendTime(c);
    c.store.changed();
}

/** A player who hasn't come today still has the daily counts and marks of his last day. */
export const hasBegunDay = (c: Connection): boolean => c.role.day === c.store.clock.day;

/** Does what has become due for a player by the server's clock. */
export function passTime(c: Connection): void {
    startDay(c);
    const minute = Math.floor(c.now / 60);
    if (minute === c.minute) return;
    c.minute = minute;
    eachMinute.run(c);
    c.store.changed();
}

/** Gives a role everything that it needs to try the whole game. The client is not told. */
export function makeVeteran(c: Connection): void {
    c.role.userData[USER_DATA.hasEntered] = 1;
    c.quietly(() => {
        beforeLogin.run(c);
        forVeteran.run(c);
    });
}

/** Whether the player has ticked a box of his settings: one of `KEEP_OFF`. */
export const keepsOff = (c: Connection, box: number): boolean => BitTest(c.role.userData[USER_DATA.settings] ?? 0, box);

/** Everything a client must know of its player. The role record comes last: the game begins within its handler. */
export function sendRole(c: Connection): void {
    const { role } = c;
    c.minute = Math.floor(c.now / 60);
    c.forgetTold();
    c.quietly(() => {
        beforeLogin.run(c);
        startDay(c);
    });
    sendTime(c);
    c.send(
        MsgH5,
        66,
        body(w => {
            const values = Object.entries(role.userData);
            w.pushUint16(values.length);
            for (const [id, value] of values) {
                w.pushUint32(Number(id));
                w.pushUint32(value);
            }
        }),
    );
    atLogin.run(c);
    for (const [id, value] of Object.entries(role.attrs)) if (!IN_RECORD.has(Number(id))) tellAttr(c, Number(id), value);
    tellChanges(c);
    c.flush();
    c.isInGame = true;
    c.send(
        MsgH5,
        1,
        body(w => {
            const values: RecordValues = { ...role.attrs, [ATTR.id]: role.id, [ATTR.name]: role.name };
            onRoleRecord.run(c, values);
            writeRecord(w, ROLE_RECORD, values);
        }),
    );
}

const IN_RECORD = new Set<number | string>(ROLE_RECORD.map(([, target]) => target));
const codes = new Map(Object.entries(RoleAttrMap).map(([code, { eType }]) => [eType, Number(code)]));

/** Money and experience are attributes too, though they have item types. */
export const isAttr = (id: number) => codes.has(id);

/** One of the player's attributes; 0 when it was never set. */
export function attr(c: Connection, id: number): number {
    return c.role.attrs[id] ?? 0;
}

/** What the player's VIP level grants, one of `VIP_RIGHT`. */
export const vipRight = (c: Connection, right: number): number => s_vip_2.Ins.Query(right, attr(c, ATTR.vipLevel));

function tellAttr(c: Connection, id: number, value: number): void {
    const code = codes.get(id);
    if (code !== undefined) c.send(MsgRoleAttr, 8, value, code);
}

/** Changes one of the player's attributes and tells the client. */
export function setAttr(c: Connection, id: number, value: number): void {
    const old = attr(c, id);
    if (value !== old) beforeAttr.run(c, id, value);
    c.role.attrs[id] = value;
    tellAttr(c, id, value);
    if (value !== old) onAttr.run(c, id, value, old);
}
