/*
 * Imitates three native hosts: two kinds of shell around the page and a quick-game object. The
 * shells answer by calling the page's global `VQNativeCallback` with a name and a text, so that
 * function must exist before an answer comes. The quick game answers login through the callbacks
 * in its argument. Account and payment questions are shared with the other platforms.
 */
import { askAccount, later, logIn, noting, takePayment, taking, type Callback } from './core';
import { ask } from './sheet';

const OPTIONS: Record<string, string> = { 'vq.qolm.channelId': '7', 'vq.vz.appIDFA': 'demo-device', 'vq.vz.appType': '1' };
const getOption = (key: string) => OPTIONS[key];

/** Calls the game by name. */
const tell = (name: string, text: string | object = '') =>
    (globalThis as Record<string, any>).VQNativeCallback(name, typeof text === 'string' ? text : JSON.stringify(text));

export function shell(): object {
    // The shell keeps its login up until the player is in.
    const ClientLogin = (): void => void logIn().then(resp => (resp ? tell('LoginCallBack', { code: 1, resp }) : ClientLogin()));
    // A refusal isn't told to the game, and a consent comes with an empty text.
    const share = () => void ask('share').then(yes => yes && tell('ShareCallBack'));
    return noting({
        ...taking('EventLog', 'VQSDK_DC_Init', 'CreateRoleTime', 'RegisterLog', 'LoginLog', 'LevelUpLog', 'PaySuf'),
        getOption,
        ClientLogin,
        // Logging out opens the login question again, after the call has returned.
        ClientLogout: () => later(ClientLogin),
        // Goods, name, count, price and order.
        Pay: (fields: string) => void takePayment(fields.split('|')[4]),
        ShareTimeline: share,
        ShareFriend: share,
    });
}

export function app(): object {
    const mark = (key: string) => tell('VQSDK_OnTakeActionCB', { actDesc: 'obj', objDesc: { key } });
    // The receipt travels in pieces between a begin and an end mark, and the order of the calls
    // matters: for order "1-17" the pieces join to "receipt-1-17".
    const sendReceipt = (order: string) => {
        mark('app_transcheck_beg');
        for (const piece of ['receipt', '-', order]) tell('VQSDK_AppTransOrder', piece);
        mark('app_transcheck_end');
    };
    return noting({
        ...taking('EventLog', 'VQSDK_TakeAction', 'VQSDK_setExtraData'),
        getOption,
        // A refusal also gets an answer, an empty object without a code.
        VQSDK_OpenLoginWnd: () =>
            void askAccount().then(it => tell('VQSDK_OnLogin', it ? { code: 1, sdkuid: it.uname, sdktoken: it.token, ext: '' } : {})),
        // The order comes as JSON text. The game hears the result first, and the receipt follows
        // only for a paid order.
        VQSDK_Pay(order: string) {
            const { orderID } = JSON.parse(order);
            void takePayment(orderID).then(isPaid => {
                tell(isPaid ? 'VQSDK_OnPayDone' : 'VQSDK_OnPayFailed', {});
                if (isPaid) sendReceipt(orderID);
            });
        },
    });
}

/** Its code for the player is "password hash:account". */
export function quickGame(): object {
    return noting({
        login: ({ success, fail }: { success: Callback; fail: Callback }) =>
            void askAccount().then(it => (it ? success({ code: `${it.token}:${it.uname}` }) : fail())),
        // The game gets no answer here; a paid order is told to the game server alone.
        requestPayment: ({ orderId }: { orderId: string }) => void takePayment(orderId),
    });
}
