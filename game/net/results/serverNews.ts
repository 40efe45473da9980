import { FormateDateCN, NEW_GS_PRE_TIMER, SerTimeMgr } from '#game';

/** A server about to open, as the server list or a notice tells of it. */
export interface ServerNews {
    gsid?: number;
    name?: string;
    name2?: string;
    new_gs_name?: string;
    new_gs_name2?: string;
    /** "year-month-day hour:minute:second" on the server's clock. */
    time?: string;
    /** Opening time in seconds. */
    new_gs_ts?: number;
}

export function formatNewGS2Name(news?: ServerNews | null): string {
    if (!news) return '';
    const name = news.name || news.new_gs_name || '',
        place = news.name2 || news.new_gs_name2;
    return place ? `S${place.replace(/[-.sS]/g, '')}.${name}` : name;
}

/** With the zone, for players abroad. */
export function formatNewGS2Time(news?: ServerNews | null): string {
    return news?.time ? `${FormateDateCN(news.time)}（UTC+8）` : '';
}

/** A coming server is announced in the last hours before its opening. */
export function canShowNoticeData(news?: ServerNews | null): boolean {
    const left = (news?.new_gs_ts ?? 0) - SerTimeMgr.Ins.NowRelSec;
    return left > 0 && left <= NEW_GS_PRE_TIMER;
}
