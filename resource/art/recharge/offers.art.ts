// Titles of offers that are about a card.
import { caption } from '../labels';
import type { Art } from '../recipes';

export default {
    sheet: () => ({
        god_offer_png: caption('神將特惠', 40), pet_offer_png: caption('寵物特惠', 40),
        look_offer_1_png: caption('霜晶之翼', 40), look_offer_2_png: caption('赤焰駒', 40), look_offer_3_png: caption('熾焰之翼', 40),
    }),
} satisfies Art;
