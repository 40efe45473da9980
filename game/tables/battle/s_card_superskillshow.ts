import { DclDataMgrIns, MyAlert, VQDataMgrBase, type Dic } from '#game';

/** The banner of a super skill: it comes in, stays and goes. Times in ms. */
export class SuperSkillShow {
    id = 0;
    /** Background picture; without one nothing is shown. */
    bg = '';
    back_effect = '';
    front_effect = '';
    /** From the role's head; sideways it follows the role's facing. */
    offsetx = 0;
    offsety = 0;
    begin_alpha = 1;
    begin_scale = 1;
    mid_alpha = 1;
    mid_scale = 1;
    mid_time = 500;
    mid_pause = 2000;
    end_alpha = 1;
    end_scale = 1;
    end_time = 500;
}

/** Banners of super skills. The rows are objects that name what differs from the defaults. */
export class s_card_superskillshow extends VQDataMgrBase {
    static get Ins(): s_card_superskillshow {
        return DclDataMgrIns(s_card_superskillshow);
    }

    private readonly shows: Dic<SuperSkillShow> = {};

    override Init(name: string): boolean {
        const rows: Partial<SuperSkillShow>[] | Dic<Partial<SuperSkillShow>> | undefined = this.getRes(name)?.s_card_superskillshow;
        if (!rows) {
            MyAlert(`${name}==Error`);
            return false;
        }
        for (const row of Object.values(rows)) {
            const show = Object.assign(new SuperSkillShow(), row);
            this.shows[show.id] = show;
        }
        return this.OnInitDone(name);
    }

    Query(id: number): SuperSkillShow | undefined {
        return this.shows[id];
    }
}
