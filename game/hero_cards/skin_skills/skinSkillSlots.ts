import type { Label } from '#engine';
import { MainCommon, PAPER_COLOR, s_skill, SKIN_SKILL_NUM, SkinSkillMgr, ui } from '#game';
import type { SkillSkin } from '#types';
import { TEXT } from '#texts';

/** A record that knows the skin skills of a formation. */
export interface SkinSkillSource {
    getSkillByCtrlIdx(control: number): number;
}

/** One skin skill in a `SkillSkin`, with its name in a label beside it. */
export function setSkinSkill(slot: Partial<SkillSkin> | null | undefined, label?: Label | null, skillId = 0): void {
    if (!slot) return;
    const skill = skillId ? s_skill.Ins.Query(skillId) : undefined;
    if (skill) ui.SetTextByQua(label, skill.name, skill.quality);
    else ui.SetAllTextAttr(label, ui.text(TEXT.noLookSkillCarried), PAPER_COLOR.note);
    MainCommon.ShowTalentInfoEx(slot, skillId, { emptyLook: true, showName: !label });
    MainCommon.SetSkillEffect(slot, skillId);
    ui.ShowCtrl(slot.skilllev, false);
    MainCommon.SetPetSkillIconByLev(slot, skill?.lev ?? 0);
}

/** The four skin skills in numbered parts of a skin. */
export function setSkinSkills(
    source: SkinSkillSource | null | undefined,
    skin: object | null | undefined,
    iconPrefix = 'show_skill_',
    labelPrefix = 'lb_skillname',
    iconStart = 1,
    labelStart = 1,
): void {
    for (let i = 0; i < SKIN_SKILL_NUM; i++)
        setSkinSkill(
            ui.getCtrl(skin, iconPrefix + (iconStart + i)),
            ui.getCtrl(skin, labelPrefix + (labelStart + i)),
            source?.getSkillByCtrlIdx(i),
        );
}

/** The same for one of the player's formations. */
export function setSelfSkinSkill(
    formType: number,
    skin: object | null | undefined,
    iconPrefix?: string,
    labelPrefix?: string,
    iconStart?: number,
    labelStart?: number,
): void {
    setSkinSkills(SkinSkillMgr.Ins.getSkinSkillInfo(formType), skin, iconPrefix, labelPrefix, iconStart, labelStart);
}
