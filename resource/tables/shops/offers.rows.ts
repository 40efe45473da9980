import type { Rows } from '../rows';

const gift = (id: number, ...items: number[][]) => items.map(([type, count]) => [id, type, count, 0]);

const plainItem = (id: number, name: string, text: string) => [id, name, 3, 1, 0, text, 0, 1, 0, '', 0, 0, 0, 0, 0, 0];

export default {
    s_item_type: [plainItem(70, '修煉值', '以金幣兌換，用於修煉。'), plainItem(71, '精修值', '以金幣兌換，用於精修。')],
    s_gift: [
        // What the zero-price packages hold, the showpiece first
        ...gift(7232001, [8003, 2], [50001, 1], [14400000, 30], [101, 50000]),
        ...gift(7232002, [85000002, 1], [33, 40], [50001, 3], [14400001, 20], [101, 200000]),
        ...gift(7232003, [84000002, 1], [32, 40], [101, 100000]),
        ...gift(7232004, [86000002, 1], [34, 40], [101, 100000]),
        // Their refunds
        ...[60, 880, 300, 500].flatMap((premium, i) => gift(7232011 + i, [100, premium])),
    ],
} satisfies Rows;
