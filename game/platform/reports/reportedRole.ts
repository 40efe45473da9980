import { ATTR, VQComAttrMgr, VqConnectServer } from '#game';

/** What reports to platforms and data services say of the player. */
export function reportedRole() {
    const attrs = VQComAttrMgr.Ins,
        connection = VqConnectServer.Ins;
    return {
        id: attrs.Query(ATTR.id, 0, 0) as number,
        name: attrs.Query(ATTR.name, '', 0) as string,
        level: attrs.Query(ATTR.level, 0, 1) as number,
        vipLevel: attrs.Query(ATTR.vipLevel, 0, 1) as number,
        createdAt: attrs.Query(ATTR.createdAt, 0, 1) as number,
        /** The player's id on the platform. */
        account: connection.SDK_UID,
        server: connection.GetSvrID(),
        serverName: connection.GetSvrName(),
    };
}
