// Marks and titles of offers, awards and the windows of bosses and copies.
import { caption, ribbon, stamp } from '../labels';
import type { Art } from '../recipes';

export default {
    sheet: () => ({
        offer_double_png: ribbon('雙倍', 'red'), offer_fourfold_png: ribbon('四倍', 'violet'), offer_first_png: ribbon('首儲', 'orange'), offer_best_png: ribbon('推薦', 'jade'), offer_limited_png: ribbon('限時', 'blue'), stamp_missed_png: stamp('已過期', 'dark'), stamp_taken_png: stamp('已領取', 'green'), stamp_done_png: stamp('已完成', 'orange'),
        first_gift_1_png: caption('首儲大禮', 44), first_gift_2_png: caption('寵物相助', 44), first_gift_3_png: caption('神將降臨', 44), first_gift_4_png: caption('坐騎相隨', 44), daily_recharge_png: caption('每日充値', 40), total_recharge_png: caption('累計充値', 40),
        fight_text_png: caption('挑戰'), revive_text_png: caption('復活'),
    }),
    aliases: {
        vxwd243_png: 'offer_first_png', wld_wd120_png: 'offer_fourfold_png', wld_bg164_png: 'stamp_missed_png', wld_bg164_1_png: 'stamp_taken_png', wd147_3_png: 'first_gift_1_png', wd147_2_png: 'first_gift_2_png', wd147_4_png: 'first_gift_3_png', wd147_1_png: 'first_gift_4_png',
        vxwd383_1_png: 'lucky_box_blue_shut_png', vxwd383_2_png: 'lucky_box_violet_shut_png', vxwd383_3_png: 'lucky_box_red_shut_png', vxbg023_1_png: 'lucky_box_blue_lit_png', vxbg023_2_png: 'lucky_box_violet_lit_png',
        q8_wd026_6_png: 'daily_recharge_png', q8_wd026_7_png: 'total_recharge_png', q8wd008_png: 'fight_text_png', q8wd008_2_png: 'revive_text_png', wd101_3_png: 'used_up_png',
        q8_bg075_png: 'bead_off_png', q8_bg075_1_png: 'bead_on_png', q8bg126_1_png: 'row_png', q8bg126_2_png: 'row_on_png', vxbg1989_png: 'row_on_png', vxbg1989_1_png: 'row_png', vxbg884_png: 'row_png', vxbg884_1_png: 'row_on_png', bgp_58_png: 'row_png', bgp_58_1_png: 'row_png', bgp_18_png: 'rank_1_png', bgp_18_1_png: 'row_png',
        bg83_png: 'chest_png', bg83_1_png: 'chest_red_png', jpg81_jpg: 'event_ranking_png', jpg52_jpg: 'event_boss_png', jpg76_jpg: 'event_login_png', vxbg785_4_png: 'medal_png', q8_wd014_19_png: 'offer_double_png', q8_wd014_21_png: 'offer_double_png',
    },
} satisfies Art;
