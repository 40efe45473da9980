import { Ins, Observer, UIMgr } from '#core';
import { ACT_TYPE, claimGoal, EVT_ACHIEVE_PROGRESS, s_achieve, SendaiMgr, ui, WND, WndBase, type s_achieve_item } from '#game';
import { GoalTbl, SendaiTowerMgr } from '#late';
import type { EliteRewardSkin } from '#types';
import { TEXT } from '#texts';

/** An expedition counts five floors as one stage. */
const FLOORS_PER_STAGE = 5;

/** The gifts for floors that were passed, of any tower. */
export abstract class WndGodTrialGiftBase extends WndBase<EliteRewardSkin> {
    protected actType: number = ACT_TYPE.godTrial;

    OpenFor(type: number = ACT_TYPE.godTrial): void {
        this.actType = type;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.reward_list, [], GodTrialGiftBaseTbl);
        this.AddClickCTEvt('btn_get', this.claimAll, this, 500);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.OnUpdateUI);
    }

    protected get goals(): s_achieve_item[] {
        return SendaiTowerMgr.Ins.GetNextGift(this.actType).map(id => s_achieve.Ins.Query(id)!);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const rows = this.goals.map(goal => goal.rdata).sort(s_achieve.Ins.sortByState);
        ui.SetListData(
            this.curSkin?.reward_list,
            rows.map(row => s_achieve.Ins.CacheNew(row)!),
        );
        ui.toggleAbleShow(this.curSkin?.btn_get, SendaiTowerMgr.Ins.isCanGet(this.actType), TEXT.noGoalAwardToClaim);
    }

    /** Claims one goal after the other, as far as the bag has room. */
    private claimAll(): void {
        if (!SendaiTowerMgr.Ins.isCanGet(this.actType)) return void ui.refuse(TEXT.noGoalAwardToClaim);
        for (const goal of this.goals) if (!goal.IsDone() && !claimGoal(goal, { inOrder: false })) return;
    }
}

/** The gifts of the main tower and of the expedition. */
export class WndGodTrialGift extends WndGodTrialGiftBase {
    static get Ins(): WndGodTrialGift {
        return Ins(WndGodTrialGift);
    }
    static wnd = { id: WND.floorGifts, skin: 'EliteRewardSkin', need_black: true };
}

/** The gifts of the element towers, which are claimed one by one. */
export class WndGodTrialGift2 extends WndGodTrialGiftBase {
    static get Ins(): WndGodTrialGift2 {
        return Ins(WndGodTrialGift2);
    }
    static wnd = { id: WND.elementTowerGifts, skin: 'EliteRewardSkin', need_black: true };

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.ShowCtrl(this.curSkin?.btn_get, false);
    }
}

class GodTrialGiftBaseTbl extends GoalTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        const { parts, goal } = this,
            type = Math.floor(goal.GoalVal / 100000),
            begin = SendaiMgr.Ins.getBeginId(type),
            isStage = type === ACT_TYPE.expedition,
            floor = goal.GoalVal - begin,
            passed = isStage ? Math.max(0, goal.NewFormatPrg() - begin) : SendaiMgr.Ins.floorsPassed(type),
            [whole, part] = [floor, Math.min(floor, passed)].map(it => (isStage ? Math.floor(it / FLOORS_PER_STAGE) : it));
        ui.SetStr(parts.title, isStage ? TEXT.expeditionStageReached : TEXT.goalPassFloor, whole, part, whole);
        ui.ShowCtrl(parts.progress, false);
    }
}
