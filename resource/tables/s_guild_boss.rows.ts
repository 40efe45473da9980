import { ITEM } from '../../game/constants/itemTypes';
import { range, type Rows } from './rows';

/** What a day's places earn, in tenths of the first one's. */
const PLACES = [
    { highPos: 1, lowPos: 1, money: 100000, share: 10 },
    { highPos: 2, lowPos: 3, money: 80000, share: 7.75 },
    { highPos: 4, lowPos: 10, money: 60000, share: 5.5 },
    { highPos: 11, lowPos: 50, money: 40000, share: 3.25 },
];

export default {
    s_guild_boss: range(1, 7).flatMap(day =>
        PLACES.map(({ highPos, lowPos, money, share }, i) => ({
            id: 10 * day + i,
            day,
            mapId: 200001 + day,
            highPos,
            lowPos,
            gift1: ITEM.guildContribution,
            num1: 40 * share,
            gift2: ITEM.money,
            num2: money,
            gift3: ITEM.enhanceStone,
            num3: Math.round(4 * share),
        })),
    ),
} satisfies Rows;
