/*
 * Translates a parsed XML tree into the plain records from which `SkinBuilder` fills skins. A
 * first pass collects state names and gives ids to elements, a second writes attributes, children
 * and bindings, and a last one writes what each state changes. The later passes depend on the
 * earlier ones, because a text or path is recognised as a reference by looking it up among the
 * ids. Types of values are read from sample objects of the kit's classes. Mistakes in the markup
 * are collected in `faults` while compiling goes on, so a caller has to look there before using
 * `map`.
 */
import { classNameOf, type Maker } from '../../base/registry';
import { findType } from './SkinBuilder';
import { SHORT_TYPES, type ElementRecord, type SkinMap, type SkinRecord, type StateRecord } from './skinRecord';
import { MarkupError, type XmlElement } from './xml';

/** Name space of the kit's components; the program's own components are found there too. */
export const UI_SPACE = 'urn:engine:ui';
/** Elements that are never shown. */
export const TOOL_SPACE = 'urn:engine:tool';
const TWEEN_SPACE = 'urn:engine:tween';

/**
 * The builder's table turned round: full type name to short code.
 */
const SHORT_CODES = new Map(Object.entries(SHORT_TYPES).map(([code, name]) => [name, code]));
const BASIC = new Set(['Array', 'Boolean', 'Number', 'String']);
/** What stands among the shown elements without being one. */
const UNSHOWN = new Set(['TweenGroup', 'RadioButtonGroup']);
/** Where children go when no property is named. */
const DEFAULT_PROPERTY: Record<string, string> = {
    Scroller: 'viewport',
    TweenGroup: 'items',
    TweenItem: 'paths',
    ArrayCollection: 'source',
};
/**
 * Properties written as a list even when they have a single child.
 */
const LISTS = new Set(['items', 'paths', 'source', 'elementsContent', 'dataProvider']);
/**
 * Kinds that the type of a sample's value can't tell: a width is a number there, yet the markup
 * may give it in percent.
 */
const KINDS: Record<string, Kind> = {
    scale9Grid: 'Rectangle',
    width: 'Percentage',
    height: 'Percentage',
    skinName: 'Class',
    itemRenderer: 'Class',
    itemRendererSkinName: 'Class',
};
/**
 * Looked up with `Object.hasOwn`, since `undefined` is itself one of the values and inherited
 * names must not match.
 */
const KEYWORDS: Record<string, unknown> = { true: true, false: false, null: null, undefined };
/**
 * Attributes that the compiler uses up itself, for ids, the class name and states; they never
 * reach the record as properties.
 */
const NOT_PROPERTIES = new Set(['id', 'class', 'states', 'includeIn', 'excludeFrom']);

/** A component that the program adds to the kit. */
export interface ProgramClass {
    /** The class of the kit that it derives from. */
    kit: string;
    /** What it adds to that class. */
    properties: ReadonlySet<string>;
}

type Kind = 'number' | 'boolean' | 'string' | 'Rectangle' | 'Percentage' | 'Class' | 'any';
/**
 * `paths` holds indexes into `pieces`; the other pieces are constants. The two become `$bd` and
 * `$bc` in a record.
 */
interface Template {
    pieces: unknown[];
    paths: number[];
}

/**
 * Shared by the compilers of this module, so that two skins without a class name don't get the
 * same one.
 */
let unnamed = 0;

/** Turns a markup document into the record of its skin, and those of the skins inside it. */
export class SkinCompiler {
    /**
     * Gets the records of inner skins too, beside that of the document.
     */
    readonly map: SkinMap = {};
    readonly faults: MarkupError[] = [];

    private root!: XmlElement;
    private className = '';
    private record!: SkinRecord;
    /**
     * The two maps are each other's reverse: element to id, and id to element. Property elements
     * and those of the tool name space are in neither.
     */
    private ids = new Map<XmlElement, string>();
    private elements = new Map<string, XmlElement>();
    /**
     * Only ids written in the markup; made-up ones are no parts.
     */
    private parts: string[] = [];
    private states: { name: string; groups: string[] }[] = [];
    private inner = 0;

    /** @param programClass finds a component of the program, where its classes are not at hand */
    constructor(
        private readonly file = '',
        private readonly programClass: (name: string) => ProgramClass | undefined = () => undefined,
    ) {}

    /** Compiles a document; returns the full name of its skin. */
    parseReal(root: XmlElement, name = root.attributes.get('class') || `$skmlClass${unnamed++}`): string {
        this.parseClass(root, name);
        return name;
    }

    parseClass(root: XmlElement, name: string): void {
        // What belongs to one skin starts afresh here, while `map` and `faults` go on growing over
        // several calls.
        this.root = root;
        this.className = name;
        this.ids = new Map();
        this.elements = new Map();
        this.parts = [];
        this.states = [];
        this.record = this.map[name] = { $sC: this.typeOf(root) };
        this.startCompile();
    }

    private startCompile(): void {
        const { root, record } = this;
        // A root without a name space leaves a record that holds nothing but its base type.
        if (!root.space) return;
        this.getStateNames();
        // Must come before any value is read: an attribute may refer to an element that stands
        // further down.
        this.addIds(root);
        this.createConstructFunc();
        if (this.parts.length) record.$sP = this.parts;
    }

    private fault(node: XmlElement, reason: string): void {
        this.faults.push(new MarkupError(reason, node.line, this.file));
    }

    // Elements and their ids

    private inside(node: XmlElement): XmlElement[] {
        return node.children.filter((c): c is XmlElement => typeof c !== 'string');
    }

    /** A child that names a property of its parent; components begin with a capital. */
    private isProperty(node: XmlElement): boolean {
        return /^[a-z]/.test(node.name);
    }

    private isState(node: XmlElement): boolean {
        return node.attributes.has('includeIn') || node.attributes.has('excludeFrom');
    }

    private isInnerClass(node: XmlElement): boolean {
        return node.name === 'Skin' && node.space === UI_SPACE;
    }

    /**
     * Children get their ids before their parent. A Group with one Label, both without ids, gives
     * `_Label0` and then `_Group1`; the running size of `ids` keeps made-up names apart.
     */
    private addIds(parent: XmlElement): void {
        for (const node of this.inside(parent)) {
            // An inner skin has ids of its own, which its own compiler gives out.
            if (this.isInnerClass(node)) continue;
            this.addIds(node);
            if (node.space === TOOL_SPACE || this.isProperty(node)) continue;
            const given = node.attributes.get('id'),
                id = given || `_${node.name}${this.ids.size}`;
            if (given && !/^[A-Za-z_]\w*$/.test(given)) this.fault(node, `"${given}" is no name for a part`);
            if (this.elements.has(id)) this.fault(node, `"${id}" stands twice in this skin`);
            this.ids.set(node, id);
            this.elements.set(id, node);
            if (given) this.parts.push(id);
        }
    }

    /** Type of an element as the record writes it. */
    private typeOf(node: XmlElement): string {
        const { name, space } = node;
        if (name === 'Object') return 'Object';
        // A foreign name space is itself the front of the class's full name, so the two are joined
        // with a dot.
        if (space !== UI_SPACE && space !== TWEEN_SPACE && space !== TOOL_SPACE) {
            if (!space.startsWith('vq.')) this.fault(node, `Unknown name space "${space}"`);
            return `${space}.${name}`;
        }
        if (name === 'Set' || name === 'To' || SHORT_CODES.has(name)) return SHORT_CODES.get(name) ?? `tween.${name}`;
        // An unknown component is reported, but its name still goes into the record.
        if (!findType(name) && !this.programClass(name)) this.fault(node, `There is no component "${name}"`);
        return name.startsWith('Tween') ? `tween.${name}` : name;
    }

    /**
     * The root's own properties go into `$bs`, which the builder applies to the skin itself; the
     * other elements are recorded under their ids.
     */
    private createConstructFunc(): void {
        const { root, record } = this,
            top: ElementRecord = (record.$bs = {});
        const unshown: string[] = [];
        this.addAttributesToCodeBlock(root, top);
        for (const tools of this.inside(root)) {
            if (tools.space === TOOL_SPACE && tools.name === 'Declarations')
                for (const node of this.inside(tools)) unshown.push(this.createFuncForNode(node));
        }
        this.initlizeChildNode(root, top);
        // Children of the root that belong to states may already have filled `$sId`; the
        // declarations are put before them instead of replacing them.
        if (unshown.length) top.$sId = [...unshown, ...(top.$sId ?? [])];
        // Comes last, because it checks whether an element already has its record before writing
        // one.
        this.createStates(root);
    }

    /** Writes the record of an element and of all inside it; returns its id. */
    private createFuncForNode(node: XmlElement): string {
        const id = this.ids.get(node)!;
        const element: ElementRecord = (this.record[id] = { $t: this.typeOf(node) });
        this.addAttributesToCodeBlock(node, element);
        // A target that matches an element's id has become a binding by now, so a text still
        // standing here matches none.
        if (typeof element.target === 'string' && node.name === 'TweenItem') this.fault(node, `There is no part "${element.target}"`);
        this.initlizeChildNode(node, element);
        if (node.name === 'To' || node.name === 'Set') this.gatherTweened(id, element);
        return id;
    }

    /** What a step changes may stand on the step itself. */
    private gatherTweened(id: string, element: ElementRecord): void {
        // A To with duration 300 and alpha 0 keeps the duration, and alpha moves into an object of
        // its own: `props` then names a record `{ $t: 'Object', alpha: 0 }`. A step that already
        // has `props` stays as it is.
        const { $t, duration, ease, props, ...values } = element;
        if (props || !Object.keys(values).length) return;
        this.record[`${id}_props`] = { $t: 'Object', ...values };
        // Replaces the record instead of changing it, so this has to run after the children have
        // been written into the old one.
        this.record[id] = {
            $t,
            ...(duration === undefined ? {} : { duration }),
            ...(ease === undefined ? {} : { ease }),
            props: `${id}_props`,
        };
    }

    private createBasicTypeForNode(node: XmlElement): unknown {
        const text = node.children
            .filter(c => typeof c === 'string')
            .join('')
            .trim();
        switch (node.name) {
            case 'Array':
                return this.inside(node).map(c => this.plainValue(c));
            case 'Boolean':
                // Whatever is neither empty nor "false" counts as true.
                return text !== '' && text !== 'false';
            case 'Number':
                return parseFloat(text) || 0;
            default:
                return text;
        }
    }

    /** Data written as elements. */
    private plainValue(node: XmlElement): unknown {
        // Attributes get their type from their looks, and child elements become lists under their
        // names, even with one entry. So label "A" and size "12" give `{ label: 'A', size: 12 }`.
        if (BASIC.has(node.name)) return this.createBasicTypeForNode(node);
        const value: Record<string, unknown> = {};
        for (const [key, text] of node.attributes) value[key] = byLooks(text);
        for (const c of this.inside(node)) value[c.name] = this.inside(c).map(e => this.plainValue(e));
        return value;
    }

    // Attributes and values

    private addAttributesToCodeBlock(node: XmlElement, element: ElementRecord): void {
        const own = this.ids.get(node) ?? '';
        // The builder sets properties in the order of the record, so sorting makes the result
        // independent of the order in the markup.
        for (const key of [...node.attributes.keys()].sort()) {
            // A dot marks a value for one state, which `overridesOf` handles; a colon marks an
            // attribute with a name space prefix.
            if (key.includes('.') || key.includes(':') || NOT_PROPERTIES.has(key)) continue;
            const text = node.attributes.get(key)!,
                kind = this.kindOf(node, key);
            const template = this.formatBinding(text);
            if (template) {
                // Without a path the value can't change, so it is worked out now: `{'a' + 1}`
                // becomes the text "a1", and `{5}` the number 5.
                if (template.paths.length) this.addBinding(own, key, template);
                else element[key] = template.pieces.length === 1 ? template.pieces[0] : template.pieces.join('');
            } else if (this.isReference(text, kind)) this.addBinding(own, key, { pieces: [text.trim()], paths: [0] });
            else {
                // The name may change along with the value, as with a width in percent.
                const [name, value] = this.formatValue(key, text, kind, node);
                element[name] = value;
            }
        }
    }

    private addBinding(target: string, property: string, { pieces, paths }: Template): void {
        // An empty target means the skin itself, since the root has no id.
        (this.record.$b ??= []).push({ $bt: target, $bp: property, $bd: pieces, $bc: paths });
    }

    /** A value that is another element's id stands for that element, unless the property takes plain values. */
    private isReference(text: string, kind: Kind): boolean {
        // A text property keeps its text even when that happens to equal an id, because its kind
        // is `string`.
        return kind === 'any' && this.elements.has(text.trim());
    }

    private kindOf(node: XmlElement, key: string): Kind {
        // The fixed table goes first; then come types without known properties, and last the value
        // that a sample holds for the property. Objects, null and undefined there all end as
        // `any`.
        if (KINDS[key]) return KINDS[key];
        if (node.name === 'Object' || node.name === 'To' || node.name === 'Set') return 'any';
        this.checkProperty(node, key);
        const sample = this.sampleOf(node),
            value = sample && key in sample ? sample[key] : anySampleValue(key),
            type = typeof value;
        return type === 'number' || type === 'boolean' || type === 'string' ? type : 'any';
    }

    private sampleOf(node: XmlElement): any {
        return sampleOf(this.added(node)?.kit ?? node.name);
    }

    /** A name that both have is the kit's. */
    private added(node: XmlElement): ProgramClass | undefined {
        return findType(node.name) ? undefined : this.programClass(node.name);
    }

    private checkProperty(node: XmlElement, key: string, at = node): void {
        const sample = this.sampleOf(node),
            own = this.added(node);
        // Without a sample nothing can be judged, so nothing is reported.
        if (!sample || key in sample || own?.properties.has(key)) return;
        // Reported only where the properties are known in full: for a class of the kit, or one
        // that `programClass` describes. Another program class is judged by its kit ancestor's
        // sample, which lacks what the class adds.
        if (own || isKitClass(node.name)) this.fault(at, `${node.name} has no "${key}"`);
    }

    /** Name and value as the record holds them. */
    private formatValue(key: string, text: string, kind: Kind, node: XmlElement): [string, unknown] {
        const t = text.trim();
        switch (kind) {
            case 'Percentage':
                // The percent sign chooses the property: width "50%" is written as `percentWidth`
                // 50, width "50" as `width` 50.
                if (t.endsWith('%')) return [key === 'width' ? 'percentWidth' : 'percentHeight', this.number(t, key, node)];
                return [key, this.number(t, key, node)];
            case 'number':
                return [key, this.number(t, key, node)];
            case 'boolean':
                return [key, t !== '' && t !== 'false'];
            case 'Rectangle':
                // Four numbers without a sign. A text of another form is reported, yet still
                // written without its spaces.
                if (!/^\d+(\.\d+)?(\s*,\s*\d+(\.\d+)?){3}$/.test(t)) this.fault(node, `${key}: "${t}" is not "x,y,width,height"`);
                return [key, t.replace(/\s/g, '')];
            case 'Class':
                return [key, t];
            case 'string':
                // The untrimmed text, so that spaces at the ends of a label survive.
                return [key, text];
            default:
                return [key, byLooks(text)];
        }
    }

    private number(text: string, key: string, node: XmlElement): number {
        // "#ff0000" gives 16711680, "50%" gives 50, and an empty text gives 0 without a fault.
        // "NaN" is let through as a value of its own, unlike texts that merely fail to parse.
        const value = text[0] === '#' ? parseInt(text.slice(1), 16) : text === 'NaN' ? NaN : Number(text.replace(/%$/, ''));
        if (!isNaN(value) || text === 'NaN') return value;
        this.fault(node, `${key}: "${text}" is not a number`);
        return 0;
    }

    /** "{path + ' text'}": pieces, and which of them are paths; nothing for a plain text. */
    private formatBinding(text: string): Template | null {
        const t = text.trim();
        // Braces must enclose the whole value; one that has them just in the middle stays plain
        // text.
        if (!t.startsWith('{') || !t.endsWith('}')) return null;
        const paths: number[] = [];
        // `{data.name + ' kg'}` gives the pieces "hostComponent.data.name" and " kg" with paths
        // [0]. Empty pieces go before the numbering, so the indexes fit the list that is returned.
        const pieces = this.parseTemplates(t.slice(1, -1).trim())
            .map(p => p.trim())
            .filter(Boolean)
            .map((piece, i) => {
                // Cutting off both ends relies on the closing apostrophe that `parseTemplates`
                // makes sure of.
                if (/^['"]/.test(piece)) return piece.slice(1, -1).replace(/\\'/g, "'");
                if (/^[\d-]/.test(piece)) return Number(piece) || 0;
                if (!piece.includes('.') && Object.hasOwn(KEYWORDS, piece)) return KEYWORDS[piece];
                piece = piece.replace(/^this\./, '');
                paths.push(i);
                const first = piece.split('.')[0]!;
                // A path starts at an element of this skin if its first name is an id, otherwise
                // at the component that wears the skin.
                return first === 'hostComponent' || this.elements.has(first) ? piece : `hostComponent.${piece}`;
            });
        return { pieces, paths };
    }

    /** Splits at each "+" outside of apostrophes. */
    private parseTemplates(text: string): string[] {
        // A quoted run is taken whole, so a plus sign inside it doesn't split; an unclosed one
        // reaches to the end of the text.
        const pieces = text.match(/(?:'(?:\\'|[^'])*(?:'|$)|[^+'])+/g) ?? [];
        // An odd number of apostrophes, escaped ones aside, means that the last was never closed:
        // `'a + b` becomes `'a + b'`.
        return pieces.map(p => ((p.replace(/\\'/g, '').match(/'/g)?.length ?? 0) % 2 ? `${p}'` : p));
    }

    // Children

    private initlizeChildNode(node: XmlElement, element: ElementRecord): void {
        // Gathered first and written once, because `$eleC` is assigned rather than added to;
        // children on both sides of a property element thus end up in one list.
        const direct: XmlElement[] = [];
        for (const child of this.inside(node)) {
            if (child.space === TOOL_SPACE) continue;
            if (this.isInnerClass(child)) this.addInnerSkin(node, child, element);
            else if (!this.isProperty(child)) direct.push(child);
            else if (!child.name.includes('.') && !(node === this.root && child.name === 'states'))
                this.addChildrenToProp(node, child.name, child.children, element);
        }
        if (direct.length) this.addChildrenToProp(node, DEFAULT_PROPERTY[node.name] ?? 'elementsContent', direct, element);
    }

    private addInnerSkin(node: XmlElement, child: XmlElement, element: ElementRecord): void {
        const sample = this.sampleOf(node);
        if (sample && !('skinName' in sample)) return this.fault(child, `${node.name} wears no skin`);
        const name = `${this.className.replace(/\$Skin\d+$/, '')}$Skin${++this.inner}`;
        // A compiler of its own keeps the inner skin's ids, parts and states apart from these. Its
        // records and faults are taken over afterwards, and the element refers to the skin by
        // name.
        const compiler = new SkinCompiler(this.file, this.programClass);
        compiler.parseClass(child, name);
        Object.assign(this.map, compiler.map);
        this.faults.push(...compiler.faults);
        element.skinName = name;
    }

    private addChildrenToProp(node: XmlElement, key: string, children: (XmlElement | string)[], element: ElementRecord): void {
        const inner = children.filter((c): c is XmlElement => typeof c !== 'string'),
            sample = this.sampleOf(node);
        if (key !== 'elementsContent') this.checkProperty(node, key, inner[0]);
        // Text alone is treated like an attribute of that name; mere white space between tags
        // writes nothing.
        if (!inner.length) {
            const text = children.join('');
            if (!text.trim()) return;
            const [name, value] = this.formatValue(key, text, this.kindOf(node, key), node);
            element[name] = value;
        } else if (key === 'dataProvider') {
            // The builder wraps the list in an `ArrayCollection` itself, so one written in the
            // markup is left out and its children are used.
            element.dataProvider = (inner.length === 1 && inner[0]!.name === 'ArrayCollection' ? this.inside(inner[0]!) : inner).map(c =>
                this.plainValue(c),
            );
        } else if (key === 'elementsContent') {
            if (sample && !('elementsContent' in sample)) this.fault(inner[0]!, `${node.name} holds no other elements`);
            // Elements tied to states go to `$sId`: the builder makes them but doesn't add them to
            // the content, and the states put them in place later.
            const shown = inner.filter(c => !this.isState(c) && !UNSHOWN.has(c.name)),
                rest = inner.filter(c => !shown.includes(c));
            if (shown.length) element.$eleC = shown.map(c => this.createFuncForNode(c));
            if (rest.length) element.$sId = rest.map(c => this.createFuncForNode(c));
        } else if (LISTS.has(key)) element[key] = inner.map(c => this.createFuncForNode(c));
        else if (inner.length > 1) this.fault(inner[1]!, `${key} takes one element`);
        else if (BASIC.has(inner[0]!.name)) element[key] = this.createBasicTypeForNode(inner[0]!);
        else {
            const id = this.createFuncForNode(inner[0]!);
            // The builder resolves ids itself for these three. For other properties it would
            // assign the bare text, so a binding has to fetch the object.
            if (key === 'layout' || key === 'viewport' || key === 'props') element[key] = id;
            else this.addBinding(this.ids.get(node) ?? '', key, { pieces: [id], paths: [0] });
        }
    }

    // States

    private getStateNames(): void {
        const attribute = this.root.attributes.get('states');
        const add = (name: string, groups: string[]) => {
            // Empty names are dropped, and of two states with the same name the first one stays.
            if (name && !this.states.some(s => s.name === name)) this.states.push({ name, groups });
        };
        // The attribute wins over a `states` element, and only the element can put states into
        // groups.
        if (attribute !== undefined) for (const name of attribute.split(',')) add(name.trim(), []);
        else {
            const list = this.inside(this.root).find(c => c.name === 'states');
            for (const s of list ? this.inside(list) : [])
                add(
                    s.attributes.get('name') ?? '',
                    (s.attributes.get('stateGroups') ?? '')
                        .split(',')
                        .map(g => g.trim())
                        .filter(Boolean),
                );
        }
        // Each state gets its empty record up front, in the order of the markup; a skin takes the
        // first as its start.
        if (this.states.length) this.record.$s = Object.fromEntries(this.states.map(s => [s.name, {}]));
    }

    /** The records of the states that a name, of a state or of a group, stands for. */
    private statesOf(name: string, node: XmlElement): StateRecord[] {
        // One name may stand for several states, so a value given for a group is written into each
        // of them. An unknown name yields an empty list after the fault.
        const found = this.states.filter(s => s.name === name || s.groups.includes(name));
        if (!found.length) this.fault(node, `There is no state "${name}"`);
        return found.map(s => this.record.$s![s.name]!);
    }

    private createStates(parent: XmlElement): void {
        // The loop below covers children alone, so the root's own state attributes are read here,
        // with the empty id that means the skin.
        if (parent === this.root) this.overridesOf(parent, '');
        for (const node of this.inside(parent)) {
            if (this.isInnerClass(node) || node.space === TOOL_SPACE) continue;
            this.createStates(node);
            if (this.isProperty(node)) {
                // An element such as `layout.wide` sets that property in that state; without a dot
                // there is nothing to do at this level.
                const [key, state] = node.name.split('.'),
                    value = this.inside(node)[0];
                if (!state || !node.children.length) continue;
                const target = this.ids.get(parent) ?? '';
                // With a group, the first state writes the record of the value's element and the
                // others find it there, so they share one object.
                for (const s of this.statesOf(state, node)) {
                    if (value)
                        (s.$ssP ??= []).push({
                            target,
                            name: key!,
                            $bd: [this.record[this.ids.get(value)!] ? this.ids.get(value)! : this.createFuncForNode(value)],
                            $bc: [0],
                        });
                    else this.addOverride(s, target, key!, node.children.join(''), parent);
                }
                continue;
            }
            const id = this.ids.get(node)!;
            if (this.isState(node)) {
                // Inside a property element or a basic type, the container is the element one
                // level further up.
                const owner = this.isProperty(parent) || BASIC.has(parent.name) ? parent.parent! : parent;
                const place = this.findNearNodeId(node);
                const include = node.attributes
                    .get('includeIn')
                    ?.split(',')
                    .map(n => n.trim())
                    .filter(Boolean);
                const exclude = node.attributes
                    .get('excludeFrom')
                    ?.split(',')
                    .map(n => n.trim());
                // `includeIn` wins when both are given; `excludeFrom` takes the states that it
                // names neither directly nor by a group.
                const into = include
                    ? include.flatMap(n => this.statesOf(n, node))
                    : this.states
                          .filter(s => !exclude!.includes(s.name) && !s.groups.some(g => exclude!.includes(g)))
                          .map(s => this.record.$s![s.name]!);
                // The set keeps a state named both directly and through its group from adding the
                // element twice. An empty `property` stands for the component that wears the skin.
                for (const s of new Set(into))
                    (s.$saI ??= []).push({ target: id, property: owner === this.root ? '' : (this.ids.get(owner) ?? ''), ...place });
            }
            this.overridesOf(node, id);
        }
    }

    /** Attributes such as `alpha.done`. */
    private overridesOf(node: XmlElement, target: string): void {
        for (const [name, text] of node.attributes) {
            // `alpha.done` gives the property "alpha" and the state "done"; plain attributes have
            // no second piece and are passed over.
            const [key, state] = name.split('.');
            if (state) for (const s of this.statesOf(state, node)) this.addOverride(s, target, key!, text, node);
        }
    }

    private addOverride(state: StateRecord, target: string, key: string, text: string, node: XmlElement): void {
        // Follows the same rules as plain attributes, so an id becomes a binding with a single
        // path here too.
        const kind = this.kindOf(node, key),
            template = this.formatBinding(text) ?? (this.isReference(text, kind) ? { pieces: [text.trim()], paths: [0] } : null);
        if (template) (state.$ssP ??= []).push({ target, name: key, $bd: template.pieces, $bc: template.paths });
        else {
            const [name, value] = this.formatValue(key, text, kind, node);
            (state.$ssP ??= []).push({ target, name, value });
        }
    }

    /** Where a state puts an element: first, last, or before its next plain sibling. */
    private findNearNodeId(node: XmlElement): { position: number; relativeTo: string } {
        // Property elements count here, so an element that follows a `layout` is not the first.
        const all = this.inside(node.parent!).filter(c => c.space !== TOOL_SPACE),
            at = all.indexOf(node);
        if (at === 0) return { position: 0, relativeTo: '' };
        // Siblings tied to states are passed over, as they may be absent when this one is added.
        // Of A, B, C and D with B and C in states, both go before D; without D, both go last.
        const next = all.slice(at + 1).find(c => !this.isProperty(c) && !this.isState(c) && !UNSHOWN.has(c.name));
        return next ? { position: 2, relativeTo: this.ids.get(next)! } : { position: 1, relativeTo: '' };
    }
}

/** Text that no class tells the type of. */
function byLooks(text: string): unknown {
    // "12" gives 12, "#00ff00" gives 65280, and "0x10" gives 16. What fits no pattern, such as
    // "1e3", comes back as it was written, spaces included.
    const t = text.trim();
    if (/^-?(\d+\.?\d*|\.\d+)$/.test(t) || /^0x[\da-f]+$/i.test(t)) return Number(t);
    if (/^#[\da-f]{6}$/i.test(t)) return parseInt(t.slice(1), 16);
    return t === 'true' ? true : t === 'false' ? false : text;
}

/**
 * Sample objects by type name. A null is kept as well, for names without a class of the kit, which
 * is why `sampleOf` asks with `has`.
 */
const samples = new Map<string, any>();

function isKitClass(name: string): boolean {
    const type = findType(name);
    // `findType` also searches the program's name spaces, so the full name has to be compared.
    return !!type && classNameOf(type) === `vq.engine.${name}`;
}

/** A fresh object that tells the types of properties. Program classes are not built for that; their kit class answers. */
function sampleOf(name: string): any {
    if (samples.has(name)) return samples.get(name);
    let type = findType(name) as Maker | null | undefined;
    // Climbs from a class to the one it extends until one belongs to the kit; no program
    // constructor runs.
    while (type && !classNameOf(type).startsWith('vq.engine.')) type = Object.getPrototypeOf(type) as Maker | null;
    const sample = type ? new type() : null;
    samples.set(name, sample);
    return sample;
}

/** Value of a property on whichever kit class has it, for program classes that are not at hand. */
function anySampleValue(key: string): unknown {
    // The first of these that has the property decides its type, so their order matters.
    for (const name of ['Label', 'Button', 'Image', 'RadioButton', 'List']) {
        const sample = sampleOf(name);
        if (sample && key in sample) return sample[key];
    }
    return undefined;
}
