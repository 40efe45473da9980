import { _MAX_NAMESIZE, MsgBuddy } from '#game';
import { on } from '../../game/answers';
import { body, type Connection } from '../../game/Connection';
import { findPlayer, isOnline, type Player } from '../../game/players';
import { USER_DATA_ENTERED } from '../../game/role';

on(MsgBuddy.QueryListReq, (c, kind) => {
    // The lists are asked for at the end of the login.
    c.role.userData[USER_DATA_ENTERED] = 1;
    c.send(
        MsgBuddy,
        2,
        body(w => {
            w.pushUint8(kind);
            w.pushUint16(0);
        }),
    );
    c.send(MsgBuddy, 3);
});

// What others see of a player

const card = (c: Connection, player: Player) =>
    body(w => {
        w.pushInt64(player.id);
        w.pushUint32(player.look);
        w.pushUint8(isOnline(c, player) ? 1 : 0);
        w.pushUint8(0);
        w.pushInt64(0);
        w.pushInt64(player.power);
        w.pushUint16(player.level);
        w.pushUint8(player.vip);
        w.pushString(player.name, _MAX_NAMESIZE);
        w.pushUint8(player.jobStage);
        w.pushUint8(0);
        w.pushUint8(0);
    });

on(MsgBuddy.QueryBuddyInfoReq, (c, id) => {
    const player = findPlayer(c, id);
    if (player) c.send(MsgBuddy, 31, card(c, player));
});

on(MsgBuddy.QueryUserOnlineStatusReqq, (c, id) => {
    const player = findPlayer(c, id);
    if (player)
        c.send(
            MsgBuddy,
            38,
            body(w => {
                w.pushInt64(id);
                w.pushUint8(isOnline(c, player) ? 1 : 0);
            }),
        );
});
