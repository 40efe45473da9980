// Invitations between players. An invitation code names the role that holds an account's invitations.
import { ACT_TYPE, ATTR, BIND_INVITEE_MAX_LEV, GOAL, InvitedUserInfo, MsgQOLM as MainQOLM, s_map } from '#game';
import { MsgQOLM } from '#late';
import { setProgress } from './achievements';
import { progressOf } from './battle/activities';
import type { Connection } from './Connection';
import { did } from './deeds';
import { findPlayer, playerOf, roleOf, type Player } from './players';
import type { Realm } from './Realm';
import { attr, onRoleRecord, setAttr } from './role';
import { inTurn, timesOfSeason } from './seasons';
import { roleState, tells, weeklyState } from './state';

const LETTERS = 36;

interface InviteTask {
    type: number;
    phase: number;
    u32RecvTimes: number;
}

export const invitations = roleState('invitations', () => ({
    /** Real players, and those of `#invite`, who are made up and never play on. */
    friends: [] as { uid: number; nLevel: number; nMapID: number; nTime: number }[],
    tasks: [] as InviteTask[],
    /** Places of the friends whose level reward is taken. */
    rewarded: [] as number[],
}));

/** The invitation activity begins anew each Monday, and so do its tasks. */
export const INVITE_WEEK = inTurn(0, 1);
export const weeklyInviteTasks = weeklyState('weeklyInviteTasks', () => [] as InviteTask[]);
export const inviteWeekStart = (r: Realm): number => timesOfSeason(r, INVITE_WEEK)[0];

/** How many players somebody has invited this week. */
export const invitedThisWeek = (c: Connection): number => invitations(c).friends.filter(it => it.nTime >= inviteWeekStart(c)).length;

/** Those whom a player has invited, as they are now. */
export function invitedBy(c: Connection): InvitedUserInfo[] {
    return invitations(c).friends.map(it => {
        const friend = roleOf(c, it.uid);
        if (!friend) return InvitedUserInfo.of(it);
        const floor = progressOf(friend, ACT_TYPE.godTrial)?.i64PhaseMax;
        return InvitedUserInfo.of({ ...it, nLevel: attr(friend, ATTR.level), nMapID: floor || it.nMapID });
    });
}

tells(MainQOLM, 156, (c, tell) => tell(invitedBy(c)));

export const codeOf = (player: number): string => player.toString(LETTERS).toUpperCase();

/** The owner of a code: simulated players have one, and real ones who have registered. The number of an account stands for its inviter. */
export function inviterOf(r: Realm, code: string): Player | undefined {
    const isInviter = (player?: Player) => player && (!player.role || attr(player.role, ATTR.isInviter)) && player;
    const account = r.store.byId(Number(code)),
        id = account?.roles[r.serverId]?.id ?? (/^[0-9A-Z]+$/i.test(code) ? parseInt(code, LETTERS) : 0);
    return isInviter(findPlayer(r, id)) || undefined;
}

/** Binds a player to the owner of a code, for good. */
export function bindByCode(c: Connection, code: string): void {
    const inviter = inviterOf(c, code);
    if (attr(c, ATTR.isInvitee) || attr(c, ATTR.isInviter)) return;
    if (!inviter || inviter.role?.account === c.account || attr(c, ATTR.level) > BIND_INVITEE_MAX_LEV) return c.send(MsgQOLM, 209);
    setAttr(c, ATTR.inviterId, inviter.id);
    setAttr(c, ATTR.isInvitee, 1);
    c.send(MsgQOLM, 208, inviter.name);
    setProgress(c, GOAL.friendBound, { reached: 1 });
    const { role } = inviter;
    if (!role) return;
    const own = playerOf(c);
    invitations(role).friends.push({
        uid: own.id,
        nLevel: own.level,
        nMapID: s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.godTrial),
        nTime: c.now,
    });
    did(role, 'friendsInvited', 1);
}

onRoleRecord((c, values) => {
    const inviter = attr(c, ATTR.inviterId);
    values[ATTR.inviterName] = (inviter && findPlayer(c, inviter)?.name) || '';
});
