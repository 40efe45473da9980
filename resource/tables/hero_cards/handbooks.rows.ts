import { recipeRow, type Rows } from '../rows';

export default {
    // ten fragments make a pet's contract
    s_item_create: [recipeRow(12001000, 0, 1, [[12002000, 10]])],
} satisfies Rows;
