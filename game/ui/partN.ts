type Numbered<S, P extends string> = S[Extract<keyof S, `${P}${number}`>];

/** One of several parts that differ by their number: `item1`, `item2` ... Nothing where the skin has no such number. */
export function partN<S, P extends string>(skin: S | null | undefined, name: P, n: number): Numbered<S, P> | undefined {
    return (skin as Record<string, any> | null | undefined)?.[name + n];
}
