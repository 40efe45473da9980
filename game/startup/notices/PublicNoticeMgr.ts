/*
 * Keeps the notice texts, the contact text and the coming server for whichever windows show them.
 * Listeners hear EVT_NOTICE when a new text makes the update part appear or vanish.
 */
import { Ins, Observer } from '#core';
import { CheckClickDT, EVT_NOTICE, type ServerNews } from '#game';

const REFRESH_DT = 3000;

/** What the operators tell all players: a notice, one on the last update, and how to reach them. */
export class PublicNoticeMgr {
    static get Ins(): PublicNoticeMgr {
        return Ins(PublicNoticeMgr);
    }

    /** The server that opens next. */
    coming: ServerNews | null = null;
    private m_info: string[] | null = null;
    private m_qqInfo = '';

    /**
     * With no notice this is true at once, without consulting the interval; otherwise CheckClickDT
     * decides.
     */
    NeedRefresh(): boolean {
        return !this.m_info?.length || CheckClickDT(this, REFRESH_DT);
    }

    ResetNotice(text?: string | null): void {
        if (!text) {
            this.m_info = null;
            return;
        }
        // Must be read before m_info is replaced. From "a" to "b====c" the answer turns from false
        // to true and is told; on to "d====e" it stays true.
        const had = this.HasUpdNotice();
        this.m_info = text.split('====');
        if (had !== this.HasUpdNotice()) Observer.dispatchEvent(EVT_NOTICE);
    }

    ResetQQInfo(text?: string | null): void {
        this.m_qqInfo = text || '';
    }

    GetBaseNotice(): string {
        return this.m_info?.[0] ?? '';
    }
    GetUpdNotice(): string {
        return this.m_info?.[1] ?? '';
    }
    HasComNotice(): boolean {
        return !!this.GetBaseNotice();
    }
    HasUpdNotice(): boolean {
        return !!this.GetUpdNotice();
    }
    GetQQInfo(): string {
        return this.m_qqInfo;
    }
}
