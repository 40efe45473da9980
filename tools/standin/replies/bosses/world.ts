// World bosses: fights of today, purchases, and digging where one has fallen.
import { ACT_TYPE, GAIN, ITEM, NEW_WORLD_BOSS_MAX_COUNT, NEW_WORLD_DIG_INFO, s_map, SECRET_BOSS_DIG_COST } from '#game';
import { BossBuyInfo, BossDig, fightsPerPurchase, getBossSacType, MsgQOLM, new_world_boss_fight } from '#late';
import { TEXT } from '#texts';
import { on } from '../../game/answers';
import { activityRule, attemptSale } from '../../game/battle/activities';
import { paidFightsLeft, payForFights } from '../../game/battle/attempts';
import { teamOf } from '../../game/battle/teams';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { atLogin, atNewDay } from '../../game/hooks';
import { giftOf, grant, pay } from '../../game/items';
import { bossOn, fightSharedBoss, refuseBoss, tellBosses, worldRecord } from '../../game/sharedBosses';
import { timeNow } from '../../game/schedule';
import { dailyState } from '../../game/state';

const TYPE = ACT_TYPE.worldBoss;

const today = dailyState<{ left: number; bought: number; dug: Record<number, number> }>('worldBoss', (c, last) => ({
    left: NEW_WORLD_BOSS_MAX_COUNT + paidFightsLeft(c, TYPE, last?.left),
    bought: 0,
    dug: {},
}));

const sendFights = (c: Connection) =>
    c.send(MsgQOLM, 160, BossBuyInfo.of({ mapType: TYPE, leftCount: today(c).left, buyCount: today(c).bought }));
const sendDigs = (c: Connection, maps = Object.keys(today(c).dug).map(Number), isDone = true) =>
    c.send(
        MsgQOLM,
        161,
        isDone,
        maps.map(map => BossDig.of({ map, times: today(c).dug[map] ?? 0 })),
    );

atLogin(c => sendDigs(c));
atNewDay(c =>
    sendDigs(
        c,
        s_map.Ins.mapsOf(TYPE).map(it => it.id),
    ),
);

on(MsgQOLM.querySecretBossCountReq, (c, type) => {
    if (type === TYPE) sendFights(c);
    else c.send(MsgQOLM, 160, BossBuyInfo.of({ mapType: type }));
});

on(MsgQOLM.querySecretBossHpReq, (c, ids) =>
    c.send(
        MsgQOLM,
        2,
        ids.flatMap(id => s_map.Ins.Query(id) ?? []).map(map => worldRecord(c, map)),
    ),
);

activityRule([TYPE], {
    mayFight: (c, _map, sweeps) => !sweeps && today(c).left > 0,
    fight(c, map) {
        if (!new_world_boss_fight.Ins.queryByMapId(map.id)?.isRunning(timeNow(c))) return refuseBoss(c, map, TEXT.bossNotAppeared);
        if (!bossOn(c, map).hp) return refuseBoss(c, map, TEXT.bossBeaten);
        today(c).left--;
        fightSharedBoss(c, map, teamOf(c));
    },
    onWin: (c, map) => did(c, 'bossBeaten', map.id),
});

attemptSale(getBossSacType(TYPE), c => {
    const day = today(c),
        isBought = payForFights(c, TYPE, day.bought);
    if (isBought) {
        day.bought++;
        day.left += fightsPerPurchase(TYPE);
        sendFights(c);
    }
    return isBought;
});

on(MsgQOLM.digSecretBossReq, (c, id) => {
    const map = s_map.Ins.Query(id),
        now = timeNow(c),
        time = [1, 2].find(n => now >= NEW_WORLD_DIG_INFO[n][1] && now <= NEW_WORLD_DIG_INFO[n][2]),
        { dug } = today(c);
    const isDone =
        map?.activity_type === TYPE &&
        !!time &&
        !bossOn(c, map).hp &&
        !((dug[id] ?? 0) & time) &&
        pay(c, [[ITEM.premiumMoney, SECRET_BOSS_DIG_COST]]);
    if (isDone) {
        dug[id] = (dug[id] ?? 0) | time;
        grant(c, giftOf(map.boss_show_gift), GAIN.awardWindow);
    } else if (map?.activity_type === TYPE) tellBosses(c, [map]);
    sendDigs(c, [id], isDone);
});
