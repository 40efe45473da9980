import { TouchEvent } from '#engine';
import { Ins, Observer, TapMeaning, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CfgOpFunc,
    EVT_BUDDY_CARD,
    EVT_MARRIAGE_AGREED,
    EVT_MARRIAGE_APPLICATIONS,
    EVT_USER_CARD,
    JUMP,
    MainCommon,
    MARRIAGE_OPN_LEV,
    s_item_type,
    ui,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import {
    AGREE,
    APPLY,
    DIVORCE_HOURS,
    MarriageApplyMgr,
    MarriageMgr,
    MsgQOLM,
    openPlayer,
    Pager,
    showPlayer,
    VQBuddyInfoMgr,
    WndMarriageFeast,
} from '#late';
import type { ProposalsSkin, QingyuanshenqingTblSkin } from '#types';
import { TEXT } from '#texts';

const ROWS = 5;

/** Whether the player can propose, also if he must first buy a wedding package. */
export function canProposeTo(player: number): boolean {
    const state = MarriageMgr.Ins.getApplyState(player);
    return state === APPLY.unknown || state === APPLY.ready || state === APPLY.noPackage;
}

/** Asks another player to marry this one. What only the server knows for sure is left to it. */
export function proposeTo(player: number): void {
    const state = MarriageMgr.Ins.getApplyState(player);
    if (state === APPLY.noPackage)
        WndConfirm.Ins.openFor(ui.text(TEXT.askPrepareWedding), YES_NO, null, () => {
            // The windows of the friends or the chat, from which the player came, would hide the page.
            UIMgr.Ins.CloseAllWindow();
            CfgOpFunc(JUMP.marriage);
            WndMarriageFeast.Ins.wooed = player;
        });
    else if (state === APPLY.married) ui.refuse(TEXT.youAreMarried);
    else if (state === APPLY.ownLevel) ui.refuse(TEXT.proposalNeedsLevel, MARRIAGE_OPN_LEV);
    else if (state === APPLY.divorced) ui.refuse(TEXT.proposalAfterDivorce, DIVORCE_HOURS);
    else MsgQOLM.SendMarrigeApplyReq(player).send();
}

/** The server must hear of it, or the proposal is back with the next login. */
function ignore(suitor: number): void {
    const request = MsgQOLM.IgnoreMarrigeReq(suitor);
    if (request.refuseHasty()) return;
    request.sendReliably();
    MarriageApplyMgr.Ins.delApplyId(suitor);
}

/** The players who want to marry this one. */
export class WndMarriageApplys extends WndBase<ProposalsSkin> {
    static get Ins(): WndMarriageApplys {
        return Ins(WndMarriageApplys);
    }
    static wnd = { id: WND.marriageApplications, skin: 'ProposalsSkin', need_black: true };

    private readonly pager = new Pager({ rows: ROWS, total: () => MarriageApplyMgr.Ins.getApplys().length, ask: () => this.askForPage() });

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bt_one_key', () => MarriageApplyMgr.Ins.getApplys().forEach(ignore));
        this.AddEvt('btn_left', () => this.pager.turn(-1) && this.showPage());
        this.AddEvt('btn_right', () => this.pager.turn(1) && this.showPage());
        ui.InitList(this.curSkin?.list, [], MarriageApplyTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_MARRIAGE_APPLICATIONS, () => {
            if (!MarriageApplyMgr.Ins.isShow()) return this.SimpleClose();
            this.pager.page = 0;
            this.OnUpdateUI();
        });
        this.listen(Observer, EVT_MARRIAGE_AGREED, () => this.SimpleClose());
        for (const event of [EVT_USER_CARD, EVT_BUDDY_CARD]) this.listen(Observer, event, () => ui.RefreshList(this.curSkin?.list));
        this.pager.page = 0;
        this.askForPage();
    }

    /** The players on the page may have changed since. */
    private askForPage(): void {
        for (const player of this.pager.rowsOf(MarriageApplyMgr.Ins.getApplys())) {
            VQBuddyInfoMgr.Ins.QueryCBInfo(player, true);
            VQBuddyInfoMgr.Ins.QuerySUInfo(player, true);
        }
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showPage();
    }

    private showPage(): void {
        ui.SetListData(this.curSkin?.list, this.pager.rowsOf(MarriageApplyMgr.Ins.getApplys()), this.pager.page);
        const { page_num, btn_left: button_left, btn_right: button_right } = this.curSkin ?? {};
        this.pager.show({ page_num, button_left, button_right });
    }
}

class MarriageApplyTbl extends BaseItemRenderer<QingyuanshenqingTblSkin, number> {
    static skin = 'qingyuanshenqing_tblSkin';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvt('bt_confirm', this.agree);
        this.AddEvt('bt_ignore', () => ignore(this.data));
        this.AddEvt('ring_item', MainCommon.ShowItemTip, this, TouchEvent.END);
        this.AddEvtObj(this.parts.who.head, () => openPlayer(this.data));
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            player = VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(data),
            card = VQBuddyInfoMgr.Ins.GetUserInfo(data);
        TapMeaning.Ins.setSubject(this, data);
        this.visible = !!player && !!card;
        if (!player || !card) return;
        showPlayer(parts.who, player);
        MainCommon.UpdModeByUserInfo(parts.body, card, 0, false, false, false);
        const ring = MarriageMgr.Ins.getRingItem(card.u8RingLev);
        ui.ShowCtrl(parts.ring, card.isBuyed());
        MainCommon.SetItemById(parts.ring_item, ring);
        ui.SetText(parts.ring_name, s_item_type.Ins.QueryName(ring));
    }

    private agree(): void {
        const state = MarriageMgr.Ins.getAgreeState();
        if (state === AGREE.married) ui.refuse(TEXT.youAreMarried);
        else if (state === AGREE.divorced) ui.refuse(TEXT.marriageAfterDivorce, DIVORCE_HOURS);
        else MsgQOLM.AgreeMarrigeReq(this.data).send();
    }
}
