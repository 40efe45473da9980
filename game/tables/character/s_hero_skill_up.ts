import { Ins } from '#core';
import { AsyncTable } from '#game';

/** Steps of hero skills. */
export class s_hero_skill_up extends AsyncTable {
    static get Ins(): s_hero_skill_up {
        return Ins(s_hero_skill_up);
    }
}
