// The guild's map: its tasks, and the boss of the day whom all members fight.
import { ACT_TYPE, ATTR, GAIN, ITEM, s_activity_instance, s_map, s_vip_2, TASK_ONEKKEY_PIRCE, type s_map_item } from '#game';
import { GUILD_RESULT, GuildMapInfo, MsgGuild, MsgML } from '#late';
import { setProgress as setGoal } from '../../game/achievements';
import { on } from '../../game/answers';
import { activityRule, progressOf, setProgress } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { guildOf, guildsOf, memberOf, ownGuild, playingIn, powerOf, type Guild } from '../../game/guilds';
import { atLogin, atNewDay } from '../../game/hooks';
import { giftOf, grant, pay } from '../../game/items';
import { personOf } from '../../game/people';
import type { Realm } from '../../game/Realm';
import { attr } from '../../game/role';
import { eachServerMinute } from '../../game/schedule';
import { dailyState, serverState } from '../../game/state';
import { currentTask, GUILD_TASKS, isClaimed, onTaskClaimed, setClaimed } from '../../game/tasks';

const ONE_KEY_RIGHT = 29;
/** The boss has this part of the members' power as health; a hit takes the attacker's power. */
const HEALTH_SHARE = 0.7;
/** Simulated members attack so many minutes after they have come. */
const ATTACK_DELAY = 90;

interface Boss {
    day: number;
    map: number;
    health: number;
    most: number;
    /** Simulated members who have attacked. */
    attackers: number[];
}

const bosses = serverState('guildMapBosses', () => ({}) as Record<number, Boss>);
const box = dailyState('guildMapBox', () => ({ isTaken: false }));

function bossOf(r: Realm, guild: Guild): Boss {
    const { day } = r.store.clock,
        kept = bosses(r)[guild.id];
    if (kept?.day === day) return kept;
    const maps = s_map.Ins.GetMapArr(ACT_TYPE.guildMapBoss).map(row => row[0] as number),
        most = Math.round(powerOf(r, guild) * HEALTH_SHARE);
    return (bosses(r)[guild.id] = {
        day,
        map: maps[Math.min(maps.length - 1, Math.floor(guild.level / 4))],
        health: most,
        most,
        attackers: [],
    });
}

function sendBoss(c: Connection): void {
    const guild = ownGuild(c);
    if (!guild) return;
    const { map, health, most } = bossOf(c, guild);
    c.send(
        MsgGuild,
        185,
        GuildMapInfo.of({ nMapId: map, i64CurHp: health, i64MaxHp: most, bGotGift: box(c).isTaken, nSerTime: c.store.clock.midnight }),
    );
}

function hit(r: Realm, guild: Guild, damage: number): void {
    const boss = bossOf(r, guild);
    boss.health = Math.max(0, boss.health - damage);
    for (const c of playingIn(r, guild)) sendBoss(c);
}

atLogin(sendBoss);
atNewDay(sendBoss);
on(MsgGuild.CreateQueryGuildBoss, sendBoss);

activityRule([ACT_TYPE.guildMapBoss], {
    mayFight(c, map, sweeps) {
        const boss = ownGuild(c) && bossOf(c, ownGuild(c)!),
            last = progressOf(c, ACT_TYPE.guildMapBoss)?.nLastAtkTime ?? 0,
            isRested = c.now >= last + s_activity_instance.Ins.Query(ACT_TYPE.guildMapBoss)!.interval_time;
        return !sweeps && isRested && boss?.map === map.id && boss.health > 0;
    },
    onWin(c, map) {
        setProgress(c, ACT_TYPE.guildMapBoss, map.id, { nLastAtkTime: c.now });
        hit(c, ownGuild(c)!, attr(c, ATTR.battlePower));
    },
});

on(MsgGuild.CreateGetMapGift, c => {
    const guild = ownGuild(c),
        boss = guild && bossOf(c, guild),
        isDue = !!boss && boss.health <= 0 && !box(c).isTaken;
    if (isDue) {
        box(c).isTaken = true;
        grant(c, giftOf(s_map.Ins.Query(boss.map)!.boss_show_gift), GAIN.awardWindow);
    }
    c.send(MsgGuild, 186, isDue ? GUILD_RESULT.done : GUILD_RESULT.failed);
});

eachServerMinute(r => {
    const minute = Math.floor(r.store.clock.timeOfDay / 60);
    for (const guild of guildsOf(r)) {
        const boss = bossOf(r, guild),
            due = guild.members.flatMap(({ id, seen }) => {
                const person = personOf(id);
                return person && !seen && !boss.attackers.includes(id) && minute >= person.hours[0] * 60 + ATTACK_DELAY ? [person] : [];
            });
        if (!due.length) continue;
        boss.attackers.push(...due.map(it => it.id));
        hit(
            r,
            guild,
            due.reduce((sum, it) => sum + it.power, 0),
        );
    }
});

// Tasks

const isMember = (c: Connection) => !!ownGuild(c) && !!memberOf(ownGuild(c)!, c.role.id);

activityRule([ACT_TYPE.guildCollectTask], {
    mayFight: (c, _map, sweeps) => sweeps === 1 && isMember(c),
    onWin: c => did(c, 'guildCollected'),
});
activityRule([ACT_TYPE.guildKillTask], {
    mayFight: (c, _map: s_map_item, sweeps) => !sweeps && isMember(c),
    onWin: c => did(c, 'guildMonsterBeaten'),
});

// A claimed task stays so when the guild rises. During the daily call it pays twice.
onTaskClaimed((c, { task_type: type, gift_id }) => {
    if (!GUILD_TASKS.includes(type)) return;
    setClaimed(c, type, () => true);
    if (guildOf(c, c.role.id)?.callHour === Math.floor(c.store.clock.timeOfDay / 3600)) grant(c, gift_id, GAIN.toasts);
});

on(MsgML.CreateOneKeyTask, (c, type) => {
    const task = GUILD_TASKS.includes(type) ? currentTask(c, type) : undefined,
        isAllowed = s_vip_2.Ins.Query(ONE_KEY_RIGHT, attr(c, ATTR.vipLevel)) > 0;
    if (task && !isClaimed(c, task) && isAllowed && pay(c, [[ITEM.premiumMoney, TASK_ONEKKEY_PIRCE]]))
        setGoal(c, task.ach_id1, { reached: task.ach_val1 });
});
