/*
 * Runs fights and sweeps on maps, from the client's request to the award. `ruleOf` gives the rules
 * of a map, which decide who may fight, who the foes are and what is won. A won fight only offers
 * its award; the win is counted when the award is settled, or at midnight for daily maps. A sweep
 * has no fight to show, so it pays and counts at once. A word command starts sample battles.
 */
import { GAIN, ITEM, MsgML, s_map, SWEEP, type s_map_item } from '#game';
import { on, wordCommand } from '../../game/answers';
import { hasLevelFor, ruleOf, sendProgressRecords } from '../../game/battle/activities';
import { countChallenge, sendChallenges } from '../../game/battle/challenges';
import { offerAward, onAward, settleAward, waitingAward, type Award } from '../../game/battle/awards';
import { aided } from '../../game/battle/aids';
import { makeBattle, wavesOn } from '../../game/battle/maker';
import { refuseMapBattle, sendMapBattle, sendPlayerBattle, sendSeries } from '../../game/battle/reports';
import { showcase, SHOWCASE_MAP } from '../../game/battle/showcase';
import { teamOf } from '../../game/battle/teams';
import type { Connection } from '../../game/Connection';
import { atLogin } from '../../game/hooks';
import { grant, type Amount } from '../../game/items';
import { rolesOn } from '../../game/players';
import { newSeed } from '../../game/random';
import { daily } from '../../game/schedule';

const MAX_SWEEPS = 100;
const DEMO_GAINS: Amount[] = [[ITEM.money, 1000]];

atLogin(c => {
    sendProgressRecords(c);
    sendChallenges(c);
});

/** The map, if the role may fight or sweep it now. */
function openMap(c: Connection, id: number, sweeps: number): s_map_item | undefined {
    // An unknown map gives undefined, as does a refused one. `sweeps` is 0 for a real fight.
    const map = s_map.Ins.Query(id);
    return map && sweeps <= MAX_SWEEPS && hasLevelFor(c, map) && ruleOf(map).mayFight(c, map, sweeps) ? map : undefined;
}

/** Sweeps the maps one after the other, as far as it is allowed, and pays all at once. */
function sweep(c: Connection, ids: number[]): void {
    // Each map is checked after the wins before it were counted, so a limit can be reached midway:
    // with 3 of 10 sweeps allowed, 3 are paid and the rest are skipped.
    const gains = ids.flatMap(id => {
        const map = openMap(c, id, 1);
        if (!map) return [];
        const won = ruleOf(map).gains(c, map, true);
        ruleOf(map).onWin(c, map, 0);
        return won;
    });
    if (gains.length) grant(c, gains, GAIN.awardWindow);
    else refuseMapBattle(c, ids[0] ?? 0);
}

on(MsgML.AskSweepMaps, sweep);

on(MsgML.Create_BattleReq, (c, mapId, mode, extra, count) => {
    // A sweep counts at least once, even if the client sends 0; 0 here means a fight.
    const sweeps = mode === SWEEP ? Math.max(1, count) : 0,
        map = openMap(c, mapId, sweeps);
    if (!map) return refuseMapBattle(c, mapId);
    const rule = ruleOf(map);
    if (sweeps) return rule.sweep ? rule.sweep(c, map) : sweep(c, Array(sweeps).fill(mapId));
    // Maps with seats can't be fought by this request, so they are refused before a rule's own
    // `fight` is tried.
    if (rule.seats) return refuseMapBattle(c, mapId);
    if (rule.fight) return rule.fight(c, map, extra, count);
    // The foes may depend on the team, so the aided team must be ready first. The last wave
    // decides the result, and members without hit points left in it count as fallen.
    const team = aided(c, map, rule.team(c, map)),
        waves = wavesOn(c, map, team, rule.foes(c, map, team)),
        { isWon, rounds, hp } = waves.at(-1)!,
        fallen = team.filter(it => !hp[it.slot]).length;
    // Counts the attempt whether it was won or lost. A lost fight is sent with 0 in place of an
    // award's id.
    countChallenge(c, map.activity_type);
    sendMapBattle(c, map, waves, isWon ? offerAward(c, { gains: rule.gains(c, map, false, fallen), map: mapId, rounds, fallen }) : 0);
});

const mapOf = ({ map }: Award) => (map ? s_map.Ins.Query(map) : undefined);

function countWin(c: Connection, award: Award): void {
    const map = mapOf(award);
    if (map && !award.isCounted) ruleOf(map).onWin(c, map, award.rounds ?? 0, award.fallen);
    // Both the award and midnight can lead here, and this mark keeps a win from being counted
    // twice.
    award.isCounted = true;
}
onAward(countWin);
// An award still waiting at midnight has its win counted now, not when the player takes it; the
// goods stay waiting.
daily('24:00', r => {
    for (const c of rolesOn(r)) {
        const award = waitingAward(c),
            map = award && mapOf(award);
        if (map && ruleOf(map).isDaily) countWin(c, award);
    }
});

on(MsgML.CreateBattleAwardReq, (c, id, _skipped, hasQuit) => c.send(MsgML, 20, id, settleAward(c, id, hasQuit)));

/** A team with copies of its members on the free slots. */
const tenOf = (team: ReturnType<typeof teamOf>) =>
    Array.from({ length: 10 }, (_, slot) => team.find(it => it.slot === slot) ?? { ...team[slot % team.length], slot });

wordCommand('battle <show|series|mirror|full>', (c, what) => {
    // Both are functions, so an award is offered only for a word that matches, and the three
    // fights of a series each draw their own seed.
    const mirror = () => makeBattle(teamOf(c), teamOf(c), newSeed(c)),
        award = () => offerAward(c, { gains: DEMO_GAINS });
    if (what === 'show') sendMapBattle(c, { id: SHOWCASE_MAP, max_round: 30 }, showcase(c.role.name), award());
    else if (what === 'series') sendSeries(c, [mirror(), mirror(), mirror()], c.role.id, 0, award());
    else if (what === 'full') sendPlayerBattle(c, makeBattle(tenOf(teamOf(c)), tenOf(teamOf(c)), newSeed(c)), c.role.id, 0, award());
    else if (what === 'mirror') sendPlayerBattle(c, mirror(), c.role.id, 0, award());
});
