// How cards go over the wire.
import { i32, row, u32, type OutBuffer } from '#core';
import {
    CARD_ATTR,
    CARD_BATTLE_ATTRS,
    CARD_KIND,
    CARD_RECORD,
    D_CARD_SKILL_SKILL_MAX,
    EXT_SKILL_NUM_MAX,
    FORMATION_COOP_SJ_NUM,
    FORMATION_WAIT_CARD_NUM,
    GOD_MER_AMULET_NUM_MAX,
    ML_FORMATION_MAX_NUM,
    MsgCard3,
    MsgCardInfo,
    TALENT_SKILL_NUM_MAX,
} from '#game';
import type { Card } from '../store';
import type { Positions } from './cards';
import { body, type Connection } from './Connection';
import { writeRecord } from './role';

/** So many cards fit into a packet, even with the longest record. */
const CARDS_PER_PACKET = 400;
const RACE_SKILLS = 1;

const run = (card: Card, first: number, count: number) => Array.from({ length: count }, (_, i) => card[first + i] ?? 0);

function writeSkills(w: OutBuffer, card: Card): void {
    w.pushInt64(card.ID);
    for (const skill of run(card, CARD_ATTR.mainSkill, D_CARD_SKILL_SKILL_MAX + 1)) w.pushInt32(skill);
    w.pushInt32(card[CARD_ATTR.talentLocks] ?? 0);
    w.pushUint8(card[CARD_ATTR.talentSlots] ?? 0);
    w.pushUint8(card[CARD_ATTR.starLevel] ?? 0);
}

function writeBattleAttrs(w: OutBuffer, card: Card): void {
    w.pushInt64(card.ID);
    for (const id of CARD_BATTLE_ATTRS) w.pushInt32(card[id] ?? 0);
}

/** The list of those cards that have a skill in a run of slots. */
function skillLists(cards: Card[], first: number, count: number, write?: (w: OutBuffer, card: Card, skills: number[]) => void) {
    const listed = cards.filter(card => run(card, first, count).some(Boolean));
    return body(w => {
        w.pushUint16(listed.length);
        for (const card of listed) {
            if (write) write(w, card, run(card, first, count));
            else {
                w.pushInt64(card.ID);
                row(count, u32).write(w, run(card, first, count));
            }
        }
    });
}

function writeRaceSkills(w: OutBuffer, card: Card, skills: number[]): void {
    w.pushUint8(RACE_SKILLS);
    w.pushUint8(card.mainType);
    w.pushUint32(card.TypeID);
    row(EXT_SKILL_NUM_MAX, i32).write(w, skills);
    w.pushInt64(card.ID);
}

/** Sends all records of these cards. Also tells of a card's new `name`, which no refresh can carry. */
export function sendCards(c: Connection, all: Card[]): void {
    for (let from = 0; from < all.length; from += CARDS_PER_PACKET) {
        const cards = all.slice(from, from + CARDS_PER_PACKET),
            each = (write: (w: OutBuffer, card: Card) => void) => body(w => cards.forEach(card => write(w, card))),
            nameOf = (card: Card) => (card.mainType === CARD_KIND.hero ? c.role.name : (card.name ?? ''));
        c.send(
            MsgCardInfo,
            1,
            cards.length,
            each((w, card) => writeRecord(w, CARD_RECORD, { ...card, [CARD_ATTR.name]: nameOf(card) })),
        );
        c.send(MsgCardInfo, 3, cards.length, each(writeSkills));
        c.send(MsgCardInfo, 4, cards.length, each(writeBattleAttrs));
        c.send(MsgCard3, 31, skillLists(cards, CARD_ATTR.firstTalent, TALENT_SKILL_NUM_MAX));
        c.send(MsgCard3, 43, skillLists(cards, CARD_ATTR.firstAmuletSkill, GOD_MER_AMULET_NUM_MAX));
        c.send(MsgCard3, 51, skillLists(cards, CARD_ATTR.firstExtSkill, EXT_SKILL_NUM_MAX, writeRaceSkills));
    }
}

export function sendGain(c: Connection, card: Card): void {
    c.send(
        MsgCardInfo,
        5,
        body(w => writeRecord(w, CARD_RECORD.slice(0, 3), { ...card })),
    );
}

export function sendCardAttr(c: Connection, card: Card, id: number, value: number): void {
    const refresh = body(w => {
        w.pushInt64(card.ID);
        w.pushUint32(id);
        w.pushInt64(value);
    });
    c.send(MsgCardInfo, 6, refresh);
}

export function sendKindField(c: Connection, kind: number, field: number, value: number): void {
    const update = body(w => {
        w.pushUint32(kind);
        w.pushUint32(field);
        w.pushInt64(value);
    });
    c.send(MsgCardInfo, 9, update);
}

export function sendPositions(c: Connection, { battle, waiting, coop }: Positions): void {
    const write = (w: OutBuffer, places: Record<number, number>, count: number) => {
        for (let pos = 1; pos <= count; pos++) {
            w.pushInt64(places[pos] ?? 0);
            w.pushUint8(pos);
        }
    };
    const record = body(w => {
        write(w, battle, ML_FORMATION_MAX_NUM);
        write(w, waiting, FORMATION_WAIT_CARD_NUM);
        write(w, coop, FORMATION_COOP_SJ_NUM);
    });
    c.send(MsgCardInfo, 2, record);
}
