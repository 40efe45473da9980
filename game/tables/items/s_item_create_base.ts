import { CacheMgr } from '#core';
import {
    cellsFrom,
    DATA_SET,
    GetPercent,
    ITEM,
    KeyTable,
    MainCommon,
    ownAttr,
    RowOf,
    s_effect,
    s_item_create,
    s_item_type,
    valuesOf,
    VQComAttrMgr,
    VQComStr,
    type Dic,
    type Row,
} from '#game';
import { TEXT } from '#texts';

/** Material slots of a recipe. */
export const ITEM_CREATE_ITEM_MAX = 5;

const SLOTS = [0, 1, 2, 3, 4];

/** An item that earlier steps of a chain have made, or with a negative number used up. */
export class ExtraComposeInfo {
    mItemType = 0;
    mItemNum = 0;

    IsEffect(): boolean {
        return !!this.mItemType && !!this.mItemNum;
    }
}

/** A recipe; its id is the item that it makes. */
export class s_item_create_item extends RowOf({
    id: 0,
    /** Tab of the compose window. */
    create_type: 0,
    classfication_type: 0,
    type1: 0,
    num1: 0,
    type2: 0,
    num2: 0,
    type3: 0,
    num3: 0,
    type4: 0,
    num4: 0,
    type5: 0,
    num5: 0,
    money: 0,
    random_type: 0,
    random_num: 0,
    /** Hundredths of a percent, as all rates here. */
    random_min: 0,
    random_max: 0,
    random_unit: 0,
    lev_req: 0,
    suc_rate: 0,
}) {
    GetType(slot: number): number {
        return cellsFrom(this, 'type1', ITEM_CREATE_ITEM_MAX, 2)[slot] ?? 0;
    }

    GetNum(slot: number): number {
        return cellsFrom(this, 'num1', ITEM_CREATE_ITEM_MAX, 2)[slot] ?? 0;
    }

    get need_num(): number {
        return SLOTS.filter(slot => this.GetNum(slot) >= 1).length;
    }

    get need_desc(): string {
        return this.materials()
            .map(([type, num]) => `${s_item_type.Ins.QueryName(type)}*${num}`)
            .join(' ');
    }

    get suc_rate_desc(): string {
        return VQComStr.Ins.Format(TEXT.percent, this.suc_rate / 100);
    }

    get attr_desc(): string {
        const line = `${s_effect.Ins.QueryDesc(this.random_type)}:${GetPercent(this.random_min / 100)}-${GetPercent(this.random_max / 100)}`;
        return Array(Math.max(0, this.random_num)).fill(line).join('\n');
    }

    get is_has_unstackable(): boolean {
        return this.materials().some(([type]) => s_item_type.Ins.Query(type)?.is_unstackable);
    }

    /** True when all materials are held; money is not looked at. */
    checkCost(showTip = false): boolean {
        return this.materials().every(([type, num]) => MainCommon.CheckItemNumWithTip(type, num, showTip));
    }

    get max_compose_num(): number {
        return this.GetMaxComposeNum();
    }

    /** How often the recipe can be made from what is held and what earlier steps leave; -1 without materials. */
    GetMaxComposeNum(extras: ExtraComposeInfo[] = []): number {
        const reserved: Dic<number> = {},
            expected = (type: number) => extras.reduce((sum, it) => (it.IsEffect() && it.mItemType === type ? sum + it.mItemNum : sum), 0);
        let best = -1;
        for (const slot of SLOTS) {
            const need = this.GetNum(slot),
                type = this.GetType(slot);
            if (need < 1) continue;
            let held = VQComAttrMgr.Ins.QueryAmount(type, 0, DATA_SET.items) + expected(type);
            const item = s_item_type.Ins.Query(type);
            if (item?.isEquip && item.is_unstackable) {
                const id = VQComAttrMgr.Ins.GetReqEquipId(type, reserved[type] ?? 0);
                if (id) reserved[type] = id;
                held = id ? 1 : 0;
            }
            const times = Math.floor(held / need);
            if (best === -1 || times < best) best = times;
            if (best <= 0) break;
        }
        const money = ownAttr(ITEM.money) + expected(ITEM.money);
        if (this.money && best) best = Math.min(best, Math.floor(money / this.money));
        return best;
    }

    /** What the missing materials cost: one piece of each at its quick-buy price, by kind of money. */
    get BuyCost(): Dic<number> {
        const cost: Dic<number> = {};
        for (const slot of SLOTS) {
            const num = this.GetNum(slot),
                type = this.GetType(slot);
            if (!num || VQComAttrMgr.Ins.QueryAmount(type) >= num) continue;
            const item = s_item_type.Ins.Query(type);
            if (item) cost[item.emoney_type] = (cost[item.emoney_type] ?? 0) + item.emoney_price;
        }
        return cost;
    }

    get classfication(): string {
        return GetClassficationDesc(this.create_type, this.classfication_type);
    }

    get bCanOneKey(): boolean {
        return (this.create_type === 1 && [5, 3, 2].includes(this.classfication_type)) || this.create_type === 7;
    }

    /** Whether a one-key chain that begins here may also make the other recipe. */
    CanRecured(otherId: number): boolean {
        const other = this.bCanOneKey ? s_item_create.Ins.Query(otherId) : undefined;
        return (
            !!other?.bCanOneKey &&
            other.create_type === this.create_type &&
            other.classfication_type === this.classfication_type &&
            this.id >= other.id
        );
    }

    materials(): [type: number, num: number][] {
        return SLOTS.map((slot): [number, number] => [this.GetType(slot), this.GetNum(slot)]).filter(([type, num]) => type && num);
    }
}

/** The place of the first type's class 0. */
const FIRST_CLASS_NAME = TEXT.recipesOfIron - 2;

export function GetClassficationDesc(createType: number, classType: number): string {
    return createType === 4 || createType === 14
        ? String(classType)
        : VQComStr.Ins.GetEx(FIRST_CLASS_NAME + 20 * (createType - 1) + classType, ' ');
}

/** Recipes, by the item that they make. */
export class s_item_create_base extends KeyTable(s_item_create_item) {
    private readonly families = this.rowsBy('create_type');
    private readonly maxNeedNum = 4;

    /** A family's rows by their classification text. Grouped when asked, as the texts may load after the rows. */
    GetObj(createType: number): Dic<Row[]> | undefined {
        const rows = this.families[createType],
            classes: Dic<Row[]> = {};
        for (const row of rows ?? []) (classes[new s_item_create_item(row).classfication] ??= []).push(row);
        return rows && classes;
    }

    GetArr(createType: number, classText = ''): Row[] | undefined {
        const family = this.GetObj(createType);
        return family ? family[classText] : [];
    }

    /** The rows of a family whose classification has no text. */
    QueryByType(createType: number): Row[] | undefined {
        return this.GetArr(createType, ' ');
    }

    GetMaxNeedNum(): number {
        return this.maxNeedNum;
    }

    /** Whether all materials are held, with some more of one of them counted as held. */
    CanCompose(id: number, extraType = 0, extraNum = 0): boolean {
        const recipe = this.recipe(id);
        if (!recipe) return false;
        let spare = extraNum;
        for (const slot of SLOTS) {
            const type = recipe.GetType(slot),
                num = recipe.GetNum(slot),
                held = VQComAttrMgr.Ins.QueryAmount(type),
                isExtra = type === extraType;
            if (num && held + (isExtra ? spare : 0) < num) return false;
            if (isExtra && held < num) spare -= num - held;
        }
        return true;
    }

    CanCompose2(id: number): boolean {
        return !!this.recipe(id);
    }

    GetCostObj(id: number): Dic<number> {
        return this.recipe(id)?.BuyCost ?? {};
    }

    /** The materials of which too few are held, with the recipe's full number. */
    GetNeedBuy(id: number): Dic<number> {
        const need: Dic<number> = {};
        for (const [type, num] of this.costs(id)) if (VQComAttrMgr.Ins.QueryAmount(type) < num) need[type] = (need[type] ?? 0) + num;
        return need;
    }

    hasAnyPiece(id: number): boolean {
        return this.costs(id).some(([type, num]) => VQComAttrMgr.Ins.QueryAmount(type) >= num);
    }

    hasPieceNum(id: number): number {
        const recipe = this.recipe(id);
        return recipe ? SLOTS.reduce((sum, slot) => sum + VQComAttrMgr.Ins.QueryAmount(recipe.GetType(slot)), 0) : 0;
    }

    GetCostArr(id: number): number[] {
        return this.costs(id).map(([type]) => type);
    }

    /** Adds what making a recipe some times leaves and uses up. */
    UpdExtraArr(id: number, count: number, extras: ExtraComposeInfo[]): void {
        const recipe = this.Query(id);
        if (!recipe || count < 1) return;
        const add = (mItemType: number, mItemNum: number) => {
            if (mItemType && mItemNum) extras.push(Object.assign(CacheMgr.New(ExtraComposeInfo), { mItemType, mItemNum }));
        };
        add(s_item_create.Ins.Query(recipe.id + 1)?.type1 ?? recipe.id, count);
        for (const slot of SLOTS) add(recipe.GetType(slot), -recipe.GetNum(slot) * count);
        add(ITEM.money, -recipe.money * count);
    }

    /** Every material of a family without classification, an empty slot counting as 0. */
    getTypeCostItemList(createType: number): number[] {
        const types: Dic<number> = {};
        for (const row of this.QueryByType(createType) ?? [])
            for (const type of cellsFrom(this.look(row), 'type1', ITEM_CREATE_ITEM_MAX, 2)) types[type] = type;
        return valuesOf(types);
    }

    private recipe(id: number): s_item_create_item | undefined {
        const recipe = this.Query(id);
        return recipe?.id ? recipe : undefined;
    }

    private costs(id: number): [type: number, num: number][] {
        const recipe = this.recipe(id);
        return recipe ? SLOTS.map((slot): [number, number] => [recipe.GetType(slot), recipe.GetNum(slot)]).filter(([, num]) => num) : [];
    }
}
