import { Ins, SIZE_RULE } from '#core';
import { partN, ui, UIGuideEffect, WND, WndBase } from '#game';
import type { GameIntroSkin } from '#types';

enum STEP {
    firstPage = 1,
    firstWait,
    secondPage,
    secondWait,
    invitation,
}

const PICTURES = 6;
const WAIT_SECONDS = 5;

/** Two pages that tell how the story begins. The login ends when it closes. */
export class WndGameStartShow extends WndBase<GameIntroSkin> {
    static get Ins(): WndGameStartShow {
        return Ins(WndGameStartShow);
    }
    static wnd = { id: WND.gameIntro, skin: 'GameIntroSkin', adapter: SIZE_RULE.stage };

    private curStep = STEP.firstPage;
    private cdCount = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const page of ['page1', 'page2'] as const) this.AddEvt(page, this.nextStep, this, 'complete');
        this.AddEvt('goNext', () => this.curStep === STEP.invitation && this.SimpleClose());
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin!;
        for (let n = 1; n <= PICTURES; n++) ui.SetAlpha(partN(skin, 'image', n), 0);
        this.curStep = STEP.firstPage;
        this.cdCount = 0;
        this.showStep();
        ui.PlayTweenG(skin.page1);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        for (const page of [this.curSkin?.page1, this.curSkin?.page2]) ui.StopTweenG(page);
    }

    private nextStep(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const step = ++this.curStep;
        this.stopListening();
        if (step === STEP.secondPage) ui.PlayTweenG(skin.page2);
        else if (step === STEP.invitation) {
            skin.AddEffectFront('effect1', 'yindao2');
            UIGuideEffect.addHand(skin.effect2);
        } else {
            this.cdCount = WAIT_SECONDS;
            this.every(1000, this.countDown);
        }
        this.showStep();
    }

    private countDown(): void {
        if (--this.cdCount) this.showStep();
        else this.nextStep();
    }

    private showStep(): void {
        const { curSkin: skin, curStep: step, cdCount: left } = this;
        ui.ShowCtrl(skin?.group1, step < STEP.secondPage);
        ui.ShowCtrl(skin?.group2, step >= STEP.secondPage);
        for (const part of [skin?.goNext, skin?.goEffG]) ui.ShowCtrl(part, step === STEP.invitation);
        ui.SetText(skin?.nextTips, left ? `${step === STEP.firstWait ? '下一页' : '倒计时'} (${left}s)` : '');
    }
}
