import { JUMP } from '../../../game/constants/jumpIds';
import { itemRow, recipeRow, type Rows } from '../rows';

/** What players duel for: pieces of the looks of wings, mounts, weapons and talismans (card kinds 4 to 7), in qualities 5 to 8. */
const FIRST = 4801;
const KINDS = ['羽翼', '坐騎', '神武', '法寶'];
const GRADES = ['稀有', '史詩', '傳說', '神話'];
/** What so many pieces make, for each grade: rank material, a pill, a rank pill, the plan of a look. */
const MADE = [
    { first: 32, step: 1, pieces: 1 },
    { first: 2201, step: 1, pieces: 3 },
    { first: 2211, step: 1, pieces: 40 },
    { first: 84000003, step: 1000000, pieces: 200 },
];
const FIRST_SOURCE = 320000,
    DUEL_JUMP = JUMP.chipDuel;
const [COMPOSE_TAB, GROUP] = [1, 7];

const chips = KINDS.flatMap((kind, k) =>
    GRADES.map((grade, i) => ({
        id: FIRST + GRADES.length * k + i,
        name: `${grade}${kind}片`,
        card: (4 + k) * 1000000 + 1,
        level: i + 1,
        i,
        k,
    })),
);

export default {
    s_chip_battle: chips.map(({ id, card, level }) => [id, card, level]),
    s_item_type: chips.map(({ id, name, i }) => {
        const made = ['培養材料', '丹藥', '進階丹', '外觀圖紙'][i];
        return itemRow(id, name, 5 + i, 10, `從碎片爭奪中獲得，${MADE[i].pieces}片可合成${made}。`);
    }),
    s_item_create: chips.map(({ id, i, k }) => {
        const { first, step, pieces } = MADE[i];
        return recipeRow(first + step * k, COMPOSE_TAB, GROUP, [[id, pieces]]);
    }),
    // Where they are found
    s_item_cfg: chips.map(({ id }) => [FIRST_SOURCE + id, id, DUEL_JUMP, 'city_stage_png']),
    s_battle_skip: [{ id: 90, actType: 90, skip_round: 1, max_skip_round: 1 }],
} satisfies Rows;
