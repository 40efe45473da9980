// Marks on the bosses of the areas and of the world.
import { stamp } from '../labels';
import type { Art } from '../recipes';

export default {
    sheet: () => ({ defeated_stamp_png: stamp('已擊敗', 'red') }),
} satisfies Art;
