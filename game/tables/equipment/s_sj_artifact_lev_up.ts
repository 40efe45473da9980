import { Ins } from '#core';
import {
    attrPairs,
    cellsFrom,
    GodMerMgr,
    ITEM_ATTR,
    MainCommon,
    RowOf,
    s_battle_power,
    s_item_type,
    showAttrs,
    TableOf,
    VQComAttrMgr,
    type AttrObj,
    type Dic,
    type Row,
    type s_item_type_item,
    type VQItemInfo,
} from '#game';

const COSTS = [0, 1, 2];

/** What an artifact gives at a level, and what the next level costs. */
export class s_sj_artifact_lev_up_item extends RowOf({
    id: 0,
    equip_id: 0,
    lev: 0,
    cost_item1: 0,
    cost_num1: 0,
    cost_item2: 0,
    cost_num2: 0,
    cost_item3: 0,
    cost_num3: 0,
    attr_typ1: 0,
    attr_num1: 0,
    attr_typ2: 0,
    attr_num2: 0,
    attr_typ3: 0,
    attr_num3: 0,
}) {
    getCostTypeByIdx(i: number): number {
        return cellsFrom(this, 'cost_item1', 3, 2)[i] ?? 0;
    }

    getCostNumByIdx(i: number): number {
        return cellsFrom(this, 'cost_num1', 3, 2)[i] ?? 0;
    }

    get canUp(): boolean {
        return this.costs().every(([type, num]) => MainCommon.CheckItemNumEx(type, num));
    }

    get costNum(): number {
        return this.costs().reduce((sum, [, num]) => sum + num, 0);
    }

    get attObj(): AttrObj {
        return showAttrs(attrPairs(this, 'attr_typ1', 3));
    }

    get attBp(): number {
        return s_battle_power.Ins.GetObjAttrPower(this.attObj);
    }

    /** The instances that the next level uses up, a stack once for each piece. As long as `costNum` when all is there. */
    get costItemArr(): number[] {
        return this.pick(true);
    }

    /** Those of them that are no stacks; the request names them. */
    get costItemArrForServer(): number[] {
        return this.pick(false);
    }

    /** How many of each cost item the player can spend. */
    get hasCostItemMap(): Dic<number> {
        const has: Dic<number> = {};
        for (const { item } of this.knownCosts())
            has[item.id] = item.is_unstackable ? spare(item.id).length : VQComAttrMgr.Ins.QueryAmount(item.id);
        return has;
    }

    get isCovered(): boolean {
        const has = this.hasCostItemMap;
        return this.costs().every(([type, num]) => (has[type] ?? 0) >= num);
    }

    private pick(stacks: boolean): number[] {
        const ids: number[] = [];
        for (const { item, num } of this.knownCosts()) {
            if (item.is_unstackable) {
                ids.push(
                    ...spare(item.id)
                        .map(it => it.ID)
                        .filter(id => !ids.includes(id))
                        .slice(0, num),
                );
            } else if (stacks) {
                const stack = VQComAttrMgr.Ins.GetItemByType(item.id);
                if (stack) ids.push(...Array(Math.min(num, stack.GetAttr(ITEM_ATTR.count, 0))).fill(stack.ID));
            }
        }
        return ids;
    }

    private costs(): [type: number, num: number][] {
        return COSTS.map((i): [number, number] => [this.getCostTypeByIdx(i), this.getCostNumByIdx(i)]).filter(([type]) => type);
    }

    private knownCosts(): { item: s_item_type_item; num: number }[] {
        return this.costs().flatMap(([type, num]) => {
            const item = s_item_type.Ins.Query(type);
            return item ? [{ item, num }] : [];
        });
    }
}

/** Pieces that nobody wears and that were never raised. */
function spare(type: number): VQItemInfo[] {
    return VQComAttrMgr.Ins.GetItemTypeArr(type).filter(it => !GodMerMgr.Ins.IsEquiped(it.ID) && !GodMerMgr.Ins.GetSoulLev(it.ID));
}

/** The levels of the artifacts that god mercenaries wear. */
export class s_sj_artifact_lev_up extends TableOf(s_sj_artifact_lev_up_item) {
    static get Ins(): s_sj_artifact_lev_up {
        return Ins(s_sj_artifact_lev_up);
    }

    /** Artifact, level. */
    private readonly obj = this.rowBy('equip_id', 'lev');
    private readonly maxLev: Dic<number> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { equip_id, lev } = this.look(row);
        if (lev > 0) this.maxLev[equip_id] = lev;
    }

    Query(equipId: number, lev: number): s_sj_artifact_lev_up_item | undefined {
        return this.view(this.obj[equipId]?.[lev]);
    }

    /** 0 all is there for the next level, 1 something is missing, -1 the highest level, -2 no such level. */
    checkUpStatus(equipId: number, lev: number): number {
        const levels = this.obj[equipId],
            row = levels?.[lev];
        if (!row) return -2;
        if (!levels[lev + 1]) return -1;
        const view = this.look(row);
        return view.isCovered ? 0 : 1;
    }

    /** How much of an item it took to raise an artifact to a level. */
    spentOn(equipId: number, lev: number, itemType: number): number {
        let sum = 0;
        for (let below = 0; below < lev; below++) {
            const row = this.Query(equipId, below);
            for (const i of COSTS) if (row?.getCostTypeByIdx(i) === itemType) sum += row.getCostNumByIdx(i);
        }
        return sum;
    }

    GetMaxLev(equipId: number): number {
        return this.maxLev[equipId] ?? 0;
    }
}
