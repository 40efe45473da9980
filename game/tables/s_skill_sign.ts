import { Ins } from '#core';

/** Corner marks and kinds of skills. */
export class s_skill_sign {
    static get Ins(): s_skill_sign { return Ins(s_skill_sign); }

    GetIcon(_skillId: number, _ofAmulet = false): string { return ''; }
    GetSkillType(_skillId: number, _ofAmulet = false): string { return ''; }
}
