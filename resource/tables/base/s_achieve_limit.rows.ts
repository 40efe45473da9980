import { DAILY_GOAL, GOAL, RING_GOAL } from '../../../game/constants/goalTypes';
import type { Rows } from '../rows';

export default {
    s_achieve_limit: [
        [RING_GOAL.teamCopies, 55, 1, 0],
        [RING_GOAL.seniorCopies, 60, 1, 0],
        [DAILY_GOAL.escorts, 65, 1, 0],
        [DAILY_GOAL.guildWorship, 53, 1, 0],
        [DAILY_GOAL.guildCopies, 53, 1, 0],
        [GOAL.guildActivity, 53, 1, 0],
    ],
} satisfies Rows;
