/*
 * Plays the game from end to end on six platform pages and checks what passes between the two
 * sides. A play acts as the player with taps and sign-ins, and as the platform with
 * `p.platform.answer` or `nativeTells`; then it compares the dialogs that show and the calls that
 * the platform has recorded. Helpers at the top share the ways a login can fail or start again.
 * The steps of a play build on each other, since the recorded calls add up and payments need an
 * earlier login.
 */
import { AddRmbMgr, Config, DynFlag, reportedRole, SDKProxy, ui, VqConnectServer, WND } from '#game';
import type { Play, Plays } from '#play';

const page = globalThis as Record<string, any>;
/**
 * The callback is looked up at each call and not when the module loads, so the page may install it
 * later.
 */
const nativeTells = (name: string, text = '') => page.VQNativeCallback(name, text);
/**
 * Goes straight to the proxy and so passes by `AddRmbMgr.PrepareToBuy2`. Order, count and price
 * are fixed, which lets the plays compare the platform's `Pay` call with exact values.
 */
const pay = (goods: number) => SDKProxy.Ins.Pay('order1', goods, 1, 600, '元寶');

/** The page's loading panel must not hide the dialog. */
async function dismissFailure(p: Play): Promise<void> {
    await p.shown(WND.confirm);
    // An element that is gone gives undefined and one that isn't displayed gives null, so both
    // pass as false.
    p.equal(!!document.getElementById('loadingfill')?.offsetParent, false, 'The loading panel');
    await p.confirm();
}

async function refuseLogin(p: Play): Promise<void> {
    await p.platform.answer('login', false);
    await dismissFailure(p);
}

/** A web service is out of reach. Call the result when it is back. */
function lose(service: string): () => void {
    // Keeps the function that is in place now. With two services lost at once, the later loss has
    // to end first, or its restore would bring the earlier one back.
    const { fetch } = page;
    // The promise resolves with status 502 instead of rejecting: the game meets a server that
    // answers badly, not a broken connection. Other addresses still go through.
    page.fetch = (url: string, ...how: unknown[]) =>
        url.includes(service) ? Promise.resolve(new Response('', { status: 502 })) : fetch(url, ...how);
    return () => (page.fetch = fetch);
}

async function loseLogin(p: Play): Promise<void> {
    // The platform's own login succeeds here, and only the account service fails. The service
    // returns after the dialog is dismissed, so the failure is sure to have been seen.
    const end = lose('login_req');
    await p.signIn(p.account);
    await dismissFailure(p);
    end();
}

/** Nobody enters with an account that the platform has logged out. */
async function logInAgain(p: Play): Promise<void> {
    await p.shown(WND.startScreen);
    // Read only after the start screen shows, because the logout takes a while and the flag could
    // still be true before that.
    p.equal(DynFlag.IsLoginEnd, false, 'Being in the game');
    await p.tap(WND.startScreen, 'BtBeginGame');
    await p.signIn(p.account);
    await p.enter();
}

/**
 * A receipt travels between a begin mark and an end mark, so the three calls must keep this order.
 */
function handReceipt(text: string): void {
    const mark = (key: string) => nativeTells('VQSDK_OnTakeActionCB', JSON.stringify({ actDesc: 'obj', objDesc: { key } }));
    mark('app_transcheck_beg');
    nativeTells('VQSDK_AppTransOrder', text);
    mark('app_transcheck_end');
}

/**
 * Each key says what its play proves. Plays with `signedOut` start before any login and bring the
 * player in themselves; the others name a role to play with.
 */
export default {
    ways: {
        'the common script: a refused login is asked again, and levels reach data collection and logger': {
            page: 'on-allsdk.html',
            role: 'novice',
            commands: ['level 19'],
            signedOut: true,
            async play(p) {
                await refuseLogin(p);
                await p.logIn();
                await p.pauseFights();
                await p.command('level 20');
                await p.command('level 21');
                const reports = () => p.platform.calls('CollectRoleData').map(([kind, role]) => `${kind} ${role.roleLevel}`);
                // Waits for the last report before comparing the whole list. From level 19 the two
                // commands give `LevelUp 20` and `LevelUp 21`, with `ValidRole 20` once between
                // them; a repeated or misplaced report fails the comparison.
                await p.until(() => reports().includes('LevelUp 21'));
                p.equal(reports(), ['Login 19', 'LevelUp 20', 'ValidRole 20', 'LevelUp 21']);

                page.ToraviDcLogger.end();
                const sent = (type: string) => p.platform.calls('jspush').filter(([message]) => message.msgType === type);
                // The expected list has one entry, so a second message of the same type fails as
                // much as none.
                for (const type of ['role.login', 'device.heartbeat'])
                    p.equal(
                        sent(type).map(([it]) => [it.roleName, it.channel, it.serverName]),
                        [[reportedRole().name, 157, '晨曦']],
                        type,
                    );
                pay(1);
                await p.platform.answer('pay', false);
                await p.reads('付款已取消', WND.confirm);
                await p.confirm();

                // The platform renews its login, and then brings another account.
                page.vq_allsdk.Login();
                await p.signIn(p.account);
                await p.wait(1000);
                // A renewed login of the same account must not disturb the game. The second of
                // waiting gives a wrong return to the start screen time to appear.
                p.equal([DynFlag.IsLoginEnd, p.isShown(WND.startScreen)], [true, false], 'The game after a renewed login');
                page.vq_allsdk.Login();
                // Another account can't go on with the running game: it has to enter anew, and the
                // role reported afterwards must be its own.
                await p.signIn('bob');
                await p.enter();
                p.equal(reportedRole().account, '10002', 'The account');
            },
        },
        'a mini-game asks anew for an expired login, and gives each new account its role': {
            page: 'on-wx.html',
            signedOut: true,
            async play(p) {
                await p.signIn('carol');
                await p.shown(WND.startScreen, 'serG', 60);
                // Spoils the token after a good login. The first press on the button then meets
                // the expired login, and the press after the dialog makes the platform ask again.
                VqConnectServer.Ins['sevToken'] = 'expired';
                await p.tap(WND.startScreen, 'BtBeginGame');
                await p.reads('登入已過期', WND.confirm);
                await p.confirm();
                await p.tap(WND.startScreen, 'BtBeginGame');
                await p.signIn('carol');
                await p.enter();
                await p.shown(WND.gameIntro);
                // The introduction must show a second time, which proves that dave gets a new role
                // and doesn't take over carol's.
                SDKProxy.Ins.Logout();
                await p.signIn('dave');
                await p.enter();
                await p.shown(WND.gameIntro);
            },
        },
        'a platform that never answers the login is asked again': {
            page: 'on-allsdk.html',
            signedOut: true,
            async play(p) {
                document.querySelector('[data-question=login]')!.remove();
                // As long as `LOGIN_PATIENCE_MS` in `SDKProxy`, whose timer then offers the login
                // again. Change both together, or the hint on the start screen may come too late
                // for this play.
                await p.wait(20_000);
                await p.reads('還沒有登入', WND.startScreen);
                await p.picture('no login');
                await p.tap(WND.startScreen, 'BtBeginGame');
                await p.signIn('carol');
                await p.enter();
            },
        },
        'at night the play-time limit logs the player out': {
            page: 'on-allsdk.html?playTimeLimit',
            role: 'novice',
            async play(p) {
                p.equal(p.question(), undefined, 'A question at noon');
                await p.command('away 660');
            },
            async afterReload(p) {
                await p.reads('22:00', WND.confirm);
                await p.confirm();
                await p.platform.asks('login');
                p.equal(DynFlag.IsLoginEnd, false, 'Being in the game');
            },
        },
        'the older script logs in after a refusal, pays, shares and logs out': {
            page: 'on-agent.html',
            signedOut: true,
            async play(p) {
                await p.platform.answer('login', false);
                // Here no dialog follows the refusal, so `refuseLogin` would wait in vain; the
                // player presses the button to be asked again.
                await p.tap(WND.startScreen, 'BtBeginGame');
                await p.logIn();
                pay(2);
                await p.platform.answer('pay');
                // The game server doesn't know this order.
                await p.reads('付款沒有完成', WND.confirm);
                await p.confirm();
                // Compares the whole object, so an extra field fails too. The server's number and
                // name aren't among the arguments of `pay`; they are added on the way to the
                // platform.
                p.equal(p.platform.calls('Pay')[0][0], {
                    orderID: 'order1',
                    goodsID: 2,
                    goodsCount: 1,
                    rmb: 600,
                    emoney_desc: '元寶',
                    serverID: 1,
                    serverName: reportedRole().serverName,
                });
                // The same action gives false without an argument and true with a `uid`. The two
                // calls together may reset the share text only once.
                p.equal([Config.OPEN_SHARE, SDKProxy.Ins.TakeAction(0), SDKProxy.Ins.TakeAction(0, { uid: 1 })], [true, false, true]);
                p.equal(p.platform.calls('ResetShareContent').length, 1, 'Resets of the share text');
                await p.platform.answer('share', false);
                SDKProxy.Ins.Logout();
                await logInAgain(p);
            },
        },
        'one wish makes one order while the payment window loads; an earlier credit leaves the next window open': {
            page: 'on-agent.html',
            role: 'novice',
            commands: ['guide', 'level 20', 'pay 1'],
            async play(p) {
                const buy = async () => p.tap((await p.row(WND.rechargePackages, 'list')).btn_do),
                    calls = (name: string) => p.platform.calls(name).length;
                await p.pauseFights();
                ui.openFor(WND.recharge, 1);
                await buy();
                await p.platform.answer('pay', false);
                await p.confirm();
                await p.wait(600);
                await buy();
                await p.platform.asks('pay');
                // Meanwhile the game asks about the first order.
                await p.wait(4400);
                // The first tap was refused by the platform and the second opened a window, which
                // makes two `Pay` calls. This third tap comes about 4.4 seconds after the second
                // and must add none.
                await buy();
                await p.reads('操作太頻繁', WND.confirm);
                await p.picture('second wish');
                await p.confirm();
                p.equal(calls('Pay'), 2, 'Payment windows after a refusal and two taps');

                await p.wait(5000);
                await buy();
                await p.until(() => calls('Pay') === 3);
                // Answers the second order while the third is open as well. Its credit must not
                // close the newer window, hence no `ClosePay` until the last answer.
                await p.platform.answer('pay');
                await p.confirm();
                p.equal(calls('ClosePay'), 0, 'Closings by the earlier credit');
                await p.platform.answer('pay');
                await p.until(() => calls('ClosePay'));
            },
        },
        'who has paid waits for the credit before he can pay again': {
            page: 'on-agent.html',
            role: 'novice',
            commands: ['guide', 'level 20', 'pay 1'],
            async play(p) {
                const buy = async () => p.tap((await p.row(WND.rechargePackages, 'list')).btn_do),
                    { fetch } = page;
                let credit = () => {};
                // Holds the credit back: the platform hears at once that its message was accepted,
                // while the real request waits in `credit` until the play sends it.
                page.fetch = (url: string, ...how: unknown[]) => {
                    if (!url.includes('/platform/pay')) return fetch(url, ...how);
                    credit = () => void fetch(url, ...how);
                    return Promise.resolve(new Response('{"code":1}'));
                };
                await p.pauseFights();
                ui.openFor(WND.recharge, 1);
                await buy();
                await p.platform.answer('pay');
                await p.wait(8000);
                await buy();
                // This text differs from the one for quick taps, so it shows that the pending
                // credit is what stops the purchase.
                await p.reads('正在確認', WND.confirm);
                await p.picture('credit awaited');
                await p.confirm();
                credit();
                await p.reads('付款成功', WND.confirm);
                await p.confirm();
                await buy();
                await p.platform.asks('pay');
            },
        },
        'the native shell logs in, sells only packages with a code, and logs out': {
            page: 'on-shell.html',
            signedOut: true,
            async play(p) {
                await p.platform.answer('login', false);
                await p.logIn();
                p.equal(SDKProxy.Ins.QuerySubChannelID(), 7, 'The sub-channel');
                p.equal(p.platform.calls('LoginLog').length, 1, 'Login reports');
                for (const goods of [8, 33]) pay(goods);
                // Two goods but one call: the package without a code never reaches the shell. The
                // string joins code, description, count, price and order.
                p.equal(p.platform.calls('Pay'), [['p29|元寶|1|600|order1']]);
                await p.platform.answer('pay');
                // A package without a code doesn't hold back the next.
                AddRmbMgr.Ins.PrepareToBuy2(161);
                await p.wait(1000);
                AddRmbMgr.Ins.PrepareToBuy2(1);
                await p.platform.answer('pay');
                await p.until(() => p.platform.calls('PaySuf').length);
                nativeTells('LogoutCallBack');
                await logInAgain(p);
            },
        },
        'the native app logs in after a refusal, has a receipt finished, and logs out': {
            page: 'on-app.html',
            signedOut: true,
            async play(p) {
                await refuseLogin(p);
                handReceipt('left');
                await p.logIn();
                pay(1);
                p.equal(JSON.parse(p.platform.calls('VQSDK_Pay')[0][0]).info.id, 1, 'The package');
                const kept = () => p.platform.calls('VQSDK_setExtraData').map(([text]) => text),
                    end = lose('ploz_recharge');
                await p.platform.answer('pay');
                await p.wait(2000);
                end();
                await p.until(() => kept().includes('{ "key": "finish_transid", "val": "receipt-order1" }'), 15);
                p.equal(kept().includes('{ "key": "finish_transid", "val": "left" }'), true, 'The receipt from before the login');
                // Level changes are left out because their number doesn't matter here. Two
                // `finish_transid` entries stand for the receipts `left` and `receipt-order1`,
                // each finished once.
                p.equal(
                    kept()
                        .map(text => JSON.parse(text).key)
                        .filter(key => key !== 'chg_level'),
                    ['sdktoken', 'SDKAccountID', 'roleInfo', 'finish_transid', 'finish_transid'],
                );
                // A player who has cancelled may want another good at once.
                for (const goods of [1, 2]) {
                    await p.wait(600);
                    AddRmbMgr.Ins.PrepareToBuy2(goods);
                    await p.platform.answer('pay', false);
                }
                nativeTells('VQSDK_OnLogOut');
                await logInAgain(p);
                // As at the end of a minor's play time.
                SDKProxy.Ins.Logout();
                await p.platform.asks('login');
                p.equal(DynFlag.IsLoginEnd, false, 'Being in the game');
            },
        },
        'a receipt waits for the role that has paid, also while another one plays on the next server': {
            page: 'on-app.html',
            role: 'novice',
            async play(p) {
                const finished = (receipt: string) => p.platform.calls('VQSDK_setExtraData').some(([text]) => text.includes(receipt));
                async function changeServer(id: number): Promise<void> {
                    nativeTells('VQSDK_OnLogOut');
                    await p.shown(WND.startScreen);
                    await p.tap(WND.startScreen, 'BtBeginGame');
                    await p.signIn(p.account);
                    await p.tap(WND.startScreen, 'BtChoice');
                    await p.tap((await p.row(WND.serverList, 'list1', 1)).button);
                    await p.tap((await p.row(WND.serverList, 'list', server => server.id === id)).serIP1);
                    await p.enter();
                }
                pay(1);
                await changeServer(2);
                handReceipt('first');
                await p.passIntro();
                // Gives the game time to finish the receipt wrongly; without the pause the check
                // for false would prove little.
                await p.wait(1000);
                p.equal([DynFlag.IsLoginEnd, VqConnectServer.Ins.GetSvrID(), finished('first')], [true, 2, false]);
                await changeServer(1);
                await p.until(() => finished('first'));
            },
        },
        'the quick-game platform logs in after a refusal, and is asked to pay': {
            page: 'on-uc.html',
            signedOut: true,
            async play(p) {
                // Three attempts in a row: the account service fails, the platform refuses, then
                // the login succeeds. After either failure the platform must ask again without a
                // press on the start screen.
                await loseLogin(p);
                await refuseLogin(p);
                await p.logIn();
                pay(1);
                await p.platform.answer('pay');
                SDKProxy.Ins.Logout();
                // The player closes the platform's login, which tells nobody, and wants to enter.
                (await p.platform.asks('login')).closest('[data-question]')!.remove();
                // The press shortens the proxy's remaining patience to at most 3000 ms, so the
                // hint comes soon and not after the full 20 seconds.
                await p.tap(WND.startScreen, 'BtBeginGame');
                await p.reads('還沒有登入', WND.startScreen, 4);
                await p.picture('closed login');
                await p.tap(WND.startScreen, 'BtBeginGame');
                await p.signIn(p.account);
                // Deliberately without `p.enter`: the press before the sign-in already said that
                // the player wants to enter, and must be remembered.
                await p.until(() => DynFlag.IsLoginEnd, 20, 'the game, without another press');
            },
        },
    },
} satisfies Plays;
