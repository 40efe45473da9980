import { Ins, Observer, UIMgr } from '#core';
import {
    DEFAULT_ADVERT_ENTRY,
    DEPTH,
    EVT_VIDEO_AD,
    MainCommon,
    RewardVideoMgr,
    ui,
    vqToRaviLocEventBase,
    WND,
    WndBaseAutoClose,
    type AutoCloseConf,
} from '#game';
import type { RewardVideoSkin } from '#types';
import { TEXT } from '#texts';

/** Offers an advert, with the gift that it pays. */
export class WndRewardVideo extends WndBaseAutoClose<RewardVideoSkin> {
    static get Ins(): WndRewardVideo {
        return Ins(WndRewardVideo);
    }
    static wnd = { id: WND.rewardedAdvert, skin: 'RewardVideoSkin', zVal: DEPTH.advert, need_black: true };

    private entry = DEFAULT_ADVERT_ENTRY;
    private clickPlay = false;

    /** @param entry tells the logger where the offer was opened */
    openFor(entry = DEFAULT_ADVERT_ENTRY): void {
        this.entry = entry;
        UIMgr.Ins.OpenWindow(WND.rewardedAdvert);
    }

    override getAutoCloseConf(): AutoCloseConf {
        return { interval: 1000, repeat: 0, auto_close: false };
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('BtnOK', this.onPlay);
        this.AddEvt('BtnCancel', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        this.clickPlay = false;
        this.listen(Observer, EVT_VIDEO_AD, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        MainCommon.ShowGiftAuto(RewardVideoMgr.Ins.nextGift(), this.curSkin, 'item');
    }

    override onCloseTimer(): void {
        const adverts = RewardVideoMgr.Ins,
            seconds = Math.ceil(adverts.getCDTime());
        ui.toggleAbleShow(this.curSkin?.BtnOK, adverts.canPlayVideoAd());
        ui.SetText(
            this.curSkin?.hint,
            adverts.isMax()
                ? ui.text(TEXT.videoAwardsTaken)
                : seconds > 0
                  ? ui.text(TEXT.nextVideoIn, seconds)
                  : ui.text(TEXT.watchVideoForAward),
        );
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        vqToRaviLocEventBase(this.entry, 'WND_REWARD_VIDEO', 'role_view', '广告场景触达', { result: +this.clickPlay });
    }

    private onPlay(): void {
        this.clickPlay = RewardVideoMgr.Ins.playVideoAd();
        if (this.clickPlay) this.SimpleClose();
    }
}
