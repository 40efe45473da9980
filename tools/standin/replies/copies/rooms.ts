import {
    ROOM_SEATS,
    ACT_TYPE,
    HOUR_SECONDS,
    MsgML as Battles,
    roomSeats,
    s_map,
    TEAM_DOUBLE_HHMMSS,
    TEAM_MAX_COUNT,
    TEAM_THIRD_HHMMSS,
    type s_map_item,
} from '#game';
import { MsgML, TEAM_COPIES } from '#late';
import { TEXT } from '#texts';
import { command, on } from '../../game/answers';
import { activityRule, hasLevelFor, progressOf, progressTotal, resetDailyAmounts, setProgress } from '../../game/battle/activities';
import { refuseMapBattle } from '../../game/battle/reports';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { onGuildChanged, ownGuild } from '../../game/guilds';
import { atLogin, atNewDay } from '../../game/hooks';
import { multiplied } from '../../game/items';
import { isPersonOnline, personOf, tiesOf } from '../../game/people';
import { findPlayer, isOnline, playingOn } from '../../game/players';
import { refuse } from '../../game/refuse';
import {
    callMember,
    copyGains,
    createRoom,
    findRoom,
    isFull,
    isGuildMate,
    joinRoom,
    leaveRoom,
    moveRoom,
    roomKind,
    roomKindOf,
    roomOf,
    roomsOn,
    sendRoom,
    sendRooms,
    startOwnRoom,
    waitInRoom,
} from '../../game/rooms';

on(MsgML.createCoopList, sendRooms);

on(MsgML.createBuildCoop, (c, map) => {
    if (createRoom(c, map)) return;
    // The client may wait for a battle.
    if (roomKindOf(map)?.party) return refuseMapBattle(c, map);
    refuse(c, TEXT.stateChanged);
    sendRoom(c);
});

const refuseJoin = (c: Connection) => {
    c.send(MsgML, 187);
    sendRoom(c);
};

on(MsgML.createJoinCoop, (c, id) => {
    const room = findRoom(c, id);
    // On a slow line the automatic join may have brought the player there already.
    if (room && room === roomOf(c)) return sendRoom(c);
    if (joinRoom(c, room)) return;
    refuse(c, TEXT.teamRoomGone);
    refuseJoin(c);
});

on(MsgML.createFastJoinCoop, (c, map) => {
    const spouse = findPlayer(c, tiesOf(c, c.role.id).spouse),
        isCoupleCopy = s_map.Ins.GetActTypeById(map) === ACT_TYPE.marriageCopy,
        open = roomsOn(c, map)
            .filter(room => !isFull(room) && !room.removed?.includes(c.role.id))
            .sort((a, b) => b.members.length - a.members.length);
    if (isCoupleCopy && spouse && isOnline(c, spouse)) {
        // The one who comes first opens the room for both.
        if (
            joinRoom(
                c,
                open.find(room => room.members.includes(spouse.id)),
            ) ||
            createRoom(c, map)
        )
            return;
    }
    if (!open.some(room => joinRoom(c, room))) refuseJoin(c);
});

on(MsgML.createCoopDelMem, (c, seat) => {
    const room = roomOf(c),
        id = room?.members[seat];
    if (!room || !id || id === c.role.id || room.members[0] !== c.role.id) return;
    (room.removed ??= []).push(id);
    leaveRoom(c, id, room);
    const gone = playingOn(c).find(it => it.role.id === id);
    if (gone) refuse(gone, TEXT.removedFromTeam);
});

on(MsgML.leaveCoop, c => leaveRoom(c));
on(MsgML.askOwnCoop, waitInRoom);
on(MsgML.callForMembers, callMember);
on(Battles.createCoopStart, startOwnRoom);

atLogin(c => leaveRoom(c));
// The guild's rooms are for its members.
onGuildChanged(c => {
    const room = roomOf(c);
    if (room && roomKindOf(room.map)?.sees?.(c, room) === false) leaveRoom(c);
});

// The team copies

const hasWon = (c: Connection, map: s_map_item) => !!progressOf(c, map.activity_type, map.id)?.nBattledTimes;

/** How many times its award a map gives now. */
function awardFactor(c: Connection, map: s_map_item): number {
    const { timeOfDay: s } = c.store.clock,
        time = Math.floor(s / HOUR_SECONDS) * 10000 + (Math.floor(s / 60) % 60) * 100 + (s % 60),
        isWithin = (hours: readonly (readonly number[])[]) => hours.some(([from, to]) => time >= from && time <= to);
    if (map.activity_type !== ACT_TYPE.teamCopy) return 1;
    return isWithin(TEAM_THIRD_HHMMSS) ? 3 : isWithin(TEAM_DOUBLE_HHMMSS) ? 2 : 1;
}

for (const type of TEAM_COPIES)
    activityRule([type], {
        isDaily: true,
        seats: roomSeats(type),
        mayFight: (c, map, sweeps) =>
            !sweeps &&
            progressTotal(c, type, 'nAmount') < TEAM_MAX_COUNT(type) &&
            (type !== ACT_TYPE.guildCopy || (ownGuild(c)?.level ?? 0) >= map.needlev),
        gains: (c, map) => multiplied(copyGains(map, !hasWon(c, map)), awardFactor(c, map)),
        onWin(c, map) {
            const { nAmount = 0, nBattledTimes = 0 } = progressOf(c, type, map.id) ?? {};
            setProgress(c, type, map.id, { nAmount: nAmount + 1, nBattledTimes: nBattledTimes + 1 });
            did(c, 'teamCopyWon', type);
            if (type === ACT_TYPE.festivalCopy) goOn(c, map.id);
        },
    });

/** The equipment copy's room goes on to the next boss that all its members may fight. */
function goOn(c: Connection, map: number): void {
    const room = roomOf(c),
        next = s_map.Ins.Query(map + 1);
    if (room?.map !== map || room.members[0] !== c.role.id || !next || !roomKindOf(next.id)?.mayJoin(c, next.id)) return;
    if (playingOn(c).every(it => !room.members.includes(it.role.id) || hasLevelFor(it, next))) moveRoom(c, room, next.id);
}

atNewDay(c => resetDailyAmounts(c, TEAM_COPIES));

command('fought <type> <battles>', (c, type, nAmount) => setProgress(c, type, s_map.Ins.GetCopyMapIdFirst(type), { nAmount }));

roomKind([ACT_TYPE.festivalCopy], { stays: true });
roomKind([ACT_TYPE.marriageCopy], {
    expects: c => playingOn(c).some(it => it.role.id === tiesOf(c, c.role.id).spouse),
    // A spouse who has time comes before others.
    suits(r, person, other) {
        const spouse = personOf(tiesOf(r, other).spouse);
        return !spouse || !isPersonOnline(r, spouse) || spouse.id === person.id;
    },
});
roomKind([ACT_TYPE.guildCopy], {
    waiting: 0,
    sees: (c, room) => isGuildMate(c, c.role.id, room.members[0]),
    suits: (r, person, other) => isGuildMate(r, person.id, other),
});

// A boss of the guide
activityRule([ACT_TYPE.guideTeam], { seats: ROOM_SEATS });
