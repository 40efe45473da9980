/*
 * Reads the worn pieces and turns their attribute columns into power, attribute objects and texts.
 * The attribute readers start from pairs(), which collects type and value pairs from attr1 on;
 * attrsPower, sumAttrs or describe() then make the result. The table indexes its rows once by
 * equipment type, position and id for the list lookups, while single values go through Query by
 * id. The functions at the end name positions and order them without needing a row.
 */
import { coloured } from '#engine';
import { Ins } from '#core';
import {
    _SD,
    _SD_IS,
    attrPairs,
    attrsPower,
    CARD_KIND,
    GetEffectVal,
    GetEquipPosPriority,
    IsGEquipItem,
    IsRebornEqpItem,
    IsRebornGEqpItem,
    IsSpeAttr,
    KeyTable,
    RowOf,
    s_effect,
    s_gift,
    s_item_type_item,
    sumAttrs,
    VQComStr,
    type AttrObj,
    type Dic,
    type Row,
    type s_gift_item,
    PAPER_COLOR,
} from '#game';
import { TEXT } from '#texts';

export const EQUIP_ATTR_COUNT = 5;
/**
 * The first three pairs count as base attributes; their place in the row decides, not their type.
 */
export const EQUIP_BASE_ATTR_NUM = 3;

const SPECIAL_COLOR = 0xfff088;
/**
 * Lowest quality at which a piece hands out its category effect.
 */
const EFFECT_QUALITY = 5;

/** Columns 6 to 15 hold the attributes, so that what other items have there stands further on. */
export class s_equip_item extends RowOf(s_item_type_item, {
    attr1: _SD(6),
    attr1_num: 0,
    attr2: 0,
    attr2_num: 0,
    attr3: 0,
    attr3_num: 0,
    attr4: 0,
    attr4_num: 0,
    attr5: 0,
    attr5_num: 0,
    /** The card kind that wears it. */
    equip_type: 0,
    /** 1 to 10 for the role; 11 is the artifact of god mercenaries. */
    pos_id: 0,
    quality: 0,
    lev_req: 0,
    /** 0 for any job. */
    job_req: 0,
    rank_req: 0,
    rank_desc: '',
    /** Level class by which lists are grouped. */
    classLev: 0,
    equ_star: 0,
    /** Decides which piece is the best for a position. */
    total_point: 0,
    point: 0,
    /** Gift that the piece splits into. */
    package_id: 0,
    element_type: 0,
    is_unstackable: _SD_IS(29, 1),
    emoney_type: 0,
    emoney_price: 0,
    /** How many levels the first attribute has been raised, and by how much each. */
    addLev: _SD(32, 0),
    addval: _SD(33, 0),
    cateDesc: _SD(34, ''),
    cateEffect: _SD(35, ''),
    title: _SD(36, ''),
    valid_time: _SD(37, 0),
    multi_choice_package_id: _SD(38, 0),
    isLimit: _SD_IS(39, 1),
    use_lev: _SD(19),
    star: _SD(24),
}) {
    /**
     * Fixed for this table, whereas the three getters below decide from the id.
     */
    override get isEquip(): boolean {
        return true;
    }
    override get isGEquip(): boolean {
        return IsGEquipItem(this.id);
    }
    override get isRebornEqp(): boolean {
        return IsRebornEqpItem(this.id);
    }
    override get isRebornGEqp(): boolean {
        return IsRebornGEqpItem(this.id);
    }

    get power(): number {
        return attrsPower(this.pairs());
    }
    get attr_obj(): AttrObj {
        return this.GetAttrObj();
    }
    get attr_desc(): string {
        return this.GetAttrDesc(0);
    }
    get base_attr(): AttrObj {
        return sumAttrs(this.pairs(EQUIP_BASE_ATTR_NUM));
    }
    get base_attr_desc(): string {
        return this.describe(EQUIP_BASE_ATTR_NUM);
    }
    /**
     * Looks through all five pairs, so a special attribute among the first three is in base_attr
     * as well.
     */
    get spec_attr_obj(): AttrObj {
        return sumAttrs(this.pairs().filter(([type]) => IsSpeAttr(type)));
    }

    /** What one added level gives. */
    get extra_attr_desc(): string {
        // Only the first pair grows with added levels. A piece without attributes, or with an
        // addval of 0, gives an empty text.
        const first = this.pairs()[0];
        return first && this.addval ? `${s_effect.Ins.QueryDesc(first[0])}:+${GetEffectVal(first[0], this.addval)}` : '';
    }

    /** @param rate bonus in ten-thousandths */
    GetAttrObj(rate = 0): AttrObj {
        // Each pair's bonus is rounded down by itself before the pairs are summed. At rate 1500 a
        // value of 333 gains 49, from 49.95, and counts as 382.
        return sumAttrs(this.pairs().map(([type, value]) => [type, value + Math.floor((value * rate) / 10000)]));
    }

    /**
     * Uses the stored values without a rate bonus and passes the caller's object to sumAttrs as
     * the target.
     */
    AddAttrObj(into: AttrObj): void {
        sumAttrs(this.pairs(), into);
    }

    /**
     * Names the position passed in, not the piece's own pos_id; the piece only decides which set
     * of names applies.
     */
    GetPosDesc(pos: number): string {
        return this.equip_type === CARD_KIND.godMercenary ? GetPartnerPosDesc(pos) : GetEqpPosDesc(pos);
    }

    /** The effect that the piece's category shows on good pieces. */
    GetGCateEffTag(): string | undefined {
        // A low quality yields false and a missing effect an empty text; the last step turns both
        // into undefined, so callers have one case to test.
        return (this.quality >= EFFECT_QUALITY && this.cateEffect) || undefined;
    }

    GetGCateDescForRoleTip(): string {
        return this.cateDesc;
    }

    /** One line for each attribute, with the bonus that a rate in ten-thousandths adds. */
    GetAttrDesc(rate: number, suffix = ''): string {
        return this.describe(EQUIP_ATTR_COUNT, rate, suffix);
    }

    private describe(count: number, rate = 0, suffix = ''): string {
        return this.pairs(count)
            .map(([type, value], i) => {
                // The first value is shown without what added levels brought: 500 with addLev 3
                // and addval 20 shows as 440. The rate bonus below is taken from this shown value,
                // so at rate 1000 it reads 44, while GetAttrObj works from 500 and adds 50.
                const shown = i ? value : value - this.addLev * this.addval;
                let line = `${s_effect.Ins.QueryDesc(type)}:${GetEffectVal(type, shown)}`;
                if (rate > 0) line += coloured(PAPER_COLOR.green, `  +${GetEffectVal(type, Math.floor((shown * rate) / 10000))}${suffix}`);
                // The colour goes around the finished line, with the green bonus already inside
                // it. Hero pieces keep special attributes uncoloured.
                return this.equip_type !== CARD_KIND.hero && IsSpeAttr(type) ? coloured(SPECIAL_COLOR, line) : line;
            })
            .join('\n');
    }

    private pairs(count = EQUIP_ATTR_COUNT): [type: number, value: number][] {
        return attrPairs(this, 'attr1', count);
    }
}

export class s_equip extends KeyTable(s_equip_item) {
    static get Ins(): s_equip {
        return Ins(s_equip);
    }

    /** Equipment type, position, id. */
    readonly equipDic = this.rowBy('equip_type', 'pos_id', 'id');

    /**
     * An id without a row gives 0, here and in the three lookups below, so the result can't be
     * told from a stored 0.
     */
    QueryQua(id: number): number {
        return this.Query(id)?.quality ?? 0;
    }

    QueryPos(id: number): number {
        return this.Query(id)?.pos_id ?? 0;
    }

    QueryCLev(id: number): number {
        return this.Query(id)?.classLev ?? 0;
    }

    QueryStar(id: number): number {
        return this.Query(id)?.star ?? 0;
    }

    QueryEquipDic(equipType: number): Dic<Dic<Row>> | undefined {
        return this.equipDic[equipType];
    }

    /**
     * Gives raw rows keyed by id, or undefined when the type or the position has none.
     */
    GetItemListByPosition(equipType: number, pos: number): Dic<Row> | undefined {
        return this.equipDic[equipType]?.[pos];
    }

    /** What the piece splits into. */
    GetGiftArr(id: number): s_gift_item[] {
        const row = this.Query(id);
        return row ? s_gift.Ins.QueryImm(row.package_id) : [];
    }

    /**
     * Undefined both for an unknown piece and for one whose gift list is empty.
     */
    GetFirstGift(id: number): s_gift_item | undefined {
        return this.GetGiftArr(id)[0];
    }
}

/**
 * Positions count from 1, and their texts must have consecutive ids: position 1 reads slotWeapon
 * itself, position 3 the text two further on. The two functions below rely on the same layout.
 */
export function GetEqpPosDesc(pos: number): string {
    return VQComStr.Ins.Get(TEXT.slotWeapon + pos - 1);
}

export function GetPartnerPosDesc(pos: number): string {
    return VQComStr.Ins.Get(TEXT.partnerSlotWeapon + pos - 1);
}

export function GetBonePosDesc(pos: number): string {
    return VQComStr.Ins.Get(TEXT.boneBrow + pos - 1);
}

/**
 * Compares positions, not rows, for an ascending sort by priority; equal priorities give 0.
 */
export function SortEquipByPosLev(posA: number, posB: number): number {
    return Math.sign(GetEquipPosPriority(posA) - GetEquipPosPriority(posB));
}
