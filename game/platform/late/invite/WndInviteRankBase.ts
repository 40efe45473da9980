import { Ins, Observer } from '#core';
import {
    ACTIVITY,
    BaseItemRenderer,
    BsnsSerInfoMgr,
    EVT_ACTIVITY_INFO,
    EVT_INVITEES,
    EVT_RANK,
    EVT_SERVER_DAY,
    INVITE_RANK,
    MainCommon,
    s_gift,
    ui,
    WND,
} from '#game';
import { MsgCard2, RankDataMgr, s_pk_daypos_award, WndSharePageBase, type s_pk_daypos_award_item } from '#late';
import type { InviteRankSkin, InviteRankTblSkin } from '#types';
import { TEXT } from '#texts';

const RANKS_ASKED = 20;
const MEDALS = 3;

const activityStep = () => BsnsSerInfoMgr.Ins.GetFirstGetItem(ACTIVITY.invitation);

/** The awards by rank of the invitation activity, and its own award. */
export abstract class WndInviteRankBase extends WndSharePageBase<InviteRankSkin> {
    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.reward_list, [], ActRechargeTbl);
        ui.showInLayout(this.curSkin?.footer, this.hub === WND.shareEventHub);
        ui.ShowCtrl(this.curSkin?.rank, this.hub === WND.shareEventHub && ui.isBuilt(WND.inviteRank));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.inviteRankRulesTitle, TEXT.inviteRankRules));
        this.AddEvt('rank', () => ui.openFor(WND.inviteRank));
        this.AddClickCTEvt('get', () => {
            const step = activityStep();
            if (step?.canGet) BsnsSerInfoMgr.Ins.AskGetAward(step);
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_ACTIVITY_INFO, EVT_RANK]) this.listen(Observer, event, this.OnUpdateUI);
        MsgCard2.CreateActPrgQuery(ACTIVITY.invitation).send();
        this.askRanks();
        // A new friend moves the player up, and a new week begins with an empty ranking.
        for (const event of [EVT_INVITEES, EVT_SERVER_DAY]) this.listen(Observer, event, this.askRanks);
    }

    private askRanks(): void {
        MsgCard2.CreateQueryRankInfo(INVITE_RANK, 0, RANKS_ASKED - 1).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            awards = s_pk_daypos_award.Ins;
        if (!skin) return;
        ui.SetListData(skin.reward_list, awards.RefactorArray(awards.QueryByType(INVITE_RANK)) ?? []);
        this.updateMyRank(skin);
        this.updGiftItemShow(skin);
        this.updReachBtn(skin);
    }

    private updGiftItemShow(skin: InviteRankSkin): void {
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(BsnsSerInfoMgr.Ins.GetInfo(ACTIVITY.invitation)?.giftId ?? 0), skin, 'item');
    }

    private updReachBtn(skin: InviteRankSkin): void {
        const step = activityStep();
        ui.SetText(skin.title, step ? ui.text(TEXT.inviteFriendsGoal, step.maxPrg1) : '');
        ui.SetBtnText(
            skin.get,
            ui.text(step?.hasGet ? TEXT.inviteGiftClaimed : step?.canGet ? TEXT.claimInviteGift : TEXT.inviteGiftNotReached),
        );
        ui.SetEnable(skin.get, !!step?.canGet);
        ui.ShowCtrl(skin.getflag, !!step?.canGet);
    }

    private updateMyRank(skin: InviteRankSkin): void {
        const userlist = RankDataMgr.Ins.getRankByType(INVITE_RANK),
            rankedValue = this.hub === WND.shareHub && userlist?.GetUserValue();
        ui.SetText(skin.Invite_rank, userlist ? userlist.GetUserTop() || ui.text(TEXT.unranked) : '');
        ui.SetText(skin.jifen, rankedValue || activityStep()?.curPrg1 || 0);
    }
}

export class WndXShare5 extends WndInviteRankBase {
    static get Ins(): WndXShare5 {
        return Ins(WndXShare5);
    }
    static wnd = { id: WND.shareInviteRank, skin: 'InviteRankSkin' };
}

export class WndXShareMap extends WndInviteRankBase {
    static get Ins(): WndXShareMap {
        return Ins(WndXShareMap);
    }
    static wnd = { id: WND.shareEventRank, skin: 'InviteRankSkin' };

    protected override hub: number = WND.shareEventHub;
}

/** A band of ranks, with what it takes. In the share hub it also names who leads it. */
class ActRechargeTbl extends BaseItemRenderer<InviteRankTblSkin, s_pk_daypos_award_item> {
    static skin = 'Invite_rank_tblSkin';

    override OnDataChg(): void {
        const { parts } = this,
            { high_pos, low_pos, gift, min_cost } = this.data,
            isSingle = high_pos === low_pos,
            holder =
                this.GetCtrlClass() instanceof WndXShare5 && RankDataMgr.Ins.getRankByType(INVITE_RANK)?.GetRankInfoByPos(high_pos - 1);
        ui.SetText(parts.rank, isSingle && high_pos <= MEDALS ? '' : ui.text(TEXT.place, isSingle ? high_pos : `${high_pos}-${low_pos}`));
        MainCommon.showRankUITbl(parts, high_pos, 'rank_num', 'bg2');
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(gift), parts, 'item');
        const lines = [ui.text(TEXT.inviteFriendsGoal, min_cost)];
        if (holder) lines.push(ui.text(TEXT.inviteRankHolder, holder.name, MainCommon.MoneyFormate(holder.val)));
        ui.SetText(parts.invite_reward_condition, lines.join('\n'));
    }
}
