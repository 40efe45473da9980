/*
 * Keeps the list of game servers and the news of coming ones, and picks the server to offer a new
 * player next. `InitData` turns the configuration's rows into servers, held both sorted by region
 * and by id. `SetExtInfo` then marks these same objects, so it has to come after `InitData`, which
 * replaces them and loses the marks. `SetLastInfo` stores the news, builds the announcement text
 * and tells the listeners. The channel in `Config.CUR_SDK_TYPE` decides about icons and
 * announcements at the time of these calls, so it must be set before them.
 */
import { resources } from '#engine';
import { Ins, Observer } from '#core';
import {
    Config,
    EVT_NEW_SERVERS,
    OPNED_GS_SHOW_TIMER,
    SDK_CHANNEL,
    SerTimeMgr,
    VQConstVal,
    formatNewGS2Name,
    formatNewGS2Time,
    s_serverIp,
    type ServerNews,
} from '#game';

type Row = (Partial<s_serverIp> & { s_desc?: string }) | (string | number)[];

const CONFIG = 'serverIp_json';
/**
 * The order is the format of the array rows: cell 0 is the id, cell 8 the icon. Moving a name here
 * misreads them.
 */
const COLUMNS = ['id', 'region', 'name', 'ip', 'wssip', 's', 'CanNotInTip', 'new', 'showicon', 'pkgroup', 'pkgroup2'] as const;

/** Channels that have the third kind of server icon, and those whose coming servers are not announced. */
const SPECIAL_ICON_CHANNELS: readonly number[] = [SDK_CHANNEL.trial, SDK_CHANNEL.starrySky];
const SILENT_CHANNELS: readonly number[] = [3000, 3010];

/** The game servers that the player can choose from, and those about to open. */
export class VQServerIpMgr {
    static get Ins(): VQServerIpMgr {
        return Ins(VQServerIpMgr);
    }

    /** The newest server; 1 in an empty list. */
    LastID = 1;
    newgs: number[] | null = null;
    newgs2: ServerNews[] | null = null;

    private mIpDataArr: s_serverIp[] = [];
    private readonly mIpDataSet = new Map<number, s_serverIp>();
    private readonly hasTryGs = new Set<number>();
    private mLastGsDesc = '';

    Init(release = true): boolean {
        // False while the configuration is not loaded, and also after an earlier call has released
        // it.
        const rows = resources.get(CONFIG)?.s_serverIp as Row[] | undefined;
        if (!rows) return false;
        this.InitData(rows);
        if (release) resources.destroy(CONFIG, true);
        return true;
    }

    InitData(rows: Row[]): void {
        this.mIpDataSet.clear();
        const list: s_serverIp[] = [];
        for (const row of rows) {
            const server = this.read(row);
            if (!server) continue;
            // For a repeated id the map keeps the last row, while the array lists both.
            this.mIpDataSet.set(server.id, server);
            list.push(server);
        }
        // Sorts by the digits of the region, not by id: 'S1-2' gives 12 and comes after '10'. The
        // sort works in place, so the last of `list` below is the highest region.
        this.mIpDataArr = list.sort((a, b) => a.regionOrder - b.regionOrder);
        const newest = list.at(-1);
        // A special icon 3 stays as it is.
        if (newest?.showicon === 1) newest.showicon = 2;
        this.LastID = newest?.id ?? 1;
    }

    private read(row: Row): s_serverIp | null {
        const server = new s_serverIp();
        if (Array.isArray(row))
            COLUMNS.forEach((name, i) => {
                // A missing cell leaves the default of the class.
                if (row[i] !== undefined) (server as unknown as Record<string, unknown>)[name] = row[i];
            });
        else {
            // `s_desc` has a getter but no setter, so assigning it would throw; the text goes to
            // the field behind it.
            const { s_desc, ...columns } = row;
            Object.assign(server, columns, { _s_desc: s_desc ?? '' });
        }
        // A row without an id, or with id 0, is no server.
        if (!server.id) return null;
        if (!server.showicon || (server.showicon === 3 && !SPECIAL_ICON_CHANNELS.includes(Config.CUR_SDK_TYPE))) server.showicon = 1;
        return server;
    }

    /** Marks the new servers and the one recommended to a new player, which counts as tried. */
    SetExtInfo(newIds?: number[] | null, recommended?: number): void {
        this.newgs = newIds ?? null;
        this.hasTryGs.clear();
        for (const id of newIds ?? []) {
            const server = this.mIpDataSet.get(id);
            if (server && server.showicon !== 3) server.showicon = 2;
        }
        const server = recommended ? this.mIpDataSet.get(recommended) : undefined;
        // With no recommendation, or one that is not in the list, the new servers are still marked
        // and none counts as tried.
        if (!server) return;
        this.hasTryGs.add(server.id);
        server.new = 1;
    }

    SetLastInfo(news?: ServerNews[] | null): void {
        this.newgs2 = news ?? null;
        this.mLastGsDesc = SILENT_CHANNELS.includes(Config.CUR_SDK_TYPE)
            ? ''
            : (news ?? []).map(n => `${formatNewGS2Name(n)} ${formatNewGS2Time(n)}${VQConstVal.SER_NOTICE}`).join('\n');
        Observer.dispatchEvent(EVT_NEW_SERVERS);
    }

    getNewGS2(id: number): ServerNews | null {
        return this.newgs2?.find(n => n.gsid === id && this.canShowNewGS2(n)) ?? null;
    }

    /** An announcement stays for a day after the opening. */
    canShowNewGS2(news?: ServerNews | null): boolean {
        const opening = this.getDateByStr(news?.time);
        // Before the opening the difference is negative, so a coming server passes as well.
        return !!opening && SerTimeMgr.Ins.NowRel - opening.getTime() <= OPNED_GS_SHOW_TIMER * 1000;
    }

    getDateByStr(time?: string): Date | null {
        if (!time) return null;
        // '2999-1-1 0:0:0' gives six numbers, read in the local time zone. Left out parts become
        // the first month or day, or 0.
        const [year, month = 1, day = 1, hour = 0, minute = 0, second = 0] = time.split(/[- :]/).map(Number);
        const date = new Date(year, month - 1, day, hour, minute, second);
        return Number.isNaN(date.getTime()) ? null : date;
    }

    getFstNewGS2(shownOnly = false): ServerNews | null {
        return this.newgs2?.find(n => !shownOnly || this.canShowNewGS2(n)) ?? null;
    }

    getGSTime(id: number): string | undefined {
        return this.getNewGS2(id)?.time;
    }

    GetLastGsDesc(): string {
        return this.mLastGsDesc;
    }

    PushHasTry(id: number): void {
        this.hasTryGs.add(id);
    }

    /** The newest of the new servers that a new player has not tried. */
    GetNextSvrID(): s_serverIp | null {
        // Takes the last match, so `newgs` must run from old to new. With [5, 6] and 6 tried, the
        // answer is 5.
        const id = this.newgs?.findLast(n => this.mIpDataSet.has(n) && !this.hasTryGs.has(n));
        return id === undefined ? null : this.mIpDataSet.get(id)!;
    }

    GetNewServerArray(): s_serverIp[] {
        return [...this.mIpDataSet.values()].filter(s => s.new).sort((a, b) => a.id - b.id);
    }

    Get_s_serverip(id: number): s_serverIp | undefined {
        // The map tells '5' from 5, so an id that arrives as text is made a number first.
        return this.mIpDataSet.get(Number(id));
    }

    GetServerData(): Map<number, s_serverIp> {
        return this.mIpDataSet;
    }

    GetServerDataArr(): s_serverIp[] {
        return this.mIpDataArr;
    }
}
