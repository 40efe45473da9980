import { VQScreenAdapter, VQScrObserver } from '#core';
import {
    AddRmbMgr,
    CSDKBase,
    ignoringFaults,
    MyAlert,
    OK_ONLY,
    PLATFORM_DATA,
    ReOpenSDKLoginWnd,
    SDKCallBack,
    ui,
    VQAllSDKState,
    VQDCMgr,
    WndChoiceServer,
    WndConfirm,
    YES_NO,
} from '#game';
import { TEXT } from '#texts';

/** What the platform tells of a player who has logged in. */
export interface PlatformLogin {
    uid: number;
    token: string;
    svr?: number;
    sdkuid: string;
    /** Each is 1 or "1" for a player who follows the official account, is certified, has taken the award for that, is on the white list. */
    focus?: number;
    verify?: number;
    verify_award?: number;
    flag?: number;
    channel?: string;
}

/** What the platform says if it has taken no payment. */
const PAY_RESULT = { loginExpired: 2, failed: 3, cancelled: 4 };

/** What the adapters for both forms of the platforms' page object share. */
export abstract class PageSDKBase extends CSDKBase {
    private inited = false;
    private loginAsked = false;
    private firstLogin = true;
    protected followed = false;
    protected certified = false;
    protected awardTaken = false;
    private whiteListed = false;

    /** Initialises the page object, which answers through `onInit`. */
    protected abstract initPageObject(): void;
    protected abstract setScreenSize(width: number, height: number): void;
    protected abstract login(): void;

    Init(): boolean {
        this.inited = false;
        this.RelInit();
        return true;
    }

    private RelInit(): void {
        if (VQAllSDKState.CheckAllSDKStateOK(this.RelInit, this)) this.initPageObject();
    }

    protected onInit(ok: boolean): void {
        console.log(`sdk init ${ok}`);
        if (!ok) {
            MyAlert('SDK初始化失败');
            return WndChoiceServer.Ins.offerLogin();
        }
        this.inited = true;
        if (!this.loginAsked) return;
        this.loginAsked = false;
        this.OpenLoginWnd();
    }

    OpenLoginWnd(): void {
        if (!this.inited) {
            // The player tries again: the first answer was a failure, or never came.
            if (this.loginAsked) this.RelInit();
            this.loginAsked = true;
            return;
        }
        if (this.firstLogin) VQDCMgr.Ins.EventPt('fst_load_suc');
        this.firstLogin = false;
        this.tellSize();
        VQScrObserver.addEventListener(VQScrObserver.SIZE_CHG, this.tellSize, this);
        this.followed = this.certified = false;
        this.login();
    }

    ReOpenLoginWnd(): void {
        this.OpenLoginWnd();
    }

    OnAccLoginSuc(): void {}

    private tellSize(): void {
        const { displayWidth = 0, displayHeight = 0 } = VQScreenAdapter.Ins.sizeObj ?? {};
        ignoringFaults(() => this.setScreenSize(displayWidth, displayHeight));
    }

    protected takeLogin(info: PlatformLogin): void {
        const { uid, token, svr, sdkuid } = info;
        SDKCallBack.OnNoSendLoginPhpLoginCB(true, { code: 1, resp: { uid, token, svr: svr || 0, sdkuid } });
        this.followed = Number(info.focus) === 1;
        this.certified = Number(info.verify) === 1;
        this.awardTaken = Number(info.verify_award) === 1;
        this.whiteListed = Number(info.flag) === 1;
    }

    /** A payment that went through is told by the game server. */
    protected OnPaySuc(code: number): void {
        if (Object.values(PAY_RESULT).includes(code)) AddRmbMgr.Ins.endPayLock();
        else AddRmbMgr.Ins.awaitCredit();
        if (code === PAY_RESULT.loginExpired) WndConfirm.Ins.openFor(ui.text(TEXT.paymentNeedsLogin), YES_NO, null, ReOpenSDKLoginWnd);
        else if (code === PAY_RESULT.failed) WndConfirm.Ins.openFor(ui.text(TEXT.paymentIncomplete), OK_ONLY);
        else if (code === PAY_RESULT.cancelled) WndConfirm.Ins.openFor(ui.text(TEXT.paymentCancelled), OK_ONLY);
    }

    override GetData(id: number): any {
        switch (id) {
            case PLATFORM_DATA.followed:
                return this.followed;
            case PLATFORM_DATA.certified:
                return this.certified;
            case PLATFORM_DATA.certificationAwardAsked:
                return this.awardTaken;
            case PLATFORM_DATA.whiteListed:
                return this.whiteListed;
            default:
                return super.GetData(id);
        }
    }

    SetData(id: number, value: any): void {
        if (id === PLATFORM_DATA.certified) this.certified = value;
        else if (id === PLATFORM_DATA.certificationAwardAsked) this.awardTaken = value;
    }
}
