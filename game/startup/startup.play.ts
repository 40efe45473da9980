import type { Plays } from '#play';
import { AsyncDataProxy, ATTR, Config, DynFlag, HALL_TAB, ownName, ReOpenSDKLoginWnd, ui, WND, WndCreateRole, WndNamePre } from '#game';

const PASSWORD = 'secret1';

/** The windows of the way into the game are only looked at: their controls would begin another login. */
const beforeLogin = { spare: true, mayBeEmpty: true } as const;

export default {
    samples: {
        [WND.accountSignIn]: beforeLogin,
        [WND.startScreen]: beforeLogin,
        // The loading screen shows a random tip.
        [WND.loading]: { ...beforeLogin, mayDiffer: ['tips'] },
        [WND.createRole]: beforeLogin,
        [WND.connecting]: beforeLogin,
        [WND.serverList]: beforeLogin,
        [WND.firstEntryGift]: beforeLogin,
        [WND.connectionLost]: beforeLogin,
        [WND.networkWait]: beforeLogin,
        [WND.firstName]: () => WndNamePre.Ins.CheckOpen(),
        [WND.questionnaire]: () => ui.openFor(WND.welfareHall, HALL_TAB.questionnaire),
        [WND.antiFraudNotice]: () => ui.openFor(WND.welfareHall, HALL_TAB.antiFraudNotice),
        // The log belongs to the page, not to the player.
        [WND.diagnosticLog]: { mayBeEmpty: true, spare: ['copy_log'], mayDiffer: ['log'] },
    },
    ways: {
        'the questionnaire stays open over midnight, is answered once, and leaves the welfare hall': {
            async play(p) {
                ui.openFor(WND.welfareHall, HALL_TAB.questionnaire);
                await p.shown(WND.questionnaire);
                await p.command('day', `attr ${ATTR.onlineMinutes} 20`);
                await p.tap(WND.questionnaire, 'get');
                for (const _question of [1, 2, 3]) {
                    await p.tap((await p.row(WND.questionnaire, 'list', 1)).checkBGM);
                    await p.tap(WND.questionnaire, 'down');
                }
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.gone(WND.questionnaire);
            },
        },
        'the settings offer a battle speed as soon as its level is reached': {
            role: 'novice',
            async play(p) {
                const state = () => p.part(WND.gameSettings, 'spd1').currentState;
                await p.tap(WND.topBar, 'spd');
                await p.shown(WND.gameSettings);
                p.equal(state(), 'disabled');
                await p.command('level 20');
                await p.until(() => state() === 'up');
            },
        },
        'a new name shows although its window was closed before the answer came': async p => {
            ui.openFor(WND.rename, 0);
            await p.type(WND.rename, 'UserName', '雲中鶴');
            await p.silenceServer(true);
            await p.tap(WND.rename, 'BtnOK');
            await p.tap(WND.rename, 'BtnCancel');
            await p.dropConnection();
            await p.tap(WND.connectionLost, 'Btn_Yes');
            await p.reads('雲中鶴', WND.topBar);
        },
        'no name is bought that was corrected while the word filter looked at it': {
            commands: [`attr ${ATTR.flags} ${2 ** 30}`],
            async play(p) {
                const answers: (() => void)[] = [],
                    request = AsyncDataProxy.Ins.SafeReq;
                Config.WFILTER_URL = 'a slow one';
                AsyncDataProxy.Ins.SafeReq = ({ cbFunc }: any) => !!answers.push(() => cbFunc('0'));
                await p.tap(WND.topBar, 'game_setting');
                await p.tap(WND.playerInfo, 'change_name');
                const offer = async (name: string, corrected = name) => {
                    await p.type(WND.rename, 'UserName', name);
                    await p.tap(WND.rename, 'BtnOK');
                    await p.type(WND.rename, 'UserName', corrected);
                    answers.pop()!();
                    await p.wait(500);
                };
                await offer('雲中鶴鶴', '雲中鶴');
                await p.picture('corrected');
                p.equal(p.question(), undefined, 'The question');
                await offer('雲中鶴');
                await p.confirm();
                await p.gone(WND.rename);
                p.equal(ownName(), '雲中鶴');
                Config.WFILTER_URL = '';
                AsyncDataProxy.Ins.SafeReq = request;
            },
        },
        'who signs up again with his own password is signed in': {
            signedOut: true,
            async play(p) {
                const signUp = async (password: string) => {
                    await p.type(WND.accountSignIn, 'acc', p.account);
                    for (const field of ['password1', 'password2']) await p.type(WND.accountSignIn, field, password);
                    await p.tap(WND.accountSignIn, 'btnSignup');
                };
                await p.tap(WND.accountSignIn, 'tbSignUp');
                await signUp('another1');
                await p.reads('請更換帳號');
                await p.picture('taken');
                p.equal(p.part(WND.accountSignIn, 'acc').text, p.account, 'The typed account');
                await p.wait(1000);
                await signUp(PASSWORD);
                await p.shown(WND.startScreen, 'serG');
            },
        },
        'a finger that was down as the name’s window opened closes it, and the first gift still comes; after a logout neither does': {
            role: 'new',
            async play(p) {
                await p.shown(WND.gameIntro, 'goNext', 20);
                p.withholdFiles(3);
                await p.tap(WND.gameIntro, 'goNext');
                await p.hold(WND.bottomBar, 'btBattle', 8000);
                await p.tap(WND.firstEntryGift, 'close');
                await p.shown(WND.guideTalk);
                WndNamePre.Ins.CheckOpen();
                WndCreateRole.Ins.CheckOpen();
                ReOpenSDKLoginWnd();
                await p.wait(1000);
                p.equal(
                    [WND.firstName, WND.createRole].filter(id => p.isShown(id)),
                    [],
                    'The name and the job of who has left',
                );
            },
        },
        'a new player makes his role in its window, where the platform wants that': {
            signedOut: true,
            async play(p) {
                DynFlag.roleByWindow = true;
                await p.tap(WND.accountSignIn, 'tbSignUp');
                // Phones add a blank after a word.
                await p.type(WND.accountSignIn, 'acc', 'erin ');
                for (const field of ['password1', 'password2']) await p.type(WND.accountSignIn, field, PASSWORD);
                await p.tap(WND.accountSignIn, 'btnSignup');
                await p.shown(WND.startScreen, 'serG');
                await p.tap(WND.startScreen, 'BtBeginGame');
                await p.tap(WND.createRole, 'username');
                await p.wait(12000, 500);
                await p.type(WND.createRole, 'username', ' 雲中鶴 ');
                await p.tap(WND.createRole, 'found');
                await p.shown(WND.gameIntro, 'goNext', 20);
                await p.tap(WND.gameIntro, 'goNext');
                await p.shown(WND.firstEntryGift);
                await p.picture('first gift');
                await p.tap(WND.firstEntryGift, 'close');
                p.equal(ownName(), '雲中鶴');
                ReOpenSDKLoginWnd();
                await p.wait(1000);
                await p.signIn('erin ');
                await p.enter();
                p.equal(p.isShown(WND.gameIntro), false, 'The intro of the second login');
            },
        },
    },
} satisfies Plays;
