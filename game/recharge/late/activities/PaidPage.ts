import type { Panel } from '#engine';
import { BsnsSerInfoMgr, CfgOpFunc, checkBagRoom, JUMP, ui, WND, type BsnsSerInfoItem } from '#game';
import { showPageButton, WndActivityPage, type EventStep, type PageButton } from '#late';
import type { PaidPageSkin } from '#types';
import { TEXT } from '#texts';

export const stepsOf = (type: number): readonly BsnsSerInfoItem[] => BsnsSerInfoMgr.Ins.GetInfo(type)?.vecItem ?? [];

export const toRecharge = (): void => void CfgOpFunc(JUMP.recharge);

/** Claims the steps of an activity that are due, each by itself. */
export function claimSteps(type: number): void {
    for (const step of stepsOf(type).filter(it => it.canGet)) {
        if (!checkBagRoom()) return;
        BsnsSerInfoMgr.Ins.AskGetAward(step);
    }
}

/** The button of a single award: it claims, leads to the recharge, or is gone once the award is claimed. */
export function awardButton(canGet: boolean, hasGet: boolean, claim: () => unknown, otherwise?: PageButton): PageButton | null {
    if (hasGet) return null;
    if (canGet) return { text: ui.text(TEXT.claimStepAward), isLit: true, tap: () => checkBagRoom() && claim() };
    return otherwise ?? { text: ui.text(TEXT.goRecharge), tap: toRecharge };
}

export const stepButton = (step: BsnsSerInfoItem, otherwise?: PageButton): PageButton | null =>
    awardButton(step.canGet, step.hasGet, () => BsnsSerInfoMgr.Ins.AskGetAward(step), otherwise);

/** What a step that isn't reached yet leads to. */
export const RECHARGE_STEP: Partial<EventStep> = { go: toRecharge };

/**
 * The steps of an activity over one large button, which buys or claims them together. As a window of its own it takes the skin
 * `PaidWindowSkin`, inside a hub `PaidPageSkin`.
 */
export abstract class WndPaidPage extends WndActivityPage<PaidPageSkin & { frame?: Panel }> {
    protected abstract readonly titleText: number;
    /** Title and text of the rules; none hides their button. */
    protected readonly ruleTexts: readonly [title: number, text: number] | null = null;
    /** Without a button the list takes its place. */
    protected button(): PageButton | null {
        return null;
    }
    protected buttonNote(): string {
        return '';
    }

    protected override get title(): string {
        return ui.text(this.titleText);
    }
    protected override get head(): string {
        return 'event_recharge_png';
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('invest', () => this.button()?.tap(), this, 500);
        this.AddEvtObj(this.page.gl, () => this.ruleTexts && ui.openFor(WND.rules, ...this.ruleTexts));
        ui.showInLayout(this.page.gl, !!this.ruleTexts);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            button = this.button();
        if (!skin) return;
        ui.showInLayout(skin.foot, !!button);
        ui.SetTextFlow(skin.foot_txt, this.buttonNote());
        showPageButton(skin.invest, skin.invest_flag, button);
    }
}
