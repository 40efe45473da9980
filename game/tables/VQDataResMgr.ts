import { classesIn, classNameOf, reportFault, resources, type ResourceProcessor } from '#engine';
import { ilog, InitExtCfg, Ins } from '#core';
import {
    allCfgData,
    Config,
    DynFlag,
    ResLoadMgr,
    s_rmbpackage_lev,
    unpackTables,
    VQActionInfoMgr,
    VQComStr,
    VQDataMgrBase,
    type Row,
} from '#game';

type TableClass = (new () => VQDataMgrBase) & {
    /** Name of the table in the bundles, when it is not that of the class. */
    cfgName?: string;
};

/** Tables of each bundle that has arrived and is still to be read, by their resource names. */
const arrived = new Map<string, string[]>();

/** A bundle of tables: an archive with one file, which holds each table under its resource name. */
export const CfgZipProcessor: ResourceProcessor<boolean> = {
    async onLoadStart(host, item) {
        const bytes = await host.read(item, 'bin');
        const text = await new Promise<string>((done, fail) => zipUnpack(bytes, done, () => fail(new Error(`${item.url} is no archive`))));
        const tables = JSON.parse(text) as Record<string, Record<string, Row[]>>;
        Object.values(tables).forEach(unpackTables);
        Object.assign(allCfgData, tables);
        arrived.set(item.name.replace(/_zip$/, ''), Object.keys(tables));
        return true;
    },
    onRemoveStart() {},
};

/** Has the data tables read what they need, when it is there. */
export class VQDataResMgr {
    /** The bundle that a first session needs, and the one with all other tables. */
    static readonly BASE_CFG_G = 'cfgjson_base';
    static readonly ALL_CFG_G = 'cfgjson';

    /** What the screens before the login need: names of resource groups, their texts, and the goods of the shop. An audit may have its own. */
    static InitPreLoad(): boolean {
        const release = !resources.get(Config.WEB_GAME ? 'vqconfig_pre_web_json' : 'vqconfig_pre_json');
        const goods = Config.FOR_AUDIT && resources.has('s_rmbpackage_lev_sh_json') ? 's_rmbpackage_lev_sh' : 's_rmbpackage_lev',
            packages = s_rmbpackage_lev.Ins;
        return [
            ResLoadMgr.Ins.Init('res_group_json', release),
            VQComStr.Ins.Init('pre_comstr_json', '', release),
            packages.Init(`${goods}_json`, goods) && packages.OnInitDone(`${goods}_json`, release),
        ].every(Boolean);
    }

    static InitBaseCfg(): boolean {
        return InitExtCfg();
    }

    /** Has every table of a bundle read its rows, once; false when the bundle isn't there or a table can't be read. */
    static InitAllCfg(bundle: string): boolean {
        const names = arrived.get(bundle);
        if (!names) return false;
        arrived.set(bundle, []);
        const tables = new Map<string, TableClass>();
        for (const type of classesIn('vq.game.') as TableClass[]) {
            if (type.prototype instanceof VQDataMgrBase)
                tables.set(`${type.cfgName ?? classNameOf(type).replace('vq.game.', '')}_json`, type);
        }
        let ok = true;
        for (const name of names) {
            const type = tables.get(name);
            if (!type) ilog.Print(`cfgerror: no table reads ${name}`);
            else if (!read(type, name)) ok = false;
        }
        if (bundle === VQDataResMgr.BASE_CFG_G) VQActionInfoMgr.Ins.Init('action_info_json');
        DynFlag.RcCfgLoaded = true;
        if (bundle === VQDataResMgr.ALL_CFG_G) DynFlag.isAllCfgLoaded = true;
        return ok;
    }
}

function read(type: TableClass, name: string): boolean {
    try {
        return Ins(type).Init(name, name.replace(/_json$/, ''));
    } catch (e) {
        reportFault(e);
        return false;
    }
}
