import { Ins } from '#core';
import {
    ATTR,
    EVT_CARD_CHANGED,
    EVT_CARD_GAINED,
    EVT_CARD_RANK_STEP,
    EVT_SKIN_SKILLS,
    FLAG,
    FlagBase,
    FORM_TYPE,
    GOD_MER_OPEN_LEV,
    GOD_MER_TEAM_POS_DIC_OPEN_LEV,
    MainCommon,
    SKILL_MAIN_TYPES,
    SkinSkillMgr,
    type FlagTriggers,
} from '#game';

/** The first key: the skin skills of a formation as a whole. */
const ANY_SLOT = 0;

/** By 0 and formation type: a slot for a skin skill is empty, and a look could fill it. */
export class SkinSkillFlag extends FlagBase {
    static get Ins(): SkinSkillFlag {
        return Ins(SkinSkillFlag);
    }

    override flagID = FLAG.skinSkill;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_SKIN_SKILLS, EVT_CARD_GAINED, EVT_CARD_CHANGED, EVT_CARD_RANK_STEP] };
    }

    override UpdateOp(): void {
        this.Reset();
        const skills = SkinSkillMgr.Ins;
        for (const formation of skills.knownFormations) {
            if (!MainCommon.CheckOpen(formation === FORM_TYPE.coop ? GOD_MER_TEAM_POS_DIC_OPEN_LEV : GOD_MER_OPEN_LEV)) continue;
            const chosen = skills.getSkinSkillInfo(formation)!,
                canFill = (kind: number) => !chosen.getSkillByMainType(kind) && skills.getSkills(kind, formation).length > 0;
            this.Set(SKILL_MAIN_TYPES.some(canFill), ANY_SLOT, formation);
        }
    }
}
