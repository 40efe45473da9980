import { EFFECT } from '../growth';
import type { Rows } from '../rows';
import { decorations } from './decorations';
import { HEAD_RANKS } from './headRanks';

const HEAD_CARD = 21000000;
const WEEK = 604800;
const { life, attack, damage, guard } = EFFECT;

const item = (type: number, name: string, quality: number, desc: string, validSeconds = 0) => [
    type,
    name,
    quality,
    1,
    40,
    desc,
    0,
    1,
    0,
    '',
    validSeconds,
    1,
    0,
    0,
    0,
    0,
];

export default {
    s_item_type: [
        ...decorations.map(it => item(it.item, it.name, 4, `${it.desc}在個人資訊的「裝扮」中啟用。`)),
        item(102000001, '新芽頭環', 3, '七天內可啟用頭環「新芽頭環」，啟用後保留七天。', WEEK),
    ],
    s_item_decorate: decorations.map(it => [it.item, it.type, `decoration_${it.item}_png`, it.desc, '元寶商店', '可在元寶商店購買']),
    s_rank_pos: HEAD_RANKS.map((name, i) => [21001 + i, HEAD_CARD, i + 1, 100, 100, 0, 0, name, 0xffffff, `head_rank_${i + 1}_png`]),
    s_fashion_icon: [22000001, 22000002]
        .map(ring => [ring, `look_${ring}_png`, '', 100, 1, 0, 0, 0])
        .concat([8999998, 8999999].map(title => [title, `look_${title}_png`, '', 100, 1, 0, 0, 0])),
    s_suit_type: [[3, '赤霞套裝', 9000002, 5000002, 8000002, 6000001, 1]],
    s_suit_attr: [
        [7, 3, 2, attack, 300, life, 600],
        [8, 3, 3, attack, 600, life, 1200],
        [9, 3, 4, damage, 500, guard, 500],
    ],
} satisfies Rows;
