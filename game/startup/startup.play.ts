import type { Plays } from '#play';
import { WND } from '#game';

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
        [WND.questionnaire]: { mayBeEmpty: true },
        [WND.diagnosticLog]: { mayBeEmpty: true, spare: ['copy_log'] },
    },
} satisfies Plays;
