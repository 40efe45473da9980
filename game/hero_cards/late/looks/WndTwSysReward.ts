import { Ins, Observer, UIMgr } from '#core';
import {
    AchieveMgr,
    CfgOpFunc,
    EVT_ACHIEVE_GOT,
    EVT_ACHIEVE_PROGRESS,
    GOAL_CATEGORY,
    lineName,
    MainCommon,
    s_achieve,
    s_achieve_op,
    s_card,
    ui,
    WND,
    WndBase,
} from '#game';
import { GoalTbl, WndTwelveSysBase } from '#late';
import type { GrowthRewardSkin } from '#types';
import { TEXT } from '#texts';

const ROWS = 5;

/** The next rewards for the ranks of a growth line. */
export class WndTwSysReward extends WndBase<GrowthRewardSkin> {
    static get Ins(): WndTwSysReward {
        return Ins(WndTwSysReward);
    }
    static wnd = { id: WND.growthRankRewards, skin: 'GrowthRewardSkin', need_black: true };

    private htype = 0;

    private get SubAch(): number {
        return s_achieve.Ins.trans2Ach(this.htype, true);
    }

    OpenFor(mainType: number): void {
        this.htype = mainType;
        UIMgr.Ins.OpenWindow(WND.growthRankRewards);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.award_list, [], ContentTbl);
        this.AddEvt('go', () => {
            this.SimpleClose();
            // The page below may be that of the line already, and a jump would take it out of its frame.
            if (!UIMgr.Ins.IsWndVisible(WND.growthLine) || WndTwelveSysBase.Ins.heroType !== this.htype)
                CfgOpFunc(s_achieve_op.Ins.Query(this.SubAch));
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_ACHIEVE_GOT]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const open = s_achieve.Ins.QuerySubList(GOAL_CATEGORY.ranks, this.SubAch).filter(goal => !goal.IsDone());
        ui.SetStr(
            this.curSkin?.desc,
            TEXT.lookKindRankNow,
            lineName(this.htype),
            s_card.Ins.GetRankDesc(this.htype, AchieveMgr.Ins.GetTotalVal(this.SubAch)),
        );
        ui.SetListData(this.curSkin?.award_list, open.slice(0, ROWS));
        ui.ShowCtrl(this.curSkin?.none, !open.length);
    }
}

class ContentTbl extends GoalTbl {
    protected override onGet(): void {
        if (MainCommon.CheckOpen(MainCommon.GetHeroTypeOpenLev(s_achieve.Ins.trans2Ach(this.goal.AchieveType, false)))) super.onGet();
    }
}
