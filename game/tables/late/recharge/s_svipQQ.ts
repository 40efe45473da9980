import { Ins } from '#core';
import { RowOf, TableOf, valuesOf, VqConnectServer, type Row } from '#game';

/** The contact of the super-VIP service for a range of servers. */
export class s_svipQQ_item extends RowOf({ id: 0, svrid: 0, sbeg: 0, send: 0, qq: 0 }) {}

export class s_svipQQ extends TableOf(s_svipQQ_item) {
    static get Ins(): s_svipQQ {
        return Ins(s_svipQQ);
    }

    /** The last contact whose range holds the server, else the first of the group. */
    getQQbyId(groupCode: number, regionOrder: number): number {
        const rows = valuesOf<Row>(this.dicData)
            .map(row => this.fresh(row))
            .filter(it => it.svrid === groupCode && it.qq);
        return (rows.findLast(it => it.sbeg <= regionOrder && regionOrder <= it.send) ?? rows[0])?.qq ?? 0;
    }

    getQQ(): number {
        return this.getQQbyId(VqConnectServer.Ins.GetPKGroup(), VqConnectServer.Ins.GetSvrRegionOrder());
    }
}
