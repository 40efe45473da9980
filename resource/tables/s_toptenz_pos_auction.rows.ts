import type { Rows } from './rows';

const PLACES = [
    { high_pos: 1, low_pos: 1 },
    { high_pos: 2, low_pos: 3 },
    { high_pos: 4, low_pos: 10 },
];

export default {
    s_toptenz_pos_auction: PLACES.map((places, i) => ({
        id: i + 1,
        rank_type: 201,
        ...places,
        gift_id1: 1301 + i,
        num1: 1,
        gift_id2: 1304 + i,
        num2: 1,
        gift_id3: 1307 + i,
    })),
} satisfies Rows;
