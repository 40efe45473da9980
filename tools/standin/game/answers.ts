import type { Field, ValuesOf } from '#core';
import * as game from '#game';
import * as late from '#late';
import type { Connection } from './Connection';
import { Registry } from './Registry';

/** How one request is answered. */
export interface Answer {
    fields: readonly Field<any>[];
    /** The request may take something from the player. */
    costs: boolean;
    /** What may be sent as its answer, by "type/sub-op"; all else must be a push. */
    replies: readonly string[];
    /** The answer ends what it brings: one of several, or one that is named though it has the number of its request. */
    comesLast: boolean;
    act: (c: Connection, ...values: any[]) => void;
}

/** The answers of all features, by "type/sub-op". */
export const answers = new Registry<string, Answer>(key => `${nameOf(key)} has two answers`);

/** Answers a request of the client by its own declaration: `on(MsgShop.CreateShopReq, (c, shopType) => ...)`. */
export function on<const F extends readonly Field<any>[]>(
    ask: { type: number; op: number; fields: F; costs: boolean; answers: readonly number[] },
    act: (c: Connection, ...values: ValuesOf<F>) => void,
): void {
    const { type, op, fields, costs } = ask,
        ops = ask.answers.length ? ask.answers : game.answerNumbers(type, op),
        comesLast = ask.answers.length > 1 || ask.answers[0] === op;
    answers.set(`${type}/${op}`, { fields, costs, replies: ops.map(it => `${type}/${it}`), comesLast, act });
}

/** The name of a request as the client's code has it, and its key. */
export function nameOf(key: string): string {
    for (const [owner, members] of [game, late].flatMap(script => Object.entries(script))) {
        if (!/^Msg[A-Z]/.test(owner)) continue;
        for (const [name, ask] of Object.entries(members as object))
            if (`${ask?.type}/${ask?.op}` === key) return `${owner}.${name} (${key})`;
    }
    return `an unknown request (${key})`;
}

/** What developers type after "#" in the client's console. */
export const commands = new Registry<string, { usage: string; act: (c: Connection, ...words: string[]) => void }>(
    word => `The command #${word} stands twice`,
);

/** Adds a console command that takes whole numbers: `command('item <type> [count]', (c, type, count = 1) => ...)`. */
export function command(usage: string, act: (c: Connection, ...numbers: number[]) => void): void {
    wordCommand(usage, (c, ...words) => {
        const numbers = words.map(Number);
        if (numbers.every(Number.isSafeInteger)) act(c, ...numbers);
    });
}

/** Adds a console command that takes words. */
export function wordCommand(usage: string, act: (c: Connection, ...words: string[]) => void): void {
    commands.set(usage.split(' ')[0], { usage, act });
}
