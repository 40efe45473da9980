import { ITEM } from '../../game/constants/itemTypes';
import { range, type Rows } from './rows';

export default {
    s_work_site_level: range(1, 3).flatMap(site =>
        range(1, 10).map(lv => ({
            id: 10 * site + lv,
            work_site: site,
            lv,
            levelup_cost_item_type1: ITEM.money,
            levelup_cost_item_num1: 5000 * lv,
            levelup_cost_item_type2: ITEM.enhanceStone,
            levelup_cost_item_num2: 5 * lv,
            levelup_time: 600 * lv,
            base_product: 10 * lv,
            work_time: 60,
            max_queue: 2 + lv,
            max_award_cache: 50 * lv,
            max_profit: 100 * lv,
            profit_pos_num: 1 + Math.floor(lv / 3),
            time_pos_num: 1 + Math.floor(lv / 4),
            min_time: 30,
        })),
    ),
} satisfies Rows;
