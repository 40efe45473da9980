import type { Button } from '#engine';
import { EFFECT_POS, Ins, Observer } from '#core';
import { EVT_JOB_TRANSFER, MainCommon, ownJobStage, showStageSkills, ui, WND, WndBaseAutoClose } from '#game';
import type { JobSkillsGainedSkin, JobSuccessSkin } from '#types';
import { TEXT } from '#texts';

/** A result of the transfer, whose button counts down. */
class TransferResult<S extends { time: Button }> extends WndBaseAutoClose<S> {
    /** The new stage may come after the answer. */
    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_JOB_TRANSFER, this.OnUpdateUI);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.curSkin?.time, this.SimpleClose);
    }

    override onCloseTimer(elapsed: number, total: number): void {
        ui.SetBtnText(this.curSkin?.time, ui.text(TEXT.transferResultClosesIn, (total - elapsed) / 1000));
    }
}

/** The hero at his new stage, with its gift. */
export class WndJobChangeSuccess extends TransferResult<JobSuccessSkin> {
    static get Ins(): WndJobChangeSuccess {
        return Ins(WndJobChangeSuccess);
    }
    static wnd = { id: WND.jobTransferResult, skin: 'JobSuccessSkin', need_black: true };

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { name, emblem, gift } = ownJobStage();
        MainCommon.updRolePartBase(skin?.body, false, false);
        skin?.AddEffectFront('rays', 'rays');
        skin?.AddEffectFront('moment', 'new_look', EFFECT_POS.center, 1);
        ui.SetText(skin?.job, name);
        ui.SetImg(skin?.emblem, emblem);
        MainCommon.ShowGiftAuto(gift, skin, 'item');
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        // The new skills lay behind this window: they get their own time.
        if (WndJobChangeSkill.Ins.IsSkinShow()) WndJobChangeSkill.Ins.restartCountdown();
    }
}

/** The skills that the transfer has unlocked. */
export class WndJobChangeSkill extends TransferResult<JobSkillsGainedSkin> {
    static get Ins(): WndJobChangeSkill {
        return Ins(WndJobChangeSkill);
    }
    static wnd = { id: WND.jobTransferSkills, skin: 'JobSkillsGainedSkin', need_black: true };

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { emblem, skills } = ownJobStage();
        ui.SetImg(this.curSkin?.emblem, emblem);
        showStageSkills(this.curSkin, skills, false);
    }

    override onCloseTimerComplete(): void {
        if (!WndJobChangeSuccess.Ins.IsSkinShow()) super.onCloseTimerComplete();
    }
}
