import { GOAL } from '../../game/constants/goalTypes';
import type { Rows } from './rows';

export default {
    s_achieve_relation: [
        [GOAL.godsEarned + 8, 24100013],
        [GOAL.godsEarned + 5, 24100001],
        [GOAL.godsEarned + 6, 24100003],
        [GOAL.godsEarned + 7, 24100004],
        [GOAL.godsEarned + 1, 24000001],
        [GOAL.godsEarned + 2, 24000002],
        [GOAL.godsEarned + 3, 24000003],
        [GOAL.godsEarned + 4, 24000004],
    ],
} satisfies Rows;
