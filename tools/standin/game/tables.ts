import { classesIn, getClass } from '#engine';
import { allCfgData, VQComStr, type VQDataMgrBase } from '#game';
import '#late';
import { readGameData } from '../../build/data';
import { readData } from '../../build/files';

let tables: Map<string, VQDataMgrBase> | undefined;

/** Reads every table and text of the game once, as the client's loading does. Returns the tables by name. */
export function loadTables(): Map<string, VQDataMgrBase> {
    if (tables) return tables;
    const { base, full, texts } = readGameData();
    const files: Record<string, any> = { ...base, ...full },
        packages = 's_rmbpackage_lev';
    // The client reads these packages before the login, and the others with all tables.
    files[`${packages}_json`][packages].unshift(...readData(`resource/files/preload/${packages}.json`)[packages]);
    Object.assign(allCfgData, files);
    for (const [id, text] of texts) VQComStr.Ins.dicData[id] = text;
    tables = new Map();
    const renamed = classesIn('vq.game.') as { cfgName?: string }[];
    for (const file of Object.keys(files).sort()) {
        const name = file.replace(/_json$/, '');
        const type = renamed.find(it => it.cfgName === name) ?? getClass(`vq.game.${name}`);
        const table = (type as { Ins?: VQDataMgrBase } | undefined)?.Ins;
        if (!table?.Init) continue;
        if (!table.Init(file, name)) throw new Error(`Table ${name} can't be read`);
        tables.set(name, table);
    }
    return tables;
}
