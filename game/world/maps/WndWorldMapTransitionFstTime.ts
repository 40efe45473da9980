import { EFFECT_POS, Ins, Observer, SIZE_RULE, UIEffect } from '#core';
import {
    DEPTH,
    EVT_MAP_TRANSITION_HIDDEN,
    NEW_PLAYER_LOADING_CFG,
    NEW_PLAYER_LOADING_TIPS,
    ui,
    VQTimerMgr,
    WND,
    WndWorldMapTransitionBase,
} from '#game';
import type { FirstTransitionSkin } from '#types';

const PERCENT = 100;

/** A new player's transition, which waits for the rest of the game and shows tips meanwhile. */
export class WndWorldMapTransitionFstTime extends WndWorldMapTransitionBase<FirstTransitionSkin> {
    static override get Ins(): WndWorldMapTransitionFstTime {
        return Ins(WndWorldMapTransitionFstTime);
    }
    static override wnd = {
        id: WND.firstMapTransition,
        skin: 'FirstTransitionSkin',
        zVal: DEPTH.transition,
        stays: true,
        adapter: SIZE_RULE.stage,
    };

    protected override enableAni = false;
    curPageIndex = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('prev', () => this.showPage(this.curPageIndex - 1));
        this.AddEvt('next', this.nextPage);
        this.AddRbtEvt('page1', () => this.showPage(ui.GetSelectionVal(this.curSkin?.page1) - 1));
    }

    override OnInit(): void {
        super.OnInit();
        UIEffect.DelSeqAni(this.curSkin?.runner);
        UIEffect.AddEffectFront(this.curSkin?.runner, 'pig_run', EFFECT_POS.bottom);
        this.every(NEW_PLAYER_LOADING_CFG.auto_play_delay, this.nextPage);
        this.showPage(0);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        Observer.dispatchEvent(EVT_MAP_TRANSITION_HIDDEN);
    }

    protected override showProgress(progress: number): void {
        const skin = this.curSkin,
            percent = Math.floor(progress * PERCENT);
        if (!skin) return;
        ui.SetPrgCustomText(skin.bar, percent, PERCENT, `${percent}%`);
        skin.runner.x = skin.bar.x + skin.bar.width * progress;
    }

    private nextPage(): void {
        this.showPage(this.curPageIndex + 1);
    }

    /** The pages wrap around. */
    private showPage(index: number): void {
        const skin = this.curSkin,
            count = NEW_PLAYER_LOADING_TIPS.length;
        if (!skin) return;
        this.curPageIndex = (index + count) % count;
        const { strid, img, scale, offX, offY } = NEW_PLAYER_LOADING_TIPS[this.curPageIndex];
        ui.SetStr(skin.tip, strid);
        ui.SetImg(skin.picture, img);
        skin.picture.scaleX = scale;
        skin.picture.scaleY = scale;
        skin.picture.x = offX;
        skin.picture.y = offY;
        ui.SetSelectionVal(skin.page1, this.curPageIndex + 1);
        VQTimerMgr.Ins.Reset(this.nextPage, this);
    }
}
