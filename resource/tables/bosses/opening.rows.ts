// The bosses of a new server: one a day for eight days, and a chain of eight.
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { figures, type Figure } from '../battle/figures.rows';
import { powerOfLevel } from '../growth';
import { emptyTables, giftRows } from '../rows';

const FIRST_GIFT = 7186340,
    ARENAS = [27, 28, 29, 30, 31];

interface Kind {
    type: number;
    firstMap: number;
    firstFigure: number;
    firstLevel: number;
    levels: number;
    /** Of a team that is just high enough. */
    strength: number;
    finds: [item: number, count: number];
    bosses: Figure[];
}

const DAILY: Kind = {
    type: ACT_TYPE.eightDayBoss,
    firstMap: 2300000,
    firstFigure: 7361,
    firstLevel: 1,
    levels: 6,
    strength: 0.5,
    finds: [ITEM.petRankItem, 10],
    bosses: [
        ['青鬃狼', 'wolf'],
        ['裂地熊羆', 'rhino'],
        ['赤睛虎', 'tiger'],
        ['碧鱗蟒', 'snake'],
        ['雷羽雕', 'thunder_eagle'],
        ['焚心石魔', 'golem_fire'],
        ['玄冰石魔', 'golem_ice'],
        ['鎮海玄龜', 'tortoise'],
    ],
};
const CHAIN: Kind = {
    type: ACT_TYPE.activityBoss,
    firstMap: 5200001,
    firstFigure: 7371,
    firstLevel: 20,
    levels: 4,
    strength: 0.6,
    finds: [ITEM.callItem, 1],
    bosses: [
        ['石甲將', 'golem'],
        ['火羽將', 'phoenix'],
        ['水鏡將', 'frost_maiden'],
        ['木心將', 'golem_wood'],
        ['雷鳴將', 'thunder_eagle'],
        ['風影將', 'leopard'],
        ['星隕將', 'wraith'],
        ['無相魔君', 'demon_king'],
    ],
};

const rows = emptyTables('s_map', 's_map_ele', 's_gift', 'role_info');
let gift = FIRST_GIFT;

for (const { type, firstMap, firstFigure, firstLevel, levels, strength, finds, bosses } of [DAILY, CHAIN]) {
    rows.role_info.push(...figures(firstFigure, 1.5, true, bosses));
    bosses.forEach(([name], n) => {
        const level = firstLevel + levels * n;
        gift++;
        rows.s_gift.push(
            ...giftRows(
                gift,
                [finds[0], finds[1] * (1 + Math.floor(n / 3))],
                [ITEM.exp, 200 * level + 200],
                [ITEM.money, 1000 * level + 4000],
                [ITEM.enhanceStone, 10 + 2 * n],
            ),
        );
        rows.s_map.push({
            id: firstMap + n,
            ownName: name,
            battle_power: Math.round((powerOfLevel(level) * strength) / 100) * 100,
            needlev: level,
            boss_gift: gift,
            boss_show_gift: gift,
            activity_type: type,
            tmx_id: ARENAS[n % ARENAS.length],
            boss_show_id: firstFigure + n,
        });
        // Only the later ones of the chain have an element.
        if (type === CHAIN.type && n > 2) rows.s_map_ele.push([firstMap + n, 1 + (n % 3), 5 + 5 * n, 0, 0]);
    });
}

export default rows;
