// Small signs of friends, guilds and their contests.
import { caption, plate, stamp } from '../labels';
import { at, C, dot, path, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';

const disc = (tone: Tone, sign: string) => svg(36, 36, dot(18, 18, 16, `url(#t-${tone})`, stroke(TONE[tone][2], 2.4)) + at(18, 18, sign));
const pen = stroke('#ffffff', 3.6);

export default {
    sheet: () => ({
        friend_send_png: plate('贈送', 'orange'), friend_sent_png: plate('已贈送', 'dark'), friend_follow_png: plate('關注', 'jade'), friend_receive_png: plate('領取', 'red'), friend_received_png: plate('已領取', 'dark'), friend_unfollow_png: plate('取消關注', 'red'),
        online_png: plate('在線', 'green'), offline_png: plate('離線', 'dark'), member_own_png: plate('本會', 'green'), member_other_png: plate('他會', 'brown'), staked_png: stamp('已押注', 'red'),
        sex_male_png: disc('blue', dot(-2.5, 2.5, 6.5, 'none', pen) + path('M2.5 -2.5 L9 -9 M3 -9.5 H9.5 V-3', 'none', pen)), sex_female_png: disc('pink', dot(0, -3.5, 6.5, 'none', pen) + path('M0 3 V12 M-5 8 H5', 'none', pen)),
        order_1_png: disc('gold', word('1', 22, 0, 8, '#ffffff', C.line, 4)), order_2_png: disc('white', word('2', 22, 0, 8, '#ffffff', C.line, 4)), guild_apply_png: caption('申請'), guild_cancel_png: caption('取消', 30, '#ffffff'),
    }),
    aliases: {
        wld_wd00452_1_png: 'friend_send_png', wld_wd00452_2_png: 'friend_sent_png', wld_wd00452_3_png: 'friend_follow_png', wld_wd00452_4_png: 'friend_receive_png', wld_wd00452_5_png: 'friend_received_png', wld_wd00452_6_png: 'friend_unfollow_png',
        q8_bg070_1_png: 'online_png', q8_bg070_png: 'offline_png', q8_bg036_1_png: 'sex_male_png', q8_bg036_png: 'sex_female_png', wld_wd12_png: 'order_1_png', wld_wd12_1_png: 'order_2_png',
        vxwd645_1_png: 'lucky_box_red_shut_png', vxwd645_2_png: 'lucky_box_red_lit_png', vxwd645_3_png: 'lucky_box_red_open_png', wld_bgp104_png: 'shield_blue_png', wld_bgp104_1_png: 'shield_red_png', wld_bgp89_png: 'staked_png',
        q8_bg109_1_png: 'guild_apply_png', q8_bg109_2_png: 'guild_cancel_png', q8_wd025_png: 'medal_1_png', q8_wd025_1_png: 'medal_2_png', q8_wd025_2_png: 'medal_3_png', vxbg1845_1_png: 'member_own_png', vxbg1845_2_png: 'member_other_png',
        bgp_8_png: 'award_chest_won_png', bgp_8_1_png: 'award_chest_lost_png', bg140_png: 'arrow_up_png', bg140_1_png: 'arrow_down_png', vxwd463_png: 'city_war_png', vxwd463_4_png: 'city_war_png',
        wld_wd004896_1_png: 'win_png', wld_wd004896_2_png: 'lose_png', vxbg1697_png: 'star_on_png', vxbg1697_1_png: 'star_off_png',
    },
} satisfies Art;
