import type { Field, ValuesOf } from '#core';
import type { Connection } from './Connection';

/** How one request is answered. */
export interface Answer {
    type: number;
    op: number;
    fields: readonly Field<any>[];
    act: (c: Connection, ...values: any[]) => void;
}

/** Answers a request of the client by its own declaration: `on(MsgShop.CreateShopReq, (c, shopType) => ...)`. */
export function on<const F extends readonly Field<any>[]>(ask: { type: number; op: number; fields: F }, act: (c: Connection, ...values: ValuesOf<F>) => void): Answer {
    return { type: ask.type, op: ask.op, fields: ask.fields, act };
}
