import { Ins, Observer } from '#core';
import { addAttrs, EVT_RELOGIN, GUILD_SKILL_NUM, type AttrObj, type Dic } from '#game';
import { s_guild_skill } from '#late';

/** The levels of the player's guild skills, by their slots from 1. */
export class VQGuildSkill {
    static get Ins(): VQGuildSkill {
        return Ins(VQGuildSkill);
    }

    private m_SkillObj: Dic<number> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.Clear, this);
    }

    Clear(): void {
        this.m_SkillObj = {};
    }

    UpdateSkillLev(slot: number, lev: number): void {
        this.m_SkillObj[slot] = lev;
    }

    GetSkillLev(slot: number): number {
        return this.m_SkillObj[slot] ?? 0;
    }

    GetSkillObj(): Dic<number> {
        return this.m_SkillObj;
    }

    /** Power and attributes of all skills, and the lowest one, which is to rise next. */
    GetSkillInfo(): { tbp: number; attr: AttrObj; mlev: number; pos: number } {
        const info = { tbp: 0, attr: s_guild_skill.Ins.GetDefAtt(), mlev: Infinity, pos: 1 };
        for (let slot = 1; slot <= GUILD_SKILL_NUM; slot++) {
            const lev = this.GetSkillLev(slot),
                row = s_guild_skill.Ins.GetCurItem(slot, lev);
            if (lev < info.mlev) {
                info.mlev = lev;
                info.pos = slot;
            }
            info.tbp += row?.bp ?? 0;
            addAttrs(info.attr, row?.attObj ?? {});
        }
        return info;
    }
}
