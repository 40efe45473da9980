/*
 * Finds the service row for the current server group. Parsing maps each group to a row id, and the
 * getters go from the group code through that id to the item and its gift.
 */
import { Ins } from '#core';
import { KeyTable, RowOf, SuperVipFlag, type Dic, type Row } from '#game';

/** The super-VIP service of a server group. */
export class s_svip_item extends RowOf({ id: 0, gsgroup: 0, svip: 0, gift: 0 }) { }

export class s_svip extends KeyTable(s_svip_item) {
    static get Ins(): s_svip { return Ins(s_svip); }

    private readonly gsgroup2id: Dic<number> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { gsgroup, id } = this.look(row);
        // If a group occurs twice, the later row wins.
        this.gsgroup2id[gsgroup] = id;
    }

    getGSCode(): number {
        return SuperVipFlag.Ins.getGsCode();
    }

    getCurItem(): s_svip_item | undefined {
        const id = this.gsgroup2id[this.getGSCode()];
        return id === undefined ? undefined : this.Query(id);
    }

    getGiftID(): number {
        return this.getCurItem()?.gift ?? 0;
    }
}
