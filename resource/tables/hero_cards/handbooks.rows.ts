import { ITEM } from '../../../game/constants/itemTypes';
import { recipeRow, type Rows } from '../rows';

export default {
    // ten fragments make a pet's contract
    s_item_create: [recipeRow(12001000, 0, 1, [[ITEM.firstPetChip, 10]])],
} satisfies Rows;
