import { setTimeout } from '#engine';
import { Ins, Observer, UIEffect } from '#core';
import {
    BaseItemRenderer,
    EVT_EXP_TEAM,
    EVT_EXP_TEAM_ROLL_ACCEPTED,
    EVT_EXP_TEAM_ROLLS,
    EXP_TEAM_CFG,
    MainCommon,
    timeLeftText,
    ui,
    WND,
    WndBaseAutoClose,
} from '#game';
import { ExpTeamMgr, ROLL, type TeamMember } from '#late';
import type { ExpTeamRollSkin, TeamBoxSkinPosition } from '#types';
import { TEXT } from '#texts';

const SHOW = EXP_TEAM_CFG.roll;

/** The members roll for a reward; the highest number wins it. */
export class WndExpTeamRoll extends WndBaseAutoClose<ExpTeamRollSkin> {
    static get Ins(): WndExpTeamRoll {
        return Ins(WndExpTeamRoll);
    }
    static wnd = { id: WND.experienceTeamLootRoll, skin: 'ExpTeamRollSkin', need_black: true };

    override getAutoCloseConf() {
        return { interval: 1000, repeat: 0, auto_close: false };
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list1, [], ExpTeamRollTbl);
        this.AddEvt('item_team', MainCommon.ShowItemTip);
        this.AddEvt('roll', () => ExpTeamMgr.Ins.reqRoll());
        this.AddEvt('abandon', () => ExpTeamMgr.Ins.reqGiveUp());
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.teamRollRulesTitle, TEXT.teamRollRules));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_EXP_TEAM_ROLLS, EVT_EXP_TEAM])
            this.listen(Observer, event, () => ExpTeamMgr.Ins.isRolling || this.OnUpdateUI());
        this.listen(Observer, EVT_EXP_TEAM_ROLL_ACCEPTED, () =>
            ui.CallVisibleListItem(this.curSkin?.list1, function (this: ExpTeamRollTbl) {
                if (this.data.is_self) this.showRolling();
            }),
        );
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        ExpTeamMgr.Ins.isRolling = false;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            team = ExpTeamMgr.Ins,
            [gift] = team.getRollGifts();
        if (!skin) return;
        MainCommon.SetItemByIdEff(skin.item_team, gift?.itemtype ?? 0, gift?.item_data);
        ui.SetListData(skin.list1, team.getRollOrder());
        for (const button of [skin.roll, skin.abandon]) ui.ShowCtrl(button, team.canRoll());
        this.onCloseTimer();
    }

    override onCloseTimer(): void {
        const left = ExpTeamMgr.Ins.getLeftTime4Roll();
        ui.SetText(this.curSkin?.time_remaining, timeLeftText(left));
        ui.fillBar(this.curSkin?.time, left, ExpTeamMgr.Ins.getTotalTime4Roll());
    }
}

/** A member with his roll, by his place. */
class ExpTeamRollTbl extends BaseItemRenderer<TeamBoxSkinPosition, TeamMember> {
    static skin = 'team_boxSkin_position';

    override OnDataChg(): void {
        const { parts, data } = this,
            // If all members have given up, nobody has won.
            hasWon = this.itemIndex === 0 && ExpTeamMgr.Ins.isRollFinish() && ExpTeamMgr.Ins.getRollOf(data) > 0;
        ui.SetText(parts.team_user_name, data.name);
        ui.SetText(parts.id, this.itemIndex + 1);
        ui.ShowCtrl(parts.rank_1, hasWon);
        ui.SetImg(parts.my, data.is_self ? SHOW.self_rank_bg : SHOW.other_rank_bg);
        ui.SetImg(parts.my_1, hasWon ? SHOW.winner_icon : SHOW.normal_icon);
        MainCommon.showJobQuality(parts.bg, data.job_quality || 1);
        MainCommon.SetRoleIcon(parts.team_user_picture, data.look_face, data.uid);
        this.showRoll();
    }

    private showRoll(): void {
        const { parts, data } = this,
            roll = ExpTeamMgr.Ins.getRollOf(data);
        ui.ShowCtrl(parts.roll_1, roll > 0);
        ui.ShowCtrl(parts.roll_air, roll <= 0);
        ui.SetText(parts.roll_1, roll);
        ui.SetStr(parts.roll_air, roll === ROLL.givenUp ? TEXT.teamMateGaveUpRoll : TEXT.teamMateNotRolled);
    }

    /** The die first, then the number, then the new order. */
    showRolling(): void {
        UIEffect.AddEffectFront(this.parts.ani, SHOW.ani);
        setTimeout(
            () => {
                UIEffect.DelSeqAni(this.parts.ani);
                this.showRoll();
                setTimeout(() => ExpTeamMgr.Ins.endRolling(), null, SHOW.order_delay);
            },
            null,
            SHOW.ani_duration,
        );
    }
}
