// What the guild's welfare page pays for in a day; its steps stand with the activities' rules.
import { JUMP } from '../../../game/constants/jumpIds';
import { ACTIVITY } from '../../../game/constants/announcedActivities';
import { activityRow, type Rows } from '../rows';

const GROUP = 6;
const TO_GUILD = JUMP.guild;

export default {
    bus_list_ser: [
        activityRow(ACTIVITY.guildContribution, GROUP, {
            title: '每日貢獻',
            icon: 'shield_png',
            itemTitle: '今日祭拜與捐獻得到{1}點貢獻（{0}/{1}）',
            goType: TO_GUILD,
        }),
        activityRow(ACTIVITY.guildPrayers, GROUP, {
            title: '每日祈禱',
            icon: 'shield_png',
            itemTitle: '今日為神獸祈禱{1}次（{0}/{1}）',
            goType: TO_GUILD,
        }),
        activityRow(ACTIVITY.guildWorship, GROUP, {
            title: '眾志成城',
            icon: 'shield_png',
            itemTitle: '今日有{0}位成員祭拜（{1}/{2}）',
            goType: TO_GUILD,
        }),
    ],
} satisfies Rows;
