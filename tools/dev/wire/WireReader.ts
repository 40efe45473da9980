import { bare, dottedName, walk, type Node } from '../../build/syntax';
import { inner, isFunction, methodOf, nameOf, namesOf, wordOf, type Code, type Sources } from './Sources';

/** A request or a reply, as it is declared. */
export interface Message {
    /** Only requests name theirs: a member of `MSG_TYPE`, and the sub-op. */
    type?: string;
    op?: number;
    costs?: boolean;
    /** Sub-ops of its answers, where they aren't plain. */
    answers?: number[];
    /** The server also sends it unasked. */
    isPush?: boolean;
    /** Name and width of each. */
    fields: string[];
}

const MAKERS = ['requests', 'requestsOnce', 'deeds', 'payments'];
const WIDTHS: Record<string, string> = {
    popUint8: 'u8',
    popInt8: 'i8',
    popUint16: 'u16',
    popInt16: 'i16',
    popUint32: 'u32',
    popInt32: 'i32',
    popInt64: 'i64',
    popUint64: 'i64',
    popLong64: 'i64',
};
const PLAIN = [...new Set([...Object.values(WIDTHS), 'flag', 'long'])];

/** Says how declarations lie on the wire. */
export class WireReader {
    constructor(private readonly sources: Sources) {}

    /** A request or a reply; factories are followed to what they return. */
    message(code: Code): Message | undefined {
        const node = bare(code.node);
        if (node.type === 'Identifier') {
            const value = this.sources.find(node.name, code);
            return value && value.node !== code.node ? this.message(value) : undefined;
        }
        const handle = node.type === 'ObjectExpression' && node.properties.find((it: Node) => it.key?.name === 'handle')?.value;
        if (handle) {
            const isPush = node.properties.some((it: Node) => it.key?.name === 'isPush');
            return { isPush, fields: this.reads(handle.body, { ...code, values: new Map([[nameOf(handle.params[0]), READER]]) }) };
        }
        if (node.type !== 'CallExpression') return undefined;
        const callee = bare(node.callee);
        if (callee.type === 'MemberExpression') {
            const made = bare(callee.object);
            if (callee.property.name === 'from') return this.message(inner(code, { ...made, given: node.arguments[0] }));
            const message = this.message(inner(code, { ...made, given: node.given }));
            if (callee.property.name !== 'answeredBy') return message;
            return message && { ...message, answers: node.arguments.map((it: Node) => this.number(inner(code, it))) };
        }
        if (callee.name === 'reply' || callee.name === 'push')
            return { isPush: callee.name === 'push', fields: this.replyFields(code, node) };
        const maker = this.follow(inner(code, callee)),
            made = maker && bare(maker.node);
        if (made?.type === 'CallExpression' && MAKERS.includes(made.callee.name)) {
            const [op, ...fields] = node.arguments;
            return {
                type: wordOf(made.arguments[0]),
                op: this.number(inner(code, op)),
                costs: made.callee.name === 'payments',
                fields: this.requestFields(code, node, fields),
            };
        }
        const result = maker && this.call(maker, node.arguments, code);
        return result && this.message(given(result, node));
    }

    /** What a name stands for in the end. */
    private follow(code: Code): Code | undefined {
        const node = bare(code.node);
        if (node.type !== 'Identifier') return inner(code, node);
        const value = this.sources.find(node.name, code);
        return value && this.follow(value);
    }

    /** The expression that a function returns, with its parameters bound. */
    private call(fn: Code, args: Node[], from: Code): Code | undefined {
        if (!isFunction(fn.node)) return undefined;
        const { body } = fn.node,
            returned = body.type === 'BlockStatement' ? body.body.find((it: Node) => it.type === 'ReturnStatement')?.argument : body;
        return returned && { ...this.bind(fn, args, from), node: returned };
    }

    private bind(fn: Code, args: Node[], from: Code): Code {
        const values = new Map(fn.values);
        (fn.node.params as Node[]).forEach((param, i) => {
            const name = nameOf(param);
            if (args[i]) values.set(name, this.follow(inner(from, args[i])) ?? inner(from, args[i]));
            else if (param.type === 'AssignmentPattern') values.set(name, inner(fn, param.right));
        });
        if (fn.node.body.type === 'BlockStatement')
            for (const statement of fn.node.body.body)
                for (const [name, node] of namesOf(statement)) values.set(name, { ...fn, node, values });
        return { ...fn, values };
    }

    /** A field is called as the request labels it, or as its `from` does. */
    private requestFields(code: Code, call: Node, fields: Node[]): string[] {
        const labels: string[] = (call.typeArguments?.params[0]?.elementTypes ?? []).map((it: Node) => it.label?.name ?? ''),
            listed = call.given && resultOf(call.given);
        const named = listed?.type === 'ArrayExpression' ? listed.elements.map((it: Node) => wordOf(it)) : [];
        return fields.flatMap(field => this.spread(inner(code, field))).map((field, i) => this.named(labels[i] || named[i], field));
    }

    /** The fields that `...LINE` and `...Array(9).fill(NAME)` stand for. */
    private spread(code: Code): Code[] {
        if (code.node.type !== 'SpreadElement') return [code];
        const list = this.follow(inner(code, code.node.argument))!,
            node = bare(list.node);
        if (node.type === 'ArrayExpression') return node.elements.flatMap((it: Node) => this.spread(inner(list, it)));
        return Array.from({ length: this.number(inner(list, node.callee.object.arguments[0])) }, () => inner(list, node.arguments[0]));
    }

    private replyFields(code: Code, call: Node): string[] {
        const [fields, act] = call.arguments,
            listed = this.follow(inner(code, fields)),
            handler = act && this.follow(inner(code, act));
        const params: Node[] = handler && isFunction(handler.node) ? handler.node.params : [];
        const elements: Node[] = listed ? bare(listed.node).elements : [];
        return elements
            .flatMap(it => this.spread(inner(listed!, it)))
            .flatMap((field, i) => {
                if (field.node.name === 'rest' && params[i] && handler)
                    return this.reads(handler.node.body, { ...handler, values: new Map([...handler.values, [nameOf(params[i]), READER]]) });
                const last = params.at(-1);
                return this.named(nameOf(last?.type === 'RestElement' && i >= params.length - 1 ? last.argument : params[i]), field);
            });
    }

    /** A record is named by its class, unless it has a name. */
    private named(name: string | undefined, field: Code): string {
        const width = this.field(field);
        if (/^[A-Z(]/.test(width) && !name?.[1]) return width;
        return `${name?.replace(/^_/, '') || 'unused'} ${width}`;
    }

    /** How a field lies on the wire, in the words of its declaration. */
    field(code: Code): string {
        const node = bare(code.node);
        switch (node.type) {
            case 'Identifier': {
                if (PLAIN.includes(node.name) || node.name === 'rest') return node.name;
                const value = this.sources.find(node.name, code);
                return value ? this.field(value) : node.name;
            }
            case 'ObjectExpression': {
                const read = node.properties.find((it: Node) => it.key?.name === 'read')?.value;
                if (read?.type === 'MemberExpression') return this.field(inner(code, read.object));
                if (!read) return '?';
                const values = new Map([...code.values, [nameOf(read.params[0]), READER] as const]),
                    parts = this.reads(read.body, { ...code, values }).map(it => it.replace(/^value /, ''));
                return parts.length === 1 ? parts[0] : `(${parts.join(', ')})`;
            }
            case 'CallExpression': {
                const [first, second] = node.arguments.map((it: Node) => inner(code, it));
                switch (node.callee.name) {
                    case 'rec':
                        return dottedName(this.className(first)).replace(/^.*\./, '');
                    case 'str':
                        return `str(${this.number(first)})`;
                    case 'text':
                        return `text(${this.field(first)})`;
                    case 'many':
                        return `many(${this.field(first)}, ${this.field(second)})`;
                    case 'row':
                        return `row(${this.number(first)}, ${this.field(second)})`;
                }
                const fn = this.follow(inner(code, node.callee)),
                    result = fn && this.call(fn, node.arguments, code);
                return result ? this.field(result) : '?';
            }
        }
        return '?';
    }

    private className(code: Code): Node {
        const node = bare(code.node),
            value = node.type === 'Identifier' ? code.values.get(node.name) : undefined,
            renamed = code.source.names.get(node.name)?.type === 'Identifier' ? code.source.names.get(node.name) : undefined;
        return value ? (value.node.type === 'ClassDeclaration' ? value.node.id : this.className(value)) : (renamed ?? node);
    }

    private number(code: Code): number {
        const node = bare(code.node);
        if (node.type === 'Literal') return node.value;
        if (node.type === 'UnaryExpression') return -this.number(inner(code, node.argument));
        if (node.type === 'BinaryExpression') {
            const [a, b] = [node.left, node.right].map(it => this.number(inner(code, it)));
            return node.operator === '*' ? a * b : node.operator === '-' ? a - b : a + b;
        }
        if (node.type === 'MemberExpression' && node.property.name === 'length')
            return bare(this.member(inner(code, node.object))?.node ?? node).elements?.length ?? NaN;
        if (node.type === 'MemberExpression') {
            const value = this.member(code);
            return value ? this.number(value) : NaN;
        }
        const value = node.type === 'Identifier' ? this.sources.find(node.name, code) : undefined;
        return value ? this.number(value) : NaN;
    }

    /** What `CFG.name` stands for. */
    private member(code: Code): Code | undefined {
        const node = bare(code.node);
        if (node.type === 'CallExpression') return this.follow(inner(code, node.arguments[0]));
        if (node.type !== 'MemberExpression') {
            const value = this.follow(code);
            return value && bare(value.node).type === 'CallExpression' ? this.member(value) : value;
        }
        const list = this.member(inner(code, node.object)),
            value = list && bare(list.node).properties?.find((it: Node) => it.key?.name === node.property.name)?.value;
        return value && this.follow(inner(list, value));
    }

    /** The fields of a record, or what its own `parse` reads. */
    record(name: string): string[] | undefined {
        const found = this.sources.findShared(name);
        const table = found && bare(found.node);
        if (table?.type === 'ObjectExpression') return table.properties.map((it: Node) => this.entry(inner(found!, it)));
        if (found?.node.type !== 'ClassDeclaration') return undefined;
        const own = methodOf(found.node, 'parse') ?? methodOf(found.node, 'Parse');
        if (!own) return this.layout(found);
        return this.reads(own.body, { ...found, owner: found.node, values: new Map([[nameOf(own.params[0]), READER]]) });
    }

    /** What a list of records has for a kind. */
    private entry(code: Code): string {
        const { key, value, computed } = code.node,
            reply = this.message(inner(code, value));
        return `${computed ? this.number(inner(code, key)) : key.value} ${reply ? `(${reply.fields.join(', ')})` : wordOf(value)}`;
    }

    private layout(type: Code): string[] | undefined {
        const own = type.node.body.body.find((it: Node) => it.static && it.key?.name === 'layout')?.value;
        if (own) return bare(own).properties.map((it: Node) => `${it.key.name} ${this.field(inner(type, it.value))}`);
        const base = type.node.superClass && bare(type.node.superClass);
        if (base?.callee?.name === 'MsgRecord') {
            return this.entries(inner(type, base.arguments[0]));
        }
        return base?.type === 'Identifier' ? this.record(base.name) : undefined;
    }

    /** The fields of an object, and of those that it spreads. */
    private entries(code: Code): string[] {
        const listed = this.follow(code)!;
        return bare(listed.node).properties.flatMap((it: Node) =>
            it.type === 'SpreadElement'
                ? this.entries(inner(listed, it.argument))
                : `${it.key.name ?? it.key.value} ${this.field(inner(listed, it.value))}`,
        );
    }

    // Code that reads by itself

    private readonly running = new Set<Node>();

    /** What code reads from the names that stand for the packet, in its order. */
    private reads(node: Node | Node[], code: Code, name = ''): string[] {
        if (!node || typeof node !== 'object' || node instanceof RegExp) return [];
        if (Array.isArray(node)) return node.flatMap(it => this.reads(it, code, name));
        const all = (...parts: (Node | Node[] | undefined)[]) => parts.flatMap(it => (it ? this.reads(it, code, name) : []));
        switch (node.type) {
            case 'VariableDeclarator':
                if (node.id.type === 'ArrayPattern' && node.init?.type === 'ArrayExpression')
                    return node.init.elements.flatMap((it: Node, i: number) => this.reads(it, code, nameOf(node.id.elements[i])));
                return this.reads(node.init, code, nameOf(node.id));
            case 'ExpressionStatement':
                return this.reads(node.expression, code, WIDTHS[bare(node.expression).callee?.property?.name] && 'unused');
            case 'Property':
                return this.reads(node.value, code, node.key.name ?? '');
            case 'AssignmentExpression':
                return [...this.reads(node.right, code, wordOf(node.left)), ...this.reads(node.left, code)];
            case 'BlockStatement':
                return this.readsBlock(node.body, code);
            case 'IfStatement':
            case 'ConditionalExpression':
                return [...this.reads(node.test, code, 'ok'), ...either(all(node.consequent), all(node.alternate))];
            case 'ForOfStatement': {
                const listed = this.readsTable(node.left.declarations?.[0].id, node.right, code);
                if (listed) return listed;
                return [...all(node.right), ...repeated(all(node.body), this.rounds(node, code))];
            }
            case 'ForStatement':
            case 'WhileStatement':
                return [...all(node.init), ...repeated(all(node.body), this.rounds(node, code))];
            case 'NewExpression':
            case 'CallExpression':
                return this.readsCall(node, code, name);
        }
        if (!node.type || (node.type.startsWith('TS') && !node.expression)) return [];
        return Object.entries(node).flatMap(([key, it]) =>
            key === 'type' || !it || typeof it !== 'object' ? [] : this.reads(it, code, name),
        );
    }

    private readsBlock(statements: Node[], outer: Code): string[] {
        const code = { ...outer, values: new Map(outer.values) };
        for (const statement of statements) for (const [name, node] of namesOf(statement)) code.values.set(name, inner(code, node));
        for (const [i, it] of statements.entries()) {
            // What follows an early return is read in its place.
            const isLast =
                it.type === 'IfStatement' &&
                !it.alternate &&
                it.consequent.type.startsWith('Return') &&
                this.reads(it.consequent, code).length;
            if (!isLast) continue;
            const rest = either(this.reads(it.consequent, code), this.readsBlock(statements.slice(i + 1), code));
            return [...this.reads(statements.slice(0, i), code), ...this.reads(it.test, code, 'ok'), ...rest];
        }
        return this.reads(statements, code);
    }

    /** How often a loop runs, where that follows from constants. */
    private rounds({ type, init, test, right }: Node, code: Code): number | undefined {
        if (type === 'ForOfStatement') {
            const list =
                /^Object\.(values|keys|entries)$/.test(dottedName(right.callee ?? right)) && this.follow(inner(code, right.arguments[0]));
            return list ? bare(list.node).properties?.length : bare(this.follow(inner(code, right))?.node ?? right).elements?.length;
        }
        if (type !== 'ForStatement' || test?.type !== 'BinaryExpression') return undefined;
        const first = this.number(inner(code, init.declarations[0].init));
        return this.number(inner(code, test.right)) - first + Number(test.operator === '<=');
    }

    /** Code that reads a field of each row in a list: `[u8, ATTR.job]`. */
    private readsTable(row: Node | undefined, list: Node, code: Code): string[] | undefined {
        const table = row?.type === 'ArrayPattern' ? this.follow(inner(code, list)) : undefined,
            rows = table && bare(table.node).elements;
        return rows?.map((it: Node) => {
            const [field, target] = it.elements;
            const id = this.number(inner(table!, target)),
                name =
                    ['MemberExpression', 'Identifier'].includes(target.type) || typeof id !== 'number'
                        ? (target.value ?? wordOf(target))
                        : `attribute${id}`;
            return this.named(name, inner(table!, field));
        });
    }

    private readsCall(node: Node, code: Code, name: string): string[] {
        const callee = bare(node.callee),
            args = node.arguments as Node[],
            isReader = (it: Node | undefined) => it?.type === 'Identifier' && code.values.get(it.name) === READER,
            method = callee.type === 'MemberExpression' && !callee.computed ? callee.property.name : '';
        if (isReader(callee.object) && WIDTHS[method]) return [`${name || 'value'} ${WIDTHS[method]}`];
        if (isReader(callee.object) && method === 'popString') {
            const [length] = this.reads(args[0], code),
                width = length ? `text(${length.split(' ').at(-1)})` : `str(${this.number(inner(code, args[0])) || wordOf(args[0])})`;
            return [`${name || 'value'} ${width}`];
        }
        if (callee.name === 'times')
            return [...this.reads(args[0], code, 'count'), ...repeated(this.reads(args[2], code), this.number(inner(code, args[0])))];
        if (method === 'forEach' && isFunction(args[0])) {
            const listed = this.readsTable(args[0].params[0], callee.object, code);
            if (listed) return listed;
        }
        if (dottedName(callee) === 'Array.from') {
            const length = args[0].properties?.[0].value ?? args[0];
            return [...this.reads(length, code, 'count'), ...repeated(this.reads(args[1], code, name), this.number(inner(code, length)))];
        }
        if (!args.some(isReader)) {
            // Arguments are called as the parameters that take them.
            const fn = this.target(callee, code),
                names = fn && isFunction(fn.node) ? (fn.node.params as Node[]).map(nameOf) : [];
            const topic = (i: number) =>
                (i && /^va?l/.test(names[i] ?? 'val') && /^[A-Z]\w+\./.test(dottedName(args[0])) && wordOf(args[0])) || names[i] || name;
            return [...this.reads(callee, code, name), ...args.flatMap((it, i) => this.reads(it, code, topic(i)))];
        }
        const fn = this.target(callee, code);
        if (!fn && method === 'read') return [`${name ? `${name} ` : ''}${this.field(inner(code, callee.object))}`];
        // A record that is kept for later.
        if (!fn && method === 'push') return [KEPT];
        if (!fn && callee.computed) return [];
        if (!fn) return [this.recordOf(callee.object, code) ?? `? (${dottedName(callee)})`];
        if (this.running.has(fn.node)) return [];
        this.running.add(fn.node);
        const values = new Map(this.bind(fn, args, code).values);
        (fn.node.params as Node[]).forEach((param, i) => isReader(args[i]) && values.set(nameOf(param), READER));
        const before = args.flatMap((it, i) => (isReader(it) ? [] : this.reads(it, code, nameOf(fn.node.params[i])))),
            [only, ...more] = fn.node.body.body ?? [fn.node.body],
            // What it returns is called as its result.
            read = this.reads(more.length ? fn.node.body : only, { ...fn, values }, name);
        this.running.delete(fn.node);
        return [...before, ...read];
    }

    /** The function that a call runs: of this class, of a singleton, or one by itself. */
    private target(callee: Node, code: Code): Code | undefined {
        if (callee.type === 'Identifier') {
            const found = this.follow(inner(code, callee));
            return found && isFunction(found.node) ? found : undefined;
        }
        if (callee.type !== 'MemberExpression') return undefined;
        const object = bare(callee.object),
            key = callee.computed ? this.follow(inner(code, callee.property))?.node.value : callee.property.name;
        const named = object.type === 'Identifier' ? code.values.get(object.name)?.node : object,
            single = named && /^(\w+)\.Ins$/.exec(dottedName(named))?.[1],
            type =
                object.type === 'ThisExpression'
                    ? code.owner && { ...code, node: code.owner }
                    : single
                      ? this.sources.find(single, code)
                      : undefined;
        return type && this.method(type, key);
    }

    private method(type: Code, name: string): Code | undefined {
        if (type.node.type !== 'ClassDeclaration') return undefined;
        const own = methodOf(type.node, name);
        if (own) return { node: own, source: type.source, values: new Map(), owner: type.node };
        const base = type.node.superClass && bare(type.node.superClass),
            parent = base?.type === 'Identifier' ? this.sources.find(base.name, type) : undefined;
        return parent && this.method(parent, name);
    }

    /** The record that reads itself from the packet, by what its name was made from. */
    private recordOf(object: Node, code: Code): string | undefined {
        const node = bare(object);
        if (node.type === 'Super') return this.layout({ ...code, node: code.owner! })?.join(', ');
        const maker = node.type === 'CallExpression' && this.target(bare(node.callee), code)?.node.body;
        const made =
            maker || (node.type === 'MemberExpression' && node.computed)
                ? maker || node
                : node.type === 'Identifier'
                  ? code.values.get(node.name)?.node
                  : code.owner?.body.body.find((it: Node) => it.key?.name === node.property?.name)?.value;
        let result: string | undefined;
        walk(made, it => {
            if (result || !(it.type === 'NewExpression' || it.callee?.name === 'CacheNew')) return;
            // Lists of records begin with their mode and count.
            const listed = it.callee.name === 'InfoParserList' && it.arguments[1].name;
            result = listed ? `mode u8, many(u8, ${listed})` : it.type === 'NewExpression' ? it.callee.name : it.arguments[0].name;
        });
        return result ?? this.tableIn(made, code);
    }

    /** The list of records, or of replies, from which code takes one by its kind. */
    private tableIn(node: Node | undefined, code: Code): string | undefined {
        let name: string | undefined;
        walk(node, it => {
            if (name) return false;
            if (it.type === 'MemberExpression' && it.computed && /^[A-Z_]+$/.test(wordOf(it.object))) name = wordOf(it.object);
            const fn = it.type === 'CallExpression' ? this.target(bare(it.callee), code) : undefined;
            if (fn) name ??= this.tableIn(fn.node.body, fn);
            return !name;
        });
        return name;
    }
}

/** What a loop reads, and how often if that is fixed. */
const repeated = (list: string[], rounds?: number): string[] =>
    list.length ? [rounds! > 0 ? `${rounds} x { ${list.join(', ')} }` : `{ ${list.join(', ')} } ...`] : [];

/** Two ways to read the same bytes count once. */
function either(one: string[], other: string[]): string[] {
    if (one[0] === KEPT || other[0] === KEPT) return one[0] === KEPT ? other : one;
    if (!one.length || !other.length) return one.length + other.length ? [`if { ${[...one, ...other].join(', ')} }`] : [];
    return one.join() === other.join() ? one : [`either { ${one.join(', ')} } or { ${other.join(', ')} }`];
}

const KEPT = 'kept';

/** Stands for the packet itself. */
const READER: Code = { node: { type: 'Packet', start: 0 }, source: { path: '', code: '', body: [], names: new Map() }, values: new Map() };

const resultOf = (fn: Node): Node | undefined => {
    const { body } = fn;
    return bare(
        body?.type === 'BlockStatement' ? (body.body.find((it: Node) => it.type === 'ReturnStatement')?.argument ?? body) : (body ?? fn),
    );
};
const given = (code: Code, { given }: Node): Code => (given ? inner(code, { ...bare(code.node), given }) : code);
