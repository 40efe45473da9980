import {
    attrLine,
    attrsPower,
    CARD_KIND,
    EquipMgr,
    GetForgeEquipPointByVal,
    GetRedEquipQua,
    IsBabyItem,
    isUsableNow,
    ITEM_ATTR,
    MAX_GEQP_ATTR_STAR,
    PKG,
    s_effect,
    s_equip,
    s_item_create,
    s_item_type,
    s_item_use_cost,
    sumAttrs,
    VQConstVal,
    type AttrObj,
    type GEqpAttr,
    type s_item_create_item,
} from '#game';

export const EXTRA_SLOTS = [0, 1, 2, 3, 4, 5];
/** Packages whose tab in the bag has a red dot while something there can be used. */
const USED_IN_BAG: readonly number[] = [PKG.general, PKG.giftPackages];

type Pair = [effect: number, value: number];

/** One item instance: a stack, or a single piece with attributes of its own (`ITEM_ATTR`). */
export class VQItemInfo {
    private readonly attrs: Record<number, unknown> = {};

    constructor(
        public ID = 0,
        public TypeID = 0,
    ) {}

    get UID(): number {
        return this.ID;
    }

    get Num(): number {
        return this.GetAttr(ITEM_ATTR.count);
    }

    /** The copies that the role doesn't wear. A worn piece stays in its package. */
    get spareNum(): number {
        const row = s_equip.Ins.Query(this.TypeID),
            isWorn = row?.equip_type === CARD_KIND.hero && EquipMgr.Ins.GetPosInfoByIndex(row.pos_id)?.eqpID === this.ID;
        return Math.max(0, this.Num - Number(isWorn));
    }

    GetAttr(id: number, none?: number): number;
    GetAttr<T>(id: number, none: T): T;
    GetAttr(id: number, none: unknown = 0): unknown {
        return this.attrs[id] ?? none;
    }

    SetAttr(id: number, value: number | GEqpAttr[]): void {
        this.attrs[id] = value;
    }

    /** False once it is used up. */
    IsEffect(): boolean {
        return !!this.TypeID && this.Num > 0;
    }

    IsEquip(): boolean {
        return !!s_equip.Ins.Query(this.TypeID);
    }

    IsBoxItem(): boolean {
        return s_item_type.Ins.GetPkgType(this.TypeID) === PKG.boxes;
    }

    /** It can be used straight from the bag. */
    IsCZItem(): boolean {
        return !!s_item_type.Ins.Query(this.TypeID)?.CanUse();
    }

    IsChooseGift(): boolean {
        return !!s_item_type.Ins.Query(this.TypeID)?.multi_choice_package_id;
    }

    /** A baby pet whose talents are not rolled yet. */
    IsUnsureBaby(): boolean {
        return IsBabyItem(this.TypeID) && !this.extra_attr.length;
    }

    /** Its bag cell has a red dot: it waits to be opened or used. */
    hasRed(): boolean {
        const isUsedHere = USED_IN_BAG.includes(s_item_type.Ins.GetPkgType(this.TypeID)),
            isBox = this.IsBoxItem() && (s_item_use_cost.Ins.Query(this.TypeID)?.meetLevelCondition ?? true);
        return this.IsEffect() && (this.IsChooseGift() || isBox || (isUsedHere && isUsableNow(this.TypeID)));
    }

    /** The extra attributes that were rolled for this piece. */
    get extra_attr(): Pair[] {
        return EXTRA_SLOTS.map((slot): Pair => [
            this.GetAttr(ITEM_ATTR.firstExtraEffect + slot),
            this.GetAttr(ITEM_ATTR.firstExtraValue + slot),
        ]).filter(([, value]) => value);
    }

    /** The power that they are worth. */
    get extra_attr_point(): number {
        return attrsPower(this.extra_attr);
    }

    get attObj(): AttrObj {
        return sumAttrs(this.extra_attr);
    }

    /** Adds the extra attributes of both kinds to a sum. */
    AddAttrObj(into: AttrObj): void {
        sumAttrs([...this.extra_attr, ...this.godPairs()], into);
    }

    /** The extra attributes as rich text, each coloured by how well it was rolled. */
    get attr_desc(): string {
        const recipe = s_item_create.Ins.Query(this.TypeID);
        return this.extra_attr
            .map(([effect, value]) =>
                recipe
                    ? attrLine(effect, value, GetRedEquipQua(this.GetRedEquipPoint(recipe, value)))
                    : `${s_effect.Ins.QueryDesc(effect)}:${value}`,
            )
            .join('\n');
    }

    /** Where a rolled value lies in its recipe's range, 0 to 100. */
    GetRedEquipPoint({ random_min, random_max }: s_item_create_item, value: number): number {
        return GetForgeEquipPointByVal(value, random_min, random_max);
    }

    /** The attributes of god equipment, empty ones too. */
    get godAttrs(): GEqpAttr[] {
        return this.GetAttr<GEqpAttr[]>(ITEM_ATTR.godAttrs, []);
    }

    /** Power of a piece of god equipment with its attributes. */
    get GEqpPower(): number {
        return (s_equip.Ins.Query(this.TypeID)?.power ?? 0) + attrsPower(this.godPairs());
    }

    /** The attributes of god equipment as rich text, filled up to so many lines. */
    GetAttrDesc(lines: number): string {
        if (!this.attrs[ITEM_ATTR.godAttrs]) return '';
        const text = this.godAttrs.filter(it => it.eType && it.val).map(it => attrLine(it.eType, it.val, it.quality));
        while (text.length < lines) text.push(VQConstVal.ATTR_BLANK_STR);
        return text.join('\n');
    }

    /** @param skipFullStars only pairs in which this one can still gain a star and the other has gained none */
    HasSameGEqpAttr(other: VQItemInfo, leastQuality: number, skipFullStars = false): boolean {
        const good = (item: VQItemInfo, maxStar: number) =>
            item.godAttrs.filter(it => it.quality >= leastQuality && (!skipFullStars || it.star <= maxStar));
        const theirs = good(other, 1);
        return good(this, MAX_GEQP_ATTR_STAR - 1).some(mine => theirs.some(it => it.eType === mine.eType));
    }

    private godPairs(): Pair[] {
        return this.godAttrs.filter(it => it.eType && it.val).map(it => [it.eType, it.val]);
    }
}
