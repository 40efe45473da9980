import type { Row } from './data';
import { outlineOf } from './outline';

/** The places where code shows a text that no file holds. */
export function textFaults(texts: Row[], sources: string[]): string[] {
    const known = new Set(texts.map(row => row[0]));
    return sources.flatMap(path =>
        outlineOf(path)
            .texts.filter(([id]) => !known.has(id))
            .map(([id, line]) => `${path}:${line}: text ${id} has no entry in resource/texts`),
    );
}
