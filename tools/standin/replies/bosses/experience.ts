// The experience bosses, which come to the role's stage one after the other.
import { ACT_TYPE, ATTR, EXPBOSS_STAR_MAX, EXPBOSS_UPSTAR_COST, ExpBossInfo, ITEM, s_map } from '#game';
import { MsgML, s_expboss_award } from '#late';
import { on } from '../../game/answers';
import { activityRule } from '../../game/battle/activities';
import { offerAward } from '../../game/battle/awards';
import { refuseMapBattle, sendMapBattle } from '../../game/battle/reports';
import { bossOf, teamOf } from '../../game/battle/teams';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { atLogin, atNewDay, eachMinute, onAttr } from '../../game/hooks';
import { giftOf, pay, withPremium } from '../../game/items';
import { attr } from '../../game/role';
import { roleState, tells } from '../../game/state';
import { battleOn } from '../../game/battle/maker';

const TYPE = ACT_TYPE.expBoss;
const MOST = 5,
    SECONDS_BETWEEN = 600;

interface ExpBoss {
    id: number;
    map: number;
    stars: number;
}

/** Their ids have 64 bits. */
const FIRST_ID = 2 ** 40;

const state = roleState('expBosses', () => ({ bosses: [] as ExpBoss[], lastId: FIRST_ID, nextTime: 0, fought: 0 }));

tells(MsgML, 167, (c, tell) =>
    tell(state(c).bosses.map(({ id, map, stars }) => ExpBossInfo.of({ nID: id, nMapID: map, nStarLev: stars }))),
);
// The next boss is announced only where there is room for it.
tells(MsgML, 170, (c, tell) => tell(state(c).bosses.length < MOST ? state(c).nextTime : 0));

/** As many as there is room for have come since the role was here last. */
function comeUp(c: Connection, count: number): void {
    const own = state(c),
        level = attr(c, ATTR.level),
        map = s_map.Ins.QueryByLev(TYPE, level)?.id;
    if (!map || s_map.Ins.QueryFst(TYPE)!.needlev > level) return;
    while (count-- > 0 && own.bosses.length < MOST) own.bosses.push({ id: ++own.lastId, map, stars: 0 });
    own.nextTime = c.now + SECONDS_BETWEEN;
}

function renew(c: Connection): void {
    const { nextTime } = state(c),
        due = nextTime ? Math.floor((c.now - nextTime) / SECONDS_BETWEEN) + 1 : MOST;
    if (due > 0) comeUp(c, due);
}

atLogin(renew);
eachMinute(renew);
onAttr((c, id) => id === ATTR.level && !state(c).nextTime && renew(c));
atNewDay(c => comeUp(c, MOST));

on(MsgML.createExpBossUpLev, (c, id) => {
    const boss = state(c).bosses.find(it => it.id === id);
    if (boss && boss.stars < EXPBOSS_STAR_MAX && pay(c, withPremium(c, [[ITEM.giftMoney, EXPBOSS_UPSTAR_COST]]))) {
        boss.stars++;
        c.send(MsgML, 168, id, boss.map, boss.stars);
    }
});

activityRule([TYPE], {
    mayFight: (c, { id }, sweeps) => !sweeps && state(c).bosses.some(it => it.map === id),
    fight(c, map, id) {
        const boss = state(c).bosses.find(it => it.id === id && it.map === map.id);
        if (!boss) return refuseMapBattle(c, map.id);
        const battle = battleOn(c, map, teamOf(c), bossOf(map)),
            { isWon, rounds } = battle,
            rate = s_expboss_award.Ins.GetRate(boss.stars);
        state(c).fought = id;
        const gains = [
            [ITEM.exp, Math.trunc(map.per_min_exp * rate)] as const,
            [ITEM.money, Math.trunc(map.per_min_money * rate)] as const,
            ...giftOf(map.boss_gift),
        ];
        sendMapBattle(c, map, [battle], isWon ? offerAward(c, { gains, map: map.id, rounds }) : 0);
    },
    onWin(c) {
        const own = state(c);
        own.bosses = own.bosses.filter(it => it.id !== own.fought);
        c.send(MsgML, 169, own.fought);
        did(c, 'expBossBeaten');
    },
});
