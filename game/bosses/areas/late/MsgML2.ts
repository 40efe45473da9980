import { requests } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML2);

/** Beats all personal bosses that are far enough below the player. */
export const OneKeySweepUserBossReq = ask(160);
