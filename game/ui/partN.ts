/** What numbered parts begin with: `item` for a skin with `item1`, `item2` ... Anything else is an error. */
export type Prefix<S, P extends string, End extends string = ''> = P &
    (string extends keyof S ? P : [Extract<keyof S, `${P}${number}${End}`>] extends [never] ? never : P);

type Numbered<S, P extends string> = S[Extract<keyof S, `${P}${number}`>];

/** One of several parts that differ by their number: `item1`, `item2` ... Nothing where the skin has no such number. */
export function partN<S, P extends string>(skin: S | null | undefined, name: Prefix<S, P>, n: number): Numbered<S, P> | undefined {
    return (skin as Record<string, any> | null | undefined)?.[name + n];
}
