import { GOAL } from '../../game/constants/goalTypes';
import type { Rows } from './rows';

export default {
    s_guild_exchange: [
        [1, 1, 480, GOAL.guildExchange],
        [2, 1, 481, GOAL.guildExchange + 1],
        [3, 1, 482, GOAL.guildExchange + 2],
        [4, 1, 40001, GOAL.guildExchange + 3],
    ],
} satisfies Rows;
