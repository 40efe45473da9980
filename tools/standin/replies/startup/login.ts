import { randomBytes } from 'node:crypto';
import {
    ATTR,
    CARD_ATTR,
    Enter_GIFT,
    GAIN,
    GetJobInfoByJob,
    initJobModel,
    LOGIN_AGAIN,
    LOGIN_OK,
    MsgQOLM,
    ITEM,
    BitTest,
    CHANGENAME_COST,
    Config,
    MsgCard2,
    MsgDBThread,
    MsgLogin,
    MsgNewbie,
    MsgReconnect,
    MsgTimeSyn,
    _MAX_NAMESIZE,
    saveUserData,
} from '#game';
import { unicodeToUtf8 } from '#core';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { sendCards } from '../../game/cardRecords';
import { heroOf, setCardAttr } from '../../game/cards';
import { tellFriendsOf } from '../../game/friends';
import { grant, pay } from '../../game/items';
import { people } from '../../game/people';
import { attr, LOOK_JOB, makeVeteran, newRole, sendRole, sendTime, setAttr } from '../../game/role';
import { sendAway, soundsOfficial } from '../../game/talk';

/** The bit of the player's flags that the free change of name sets. */
const RENAMED = 30;
const ROLE = { made: 0, failed: 1, invalid: 3, tooLong: 4, taken: 5 };

function enter(c: Connection): void {
    c.standIn.leaveOthers(c, other => sendAway(other, 'LOGIN_AGAIN'));
}

/** Why a role can't have a name. */
function faultOf(c: Connection, name: string): number {
    if (unicodeToUtf8(name).length > _MAX_NAMESIZE) return ROLE.tooLong;
    if (!name || /[\x00-\x1f<>&]/.test(name) || soundsOfficial(name)) return ROLE.invalid;
    const isTaken = c.store.isNameTaken(c.serverId, name) || people(c.serverId).some(it => it.name === name);
    return isTaken ? ROLE.taken : ROLE.made;
}

on(MsgLogin.create, (c, uid, token, codeVer, server) => {
    if (codeVer !== Config.CODE_VER) return sendAway(c, 'LOWER_VERSION');
    c.account = c.store.open(uid, token) ?? undefined;
    if (!c.account) return c.send(MsgReconnect, 4, uid, LOGIN_AGAIN, 0, '');
    c.account.server = server;
    enter(c);
    const session = randomBytes(16).toString('hex');
    c.standIn.sessions.set(uid, session);
    c.send(MsgReconnect, 1, session);
    c.send(MsgReconnect, 4, uid, LOGIN_OK, 0, '');
    if (!c.role) return c.send(MsgReconnect, 5);
    c.send(MsgReconnect, 7);
    sendRole(c);
});

on(MsgNewbie.create, (c, name, job, sex) => {
    const { account, serverId } = c;
    if (c.role) return;
    name = name.trim() || `俠士${account!.uid}`;
    const result = faultOf(c, name);
    if (result === ROLE.made) account!.roles[serverId] = newRole(account!.uid * 100 + serverId, name, job, sex === '2' ? 2 : 1, c.now);
    c.send(MsgDBThread, 5, result);
    if (result !== ROLE.made) return;
    // The first window shows this gift.
    c.quietly(() => grant(c, Enter_GIFT, GAIN.silent));
    if (c.standIn.options.veteran) makeVeteran(c);
    sendRole(c);
});

/** The hero's card bears the role's name too, and so do his friends' lists. */
function rename(c: Connection, name: string): void {
    c.role.name = name;
    sendCards(c, [heroOf(c)]);
    tellFriendsOf(c, c.role.id);
}

/** The first change of a name is free. */
on(MsgCard2.CreateSetUserNameReq, (c, name) => {
    const { attrs } = c.role,
        isPaid = BitTest(attrs[ATTR.flags] ?? 0, RENAMED),
        money = (attrs[ITEM.premiumMoney] ?? 0) - (isPaid ? CHANGENAME_COST : 0);
    const fault = money < 0 ? ROLE.failed : faultOf(c, name.trim());
    if (fault === ROLE.made) {
        rename(c, name.trim());
        setAttr(c, ITEM.premiumMoney, money);
        setAttr(c, ATTR.flags, (attrs[ATTR.flags] ?? 0) + (isPaid ? 0 : 2 ** RENAMED));
    }
    c.send(MsgCard2, 24, fault);
});

initJobModel();

/** Another job or sex for the hero, and with it maybe another name. */
on(MsgQOLM.ConvertJobReq, (c, jobIdx, wanted) => {
    const job = GetJobInfoByJob(jobIdx),
        name = wanted.trim(),
        ok = !!job.typeId && (name === c.role.name || faultOf(c, name) === ROLE.made) && pay(c, [[ITEM.jobChangeItem, 1]]);
    if (ok) {
        setAttr(c, ATTR.job, job.rcFlag);
        setAttr(c, ATTR.look, jobIdx * LOOK_JOB + (attr(c, ATTR.look) % LOOK_JOB));
        setCardAttr(c, heroOf(c), CARD_ATTR.typeId, job.typeId);
        // This comes last, since it shows the player to his friends.
        rename(c, name);
    }
    c.send(MsgQOLM, 1, ok, attr(c, ATTR.look), c.role.name);
});

/** A lost connection comes back with the session of its login, while the server still knows what the client has missed. */
on(MsgReconnect.CreateReconnectReq, (c, uid, _codeVer, session) => {
    const isKnown = !!session && c.standIn.sessions.get(uid) === session,
        lost = isKnown && [...c.standIn.connections].find(it => it.account?.uid === uid);
    c.send(MsgReconnect, 3, lost ? 0 : 1);
    if (!lost) return;
    c.flush();
    c.standIn.connections.delete(c);
    lost.resume(c);
});

on(MsgDBThread.CreatePing, (c, ping) => c.send(MsgDBThread, 14, ping));
on(MsgTimeSyn.CreateGetTime, sendTime);

on(saveUserData, (c, id, value) => {
    c.role.userData[id] = value;
});
