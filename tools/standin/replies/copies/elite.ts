import {
    ACT_TYPE,
    ATTR,
    ELITE_COPY_DAY_NUM,
    eliteStage,
    ExpTeamPlayInfo,
    ExpTeamTopHeader,
    ExpTeamToptenzInfo,
    MsgCard3,
    ROOM_SEATS,
    s_map,
} from '#game';
import { command, on } from '../../game/answers';
import { activityRule, progressOf, setProgress } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { deedsOf, expTeamOf, expTeams } from '../../game/expTeams';
import { atNewDay } from '../../game/hooks';
import { giftOf } from '../../game/items';
import { people } from '../../game/people';
import { findPlayer, playingOn, type Player } from '../../game/players';
import type { Realm } from '../../game/Realm';
import { attr, setAttr } from '../../game/role';
import { fightTogether, roomKind } from '../../game/rooms';

const TYPE = ACT_TYPE.eliteCopy;

const passed = (c: Connection) => progressOf(c, TYPE)?.i64PhaseMax ?? 0;
const nextFloor = (c: Connection) => (passed(c) ? passed(c) + 1 : s_map.Ins.GetCopyMapIdFirst(TYPE));

/** The player's experience team, beginning with himself. */
function ownTeam(c: Connection): Player[] {
    const ids = expTeamOf(c, c.role.id)?.members ?? [];
    return [...ids].sort((a, b) => Number(b === c.role.id) - Number(a === c.role.id)).flatMap(id => findPlayer(c, id) ?? []);
}

activityRule([TYPE], {
    seats: ROOM_SEATS,
    // A player who is further than the team helps without an award.
    mayFight: (c, map, sweeps) => !sweeps && map.id === nextFloor(c),
    gains: (_c, map) => giftOf(map.boss_gift),
    onWin(c, map) {
        setProgress(c, TYPE, map.id, { i64PhaseMax: map.id });
        did(c, 'eliteFloorPassed', map.id);
        did(c, 'teamCopyWon', TYPE);
    },
});

roomKind([TYPE], {
    // Only captains of the player's own floor show; a player who joins one fights with his team.
    sees: (c, room) => room.map === nextFloor(c),
    mayJoin: (c, id) =>
        id === nextFloor(c) &&
        attr(c, ATTR.level) >= (s_map.Ins.Query(id)?.needlev ?? Infinity) &&
        attr(c, ATTR.eliteFights) < ELITE_COPY_DAY_NUM &&
        !!expTeamOf(c, c.role.id),
    party: ownTeam,
    start(r, room, members) {
        // Players whom their captain brings along spend nothing.
        for (const c of playingOn(r)) if (room.members.includes(c.role.id)) setAttr(c, ATTR.eliteFights, attr(c, ATTR.eliteFights) + 1);
        const team = expTeamOf(r, room.members[0]);
        for (const { id } of team ? members : []) deedsOf(team!, id).copies++;
        // Mates of the captain may be in the middle of something.
        const ids = members.flatMap(({ id }) => (room.members.includes(id) ? [] : id));
        return fightTogether(r, s_map.Ins.Query(room.map)!, members, {
            ids,
            mail: `你的經驗隊伍通過了精英副本第${eliteStage(room.map)}關，這是你的獎勵。`,
        });
    },
});

atNewDay(c => setAttr(c, ATTR.eliteFights, 0));

command('elite <floor>', (c, floor) =>
    setProgress(c, TYPE, s_map.Ins.GetCopyMapIdFirst(TYPE) + floor - 1, { i64PhaseMax: s_map.Ins.GetCopyMapIdFirst(TYPE) + floor - 1 }),
);

// The ranking of the teams: simulated ones are three neighbours of the list of people

const memberInfo = ({ jobStage, look, power, id, name }: Player, nPos: number) =>
    ExpTeamPlayInfo.of({ nPos, nQuality: jobStage, u32LookFace: look, i64BattlePower: Math.round(power), idUser: id, szName: name });

/** The highest floor of a real team's members. */
const floorOf = (members: Player[]) => Math.max(0, ...members.map(({ role }) => (role ? passed(role) : 0)));

function teams(r: Realm): { members: Player[]; floor: number }[] {
    const all = people(r.serverId),
        simulated = Array.from({ length: 24 }, (_, i) => all.slice(ROOM_SEATS * i, ROOM_SEATS * (i + 1))).map(members => ({
            members: members as Player[],
            floor: s_map.Ins.GetCopyMapIdFirst(TYPE) + Math.max(0, Math.floor((members[2].level - 60) / 3)),
        }));
    const real = expTeams(r)
        .map(team => team.members.flatMap(id => findPlayer(r, id) ?? []))
        .map(members => ({ members, floor: floorOf(members) }));
    return [...simulated, ...real.filter(it => it.floor)].sort((a, b) => b.floor - a.floor);
}

on(MsgCard3.ExpTeamToptenzInfoReq, (c, type, first, last) => {
    const all = teams(c),
        shown = all.slice(Math.max(0, first), last + 1),
        place = all.findIndex(it => it.members.some(({ id }) => id === c.role.id));
    const header = ExpTeamTopHeader.of({
        i32Type: type,
        n32ToptenzRecNum: all.length,
        u8Num: shown.length,
        nUserPos: place,
        nPosValve: all[place]?.floor ?? 0,
    });
    c.send(MsgCard3, 47, header);
    shown.forEach(({ members, floor }, i) => {
        const info = ExpTeamToptenzInfo.of({
            n32Position: first + i,
            idTeam: members[0].id,
            i64Val: floor,
            playerInfo: members.map(memberInfo),
        });
        c.send(MsgCard3, 48, info);
    });
    c.send(MsgCard3, 49, 1);
});
