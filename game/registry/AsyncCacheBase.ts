import { getClass } from '#engine';
import { Ins } from '#core';
import { AsyncDataProxy, Config, OnSysErr, VqConnectServer, type AsyncTable, type Row } from '#game';

/** Tables whose rows come from the data service when they are first wanted. */
export const CFG_NAME = { s_vzmonster: 's_vzmonster', s_hero_skill_up: 's_hero_skill_up' } as const;

/** Keys wanted from each table. */
export type AsyncKeys = Record<string, number[]>;

const classNames: Record<string, string> = {};

/** Tables whose class has another name than they. */
export function InitAsyncTblMap(): boolean {
    classNames[CFG_NAME.s_vzmonster] = 'vq.game.s_vzmonster';
    return true;
}

export function TblCls(name: string): { readonly Ins: AsyncTable } | undefined {
    return getClass(classNames[name] ?? `vq.game.${name}`) as { readonly Ins: AsyncTable } | undefined;
}

/** Fetches rows that the tables don't hold yet. */
export class AsyncCacheBase {
    static get Ins(): AsyncCacheBase {
        return Ins(AsyncCacheBase);
    }

    /** Single rows. The callback runs once: at once when nothing is missing, else when the service has answered or failed. */
    GetData(keys: AsyncKeys, callback: () => void, owner?: unknown): boolean {
        return this.fetch('query_tb', keys, (table, key) => table.Query(key), callback, owner);
    }

    /** Sets of rows. */
    GetDataSet(keys: AsyncKeys, callback: () => void, owner?: unknown): boolean {
        return this.fetch('query_tb2', keys, (table, key) => table.QuerySet(key), callback, owner);
    }

    /** Hands the rows of a reply to their tables. */
    ParseData(reply: Record<string, Row[]>): void {
        for (const name in reply) {
            const table = TblCls(name);
            if (table) table.Ins.Insert(reply[name]);
            else OnSysErr();
        }
    }

    private fetch(
        act: string,
        keys: AsyncKeys,
        find: (table: AsyncTable, key: number) => unknown,
        callback: () => void,
        owner: unknown,
    ): boolean {
        for (const name in keys) {
            const table = TblCls(name);
            if (!table) {
                OnSysErr();
                continue;
            }
            keys[name] = keys[name].filter(key => !find(table.Ins, key));
            if (!keys[name].length) delete keys[name];
        }
        if (!Object.keys(keys).length) {
            callback.call(owner);
            return true;
        }
        AsyncDataProxy.Ins.SafeReq({
            act,
            srcInfo: {
                info: encodeURIComponent(JSON.stringify(keys)),
                gs: Config.CUR_SDK_TYPE ? VqConnectServer.Ins.GetSvrID() : 4,
                gs_group: Config.GetGsCode(),
            },
            cbFunc: (reply: Record<string, Row[]> | null) => {
                if (reply && typeof reply === 'object') this.ParseData(reply);
                callback.call(owner);
            },
        });
        return true;
    }
}
