import { parseXml, type XmlElement } from '#engine';

/** One element of a map file, in the form that JSON maps have. Texts have neither name nor children. */
export interface MapNode {
    readonly localName: string;
    readonly attributes: Readonly<Record<string, string>>;
    readonly children: readonly MapNode[];
    readonly text?: string;
}

const fromXml = (node: XmlElement | string): MapNode =>
    typeof node === 'string'
        ? { localName: '', attributes: {}, children: [], text: node }
        : {
              localName: node.name,
              attributes: Object.fromEntries(node.attributes),
              children: node.children.filter(c => typeof c !== 'string' || c.trim()).map(fromXml),
          };

export class TileFunc {
    /** Reads a map file, which is markup or its mirror in JSON. */
    static parseMap(text: string): MapNode {
        return text[0] === '{' ? (JSON.parse(text) as MapNode) : fromXml(parseXml(text));
    }

    static child(node: MapNode, ...names: string[]): MapNode | undefined {
        return node.children.find(c => names.includes(c.localName));
    }

    /** An attribute as a number; NaN when it is missing or none. */
    static num(node: MapNode | undefined, name: string): number {
        const value = node?.attributes[name];
        return value === undefined || !value.trim() ? NaN : Number(value);
    }

    /** An attribute as a whole number, 0 when it is missing. */
    static int(node: MapNode | undefined, name: string): number {
        return Math.trunc(TileFunc.num(node, name)) || 0;
    }

    /** Pairs of numbers such as "0,0 200,0". */
    static points(text = ''): [x: number, y: number][] {
        return text
            .trim()
            .split(/\s+/)
            .map(pair => pair.split(',').map(Number) as [number, number])
            .filter(([x, y]) => Number.isFinite(x) && Number.isFinite(y));
    }

    /** Stores the value of each property under its name; of two with one name the first counts. */
    static parseProperties(node: MapNode, into: Record<string, string>): void {
        for (const { attributes } of node.children.slice().reverse()) if (attributes) into[attributes.name ?? ''] = attributes.value ?? '';
    }

    /** Compares as text: the property "1" is 1. */
    static CheckProperty(properties: Record<string, unknown> | null | undefined, key: string, value: unknown): boolean {
        return !!properties && key in properties && String(properties[key]) === String(value);
    }
}
