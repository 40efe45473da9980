import { ACTIVITY, GOAL, ITEM } from '#game';
import { progress } from '../../game/achievements';
import { announce, type Announced } from '../../game/announcements';
import { dayOfGuild, ownGuild } from '../../game/guilds';
import type { Amount } from '../../game/items';
import { today } from '../../game/seasons';

/** Worships, gifts and prayers cost something, so their awards come by mail when they weren't claimed. */
function welfare(type: number, counts: Announced['counts'], goals: [target: number, award: Amount[]][], lapses = false): void {
    announce(type, { days: today, counts, lapses, steps: goals.map(([target, award]) => ({ target, award })) });
}

welfare(ACTIVITY.guildContribution, 'guildContributed', [
    [120, [[ITEM.money, 20000]]],
    [600, [[ITEM.prayerItem, 1]]],
    [1200, [[ITEM.guildWorshipItem, 1]]],
]);
welfare(ACTIVITY.guildPrayers, c => progress(c, GOAL.prayers).reached, [
    [1, [[ITEM.money, 10000]]],
    [3, [[ITEM.firstGuildItem, 1]]],
    [6, [[ITEM.giftMoney, 50]]],
]);
welfare(
    ACTIVITY.guildWorship,
    c => (ownGuild(c) ? dayOfGuild(c, ownGuild(c)!).worshippers.length : 0),
    [1, 2, 3, 4, 5].map(members => [members, [[ITEM.guildContribution, 40 * members]]]),
    true,
);
