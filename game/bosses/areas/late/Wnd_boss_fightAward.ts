import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    AchieveMgr,
    EVT_ACHIEVE_GOT,
    GOAL,
    GOAL_CATEGORY,
    MainCommon,
    MsgAchieve2,
    MsgCard2,
    RANK_TYPE,
    s_achieve,
    ui,
    VQActivityMapMgr,
    WND,
    WndBase,
    type s_achieve_item,
} from '#game';
import type { BossWinAwardsSkin } from '#types';
import { TEXT } from '#texts';

/** Hands out what the number of beaten bosses has earned, one award after the other. */
export class Wnd_boss_fightAward extends WndBase<BossWinAwardsSkin> {
    static get Ins(): Wnd_boss_fightAward {
        return Ins(Wnd_boss_fightAward);
    }
    static wnd = { id: WND.bossWinAwards, skin: 'BossWinAwardsSkin', need_black: true, noEntrance: true };

    private get goals(): readonly s_achieve_item[] {
        return s_achieve.Ins.QuerySubList(GOAL_CATEGORY.bosses, GOAL.bossWins);
    }

    /** The first award that can be claimed. */
    private get award(): s_achieve_item | undefined {
        return this.goals.find(it => AchieveMgr.Ins.CanGet(GOAL.bossWins, it.GoalVal));
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('get', () => {
            const { award } = this;
            if (award) MsgAchieve2.CreateGet(award.AchieveType, award.GoalVal).send();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_GOT, this.onClaimed);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { award } = this,
            // If no award can be claimed, the next goal is shown.
            shown = award ?? this.goals.find(it => !it.IsDone());
        ui.SetText(
            this.curSkin?.map_name,
            shown ? ui.text(shown.DescInfoID, shown.GoalVal, shown.GoalVal) : ui.text(TEXT.noGoalAwardToClaim),
        );
        MainCommon.ShowGiftAuto(shown?.GiftArr, this.curSkin, 'item', '', 0);
        ui.toggleAbleShow(this.curSkin?.get, !!award, TEXT.noGoalAwardToClaim);
    }

    private onClaimed(): void {
        if (this.award) return this.OnUpdateUI();
        MsgCard2.CreateQueryRankInfo(RANK_TYPE.stages).send();
        this.SimpleClose();
        if (VQActivityMapMgr.Ins.IsDone(ACT_TYPE.stageBoss)) ui.refuse(TEXT.allStagesPassed);
    }
}
