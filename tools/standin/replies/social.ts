import { MsgBuddy, MsgChat } from '#game';
import { on } from '../game/answers';
import { body } from '../game/Connection';

/** The client's note that the role has been in the game before. */
const DATA_ENTERED = 2;

export const social = [
    on(MsgBuddy.QueryListReq, (c, kind) => {
        // The lists are asked for at the end of the login.
        c.role.userData[DATA_ENTERED] = 1;
        c.store.changed();
        c.send(MsgBuddy, 2, body(w => {
            w.pushUint8(kind);
            w.pushUint16(0);
        }));
        c.send(MsgBuddy, 3);
    }),
    on(MsgBuddy.QueryRandBuddyReq, c => c.send(MsgBuddy, 22, 0, body(() => {}))),
    on(MsgChat.GetOfflineMsgReq, c => c.send(MsgChat, 9)),
];
