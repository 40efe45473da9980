// Marks on the bosses of the areas and of the world, and the boxes of the guild's hunt: 1 is shut, 2 open.
import { stamp } from '../labels';
import type { Art } from '../recipes';

const BOXES = ['blue', 'violet', 'red'];

export default {
    sheet: () => ({ defeated_stamp_png: stamp('已擊敗', 'red') }),
    aliases: Object.fromEntries(
        BOXES.flatMap(color => [
            [`hunt_box_${color}1_png`, `lucky_box_${color}_shut_png`],
            [`hunt_box_${color}2_png`, `lucky_box_${color}_open_png`],
        ]),
    ),
} satisfies Art;
