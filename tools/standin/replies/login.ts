import { randomBytes } from 'node:crypto';
import { Config, MsgDBThread, MsgLogin, MsgNewbie, MsgReconnect, MsgTimeSyn, _MAX_NAMESIZE, saveUserData } from '#game';
import { unicodeToUtf8 } from '#core';
import { on } from '../game/answers';
import type { Connection } from '../game/Connection';
import { newRole, sendRole } from '../game/role';
import { refuse } from './talk';

const LOGIN_OK = 1987666;
const LOGIN_AGAIN = 1411;
const ROLE = { made: 0, invalid: 3, tooLong: 4, taken: 5 };

function enter(c: Connection): void {
    c.standIn.leaveOthers(c, other => refuse(other, 'LOGIN_AGAIN'));
}

export const login = [
    on(MsgLogin.create, (c, uid, token, codeVer, server) => {
        if (codeVer !== Config.CODE_VER) return refuse(c, 'LOWER_VERSION');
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
    }),

    on(MsgNewbie.create, (c, name, job, sex) => {
        const { account, serverId } = c;
        if (c.role) return;
        name = name.trim() || `冒險者${account!.uid}`;
        const result = unicodeToUtf8(name).length > _MAX_NAMESIZE ? ROLE.tooLong : /[\x00-\x1f<>&]/.test(name) ? ROLE.invalid
            : c.store.isNameTaken(serverId, name) ? ROLE.taken : ROLE.made;
        if (result === ROLE.made) account!.roles[serverId] = newRole(account!.uid * 100 + serverId, name, job, sex === '2' ? 2 : 1);
        c.send(MsgDBThread, 5, result);
        if (result !== ROLE.made) return;
        c.store.changed();
        sendRole(c);
    }),

    /** A lost connection comes back with the session of its login. */
    on(MsgReconnect.CreateReconnectReq, (c, uid, _codeVer, session) => {
        const known = !!session && c.standIn.sessions.get(uid) === session;
        if (known) {
            c.account = c.standIn.accountOf(uid);
            enter(c);
        }
        c.send(MsgReconnect, 3, known ? 0 : 1);
    }),

    on(MsgDBThread.CreatePing, (c, ping) => c.send(MsgDBThread, 14, ping)),
    on(MsgTimeSyn.CreateGetTime, c => c.send(MsgTimeSyn, 2, Math.floor(Date.now() / 1000))),

    on(saveUserData, (c, id, value) => {
        c.role.userData[id] = value;
        c.store.changed();
    }),
];
