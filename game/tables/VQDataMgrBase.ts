import { resources } from '#engine';
import { ilog, Ins } from '#core';
import { type Row, type VQDataBase } from '#game';

type View<V> = new (row?: Row | null) => V;
/** Nested maps with rows at their ends. */
export type Tree = { [key: string | number]: any };

/** Configuration files that were loaded as a whole, by resource name. Tables look here first. */
export const allCfgData: Record<string, Record<string, Row[]>> = {};

/** A table's one instance. */
export const DclDataMgrIns = Ins;

/**
 * A static table. It keeps the rows as they were read and makes views of them when asked: one that is kept for each key,
 * or the table's shared view, which is valid until the next look-up and costs nothing.
 */
export class VQDataMgrBase {
    /** Readings not yet done, for each configuration file. */
    static readonly initCfgKeyCounter: Record<string, number> = {};

    /** The column that holds a row's key. */
    keyIndex = 0;
    /** The rows by key; tables may nest it. */
    dicData: Record<string | number, any> = {};
    dicObjData: Record<string | number, VQDataBase> = {};
    cacheItem: VQDataBase | null = null;
    DicNum = 0;
    initCfgs: { strCfg: string; tag: string }[] = [];
    hasInited = false;

    getRes(name: string): any {
        return allCfgData[name] ?? resources.get(name);
    }

    /** Reads the rows that a configuration resource holds under a key. Rows read before stay. */
    Init(name: string, tag: string, finish = true): boolean {
        const rows = this.getRes(name)?.[tag] as Row[] | undefined;
        if (!rows) {
            ilog.Print(`cfgerror:${name}`);
            return false;
        }
        this.DicNum = rows.length;
        for (let i = 0; i < rows.length; i++) this.parseItem(rows[i]);
        return finish ? this.OnInitDone(name) : true;
    }

    /** Postpones an `Init`; the file is released when the last postponed reading has used it. */
    storeInitCfg(name: string, tag: string): void {
        const file = resources.getItem(name)?.name,
            left = VQDataMgrBase.initCfgKeyCounter;
        if (file) left[file] = (left[file] ?? 0) + 1;
        this.initCfgs.push({ strCfg: name, tag });
    }

    initStoredCfg(): void {
        const left = VQDataMgrBase.initCfgKeyCounter;
        for (const { strCfg, tag } of this.initCfgs) {
            this.Init(strCfg, tag, false);
            const file = resources.getItem(strCfg)?.name;
            if (file && --left[file] <= 0) resources.destroy(file, true);
        }
        this.hasInited = true;
    }

    /** @param release frees the resource, unless it came with the configuration that was loaded as a whole */
    OnInitDone(name: string, release = false): boolean {
        if (release && !(name in allCfgData)) resources.destroy(name, true);
        return true;
    }

    /** Stores a row under its key; tables add their own indexes. */
    parseItem(row: Row): void {
        this.dicData[this.keyVal(row)] = row;
    }

    /** View of a key's row, kept for the whole run. */
    FrmItem<V extends VQDataBase>(key: string | number, view: View<V>): V | undefined {
        return (this.dicObjData[key] as V | undefined) ?? this.viewOf(key, this.dicData[key], view);
    }

    keyVal(row: Row): any {
        return row[this.keyIndex];
    }

    /** As `FrmItem`, for a row at hand. */
    ToItem<V extends VQDataBase>(row: Row | null | undefined, view: View<V>): V | undefined {
        if (!row) return undefined;
        const key = this.keyVal(row);
        return (this.dicObjData[key] as V | undefined) ?? this.viewOf(key, row, view);
    }

    /** The shared view, turned to a row. */
    CacheItem<V extends VQDataBase>(row: Row | null | undefined, view: View<V>): V | undefined {
        return row ? this.GetCacheItem(view).Refactor(row) : undefined;
    }

    GetItem<V extends VQDataBase>(row: Row | null | undefined, view: View<V>): V | undefined {
        return this.CacheItem(row, view);
    }

    /** A new view that belongs to the caller. */
    NetItem<V extends VQDataBase>(row: Row | null | undefined, view: View<V>): V {
        return new view(row);
    }

    /** The shared view, showing whatever it shows. */
    GetCacheItem<V extends VQDataBase>(view: View<V>): V {
        return (this.cacheItem ??= new view()) as V;
    }

    /** The rows by key; to be walked, not changed. */
    GetDicSet(): Record<string | number, any> {
        return this.dicData;
    }

    /** Stores a value at a path of keys in nested maps. */
    setTreeData(tree: Tree, value: unknown, ...keys: (string | number)[]): void {
        const last = keys.pop();
        if (last === undefined) return;
        for (const key of keys) tree = tree[key] ??= {};
        tree[last] = value;
    }

    getTreeData(tree: Tree, ...keys: (string | number)[]): any {
        let node: any = tree;
        for (const key of keys) {
            if (node == null) return undefined;
            node = node[key];
        }
        return node;
    }

    /** Every row below a path. */
    getTreeDatas(tree: Tree, ...keys: (string | number)[]): Row[] {
        return this.recursiveTreeData(this.getTreeData(tree, ...keys));
    }

    /** Every row below a node, in the order of the keys. */
    recursiveTreeData(node: Tree | null | undefined): Row[] {
        const rows: Row[] = [];
        const visit = (it: unknown) => {
            if (Array.isArray(it)) rows.push(it);
            else if (it && typeof it === 'object') Object.values(it).forEach(visit);
        };
        visit(node);
        return rows;
    }

    GetDicNum(): number {
        return this.DicNum;
    }

    private viewOf<V extends VQDataBase>(key: string | number, row: Row | undefined, view: View<V>): V | undefined {
        if (!row) return undefined;
        const it = new view(row);
        this.dicObjData[key] = it;
        return it;
    }
}
