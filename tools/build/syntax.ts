import { parseAst } from 'rolldown/parseAst';

/** A node of the syntax tree, in the ESTree form. */
export interface Node {
    type: string;
    start: number;
    [field: string]: any;
}

/** The top-level statements of a TypeScript file. */
export function parse(code: string, path: string): Node[] {
    try {
        return parseAst(code, { lang: 'ts' }, path).body as unknown as Node[];
    } catch (e) {
        const { loc, message } = e as Error & { loc?: { line: number } };
        throw new Error(`${path}:${loc?.line ?? 1}: ${message.replace(/^Parse failed.*\n/, '')}`);
    }
}

/** Visits a node and everything below it; a visitor that returns false skips what is below its node. */
export function walk(node: unknown, visit: (node: Node) => boolean | void): void {
    if (!node || typeof node !== 'object') return;
    if ('type' in node && visit(node as Node) === false) return;
    for (const key in node) walk((node as Node)[key], visit);
}

/** An expression without its brackets, `!`, `as` and `satisfies`. */
export function bare(node: Node): Node {
    return /^(Parenthesized|Chain|TSAs|TSSatisfies|TSNonNull)Expression$/.test(node.type) ? bare(node.expression) : node;
}

/** `a.b.c` for a chain of names; a link that is no name is "?". */
export function dottedName(expression: Node): string {
    const node = bare(expression);
    if (node.type === 'MemberExpression' && !node.computed) return `${dottedName(node.object)}.${node.property.name}`;
    return node.type === 'Identifier' ? node.name : '?';
}

/** The literals that an expression may yield as they stand: itself, the branches of a condition, the elements of a list. */
export function literalsOf(expression: Node | null | undefined): Node[] {
    const node = expression && bare(expression);
    switch (node?.type) {
        case 'Literal':
            return [node];
        case 'ConditionalExpression':
            return [node.consequent, node.alternate].flatMap(literalsOf);
        case 'LogicalExpression':
            return literalsOf(node.right);
        case 'ArrayExpression':
            return node.elements.flatMap(literalsOf);
        default:
            return [];
    }
}
