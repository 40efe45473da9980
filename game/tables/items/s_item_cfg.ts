import { Ins } from '#core';
import {
    ChargeActMgr,
    FIRST_CHARGE_ACTIVITIES,
    JUMP,
    keyTable,
    RowOf,
    SortArrItem,
    STEPS,
    VQRechargeDaily,
    type Dic,
    type Row,
} from '#game';

/** A button of an item's tip that leads to where the item is found. */
export class s_item_cfg_item extends RowOf({ id: 0, item_id: 0, cfg_op: 0, img: '' }) {
    get cfg_img(): string {
        if (this.cfg_op !== JUMP.dailyFirstRecharge) return this.img;
        return VQRechargeDaily.Ins.GetRDInfo()?.bIsStart ? 'wld_wd00335_24_png' : 'wld_wd00335_29_png';
    }
}

export class s_item_cfg extends keyTable(s_item_cfg_item) {
    static get Ins(): s_item_cfg {
        return Ins(s_item_cfg);
    }

    private readonly cfgDic: Dic<SortArrItem> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        (this.cfgDic[this.look(row).item_id] ??= new SortArrItem()).infos.push(row);
    }

    /** The item's buttons by operation; the one to the first charge is left out while that activity runs. */
    getCfgs(itemType: number): Row[] | undefined {
        const group = this.cfgDic[itemType];
        if (!group) return undefined;
        if (!group.isSorted) {
            group.infos.sort((rowA, rowB) => {
                const a = this.look(rowA),
                    b = this.GetItem2(rowB);
                return a.cfg_op - b.cfg_op || a.id - b.id;
            });
            group.isSorted = true;
        }
        const running = ChargeActMgr.Ins.GetStatus(FIRST_CHARGE_ACTIVITIES[0]) === STEPS.toReach;
        return group.infos.filter(row => !running || this.look(row).cfg_op !== JUMP.zeroPricePackages);
    }

    getFstCfg(itemType: number): s_item_cfg_item | undefined {
        return this.view(this.getCfgs(itemType)?.[0]);
    }

    hasCfg(itemType: number): boolean {
        return !!this.getCfgs(itemType)?.length;
    }
}
