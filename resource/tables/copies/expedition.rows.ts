// The buffs of an expedition.
import type { Rows } from '../rows';

const BUFFS: [id: number, name: string, effect: string][] = [
    [2241001, '戰意', '全隊戰力+20%'],
    [2242001, '療癒', '每場戰鬥後，存活者恢復15%生命'],
    [2243001, '曙光', '全隊戰力+10%，每場戰鬥後存活者恢復8%生命'],
];

export default {
    s_skill: BUFFS.map(([id, name, effect]) => ({ id, name, source_desc: effect, quality: 4 })),
} satisfies Rows;
