import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, itemRow, type Rows } from '../rows';

export default {
    s_item_type: [itemRow(70, '修煉值', 3, 0, '以金幣兌換，用於修煉。'), itemRow(71, '精修值', 3, 0, '以金幣兌換，用於精修。')],
    s_gift: [
        // What the zero-price packages hold, the showpiece first
        ...giftRows(7232001, [ITEM.materialBox, 2], [ITEM.callItem, 1], [ITEM.enhanceStone, 30], [ITEM.money, 50000]),
        ...giftRows(7232002, [85000002, 1], [ITEM.mountRankItem, 40], [ITEM.callItem, 3], [ITEM.magicStone, 20], [ITEM.money, 200000]),
        ...giftRows(7232003, [84000002, 1], [ITEM.wingRankItem, 40], [ITEM.money, 100000]),
        ...giftRows(7232004, [86000002, 1], [ITEM.weaponRankItem, 40], [ITEM.money, 100000]),
        // Their refunds
        ...[60, 880, 300, 500].flatMap((premium, i) => giftRows(7232011 + i, [ITEM.premiumMoney, premium])),
    ],
} satisfies Rows;
