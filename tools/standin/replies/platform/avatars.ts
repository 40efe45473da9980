import { i64, str, text, u16, type Field } from '#core';
import { ATTR, MsgCSThread, MsgQOLM } from '#game';
import { on } from '../../game/answers';
import { body, type Connection } from '../../game/Connection';
import { setAttr } from '../../game/role';
import { serverState } from '../../game/state';

const MAX_ADDRESS = 512;

/** The addresses of the players' pictures on the platform, by role. */
const avatars = serverState('avatars', () => ({}) as Record<number, string>);

on(MsgQOLM.QuerySetSDKLookface, (c, address) => {
    if (!address || address.length > MAX_ADDRESS) return;
    avatars(c)[c.role.id] = address;
    setAttr(c, ATTR.platformPictureSaved, 1);
});

function found<K>(c: Connection, role: number, keyField: Field<K>, key: K) {
    const address = avatars(c)[role];
    return body(w => {
        w.pushInt8(address ? 1 : 0);
        keyField.write(w, key);
        if (address) text(u16).write(w, address);
    });
}

on(MsgCSThread.QuerySDKLookFaceByUID, (c, role) => c.send(MsgCSThread, 8, found(c, role, i64, role)));

on(MsgCSThread.QuerySDKLookFaceBySDKUID, (c, _channel, account) => {
    const role = c.store.byId(Number(account))?.roles[c.serverId]?.id ?? 0;
    c.send(MsgCSThread, 6, found(c, role, str(64), account));
});
