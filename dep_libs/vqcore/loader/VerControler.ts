import { resources, setTimeout, type VersionController } from '#engine';
import { gLoaderCfg, Ins, loader, onEvtPt, onWaiting, ResProxy } from '#core';

/** Where a path leads. It decides about the path's address and about its local copy. */
export enum FILE_POS {
    /** Not yet looked at. */
    any = 0,
    /** Below `resource/`, published under a name that the version map tells. */
    remote = 1,
    /** Code that stands beside `resource/`. */
    code = 2,
    /** A full address. */
    url = 4,
    /** A file of the package, or of the host's folder for the player. */
    local = 5,
}

/** The files of each folder and ending: "art/*.webp" has "a,b". Their versions stand in a text of their own, in the same order. */
export type FileNames = Record<string, string>;

const VERSION_DIGITS = 8;
const LAST_MANIFEST = 'vq_last_man_url';
const RETRY_DT = 1000;

function publishedNames(all: FileNames, versions: string): Record<string, string> {
    const published: Record<string, string> = {};
    let at = 0;
    for (const [files, names] of Object.entries(all)) {
        const [folder, ending] = files.split('*');
        for (const name of names.split(','))
            published[folder + name + ending] = `${folder}${name}.${versions.slice(at, (at += VERSION_DIGITS))}${ending}`;
    }
    return published;
}

/** Knows under which name each file of this build is published. */
export class VerControler implements VersionController {
    static get Ins(): VerControler {
        return Ins(VerControler);
    }

    versionConfig: Record<string, string> = {};
    readonly rel_root = 'resource/';
    root = '';
    vc_cfg = '';
    private loadImm = false;
    /** The names of the files that the start screen doesn't need, once they are asked for. */
    private others: Promise<void> | null = null;

    /** Names the version map; resolves when it has been read, if it is to be loaded at once. */
    setCfgFile(file: string, root: string, loadImm = false): Promise<void> {
        this.vc_cfg = file;
        this.root = root;
        this.loadImm = loadImm;
        resources.versionController = this;
        return loadImm ? this.doInit() : Promise.resolve();
    }

    /** The resource manager's question before its first configuration. */
    init(): Promise<void> {
        return this.loadImm ? Promise.resolve() : this.doInit();
    }

    private doInit(): Promise<void> {
        if (!this.vc_cfg) return Promise.resolve();
        return new Promise(done =>
            forceLoadCfg(this.root + this.vc_cfg, this.vc_cfg, '版本資訊', text => {
                this.parseConfig(text);
                onEvtPt('on_loader_vc_cfg_loaded', '版本管理加载成功');
                done();
            }),
        );
    }

    private parseConfig(text: string): void {
        this.versionConfig = JSON.parse(text);
        this.others = null;
        console.log('vc init suc...');
        try {
            this.checkManifest();
        } catch (e) {
            console.log(`man get crash...${e}`);
        }
    }

    /** Waits until the published name of a path is known, if it has one. */
    nameOf(path: string): Promise<void> | undefined {
        const ending = gLoaderCfg.is_web_game ? '.web.json' : '.json',
            names = `${this.rel_root}vembo.names${ending}`,
            isKnown = (it: string) => this.getRelDUrl(it, FILE_POS.remote) !== it;
        if (this.getFilePos(path) !== FILE_POS.remote || isKnown(path) || !isKnown(names)) return undefined;
        return (this.others ??= this.addNames(this.versionConfig, names, `${this.rel_root}vembo.ver${ending}`));
    }

    private async addNames(config: Record<string, string>, ...lists: string[]): Promise<void> {
        const load = (list: string) =>
            new Promise(done => forceLoadCfg(this.getVirtualUrl(list), list, '檔案清單', text => done(JSON.parse(text))));
        const [names, versions] = await Promise.all(lists.map(load));
        Object.assign(config, publishedNames(names as FileNames, versions as string));
    }

    /** A new build drops the local copies that its manifest doesn't list. */
    private checkManifest(): void {
        const url = this.getVirtualUrl(`${this.rel_root}man.res.json`);
        if (gLoaderCfg.nocache) return;
        const last = localStorage.getItem(LAST_MANIFEST);
        if (!last) localStorage.setItem(LAST_MANIFEST, url);
        else if (last !== url)
            loader.RequestHttp(
                url,
                e => this.purge(url, e.currentTarget.response),
                e => console.log(`man get error...${e.type}`),
                null,
                false,
            );
        else if (gLoaderCfg.forcecache_ac && gLoaderCfg.forcecache && gLoaderCfg.iswxgame) ResProxy.Ins.clearCache();
    }

    private purge(url: string, text: string): void {
        try {
            ResProxy.Ins.clearCache({ ...JSON.parse(text), [this.vc_cfg]: 1 });
            localStorage.setItem(LAST_MANIFEST, url);
        } catch (e) {
            console.log(`man upd crash...${e}`);
        }
    }

    getFilePos(path: string): FILE_POS {
        if (/^https?:\/\//.test(path)) return FILE_POS.url;
        return gLoaderCfg.LOC_PREFIX && path.startsWith(gLoaderCfg.LOC_PREFIX) ? FILE_POS.local : FILE_POS.remote;
    }

    /** The published name of a path; a path that the map lacks stays as it is. */
    getRelDUrl(path: string, position: FILE_POS): string {
        const published = (key: string) => (Object.hasOwn(this.versionConfig, key) ? this.versionConfig[key] : undefined);
        if (position === FILE_POS.code) return published(path) ?? path;
        const name = path.startsWith(this.rel_root) ? published(path.slice(this.rel_root.length)) : undefined;
        return name === undefined ? path : this.rel_root + name;
    }

    getVirtualUrlByPos(path: string, position: FILE_POS): string {
        return position > 3 ? path : this.root + this.getRelDUrl(path, position);
    }

    /** The address of a path: for everything that is fetched. */
    getVirtualUrl(path: string): string {
        return this.getVirtualUrlByPos(path, this.getFilePos(path));
    }

    /** The address of a published name. */
    getFullUrlByPos(name: string, position: FILE_POS): string {
        return position === FILE_POS.url ? name : this.root + name;
    }
}

/**
 * Fetches a text that nothing can go on without: a failure, and a text that the caller throws at, lead to the next try.
 * @param what it is called on the screen while it is waited for
 */
export function forceLoadCfg(url: string, path: string, what: string, callback: (text: string) => void): void {
    const position = VerControler.Ins.getFilePos(url),
        direct = position !== FILE_POS.local && !!gLoaderCfg.nocache;
    let tries = 1;
    const load = async () => {
        try {
            const text = await (direct
                ? ResProxy.Ins.getResCtrl().requestFor(`${url}?tmp=${tries++}`, 'text')
                : ResProxy.Ins.loadTextSaved(path));
            if (!text) throw new Error(`${url} is empty`);
            callback(text);
        } catch (e) {
            console.log(`${what}: ${e}`);
            if (!direct) ResProxy.Ins.setFileFlag(path, 0);
            onWaiting(what);
            setTimeout(load, null, RETRY_DT);
        }
    };
    void load();
}
