// The figures of those who fight against the player, and of further gods and pets.
import type { Cells, Rows } from '../rows';

export type Figure = [name: string, look: string];

/** Heights of the figures that are not as tall as a person. */
const HEIGHTS: Record<string, number> = {
    wolf: 100,
    snow_fox: 82,
    slime_blue: 76,
    slime_pink: 76,
    mushroom: 86,
    bat: 94,
    falcon: 94,
    turtle: 72,
    snake: 90,
    golem: 104,
    tiger: 106,
    leopard: 98,
    stone_lion: 106,
    deer: 102,
    steed: 98,
    rhino: 88,
    goblin: 110,
    imp: 110,
};

/** The rows of a list of figures, with ids in turn. */
export function figures(first: number, size: number, isBoss: boolean, list: Figure[]): Cells<'role_info'>[] {
    return list.map(([name, look], i) => {
        // This figure is drawn larger than the others. Windows multiply their own scale by this one.
        const scale = look === 'demon_king' ? size * 0.65 : size;
        return {
            id: first + i,
            name,
            look,
            width: Math.round(60 * size),
            height: Math.round((HEIGHTS[look] ?? 122) * size),
            scaleU: scale,
            scaleD: scale,
            scaleUIU: 1.6,
            scaleUID: 1.6,
            isBoss: Number(isBoss),
        };
    });
}

const FIRST_BOSS = 7002;

/** The bosses of the stages lend their figures, in turn, to those of other maps. */
export const bossFigure = (n: number): number => FIRST_BOSS + (n % 15);

export default {
    role_info: [
        // The sixteen bosses of the stages begin with 7001; then the three of the guide.
        ...figures(FIRST_BOSS, 1.5, true, [
            ['蘆蕩水鬼', 'goblin'],
            ['嘯風狼王', 'wolf'],
            ['落星巫女', 'frost_maiden'],
            ['守陵將軍', 'wraith'],
            ['霧隱妖猴', 'monkey_male'],
            ['鐵索石魔', 'golem'],
            ['沉月夫人', 'moon_female'],
            ['赤岩炎魔', 'demon_king'],
            ['寒鴉蝠王', 'bat'],
            ['千燈狐妖', 'fox_female'],
            ['斷雲蛇君', 'snake'],
            ['流沙蕈王', 'mushroom'],
            ['霜華雪狐', 'snow_fox'],
            ['龍淵劍鬼', 'imp'],
            ['天闕花妖', 'sun_tree'],
            ['大團子', 'slime_blue'],
            ['攔路頭狼', 'wolf'],
            ['山賊頭目', 'bandit_male'],
        ]),
        ...figures(7101, 0.9, false, [
            ['野狼', 'wolf'],
            ['青泥怪', 'slime_blue'],
            ['綠皮小鬼', 'goblin'],
            ['毒蘑菇', 'mushroom'],
            ['洞穴蝙蝠', 'bat'],
            ['遊魂', 'wraith'],
            ['赤角小妖', 'imp'],
            ['苔石怪', 'golem'],
        ]),
        // The guide's people.
        ...figures(7201, 1, false, [
            ['鐘樓老人', 'elder_male'],
            ['守城士兵', 'soldier_male'],
            ['藥鋪學徒', 'herbalist_female'],
            ['迷路的商人', 'trader_male'],
        ]),
        ...figures(24100001, 1.1, false, [
            ['炎羽真君', 'flame_archer'],
            ['滄溟水君', 'sea_lord'],
            ['霜華神女', 'frost_maiden'],
            ['碧落琴仙', 'lute_fairy'],
            ['焚天戰將', 'blaze_general'],
            ['雲岫隱者', 'cloud_hermit'],
            ['赤練刀魂', 'red_blade'],
            ['寒江釣叟', 'river_angler'],
            ['青峰劍靈', 'peak_sword'],
            ['金鼓力士', 'gold_drummer'],
            ['燭龍尊者', 'candle_dragon'],
            ['玉泉仙子', 'spring_fairy'],
            ['扶桑神木', 'sun_tree'],
            ['九霄雷君', 'thunder_lord'],
        ]),
        ...figures(24200001, 1.2, false, [
            ['太初天尊', 'sun_king'],
            ['望舒神王', 'moon_king'],
            ['永夜冥王', 'night_king'],
        ]),
        ...figures(3100000, 1, false, [
            ['巡山虎', 'tiger'],
            ['磐石龜', 'turtle'],
            ['赤羽隼', 'falcon'],
            ['踏浪犀', 'rhino'],
            ['月白鹿', 'deer'],
            ['碧鱗蟒', 'snake'],
            ['金瞳豹', 'leopard'],
        ]),
        ...figures(3200000, 1.1, false, [
            ['鎮關石獅', 'stone_lion'],
            ['破曉神駒', 'steed'],
            ['逐日靈猿', 'monkey_male'],
        ]),
    ],
} satisfies Rows;
