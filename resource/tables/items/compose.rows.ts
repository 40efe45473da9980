import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, itemRow, recipeRow, type Rows } from '../rows';

const [ITEMS, SOUL_ITEMS] = [1, 10];
/** Classes of the first tab. Tiers are made by one key, so their ids follow each other. */
const [TIERS, RANK_MATERIALS, LOOKS] = [2, 5, 7];
const [IRON, REFINED_IRON, TEMPERED_IRON, RANK_ESSENCE] = [360, 361, 362, 212];
const [SILK, RED_ROBE] = [170, 89000002];
const ARTIFACTS = [24000001, 24000002, 24000003, 24000004];
const [GOLD_EQUIPMENT_PARTS, ARTIFACT_PARTS] = [1145, 7141001];

export default {
    s_item_type: [
        itemRow(REFINED_IRON, '精煉玄鐵', 5, 150, '由天工玄鐵精煉而成，可以再煉成百煉玄鐵。'),
        itemRow(TEMPERED_IRON, '百煉玄鐵', 6, 450, '千錘百鍊的玄鐵，用來合成外觀圖紙。'),
    ],
    s_item_create: [
        recipeRow(IRON, ITEMS, TIERS, [[ITEM.enhanceStone, 20]], 1000),
        recipeRow(REFINED_IRON, ITEMS, TIERS, [[IRON, 3]], 3000),
        recipeRow(TEMPERED_IRON, ITEMS, TIERS, [[REFINED_IRON, 3]], 9000),
        recipeRow(
            RANK_ESSENCE,
            ITEMS,
            RANK_MATERIALS,
            [
                [ITEM.wingRankItem, 2],
                [ITEM.mountRankItem, 2],
                [ITEM.weaponRankItem, 2],
                [ITEM.talismanRankItem, 2],
            ],
            2000,
        ),
        // The plans of the second wings, mount, weapon and talisman, each from its own rank material
        ...[0, 1, 2, 3].map(kind =>
            recipeRow(
                84000002 + 1000000 * kind,
                ITEMS,
                LOOKS,
                [
                    [TEMPERED_IRON, 2],
                    [RANK_ESSENCE, 5],
                    [32 + kind, 50],
                ],
                50000,
            ),
        ),
        recipeRow(
            RED_ROBE,
            ITEMS,
            LOOKS,
            [
                [TEMPERED_IRON, 2],
                [RANK_ESSENCE, 5],
                [SILK, 1],
            ],
            50000,
        ),
        ...ARTIFACTS.map(id => recipeRow(id, SOUL_ITEMS, 1, [[ITEM.artifactMaterial, 50]])),
    ],
    s_item_spllit: ARTIFACTS.map(id => [id, ARTIFACT_PARTS]),
    s_gift: [...giftRows(GOLD_EQUIPMENT_PARTS, [ITEM.goldEquipCurrency, 10]), ...giftRows(ARTIFACT_PARTS, [ITEM.soulCoin, 300])],
} satisfies Rows;
