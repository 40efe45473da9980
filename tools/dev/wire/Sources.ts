import { readFileSync } from 'node:fs';
import { listFiles } from '../../build/files';
import { bare, parse, walk, type Node } from '../../build/syntax';

/** Code and the values that its names stand for. */
export interface Code {
    node: Node;
    source: Source;
    /** Values of the parameters of the functions around it. */
    values: Map<string, Code>;
    /** The class around it. */
    owner?: Node;
}

export interface Source {
    path: string;
    code: string;
    body: Node[];
    names: Map<string, Node>;
}

/** The game's sources, and what the names in them stand for. */
export class Sources {
    readonly files: Source[] = [];
    /** Exported names are unique in each script. */
    private readonly shared = new Map<string, Code>();

    constructor() {
        for (const path of listFiles('game', /(?<!\.(test|play))\.ts$/)) {
            const code = readFileSync(path, 'utf8');
            const source: Source = { path, code, body: parse(code, path), names: new Map() };
            this.files.push(source);
            for (const statement of source.body) {
                const node = statement.declaration ?? statement;
                for (const { imported, local } of statement.specifiers ?? [])
                    if (imported && imported.name !== local.name) source.names.set(local.name, imported);
                for (const [name, value] of namesOf(node)) {
                    source.names.set(name, value);
                    if (statement.declaration && !isMessageFile(path)) this.shared.set(name, this.at(value, source));
                }
            }
        }
    }

    /** A name that any file may import. */
    findShared(name: string): Code | undefined {
        return this.shared.get(name) ?? this.ofMessages(name);
    }

    at(node: Node, source: Source): Code {
        return { node, source, values: new Map(), ...(node.type === 'ClassDeclaration' && { owner: node }) };
    }

    find(name: string, { source, values }: Code): Code | undefined {
        const own = source.names.get(name);
        return values.get(name) ?? (own ? this.at(own, source) : this.findShared(name));
    }

    /** Records that stand beside their messages. */
    private ofMessages(name: string): Code | undefined {
        if (/^reply\d/.test(name)) return undefined;
        const source = this.files.find(it => isMessageFile(it.path) && it.names.has(name));
        return source && this.at(source.names.get(name)!, source);
    }
}

export const isMessageFile = (path: string) => /\/Msg[A-Z]\w*\.ts$/.test(path);

/** What a statement declares. */
export function namesOf(node: Node): [string, Node][] {
    if (node.type === 'VariableDeclaration')
        return node.declarations.flatMap((it: Node) => (it.id.name && it.init ? [[it.id.name, it.init]] : []));
    return node.id?.name && !node.type.startsWith('TS') ? [[node.id.name, node]] : [];
}

/** A part of some code. */
export const inner = (code: Code, node: Node): Code => ({ ...code, node });

export const isFunction = (node: Node) => /Function/.test(node.type);
/** What a parameter is called. */
export const nameOf = (param: Node | null | undefined): string =>
    param?.name ?? (param && nameOf(param.left ?? param.parameter ?? param.elements?.[0])) ?? '';
export const methodOf = (type: Node, name: string): Node | undefined =>
    type.body.body.find((it: Node) => it.key?.name === name && it.value && isFunction(it.value) && it.value.body)?.value;

/** The name that an expression is called by. */
export function wordOf(node: Node | null | undefined): string {
    let word = '';
    walk(node, it => {
        if (word) return false;
        if (it.type === 'MemberExpression' && !it.computed && it.property.name !== 'Ins' && bare(it.object).type !== 'CallExpression')
            word = it.property.name;
        else if (it.type === 'Identifier') word = it.name;
        return !word;
    });
    return word;
}
