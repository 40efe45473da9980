import { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    BIND_INVITEE_GIFT,
    claimGoal,
    DEPTH,
    EVT_INVITE_CODE,
    EVT_INVITER_FOUND,
    EVT_INVITER_NAME,
    GOAL,
    INVITE_CODE_MAX_LEV,
    INVITE_RANK,
    LINK_INVITE_AWARD_LEV,
    MainCommon,
    ownAttr,
    s_achieve,
    s_gift,
    ShareMgr,
    ui,
    UIFlyWndMgr,
    VQAchObserver,
    VQAttrObserver,
    VQComAttrMgr,
    VQServerIpMgr,
    WND,
    WndBase,
} from '#game';
import { BIND, InviteCodeMgr, MsgQOLM, WndRankAwardBase } from '#late';
import type { InviteBindingSkin, InviteCodeSkin, InviterSkin, OwnCodeSkin } from '#types';
import { TEXT } from '#texts';

/** Player ids hold their server above these digits. */
const IDS_OF_SERVER = 1e11,
    SERVERS = 1000;
const SENT = TEXT.inviteCodeSent;

/** Why a code can't be used. */
const REFUSALS: Record<number, number | undefined> = {
    [BIND.noCode]: TEXT.typeInviteCode,
    [BIND.ownCode]: TEXT.inviteCodeIsOwn,
    [BIND.isInviter]: TEXT.inviterCannotBind,
    [BIND.isBound]: TEXT.inviterAlreadyBound,
    [BIND.waits]: TEXT.inviteCodeWaitSeconds,
    [BIND.tooHigh]: TEXT.inviteCodeLevelTooHigh,
};

const regionOf = (server: number) => VQServerIpMgr.Ins.Get_s_serverip(server)?.region_P ?? '';

/** The player enters the code of somebody who has invited him. */
export class WndInviteCode extends WndBase<InviteCodeSkin> {
    static get Ins(): WndInviteCode {
        return Ins(WndInviteCode);
    }
    static wnd = { id: WND.enterInviteCode, skin: 'InviteCodeSkin', need_black: true };

    protected override readonly followsVip = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('invite_code', this.showButton, this, Event.CHANGE);
        this.AddClickCTEvt('get', this.useCode);
    }

    override OnInit(): void {
        super.OnInit();
        // A player who is bound to an inviter has no code left to enter.
        this.listen(VQAttrObserver, ATTR.isInvitee, () => InviteCodeMgr.Ins.isShow() || this.SimpleClose());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.tip, TEXT.inviteCodeLevelHint, INVITE_CODE_MAX_LEV);
        this.clear();
    }

    private get code(): string {
        return ui.GetText(this.curSkin?.invite_code).trim();
    }

    private clear(): void {
        ui.SetText(this.curSkin?.invite_code, '');
        this.showButton();
    }

    private showButton(): void {
        ui.toggleAbleShow(this.curSkin?.get, !!this.code, TEXT.typeInviteCode);
    }

    private useCode(): void {
        const { code } = this,
            state = InviteCodeMgr.Ins.getCodeState(code);
        if (state === BIND.ready) {
            this.clear();
            ui.openFor(WND.inviterConfirm, code);
        } else if (REFUSALS[state]) ui.refuse(REFUSALS[state], state === BIND.waits ? InviteCodeMgr.Ins.getLftTime() : INVITE_CODE_MAX_LEV);
    }
}

/** Shows who is behind a code before the player is bound to him for good. */
export class WndInviterConfirm extends WndBase<InviterSkin> {
    static get Ins(): WndInviterConfirm {
        return Ins(WndInviterConfirm);
    }
    static wnd = { id: WND.inviterConfirm, skin: 'InviterSkin', need_black: true };

    private code = '';
    private isAsking = false;

    openFor(code: string): void {
        this.code = code;
        UIMgr.Ins.OpenWindow(WND.inviterConfirm);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bt_no', () => this.SimpleClose());
        this.AddEvt('bt_yes', () => {
            InviteCodeMgr.Ins.sendMsgEx(this.code);
            UIFlyWndMgr.Ins.openSuccessTipWindow2(SENT);
            this.SimpleClose();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_INVITER_FOUND, () => {
            this.isAsking = false;
            this.OnUpdateUI();
        });
        this.isAsking = true;
        InviteCodeMgr.Ins.updUserInviterInfo(this.code);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { uid, uName, lookface, gsId } = InviteCodeMgr.Ins.getInviteCache(this.code);
        ui.SetStr(skin?.confirm_tip, TEXT.askAcceptInviter);
        MainCommon.SetRoleTopEff(skin?.eff, uid && lookface, uid);
        ui.SetText(skin?.username, uid ? uName : this.code);
        ui.SetText(skin?.gs_desc, uid ? regionOf(gsId) : ui.text(this.isAsking ? TEXT.inviteRoleSearching : TEXT.inviteRoleUnknown));
    }
}

/** The player's own code, to copy. */
export class WndMyInviteCode extends WndBase<OwnCodeSkin> {
    static get Ins(): WndMyInviteCode {
        return Ins(WndMyInviteCode);
    }
    static wnd = { id: WND.myInviteCode, skin: 'OwnCodeSkin', need_black: true, zVal: DEPTH.prompt };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('get', () => {
            const code = InviteCodeMgr.Ins.getRealCode();
            if (code) InviteCodeMgr.Ins.copyWithToast(ui.text(TEXT.shortInvitationWithCode, code), TEXT.inviteCodeCopied);
            else ui.refuse(TEXT.noInviteCodeYet);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_INVITE_CODE, this.OnUpdateUI);
        if (!InviteCodeMgr.Ins.getRealCode()) MsgQOLM.QueryUserCodeReq().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.id, InviteCodeMgr.Ins.getRealCode());
    }
}

/** Binds the player to an inviter, or names that one, and pays the award. */
export class WndReceiveInviteCode extends WndBase<InviteBindingSkin> {
    static get Ins(): WndReceiveInviteCode {
        return Ins(WndReceiveInviteCode);
    }
    static wnd = { id: WND.inviteBinding, skin: 'InviteBindingSkin', need_black: true };

    private get goal() {
        return s_achieve.Ins.QueryItemByAchieveType(GOAL.friendBound);
    }
    private get isBound(): boolean {
        return !!ownAttr(ATTR.isInvitee) || !!ownAttr(ATTR.isInviter);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.closeFriendRulesTitle, TEXT.closeFriendRules));
        this.AddEvt('text', this.showButton, this, Event.CHANGE);
        this.AddClickCTEvt('get', () => {
            if (this.isBound) claimGoal(this.goal);
            else MsgQOLM.SetInvitee(this.code).send();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_INVITER_NAME, this.OnUpdateUI);
        for (const id of [ATTR.isInvitee, ATTR.inviterId, ATTR.inviterName, ATTR.level]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.listen(VQAchObserver, GOAL.friendBound, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, goal, isBound } = this,
            byLink = ShareMgr.Ins.isShowShareLink(),
            canGet = !!goal?.CanGet(),
            state = goal?.IsDone() ? TEXT.invitationAwardClaimed : TEXT.awardNotReached;
        if (!skin) return;
        MainCommon.ShowGift(s_gift.Ins.QueryImm(BIND_INVITEE_GIFT), 4, 'item', skin);
        ui.ShowCtrl(skin.yqm_g, !byLink && !isBound);
        ui.ShowCtrl(skin.my_g, byLink || isBound);
        const inviter = ownAttr(ATTR.inviterId),
            region = regionOf(Math.floor(inviter / IDS_OF_SERVER) % SERVERS);
        ui.SetText(skin.dq, region && `${region}.`);
        ui.SetText(skin.uname, VQComAttrMgr.Ins.Query(ATTR.inviterName, '') || InviteCodeMgr.Ins.getInviteName());
        const isHighEnough = ownAttr(ATTR.level) >= LINK_INVITE_AWARD_LEV,
            mayGet = canGet && (!byLink || isHighEnough);
        ui.SetBtnText(
            skin.get,
            ui.text(
                byLink || isBound ? (mayGet ? TEXT.claimInvitationAward : canGet ? TEXT.inviterGiftNeedsLevel : state) : TEXT.bindInviter,
            ),
        );
        ui.SetEnable(skin.get, mayGet || (!byLink && !isBound));
        ui.ShowCtrl(skin.get_flag, mayGet);
        this.showButton();
    }

    private get code(): string {
        return ui.GetText(this.curSkin?.text).trim();
    }

    private showButton(): void {
        ui.toggleAbleShow(this.curSkin?.get, this.isBound || !!this.code, TEXT.typeInviteCode);
    }
}

/** The players who have invited the most. */
export class WndInviteRank extends WndRankAwardBase {
    static get Ins(): WndInviteRank {
        return Ins(WndInviteRank);
    }
    static wnd = { id: WND.inviteRank, skin: 'RankAwardSkin', need_black: true };

    protected override readonly title = TEXT.inviteRanking;
    protected override readonly ruleTexts = [TEXT.inviteRankingRulesTitle, TEXT.inviteRankingRules] as const;
    readonly countText = TEXT.friendsInvited;
    protected get rankType(): number {
        return INVITE_RANK;
    }

    protected override scoreText(friends: number): string {
        return ui.text(TEXT.friendsInvited, friends);
    }
}
