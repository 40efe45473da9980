import { setTimeout } from '#engine';
import { Ins, Observer } from '#core';
import {
    AchieveMgr,
    Config,
    DynFlag,
    EVT_LOGIN,
    EVT_VIDEO_AD,
    GOAL,
    GOAL_CATEGORY,
    ignoringFaults,
    MainCommon,
    reportDeed,
    reportedRole,
    REWARD_VIDEO_CFG,
    s_achieve,
    SDK_CHANNEL,
    SerTimeMgr,
    SHARE_KIND,
    ui,
    VQAchObserver,
    VQTimerMgr,
    vqToRaviLocEvent,
    type s_gift_item,
} from '#game';
import { TEXT } from '#texts';

/** The host's advert. After each showing it loads the next one by itself. */
interface VideoAd {
    onLoad(callback: () => void): void;
    onError(callback: (error: unknown) => void): void;
    onClose(callback: (result?: { isEnded: boolean }) => void): void;
    load(): Promise<void> | void;
    show(): Promise<void>;
}

export const DEFAULT_ADVERT_ENTRY = 'DEFAULT_BUTTON';

const RETRY_MS = 3000;
const SIMULATED_ADVERT_MS = 500;

/** The steps that the publisher's logger is told of, with their names. */
const STEPS = {
    actionreceivedshowadfromclient: '接到客户端的展示广告请求',
    actionshowadfromsdk: '向用户展示广告',
    actionshowsuccessfromsdk: '展示成功',
    actionshowfailedfromsdk: '展示失败',
    actionloadadsuccessfromsdk: '加载成功',
    actionadhavecachefromsdk: '反馈客户端此时广告场景有广告',
    actionloadadfailedfromsdk: '加载失败',
    actionadnocachefromsdk: '反馈客户端此时广告场景没有广告',
    actionadplaycompletefromsdk: '用户播放完广告关闭',
    actionadclosefromsdk: '用户关闭广告',
    actionrequestadfromsdk: '向广告平台请求加载广告',
};

/** Video adverts that pay a gift when they are watched to the end. Channel 0 only pretends to play them. */
export class RewardVideoMgr {
    static get Ins(): RewardVideoMgr {
        return Ins(RewardVideoMgr);
    }

    private videoAd: VideoAd | null = null;
    private _isLoaded = false;
    private _isLoading = false;
    /** When the last advert was closed, in the server's seconds. */
    private _prevPlayTime = -Infinity;

    init(): void {
        Observer.addEventListener(EVT_LOGIN, this.checkVideoAd, this);
        VQAchObserver.addEventListener(GOAL.advertisements, this.OnNotifyToUpdate, this);
    }

    isDebug(): boolean {
        return Config.CUR_SDK_TYPE === SDK_CHANNEL.trial;
    }

    // What is offered

    /** Seconds until the next advert; none at 0 or less. */
    getCDTime(): number {
        return this._prevPlayTime + REWARD_VIDEO_CFG.CD - SerTimeMgr.Ins.NowRelSec;
    }

    isMax(showTips = false): boolean {
        const isMax = AchieveMgr.Ins.IsDoneByAll(GOAL_CATEGORY.advertisements, GOAL.advertisements);
        if (isMax && showTips) ui.refuse(TEXT.videoAwardsTaken);
        return isMax;
    }

    canShowAdEntry(showTips = false): boolean {
        if (!MainCommon.checkNewUserGuidePassed(showTips) || this.isMax(showTips)) return false;
        if (this.isDebug()) return true;
        if (!Config.isQQAppPlatform() || !Config.QQ_REWARD_VIDEO_ID) return showTips && ui.refuse(TEXT.noVideo);
        if (!this.videoAd) return showTips && ui.refuse(TEXT.videosUnavailable);
        return this._isLoaded || (showTips && ui.refuse(TEXT.videoLoading));
    }

    canPlayVideoAd(showTips = false): boolean {
        return (
            this.canShowAdEntry(showTips) &&
            (this.getCDTime() <= 0 || (showTips && ui.refuse(TEXT.nextVideoIn, Math.ceil(this.getCDTime()))))
        );
    }

    /** What the next advert pays; nothing once all is taken. */
    nextGift(): s_gift_item[] {
        const goals = s_achieve.Ins;
        return goals.Query(goals.FirstNotDone(GOAL_CATEGORY.advertisements, GOAL.advertisements, true))?.GiftArr ?? [];
    }

    private OnNotifyToUpdate(): void {
        Observer.dispatchEvent(EVT_VIDEO_AD);
    }

    // Loading

    checkVideoAd(): void {
        if (!DynFlag.IsLoginEnd) return console.log('视频广告 未登录');
        if (!Config.QQ_REWARD_VIDEO_ID) return console.log('视频广告 无id');
        this.videoAd ??= ignoringFaults(() => this.createAd()) ?? null;
        if (!this._isLoaded && !this._isLoading) this.reqNewAd();
    }

    private createAd(): VideoAd {
        const { qq } = globalThis as unknown as { qq: { createRewardedVideoAd(options: { adUnitId: string }): VideoAd } };
        const advert = qq.createRewardedVideoAd({ adUnitId: Config.QQ_REWARD_VIDEO_ID });
        advert.onLoad(() => this.onLoadVideoAdSuccess());
        advert.onError(error => this.onLoadVideoAdFailed(error));
        advert.onClose(result => this.onVideoAdClose(result));
        return advert;
    }

    reqNewAd(): void {
        if (this._isLoading) return console.log('加载广告中...');
        if (this.isDebug()) return this.onLoadVideoAdSuccess();
        if (!this.videoAd) return;
        this._isLoading = true;
        // A failure also comes to the error callback.
        this.videoAd.load()?.catch(() => {});
    }

    private onLoadVideoAdSuccess(): void {
        this._isLoaded = true;
        this._isLoading = false;
        this.log('actionloadadsuccessfromsdk');
        this.log('actionadhavecachefromsdk');
        this.OnNotifyToUpdate();
    }

    private onLoadVideoAdFailed(error: unknown): void {
        this._isLoaded = this._isLoading = false;
        this.log('actionloadadfailedfromsdk', error);
        this.log('actionadnocachefromsdk');
        VQTimerMgr.Ins.Register(this.reqNewAd, this, RETRY_MS, 1);
    }

    // Playing

    /** True when playing has started. */
    playVideoAd(): boolean {
        this.log('actionreceivedshowadfromclient');
        if (!this.canPlayVideoAd(true)) return false;
        this.log('actionshowadfromsdk');
        if (this.isDebug()) {
            this.onShowVideoAdSuccess();
            setTimeout(this.onVideoAdClose, this, SIMULATED_ADVERT_MS, { isEnded: true });
        } else {
            this.videoAd!.show().then(
                () => this.onShowVideoAdSuccess(),
                error => this.onShowVideoAdFailed(error),
            );
        }
        return true;
    }

    private onShowVideoAdSuccess(): void {
        this._isLoaded = false;
        this.log('actionshowsuccessfromsdk');
        this.OnNotifyToUpdate();
    }

    private onShowVideoAdFailed(error: unknown): void {
        this._isLoaded = false;
        this.log('actionshowfailedfromsdk', error);
        ui.refuse(TEXT.videosUnavailable);
        this.OnNotifyToUpdate();
        VQTimerMgr.Ins.Register(this.reqNewAd, this, RETRY_MS, 1);
    }

    private onVideoAdClose(result?: { isEnded: boolean }): void {
        this._prevPlayTime = SerTimeMgr.Ins.NowRelSec;
        if (result?.isEnded) this.reqAward();
        this.log(result?.isEnded ? 'actionadplaycompletefromsdk' : 'actionadclosefromsdk');
        this.log('actionrequestadfromsdk');
    }

    reqAward(): void {
        const [first] = this.nextGift();
        vqToRaviLocEvent('custom.event', true, null, {
            eventid: 'ad_stimulate',
            eventdesc: '广告激励',
            roleviplevel: reportedRole().vipLevel,
            itemid: first?.itemtype,
            itemtype: first?.itemtype,
            count: first?.item_data,
        });
        reportDeed(SHARE_KIND.advert);
    }

    // Reports

    private log(step: keyof typeof STEPS, error?: unknown): void {
        this.vqToRaviEventAdFunction(step, STEPS[step], error ? { errordesc: error } : null);
    }

    vqToRaviEventAdFunction(eventtargetid: string, eventtargetname: string, extra: object | null = null): void {
        vqToRaviLocEvent('custom.event', true, null, {
            eventid: 'ad_function',
            eventdesc: '功能点广告事件',
            eventtargetid,
            eventtargetname,
            sourcetype: DEFAULT_ADVERT_ENTRY,
            eventtargetype: '激励',
            errordesc: '无',
            adid: Config.QQ_REWARD_VIDEO_ID,
            eventtime: 0,
            ...extra,
        });
    }
}
