// The bosses of the areas: fights that come back with time, purchases, revivals and killers.
import {
    ACT_TYPE,
    ATTR,
    FORM_TYPE,
    GetWBossRebornItemType,
    GetWBossRebornPrice,
    HUNT_BOSS_COST,
    ITEM,
    s_activity_instance,
    s_map,
    VIP_RIGHT,
    type s_map_item,
} from '#game';
import { BossKiller, fightsPerPurchase, MsgML } from '#late';
import { TEXT } from '#texts';
import { command, on } from '../../game/answers';
import { activityRule, progressOf, setProgress, type Progress } from '../../game/battle/activities';
import { paidFightsLeft, payForFights } from '../../game/battle/attempts';
import { refuseMapBattle } from '../../game/battle/reports';
import { teamOf, teamOfPlayer } from '../../game/battle/teams';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { atNewDay, beforeLogin, eachMinute } from '../../game/hooks';
import { held, pay } from '../../game/items';
import { findPlayer, playerOf } from '../../game/players';
import { attr, setAttr, vipRight } from '../../game/role';
import { areaRecord, bossOn, bringBack, fightSharedBoss, healthOf, refuseBoss, tellBosses } from '../../game/sharedBosses';

const TYPE = ACT_TYPE.areaBoss;

const rule = () => s_activity_instance.Ins.Query(TYPE)!;
/** All bosses share the record of the first map. */
const record = (c: Connection) => progressOf(c, TYPE);
const change = (c: Connection, values: Partial<Progress>) => setProgress(c, TYPE, s_map.Ins.GetCopyMapIdFirst(TYPE), values);

beforeLogin(c => {
    if (!record(c)) change(c, { RemainAmount: rule().amount });
    recover(c);
});

/** Fights that are missing come back one by one. */
function recover(c: Connection): void {
    const { amount, recover_time } = rule(),
        { RemainAmount: left, nLastRecoverTime: last } = record(c)!,
        back = Math.min(amount - left, Math.floor((c.now - last) / recover_time));
    if (back > 0) change(c, { RemainAmount: left + back, nLastRecoverTime: last + back * recover_time });
}
eachMinute(recover);

atNewDay(c => {
    const left = record(c)?.RemainAmount;
    if (left !== undefined) change(c, { RemainAmount: rule().amount + paidFightsLeft(c, TYPE, left), nAmount: 0, BuyAmount: 0 });
    setAttr(c, ATTR.bossRebirths, 0);
});

/** Pays for the return of a dead boss, with a ticket if the player has one. */
function payRevival(c: Connection, map: s_map_item): boolean {
    const ticket = GetWBossRebornItemType(map.needlev),
        used = attr(c, ATTR.bossRebirths);
    if (used >= vipRight(c, VIP_RIGHT.bossRevivals)) return false;
    if (!pay(c, [held(c, ticket) ? [ticket, 1] : [ITEM.premiumMoney, GetWBossRebornPrice(map.needlev)]])) return false;
    setAttr(c, ATTR.bossRebirths, used + 1);
    return true;
}

activityRule([TYPE], {
    mayFight: (c, _map, sweeps) => !sweeps && record(c)!.RemainAmount > 0,
    fight(c, map, isRevival) {
        const boss = bossOn(c, map),
            { RemainAmount: left, nAmount, nBattledTimes, nLastRecoverTime: last } = record(c)!;
        if (!boss.hp) {
            if (!isRevival) return refuseBoss(c, map, TEXT.bossBeaten);
            if (!payRevival(c, map)) return refuseMapBattle(c, map.id);
            bringBack(map, boss);
        }
        change(c, {
            RemainAmount: left - 1,
            nAmount: nAmount + 1,
            nBattledTimes: nBattledTimes + 1,
            nLastRecoverTime: left >= rule().amount ? c.now : last,
        });
        // Fights that come back with time are free ones.
        paidFightsLeft(c, TYPE, left - 1);
        // The hunt has a formation of its own; until somebody follows the hero there, the main one fights.
        const hunters = teamOfPlayer(playerOf(c), FORM_TYPE.huntBoss);
        fightSharedBoss(c, map, hunters.length > 1 ? hunters : teamOf(c));
    },
    onWin: (c, map) => did(c, 'bossBeaten', map.id),
});

on(MsgML.createReqWBossBuyTimes, c => {
    const { BuyAmount: bought, RemainAmount: left } = record(c)!,
        isBought = payForFights(c, TYPE, bought, HUNT_BOSS_COST);
    if (isBought) change(c, { BuyAmount: bought + 1, RemainAmount: left + fightsPerPurchase(TYPE) });
    c.send(MsgML, 162, isBought);
});

on(MsgML.CreateQueryWorldBossInfoReq, (c, ids) => {
    // A player who looks at the bosses sees a fight come back when its time is over.
    recover(c);
    const maps = ids.length ? ids.flatMap(id => s_map.Ins.Query(id) ?? []) : s_map.Ins.mapsOf(TYPE);
    c.send(
        MsgML,
        160,
        maps.filter(it => it.activity_type === TYPE).map(it => areaRecord(c, it)),
    );
});

on(MsgML.CreateQueryWorldBossKillerReq, (c, id) => {
    const map = s_map.Ins.Query(id),
        killers = map?.activity_type === TYPE ? bossOn(c, map).killers : [];
    const records = killers.flatMap(({ player, time }) => {
        const killer = findPlayer(c, player);
        return killer ? [BossKiller.of({ kTime: time, pName: killer.name, bPower: killer.power })] : [];
    });
    c.send(MsgML, 161, records);
});

command('bosshealth <map> <percent>', (c, id, percent) => {
    const map = s_map.Ins.Query(id);
    if (map?.activity_type !== TYPE && map?.activity_type !== ACT_TYPE.worldBoss) return;
    const boss = bossOn(c, map);
    boss.hp = Math.round((healthOf(map) * Math.min(100, Math.max(0, percent))) / 100);
    if (!boss.hp) boss.diedAt = c.now;
    tellBosses(c, [map]);
});

command('hunts <left>', (c, left) => change(c, { RemainAmount: left, nAmount: 1, nLastRecoverTime: c.now }));
