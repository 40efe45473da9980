// The guild's map: its tasks, and the boss of the day whom all members fight.
import {
    ACT_TYPE,
    ATTR,
    AUCTION_MENU,
    FML_MAP_OPN_LEV,
    GAIN,
    GUILD_TASKS,
    HOUR_SECONDS,
    ITEM,
    s_activity_instance,
    s_map,
    TASK_ONEKKEY_PIRCE,
    VIP_RIGHT,
    type s_map_item,
} from '#game';
import { GUILD_RESULT, GuildMapInfo, MsgGuild, MsgML, s_guild_up } from '#late';
import { TEXT } from '#texts';
import { setProgress as setGoal } from '../../game/achievements';
import { on } from '../../game/answers';
import { addSpoils } from '../../game/auction';
import { activityRule, progressOf, setProgress } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { guildOf, guildsOf, memberOf, ownGuild, powerOf, type Guild } from '../../game/guilds';
import { giftOf, grant, pay } from '../../game/items';
import { personOf, tiesOf } from '../../game/people';
import type { Realm } from '../../game/Realm';
import { refuse } from '../../game/refuse';
import { attr, vipRight } from '../../game/role';
import { eachServerMinute } from '../../game/schedule';
import { dailyState, serverState } from '../../game/state';
import { currentTask, isClaimed, isFinished, onTaskClaimed, setClaimed } from '../../game/tasks';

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

/** The boss comes only to guilds from some level on. */
function bossOf(r: Realm, guild?: Guild): Boss | undefined {
    if (!guild || guild.level < FML_MAP_OPN_LEV) return undefined;
    const { day } = r.store.clock,
        kept = bosses(r)[guild.id];
    if (kept?.day === day) return kept;
    const maps = s_map.Ins.mapsOf(ACT_TYPE.guildMapBoss),
        most = Math.round(powerOf(r, guild) * HEALTH_SHARE);
    return (bosses(r)[guild.id] = {
        day,
        map: maps[Math.min(maps.length - 1, Math.floor(guild.level / 4))].id,
        health: most,
        most,
        attackers: [],
    });
}

function bossInfo(c: Connection): GuildMapInfo {
    const { map = 0, health = 0, most = 0 } = bossOf(c, ownGuild(c)) ?? {};
    return GuildMapInfo.of({ nMapId: map, i64CurHp: health, i64MaxHp: most, bGotGift: box(c).isTaken, nSerTime: c.store.clock.midnight });
}

/** The guild auctions what a beaten boss leaves. */
function hit(r: Realm, guild: Guild, damage: number): void {
    const boss = bossOf(r, guild);
    if (!boss?.health) return;
    boss.health = Math.max(0, boss.health - damage);
    const { boss_auction_gift = 0, boss_auction_gift_num = 0 } = s_guild_up.Ins.Query(guild.level) ?? {};
    if (!boss.health) addSpoils(r, guild, AUCTION_MENU.guildBoss, boss_auction_gift, boss_auction_gift_num);
}

on(MsgGuild.CreateQueryGuildBoss, c => c.send(MsgGuild, 185, bossInfo(c)));

activityRule([ACT_TYPE.guildMapBoss], {
    mayFight(c, map, sweeps) {
        const boss = bossOf(c, ownGuild(c)),
            last = progressOf(c, ACT_TYPE.guildMapBoss, map.id)?.nLastAtkTime ?? 0,
            isRested = c.now >= last + s_activity_instance.Ins.Query(ACT_TYPE.guildMapBoss)!.interval_time;
        return !sweeps && isRested && boss?.map === map.id && boss.health > 0;
    },
    onWin(c, map) {
        setProgress(c, ACT_TYPE.guildMapBoss, map.id, { nLastAtkTime: c.now });
        hit(c, ownGuild(c)!, attr(c, ATTR.battlePower));
    },
});

on(MsgGuild.CreateGetMapGift, c => {
    const boss = bossOf(c, ownGuild(c)),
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
        const boss = bossOf(r, guild);
        if (!boss) continue;
        const due = guild.members.flatMap(({ id }) => {
            const person = personOf(id);
            return person && !tiesOf(r, id).awaySince && !boss.attackers.includes(id) && minute >= person.hours[0] * 60 + ATTACK_DELAY
                ? [person]
                : [];
        });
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
    if (guildOf(c, c.role.id)?.callHour === Math.floor(c.store.clock.timeOfDay / HOUR_SECONDS)) grant(c, gift_id, GAIN.toasts);
});

on(MsgML.CreateOneKeyTask, (c, type) => {
    const task = GUILD_TASKS.includes(type) ? currentTask(c, type) : undefined,
        isAllowed = vipRight(c, VIP_RIGHT.guildTasksAtOnce) > 0;
    if (!task || !isAllowed) return;
    if (isClaimed(c, task) || isFinished(c, task)) refuse(c, TEXT.taskDoneClaimAward);
    else if (pay(c, [[ITEM.premiumMoney, TASK_ONEKKEY_PIRCE]])) setGoal(c, task.ach_id1, { reached: task.ach_val1 });
});
