import { ATTR, ownAttr, ownName, VqConnectServer } from '#game';

/** What reports to platforms and data services say of the player. */
export function reportedRole() {
    const connection = VqConnectServer.Ins;
    return {
        id: ownAttr(ATTR.id),
        name: ownName(),
        level: ownAttr(ATTR.level),
        vipLevel: ownAttr(ATTR.vipLevel),
        createdAt: ownAttr(ATTR.createdAt),
        /** The player's id on the platform. */
        account: connection.SDK_UID,
        server: connection.GetSvrID(),
        serverName: connection.GetSvrName(),
    };
}
