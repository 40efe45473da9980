// Who fights against the player, and the figures of cards that have none of their own.
import type { Rows } from '../rows';

type Figure = [name: string, look: string];

/** This figure is drawn larger than the others. */
const sizeOf = (look: string, size: number) => (look === 'demon_king' ? size * 0.65 : size);

function figures(first: number, size: number, isBoss: boolean, list: Figure[]): unknown[][] {
    return list.map(([name, look], i) => {
        const scale = sizeOf(look, size);
        return [first + i, 0, name, look, 0, 0, Math.round(60 * size), Math.round(110 * size), scale, scale, 1.6, 1.6, Number(isBoss)];
    });
}

export default {
    role_info: [
        // The sixteen bosses of the stages begin with 7001; then the three of the guide.
        ...figures(7002, 1.5, true, [
            ['蘆蕩水匪', 'bandit_male'],
            ['嘯風狼王', 'wolf'],
            ['落星巫女', 'mage_female'],
            ['守陵將軍', 'guard_male'],
            ['霧隱刺客', 'shadow_male'],
            ['鐵索力士', 'axe_male'],
            ['沉月夫人', 'moon_female'],
            ['赤岩炎魔', 'demon_king'],
            ['寒鴉射手', 'archer_male'],
            ['千燈狐妖', 'fox_female'],
            ['斷雲魔僧', 'monk_male'],
            ['流沙泥王', 'slime_pink'],
            ['霜華雪狐', 'snow_fox'],
            ['龍淵劍鬼', 'swordman_male'],
            ['天闕花妖', 'fairy_female'],
            ['大團子', 'slime_blue'],
            ['攔路頭狼', 'wolf'],
            ['山賊頭目', 'bandit_male'],
        ]),
        ...figures(7101, 0.9, false, [
            ['野狼', 'wolf'],
            ['青泥怪', 'slime_blue'],
            ['山賊嘍囉', 'bandit_male'],
            ['火泥怪', 'slime_pink'],
            ['雪狐', 'snow_fox'],
            ['夜行賊', 'shadow_male'],
            ['小妖', 'demon_king'],
            ['流寇弓手', 'archer_male'],
        ]),
        ...figures(24100001, 1.1, false, [
            ['炎羽真君', 'archer_male'],
            ['滄溟水君', 'swordman_male'],
            ['霜華神女', 'moon_female'],
            ['碧落琴仙', 'fairy_female'],
            ['焚天戰將', 'guard_male'],
            ['雲岫隱者', 'monk_male'],
            ['赤練刀魂', 'shadow_male'],
            ['寒江釣叟', 'bandit_male'],
            ['青峰劍靈', 'swordman_male'],
            ['金鼓力士', 'axe_male'],
            ['燭龍尊者', 'demon_king'],
            ['玉泉仙子', 'fox_female'],
            ['扶桑神木', 'mage_female'],
            ['九霄雷君', 'guard_male'],
        ]),
        ...figures(3100000, 1, false, [
            ['巡山虎', 'wolf'],
            ['磐石龜', 'slime_blue'],
            ['赤羽隼', 'slime_pink'],
            ['踏浪犀', 'wolf'],
            ['月白鹿', 'snow_fox'],
            ['碧鱗蟒', 'slime_blue'],
            ['金瞳豹', 'wolf'],
        ]),
        ...figures(3200000, 1.1, false, [
            ['鎮關石獅', 'wolf'],
            ['破曉神駒', 'snow_fox'],
            ['逐日靈猿', 'monk_male'],
        ]),
    ],
} satisfies Rows;
