/*
 * Pretends to be the platform's page object in two forms, both answering the game through
 * callbacks. The common form keeps the callbacks from `SDKInit` in `on`, and login, payment,
 * sharing and logout report there; extra calls go by name through `ExtendAPI`. The older form
 * keeps its own callbacks from `Init` and takes some actions by number. Answers come from a sheet
 * shown to the player or from a microtask, so the game hears them after its call has returned.
 */
import { authorise, calls, certify, follow, has, later, logIn, noting, pay, taking, type Callback } from './core';
import { whileHidden } from './miniGame';
import { invitations } from './openData';
import { ask } from './sheet';

const DAILY_SHARE = 1;
const answering = (answer: unknown) => (_: unknown, callback: Callback | null) => later(callback, answer);
const asking = (_: unknown, callback: Callback | null) => void ask('authorise').then(yes => callback?.(!!yes));
/**
 * Reports a share only when the player agreed; a refusal stays silent. The game still sees itself
 * hidden and shown again in both cases.
 */
const share = () => whileHidden(ask('share')).then(yes => yes && on.share({ type: DAILY_SHARE }));

/** The named calls that get an answer. */
const EXTENSIONS: Record<string, (params: any, callback: Callback) => unknown> = {
    // The callback comes inside the parameters here, not as the third argument.
    IsCreateRole: ({ func }) => later(func, 1),
    OpenShare: answering(true),
    CheckFocus: (_, callback) => later(callback, has('followed')),
    /** 1 stands for an Android phone. */
    GetDeviceID: () => '1',
    ShowSwitchAcc: () => true,
    Certification: (_, callback) => void certify(callback),
    Authorization: (_, callback) => void authorise(callback),
    AddShurtCut: asking,
    SendToDesk: asking,
    Subcrib: asking,
    ShowShareMenu: () => void share(),
    // Takes the first of the requested keys and gives the number of accepted invitations under
    // that same key.
    GetUserInteractiveData: ({ key: [key] }, callback) =>
        later(callback, { data: { ret: 0, msg: { kv_list: [{ key, value: invitations.count }] } } }),
};

/**
 * Empty until `SDKInit` has run, so the game must call that before it logs in, pays, shares or
 * logs out.
 */
let on: Record<'login' | 'pay' | 'share' | 'logout', Callback>;

/** The platforms' common page object. */
export const allSdk = {
    PAY_PARAMS: class {},
    // Stands outside `noting` because it notes the extension's own name instead of "ExtendAPI". An
    // unknown name is noted too, but gives undefined and leaves the callback uncalled.
    ExtendAPI(name: string, params: unknown, callback: Callback) {
        calls.push([name, params]);
        return EXTENSIONS[name]?.(params, callback);
    },
    ...noting({
        ...taking('ScriptTagInit', 'ScriptTagInitAsync', 'SetGameScreenSize', 'GetSeverListSuf', 'CollectRoleData', 'PaySuf', 'EventLog'),
        SDKInit(login: Callback, onPay: Callback, share: Callback, logout: Callback, onInit: Callback) {
            on = { login, pay: onPay, share, logout };
            later(onInit, true);
        },
        // A refused login is reported as well, with null for the info.
        Login: () => void logIn().then(info => on.login(info, true)),
        Logout: () => later(on.logout, true),
        Pay: ({ orderID }: { orderID: string }) => void pay(orderID, on.pay),
        OpenFocus: () => 1,
        Focus: (_: null, callback: Callback) => void follow().then(callback),
        Share: () => void share(),
        ShowShareTips: () => false,
    }),
};

type AgentCallbacks = Record<'share' | 'pay', Callback>;

/** The older form of it. */
export function agentSdk(): object {
    let agentOn: AgentCallbacks;
    const ACTIONS: Record<number, () => unknown> = {
        // Unlike the common form, this one reports a refusal too, as false in the second argument.
        0: () => ask('share').then(yes => agentOn.share(DAILY_SHARE, !!yes)),
        1: follow,
    };
    const vqAllSDK = noting({
        ...taking('SetGameScreenSize', 'SetLogoutCallback', 'SetShareParams', 'SetShareContent', 'ResetShareContent', 'ClosePay'),
        Init(_channel: number, _product: string, share: Callback, onPay: Callback, onInit: Callback) {
            agentOn = { share, pay: onPay };
            later(onInit, true);
        },
        Login: (callback: Callback) => void logIn().then(info => callback(!!info, info)),
        Logout: (callback: Callback) => later(callback, true),
        Pay: ({ orderID }: { orderID: string }) => void pay(orderID, agentOn.pay),
        // Returns true at once, even for a number without an action; the outcome of a share comes
        // later through the callback.
        DoAction(action: number) {
            void ACTIONS[action]?.();
            return true;
        },
        GetShareParamsValueByKey: (key: string) => $_GET[key] ?? '',
        ShareTips: () => false,
        GetExtParams: () => '',
        OpenFocus: () => 1,
        // Only a request with an `sdktype` field is answered, by way of the certification
        // question.
        ExtendAPI: (request: object, callback: Callback) => void ('sdktype' in request && certify(callback)),
    });
    return { vqAllSDK, S_PAY_DATA: class {} };
}
