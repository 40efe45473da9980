const doubles: (() => string)[] = [];

/** What features register while their files load. A key that is set twice is an error. */
export class Registry<K, V> extends Map<K, V> {
    private readonly places = new Map<K, Error>();

    constructor(private readonly describe: (key: K) => string) {
        super();
    }

    override set(key: K, value: V): this {
        const here = new Error(),
            first = this.places.get(key);
        if (first) doubles.push(() => `${this.describe(key)}, in ${placeOf(first)} and in ${placeOf(here)}`);
        else this.places.set(key, here);
        return super.set(key, value);
    }
}

/** Where a stack begins: the statement of the file that was loading. */
function placeOf({ stack = '' }: Error): string {
    return (
        stack
            .replaceAll('\\', '/')
            .match(/tools\/standin\/[\w./-]+:\d+/g)
            ?.at(-1) ?? stack
    );
}

/** Once all features are there: what was registered twice is an error that names both places. */
export function checkRegistered(): void {
    if (doubles.length) throw new Error(doubles.map(it => it()).join('\n'));
}
