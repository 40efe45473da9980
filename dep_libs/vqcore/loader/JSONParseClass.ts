import { skinBuilder, skinPaths, type SkinClass, type SkinMap, type SkinRecord } from '#engine';
import { Ins } from '#core';

/** Skin classes by the markup path that they were compiled from. */
export const generateJSON = { paths: skinPaths, styles: undefined, skins: {} as Record<string, unknown> };

/** Reads skins that were compiled to JSON; the kit's builder makes classes of them. */
export class JSONParseClass {
    static get Ins(): JSONParseClass {
        return Ins(JSONParseClass);
    }

    /** Every description read so far, by the full name of its skin. */
    get json(): SkinMap {
        return skinBuilder.json;
    }

    /** Description and instance of the skin that is being filled. */
    get skinClass(): SkinRecord {
        return skinBuilder.skinClass;
    }
    get target(): any {
        return skinBuilder.target;
    }

    /** A bundle `{"skml": [map, ...]}` or a single map. Throws at a text that is not JSON. */
    parseContent(text: string): void {
        const content = JSON.parse(text) as { skml?: SkinMap[] } & SkinMap;
        for (const map of Array.isArray(content.skml) ? content.skml : [content]) this.setData(map);
    }

    setData(map: SkinMap): void {
        this.parseSkinMap(map);
    }

    /** The classes made of one map, by their names. */
    parseSkinMap(map: SkinMap): Record<string, SkinClass> {
        return skinBuilder.parseSkinMap(map);
    }

    generateSkinClass(record: SkinRecord | null, name: string, baseName: string): SkinClass | null {
        return skinBuilder.generateSkinClass(record, name, baseName);
    }

    /** Fills a new instance from the description of that name. */
    create(name: string, instance: object): void {
        skinBuilder.create(name, instance);
    }

    /** While a skin is filled: gives an object what the description of that id says. */
    addCommonProperty(id: string, object: any): any {
        return skinBuilder.addCommonProperty(id, object);
    }

    /** While a skin is filled: the tween item of an id with its steps. */
    createGrelmTweenItem(id: string): any {
        return skinBuilder.createGrelmTweenItem(id);
    }
}
