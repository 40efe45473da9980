import { Message, type Field, type Fields, type InBuffer } from '#core';

/** Builds a request from its values, unsent; the server reads it by the same fields. */
export interface Ask<A extends unknown[]> {
    (...values: A): Message;
    readonly type: number;
    readonly op: number;
    readonly fields: Fields<A>;
    /** It is a payment. */
    readonly costs: boolean;
    /** Sub-ops that `answeredBy` names. */
    readonly answers: readonly number[];
    /**
     * Names what answers it, where that isn't just the reply of its own number or, in the classes whose numbers are given, of the
     * next one. The first comes always, and last.
     */
    answeredBy(...ops: number[]): Ask<A>;
    /** The same for a reply of another message type. */
    answeredIn(type: number, op: number): Ask<A>;
    /**
     * Names by its values what a payment is for, such as a card: on a slow line, those for others don't wait for its answer. A value that
     * changes with each purchase must not be part of it.
     */
    each(thing: (...values: A) => unknown): Ask<A>;
    /** The same request for callers who give something else; with nothing to write there is no message. */
    from<B extends unknown[]>(values: (...given: B) => A): AskFrom<A, B, Message>;
    from<B extends unknown[]>(values: (...given: B) => A | undefined): AskFrom<A, B, Message | undefined>;
}

export type AskFrom<A extends unknown[], B extends unknown[], M> = ((...given: B) => M) &
    Pick<Ask<A>, 'type' | 'op' | 'fields' | 'costs' | 'answers'>;

/** The requests of one message type: `const ask = requests(6015)`, then `ask(12, u8)` for each. */
export const requests = (type: number) => requestsOf(type);

/** Those that are refused when they come again, such as claims. While one awaits its answer, another tap doesn't send the same. */
export const requestsOnce = (type: number) => requestsOf(type, 'once');

/**
 * Those that cost the player something: `const pay = payments(6015)`. While one awaits its answer, another tap sends no other of its kind,
 * unless that is for another thing (`each`).
 */
export const payments = (type: number) => requestsOf(type, 'payment');

/** Those that can't be undone, such as leaving a guild. They wait like claims. */
export const deeds = (type: number) => requestsOf(type, 'deed');

function requestsOf(type: number, manner?: 'once' | 'deed' | 'payment') {
    const costs = manner === 'payment';
    return function ask<A extends unknown[]>(op: number, ...fields: Fields<A>): Ask<A> {
        const kind = { type, op, fields, costs, answers: [] as number[] };
        // Claims and deeds wait only for the very same request.
        let thingOf: ((...values: A) => unknown) | undefined = costs ? undefined : (...values) => values;
        let answerType = type;
        const build = (...values: A) => {
            const message = new Message();
            message.setMsgType(type);
            message.isPayment = costs;
            message.isFinal = costs || manner === 'deed';
            [message.answer] = kind.answers;
            message.answerType = answerType;
            if (manner) message.once = thingOf ? `${type}/${op}/${thingOf(...values)}` : `${type}/${op}`;
            message.out!.pushUint8(op);
            (fields as Field<unknown>[]).forEach((f, i) => f.write(message.out!, values[i]));
            return message;
        };
        const from = (pick: (...given: unknown[]) => A | undefined) =>
            Object.assign((...given: unknown[]) => {
                const values = pick(...given);
                return values && build(...values);
            }, kind);
        const answeredBy = (...ops: number[]) => {
            kind.answers.push(...ops);
            return made;
        };
        const answeredIn = (other: number, op: number) => {
            answerType = other;
            return answeredBy(op);
        };
        const each = (thing: (...values: A) => unknown) => {
            thingOf = thing;
            return made;
        };
        const made = Object.assign(build, kind, { from, answeredBy, answeredIn, each }) as unknown as Ask<A>;
        return made;
    };
}

/** What the server sends under one sub-op, and what it does here. */
export interface Reply<A extends unknown[]> {
    readonly fields: Fields<A>;
    /** The server also sends it unasked. */
    readonly isPush?: boolean;
    handle(r: InBuffer): void;
}

/** What the fields of a list hold. */
export type ValuesOf<F extends readonly Field<any>[]> = { -readonly [K in keyof F]: F[K] extends Field<infer T> ? T : never };

export function reply<const F extends readonly Field<any>[]>(fields: F, act: (...values: ValuesOf<F>) => void): Reply<ValuesOf<F>> {
    return {
        fields: fields as unknown as Fields<ValuesOf<F>>,
        handle: r => act(...(fields.map(f => f.read(r)) as ValuesOf<F>)),
    };
}

/** What the server also sends unasked. */
export const push: typeof reply = (fields, act) => ({ ...reply(fields, act), isPush: true });
