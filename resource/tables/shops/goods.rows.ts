import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { SHOP } from '../../../game/constants/shopTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { decorations } from '../character/decorations';
import { giftRows, range, shopGood, type Amount, type Cells, type Rows } from '../rows';
import { itemName } from '../base/s_item_type.rows';

/** What one purchase gives, and its worth in premium money. */
type Ware = [title: string, item: number, count: number, worth: number];

interface Terms {
    limit?: number;
    level?: number;
    lock?: number;
    /** A second price. */
    also?: Amount;
}
const FIRST_GIFT = 7230000;
const JADE_GIFT = 7230999;

const STONES: Ware = ['強化石', ITEM.enhanceStone, 10, 20],
    MAGIC_STONES: Ware = ['魔階石', ITEM.magicStone, 5, 40],
    CALL: Ware = ['召喚令', ITEM.callItem, 1, 280],
    RECRUIT: Ware = ['招募券', ITEM.recruitTicket, 1, 200],
    MONEY_BOX: Ware = ['金幣寶箱', ITEM.moneyBox, 1, 30],
    MATERIAL_BOX: Ware = ['材料寶箱', ITEM.materialBox, 1, 50],
    GOD_PILLS: Ware = ['高級神將丹', ITEM.highGodPill, 5, 90],
    HORNS: Ware = ['傳音螺', ITEM.chatItem, 10, 50],
    SPIRIT_STONES: Ware = ['靈竅石', ITEM.soulPosOpenCostItem, 2, 60],
    STAR_STONES: Ware = ['神星石', ITEM.godStarStone, 5, 100],
    RECAST_STONES: Ware = ['重鑄石', ITEM.recastStone, 10, 100],
    RESET: Ware = ['重置令', ITEM.soulShopResetItem, 1, 20],
    REBIRTH: Ware = ['重生石', ITEM.rebirthItem, 1, 80],
    SKILL_BOOKS: Ware = ['技能書', ITEM.roleSkillBook, 5, 50],
    JEWELS: Ware = ['寶石袋', ITEM.firstJewelPackage, 1, 60],
    TOTEM_STONES: Ware = ['圖騰石', ITEM.firstTotemMaterial, 10, 80],
    PET_FOOD: Ware = ['靈獸果', ITEM.petRankItem, 10, 30];
/** Each ticket pays for one more of what is free or costs premium money. */
const TICKETS: Ware[] = [
    ['金蛋錘', ITEM.eggHammer, 1, 30],
    ['幸運轉盤券', ITEM.luckyWheelTicket, 1, 30],
    ['全服紅包券', ITEM.serverEnvelopeTicket, 1, 40],
];
const SOUL_BOOKS = ['初級', '中級', '高級'].map((title, i): Ware => [`${title}技魂書`, 90 + i, 3, 30 * (i + 1)]);
const GROWTH = ['羽靈', '獸魂', '刃魄', '玉髓'].map((title, i): Ware => [title, 32 + i, 10, 40]);
const PILLS = ['飛羽丹', '馴獸丹', '淬刃丹', '養玉丹', '通靈丹', '瑤華丹'].map((title, i): Ware => [title, 2201 + i, 2, 40]);
const RANK_PILLS = ['飛羽', '馴獸', '淬刃', '養玉'].map((line, i): Ware => [`${line}進階丹`, 2211 + i, 1, 600]);
const FACES = ['琥珀狐顏', '暮影假面', '月下清容'].map((title, i): Ware => [title, ITEM.card, 19000001 + i, 300]);
const DECORATIONS = decorations.map(({ name, item }): Ware => [name, item, 1, 200]);
const EVERYDAY: Ware[] = [
    STONES,
    MAGIC_STONES,
    CALL,
    MONEY_BOX,
    MATERIAL_BOX,
    GOD_PILLS,
    HORNS,
    SPIRIT_STONES,
    STAR_STONES,
    RECAST_STONES,
    ['鏢車刷新令', ITEM.dartRefreshTicket, 1, 10],
];
const LOOKS: Ware[] = [
    ['霜晶之翼', 84000002, 1, 1880],
    ['赤焰駒', 85000002, 1, 2880],
    ['霜月之弓', 86000002, 1, 1880],
    ['鎮海銅鈴', 87000002, 1, 1680],
    ['赤霞戰袍', 89000002, 1, 1280],
    ['月華仙裳', 89000003, 1, 2280],
    ['熾焰之翼', 84000003, 1, 3280],
    ['紫電獨角獸', 85000003, 1, 4280],
    ['驚雷劍', 86000003, 1, 3280],
    ['淨世蓮燈', 87000003, 1, 2880],
];
const TITLES: Ware[] = [
    ['名動一方', 88000002, 1, 880],
    ['天下無雙', 88000003, 1, 3880],
];
const chips = (...items: number[]) => items.map((item): Ware => [itemName(item), item, 5, 200]);
const GOD_CHIPS = chips(...range(60501, 60508), ...range(60601, 60604));
const PET_CHIPS = chips(83000051, ...range(83000056, 83000060));
/** Chips of the pet that everybody begins with, and of those that are called only once. */
const COMMON_PET_CHIPS = chips(83000054, 83000055, 83000050, 83000053, 83000061, 83300000);

// Equipment

const PIECES = ['長劍', '頭盔', '戰甲', '護腕'];
const PIECE_ATTRS = [2, 1, 3, 6];
const CLASS_NAMES = ['秘銀', '星鐵', '赤焰', '龍鱗', '鳳羽', '紫霄', '太虛', '九曜', '鴻蒙'];
/** The class of equipment that each band of the senior team shop sells, from level 60 on. */
const SENIOR_CLASSES = [4, 5, 6, 8, 9, 10, 11, 12];
/** The orange sets, one for each ten levels from 20. Only the equipment copy's shop has them. */
const ORANGE_SETS = ['流金', '熔金', '耀金', '鎏金', '烏金', '紫金', '赤金', '天金'].map((name, i) => ({ name, level: 20 + 10 * i }));
const ORANGE_SMELT_GIFT = 1145;
const orangeType = (level: number, pos: number) => ITEM.firstEquip + Math.floor(level / 20 + 1) * 1000 + (level % 20 ? 200 : 100) + pos;

function orangePiece({ name, level }: (typeof ORANGE_SETS)[number], pos: number): Cells<'s_equip'> {
    const star = Math.floor(level / 20 + 1),
        size = (level / 20 + 1.25) ** 2,
        [main, life, defence, power] = [40, 60, 20, 220].map(factor => Math.round(factor * size)),
        hasLife = PIECE_ATTRS[pos - 1] === 1;
    return {
        id: orangeType(level, pos),
        defName: name + PIECES[pos - 1],
        quantity: 5,
        quality: 5,
        package_type: 3,
        money_val: 50 * (star + 1),
        attr1: PIECE_ATTRS[pos - 1],
        attr1_num: main,
        attr2: hasLife ? 3 : 1,
        attr2_num: hasLife ? defence : life,
        equip_type: CARD_KIND.hero,
        pos_id: pos,
        lev_req: level,
        classLev: star,
        equ_star: star,
        total_point: power,
        point: Math.round(power / 2),
        package_id: ORANGE_SMELT_GIFT,
        is_unstackable: true,
    };
}

// Shops

const gifts = new Map<string, number[]>();
const placesUsed: Record<number, number> = {};

function giftOf([, item, count]: Ware): number {
    const key = `${item} ${count}`;
    if (!gifts.has(key)) gifts.set(key, [FIRST_GIFT + gifts.size, item, count, 0]);
    return gifts.get(key)![0];
}

/** The next goods of a shop. `rate` is how much of the currency a premium coin is worth. */
function shelf(shop: number, currency: number, rate: number, wares: Ware[], terms: Terms | ((place: number) => Terms) = {}) {
    return wares.map((ware, place) => {
        const { limit = 5, level = 1, lock: unlockInsTime = 0, also } = typeof terms === 'function' ? terms(place) : terms,
            id = shop * 1000 + (placesUsed[shop] = (placesUsed[shop] ?? 0) + 1),
            price = Math.round(ware[3] * rate);
        return shopGood(id, ware[0], giftOf(ware), limit, also ? [[currency, price], also] : [[currency, price]], {
            oldPrice: Math.round(price * 1.25),
            level,
            unlockInsTime,
        });
    });
}

const AMULETS: Ware[] = [
    ['青木護符', ITEM.firstAmulet, 5, 20],
    ['殘星護符', ITEM.amulet, 1, 300],
    ['曜星護符', ITEM.starAmulet, 1, 3000],
    ['護符保護石', ITEM.amuletProtect, 1, 40],
];
const GOD_PIECES = ['戰刃', '頭冠', '戰袍', '護手', '腰封', '雲履'].map((piece, i): Ware => [`烈陽${piece}`, 100001301 + i, 1, 200]);
const EVERYDAY_LIMITS = [20, 10, 5, 10, 10, 5, 0, 5, 5, 5, 5];
const everyday = (place: number) => ({ limit: EVERYDAY_LIMITS[place], level: place < 3 ? 1 : place < 7 ? 6 : 11 });
/** The first three goods are free of locks, the others need more and more. */
const lockedBy = (step: number) => (place: number) => ({ lock: Math.max(0, place - 2) * step });
const MIXED = [STONES, MAGIC_STONES, SKILL_BOOKS, MATERIAL_BOX, JEWELS, GOD_PILLS, TOTEM_STONES, STAR_STONES, RECRUIT];

const goods = [
    ...shelf(SHOP.premium, ITEM.premiumMoney, 1, EVERYDAY, everyday),
    ...shelf(SHOP.premium, ITEM.premiumMoney, 1, [['遠航補給', ITEM.idleGainItem, 1, 30]], { limit: 10, level: 50 }),
    ...shelf(SHOP.premium, ITEM.premiumMoney, 1, [RECRUIT, RESET, REBIRTH, ...GROWTH, PET_FOOD], { limit: 20 }),
    ...shelf(SHOP.premium, ITEM.premiumMoney, 1, [...AMULETS, ...GOD_PIECES], { limit: 20, level: 50 }),
    ...shelf(
        SHOP.premium,
        ITEM.premiumMoney,
        1,
        [
            ['元神露', ITEM.spiritDew, 20, 120],
            ['功勳令', ITEM.headRankItem, 10, 100],
        ],
        { limit: 20 },
    ),
    ...shelf(SHOP.premium, ITEM.premiumMoney, 1, [...FACES, ...DECORATIONS], { limit: 1 }),
    ...shelf(SHOP.giftMoney, ITEM.giftMoney, 1, EVERYDAY.slice(0, 8), everyday),
    ...shelf(SHOP.giftMoney, ITEM.giftMoney, 1, GROWTH, { limit: 10 }),
    ...shelf(SHOP.honour, ITEM.pkPoints, 2, [
        GOD_PILLS,
        RECRUIT,
        SKILL_BOOKS,
        JEWELS,
        TOTEM_STONES,
        REBIRTH,
        ...GROWTH,
        ...PILLS,
        ...RANK_PILLS,
    ]),
    // The tickets of the arena's first thirty, one for each
    ...shelf(SHOP.honour, ITEM.arenaRankTicket, 1 / 200, [RECRUIT, GOD_CHIPS[7]], { limit: 3 }),
    ...shelf(SHOP.guild, ITEM.guildContribution, 5, MIXED, lockedBy(1)),
    ...[SHOP.materialCopy, SHOP.personalBoss, SHOP.areaBoss, SHOP.supply, SHOP.serverWarStars].flatMap(shop =>
        shelf(shop, ITEM.giftMoney, 0.8, MIXED, lockedBy(10)),
    ),
    ...shelf(SHOP.equipmentCopyPoints, ITEM.goldEquipCurrency, 1, MIXED, lockedBy(5)),
    ...shelf(SHOP.equipmentCopy, ITEM.goldEquipCurrency, 0.5, [STONES, MAGIC_STONES, JEWELS, RECAST_STONES, STAR_STONES], place => ({
        ...lockedBy(10)(place),
        limit: 200,
    })),
    ...ORANGE_SETS.flatMap(({ name, level }) =>
        shelf(
            SHOP.equipmentCopy,
            ITEM.goldEquipCurrency,
            1,
            PIECES.map((piece, i): Ware => [name + piece, orangeType(level, i + 1), 1, 5 * level]),
            place => ({ limit: 1, lock: place < 2 ? 0 : level / 2 }),
        ),
    ),
    ...shelf(
        SHOP.pets,
        ITEM.petShopCurrency,
        1,
        [
            PET_FOOD,
            ['洗髓露', ITEM.petWashCostItem, 5, 50],
            ['鎖魂符', ITEM.petWashProCostItem, 1, 80],
            ['變異石', ITEM.varianceStone, 5, 60],
            ['尋伴鈴', ITEM.petCallItem, 5, 100],
        ],
        {
            limit: 10,
        },
    ),
    ...shelf(SHOP.pets, ITEM.petShopCurrency, 1, PET_CHIPS, place => ({ level: [10, 20, 40, 60, 90, 125][place] })),
    ...shelf(SHOP.pets, ITEM.petShopCurrency, 1, COMMON_PET_CHIPS, { level: 10 }),
    ...shelf(SHOP.fashion, ITEM.premiumMoney, 1, [...LOOKS, ...TITLES, ['星輝頭環', 102000002, 1, 680], ['新芽頭環', 102000001, 1, 80]], {
        limit: 1,
    }),
    ...[
        [128, 14],
        [141, 119],
        [142, 120],
        [134, 114],
        [139, 118],
        [140, 118],
        [166, 95],
        [209, 99],
    ].flatMap(([shop, currency]) => shelf(shop, currency, 1, MIXED)),
    ...shelf(SHOP.activationCards, ITEM.lookSmeltCurrency, 0.1, [...LOOKS, ...TITLES, ['幻彩絲', ITEM.firstComposeMaterial, 1, 100]], {
        limit: 1,
    }),
    ...shelf(SHOP.love, ITEM.shop213Currency, 1, [
        ['同心結', ITEM.ringRankItem, 10, 50],
        ['永恆之心', ITEM.ringGrowthItem, 1, 120],
        GOD_PILLS,
        JEWELS,
    ]),
    ...shelf(SHOP.loveLooks, ITEM.shop212Currency, 0.1, [LOOKS[5], LOOKS[1], LOOKS[0], TITLES[0]], { limit: 1 }),
    ...SENIOR_CLASSES.flatMap((star, band) => {
        const pieces = PIECES.map((piece, i): Ware => [CLASS_NAMES[star - 4] + piece, ITEM.firstEquip + star * 1000 + i + 1, 1, 300]);
        return shelf(SHOP.seniorTeam, 560 + band, 0.2, [STONES, JEWELS, ...pieces], place => ({
            level: 60 + 20 * band,
            limit: place < 2 ? 0 : 1,
        }));
    }),
    ...shelf(SHOP.godTrial, ITEM.godMercenaryCurrency, 1, GOD_CHIPS, place => ({ limit: 2, lock: Math.max(0, place - 7) * 10 })),
    ...shelf(SHOP.global, ITEM.premiumMoney, 0.5, [RECRUIT, CALL, GOD_PILLS, REBIRTH, STAR_STONES, JEWELS, TOTEM_STONES, RESET], {
        limit: 3,
    }),
    ...shelf(SHOP.global, ITEM.premiumMoney, 0.2, [GOD_CHIPS[7]], { limit: 1, also: [ITEM.money, 5000] }),
    ...shelf(SHOP.giftMoney, ITEM.giftMoney, 1, TICKETS),
    ...shelf(SHOP.giftMoney, ITEM.giftMoney, 1, SOUL_BOOKS, { limit: 10 }),
    ...shelf(SHOP.premium, ITEM.premiumMoney, 1, [['轉職令', ITEM.jobChangeItem, 1, 500]], { limit: 1 }),
];

const byVip = (limit: number) => range(limit, limit + 18);

export default {
    s_shop: goods,
    s_shop_buy_num: [
        [111001, ...byVip(20)],
        [111003, ...byVip(5)],
        [111008, ...byVip(5)],
    ],
    s_shop_discount: [
        [111003, 5000, 1, 7000, 2, 9000, 3],
        [111004, 5000, 2, 8000, 5],
        [111009, 8000, 5],
        [3001, 5000, 1, 8000, 2],
        [117001, 5000, 1, 8000, 2],
    ],
    s_goods_discount: [
        [111003, 618, ITEM.premiumMoney, 196, 1, 'off_30_png'],
        [111009, 618, ITEM.premiumMoney, 70, 1, 'off_30_png'],
        [126002, 618, ITEM.premiumMoney, 2016, 0, 'off_30_png'],
    ],
    s_equip: ORANGE_SETS.flatMap(set => range(1, PIECES.length).map(pos => orangePiece(set, pos))),
    s_gift: [
        ...gifts.values(),
        ...[RECRUIT, GOD_PILLS, STAR_STONES, JEWELS].flatMap(([, item, count]) => giftRows(JADE_GIFT, [item, 3 * count])),
    ],
    s_lottery_box4: [
        {
            id: 612,
            act_type: 612,
            number: 1,
            lev: 1,
            effectiveTimes: 3,
            duration: 86400,
            completion_type: 1,
            itemId: ITEM.premiumMoney,
            p_price: 388,
            o_price: 1350,
            giftId: JADE_GIFT,
        },
    ],
} satisfies Rows;
