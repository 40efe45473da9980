import { ACTIVITY, ACTIVITY_PAGE } from '../../../game/constants/announcedActivities';
import { JUMP } from '../../../game/constants/jumpIds';
import type { Rows } from '../rows';

export default {
    bus_list_ser: [
        {
            id: ACTIVITY.secondFirstRecharge,
            group: 4,
            tbl: ACTIVITY_PAGE.steps,
            showType: 6,
            title: '首次儲值',
            itemTitle: '累計儲值${0}',
            img_entry: 'diamond_png',
            list_icon: 'diamond_png',
            goType: JUMP.recharge,
            stepDesc: '累計儲值${0}',
            currDesc: '已儲值${0}',
        },
        {
            id: ACTIVITY.threeDayRecharge,
            group: 5,
            tbl: ACTIVITY_PAGE.steps,
            title: '三日豪禮',
            itemTitle: '儲值{0}天',
            img_entry: 'diamond_violet_png',
            list_icon: 'diamond_violet_png',
            goType: JUMP.recharge,
            stepDesc: '儲值{0}天',
            currDesc: '本週已儲值{0}天',
        },
        {
            id: ACTIVITY.sevenDayRecharge,
            group: 5,
            tbl: ACTIVITY_PAGE.steps,
            title: '七日豪禮',
            itemTitle: '儲值{0}天',
            img_entry: 'chest_png',
            list_icon: 'chest_png',
            goType: JUMP.recharge,
            stepDesc: '儲值{0}天',
            currDesc: '本週已儲值{0}天',
        },
    ],
} satisfies Rows;
