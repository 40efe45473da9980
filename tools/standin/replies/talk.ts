import { InBuffer } from '#core';
import { MsgTalk } from '#game';
import type { Connection } from '../game/Connection';
import { addItem, setAttr } from '../game/role';

const KIND = { refusal: 1000, command: 2007, world: 2008, system: 2105 };

/** What developers type after "#" in the client's console. */
const COMMANDS: Record<string, (c: Connection, ...numbers: number[]) => void> = {
    item: (c, type, count = 1) => addItem(c, type, count),
    attr: (c, id, value) => setAttr(c, id, value),
    level: (c, level) => setAttr(c, 100000006, level),
};

function say(c: Connection, kind: number, text: string, name = '', player = 0): void {
    c.sendMessage(Object.assign(new MsgTalk(), { szSender: name }).BuildMsg(text, kind, player));
}

/** Sends a client away with the word that it knows the reason by. */
export function refuse(c: Connection, word: string): void {
    say(c, KIND.refusal, word);
}

/** Takes a talk packet: a line for everyone, or a command. */
export function onTalk(c: Connection, r: InBuffer): void {
    const talk = new MsgTalk(0);
    talk.read(r);
    if (talk.unTxtAttribute === KIND.world) {
        for (const other of c.standIn.players()) say(other, KIND.world, talk.szTalk, c.role.name, c.role.id);
    } else if (talk.unTxtAttribute === KIND.command) {
        const [word, ...rest] = talk.szTalk.replace(/^\//, '').trim().split(/\s+/), numbers = rest.map(Number);
        const known = Object.hasOwn(COMMANDS, word) && rest.length > 0 && numbers.every(Number.isSafeInteger);
        if (known) COMMANDS[word](c, ...numbers);
        else say(c, KIND.system, `#${Object.keys(COMMANDS).join(', #')}`);
    }
}
