import { giftRows, itemRow, type Rows } from '../rows';

export default {
    s_item_type: [itemRow(70, '修煉值', 3, 0, '以金幣兌換，用於修煉。'), itemRow(71, '精修值', 3, 0, '以金幣兌換，用於精修。')],
    s_gift: [
        // What the zero-price packages hold, the showpiece first
        ...giftRows(7232001, [8003, 2], [50001, 1], [14400000, 30], [101, 50000]),
        ...giftRows(7232002, [85000002, 1], [33, 40], [50001, 3], [14400001, 20], [101, 200000]),
        ...giftRows(7232003, [84000002, 1], [32, 40], [101, 100000]),
        ...giftRows(7232004, [86000002, 1], [34, 40], [101, 100000]),
        // Their refunds
        ...[60, 880, 300, 500].flatMap((premium, i) => giftRows(7232011 + i, [100, premium])),
    ],
} satisfies Rows;
