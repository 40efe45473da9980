import { clearTimeout, Event, setTimeout, Timer } from '#engine';
import { EFFECT_POS, Ins, Observer, SIZE_RULE, UIMgr, UIEffect } from '#core';
import {
    DEPTH,
    ENABLE_GMRECRUIT_SHOW_SKIP,
    EVT_RECRUIT_SHOW_CLOSED,
    EVT_RECRUIT_SHOW_SKIPPED,
    GM_RECRUIT_SHOW_DELAY,
    MainCommon,
    s_card,
    s_card_sound,
    SoundMgr,
    ui,
    VQUserCardInfoMgr,
    WND,
    WndBase,
} from '#game';
import { showBornSkills, showLargeBody } from '#late';
import type { RecruitLeadInSkin, RecruitShowSkin } from '#types';
import { TEXT } from '#texts';

/** In front of the award window and of the tips that may have opened a card's box. */
const FULL_SCREEN = { zVal: DEPTH.prompt, adapter: SIZE_RULE.stage };
const TICK_MS = 500;

/** Presents a god mercenary that was won. */
export class WndGMRecruitShow extends WndBase<RecruitShowSkin> {
    static get Ins(): WndGMRecruitShow {
        return Ins(WndGMRecruitShow);
    }
    static wnd = { id: WND.recruitShow, skin: 'RecruitShowSkin', ...FULL_SCREEN };

    private typeId = 0;
    private skipsAll = false;
    /** Until then it can be skipped, but not closed. */
    private isFinished = false;
    private pendingSteps: number[] = [];
    private readonly closeTimer = new Timer(TICK_MS, GM_RECRUIT_SHOW_DELAY.at(-1)! / TICK_MS);

    openFor(typeId: number, skipAll = false): void {
        this.typeId = typeId;
        this.skipsAll = skipAll;
        UIMgr.Ins.CheckOpen(WND.recruitShow);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('a', () => (this.isFinished = true), this, Event.COMPLETE);
        this.AddEvt('tg', () => {
            this.skipsAll = this.isFinished = true;
            this.SimpleClose();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
        this.listen(this.closeTimer, Timer.TICK, this.showTimeLeft);
        this.listen(this.closeTimer, Timer.COMPLETE, this.SimpleClose);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            card = s_card.Ins.Query(this.typeId);
        if (!skin) return;
        if (!card) return super.SimpleClose();
        this.stop();
        this.isFinished = false;
        this.showTimeLeft();
        const isNew = !VQUserCardInfoMgr.Ins.getActCardData()[card.id],
            steps = [this.showBody, this.playFirstEffect, this.playLastEffect];
        this.pendingSteps = steps.map((step, i) => setTimeout(step, this, GM_RECRUIT_SHOW_DELAY[i]));
        UIEffect.AddEffectFront(skin.rays, 'rays');
        ui.PlayTweenG(skin.a);
        if (isNew) ui.PlayTweenG(skin.b, true);
        ui.ShowCtrl(skin.new, isNew);
        ui.SetTextByQua(skin.labelDisplay, card.name, card.quality);
        ui.SetImg(skin.ssr, `vxwd512_${card.quality}_png`);
        ui.SetText(skin.over_txt, s_card_sound.Ins.Query(card.id)?.speak_txt ?? '');
        ui.SetImg(skin.element_user, MainCommon.GetGMEleImg(card.init_ele_type));
        MainCommon.setPositionImg(skin.position, card.id);
        showBornSkills(skin.skills, card);
    }

    override SimpleClose(): void {
        if (this.isFinished) return super.SimpleClose();
        if (!ENABLE_GMRECRUIT_SHOW_SKIP) return;
        this.stop();
        this.isFinished = true;
        this.curSkin?.a.play(GM_RECRUIT_SHOW_DELAY.at(-1));
        this.showBody();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.stop();
    }

    override OnClosed(): void {
        super.OnClosed();
        VQUserCardInfoMgr.Ins.addActCardData(this.typeId);
        Observer.dispatchEvent(this.skipsAll ? EVT_RECRUIT_SHOW_SKIPPED : EVT_RECRUIT_SHOW_CLOSED);
    }

    override OnUnseen(): void {
        this.OnClosed();
    }

    private stop(): void {
        const skin = this.curSkin;
        for (const step of this.pendingSteps.splice(0)) clearTimeout(step);
        this.closeTimer.reset();
        for (const part of [skin?.ani, skin?.ani2, skin?.body, skin?.rays]) UIEffect.DelSeqAni(part);
        ui.StopTweenG(skin?.a);
        ui.StopTweenG(skin?.b);
    }

    private showBody(): void {
        if (!this.curSkin) return;
        showLargeBody(this.curSkin.body, this.typeId);
        MainCommon.playGMSpeak(this.typeId);
        this.closeTimer.start();
    }

    private playFirstEffect(): void {
        UIEffect.AddEffectFront(this.curSkin?.ani2, 'ui_zhaomu', EFFECT_POS.center, 1);
    }

    private playLastEffect(): void {
        UIEffect.AddEffectFront(this.curSkin?.ani, 'ui_zhaomu2', EFFECT_POS.center, 1);
        SoundMgr.Ins.playEffect('choukashan_mp3');
    }

    private showTimeLeft(): void {
        const { repeatCount, currentCount } = this.closeTimer;
        ui.SetStr(this.curSkin?.auto_time, TEXT.closesItselfInSeconds, Math.round(((repeatCount - currentCount) * TICK_MS) / 1000));
    }
}

/** The hostess calls a card, before the first show of a draw. */
export class WndGMRecruitShowPre extends WndBase<RecruitLeadInSkin> {
    static get Ins(): WndGMRecruitShowPre {
        return Ins(WndGMRecruitShowPre);
    }
    static wnd = { id: WND.recruitLeadIn, skin: 'RecruitLeadInSkin', ...FULL_SCREEN };

    private onEnd?: () => void;
    private isSkipped = false;

    openFor(onEnd?: () => void, skip = false): void {
        this.onEnd = onEnd;
        this.isSkipped = skip;
        UIMgr.Ins.OpenWindow(WND.recruitLeadIn);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('a', this.SimpleClose, this, Event.COMPLETE);
        this.AddEvt('tg', () => {
            this.isSkipped = true;
            this.SimpleClose();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
        UIEffect.AddModel(this.curSkin?.effect1, 'laobanniang', 'd_show');
        ui.PlayTweenG(this.curSkin?.a);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        ui.StopTweenG(this.curSkin?.a);
    }

    override OnClosed(): void {
        super.OnClosed();
        const { onEnd } = this;
        this.onEnd = undefined;
        if (this.isSkipped) Observer.dispatchEvent(EVT_RECRUIT_SHOW_SKIPPED);
        else onEnd?.();
    }

    override OnUnseen(): void {
        this.OnClosed();
    }
}
