/*
 * Gives the loader a file store on a mini-game host and routes downloads, pictures and
 * sub-packages through the host's SDK. A position decides where a path lies: local ones under the
 * player's folder, remote ones under a version folder inside it, others unchanged. One table of
 * flags, keyed by full path, holds what is known about files; existence checks, writes and folder
 * making fill it, while path choice and the cache sweep consult it. setRootDir empties the table
 * and moves the version folder, so it has to run before versioned files are looked up or stored.
 */
import { loadSound, ResourceError, setTimeout, Texture, type Rectangle, type Sound } from '#engine';
import { FILE_POS, gLoaderCfg, loadSubpackage, ResBase, type MiSDK, type OnProgress, type ReadAs } from '#core';

interface FileInfo {
    size: number;
    lastAccessedTime: number;
    isDirectory(): boolean;
}

type Ends<T = unknown> = { success?: (result: T) => void; fail?: (error: unknown) => void };

/** File system of a mini-game host. */
export interface MiniGameFS {
    accessSync(path: string): void;
    access(options: { path: string } & Ends): void;
    mkdirSync(path: string): void;
    readdirSync(path: string): string[];
    rmdirSync(path: string): void;
    statSync(path: string): FileInfo;
    stat(options: { path: string; recursive: true } & Ends<{ stats: { path: string; stats: FileInfo }[] }>): void;
    readFile(options: { filePath: string; encoding: string } & Ends<{ data: string }>): void;
    writeFile(options: { filePath: string; data: string; encoding: string } & Ends): void;
    unlink(options: { filePath: string; complete?: () => void } & Ends): void;
    unzip?(options: { zipFilePath: string; targetPath: string } & Ends): void;
}

/** What a mini-game host offers. */
export interface MiniGameSDK extends MiSDK {
    env: { USER_DATA_PATH: string };
    getFileSystemManager?(): MiniGameFS;
    createImage(): HTMLImageElement;
    downloadFile(
        options: { url: string; filePath?: string } & Ends<{ statusCode: number; tempFilePath?: string }>,
    ): { onProgressUpdate?(call: (e: { progress: number }) => void): void } | undefined;
}

const MIB = 1024 * 1024;
/** Above the first size the files that were not used for longest go, down to the second. */
const CACHE_MAX = 150 * MIB;
/**
 * A cache of 160 MiB loses about 60 MiB, one of 120 MiB nothing. The gap of 50 MiB keeps a sweep
 * from being due again after the next few files.
 */
const CACHE_KEPT = 100 * MIB;

/** Keeps files in the folder that a mini-game host has for the player, from one start to the next. */
export class MiniGameRes extends ResBase {
    private readonly sysRoot: string;
    private readonly sdkFS: MiniGameFS | null;
    /** Folder of this build's copies. */
    private root: string;
    /** 1 for files known to be there, which this run uses; 0 for missing ones. */
    private fs_cache: Record<string, 0 | 1> = Object.create(null);

    constructor(private readonly sdk: MiniGameSDK) {
        super();
        // Both roots are equal until setRootDir moves the second one. sysRoot keeps its trailing
        // slash, which mkdirsSync counts on when it cuts the prefix off.
        this.sysRoot = this.root = `${sdk.env.USER_DATA_PATH}/`;
        this.sdkFS = sdk.getFileSystemManager?.() ?? null;
    }

    /**
     * Builds the full path that also serves as key in fs_cache. Positions other than local and
     * remote leave the path as it is, so a caller can pass one that is already complete.
     */
    getWritePath(path: string, position: FILE_POS): string {
        if (position === FILE_POS.local) return this.sysRoot + path;
        return position === FILE_POS.remote ? this.root + path : path;
    }

    /** A file of the package is read from there until the player's folder has a newer one. */
    getReadPath(path: string, position: FILE_POS): string {
        // The flag is looked up here, not tested on disk. Unless accessFile, write or setFileFlag
        // has set it for this path before, the package's file is taken even if a copy exists.
        if (position === FILE_POS.local && !this.fs_cache[this.sysRoot + path]) return path;
        return this.getWritePath(path, position);
    }

    /**
     * Asks the host once per path and answers from the flags after that. A missing file is
     * remembered as well, so whatever creates it later has to set its flag to 1.
     */
    existsSync(path: string): boolean {
        if (path in this.fs_cache) return !!this.fs_cache[path];
        try {
            this.sdkFS!.accessSync(path);
            this.fs_cache[path] = 1;
        } catch {
            this.fs_cache[path] = 0;
        }
        return !!this.fs_cache[path];
    }

    exists(path: string): Promise<boolean> {
        if (path in this.fs_cache) return Promise.resolve(!!this.fs_cache[path]);
        return new Promise(done => {
            const end = (flag: 0 | 1) => () => {
                this.fs_cache[path] = flag;
                done(!!flag);
            };
            try {
                this.sdkFS!.access({ path, success: end(1), fail: end(0) });
            } catch {
                // A call that throws outright says nothing about the file, so no flag is stored
                // and a later call asks again.
                done(false);
            }
        });
    }

    override accessFile(path: string, position: FILE_POS): boolean {
        if (position === FILE_POS.local) return this.existsSync(this.sysRoot + path) || this.existsSync(path);
        return this.existsSync(this.root + path);
    }

    override async accessFileAsync(path: string, position: FILE_POS): Promise<boolean> {
        if (position === FILE_POS.local) return (await this.exists(this.sysRoot + path)) || this.exists(path);
        return this.exists(this.root + path);
    }

    /** Makes a folder with those above it; false when the host refuses. */
    mkdirsSync(folder: string): boolean {
        if (this.existsSync(folder)) return true;
        // Grows the path one name at a time: with u/ as sysRoot, u/res/7/img gives u/res, then
        // u/res/7, then u/res/7/img. The folder must lie below sysRoot, since its beginning is cut
        // off by length alone.
        let path = this.sysRoot.replace(/\/$/, '');
        for (const name of folder.slice(this.sysRoot.length).split('/').filter(Boolean)) {
            path += `/${name}`;
            if (this.existsSync(path)) continue;
            try {
                this.sdkFS!.mkdirSync(path);
            } catch {
                return false;
            }
            // existsSync has just stored 0 for this path. Left like that, the next file for this
            // folder would try to make it again, and a refusal by the host would come back as
            // false.
            this.fs_cache[path] = 1;
        }
        return true;
    }

    override write(path: string, data: string, position: FILE_POS, encoding = 'utf-8'): void {
        const filePath = this.getWritePath(path, position);
        if (this.mkdirsSync(this.dirname(filePath)))
            this.sdkFS!.writeFile({
                filePath,
                data,
                encoding,
                // The flag is set once the data is written, not when the write is asked for, so
                // that a first copy isn't picked up half done.
                success: () => {
                    this.fs_cache[filePath] = 1;
                },
            });
    }

    override read(path: string, position: FILE_POS, encoding = 'utf-8'): Promise<string | null> {
        return new Promise(done => {
            if (!this.sdkFS) return done(null);
            this.sdkFS.readFile({
                filePath: this.getReadPath(path, position),
                encoding,
                success: ({ data }) => done(data),
                fail: () => done(null),
            });
        });
    }

    /** Visits every file below a folder. */
    walkFile(folder: string, visit: (path: string) => void): void {
        for (const path of this.entries(folder)) {
            try {
                if (this.sdkFS!.statSync(path).isDirectory()) this.walkFile(path, visit);
                else visit(path);
            } catch {
                // Without a status the host doesn't let it be deleted either.
            }
        }
    }

    /** Visits the folders in a folder; the deepest first, where those below them are wanted too. */
    walkDir(folder: string, visit: (path: string) => void, recursive = false): void {
        for (const path of this.entries(folder)) {
            try {
                if (!this.sdkFS!.statSync(path).isDirectory()) continue;
            } catch {
                continue;
            }
            // Children come before their parent, because a plain rmdirSync takes only empty
            // folders.
            if (recursive) this.walkDir(path, visit, true);
            visit(path);
        }
    }

    private entries(folder: string): string[] {
        try {
            return this.sdkFS!.readdirSync(folder).map(name => `${folder.replace(/\/$/, '')}/${name}`);
        } catch {
            return [];
        }
    }

    override setFileFlag(path: string, flag: 0 | 1, position: FILE_POS): void {
        this.fs_cache[this.getWritePath(path, position)] = flag;
    }

    override setRootDir(version: string, folder: string): void {
        // Cleared before resetBaseDir runs, whose existence tests must see the disk rather than
        // flags from earlier on.
        this.fs_cache = Object.create(null);
        this.root = this.resetBaseDir(version, folder);
    }

    /** Makes the folder of a version; the first time, the folders of the versions before it go. */
    override resetBaseDir(version: string, folder: string): string {
        const base = this.sysRoot + folder,
            target = `${base}/${version}`;
        // The old folders go while the target is still missing, or walkDir would visit it too;
        // that is why it is made one line later. With folders 5 and 6 on disk and version 7, both
        // are removed; with 7 already there, nothing is.
        if (this.existsSync(base) && !this.existsSync(target)) this.walkDir(base, old => this.removeDir(old));
        if (!this.mkdirsSync(target)) gLoaderCfg.nocache = true;
        return target;
    }

    /**
     * Deletes the files first and the folders after the last callback. The list is complete before
     * the first unlink, so the count in left can't reach zero early, even if a host calls back at
     * once.
     */
    private removeDir(folder: string): void {
        const files: string[] = [];
        this.walkFile(folder, path => files.push(path));
        let left = files.length;
        const removeFolders = () => {
            const remove = (path: string) => {
                try {
                    this.sdkFS!.rmdirSync(path);
                } catch {
                    // An old folder that stays takes room, no more.
                }
            };
            this.walkDir(folder, remove, true);
            remove(folder);
        };
        // Without files no callback would ever come, so the folders are removed directly.
        if (!left) removeFolders();
        for (const filePath of files)
            this.sdkFS!.unlink({
                filePath,
                complete: () => {
                    // A deletion that failed counts down as well, so one stubborn file doesn't
                    // hold up the rest; only the folders above it stay.
                    if (!--left) removeFolders();
                },
            });
    }

    override clearCache(manifest?: Record<string, unknown>): void {
        const folder = this.dirname(this.root);
        if (gLoaderCfg.forcecache && gLoaderCfg.iswxgame) return this.limitCache(folder, manifest);
        if (manifest)
            this.walkFile(folder, path => {
                // The walk starts one level above root, so with u/res/7 it covers all of u/res.
                // Files are matched by bare name: u/res/7/img/a.png stays if the manifest has an
                // entry for a.png.
                if (!manifest[this.filename(path)]) this.sdkFS!.unlink({ filePath: path });
            });
    }

    private limitCache(folder: string, manifest?: Record<string, unknown>): void {
        const begin = Date.now();
        console.log(`clearCache beg ${begin}`);
        this.sdkFS!.stat({
            path: folder,
            recursive: true,
            fail: () => console.error(`fail clear cache cost ${Date.now() - begin}`),
            success: ({ stats }) => {
                try {
                    if (!stats.length) return console.log('clearCache empty');
                    const kept: { path: string; stats: FileInfo }[] = [];
                    let total = 0;
                    for (const file of stats) {
                        // Taking off a leading slash avoids a doubled one and gives the form that
                        // fs_cache has as key, by which dropOldest recognises files in use.
                        const path = `${folder}/${file.path.replace(/^\//, '')}`;
                        if (file.stats.isDirectory()) continue;
                        if (manifest && !manifest[this.filename(path)]) {
                            this.sdkFS!.unlink({ filePath: path });
                            continue;
                        }
                        // Files unlinked above are left out of the sum, so they don't cause others
                        // to be dropped.
                        total += file.stats.size;
                        kept.push({ path, stats: file.stats });
                    }
                    console.log(`cache total size ${total}`);
                    if (total > CACHE_MAX) this.dropOldest(kept, total - CACHE_KEPT);
                    console.log(`done clear cache cost ${Date.now() - begin}`);
                } catch {
                    console.log('clearCache crash...');
                }
            },
        });
    }

    /** Files that this run has used stay. */
    private dropOldest(files: { path: string; stats: FileInfo }[], bytes: number): void {
        console.log(`cache del size ${bytes}`);
        // The smallest access time comes first. With 60 MiB to free and files of 40, 30 and 20 MiB
        // in that order, the first two go and the third stays.
        for (const { path, stats } of files.sort((a, b) => a.stats.lastAccessedTime - b.stats.lastAccessedTime)) {
            if (bytes <= 0) return;
            // A file in use frees nothing, so the loop moves on to younger ones and may end with
            // less freed than was wanted.
            if (this.fs_cache[path]) continue;
            this.sdkFS!.unlink({ filePath: path });
            bytes -= stats.size;
        }
    }

    override loadImage(path: string, grid: Rectangle | null, position: FILE_POS): Promise<Texture> {
        return new Promise((done, fail) => {
            const image = this.sdk.createImage(),
                source = this.getReadPath(path, position);
            image.onload = () => {
                const texture = Texture.from(image);
                texture.scale9Grid = grid;
                done(texture);
            };
            image.onerror = e => {
                console.error(e);
                fail(new ResourceError(ResourceError.LOAD_FAILED, source));
            };
            // Set last, because this starts the loading and both handlers have to be in place by
            // then.
            image.src = source;
        });
    }

    override loadSound(path: string, position: FILE_POS): Promise<Sound> {
        return loadSound(this.getReadPath(path, position));
    }

    override download(url: string, path: string, position: FILE_POS): Promise<string> {
        const filePath = this.getWritePath(path, position),
            failed = new ResourceError(ResourceError.LOAD_FAILED, url);
        if (!this.mkdirsSync(this.dirname(filePath))) return Promise.reject(failed);
        return new Promise((done, fail) => {
            this.sdk.downloadFile({
                url,
                filePath,
                fail: () => fail(failed),
                success: ({ statusCode }) => {
                    if (statusCode < 400) return done(filePath);
                    // The host reports success for an error answer too and stores its body. A 404
                    // page left here would later pass for the file.
                    this.sdkFS!.unlink({ filePath });
                    fail(new Error(`加载失败:${url}`));
                },
            });
        });
    }

    /**
     * The host runs the code itself, so the result is true and not a text. A sub-package that
     * fails is asked for again after 2 seconds, which keeps the promise pending instead of
     * rejecting it.
     */
    override requestCode(url: string, _as: ReadAs, onProgress: OnProgress = null, context?: unknown): Promise<true> {
        return loadSubpackage(this.sdk, url, onProgress, context);
    }

    /**
     * Resolves to true on failure too, so the caller goes on in either case and the result doesn't
     * tell whether files were unpacked.
     */
    override unZipResToRoot(url: string, path: string, onProgress: (ratio: number) => void): Promise<true> {
        return new Promise(done => {
            const end = () => {
                onProgress(1);
                done(true);
            };
            const fs = this.sdkFS;
            if (!fs?.unzip) return void setTimeout(end, null, 30);
            const task = this.sdk.downloadFile({
                url,
                fail: end,
                success: ({ statusCode, tempFilePath }) => {
                    if (statusCode >= 400) return end();
                    fs.unzip!({
                        zipFilePath: tempFilePath!,
                        targetPath: this.getReadPath(path, FILE_POS.remote),
                        success: () => done(true),
                        fail: () => done(true),
                    });
                },
            });
            // The host counts in percent, the caller in parts of one: 45 becomes 0.45.
            task?.onProgressUpdate?.(({ progress }) => onProgress(progress / 100));
        });
    }
}
