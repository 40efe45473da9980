import { DAILY_GOAL } from '../../game/constants/goalTypes';
import type { Rows } from './rows';

export default {
    s_achieve_multiple_award: [
        [1, DAILY_GOAL.signInDays, 7, 2, 102, 50],
        [2, DAILY_GOAL.signInDays, 15, 2, 102, 100],
        [3, DAILY_GOAL.signInDays, 30, 3, 102, 200],
    ],
} satisfies Rows;
