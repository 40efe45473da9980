import { nativeBridge, setTimeout } from '#engine';
import {
    AddRmbMgr,
    BuildSettings,
    callShell,
    Config,
    CSDKBase,
    ignoringFaults,
    NATIVE_LOGIN_DELAY_MS,
    onNativeLogout,
    OnSharedCB,
    PLATFORM_ACTION,
    PLATFORM_DATA,
    SDKCallBack,
    ui,
    VQDCMgr,
    type ISDKBase,
} from '#game';
import { TEXT } from '#texts';

/** The recharge packages that the shell sells: the first has the code "p01". */
const SOLD_PACKAGES = [1, 2, 3, 4, 5, 6, 7, 9, 10, 11, 12, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29, 30, 31, 32, 33];
/** The launch options that answer data ids. */
const OPTIONS: Record<number, string> = {
    [PLATFORM_DATA.device]: 'vq.qolm.IDFA',
    [PLATFORM_DATA.subChannel]: 'vq.qolm.channelId',
    [PLATFORM_DATA.advertisingId]: 'vq.qolm.IDFV',
};
const TO_TIMELINE = 1;

/** The platform behind the native shell. */
export class VQAllSDKRuntime extends CSDKBase implements ISDKBase {
    private inited = false;
    private firstLogin = true;

    Init(): boolean {
        const on = (name: string, call: (text: string) => void) => nativeBridge.addCallback(name, text => ignoringFaults(() => call(text)));
        on('LoginCallBack', text => SDKCallBack.OnNoSendLoginPhpLoginCB(true, JSON.parse(text)));
        on('LogoutCallBack', onNativeLogout);
        on('ShareCallBack', () => OnSharedCB(1, true));
        return (this.inited = true);
    }

    OpenLoginWnd(): void {
        if (!this.inited) return;
        const login = () => nativeBridge.call('ClientLogin', `${Config.AS_URL}/velquor/zq/sdk/login_req.php`);
        if (!this.firstLogin) return login();
        this.firstLogin = false;
        setTimeout(
            () => {
                VQDCMgr.Ins.EventPt('fst_load_suc');
                login();
            },
            null,
            NATIVE_LOGIN_DELAY_MS,
        );
    }

    ReOpenLoginWnd(): void {
        nativeBridge.call('ClientLogout', 'isReopen');
    }

    QuerySubChannelID(): number {
        return this.GetData(PLATFORM_DATA.subChannel);
    }

    Pay(order: string, goods: number, count: number, price: number, description: string): void {
        const place = SOLD_PACKAGES.indexOf(goods) + 1;
        if (!place) {
            AddRmbMgr.Ins.endPayLock();
            return void ui.refuse(TEXT.rechargeGoodUnknown);
        }
        callShell('Pay', `p${String(place).padStart(2, '0')}`, description, count, price, order);
    }

    override GetData(id: number): any {
        return id in OPTIONS ? Number(nativeBridge.option(OPTIONS[id])) || 0 : super.GetData(id);
    }

    TakeAction(id: number, arg: { type?: number } | null): boolean {
        if (id !== PLATFORM_ACTION.share || !arg) return false;
        const { link, timelineTitle, friendTitle, subtitle } = BuildSettings.shellShare;
        if (arg.type === TO_TIMELINE) callShell('ShareTimeline', link, timelineTitle, subtitle);
        else callShell('ShareFriend', link, friendTitle, subtitle);
        return true;
    }
}
