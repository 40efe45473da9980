import { Ins, Observer } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    canJump,
    CfgOpFunc,
    EVT_ACHIEVE_PROGRESS,
    EVT_TASK_REWARDED,
    isTopRank,
    MainCommon,
    MsgML,
    PAPER_COLOR,
    s_achieve_op,
    roleRank,
    s_user_rank,
    TASK_TYPE,
    TaskMgr,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    type s_achieve_item,
} from '#game';
import type { LeadingRoleAdvancedTblSkin, RoleRankUpSkin } from '#types';
import { TEXT } from '#texts';

const rankTask = () => TaskMgr.Ins.GetTaskData(TASK_TYPE.roleRank);

/** The task whose reward is the next rank, and with it a higher level cap. */
export class WndRoleRankUp extends WndBase<RoleRankUpSkin> {
    static get Ins(): WndRoleRankUp {
        return Ins(WndRoleRankUp);
    }
    static wnd = { id: WND.roleRankUp, skin: 'RoleRankUpSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('advance', this.OnRankUp);
        ui.InitList(this.curSkin?.list, [], RoleRankReqTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.roleRank, this.OnUpdateUI);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.showRank);
        this.listen(Observer, EVT_TASK_REWARDED, this.showRank);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        MainCommon.SetRoleBg(this.curSkin?.body, VQComAttrMgr.Ins.Query(ATTR.look, 0));
        MainCommon.updRolePartBase(this.curSkin?.heroModel, false, false);
        this.showRank();
    }

    private showRank(): void {
        const skin = this.curSkin,
            capOf = (rank: number) => s_user_rank.Ins.Query(rank)?.lev_limit ?? '';
        ui.SetText(skin?.bef_lev, capOf(roleRank()));
        ui.SetText(skin?.fur_lev, capOf(roleRank() + 1));
        for (const part of [skin?.fur_lev, skin?.symbol, skin?.advance]) ui.showInLayout(part, !isTopRank());
        ui.ShowCtrl(skin?.top_rank, isTopRank());
        ui.SetListData(skin?.list, isTopRank() ? [] : (rankTask()?.GetAchArr() ?? []));
        ui.toggleAbleShow(skin?.advance, !!rankTask()?.IsAllDone());
    }

    private OnRankUp(): void {
        const task = rankTask();
        if (isTopRank()) ui.refuse(TEXT.raiseLimitReached);
        else if (!task) ui.refuse(TEXT.noPromotionTask);
        else if (!task.IsAllDone()) ui.refuse(TEXT.promotionConditionNotMet);
        else MsgML.createGetTaskReward(TASK_TYPE.roleRank).send();
    }
}

/** One condition of the rank task. */
export class RoleRankReqTbl extends BaseItemRenderer<LeadingRoleAdvancedTblSkin, s_achieve_item> {
    static skin = 'leading_role_advanced_tblSkin';

    private get jump(): number {
        return s_achieve_op.Ins.Query(this.data.AchieveType);
    }

    override OnCreateTbl(): void {
        this.AddEvt('go', () => {
            const { jump } = this;
            WndRoleRankUp.Ins.SimpleClose();
            CfgOpFunc(jump);
        });
    }

    override OnDataChg(): void {
        const { task_title, process, go } = this.parts,
            isMet = this.data.CanGet() || this.data.IsDone();
        ui.SetStr(task_title, this.data.DescInfoID);
        ui.SetTextByFlag(process, this.data.FormatPrg(), isMet, PAPER_COLOR.green, PAPER_COLOR.red);
        ui.ShowCtrl(go, canJump(this.jump));
        ui.SetEnable(go, !isMet);
    }
}
