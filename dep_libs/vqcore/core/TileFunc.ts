/** What is read of an XML element, whichever parser made it. */
export interface XmlElement {
    readonly nodeName: string;
    readonly childNodes: ArrayLike<{ readonly nodeType: number }>;
    getAttribute(name: string): string | null;
}

const ELEMENT = 1;

/** The elements directly below one; texts and comments are left out. */
export function childElements(node: XmlElement): XmlElement[] {
    return Array.from(node.childNodes).filter(n => n.nodeType === ELEMENT) as unknown as XmlElement[];
}

export class TileFunc {
    /** Stores the value of each property under its name; of two with one name the first counts. */
    static parseProperties(node: XmlElement, into: Record<string, string>): void {
        for (const it of childElements(node).reverse()) into[it.getAttribute('name') ?? ''] = it.getAttribute('value') ?? '';
    }

    /** Compares as text: the property "1" is 1. */
    static CheckProperty(properties: Record<string, unknown> | null | undefined, key: string, value: unknown): boolean {
        return !!properties && key in properties && String(properties[key]) === String(value);
    }
}
