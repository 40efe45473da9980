import { Ins, Observer, UIMgr } from '#core';
import { DynFlag, EVT_NEW_SERVERS, PublicNoticeBase, PublicNoticeMgr, VQDCMgr, WND, WndChoiceServer, type NoticeReply } from '#game';
import type { PublicNoticePreSkin } from '#types';

enum NOTICE_STATE {
    none,
    openWithNotice,
    closed,
}

/** The notice before the login. */
export class WndPublicNoticePre extends PublicNoticeBase<PublicNoticePreSkin> {
    static get Ins(): WndPublicNoticePre {
        return Ins(WndPublicNoticePre);
    }
    static wnd = { id: WND.loginNotice, skin: 'Public_notice_preSkin', need_black: true };

    override readonly outlivesLogin = true;
    /** Opens as soon as there is a notice. */
    private needOpn = false;
    private flag = NOTICE_STATE.none;

    protected override get notice() {
        return this.curSkin?.notice;
    }

    /** @param open off: only asks for the texts */
    CheckOpen(open = true): void {
        this.needOpn = open;
        if (PublicNoticeMgr.Ins.NeedRefresh()) this.RefreshContent();
        else if (PublicNoticeMgr.Ins.HasComNotice()) UIMgr.Ins.OpenWindow(WND.loginNotice);
    }

    OnAccRet(value: boolean): void {
        if (this.flag === NOTICE_STATE.none && !value) this.flag = NOTICE_STATE.openWithNotice;
        this.TryToOpn();
    }

    private TryToOpn(): void {
        // The answer may come when the player is in the game already.
        if (DynFlag.IsLogined || !PublicNoticeMgr.Ins.HasComNotice()) return;
        if (this.needOpn || this.flag === NOTICE_STATE.openWithNotice) UIMgr.Ins.OpenWindow(WND.loginNotice);
    }

    protected override OnAsyncDataRet(reply: NoticeReply | null): void {
        super.OnAsyncDataRet(reply);
        WndChoiceServer.Ins.OnUpdNoticeBtn();
        // Without an answer the last notice stands.
        if (!reply || (reply.v && reply.content)) this.TryToOpn();
    }

    override OnInit(): void {
        super.OnInit();
        VQDCMgr.Ins.EventPt('open_notice');
        this.listen(Observer, EVT_NEW_SERVERS, this.UpdLastGsInfo);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.flag = NOTICE_STATE.closed;
        VQDCMgr.Ins.EventPt('close_notice');
    }
}
