/*
 * Finds the service row and gift of the server group in use. The group is asked for at each call,
 * so the answer follows a change of server.
 */
import { Ins } from '#core';
import { KeyTable, RowOf, VqConnectServer } from '#game';

/** The super-VIP service of a server group. */
export class s_svip_item extends RowOf({ id: 0, gsgroup: 0, svip: 0, gift: 0 }) {}

export class s_svip extends KeyTable(s_svip_item) {
    static get Ins(): s_svip {
        return Ins(s_svip);
    }

    private readonly groups = this.rowBy('gsgroup');

    getGSCode(): number {
        return VqConnectServer.Ins.GetPKGroup();
    }

    getCurItem(): s_svip_item | undefined {
        return this.view(this.groups[this.getGSCode()]);
    }

    /**
     * 0 when the group has no row.
     */
    getGiftID(): number {
        return this.getCurItem()?.gift ?? 0;
    }
}
