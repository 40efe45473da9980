import { binayUtf8ToString, Ins, md5, Observer } from '#core';
import {
    AsyncDataProxy,
    ATTR,
    BuildSettings,
    Config,
    copyTextToClipboard,
    EVT_INVITE_CODE,
    EVT_INVITER_CHANGED,
    EVT_INVITER_FOUND,
    EVT_INVITER_NAME,
    EVT_RELOGIN,
    INVITE_CODE_INTERVAL,
    INVITE_CODE_MAX_LEV,
    INVITE_CODE_SDK_LINK_INFO,
    INVITE_CODE_VALID_MIN_LEV,
    MainCommon,
    ownAttr,
    SerTimeMgr,
    ShareMgr,
    UIFlyWndMgr,
    USER_DATA,
    UserDataMgr,
    VQAttrObserver,
    VqConnectServer,
    ui,
} from '#game';
import { MsgQOLM } from '#late';
import { TEXT } from '#texts';

/** Whether the player can be bound to the inviter of a code, or why not. */
export const BIND = { ready: 1, noCode: 2, ownCode: 3, isInviter: 4, isBound: 5, tooHigh: 6, waits: 8 } as const;

/** The role behind an invitation code. */
export interface InviterInfo {
    uName: string;
    lookface: number;
    gsId: number;
    /** 0 while it isn't known. */
    uid: number;
}

/** A name from the service has the bytes that the game's server keeps: an emoji's are none that the browser decodes. */
const decodeName = (name: string) =>
    name.replace(/(%[0-9a-f]{2})+/gi, run => binayUtf8ToString(Uint8Array.from(run.slice(1).split('%'), hex => parseInt(hex, 16))));

/** Codes by which players invite others. */
export class InviteCodeMgr {
    static get Ins(): InviteCodeMgr {
        return Ins(InviteCodeMgr);
    }

    static atLogin(): void {
        InviteCodeMgr.Ins.querySelfCode();
    }

    private selfCode = '';
    private inviteName = '';
    private inviter: InviterInfo | null = null;
    /** The code that was looked up last: only its answer counts. */
    private asked = '';

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
        VQAttrObserver.addEventListener(ATTR.isInviter, this.onInviterChanged, this);
    }

    private onInviterChanged(): void {
        this.inviter = null;
        this.querySelfCode();
        Observer.dispatchEvent(EVT_INVITER_CHANGED);
    }

    private clearCache(): void {
        this.selfCode = this.inviteName = this.asked = '';
        this.inviter = null;
    }

    // The player's own code

    querySelfCode(): void {
        if (ownAttr(ATTR.isInviter)) MsgQOLM.QueryUserCodeReq().send();
    }
    parseCode(code: string): void {
        this.selfCode = code && code !== '0' ? code : VqConnectServer.Ins.SDK_UID;
        Observer.dispatchEvent(EVT_INVITE_CODE);
    }
    /** The account's id on the channel, until the player's own code has come. */
    getSelfCode(): string {
        return this.selfCode || VqConnectServer.Ins.SDK_UID;
    }
    /** Empty without a code of his own. */
    getRealCode(): string {
        return this.selfCode === VqConnectServer.Ins.SDK_UID ? '' : this.selfCode;
    }

    // Being bound to an inviter

    getState(): number {
        if (ShareMgr.Ins.isInvitee()) return BIND.isBound;
        if (ShareMgr.Ins.isInviter()) return BIND.isInviter;
        return MainCommon.CheckOpen(INVITE_CODE_MAX_LEV) ? BIND.tooHigh : BIND.ready;
    }
    getCodeState(code: string): number {
        const state = this.getState();
        if (state !== BIND.ready) return state;
        if (!code) return BIND.noCode;
        if (code === this.getSelfCode()) return BIND.ownCode;
        return this.getLftTime() ? BIND.waits : BIND.ready;
    }
    isShow(): boolean {
        return this.getState() === BIND.ready;
    }
    /** Seconds until the player may ask again. */
    getLftTime(): number {
        return Math.max(0, INVITE_CODE_INTERVAL - (SerTimeMgr.Ins.NowRelSec - UserDataMgr.Ins.GetData(USER_DATA.lastInvitationCode)));
    }
    sendMsgEx(code: string): void {
        UserDataMgr.Ins.SetData(USER_DATA.lastInvitationCode, SerTimeMgr.Ins.NowRelSec);
        MsgQOLM.SetInvitee(code).send();
    }

    parseInviterName(name: string): void {
        this.inviteName = name;
        Observer.dispatchEvent(EVT_INVITER_NAME);
    }
    getInviteName(): string {
        return this.inviteName;
    }

    // The owner of a code

    /** As the last look-up told, if it was for this code; the account's own stands for the role that holds its invitations. */
    getInviteCache(code = VqConnectServer.Ins.SDK_UID): InviterInfo {
        return (code === this.asked && this.inviter) || { uName: '', lookface: ownAttr(ATTR.look), gsId: Config.GetGsCode(), uid: 0 };
    }

    /** Asks the invitation service; until it has answered nobody is known. */
    updUserInviterInfo(code: string): void {
        const fields = { p: Config.AS_PRODUCT, sdktype: Config.CUR_SDK_TYPE, invitecode: code, time: SerTimeMgr.Ins.NowRelSec },
            signed = ['p', 'invitecode', 'time', 'sdktype'] as const,
            sign = md5([...signed.map(name => `${name}=${fields[name]}`), `secret=${BuildSettings.inviteKey}`].join('&'));
        this.inviter = null;
        this.asked = code;
        AsyncDataProxy.Ins.SafeReq({
            url: `${Config.address(BuildSettings.inviteHost)}/velquor/invite/`,
            act: 'QueryInviterInfo.php',
            srcInfo: { ...fields, invitecode: encodeURIComponent(code), sign },
            content: code,
            cbFunc: this.onReqUserInfoRet,
            cbObj: this,
        });
    }

    private onReqUserInfoRet(
        reply: { code: number; name: string; lookface: number; gsid: number; userid: number } | null,
        code: string,
    ): void {
        if (code !== this.asked) return;
        if (reply?.code === 0) {
            const { name, lookface, gsid, userid } = reply;
            this.inviter = { uName: decodeName(name), lookface: +lookface, gsId: +gsid, uid: +userid };
        }
        // The event is also fired when nobody was found, so that the window doesn't wait for ever.
        Observer.dispatchEvent(EVT_INVITER_FOUND);
    }

    // Copying

    /** The words of an invitation. */
    getCopyTxt(): string {
        const [portal, link] = INVITE_CODE_SDK_LINK_INFO[Config.CUR_SDK_TYPE] ?? [],
            code = this.getSelfCode();
        return portal ? ui.text(TEXT.invitationWithCodeAndPortal, ui.text(portal), code, link!) : ui.text(TEXT.invitationWithCode, code);
    }
    onCopyEx(tip = true): void {
        const tell = (done: boolean) => () => this.showTip(done);
        copyTextToClipboard(this.getCopyTxt(), tip ? tell(true) : null, tip ? tell(false) : null);
    }
    /** Below some level the player is told that his code isn't valid yet. */
    private showTip(done: boolean): void {
        if (!done) ui.refuse(TEXT.inviteCodeCopyFailed);
        else if (MainCommon.CheckOpen(INVITE_CODE_VALID_MIN_LEV)) UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.invitationCopied);
        else UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.invitationCopiedNeedsLevel, INVITE_CODE_VALID_MIN_LEV);
    }

    copyWithToast(text: string, done = TEXT.copied): void {
        copyTextToClipboard(
            text,
            () => UIFlyWndMgr.Ins.openSuccessTipWindow2(done),
            () => ui.refuse(TEXT.copyFailed),
        );
    }
    onCopy(text: string): void {
        copyTextToClipboard(text);
    }
}
