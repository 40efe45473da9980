// Help with the bosses of the stages and of the god trial: simulated players ask for it, and answer the player's own requests.
import { ACT_TYPE, ATTR, GAIN, ITEM, MsgML as MainMsgML, RANK_TYPE, s_map, type s_map_item } from '#game';
import { BOSS_HELPS, bossHelpOf, HelpInfo, MsgML } from '#late';
import { TEXT } from '#texts';
import { on } from '../../game/answers';
import { hasLevelFor, progressOf, ruleOf } from '../../game/battle/activities';
import { offerAward, onAward, waitingAward, type Award } from '../../game/battle/awards';
import { refuseMapBattle, sendMapBattle } from '../../game/battle/reports';
import { bossOf, teamOf } from '../../game/battle/teams';
import type { Connection } from '../../game/Connection';
import { guildOf, playingIn } from '../../game/guilds';
import { atNewDay, eachMinute } from '../../game/hooks';
import { grant, type Amount } from '../../game/items';
import { findPeople, personOf } from '../../game/people';
import { playingOn, roleOf } from '../../game/players';
import { refuse } from '../../game/refuse';
import { ranking } from '../../game/rankings';
import { attr, setAttr } from '../../game/role';
import { dailyState, serverState } from '../../game/state';
import { broadcast } from '../../game/talk';
import { battleOn } from '../../game/battle/maker';

const TYPE = ACT_TYPE.stageBoss;
const ASKERS = 5;
const THANKS: Amount[] = [
    [ITEM.giftMoney, 20],
    [ITEM.money, 20000],
];

/** The map that each real player wants help with: on the stages, and in the god trial. */
const requests = serverState('bossHelp', () => ({}) as Record<number, number>),
    trialRequests = serverState('trialHelp', () => ({}) as Record<number, number>);
const requestsFor = (map: number) => (s_map.Ins.GetActTypeById(map) === TYPE ? requests : trialRequests);

/** Simulated players whom the role has helped today. */
const helped = dailyState('bossesHelped', () => [] as number[]);

const nextBoss = (c: Connection): number => progressOf(c, TYPE)?.i64PhaseMax ?? 0;
const first = () => s_map.Ins.GetCopyMapIdFirst(TYPE);

/** The boss that a player of this level would be at, for simulated players. */
function bossOfLevel(level: number): number {
    const maps = s_map.Ins.mapsOf(TYPE);
    return (maps.findLast(it => it.needlev <= level / 2) ?? maps[0]).id;
}
ranking(RANK_TYPE.stages, ({ role, level }) => {
    const next = role ? nextBoss(role) : bossOfLevel(level);
    return next > first() ? next - 1 : 0;
});

/** Whether the boss is the next one whom the player is to beat; of a finished chain there is none. */
const isDue = (c: Connection, map: s_map_item | undefined): map is s_map_item => {
    const record = map && progressOf(c, map.activity_type);
    return !!record && record.i64PhaseMax === map.id && !record.IsPhaseMax;
};

on(MsgML.createReqBossHelp, (c, map, choice) => {
    const guild = guildOf(c, c.role.id),
        isForGuild = choice === 1 && !!guild,
        { received, mayReceive } = bossHelpOf(map);
    if (attr(c, received) >= mayReceive || !isDue(c, s_map.Ins.Query(map))) return endRequest(c, requestsFor(map));
    requestsFor(map)(c)[c.role.id] = map;
    for (const other of isForGuild ? playingIn(c, guild) : playingOn(c)) other.send(MsgML, 166, map, c.role.id, c.role.name, isForGuild);
});

/** The client withdraws only requests for bosses of the stages, and is told only when such a request ends. */
function endRequest(c: Connection, all = requests): void {
    delete all(c)[c.role.id];
    if (all === requests) c.send(MsgML, 164);
}
on(MsgML.createCancelBossHelp, c => endRequest(c));

/** Somebody has beaten the player's boss for him. */
function beHelped(c: Connection, all: typeof requests, helper: string): void {
    const map = s_map.Ins.Query(all(c)[c.role.id]);
    // The player has just beaten the boss himself, and the battle is still being shown.
    if (map && waitingAward(c)?.map === map.id) return;
    endRequest(c, all);
    if (!isDue(c, map)) return;
    const { received } = bossHelpOf(map.id);
    setAttr(c, received, attr(c, received) + 1);
    const award: Award = { gains: ruleOf(map).gains(c, map, false), map: map.id };
    onAward.run(c, award);
    grant(c, award.gains, GAIN.toasts);
    broadcast(c, 4, c.role.name, helper, map.id, false);
}
eachMinute(c => {
    const [helper] = findPeople(c, { level: attr(c, ATTR.level) }, 1);
    for (const all of [requests, trialRequests]) if (c.role.id in all(c)) beHelped(c, all, helper.name);
});

atNewDay(c => {
    for (const { received, given } of BOSS_HELPS) {
        setAttr(c, received, 0);
        setAttr(c, given, 0);
    }
});

function sendRequests(c: Connection): void {
    const passed = nextBoss(c) - first(),
        real = playingOn(c).filter(it => it !== c && it.role.id in requests(c)),
        simulated = passed > 0 ? findPeople(c, { level: attr(c, ATTR.level) - 20, online: true }, ASKERS) : [];
    c.send(MsgML, 165, [
        ...real.map(it => HelpInfo.of({ userId: it.role.id, mapId: requests(c)[it.role.id], userName: it.role.name })),
        // The last simulated player is as far as the player himself.
        ...simulated
            .map((it, i) => HelpInfo.of({ userId: it.id, mapId: Math.max(first(), nextBoss(c) - (ASKERS - 1 - i)), userName: it.name }))
            .filter(it => !helped(c).includes(it.userId)),
    ]);
}
on(MsgML.AskHelpList, sendRequests);

on(MainMsgML.AskHelpBattle, (c, id, asker) => {
    const map = s_map.Ins.Query(id),
        { given, mayGive } = bossHelpOf(id),
        chain = map && progressOf(c, map.activity_type);
    if (!map || !chain || !hasLevelFor(c, map) || (id >= chain.i64PhaseMax && !chain.IsPhaseMax) || attr(c, given) >= mayGive)
        return refuseMapBattle(c, id);
    const other = personOf(asker) ? undefined : roleOf(c, asker);
    if (!personOf(asker) && requestsFor(id)(c)[asker] !== id) {
        refuse(c, TEXT.bossHelpNoLongerNeeded);
        return refuseMapBattle(c, id);
    }
    const battle = battleOn(c, map, teamOf(c), bossOf(map));
    if (battle.isWon) {
        setAttr(c, given, attr(c, given) + 1);
        if (other) beHelped(other, requestsFor(id), c.role.name);
        else helped(c).push(asker);
    }
    sendMapBattle(c, map, [battle], battle.isWon ? offerAward(c, { gains: THANKS }) : 0);
});
