/*
 * Draws a notice window from state that PublicNoticeMgr holds. RefreshContent sends two requests,
 * and each reply is stored in the manager before the window is redrawn from it, so a window that
 * opens later shows the same texts. A timer started in OnInit counts down to the coming server
 * until OnHideWindow stops it. Subclasses pick the part through m_eType and the place of the skin
 * through notice.
 */
import { Timer } from '#engine';
import {
    AsyncDataProxy,
    canShowNoticeData,
    Config,
    durationText,
    formatNewGS2Name,
    formatNewGS2Time,
    PublicNoticeMgr,
    SDKProxy,
    SerTimeMgr,
    ui,
    VQServerIpMgr,
    WndBase,
    type ServerNews,
} from '#game';
import type { PublicNoticeSkin } from '#types';

/** What the data service answers to a question for notices. */
export interface NoticeReply extends ServerNews {
    v?: number;
    content?: string;
}

export enum NOTICE {
    base = 5,
    update,
}

const TICK = 1000;
const CONTACT = 1,
    CONTACT_MORE = 4;

/** Shows one of the public notices, how to reach the operators, and the server that opens next. */
export class PublicNoticeBase<S = PublicNoticeSkin> extends WndBase<S> {
    protected m_eType = NOTICE.base;
    private mTimer: Timer | null = null;

    /** Where the notice stands in the window. */
    protected get notice(): PublicNoticeSkin | null | undefined {
        return this.curSkin as PublicNoticeSkin | null;
    }

    /** Opening time of the coming server in seconds. */
    get openST(): number {
        return PublicNoticeMgr.Ins.coming?.new_gs_ts ?? 0;
    }

    RefreshContent(): void {
        const channel = SDKProxy.Ins.QuerySubChannelID(),
            gs_group = Config.GetGsCode(),
            service = AsyncDataProxy.Ins;
        service.SafeReq<NoticeReply, unknown>({
            act: 'get_notify',
            srcInfo: { subChannel: channel, gs_group },
            bGet: true,
            cbFunc: this.OnAsyncDataRet,
            cbObj: this,
        });
        service.SafeReq<Record<string, any>, unknown>({
            act: 'get_sdk_cfg',
            srcInfo: { channel, info: JSON.stringify({ cfg: [CONTACT, CONTACT_MORE] }), gs_group },
            bGet: true,
            cbFunc: this.OnAsyncQQRet,
            cbObj: this,
        });
    }

    /**
     * An empty reply changes nothing, while one without content clears the notice. A reply can
     * come with no window open, so the timer starts only when there is a skin to draw on.
     */
    protected OnAsyncDataRet(reply: NoticeReply | null): void {
        if (!reply) return;
        PublicNoticeMgr.Ins.coming = reply;
        PublicNoticeMgr.Ins.ResetNotice(reply.content);
        this.updText();
        if (this.curSkin) this.startTimer();
    }

    /**
     * A missing reply fails this test too, since undefined is not 0, and the last contact text
     * stays.
     */
    private OnAsyncQQRet(reply: Record<string, any> | null): void {
        if (reply?.code !== 0) return;
        // Entries that are absent go before decoding; otherwise they would add blank lines or the
        // word "undefined".
        const texts = [reply[CONTACT], reply[CONTACT_MORE]].filter(Boolean).map(decode);
        // decodeURIComponent leaves "+" alone, so it becomes a space here; a backslash followed by
        // "n" becomes a real line break.
        PublicNoticeMgr.Ins.ResetQQInfo(texts.join('\n').replaceAll('\\n', '\n').replaceAll('+', ' '));
        this.updContact();
    }

    override OnInit(): void {
        super.OnInit();
        this.startTimer();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.mTimer?.stop();
        this.mTimer = null;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.UpdLastGsInfo();
        this.updText();
        this.updContact();
    }

    /** The newest server. */
    protected UpdLastGsInfo(): void {
        const skin = this.notice,
            news = VQServerIpMgr.Ins.getFstNewGS2(true);
        ui.showInLayout(skin?.newgsG, !!news);
        ui.SetText(skin?.trailer, formatNewGS2Name(news));
        ui.SetText(skin?.time, formatNewGS2Time(news));
    }

    private updText(): void {
        const skin = this.notice,
            notices = PublicNoticeMgr.Ins;
        // A new text is read from its top, wherever the last one was scrolled to.
        ui.SetScrollY(skin?.sc, 0);
        ui.SetTextFlow(skin?.txt, this.m_eType === NOTICE.update ? notices.GetUpdNotice() : notices.GetBaseNotice());
    }

    private updContact(): void {
        const skin = this.notice,
            text = PublicNoticeMgr.Ins.GetQQInfo();
        ui.showInLayout(skin?.QQInfo, !!text);
        ui.SetText(skin?.QQStr, text);
    }

    private startTimer(): void {
        // OnInit and a later reply both come here, so an existing timer is used again and ticks
        // are not doubled.
        if (!this.mTimer) {
            this.mTimer = new Timer(TICK);
            this.mTimer.addEventListener(Timer.TICK, this.OnTimerUpdateCD, this);
        }
        this.mTimer.start();
        // Fills in the countdown at once instead of leaving it stale until the first tick a second
        // later.
        this.OnTimerUpdateCD();
    }

    private OnTimerUpdateCD(): void {
        const skin = this.notice,
            { coming } = PublicNoticeMgr.Ins,
            shows = canShowNoticeData(coming);
        ui.showInLayout(skin?.newopen_timeG, shows);
        if (!shows) return;
        // Both are in seconds: opening at 5000 with the server's clock at 4400 leaves 600.
        ui.SetText(skin?.newopen_time, durationText(this.openST - SerTimeMgr.Ins.NowRelSec));
        ui.SetText(skin?.newopen_name, formatNewGS2Name(coming));
    }
}

/**
 * A malformed escape such as "100%" makes decodeURIComponent throw; the text is then shown as it
 * came.
 */
function decode(text: string): string {
    try {
        return decodeURIComponent(text);
    } catch {
        return text;
    }
}
