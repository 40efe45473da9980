// Paintings and words of the further god mercenaries and of the god kings.
import type { Rows } from '../rows';

export default {
    s_card_sound: [
        [24100001, 'painting_flame_archer_png', '箭上有火，心中有光。', '', '0', '炎羽既燃，箭無虛發。'],
        [24100002, 'painting_sea_lord_png', '百川入海，皆歸我聽。', '', '0', '潮水已起，隨我前行。'],
        [24100003, 'painting_frost_maiden_png', '雪落無聲，卻能埋山。', '', '0', '冷一點，才看得清。'],
        [24100004, 'painting_lute_fairy_png', '此曲只為同行人。', '', '0', '此心長明，琴聲不絕。'],
        [24100005, 'painting_blaze_general_png', '踏過焦土，方見新芽。', '', '0', '來得正好，正缺一場硬仗！'],
        [24100006, 'painting_cloud_hermit_png', '雲在山中，山在雲中。', '', '0', '莫急，莫急，先喝口茶。'],
        [24100007, 'painting_red_blade_png', '刀出鞘，只為一事。', '', '0', '說吧，下一個是誰？'],
        [24100008, 'painting_river_angler_png', '一竿風月，半生江湖。', '', '0', '魚還沒上鉤，人先來了。'],
        [24100009, 'painting_peak_sword_png', '劍生於峰，不折於風。', '', '0', '劍已醒，請指路。'],
        [24100010, 'painting_gold_drummer_png', '鼓聲一響，膽氣自來。', '', '0', '聽見鼓聲，就跟上來！'],
        [24100011, 'painting_candle_dragon_png', '睜眼為晝，閉眼為夜。', '', '0', '吾目所及，皆為白晝。'],
        [24100012, 'painting_spring_fairy_png', '泉水記得每一個名字。', '', '0', '泉水清清，為你洗塵。'],
        [24100013, 'painting_sun_tree_png', '十日曾棲，萬葉長青。', '', '0', '根在此處，風雨不移。'],
        [24100014, 'painting_thunder_lord_png', '雷聲先至，而後是我。', '', '0', '九霄之上，雷聲待命。'],
        [24200001, 'painting_sun_king_png', '風起之時，便是我歸來之日。', '', '0', '天地初開，我已在此。'],
        [24200002, 'painting_moon_king_png', '月有圓缺，此心不改。', '', '0', '月色正好，與我同行。'],
        [24200003, 'painting_night_king_png', '長夜將至，莫要回頭。', '', '0', '夜，才剛剛開始。'],
    ],
} satisfies Rows;
