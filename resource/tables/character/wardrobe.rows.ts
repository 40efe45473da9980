import { LEV_GET_RING } from '../../../game/constants/cardAttributes';
import { EFFECT } from '../growth';
import { itemRow, type Rows } from '../rows';
import { decorations } from './decorations';
import { HEAD_RANKS } from './headRanks';

const WEEK = 604800;
const { life, attack, damage, guard } = EFFECT;

const item = (id: number, name: string, quality: number, desc: string, validSeconds = 0) =>
    itemRow(id, name, quality, 40, desc, { valid_time: validSeconds, is_unstackable: true });

export default {
    s_item_type: [
        ...decorations.map(it => item(it.item, it.name, 4, `${it.desc}在個人資訊的「裝扮」中啟用。`)),
        item(102000001, '新芽頭環', 3, '七天內可啟用頭環「新芽頭環」，啟用後保留七天。', WEEK),
    ],
    s_item_decorate: decorations.map(it => [it.item, it.type, `decoration_${it.item}_png`, it.desc, '元寶商店', '可在元寶商店購買']),
    s_rank_pos: HEAD_RANKS.map((name, i) => ({
        id: 21001 + i,
        type_id: LEV_GET_RING,
        rank: i + 1,
        scaleX: 100,
        scaleY: 100,
        name,
        color: 0xffffff,
        img: `head_rank_${i + 1}_png`,
    })),
    // Two head rings and two titles
    s_fashion_icon: [22000001, 22000002, 8999998, 8999999].map(id => ({ id, imageBoy: `look_${id}_png`, scaleIcon: 100, scaleMode: 1 })),
    s_suit_type: [[3, '赤霞套裝', 9000002, 5000002, 8000002, 6000001, 1]],
    s_suit_attr: [
        [7, 3, 2, attack, 300, life, 600],
        [8, 3, 3, attack, 600, life, 1200],
        [9, 3, 4, damage, 500, guard, 500],
    ],
} satisfies Rows;
