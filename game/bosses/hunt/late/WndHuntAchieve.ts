import { Ins, Observer } from '#core';
import {
    AchieveMgr,
    BaseItemRenderer,
    claimGoal,
    EVT_ACHIEVE_PROGRESS,
    FLAG,
    Flag,
    GOAL,
    GOAL_CATEGORY,
    HUNT_DOT,
    ITEM,
    MainCommon,
    s_achieve,
    type s_achieve_item,
    ui,
    VQAchObserver,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import { HuntBossMgr } from '#late';
import type { HuntGoalRowSkin, HuntGoalsSkin } from '#types';
import { TEXT } from '#texts';

const TAP_MS = 500;

/** The player's own goals in the hunt. */
export class WndHuntAchieve extends WndBase<HuntGoalsSkin> {
    static get Ins(): WndHuntAchieve {
        return Ins(WndHuntAchieve);
    }
    static wnd = { id: WND.huntAchievements, skin: 'HuntGoalsSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list2, [], HuntAchieveTbl);
        this.AddEvt('sl', () => HuntBossMgr.Ins.openHall());
        this.AddClickCTEvt('one_award', this.getAllReward, this, TAP_MS);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.updList);
        this.listen(VQAchObserver, GOAL.huntPoints, this.updList);
        this.listen(VQAttrObserver, ITEM.huntScore, this.OnUpdateUI);
        this.bindDot(this.curSkin?.sl_flag, FLAG.huntBoss, () => Flag.Get(FLAG.huntBoss, HUNT_DOT.fight));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.score, VQComAttrMgr.Ins.QueryAmount(ITEM.huntScore));
        this.updList();
    }

    private updList(): void {
        const rows = s_achieve.Ins.QueryTypeAchss(GOAL_CATEGORY.hunt, GOAL.huntPoints).toSorted(s_achieve.Ins.sortAAByState);
        ui.SetListData(this.curSkin?.list2, s_achieve.Ins.views(rows));
        const canClaim = AchieveMgr.Ins.CanGetAny(GOAL_CATEGORY.hunt, GOAL.huntPoints);
        ui.ShowCtrl(this.curSkin?.award_flag, canClaim);
        ui.toggleAbleShow(this.curSkin?.one_award, canClaim, TEXT.noGoalAwardToClaim);
    }

    /** Claims what is reached, up to the first goal that isn't. */
    private getAllReward(): void {
        for (const goal of s_achieve.Ins.QuerySubList(GOAL_CATEGORY.hunt, GOAL.huntPoints)) {
            if (goal.IsDone()) continue;
            if (!claimGoal(goal, { inOrder: false, bag: false })) return;
        }
    }
}

class HuntAchieveTbl extends BaseItemRenderer<HuntGoalRowSkin, s_achieve_item> {
    static skin = 'HuntGoalRowSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.btn_yes, () => claimGoal(this.data));
    }

    override OnDataChg(): void {
        const { parts, data: goal } = this,
            canGet = goal.CanGet(),
            isDone = goal.IsDone();
        const reached = AchieveMgr.Ins.GetTotalVal(GOAL.huntPoints);
        ui.SetStr(parts.item_name2, goal.DescInfoID, reached, goal.GoalVal);
        ui.ShowCtrl(parts.yes_flag, canGet);
        ui.ShowCtrl(parts.award_g, !isDone);
        ui.ShowCtrl(parts.finish, isDone);
        ui.SetEnable(parts.btn_yes, canGet);
        ui.SetBtnText(
            parts.btn_yes,
            ui.text(isDone ? TEXT.alreadyClaimed : canGet ? TEXT.claimAchievementAward : goal.GoId ? TEXT.goToTask : TEXT.goalNotReached),
        );
        MainCommon.showGiftWithEffects(goal.GiftArr, parts, 'item');
    }
}
