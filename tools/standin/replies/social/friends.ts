import { MsgBuddy } from '#game';
import { on } from '../../game/answers';
import { body } from '../../game/Connection';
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
