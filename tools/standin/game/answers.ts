import type { Field, ValuesOf } from '#core';
import type { Connection } from './Connection';

/** How one request is answered. */
export interface Answer {
    fields: readonly Field<any>[];
    /** The request may take something from the player. */
    costs: boolean;
    act: (c: Connection, ...values: any[]) => void;
}

/** The answers of all features, by "type/sub-op". */
export const answers = new Map<string, Answer>();

/** Answers a request of the client by its own declaration: `on(MsgShop.CreateShopReq, (c, shopType) => ...)`. */
export function on<const F extends readonly Field<any>[]>(
    ask: { type: number; op: number; fields: F; costs: boolean },
    act: (c: Connection, ...values: ValuesOf<F>) => void,
): void {
    const key = `${ask.type}/${ask.op}`;
    if (answers.has(key)) throw new Error(`Request ${key} has two answers`);
    answers.set(key, { fields: ask.fields, costs: ask.costs, act });
}

/** What developers type after "#" in the client's console. */
export const commands = new Map<string, { usage: string; act: (c: Connection, ...words: string[]) => void }>();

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
