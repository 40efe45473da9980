import {
    ACT_TYPE,
    ACTIVITY,
    ATTR,
    countInvited,
    GAIN,
    GetJobInfoByJob,
    INVITE_TASK,
    InvitedUserLook,
    InviteTaskRecord,
    ITEM,
    LevelRewardRecord,
    MsgQOLM,
    MsgVX3,
    MsgVX4,
    PER_PAGE,
    s_invite_task,
    s_map,
    SHARE_LEV1,
    SHARE_LEV1_H5,
} from '#game';
import { rec } from '#core';
import { announce } from '../../game/announcements';
import { command, on } from '../../game/answers';
import { body, type Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { giftOf, grant } from '../../game/items';
import { playerOf, roleOf } from '../../game/players';
import { LOOK_JOB, setAttr } from '../../game/role';
import { INVITE_WEEK, invitations as state, invitedBy, invitedThisWeek, inviteWeekStart, weeklyInviteTasks } from '../../game/invitations';
import { tells } from '../../game/state';

const NAMES = ['雲中鶴', '小桃酥', '江上清風', '一劍霜寒', '半盞燈', '阿棠', '夜航船', '青梅煮酒', '白露', '山有木', '聽雨客'];
const JOBS = 10;
const FIRST_FRIEND = 900000001,
    MAX_FRIENDS = 200;
/** The level rewards' thresholds, in a mini-game and elsewhere, and what each friend earns. */
const REWARD_LEVELS = [SHARE_LEV1, SHARE_LEV1_H5];
const LEVEL_REWARD = [[ITEM.giftMoney, 30]] as const;
const GOAL_OF_INVITATION = { friends: 3, gift: 7181008 };

/** The jobs' own faces, in turn. */
function lookOf(friend: number): number {
    const job = 1 + (friend % JOBS);
    return job * LOOK_JOB + GetJobInfoByJob(job).defLookFace;
}

tells(MsgVX3, 156, (c, tell) => tell([...state(c).tasks, ...weeklyInviteTasks(c)].map(it => InviteTaskRecord.of(it))));

announce(ACTIVITY.invitation, {
    days: INVITE_WEEK,
    steps: () => [{ target: GOAL_OF_INVITATION.friends, award: giftOf(GOAL_OF_INVITATION.gift) }],
    gift: () => GOAL_OF_INVITATION.gift,
    counts: invitedThisWeek,
});

command('invite [friends]', (c, wanted = 3) => {
    const { friends } = state(c),
        count = Math.min(wanted, MAX_FRIENDS - friends.length);
    if (count <= 0) return;
    for (let i = 0; i < count; i++) {
        const place = friends.length,
            nLevel = 10 + ((35 + 23 * place) % 80);
        friends.push({
            uid: FIRST_FRIEND + place,
            nLevel,
            nMapID: s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.godTrial) + (nLevel >> 1),
            nTime: c.now,
        });
    }
    did(c, 'friendsInvited', count);
});

/** One role holds an account's invitations. */
on(MsgQOLM.SetInviter, c => {
    for (const role of Object.values(c.account?.roles ?? {})) {
        const other = role.id !== c.role.id && roleOf(c, role.id);
        if (other) setAttr(other, ATTR.isInviter, 0);
    }
    setAttr(c, ATTR.isInviter, 1);
});

on(MsgVX4.SpecialInviteAchieveReq, (c, count) => did(c, 'hostCountedInvitations', Math.min(count, MAX_FRIENDS)));

on(MsgQOLM.QueryInvitedLooks, (c, players) => {
    const looks = state(c)
        .friends.filter(it => players.includes(it.uid))
        .map(({ uid }) => {
            const role = roleOf(c, uid),
                known = role ? playerOf(role) : { look: lookOf(uid), name: NAMES[uid % NAMES.length] };
            return InvitedUserLook.of({ userid: uid, lookface: known.look, name: known.name });
        });
    c.send(MsgQOLM, 157, looks);
});

on(MsgVX3.RecvInviteTaskAwardReq, (c, type, phase) => {
    const tasks = type === INVITE_TASK.map ? weeklyInviteTasks(c) : state(c).tasks,
        task = s_invite_task.Ins.QueryByType(type).find(it => it.phase === phase),
        known = tasks.find(it => it.type === type && it.phase === phase),
        taken = known?.u32RecvTimes ?? 0;
    if (!task || taken >= Math.min(task.award_times, countInvited(invitedBy(c), type, phase, inviteWeekStart(c)))) return;
    if (known) known.u32RecvTimes++;
    else tasks.push({ type, phase, u32RecvTimes: 1 });
    grant(c, task.package_id, GAIN.awardWindow);
});

function sendPage(c: Connection, level: number, page: number): void {
    const { friends, rewarded } = state(c),
        orders = friends.map((_, i) => i + 1).slice(page * PER_PAGE, (page + 1) * PER_PAGE);
    c.send(
        MsgQOLM,
        158,
        body(w => {
            w.pushUint8(page);
            w.pushUint32(level);
            w.pushUint8(orders.length);
            for (const order of orders) rec(LevelRewardRecord).write(w, LevelRewardRecord.of({ order, getFlag: rewarded.includes(order) }));
        }),
    );
}

on(MsgQOLM.QueryShareLevPage, sendPage);

on(MsgQOLM.AskShareLevAward, (c, level, order) => {
    const { rewarded } = state(c);
    if (!REWARD_LEVELS.includes(level) || !(invitedBy(c)[order - 1]?.nLevel >= level) || rewarded.includes(order)) return;
    rewarded.push(order);
    sendPage(c, level, Math.floor((order - 1) / PER_PAGE));
    grant(c, LEVEL_REWARD, GAIN.toasts);
});
