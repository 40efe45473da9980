import { Ins } from '#core';

/** Red dots of the god mercenaries' skills. */
export class GMSkillFlag {
    static get Ins(): GMSkillFlag {
        return Ins(GMSkillFlag);
    }

    /** @stub red_dots */
    GetUpFlag(_typeId: number, _skillId: number): boolean {
        return false;
    }

    /** @stub red_dots */
    GetLearnFlag(_typeId: number, _skillId: number): boolean {
        return false;
    }
}
