import { Event, type TweenGroup } from '#engine';
import { Ins, SIZE_RULE, UIMgr } from '#core';
import { ATTR, battleScreenWindow, ownAttr, ui, WND, WndBase } from '#game';
import type { BattleBannerSkin, LevelUpSkin } from '#types';
import { TEXT } from '#texts';

/** A window that plays its tween group `play` and then closes. Opened again, it starts anew. */
export class WndBannerBase<S extends { play: TweenGroup }> extends WndBase<S> {
    override OnInit(): void {
        super.OnInit();
        this.listen(this.curSkin!.play, Event.COMPLETE, () => this.SimpleClose());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.PlayTweenG(this.curSkin?.play);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        ui.StopTweenG(this.curSkin?.play);
    }
}

/** Announces a fight, which begins when it has closed. Gains of the last fight wait as long. */
export class WndFightBanner<S extends { play: TweenGroup }> extends WndBannerBase<S> {
    override OnInit(): void {
        super.OnInit();
        this.holdGains();
    }
}

/** Announces which of several fights begins. */
abstract class WndCountBanner extends WndFightBanner<BattleBannerSkin> {
    protected count = 1;
    protected abstract get title(): string;

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.title, this.title);
    }
}

export class WndWaveBanner extends WndCountBanner {
    static get Ins(): WndWaveBanner {
        return Ins(WndWaveBanner);
    }
    static wnd = { id: WND.waveBanner, skin: 'BattleBannerSkin', ...battleScreenWindow };

    openFor(wave: number): void {
        this.count = wave;
        UIMgr.Ins.OpenWindow(WND.waveBanner);
    }

    protected get title(): string {
        return ui.text(TEXT.wave, this.count);
    }
}

export class WndSeriesBanner extends WndCountBanner {
    static get Ins(): WndSeriesBanner {
        return Ins(WndSeriesBanner);
    }
    static wnd = { id: WND.seriesBanner, skin: 'BattleBannerSkin', ...battleScreenWindow };

    openFor(battle: number): void {
        this.count = battle;
        UIMgr.Ins.OpenWindow(WND.seriesBanner);
    }

    protected get title(): string {
        return ui.text(TEXT.round, this.count);
    }
}

export class WndRageBanner extends WndBannerBase<BattleBannerSkin> {
    static get Ins(): WndRageBanner {
        return Ins(WndRageBanner);
    }
    static wnd = { id: WND.rageBanner, skin: 'BattleBannerSkin', ...battleScreenWindow };

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetImg(this.curSkin?.band, 'band_red_png');
        ui.SetImg(this.curSkin?.sign, 'banner_rage_png');
        ui.SetStr(this.curSkin?.title, TEXT.enemyRages);
    }
}

export class WndLevelUp extends WndBannerBase<LevelUpSkin> {
    static get Ins(): WndLevelUp {
        return Ins(WndLevelUp);
    }
    static wnd = { id: WND.levelUp, skin: 'LevelUpSkin', stays: true, adapter: SIZE_RULE.stage };

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.level, ownAttr(ATTR.level));
    }
}
