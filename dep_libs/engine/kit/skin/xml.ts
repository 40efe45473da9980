/** An element of a markup text, with its place. */
export interface XmlElement {
    name: string;
    /** Name space address; empty without one. */
    space: string;
    /**
     * Keys are names as written, prefix included; `xmlns` declarations are taken out and never
     * stand here.
     */
    attributes: Map<string, string>;
    /**
     * In the order of the text. Blank text between elements is kept too, and CDATA stays
     * undecoded.
     */
    children: (XmlElement | string)[];
    parent: XmlElement | null;
    line: number;
}

/** A fault in a markup text. */
export class MarkupError extends Error {
    constructor(
        readonly reason: string,
        readonly line: number,
        file = '',
    ) {
        super(`${file || 'skin'}:${line}: ${reason}`);
    }
}

const ENTITIES: Record<string, string> = { lt: '<', gt: '>', amp: '&', quot: '"', apos: "'" };
/**
 * Sticky, so each match must begin where the last one ended. What fits no form gives null instead
 * of being skipped.
 */
const TOKEN =
    /<!--[\s\S]*?-->|<\?[\s\S]*?\?>|<!\[CDATA\[([\s\S]*?)\]\]>|<!DOCTYPE[^>]*>|<\/([\w:.-]+)\s*>|<([\w:.-]+)((?:\s+[\w:.-]+\s*=\s*(?:"[^"<]*"|'[^'<]*'))*)\s*(\/?)>|[^<]+/gy;
const ATTRIBUTE = /([\w:.-]+)\s*=\s*(?:"([^"]*)"|'([^']*)')/g;

/** Reads a markup text into its root element. The host's own reader would not tell the lines. */
export function parseXml(text: string, file = ''): XmlElement {
    let root: XmlElement | null = null,
        open: XmlElement | null = null,
        line = 1;
    // One map of prefixes for each open element above an empty base; the last map is the one in
    // force.
    const spaces: Map<string, string>[] = [new Map()];
    const fail = (reason: string): never => {
        throw new MarkupError(reason, line, file);
    };
    // One pass, so `&amp;lt;` becomes `&lt;` and no further. `&#65;` and `&#x41;` both give "A".
    const decode = (t: string) =>
        t.replace(/&(?:#(\d+)|#x([\da-f]+)|(\w+));/gi, (all, dec, hex, name) => {
            // For a named sign this is NaN, which fails the comparison below and leads to the
            // table. A number beyond 0x10ffff goes there too and fails, as it has no name.
            const code = dec ? +dec : parseInt(hex, 16);
            return code <= 0x10ffff ? String.fromCodePoint(code) : (ENTITIES[name] ?? fail(`Unknown sign ${all}`));
        });
    const resolve = (name: string, isElement: boolean): [string, string] => {
        const at = name.indexOf(':'),
            prefix = at < 0 ? '' : name.slice(0, at);
        const space = at < 0 && !isElement ? '' : spaces[spaces.length - 1]!.get(prefix);
        if (space === undefined && at >= 0) fail(`The name space "${prefix}" is not declared`);
        return [space ?? '', name.slice(at + 1)];
    };

    // The pattern is shared by all calls, and one that threw leaves its position in the middle of
    // a text.
    TOKEN.lastIndex = 0;
    while (TOKEN.lastIndex < text.length) {
        const at = TOKEN.lastIndex,
            m = TOKEN.exec(text);
        // A failed match sets `lastIndex` back to 0, hence the position kept in `at`.
        if (!m) {
            const bad = text.slice(at, at + 40).split('\n')[0];
            return fail(`Cannot read ${bad}`);
        }
        // Groups that took no part are undefined, so an empty CDATA still counts as data.
        // Comments, `<?...?>` and DOCTYPE fill no group and only move the line count.
        const [all, data, closed, opened, attributes, empty] = m;
        if (opened) {
            if (!open && root) fail('Only one root element is allowed');
            // A copy, so that declarations hold for this element and its content but not for its
            // siblings. They are read before the element's own name, which may already use them.
            const known = new Map(spaces[spaces.length - 1]),
                read = new Map<string, string>();
            for (const [, key, a, b] of attributes!.matchAll(ATTRIBUTE)) {
                const value = decode(a ?? b ?? '');
                if (key === 'xmlns') known.set('', value);
                else if (key!.startsWith('xmlns:')) known.set(key!.slice(6), value);
                else if (read.has(key!)) fail(`${key} is given twice`);
                else read.set(key!, value);
            }
            spaces.push(known);
            const [space, name] = resolve(opened, true);
            const element: XmlElement = { name, space, attributes: read, children: [], parent: open, line };
            open?.children.push(element);
            root ??= element;
            if (empty) spaces.pop();
            else open = element;
        } else if (closed) {
            if (!open || resolve(closed, true)[1] !== open.name)
                fail(`</${closed}> closes nothing${open ? `; <${open.name}> of line ${open.line} is open` : ''}`);
            open = open!.parent;
            // Only after the closing name was resolved, since its prefix may be declared on this
            // very element.
            spaces.pop();
        } else if (data !== undefined) open?.children.push(data);
        else if (all[0] !== '<') {
            if (open) open.children.push(decode(all));
            else if (all.trim()) fail('Text outside the root element');
        }
        // Counted after the token is handled: elements and faults get the line where their token
        // begins, even if it runs over several.
        for (let i = all.indexOf('\n'); i >= 0; i = all.indexOf('\n', i + 1)) line++;
    }
    // Names the line of the element left open; `fail` would give the last line of the text.
    if (open) throw new MarkupError(`<${open.name}> is not closed`, open.line, file);
    return root ?? fail('Nothing to read');
}
