import { Ins, Observer } from '#core';
import {
    canChangeJob,
    EVT_ACHIEVE_PROGRESS,
    EVT_JOB_TRANSFER,
    EVT_JOB_TRANSFERRED,
    FLAG,
    isConditionMet,
    JOB_STAGE,
    MainCommon,
    MsgVX2,
    nextJobStage,
    ownJobStage,
    PAPER_COLOR,
    partN,
    showStageSkills,
    ui,
    WND,
    WndBase,
} from '#game';
import type { JobChangeSkin } from '#types';

const OPEN = 0x4f4f4f;

/** The next stage of the job: what it asks for and what it brings. */
export class WndJobChange extends WndBase<JobChangeSkin> {
    static get Ins(): WndJobChange {
        return Ins(WndJobChange);
    }
    static wnd = { id: WND.jobTransfer, skin: 'JobChangeSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('change', this.ChangeJob);
        this.AddEvt('bt_jl', () => ui.openFor(WND.jobTransferGift));
        this.AddEvt('zjyl', () => ui.openFor(WND.jobTransferPreview));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_JOB_TRANSFER, this.updSkillShow);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.updSkillShow);
        this.listen(Observer, EVT_JOB_TRANSFERRED, this.onTransferred);
        this.bindDot(this.curSkin?.change_red, FLAG.jobTransfer);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        MainCommon.updRolePartBase(this.curSkin?.heroModel, false, false);
        this.updSkillShow();
    }

    ChangeJob(): void {
        if (canChangeJob(true)) MsgVX2.JobTransferReq().send();
    }

    private onTransferred(): void {
        if (ownJobStage().skills.length) ui.openFor(WND.jobTransferSkills);
        ui.openFor(WND.jobTransferResult);
    }

    private updSkillShow(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const now = ownJobStage(),
            next = nextJobStage(),
            isLast = now.stage >= JOB_STAGE.last;
        ui.SetText(skin.now, now.name);
        ui.SetImg(skin.now_emblem, now.emblem);
        ui.SetText(skin.skillname, next.name);
        ui.SetImg(skin.next_emblem, next.emblem);
        ui.ShowCtrl(skin.skillname_g, !isLast);
        ui.ShowCtrl(skin.change, !isLast);
        ui.toggleAbleShow(skin.change, canChangeJob());
        ui.ShowCtrl(skin.finish1, isLast);
        ui.ShowCtrl(skin.bt_jl, !isLast);
        showStageSkills(skin, next.skills, true);
        MainCommon.ShowGiftAuto(next.gift, skin, 'item_', '', 0);
        for (let n = 1, line; (line = partN(skin, 'achieve', n)); n++) {
            const goal = next.conditions?.[n - 1];
            ui.showInLayout(line, !!goal);
            if (!goal) continue;
            ui.SetTextByFlag(line.achieve_txt, ui.text(goal.DescInfoID), isConditionMet(goal), PAPER_COLOR.green, OPEN);
            ui.ShowCtrl(line.finish, isConditionMet(goal));
        }
    }
}
