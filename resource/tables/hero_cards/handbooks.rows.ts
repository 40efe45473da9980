import type { Rows } from '../rows';

export default {
    // ten fragments make a pet's contract
    s_item_create: [{ id: 12001000, classfication_type: 1, type1: 12002000, num1: 10, lev_req: 1, suc_rate: 10000 }],
} satisfies Rows;
