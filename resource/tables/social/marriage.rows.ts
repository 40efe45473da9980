import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, range, type Rows } from '../rows';

/** Up to this level `s_couple_chuangong` has rows of its own. */
const KNOWN_LEVEL = 120,
    LAST_LEVEL = 210;
const RING_CARD = 26000001;

const gift = (id: number, rings: number, chats: number, points: number, money: number) =>
    giftRows(
        id,
        [ITEM.card, RING_CARD],
        [ITEM.ringRankItem, rings],
        [ITEM.chatItem, chats],
        [ITEM.friendPoints, points],
        [ITEM.money, money],
    );

/** Where couples earn what their shops take: their copy, and the transfers of experience. */
const sources = (coin: number) => [
    [320000 + coin, coin, 274, 'entry_heart_png'],
    [321000 + coin, coin, 289, 'entry_heart_png'],
];

export default {
    s_item_cfg: [...sources(47), ...sources(48)],
    // The weddings, the simplest first.
    s_gift: [...gift(1240000, 60, 20, 50, 100000), ...gift(1240001, 200, 50, 100, 300000), ...gift(1240002, 2000, 200, 500, 2000000)],
    s_couple_chuangong: range(KNOWN_LEVEL + 1, LAST_LEVEL).map(level => [level, 500 * level, level < 160 ? 4 : 5]),
} satisfies Rows;
