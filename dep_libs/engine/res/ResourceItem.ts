/** One resource as a configuration names it. */
export interface ResourceItem {
    name: string;
    type: string;
    /** Relative to `root`. */
    url: string;
    /** Folder of the configuration that brought the item. */
    root: string;
    /** Picture of a resource that is made of two files. */
    url2?: string;
    /** Nine-grid of a picture: "x,y,width,height". */
    scale9grid?: string;
    /** Names of the parts that can be asked for by themselves. */
    subkeys?: string[];
}

export const ResourceItem = {
    TYPE_IMAGE: 'image',
    TYPE_TEXT: 'text',
    TYPE_JSON: 'json',
    TYPE_SOUND: 'sound',
    TYPE_BIN: 'bin',
    TYPE_SHEET2: 'sheet2',
    TYPE_FONT2: 'font2',
    TYPE_SKML: 'skml',
    TYPE_SKML_ASYNC: 'skmlasync',
    TYPE_RES_CFG: 'rescfg',
    TYPE_THM_CFG: 'thmcfg',
};

const TYPES: Record<string, string> = {
    png: 'image',
    jpg: 'image',
    jpeg: 'image',
    webp: 'image',
    gif: 'image',
    mp3: 'sound',
    ogg: 'sound',
    wav: 'sound',
    json: 'json',
    bin: 'bin',
    dbbin: 'bin',
    zip: 'bin',
};

/** The type of a file by the ending of its address. */
export function typeOfFile(url: string): string {
    const ending = /\.(\w+)(?:[?#].*)?$/.exec(url)?.[1]?.toLowerCase() ?? '';
    return TYPES[ending] ?? 'text';
}

/** What a configuration file holds; lists may also be written as one text with commas. */
export interface ResourceConfig {
    resources?: (Omit<ResourceItem, 'root' | 'subkeys'> & { subkeys?: string[] | string })[];
    /** Items whose address follows from their name: "a" is the item `a` + `ending` at `folder` + `a` + `file`. */
    folders?: { type: string; folder: string; file: string; ending: string; names: string }[];
    groups?: { name: string; keys: string[] | string }[];
}

/** What a processor may ask of the manager while it loads. */
export interface ResourceHost {
    /** The item's own file, as it is. */
    read(item: ResourceItem, as: 'text'): Promise<string>;
    read(item: ResourceItem, as: 'bin'): Promise<Uint8Array<ArrayBuffer>>;
    read(item: ResourceItem, as: 'json'): Promise<any>;
    /** Another item, through the processor of its type. */
    load(item: ResourceItem): Promise<any>;
    /** Address of the item's file, or of another file beside it. */
    addressOf(item: ResourceItem, url?: string): string;
    /** The loaded value, if there is one. */
    get(item: ResourceItem): any;
}

/** Turns the files of one type into a value and frees it again. */
export interface ResourceProcessor<T = any> {
    onLoadStart(host: ResourceHost, item: ResourceItem): Promise<T>;
    onRemoveStart(host: ResourceHost, item: ResourceItem): void;
    /** A named part of the loaded value. */
    getData?(host: ResourceHost, item: ResourceItem, key: string, subkey: string): any;
}

/** Says under which address a path is published. */
export interface VersionController {
    init(): Promise<unknown>;
    getVirtualUrl(path: string): string;
    /** Settles once `getVirtualUrl` knows the path; nothing when it does. */
    nameOf?(path: string): Promise<unknown> | undefined;
}
