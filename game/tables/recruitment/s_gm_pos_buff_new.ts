import { Ins, Observer } from '#core';
import {
    ANY_SUPER_ELEMENT,
    CARD_KIND,
    EVT_FORMATION,
    EVT_LOGIN,
    EVT_POS_BUFF,
    isCommonGmEle,
    isSuperGmEle,
    PosBuffTable,
    RowOf,
    s_card,
    s_skill,
    valuesOf,
    VQCardInfoMgr,
    type Dic,
    type Row,
} from '#game';

const COMMON = 1,
    SUPER = 2;

/** A level of a buff that god mercenaries in battle give for their elements. */
export class s_gm_pos_buff_new_item extends RowOf({
    id: 0,
    element_type: 0,
    lev: 0,
    num: 0,
    skill_1: 0,
    skill_2: 0,
    skill_3: 0,
    skill_desc: '',
    skill_type1: 0,
    skill_val1: 0,
    skill_type2: 0,
    skill_val2: 0,
}) {
    /** All rows stand in one group. */
    readonly group = COMMON;

    isActive(): boolean {
        return s_gm_pos_buff_new.Ins.active_obj[this.element_type]?.id === this.id;
    }

    get skill_1_desc(): string {
        return s_skill.Ins.Query(this.skill_1)?.desc ?? '';
    }

    get skill_2_desc(): string {
        return s_skill.Ins.Query(this.skill_2)?.desc ?? '';
    }

    get skill_3_desc(): string {
        return s_skill.Ins.Query(this.skill_3)?.desc ?? '';
    }

    /** All that the level gives. */
    get skills(): number[] {
        return [this.skill_1, this.skill_2, this.skill_3].filter(skill => skill);
    }

    get effects(): string {
        return [this.skill_1_desc, this.skill_2_desc, this.skill_3_desc].filter(desc => desc).join(' ');
    }
}

/** The buffs of the god mercenaries, and which are in force in the present formation. */
export class s_gm_pos_buff_new extends PosBuffTable(s_gm_pos_buff_new_item, [COMMON, SUPER]) {
    static get Ins(): s_gm_pos_buff_new {
        return Ins(s_gm_pos_buff_new);
    }

    private readonly ele_obj = this.rowsBy('element_type');
    private ele2num: Dic<number> = {};
    num_super = 0;
    /** The level in force of each element. */
    readonly active_obj: Dic<s_gm_pos_buff_new_item> = {};

    constructor() {
        super();
        Observer.addEventListener(EVT_FORMATION, this.onBattlePosChange, this);
        Observer.addEventListener(EVT_LOGIN, this.onBattlePosChange, this);
    }

    onBattlePosChange(): void {
        const counts: Dic<number> = (this.ele2num = {});
        let common = 0,
            supers = 0;
        for (const type of VQCardInfoMgr.Ins.GetBattleInfo(CARD_KIND.godMercenary)) {
            const card = s_card.Ins.Query(type);
            if (!card) continue;
            const ele = card.init_ele_type,
                count = (counts[ele] = (counts[ele] ?? 0) + 1);
            if (this.getGroupByEle(ele) === SUPER) supers++;
            else common = Math.max(common, count);
        }
        this.num_super = supers;
        this.active_common_id = 0;
        for (const ele in this.active_obj) delete this.active_obj[ele];
        const hasSuper = Object.keys(counts).some(ele => isSuperGmEle(Number(ele)));
        for (const row of valuesOf<Row>(this.dicData)) {
            const { id, element_type, num } = this.look(row);
            if (element_type === ANY_SUPER_ELEMENT ? supers > 0 : num <= common) this.active_common_id = id;
            const count = element_type === ANY_SUPER_ELEMENT && hasSuper ? supers : counts[element_type];
            if (count !== undefined && num <= count) this.active_obj[element_type] = this.fresh(row);
        }
        Observer.dispatchEvent(EVT_POS_BUFF);
    }

    /** How many super elements stand in the formation. */
    get is_super_active(): number {
        return this.num_super;
    }

    get active_skills_arr(): s_gm_pos_buff_new_item[] {
        return valuesOf(this.active_obj);
    }

    activeSkillsArr<T>(dic: Dic<T>): T[] {
        return valuesOf(dic);
    }

    query(id: number): s_gm_pos_buff_new_item | undefined {
        return this.at(id);
    }

    QueryByAll(): Dic<Row> {
        return this.dicData;
    }

    /** How many god mercenaries of an element stand in the formation. */
    getNumByEle(ele: number): number {
        return this.ele2num[ele] ?? 0;
    }

    getGroupByEle(ele: number): number {
        return !isCommonGmEle(ele) && (isSuperGmEle(ele) || ele === ANY_SUPER_ELEMENT) ? SUPER : COMMON;
    }

    /** The level that a count of one element reaches. */
    getItemByNum(ele: number, count: number): s_gm_pos_buff_new_item | undefined {
        return this.view(this.ele_obj[ele]?.findLast(row => this.look(row).num <= count));
    }

    /** The rows of each element: those with an active level first, then any super element, the common ones, the super ones. */
    GetEleGroup(): Row[][] {
        const active = (rows: Row[]) => +this.views(rows).some(it => it.isActive());
        const weight = (rows: Row[]) => {
            const ele = this.look(rows[0]).element_type;
            return ele === ANY_SUPER_ELEMENT ? 100 : 6 / ele;
        };
        return valuesOf(this.ele_obj).sort((a, b) => active(b) - active(a) || weight(b) - weight(a));
    }
}
