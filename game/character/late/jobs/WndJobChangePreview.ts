import { Ins, Observer } from '#core';
import {
    ATTR,
    EVT_JOB_TRANSFER,
    GetJobByLookID,
    GodMerMgr,
    JOB_STAGE,
    MainCommon,
    ownAttr,
    ownJobStage,
    partN,
    showStageSkills,
    ui,
    WND,
    WndBase,
} from '#game';
import type { JobPreviewSkin } from '#types';

/** All stages of the job, to browse. */
export class WndJobChangePreview extends WndBase<JobPreviewSkin> {
    static get Ins(): WndJobChangePreview {
        return Ins(WndJobChangePreview);
    }
    static wnd = { id: WND.jobTransferPreview, skin: 'JobPreviewSkin', need_black: true };

    private curQua: number = JOB_STAGE.first;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('yl_2', () => {
            this.curQua = ui.GetSelectionVal(this.curSkin?.yl_2);
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_JOB_TRANSFER, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        for (let stage: number = JOB_STAGE.first; stage <= JOB_STAGE.last; stage++) {
            const button = partN(skin, 'yl_', stage),
                { name } = ownJobStage(stage);
            ui.SetBtnText(button, name);
            ui.showInLayout(button?.dq, stage === GodMerMgr.Ins.GetJobSkillQua());
        }
        const { rcFlag, sex } = GetJobByLookID(ownAttr(ATTR.look)),
            { emblem, skills, gift } = ownJobStage(this.curQua);
        ui.SetSelectionVal(skin.yl_2, this.curQua);
        ui.SetImg(skin.roleShowed, `race${rcFlag}_${sex}_png`);
        ui.SetImg(skin.emblem, emblem);
        showStageSkills(skin, skills, false);
        ui.ShowCtrl(skin.reward_G, gift.length > 0);
        MainCommon.ShowGiftAuto(gift, skin, 'jl_item', '', 0);
    }
}
