import { JUMP } from '../../../game/constants/jumpIds';
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { SHOP } from '../../../game/constants/shopTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { cardsOf } from '../growth';
import { giftRows, shopGood, type Rows } from '../rows';

/** Places of the ladders, the last one included. */
const BRACKETS = [
    [1, 1],
    [2, 2],
    [3, 3],
    [4, 10],
    [11, 50],
    [51, 100],
];
const ARENA_GIFT = 7320000,
    GLORY_GIFT = 7320010;
const FIRST_AWARD = 1101;
const FIRST_SOURCE = 320000,
    ARENA_JUMP = JUMP.arena,
    GLORY_JUMP = JUMP.glory;
const GLORY_LADDERS = [0, 1, 2].map(i => RANK_TYPE.glory + i);
const GODS = cardsOf(CARD_KIND.godMercenary);

/** The goods that places of the first glory ladder unlock: gift, price, place. */
const PLACE_SHOP = SHOP.rankPlace;
const WARES = [
    [['初級神將丹×10', ITEM.godPill, 10], 90, 0],
    [['奪寶挑戰券×2', ITEM.chipPkTicket, 2], 150, 0],
    [['靈獸果×20', ITEM.petRankItem, 20], 60, 50],
    [['高級神將丹×10', ITEM.highGodPill, 10], 180, 30],
    [['神星石×10', ITEM.godStarStone, 10], 200, 10],
    [['召喚令×2', ITEM.callItem, 2], 560, 3],
] as const;
const WARE_GIFT = 7320020;

export default {
    s_gift: [
        ...BRACKETS.flatMap((_, i) => [
            ...giftRows(
                ARENA_GIFT + i,
                [ITEM.pkPoints, 1200 - 200 * i],
                [i < 4 ? ITEM.arenaTicket : ITEM.money, i < 4 ? 4 - i : 60000 - 5000 * i],
            ),
            ...giftRows(
                GLORY_GIFT + i,
                [ITEM.gloryCurrency, 600 - 100 * i],
                [i < 4 ? ITEM.gloryTicket : ITEM.giftMoney, i < 4 ? 4 - i : 100],
            ),
        ]),
        // Places 31 to 50 of the arena
        ...giftRows(ARENA_GIFT + 6, [ITEM.pkPoints, 300], [ITEM.money, 37500]),
        ...WARES.flatMap(([[, item, count]], i) => giftRows(WARE_GIFT + i, [item, count])),
    ],
    s_pk_daypos_award: GLORY_LADDERS.flatMap((type, ladder) =>
        BRACKETS.map(([first, last], i) => ({
            id: FIRST_AWARD + ladder * BRACKETS.length + i,
            rank_type: type,
            high_pos: first,
            low_pos: last,
            gift: GLORY_GIFT + i,
        })),
    ),
    // Where the coins and tickets of the contests are found
    s_item_cfg: [
        [ITEM.pkPoints, ARENA_JUMP],
        [ITEM.arenaTicket, ARENA_JUMP],
        [ITEM.gloryCurrency, GLORY_JUMP],
        [ITEM.gloryTicket, GLORY_JUMP],
    ].map(([item, jump]) => [FIRST_SOURCE + item, item, jump, 'city_arena_png']),
    s_gm_formation_limit: GLORY_LADDERS.flatMap((_, ladder) => GODS.map(({ id }, i) => [ladder * GODS.length + i + 1, ladder + 1, id])),
    s_shop: WARES.map(([[title], price, unlocksjPkPos], i) =>
        shopGood(PLACE_SHOP * 1000 + i + 1, title, WARE_GIFT + i, 1, [[ITEM.gloryCurrency, price]], {
            oldPrice: price * 1.25,
            unlocksjPkPos,
        }),
    ),
} satisfies Rows;
