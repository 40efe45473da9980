/** An operation of a part, to be called on its owner. */
export function delegate<T, K extends keyof T>(part: T, name: K): T[K] {
    return (part[name] as () => unknown).bind(part) as T[K];
}
