import { setTimeout } from '#engine';
import { Ins, Observer } from '#core';
import {
    CARD_KIND,
    EVT_FORMATION,
    EVT_LOGIN,
    EVT_POS_BUFF,
    isCommonPetEle,
    PET_DARK_ELE,
    PET_LIGHT_ELE,
    PosBuffTable,
    RowOf,
    s_card,
    s_skill,
    VQCardInfoMgr,
    type Dic,
    type Row,
} from '#game';

const COMMON = 1,
    DARK = 2,
    LIGHT = 3;

/** What pets give together: the rows in force, 0 for none, and their skills. */
export interface PetBuffs {
    commonId: number;
    darkId: number;
    lights: number;
    skills: number[];
}

/** A level of a buff that pets in battle give for their elements. */
export class s_pet_pos_buff_new_item extends RowOf({
    id: 0,
    /** 1 common elements, 2 dark, 3 light. */
    group: 0,
    lev: 0,
    /** Pets it takes; common pets must be of one element. */
    num: 0,
    desc: '',
    skill_1: 0,
    skill_2: 0,
}) {
    /** @param buffs those in force; without them, the main formation's */
    isActive({ commonId, darkId, lights }: PetBuffs = s_pet_pos_buff_new.Ins.inForce): boolean {
        return this.id === commonId || this.id === darkId || (!!lights && this.group === LIGHT);
    }

    get skill_1_desc(): string {
        return s_skill.Ins.Query(this.skill_1)?.desc ?? '';
    }

    get skill_2_desc(): string {
        return s_skill.Ins.Query(this.skill_2)?.desc ?? '';
    }
}

/** The buffs of the pets, and which are in force in the present formation. */
export class s_pet_pos_buff_new extends PosBuffTable(s_pet_pos_buff_new_item, [COMMON, DARK, LIGHT]) {
    static get Ins(): s_pet_pos_buff_new {
        return Ins(s_pet_pos_buff_new);
    }

    active_dark_id = 0;
    num_light = 0;

    constructor() {
        super();
        Observer.addEventListener(EVT_FORMATION, this.onBattlePosChange, this);
        Observer.addEventListener(EVT_LOGIN, this.onBattlePosChange, this);
    }

    override Init(resName: string, key: string, done = true): boolean {
        setTimeout(this.onBattlePosChange, this, 100);
        return super.Init(resName, key, done);
    }

    onBattlePosChange(): void {
        const cards = VQCardInfoMgr.Ins,
            buffs = this.buffsOf([...cards.GetBattleInfo(CARD_KIND.mercenary), ...cards.GetWaitBattleInfo(CARD_KIND.mercenary)]);
        this.active_common_id = buffs.commonId;
        this.active_dark_id = buffs.darkId;
        this.num_light = buffs.lights;
        this.skill_ids = buffs.skills;
        Observer.dispatchEvent(EVT_POS_BUFF);
    }

    get inForce(): PetBuffs {
        return { commonId: this.active_common_id, darkId: this.active_dark_id, lights: this.num_light, skills: this.skill_ids };
    }

    /** What pets of these types give together. Each light pet lifts the other buffs by a level. */
    buffsOf(petTypes: readonly number[]): PetBuffs {
        const elements: Dic<number> = {},
            groups: Dic<number> = {};
        let common = 0;
        for (const type of petTypes) {
            const card = s_card.Ins.Query(type);
            if (!card) continue;
            const ele = card.init_ele_type,
                group = this.getGroupByEle(ele) ?? 0;
            const count = (elements[ele] = (elements[ele] ?? 0) + 1);
            groups[group] = (groups[group] ?? 0) + 1;
            if (group === COMMON) common = Math.max(common, count);
        }
        const lights = groups[LIGHT] ?? 0;
        let ids = [this.reached(COMMON, common), groups[DARK] ? this.reached(DARK, groups[DARK]) : 0];
        for (let i = 0; i < lights; i++) ids = ids.map(id => id && this.getNextLevel(id));
        const skills = ids.flatMap(id => {
            const row = this.query(id);
            return row ? [row.skill_1, row.skill_2].filter(skill => skill) : [];
        });
        return { commonId: ids[0], darkId: ids[1], lights, skills };
    }

    get number_light(): number {
        return this.num_light;
    }

    get active_dark(): s_pet_pos_buff_new_item | undefined {
        return this.active_dark_id ? this.query(this.active_dark_id) : undefined;
    }

    query(id: number): s_pet_pos_buff_new_item | undefined {
        return this.at(id);
    }

    getGroupByEle(ele: number): number | undefined {
        return isCommonPetEle(ele) ? COMMON : ele === PET_LIGHT_ELE ? LIGHT : ele === PET_DARK_ELE ? DARK : undefined;
    }

    private reached(group: number, count: number): number {
        return this.getArrByGroup(group)?.findLast((row: Row) => this.look(row).num <= count)?.[0] ?? 0;
    }
}
