import { range, type Rows } from './rows';

/** What the first skills of god mercenaries add, as the skill tip shows it. */
export default {
    s_skill_effect_display: [2101, 2102, 2103].flatMap(skill =>
        range(1, 3).map(level => ({ id: 1000 * skill + level, type1: 1, value1: 500 * level, type2: 2, value2: 100 * level })),
    ),
} satisfies Rows;
