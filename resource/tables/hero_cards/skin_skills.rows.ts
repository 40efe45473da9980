import type { Rows } from '../rows';

const FIRST_SKILL = 2221;
/** Ranks at which a skill gains its levels: of a kind's own card, and of a look. */
const BASE_RANKS = [3, 10, 20, 30, 40],
    LOOK_RANKS = [1, 3, 5, 8, 10];

const SKILLS: [card: number, name: string, effect: string][] = [
    [4000001, '晨風', '全隊速度'],
    [4000002, '霜羽', '全隊傷害減免'],
    [5000001, '踏雲', '全隊生命'],
    [5000002, '烈蹄', '全隊傷害加深'],
    [6000001, '破曉', '全隊攻擊'],
    [6000002, '月華', '全隊攻擊'],
    [7000001, '靜心', '全隊防禦'],
    [7000002, '鎮海', '全隊生命'],
    [4000003, '焚天', '全隊攻擊'],
    [5000003, '紫電', '全隊速度'],
    [6000003, '驚雷', '全隊傷害加深'],
    [7000003, '蓮華', '全隊傷害減免'],
];

const levels = SKILLS.flatMap(([card, name, effect], i) => {
    const isLook = card % 10 > 1;
    return (isLook ? LOOK_RANKS : BASE_RANKS).map((rank, step) => ({
        card,
        rank,
        name,
        id: (FIRST_SKILL + i) * 1000 + step + 1,
        quality: isLook ? 5 : 3,
        desc: `攜帶時，${effect}+${(isLook ? 3 : 2) * (step + 1)}%`,
    }));
});

export default {
    s_skill: levels.map(({ id, name, desc, quality }) => ({ id, name, source_desc: desc, quality })),
    s_skill_sign: SKILLS.map((_, i) => [FIRST_SKILL + i, 'sign_aid_png', '援護', '', '']),
    s_card_skin_skill: levels.map(({ id, card, rank }) => [id, card, rank, id]),
} satisfies Rows;
