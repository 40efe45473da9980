import { readFileSync } from 'node:fs';
import { parseAst } from 'rolldown/parseAst';

/** A node of the syntax tree, in the ESTree form. */
export interface Node {
    type: string;
    start: number;
    [field: string]: any;
}

/** The top-level statements of a TypeScript file. */
export function parseFile(path: string): Node[] {
    return parseAst(readFileSync(path, 'utf8'), { lang: 'ts' }, path).body as unknown as Node[];
}

/** Visits a node and everything below it; a visitor that returns false skips what is below its node. */
export function walk(node: unknown, visit: (node: Node) => boolean | void): void {
    if (!node || typeof node !== 'object') return;
    if ('type' in node && visit(node as Node) === false) return;
    for (const key in node) walk((node as Node)[key], visit);
}
