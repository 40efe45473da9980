import type { Plays } from '#play';
import { HALL_TAB, ui, WND } from '#game';

/** The windows of the way into the game are only looked at: their controls would begin another login. */
const beforeLogin = { spare: true, mayBeEmpty: true } as const;

export default {
    samples: {
        [WND.accountSignIn]: beforeLogin,
        [WND.startScreen]: beforeLogin,
        [WND.loading]: beforeLogin,
        [WND.createRole]: beforeLogin,
        [WND.connecting]: beforeLogin,
        [WND.serverList]: beforeLogin,
        [WND.firstEntryGift]: beforeLogin,
        [WND.connectionLost]: beforeLogin,
        [WND.networkWait]: beforeLogin,
        [WND.questionnaire]: () => ui.openFor(WND.welfareHall, HALL_TAB.questionnaire),
        [WND.antiFraudNotice]: () => ui.openFor(WND.welfareHall, HALL_TAB.antiFraudNotice),
        [WND.diagnosticLog]: { mayBeEmpty: true, spare: ['copy_log'] },
    },
    ways: {
        'the questionnaire is answered once, and leaves the welfare hall': {
            commands: ['attr 100000206 20'],
            async play(p) {
                ui.openFor(WND.welfareHall, HALL_TAB.questionnaire);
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
    },
} satisfies Plays;
