import { BROADCASTS, MsgQOLM, MsgTutor } from '#late';
import { InBuffer, withoutHiddenMarks, type Field, type Reply } from '#core';
import { ATTR, CHAT_COST_NUM, CHAT_LEV, GetStrLen, ITEM, KEEP_OFF, MAX_CHAT_LENGTH, MsgTalk, STAFF_MARK, TALK } from '#game';
import { commands } from './answers';
import { body, type Connection } from './Connection';
import { pay } from './items';
import { findPeople } from './people';
import { playerOf, playingOn, type Player } from './players';
import type { Realm } from './Realm';
import { attr, keepsOff } from './role';
import { phrase } from './smallTalk';

/** Values of a reply's fields. */
type FieldsOf<R> = R extends Reply<infer A> ? A : never;

function say(c: Connection, kind: number, text: string, sender?: Player): void {
    const talk = new MsgTalk();
    if (sender)
        Object.assign(talk, {
            szSender: sender.name,
            u32SenderLookface: sender.look,
            u8SenderVipLev: sender.vip,
            u8SenderLev: sender.level,
        });
    else talk.szSender = '';
    c.sendMessage(talk.BuildMsg(text, kind, sender?.id));
}

/** A line of the world channel, by anybody. */
export function sayToServer(r: Realm, sender: Player, text: string): void {
    for (const c of playingOn(r)) say(c, TALK.world, text, sender);
}

/** A line of the system for all who play on a server: in the chat, and across the top of the screen. */
export function announce(r: Realm, text: string, isImportant = false): void {
    for (const c of playingOn(r)) say(c, isImportant ? TALK.important : TALK.system, text);
}

/** Boxes of the settings that keep off a kind of broadcast. */
const KEPT_OFF_BY: { [K in keyof typeof BROADCASTS]?: number } = {
    5: KEEP_OFF.recruiting,
    6: KEEP_OFF.tutorSearch,
    7: KEEP_OFF.shownCards,
    14: KEEP_OFF.spouseSearch,
};

/** The only kind of broadcast with a message of its own. */
export const LOOKS_FOR_TUTOR = 6;

/** What a server hears of a player's deed: a kind of `BROADCASTS`, with its fields. To him it is the answer. */
export function broadcast<K extends keyof typeof BROADCASTS>(from: Connection, kind: K, ...values: FieldsOf<(typeof BROADCASTS)[K]>): void {
    const { fields } = BROADCASTS[kind],
        record = body(w => fields.forEach((field, i) => (field as Field<unknown>).write(w, values[i])));
    const box = KEPT_OFF_BY[kind];
    for (const c of playingOn(from)) {
        if (c !== from && box && keepsOff(c, box)) continue;
        if (kind === LOOKS_FOR_TUTOR) c.send(MsgTutor, 21, record);
        else c.send(MsgQOLM, 198, kind, record);
    }
}

/** Sends a client away with the word that it knows the reason by. */
export function sendAway(c: Connection, word: string): void {
    say(c, TALK.refusal, word);
}

const STAFF_WORDS = [STAFF_MARK, '客服', '系統', 'gamemaster'];

/** A name by which somebody could pass for the staff or the system. */
export function soundsOfficial(name: string): boolean {
    const seen = withoutHiddenMarks(name).toLowerCase();
    return STAFF_WORDS.some(word => seen.includes(word.toLowerCase()));
}

/** Whether a player may say this. */
export function mayTalk(c: Connection, text: string): boolean {
    return !attr(c, ATTR.talkBanned) && !!text.trim() && GetStrLen(text) <= MAX_CHAT_LENGTH;
}

/** Takes a talk packet: a line for everyone on the server, which somebody answers, or a command. */
export function onTalk(c: Connection, r: InBuffer): void {
    const talk = new MsgTalk(0);
    talk.read(r);
    if (talk.unTxtAttribute === TALK.world) {
        const { szTalk } = talk;
        if (attr(c, ATTR.level) < CHAT_LEV || !mayTalk(c, szTalk) || !pay(c, [[ITEM.chatItem, CHAT_COST_NUM]])) return;
        sayToServer(c, playerOf(c), szTalk);
        const [listener] = findPeople(c, { level: attr(c, ATTR.level), online: true }, 1);
        if (listener) sayToServer(c, listener, phrase(c.now, szTalk));
    } else if (talk.unTxtAttribute === TALK.command) {
        const [word, ...rest] = talk.szTalk.replace(/^\//, '').trim().split(/\s+/);
        const command = commands.get(word);
        const needed = command?.usage.match(/</g)?.length ?? 0;
        if (command && rest.length >= needed) command.act(c, ...rest);
        else {
            const usage = [...commands.values()].map(it => `#${it.usage}`).join(', ');
            console.log(usage);
            say(c, TALK.chatOnly, usage);
        }
    }
}
