import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { stateOf, writeIfChanged } from './files';
import { bare, dottedName, literalsOf, parse, walk, type Node } from './syntax';

/** A value and the line on which it stands. */
export type At<T> = [value: T, line: number];

/** A class's `static wnd`. */
export interface WindowOutline {
    name: string;
    line: number;
    /** As written: a number, a constant or `WND.name`. */
    id?: string;
    skin?: string;
    /** Each field, with the type of its value when that is a literal. */
    fields: [name: string, type: string | null, line: number][];
    /** The window takes fields from another one by `...`. */
    spreads: boolean;
}

/** A column of a table: its place, what an empty cell holds, and whether rows may end before it. */
export type Column = [place: number, empty: unknown, isOptional: boolean];

/** All that the build needs to know of a source file. */
export interface Outline {
    exports: string[];
    classes: string[];
    /** Exported functions: these can be named before their file has run. */
    functions: string[];
    /** Imports that are read while the file loads: base classes, and what constants are computed from. */
    needs: At<string>[];
    /** What it imports, but for types: names, and the files that it names by their paths. */
    uses: At<string>[];
    usesFiles: At<string>[];
    /** The files that it joins, when it holds nothing but `export *`. */
    joins: string[];
    /** Top-level constants that are plain numbers, and the members of the `ID_LISTS`. */
    numbers: Record<string, At<number>>;
    /** The sub-ops of a message file's exports: `reply62`, and requests made with a plain number. */
    subOps: [name: string, op: number, line: number][];
    /** The fields of interfaces whose name begins with `WND_`, with their types. */
    windowFields: Record<string, string | null>;
    windows: WindowOutline[];
    /** The columns that row classes declare by `RowOf`, and the class from which they have further ones. */
    rows: Record<string, { base?: string; columns: Record<string, Column> }>;
    /** Classes with the class that they extend, and whether they name a skin for themselves. */
    heirs: [name: string, base: string, hasSkin: boolean, line: number][];
    /** What breaks a rule by itself. */
    faults: At<string>[];
    /** Window ids given to `UIMgr` as bare numbers. */
    opened: At<number>[];
    longNumbers: At<number>[];
    /** Classes and windows that `ui.callInsFn` and `ui.callWndFn` call by their names. */
    called: At<string>[];
    /** Texts that are filled in: each with the number of its values. */
    filled: [text: string, values: number, line: number][];
    /** Texts from whose id code counts on to others. */
    counted: At<string>[];
    skins: At<string>[];
    /** The methods of rows, each with the skin that the row wears. */
    rowMethods: [skin: string, method: string, line: number][];
    /** In a file with a window: every string that may be the name of a skin. */
    words: string[];
}

/** Texts, and much else, have longer numbers than this. */
const LONG = 1_000_000;
/** Methods that windows run at each opening or refresh. */
const REPEATED = ['OnInit', 'OnUpdateUI'];
/** Lists of ids. */
const ID_LISTS = /^(WND|FLAG|HALL_TAB|ACTIVITY|([A-Z]+_)?GOAL)$/;
/** Methods of an event bus; what they are called on is the bus. */
const BUS_CALLS = ['addEventListener', 'removeEventListener', 'hasEventListener', 'dispatchEvent'];
/** Methods that take a handler whose result nobody uses. */
const HANDLER_CALLS = ['AddEvt', 'AddEvtObj', 'AddClickCTEvt', 'AddRbtEvt', 'listen', 'listenFlag', 'every', 'setTimeout', 'askOnce'];
/** Methods that let a part of the skin act on taps. */
const PART_CALLS = /\.Add(Evt|EvtObj|ClickCTEvt|RbtEvt)$/;
/** Steps of a play, which take time. */
const STEPS = /^\w+\.(tap|until|wait|shown|gone|lit|dark|reads|type|hold|confirm|visit|close|command|picture)$/;
/** Methods that fill in a text, and which argument names it; its values follow. */
const FILLING_CALLS: Record<string, number> = {
    Format: 0,
    text: 0,
    SetStr: 1,
    refuse: 0,
    openErrorTipWindow2: 0,
    openSuccessTipWindow2: 0,
};
/** Calls in which a bare `true` or `false` at this place tells the reader nothing, and what says it by its name. */
const NAMED_WAYS = new Map<string, [place: number, instead: string]>([
    ['ui.ShowCtrl', [2, 'ui.showInLayout']],
    ['ui.SetPrgInfo', [4, 'ui.fillBar or ui.fillBarWithCount']],
    ['ui.InitList', [4, 'nothing: lists keep their place']],
    ['send', [1, 'sendReliably']],
    ['GetColorByQua', [1, 'qualityColorOnPaper']],
    ['s_sys_open_limit.Ins.checkOpen', [1, 'MainCommon.requireSystem']],
    ['MainCommon.CheckOpen', [2, 'requireLevel or requireOpen']],
    ['MainCommon.CheckTeamLev', [1, 'requireLevel']],
    ['MainCommon.CheckVipLev', [1, 'requireVip']],
    ['MainCommon.CheckItemNum', [2, 'requireItems']],
    ['MainCommon.CheckItemNumWithTip', [2, 'requireItems']],
    ['MainCommon.ShowGiftAuto', [5, 'showGiftWithEffects']],
    ['MainCommon.SetCardSkillIcon', [2, 'showCardSkill']],
]);
const OPENING_CALLS = ['OpenWindow', 'OpenSubWnd'];
const SKIN_PROPERTIES = ['skinName', 'mySkin', 'wndSkinName', 'itemRendererSkinName'];
const KEYWORD_TYPES: Record<string, string> = { TSNumberKeyword: 'number', TSStringKeyword: 'string', TSBooleanKeyword: 'boolean' };

const lastName = (dotted: string) => dotted.slice(dotted.lastIndexOf('.') + 1);

/** The names that code reads when it runs; those inside its functions are only read when these are called. */
function namesReadBy(code: Node | null): Node[] {
    const names: Node[] = [];
    walk(code, node => {
        if (node.type === 'Identifier') names.push(node);
        else if (node.type === 'MemberExpression' && !node.computed) names.push(...namesReadBy(node.object));
        else if (node.type === 'Property' && !node.computed) names.push(...namesReadBy(node.value));
        else return !/Function|^TS(?!As|Satisfies|NonNull|Instantiation|Enum)/.test(node.type);
        return false;
    });
    return names;
}

class Reader {
    readonly outline: Outline = {
        exports: [],
        classes: [],
        functions: [],
        needs: [],
        uses: [],
        usesFiles: [],
        joins: [],
        numbers: {},
        subOps: [],
        windowFields: {},
        windows: [],
        rows: {},
        heirs: [],
        faults: [],
        opened: [],
        longNumbers: [],
        called: [],
        filled: [],
        counted: [],
        skins: [],
        rowMethods: [],
        words: [],
    };
    private readonly imports = new Set<string>();
    private readonly words = new Set<string>();
    /** Texts that have a constant of their own here. */
    private readonly texts = new Map<string, string>();

    constructor(
        private readonly code: string,
        private readonly path: string,
    ) {
        const body = parse(code, path);
        if (body.every(node => node.type === 'ExportAllDeclaration')) this.outline.joins = body.map(node => node.source.value);
        for (const statement of body) this.readStatement(statement);
        walk(body, node => this.readUse(node));
        if (this.outline.windows.length) this.outline.words = [...this.words];
    }

    private lineOf(node: Node): number {
        let line = 1;
        for (let at = this.code.indexOf('\n'); at >= 0 && at < node.start; at = this.code.indexOf('\n', at + 1)) line++;
        return line;
    }

    private values<T>(type: 'number' | 'string', expression: Node | null | undefined): At<T>[] {
        return literalsOf(expression)
            .filter(node => typeof node.value === type && node.value)
            .map(node => [node.value, this.lineOf(node)]);
    }

    private need(code: Node | null): void {
        for (const node of namesReadBy(code)) if (this.imports.has(node.name)) this.outline.needs.push([node.name, this.lineOf(node)]);
    }

    private readStatement(statement: Node): void {
        const { exports, classes, functions, numbers, windowFields } = this.outline;
        const isExported = statement.type === 'ExportNamedDeclaration';
        const node: Node | null = isExported ? statement.declaration : statement;
        if (!node) return;
        for (const { id, init } of node.type === 'VariableDeclaration' ? node.declarations : [node]) {
            if (isExported && id?.name && !exports.includes(id.name)) exports.push(id.name);
            if (isExported && init && /\/Msg[A-Z]\w*\.ts$/.test(this.path)) this.readSubOp(id, init);
            if (typeof init?.value === 'number') numbers[id.name] = [init.value, this.lineOf(id)];
            if (ID_LISTS.test(id?.name))
                for (const { key, value } of bare(init).properties ?? [])
                    numbers[`${id.name}.${key.name}`] = [value.value, this.lineOf(key)];
            if (init && dottedName(init).startsWith('TEXT.')) this.texts.set(id.name, dottedName(init));
            this.need(init);
        }
        switch (node.type) {
            case 'ImportDeclaration':
                for (const { local } of node.specifiers) this.imports.add(local.name);
                if (node.importKind === 'type') break;
                for (const it of node.specifiers as Node[])
                    if (it.importKind !== 'type' && it.imported) this.outline.uses.push([it.imported.name, this.lineOf(it)]);
                if (node.source.value.startsWith('.')) this.outline.usesFiles.push([node.source.value, this.lineOf(node)]);
                break;
            case 'FunctionDeclaration':
                if (isExported) functions.push(node.id.name);
                break;
            case 'ExpressionStatement':
            case 'TSEnumDeclaration':
                this.need(node);
                break;
            case 'TSInterfaceDeclaration':
                if (!node.id.name.startsWith('WND_')) break;
                for (const { key, typeAnnotation } of node.body.body)
                    if (key) windowFields[key.name] = KEYWORD_TYPES[typeAnnotation?.typeAnnotation.type] ?? null;
                break;
            case 'ClassDeclaration':
                if (isExported) classes.push(node.id.name);
                this.readClass(node);
        }
    }

    private readSubOp(id: Node, init: Node): void {
        let call = bare(init);
        while (call.type === 'CallExpression' && call.callee.type === 'MemberExpression') call = bare(call.callee.object);
        const op = Number(/^reply(\d+)$/.exec(id.name)?.[1] ?? (call.type === 'CallExpression' ? call.arguments[0]?.value : NaN));
        if (op) this.outline.subOps.push([id.name, op, this.lineOf(id)]);
    }

    private readClass(node: Node): void {
        this.need(node.superClass);
        const members = node.body.body as Node[];
        if (node.superClass?.callee?.name === 'RowOf') this.readColumns(node.id.name, node.superClass.arguments);
        if (node.superClass) {
            const hasSkin = members.some(it => it.static && it.key?.name === 'skin');
            this.outline.heirs.push([node.id.name, lastName(dottedName(node.superClass)), hasSkin, this.lineOf(node)]);
        }
        for (const member of members) {
            if (member.type === 'MethodDefinition' && REPEATED.includes(member.key.name)) this.readOpening(member);
            if (member.type === 'StaticBlock') this.need(member);
            if (!member.static || member.type !== 'PropertyDefinition' || !member.value) continue;
            this.need(member.value);
            if (member.key.name === 'skin') this.readRowSkin(member.value, members);
            if (member.key.name === 'wnd') this.readWindow(node.id.name, bare(member.value));
        }
    }

    /** `RowOf(base, { id: 0, name: '', rounds: _SD(18, 0), ...attrColumns(3) })` */
    private readColumns(name: string, args: Node[]): void {
        const valueOf = (node: Node) => (node.type === 'ArrayExpression' ? [] : (node.value ?? this.outline.numbers[node.name]?.[0])),
            columns: Record<string, Column> = {};
        let next = 0;
        for (const { key, value, argument } of args.at(-1)!.properties) {
            if (!key) {
                for (let i = 1; i <= argument.arguments[0].value; i++)
                    for (const part of ['type', 'val']) columns[`attr_${part}${i}`] = [next++, 0, false];
                continue;
            }
            // `_SD` and `_SD_IS` begin with the column's place
            const it = bare(value),
                [place, none]: Node[] = it.type === 'CallExpression' ? it.arguments : [],
                empty = place ? (none && it.callee.name === '_SD' ? valueOf(none) : 0) : valueOf(it);
            if (place) next = valueOf(place);
            columns[key.name] = [next++, typeof empty === 'boolean' ? 0 : empty, !!none];
        }
        this.outline.rows[name] = { base: args.length > 1 ? args[0].name : undefined, columns };
    }

    private readRowSkin(value: Node, members: Node[]): void {
        const { skins, rowMethods } = this.outline,
            worn = this.values<string>('string', value);
        skins.push(...worn);
        for (const it of members)
            if (it.type === 'MethodDefinition' && !it.static)
                for (const [skin] of worn) rowMethods.push([skin, it.key.name, this.lineOf(it.key)]);
    }

    private fault(node: Node, what: string): void {
        this.outline.faults.push([what, this.lineOf(node)]);
    }

    /** What a window does at each opening must end with it, and a refresh leaves its lists where they are. */
    private readOpening(method: Node): void {
        const { name } = method.key;
        walk(method.value, node => {
            const callee = node.type === 'CallExpression' ? dottedName(node.callee) : '';
            if (callee.endsWith('Observer.addEventListener'))
                this.fault(node, `${name} adds a listener at each opening: let \`listen\` add it, and it goes when the window closes`);
            if (PART_CALLS.test(callee))
                this.fault(node, `${name} makes a part act once more at each opening: let OnCreateWindow call \`${lastName(callee)}\``);
            if (callee === 'ui.InitList' && name === 'OnUpdateUI')
                this.fault(node, `${name} binds a list at each refresh: let OnCreateWindow do it, and give the rows by \`ui.SetListData\``);
        });
    }

    /** A request does nothing until it is sent. */
    private readUnsent(expression: Node): void {
        const callee = expression.type === 'CallExpression' ? dottedName(expression.callee) : '';
        if (/^Msg[A-Z]\w*\.(?!Reset|Tick|Process|Show)[A-Z]\w+$/.test(callee))
            this.fault(expression, `${callee} is made, but not sent: add \`.send()\``);
    }

    /** Without `await` the play would go on before the step is done. */
    private readUnawaited(expression: Node): void {
        const callee = expression.type === 'CallExpression' ? dottedName(expression.callee) : '';
        if (STEPS.test(callee)) this.fault(expression, `the play doesn't wait for ${callee}: add \`await\``);
    }

    /** `Object.assign` takes any name. It may fill an object that is just made, and copy one. */
    private readUncheckedWrite({ callee, arguments: args }: Node): void {
        const fields: Node[] | undefined = dottedName(callee) === 'Object.assign' && args.length === 2 && args[1].properties;
        if (fields && fields.every(it => it.type === 'Property' && !it.computed))
            this.fault(callee, 'nobody checks the names that Object.assign writes: assign the fields');
    }

    private readWindow(name: string, wnd: Node): void {
        const window: WindowOutline = { name, line: this.lineOf(wnd), fields: [], spreads: false };
        for (const { type, key, value } of wnd.properties ?? []) {
            if (type === 'SpreadElement') {
                window.spreads = true;
                continue;
            }
            window.fields.push([key.name ?? key.value, value.type === 'Literal' ? typeof value.value : null, this.lineOf(key)]);
            if (key.name === 'id') window.id = value.raw ?? dottedName(value);
            if (key.name !== 'skin') continue;
            window.skin = value.value;
            this.outline.skins.push(...this.values<string>('string', value));
        }
        this.outline.windows.push(window);
    }

    /** The other buses have numbers of their own: there an `EVT_...` would never come, or come for something else. */
    private readEvent(bus: string, event: Node | undefined): void {
        const name = event ? lastName(dottedName(event)) : '';
        if (name.startsWith('EVT_') && lastName(bus) !== 'Observer') this.fault(event!, `${name} comes over Observer, not over ${bus}`);
    }

    private readBareFlag(callee: string, args: Node[]): void {
        const [place, instead] = NAMED_WAYS.get(callee) ?? NAMED_WAYS.get(lastName(callee)) ?? [args.length, ''],
            flag = args[place]?.value;
        if (typeof flag === 'boolean')
            this.fault(args[place], `nobody can read the bare \`${flag}\` in ${callee}: leave out the default, else take ${instead}`);
    }

    private readCalled(who: Node): void {
        walk(who, node => {
            const name = typeof node.value === 'string' ? node.value : dottedName(node);
            if (name === node.value || name.startsWith('WND.')) this.outline.called.push([name, this.lineOf(node)]);
            // What is compared isn't called.
            return node.type !== 'BinaryExpression';
        });
    }

    private readFilled([text, ...values]: Node[]): void {
        if (!text || values.some(it => it.type === 'SpreadElement')) return;
        walk(text, node => {
            const name = dottedName(node);
            if (name.startsWith('TEXT.')) this.outline.filled.push([lastName(name), values.length, this.lineOf(node)]);
            // What another call or a sum makes of a text is not known here.
            return !/^(Call|Binary)Expression$/.test(node.type);
        });
    }

    private readCounted(operands: Node[]): void {
        for (const node of operands) {
            const name = dottedName(node),
                text = this.texts.get(name) ?? name;
            if (text.startsWith('TEXT.')) this.outline.counted.push([lastName(text), this.lineOf(node)]);
        }
    }

    /** Long numbers, skins and windows that are named anywhere in the file. */
    private readUse(node: Node): void {
        const { longNumbers, skins, opened } = this.outline;
        const assigned = (name = '', value: Node | null) => {
            if (SKIN_PROPERTIES.includes(name)) skins.push(...this.values<string>('string', value));
        };
        if (node.type === 'Literal' && typeof node.value === 'string' && /^[\w-]+$/.test(node.value)) this.words.add(node.value);
        else if (node.type === 'Literal' && node.value > LONG) longNumbers.push([node.value, this.lineOf(node)]);
        else if (node.type === 'BinaryExpression' && /^[+-]$/.test(node.operator)) this.readCounted([node.left, node.right]);
        else if (node.type === 'ExpressionStatement') {
            this.readUnsent(bare(node.expression));
            if (this.path.endsWith('.play.ts')) this.readUnawaited(bare(node.expression));
            else if (node.expression.type === 'CallExpression') this.readUncheckedWrite(node.expression);
        } else if (node.type === 'PropertyDefinition') assigned(node.key.name, node.value);
        else if (node.type === 'AssignmentExpression') assigned(node.left.property?.name, node.right);
        else if (node.type === 'CallExpression') {
            const callee = dottedName(node.callee),
                name = lastName(callee),
                args: Node[] = node.arguments;
            if (name === 'FrmPlixPath') skins.push(...this.values<string>('string', args[0]));
            this.readBareFlag(callee, args);
            if (name === 'valOf') this.fault(node, 'a column goes by its name: take `cellsFrom`, or the field');
            if (BUS_CALLS.includes(name)) this.readEvent(callee.slice(0, -name.length - 1), args[0]);
            if (name === 'listen' && args[0]) this.readEvent(dottedName(args[0]), args[1]);
            if (HANDLER_CALLS.includes(name))
                for (const arg of args) if (arg.type === 'ArrowFunctionExpression') this.readUnsent(bare(arg.body));
            if (Object.hasOwn(FILLING_CALLS, name)) this.readFilled(args.slice(FILLING_CALLS[name]));
            if (/^ui\.call(Ins|Wnd)Fn$/.test(callee)) this.readCalled(args[0]);
            if (OPENING_CALLS.includes(name)) opened.push(...this.values<number>('number', args[0]));
        }
    }
}

const CACHE = 'build/outlines.json';
const digest = (text: string) => createHash('sha1').update(text).digest('base64');

interface Cache {
    /** Digest of the code that reads: when that changes, everything is read again. */
    reader: string;
    files: Record<string, [state: string, outline: Outline]>;
}

let cache: Cache | undefined;
let isChanged = false;

function loadCache(): Cache {
    const own = ['tools/build/outline.ts', 'tools/build/syntax.ts'].filter(existsSync);
    const reader = digest(own.map(path => readFileSync(path, 'utf8')).join());
    const kept = existsSync(CACHE) ? (JSON.parse(readFileSync(CACHE, 'utf8')) as Cache) : null;
    return kept?.reader === reader ? kept : { reader, files: {} };
}

/** The outline of a source file, which is parsed only when it has changed. */
export function outlineOf(path: string): Outline {
    const { files } = (cache ??= loadCache());
    const now = stateOf(path);
    if (files[path]?.[0] !== now) {
        files[path] = [now, new Reader(readFileSync(path, 'utf8'), path).outline];
        isChanged = true;
    }
    return files[path][1];
}

/** Keeps the outlines for the tools that run later. */
export function saveOutlines(): void {
    if (!isChanged) return;
    writeIfChanged(CACHE, JSON.stringify(cache));
    isChanged = false;
}
