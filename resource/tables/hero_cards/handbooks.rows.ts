import type { Rows } from '../rows';

export default {
    // ten fragments make a pet's contract
    s_item_create: [[12001000, 0, 1, 12002000, 10, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 10000]],
} satisfies Rows;
