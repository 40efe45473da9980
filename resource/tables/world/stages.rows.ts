// The main line: three maps of the guide, then sixteen stages, each with its bosses.
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { emptyTables, giftRows, range } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';
import pieces from '../base/s_equip.rows';

const GUIDE = ['初醒之地', '出城之路', '舊友營地'];
export const STAGES =
    '青石渡 蘆花蕩 風吟谷 落星原 舊王陵 霧隱林 鐵索關 映月湖 赤岩嶺 寒鴉渡 千燈鎮 斷雲崖 流沙海 霜華嶺 龍眠淵 天闕臺'.split(' ');
/** The stages before this one have one boss each, the others ten. */
const FIRST_LONG_STAGE = 10;
const LEVELS_PER_STAGE = 5;
/** Tile maps: the grounds in turn, and the arena of each. */
const GROUNDS = [9001, 9003, 9002, 9006, 9007],
    ARENAS = [27, 28, 29, 30, 31];
/** The grounds of the guide: a short stretch of each ground, around its people. */
const GUIDE_GROUNDS = [9001, 9004, 9005];
const GIFTS = { drops: 7101000, boss: 7101100, fast: 7101200 };
/** The hours of fighting that a fast fight stands for. */
const FAST_HOURS = 2;

const levelOf = (stage: number) => 1 + LEVELS_PER_STAGE * (stage - 1);
/** Up to this level the main tasks alone make a team strong enough. */
const LED_LEVEL = 41;
/** From this level on a team gains power more slowly. */
const SLOWER_LEVEL = 60;
/** Power of a boss. A new role has about 22,000, the veteran a million. */
const powerAt = (level: number) => {
    const early = (128 + 2 * Math.min(level, LED_LEVEL)) * 1.132 ** Math.max(0, Math.min(level, SLOWER_LEVEL) - LED_LEVEL);
    return Math.round(early * 1.1 ** Math.max(0, level - SLOWER_LEVEL)) * 100;
};

/** Ten fights lead through the levels of an early stage; later ones take longer and longer, yet each fight gives more. */
function expOf(stage: number): number {
    const levels = range(levelOf(stage), levelOf(stage + 1) - 1),
        fights = 10 + Math.max(0, stage - 8) * 4,
        share = levels.reduce((sum, lev) => sum + 10 * lev * lev + 40 * lev, 0) / fights;
    return Math.ceil(Math.max(share, stage > 1 ? 1.04 * expOf(stage - 1) : 0) / 5) * 5;
}
/** Experience of an hour away: five fights, and always a ninth more than on the stage before. */
const idleExpOf = (stage: number): number => (stage ? Math.max(5 * expOf(stage), Math.ceil(idleExpOf(stage - 1) / 90) * 100) : 0);
const moneyOf = (stage: number) => 100 + 100 * stage;
/** A piece of role equipment that the level allows. */
const equipment = (level: number, n: number) => 90001001 + 1000 * Math.floor(level / 20) + (n % 10);
const qualityOf = (piece: number) => pieces.s_equip.find(row => row.id === piece)!.quality!;

const rows = emptyTables('s_map', 's_gift', 's_offline_map', 's_offline_gift');

GUIDE.forEach((name, i) => {
    const id = 3100000 + i,
        boss = 8600001 + i,
        both = { needlev: 1, chapter: i + 1, battle_power: 8000 + 1500 * i },
        bossGift = GIFTS.boss + 90 + i;
    rows.s_map.push(
        {
            ...both,
            id,
            ownName: name,
            activity_type: ACT_TYPE.guideStage,
            boss_gift: GIFTS.drops,
            boss_show_gift: GIFTS.drops,
            rapid_gift_fight: GIFTS.drops,
            tmx_id: GUIDE_GROUNDS[i],
            per_min_money: 50,
            per_min_exp: 15,
            need_boss_id: i ? boss : 0,
        },
        {
            ...both,
            id: boss,
            ownName: '首領',
            activity_type: ACT_TYPE.guideBoss,
            boss_gift: bossGift,
            boss_show_gift: bossGift,
            tmx_id: ARENAS[i],
            neednormal_Mapid: id,
            boss_show_id: 7017 + i,
        },
    );
    rows.s_gift.push(...giftRows(bossGift, [ITEM.exp, 40], [ITEM.money, 300], [equipment(1, i), 1]));
});
rows.s_gift.push(...giftRows(GIFTS.drops, [ITEM.enhanceStone, 1]));

let boss = 200001;
STAGES.forEach((name, i) => {
    const stage = i + 1,
        id = 100000 + stage,
        level = levelOf(stage),
        chapter = Math.ceil(stage / 2),
        [exp, money] = [expOf(stage), moneyOf(stage)],
        drops = GIFTS.drops + stage,
        stones = Math.ceil(stage / 3);
    rows.s_map.push({
        id,
        ownName: name,
        activity_type: ACT_TYPE.stage,
        needlev: level,
        battle_power: powerAt(level),
        boss_gift: drops,
        boss_show_gift: drops,
        rapid_gift_fight: drops,
        chapter,
        tmx_id: GROUNDS[i % GROUNDS.length],
        per_min_money: money,
        per_min_exp: exp,
        need_boss_id: i ? boss : 0,
    });
    rows.s_gift.push(
        ...giftRows(
            drops,
            [ITEM.enhanceStone, stones],
            [ITEM.petRankItem, stones],
            [equipment(level, 2 * i), 1],
            [equipment(level, 2 * i + 1), 1],
        ),
    );
    // Gains of an hour away.
    rows.s_offline_map.push({
        mapid: id,
        chapter_name: `${i ? `第${i}章` : '序章'} ${name}`,
        money: 10 * money,
        exp: idleExpOf(stage),
        exp_crystal: 2 * stage,
        pet_stone: stage,
        equip_quality: qualityOf(equipment(level, 2 * i)),
        pkg: drops,
    });
    rows.s_offline_gift.push(...[1, 2].map(order => [2 * i + order, id, order, Math.min(1415, 1400 + stage + order)]));

    rows.s_gift.push(
        ...giftRows(
            GIFTS.fast + stage,
            [ITEM.exp, FAST_HOURS * idleExpOf(stage)],
            [ITEM.money, FAST_HOURS * 10 * money],
            [ITEM.enhanceStone, 5 * stones],
            [ITEM.petRankItem, 5 * stones],
        ),
    );

    const count = stage < FIRST_LONG_STAGE ? 1 : 10;
    for (let n = 0; n < count; n++, boss++) {
        const bossGift = GIFTS.boss + (boss % 100),
            at = level + (n * LEVELS_PER_STAGE) / count;
        rows.s_map.push({
            id: boss,
            ownName: count > 1 ? `第${n + 1}關` : '首領',
            activity_type: ACT_TYPE.stageBoss,
            needlev: Math.floor(at),
            battle_power: powerAt(at),
            boss_gift: bossGift,
            boss_show_gift: bossGift,
            rapid_gift_fight: GIFTS.fast + stage,
            chapter,
            tmx_id: ARENAS[i % ARENAS.length],
            neednormal_Mapid: id,
            boss_show_id: 7001 + ((boss - 200001) % 16),
            need_boss_id: i ? boss - 1 : 0,
        });
        rows.s_gift.push(
            ...giftRows(
                bossGift,
                [ITEM.exp, 2 * exp],
                [ITEM.money, 4 * money],
                [ITEM.enhanceStone, 3 * stones],
                [equipment(level, boss + 2), 1],
            ),
        );
    }
});

export default rows;
