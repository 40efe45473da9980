import { InBuffer } from '#core';
import { MsgTalk } from '#game';
import { commands } from './answers';
import type { Connection } from './Connection';

const KIND = { refusal: 1000, command: 2007, world: 2008, system: 2105 };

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
        const [word, ...rest] = talk.szTalk.replace(/^\//, '').trim().split(/\s+/);
        const command = commands.get(word);
        const needed = command?.usage.match(/</g)?.length ?? 0;
        if (command && rest.length >= needed) command.act(c, ...rest);
        else {
            const usage = [...commands.values()].map(it => `#${it.usage}`).join(', ');
            console.log(usage);
            say(c, KIND.system, usage);
        }
    }
}
