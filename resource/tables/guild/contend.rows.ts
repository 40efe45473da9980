// The guild contend: twenty stages by day, ten forts with a guardian each, and the boxes of winner and loser.
import { bossFigure } from '../battle/figures.rows';
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, range, type Amount, type Rows } from '../rows';

const STAGES = range(0, 19),
    FORTS = ['青嵐堡', '赤霞堡', '玄石堡', '白露堡', '飛雲堡', '流沙堡', '寒鐵堡', '落星堡', '龍脊堡', '天樞堡'];
const FIRST_STAGE = 9200000,
    FIRST_FORT = 9300001;
const TYPE = { stage: ACT_TYPE.contendLadder, fort: ACT_TYPE.contendFort };
const GIFT = { stage: 7236000, fort: 7236100, won: 2820300, lost: 2820301 };
const LEVEL = 80,
    ARENA = 27;

/** The power of a stage: half that of a player of level 76, 80, 84 ... */
const powerOf = (stage: number) => Math.round(11 * 1.0348 ** (75 + 4 * stage)) * 1000;

const map = (id: number, name: string, power: number, type: number, n: number, gift: number) => ({
    id,
    ownName: name,
    battle_power: power,
    needlev: LEVEL,
    boss_gift: gift,
    activity_type: type,
    tmx_id: ARENA + (n % 5),
    boss_show_gift: gift,
    boss_show_id: bossFigure(n),
    sweep_gift: gift,
});
const boxes = (id: number, share: number) =>
    giftRows(
        id,
        [ITEM.guildContribution, 500 * share],
        [ITEM.giftMoney, 100 * share],
        [ITEM.prayerItem, 2 * share],
        ...([480, 481, 482].map(item => [item, 2 * share]) as Amount[]),
    );

export default {
    s_map: [
        ...STAGES.map(n => map(FIRST_STAGE + n, `爭霸第${n + 1}關`, powerOf(n), TYPE.stage, n, GIFT.stage + n)),
        ...FORTS.map((name, i) => map(FIRST_FORT + i, name, powerOf(2 * i + 1), TYPE.fort, i + 5, GIFT.fort + i)),
    ],
    s_gift: [
        ...STAGES.flatMap(n =>
            giftRows(GIFT.stage + n, [ITEM.guildContribution, 20 + 2 * n], [ITEM.money, 20000 + 2000 * n], [ITEM.enhanceStone, 5 + n]),
        ),
        ...FORTS.flatMap((_, i) => giftRows(GIFT.fort + i, [ITEM.guildContribution, 50 + 10 * i], [ITEM.money, 50000 + 5000 * i])),
        ...boxes(GIFT.won, 2),
        ...boxes(GIFT.lost, 1),
    ],
} satisfies Rows;
