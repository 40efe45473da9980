import { clearTimeout, setTimeout } from '#engine';
import { Ins, md5, Observer, UIMgr } from '#core';
import {
    ANSWER_MS,
    AsyncDataProxy,
    Config,
    EVT_ENTER_KEY,
    GetStoreData,
    SDKCallBack,
    SetStoreData,
    SLOW,
    ui,
    VqConnectServer,
    WND,
    WndBase,
    WndNetWait,
    type DataRequest,
} from '#game';
import type { LoadingRegisterSkin } from '#types';
import { TEXT } from '#texts';

const SIGN_IN = 0,
    SIGN_UP = 1;
const ACCOUNT_KEY = 'shAcc';
const SHORTEST_PASSWORD = 6;

const isPlain = (text: string) => /^[0-9a-zA-Z]*$/.test(text);

/** Sign-in and sign-up with an account of our own. The password is kept nowhere. */
export class WndRegister extends WndBase<LoadingRegisterSkin> {
    static get Ins(): WndRegister {
        return Ins(WndRegister);
    }
    static wnd = { id: WND.accountSignIn, skin: 'Loading_registerSkin', need_black: true, not_close: true };

    override readonly outlivesLogin = true;
    /** The account that signed in or up last. */
    private acc = '';
    private tbi = SIGN_UP;
    /** Ends the wait for the answer to a sign-up. */
    private endSignUp: (() => void) | null = null;
    /** Why the account service lets nobody in, as the player is told. */
    private refusal: number = TEXT.wrongPassword;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('btnSignin', this.OnBtn_SignIn, this, 1000);
        this.AddClickCTEvt('btnSignup', this.OnBtn_SignUp, this, 1000);
        this.AddEvt('tbSignIn', () => this.showTab(SIGN_IN));
        this.AddEvt('tbSignUp', () => this.showTab(SIGN_UP));
    }

    override OnInit(): void {
        super.OnInit();
        this.acc = GetStoreData(ACCOUNT_KEY);
        this.tbi = this.acc ? SIGN_IN : SIGN_UP;
        this.listen(Observer, EVT_ENTER_KEY, this.onEnter);
    }

    private showTab(tab: number): void {
        this.tbi = tab;
        this.OnUpdateUI();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            isNew = this.tbi === SIGN_UP;
        ui.SetVal(skin?.acc, isNew ? '' : this.acc);
        this.clearPasswords();
        ui.SetSelected(isNew ? skin?.tbSignUp : skin?.tbSignIn, true);
        ui.showInLayout(skin?.password2G, isNew);
        ui.showInLayout(skin?.btnSignin, !isNew);
        ui.showInLayout(skin?.btnSignup, isNew);
    }

    private clearPasswords(): void {
        ui.SetVal(this.curSkin?.password1, '');
        ui.SetVal(this.curSkin?.password2, '');
    }

    /** Remembers the account on this device. */
    DoSetCache(): void {
        SetStoreData(ACCOUNT_KEY, this.acc);
    }

    /** Whether an earlier order still waits for its answer; if so, the player is told. */
    private isWaiting(): boolean {
        const isWaiting = !!this.endSignUp || VqConnectServer.Ins.isLoggingIn;
        if (isWaiting) WndNetWait.Ins.tell(SLOW.service, true);
        return isWaiting;
    }

    private onEnter(): void {
        const { acc, password1, password2 } = this.curSkin!;
        if (![acc, password1, password2].some(ui.IsFocused)) return;
        if (this.tbi === SIGN_UP) this.OnBtn_SignUp();
        else this.OnBtn_SignIn();
    }

    private OnBtn_SignIn(): void {
        if (this.isWaiting()) return;
        this.signIn(ui.GetText(this.curSkin?.acc).trim(), md5(ui.GetText(this.curSkin?.password1)));
    }

    private signIn(account: string, pw: string, refusal: number = TEXT.wrongPassword): void {
        this.acc = account;
        this.refusal = refusal;
        SDKCallBack.OnSDKLoginCB(true, account, pw);
    }

    /** The account service knows no such account, or not with this password. */
    OnRefused(): void {
        if (this.refusal === TEXT.registrationFailed) return this.refuse(this.refusal);
        ui.refuse(this.refusal);
        UIMgr.Ins.OpenWindow(WND.accountSignIn);
    }

    private OnBtn_SignUp(): void {
        const skin = this.curSkin,
            account = ui.GetText(skin?.acc).trim(),
            password = ui.GetText(skin?.password1),
            fault = signUpFault(account, password, ui.GetText(skin?.password2));
        if (fault) return void ui.refuse(fault);
        if (this.isWaiting()) return;
        const pw = md5(password),
            endWait = WndNetWait.Ins.watch(),
            end = () => {
                endWait();
                clearTimeout(timer);
                this.endSignUp = null;
            },
            giveUp = () => {
                end();
                this.refuse(TEXT.networkFault);
            },
            timer = setTimeout(giveUp, null, ANSWER_MS),
            request: DataRequest<{ code?: number }> = {
                url: `${Config.AS_URL}/velquor/zq/sdk/xaccount`,
                act: 'create_account.php',
                srcInfo: { account, pw, gs_group: Config.GetGsCode() },
                notChgToIP: true,
                cbFunc: reply => {
                    if (this.endSignUp !== end) return;
                    if (!reply?.code) return giveUp();
                    end();
                    if (reply.code === 1) this.enter(account, pw);
                    // The answer to an earlier try may have been lost on its way: the account is the player's then.
                    else this.signIn(account, pw, TEXT.registrationFailed);
                },
            };
        this.endSignUp = end;
        AsyncDataProxy.Ins.SafeReq(request);
    }

    private refuse(reason: number): void {
        ui.refuse(reason);
        this.clearPasswords();
    }

    private enter(account: string, pw: string): void {
        this.signIn(account, pw);
        this.DoSetCache();
        UIMgr.Ins.CloseWindow(WND.accountSignIn);
    }
}

/** The text that says why an account can't be made so; 0 for none. */
function signUpFault(account: string, password: string, repeated: string): number {
    if (!account) return TEXT.enterAccount;
    if (!isPlain(account)) return TEXT.accountLettersOnly;
    if (password !== repeated) return TEXT.passwordsDiffer;
    if (!isPlain(password)) return TEXT.passwordLettersOnly;
    return password.length < SHORTEST_PASSWORD ? TEXT.passwordTooShort : 0;
}
