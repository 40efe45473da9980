import { UIMgr } from '#core';
import {
    Config,
    ignoringFaults,
    MyAlert,
    OnSharedCB,
    PageSDKBase,
    PLATFORM_ACTION,
    PLATFORM_DATA,
    ReOpenLoginWnd,
    SDKProxy,
    showLoginFailure,
    VqConnectServer,
    WND,
    type ISDKBase,
    type PlatformLogin,
} from '#game';
import { TEXT } from '#texts';

interface Agent {
    Init(
        channel: number,
        product: string,
        onShare: (shareId: number, done: boolean) => void,
        onPay: (code: number) => void,
        onInit: (ok: boolean) => void,
    ): void;
    SetGameScreenSize(width: number, height: number): void;
    Login(callback: (ok: boolean, info?: PlatformLogin) => void): void;
    SetLogoutCallback(callback: () => void): void;
    Logout(callback: (ok: boolean) => void): void;
    Pay(order: object): void;
    DoAction(action: number): boolean;
    SetShareParams(params: { vq_uid: unknown; vq_ser: unknown }): void;
    GetShareParamsValueByKey(key: 'vq_uid' | 'vq_ser'): unknown;
    SetShareContent(text: string): void;
    ResetShareContent(): void;
    ShareTips(): boolean;
    GetExtParams(index: number): unknown;
    OpenFocus(): unknown;
    ClosePay(): void;
    ExtendAPI(request: { type: number } & Record<string, unknown>, callback: unknown): void;
}

/** The agent's own numbers of the actions that it takes without arguments. */
const AGENT_ACTIONS: Record<number, number> = {
    [PLATFORM_ACTION.follow]: 1,
    [PLATFORM_ACTION.addToDesktop]: 4,
    [PLATFORM_ACTION.openForum]: 5,
    [PLATFORM_ACTION.openVipPage]: 7,
    [PLATFORM_ACTION.downloadApp]: 8,
    [PLATFORM_ACTION.loginAgain]: 9,
};
const AGENT_SHARE = 0;
const AGENT_SWITCH_ACCOUNT = 6;
/** The data ids that the channel's extra parameters answer, in their order. */
const EXTRA_PARAMS: number[] = [
    PLATFORM_DATA.canSwitchAccount,
    PLATFORM_DATA.device,
    PLATFORM_DATA.subChannel,
    PLATFORM_DATA.advertisingId,
];

const pageObject = () => (globalThis as unknown as { velquor_sdk: { vqAllSDK: Agent; S_PAY_DATA: new () => object } }).velquor_sdk;

/** Nobody is logged in: the platform's own login opens again once the player wants to enter. */
function awaitLogin(): void {
    globalThis.removeLoading?.();
    SDKProxy.Ins.endLogin();
    VqConnectServer.Ins.isLoggedOut = true;
    ReOpenLoginWnd(false);
}

/** The adapter for channels whose page carries the older form of the platforms' common script. */
export class VQAllSDKAgent extends PageSDKBase implements ISDKBase {
    private get agent(): Agent {
        return pageObject().vqAllSDK;
    }

    protected initPageObject(): void {
        this.agent.Init(
            Config.CUR_SDK_TYPE,
            String(Config.AS_PRODUCT),
            OnSharedCB,
            code => this.OnPaySuc(code),
            ok => this.onInit(ok),
        );
    }

    protected setScreenSize(width: number, height: number): void {
        this.agent.SetGameScreenSize(width, height);
    }

    protected login(): void {
        this.agent.Login((ok, info) => {
            if (!ok) {
                MyAlert('SDK登录失败');
                return awaitLogin();
            }
            if (info) this.takeLogin(info);
            else showLoginFailure(TEXT.loginIncomplete, awaitLogin);
            ignoringFaults(() => this.agent.SetLogoutCallback(awaitLogin));
        });
    }

    SwitchAcc(): void {
        if (this.agent.DoAction(AGENT_SWITCH_ACCOUNT)) awaitLogin();
    }

    override Logout(): void {
        this.agent.Logout(ok => ok && awaitLogin());
    }

    QuerySubChannelID(): number {
        return Number(globalThis.$_GET?.gameid) || 0;
    }

    Pay(orderID: string, goodsID: number, goodsCount: number, rmb: number, emoney_desc: string): void {
        const server = VqConnectServer.Ins,
            order = { orderID, goodsID, goodsCount, rmb, emoney_desc, serverID: server.GetSvrID(), serverName: server.GetSvrName() };
        this.agent.Pay(Object.assign(new (pageObject().S_PAY_DATA)(), order));
    }

    override GetData(id: number): any {
        if (EXTRA_PARAMS.includes(id)) return this.agent.GetExtParams(EXTRA_PARAMS.indexOf(id));
        if (id === PLATFORM_DATA.inviter) return this.agent.GetShareParamsValueByKey('vq_uid');
        if (id === PLATFORM_DATA.inviterServer) return this.agent.GetShareParamsValueByKey('vq_ser');
        return id === PLATFORM_DATA.followOpen ? this.agent.OpenFocus() : super.GetData(id);
    }

    TakeAction(id: number, arg: any = null): boolean {
        const { agent } = this;
        if (id in AGENT_ACTIONS) return agent.DoAction(AGENT_ACTIONS[id]);
        if (id === PLATFORM_ACTION.setShareText) this.setShareText(arg);
        else if (id === PLATFORM_ACTION.closePay) ignoringFaults(() => agent.ClosePay());
        else if (!arg) return false;
        else if (id === PLATFORM_ACTION.share) return ignoringFaults(() => this.share(arg)) ?? false;
        else if (id === PLATFORM_ACTION.getGift) agent.ExtendAPI({ type: 1, gift_id: arg.giftID }, arg.cb);
        else if (id === PLATFORM_ACTION.certify) agent.ExtendAPI({ type: 1, sdktype: Config.CUR_SDK_TYPE }, arg.cb);
        else if (id === PLATFORM_ACTION.messageFriend)
            agent.ExtendAPI({ type: 2, frd: arg.frd, msgtype: arg.msgtype, content: arg.content }, arg.cb);
        return false;
    }

    private setShareText(text?: string): void {
        if (text) this.agent.SetShareContent(text);
        else this.agent.ResetShareContent();
    }

    private share({ uid, serid, desc }: { uid: unknown; serid: unknown; desc?: string }): boolean {
        this.agent.SetShareParams({ vq_uid: uid, vq_ser: serid });
        this.setShareText(desc);
        const started = this.agent.DoAction(AGENT_SHARE);
        if (this.agent.ShareTips()) UIMgr.Ins.OpenWindow(WND.shareTips);
        return started;
    }
}
