import { Ins } from '#core';
import {
    _SD,
    AchieveMgr,
    ACT_TYPE,
    ActiveSysMgr,
    attrColumns,
    GetColorByQua,
    GOAL,
    GOAL_CATEGORY,
    LIVENESS,
    RECOMMEND_ACH_ARR_ID,
    RowOf,
    s_achieve,
    s_battle_power,
    s_map,
    TableOf,
    VQActivityMapMgr,
    type AttrObj,
    type Dic,
    type Row,
} from '#game';

/** Achievement categories that pay points to a kind of active equipment. */
export function activeCategories(equipType: number): readonly number[] {
    if (equipType === LIVENESS.daily) return RECOMMEND_ACH_ARR_ID;
    return [equipType === LIVENESS.guild ? GOAL_CATEGORY.guildTasks : GOAL_CATEGORY.godTasks];
}

export class s_active_equip_item extends RowOf({
    id: 0,
    eType: 0,
    lev: 0,
    /** Award of the level; a level without one brings a look instead. */
    giftId: 0,
    /** Points that complete the level. */
    expReq: 0,
    ...attrColumns(3),
    outLookName: '',
    lookQuality: _SD(12, 0),
}) {
    get quaColor(): number {
        return GetColorByQua(this.lookQuality || 1);
    }

    get attrObj(): AttrObj {
        return { [this.attr_type1]: this.attr_val1, [this.attr_type2]: this.attr_val2, [this.attr_type3]: this.attr_val3 };
    }

    get battlePower(): number {
        return s_battle_power.Ins.GetObjAttrPower(this.attrObj);
    }

    get rData(): Row {
        return this.data;
    }
}

/** Levels and looks of active equipment. The row at place n of a kind's list is its level n. */
export class s_active_equip extends TableOf(s_active_equip_item) {
    static get Ins(): s_active_equip {
        return Ins(s_active_equip);
    }

    readonly SpAchId = GOAL.materialCopies;
    private readonly levels = this.rowsBy('eType');
    private readonly looks: Dic<Row[]> = {};
    private readonly maxLev: Dic<number> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { eType, lev, giftId } = this.look(row);
        if (!giftId) (this.looks[eType] ??= []).push(row);
        this.maxLev[eType] = Math.max(this.maxLev[eType] ?? 0, lev);
    }

    QueryById(id: number): s_active_equip_item | undefined {
        return this.at(id);
    }

    QueryTypeArr(type: number): Row[] {
        return this.levels[type] ?? [];
    }

    QueryLookArr(type: number): Row[] {
        return this.looks[type] ?? [];
    }

    QueryItem(type: number, level: number): s_active_equip_item | undefined {
        return this.view(this.QueryTypeArr(type)[level - 1]);
    }

    /** The look that a level shows. */
    GetLook(type: number, level: number): s_active_equip_item | undefined {
        return this.view(this.QueryLookArr(type).findLast(row => this.look(row).lev <= level));
    }

    /** The player's level of a kind. */
    GetCurItem(type: number): s_active_equip_item | undefined {
        return this.view(this.QueryTypeArr(type)[(ActiveSysMgr.Ins.GetEquip(type)?.lev || 1) - 1]);
    }

    /** A neighbour among the levels, or among the looks. */
    GetSide(view: s_active_equip_item | null | undefined, offset = 1, wrap = false, inLooks = false): s_active_equip_item | undefined {
        if (!view) return undefined;
        const rows = inLooks ? this.QueryLookArr(view.eType) : this.QueryTypeArr(view.eType),
            at = rows.indexOf(view.data);
        if (at < 0) return undefined;
        return this.view(rows[wrap ? (at + (offset % rows.length) + rows.length) % rows.length : at + offset]);
    }

    /** Place of a look among the looks of its kind, from 1; 0 for a level without one. */
    GetLookLev(view: s_active_equip_item | null | undefined): number {
        return view?.eType ? this.QueryLookArr(view.eType).indexOf(view.data) + 1 : 0;
    }

    CheckMaxLev(type: number, level: number): boolean {
        return level + 1 > (this.maxLev[type] ?? Infinity);
    }

    /** Rounds of daily achievements until the look of a level, in fractions of a round. */
    CalGetLookDay(type: number, targetLev: number): number {
        const own = ActiveSysMgr.Ins.GetEquip(type),
            lev = own?.lev || 1,
            current = this.GetCurItem(type),
            rows = this.QueryTypeArr(type);
        if (!current) return 0;
        const lookLev = (of: number) => this.GetLook(type, of)?.lev ?? 1;
        if (lookLev(current.lev) === lookLev(targetLev)) return 0;
        let need = current.expReq - (own?.activeValue ?? 0);
        const until = this.look(rows[targetLev - 1])?.lev ?? lev;
        for (let i = lev + 1; i < until; i++) need += this.look(rows[i - 1])?.expReq ?? 0;
        need = this.CalAchExp(type, need);
        const round = need && this.CalTotalGetExp(type);
        return round ? need / round : 0;
    }

    /** Points of all achievements that pay to a kind. */
    CalTotalGetExp(type: number): number {
        return this.sumAchieves(type, (achieve, goal) => (achieve === GOAL.materialCopies ? this.specialProgress()[1] : goal));
    }

    /** What is left of a need after all that today's achievements can still pay. */
    CalAchExp(type: number, need = 0): number {
        return Math.max(
            0,
            need -
                this.sumAchieves(type, (achieve, goal) => {
                    const [done, max] =
                        achieve === GOAL.materialCopies ? this.specialProgress() : [AchieveMgr.Ins.GetCurVal(achieve), goal];
                    return Math.max(0, max - done);
                }),
        );
    }

    /** Progress of the special achievement, as "3/10". */
    CalSpAchPro(): string {
        return this.specialProgress().join('/');
    }

    private specialProgress(): [done: number, max: number] {
        const done = AchieveMgr.Ins.GetTotalVal(GOAL.materialCopies),
            free = VQActivityMapMgr.Ins.GetFreeMapNum(ACT_TYPE.materialCopy);
        return [done, free > 0 ? done + free : Math.max(done, s_map.Ins.GetOpenMapNum(ACT_TYPE.materialCopy))];
    }

    private sumAchieves(type: number, steps: (achieve: number, goal: number) => number): number {
        let sum = 0;
        for (const category of activeCategories(type)) {
            for (const [id, achieve, goal] of s_achieve.Ins.QueryForActive(category))
                if (goal) sum += steps(achieve, goal) * s_achieve.Ins.GetAchActiveExp(id, type);
        }
        return sum;
    }
}
