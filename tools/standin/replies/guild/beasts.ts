import { FB_MAX_PRAY_COUNT, FB_PRAY_COST, FB_PRAY_GOD_POWER_VAL, GAIN, GOAL, ITEM, s_achieve } from '#game';
import { BEASTS, FamilyBeastInfo, GUILD_LOG, GUILD_RESULT, MsgGuild, s_fb_levup, s_guild_up } from '#late';
import { rec } from '#core';
import { TEXT } from '#texts';
import { progress, setProgress, takeGoals } from '../../game/achievements';
import { on } from '../../game/answers';
import { body } from '../../game/Connection';
import { beastsOf, mayCareForBeasts } from '../../game/guildBeasts';
import { can, guildsOf, logGuild, ownGuild, type Guild } from '../../game/guilds';
import { atNewDay } from '../../game/hooks';
import { grant, pay } from '../../game/items';
import { mailAtDayEnd } from '../../game/mail';
import { isPersonOnline, personOf } from '../../game/people';
import type { Realm } from '../../game/Realm';
import { refuse } from '../../game/refuse';
import { eachServerMinute } from '../../game/schedule';

const R = GUILD_RESULT;

const beastRecord = ({ levels }: { levels: number[] }, type: number) => FamilyBeastInfo.of({ i64Type: type, u16Lev: levels[type - 1] });

function addPower(r: Realm, guild: Guild, power: number): void {
    const beasts = beastsOf(r, guild);
    beasts.power = Math.min(beasts.power + power, s_guild_up.Ins.Query(guild.level)?.max_god_power ?? 0);
}

on(MsgGuild.QueryGodPowerReq, c => {
    const guild = ownGuild(c);
    c.send(MsgGuild, 187, guild ? beastsOf(c, guild).power : 0);
});
on(MsgGuild.GodBeastInfoListReq, c => {
    const guild = ownGuild(c);
    if (!guild) return;
    c.send(
        MsgGuild,
        188,
        body(w => {
            w.pushUint8(BEASTS);
            for (let type = 1; type <= BEASTS; type++) rec(FamilyBeastInfo).write(w, beastRecord(beastsOf(c, guild), type));
        }),
    );
});

// The prayers for this box are paid for.
mailAtDayEnd('公會神獸', c => takeGoals(c, GOAL.prayerBox));
atNewDay(c => {
    for (const type of [GOAL.prayers, GOAL.prayerBox]) setProgress(c, type, { reached: 0, claimed: 0 });
});

on(MsgGuild.GuildPrayReq, c => {
    const guild = ownGuild(c),
        prayer = progress(c, GOAL.prayers).reached + 1;
    const answer = () => {
        if (!guild) return R.notInGuild;
        if (prayer > FB_MAX_PRAY_COUNT) return R.doneToday;
        const isPaid =
            pay(c, [[ITEM.prayerItem, 1]]) || pay(c, [[ITEM.giftMoney, FB_PRAY_COST]]) || pay(c, [[ITEM.premiumMoney, FB_PRAY_COST]]);
        if (!isPaid) return R.notEnough;
        setProgress(c, GOAL.prayers, { reached: prayer, claimed: prayer });
        grant(c, s_achieve.Ins.QueryForTask(GOAL.prayers, prayer)!.GiftID, GAIN.toasts);
        if (prayer === FB_MAX_PRAY_COUNT) setProgress(c, GOAL.prayerBox, { reached: 1 });
        addPower(c, guild, FB_PRAY_GOD_POWER_VAL);
        return R.done;
    };
    c.send(MsgGuild, 189, answer());
});

on(MsgGuild.GodBeastLevUpReq, (c, type) => {
    const guild = ownGuild(c);
    if (!guild) return;
    if (!can(guild, c.role.id, 'canGBLevUp')) return refuse(c, TEXT.guildJobCannotRaiseBeast);
    if (!mayCareForBeasts(c)) return refuse(c, TEXT.raiseBeastHours);
    const beasts = beastsOf(c, guild),
        row = s_fb_levup.Ins.Query(type, beasts.levels[type - 1]),
        next = row && s_fb_levup.Ins.Query(type, row.lev + 1);
    if (!row || !next) return;
    if (beasts.power < row.need_god_power) return refuse(c, TEXT.guildGodPowerShort);
    beasts.power -= row.need_god_power;
    beasts.levels[type - 1]++;
    logGuild(c, guild, GUILD_LOG.beast, c.role.id, { value: beasts.levels[type - 1] });
    c.send(
        MsgGuild,
        190,
        body(w => rec(FamilyBeastInfo).write(w, beastRecord(beasts, type))),
    );
});

// Simulated members pray once a day, when they are there.
eachServerMinute(r => {
    const { day } = r.store.clock;
    for (const guild of guildsOf(r)) {
        const beasts = beastsOf(r, guild);
        if (beasts.day !== day) Object.assign(beasts, { day, prayed: [] });
        const due = guild.members.filter(({ id }) => {
            const person = personOf(id);
            return person && !beasts.prayed.includes(id) && isPersonOnline(r, person);
        });
        if (!due.length) continue;
        beasts.prayed.push(...due.map(it => it.id));
        addPower(r, guild, FB_PRAY_GOD_POWER_VAL * due.length);
    }
});
