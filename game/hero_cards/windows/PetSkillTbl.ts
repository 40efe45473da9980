import { BaseItemRenderer, MainCommon, s_skill, ui, WND, type SkillInfo } from '#game';
import type { SkillSkin } from '#types';

/** A row in a card's list of skills; a tap opens the skill's tip. */
export class PetSkillTbl extends BaseItemRenderer<SkillSkin, SkillInfo> {
    static skin = 'SkillSkin';

    override OnCreateTbl(): void {
        this.touchChildren = false;
        this.AddEvtObj(this, this.onTap);
    }

    override OnDataChg(): void {
        const { skillId, cardAttr } = this.data;
        MainCommon.showCardSkill(this.parts, skillId, cardAttr);
        MainCommon.SetSkillEffect(this.parts, skillId);
        ui.SetText(this.parts.skillname, this.data.IsEffect() ? (s_skill.Ins.Query(skillId)?.name ?? '') : '');
    }

    protected onTap(): void {
        const { skillId, cardAttr, idCard } = this.data;
        if (this.data.IsEffect()) ui.openFor(WND.skillEquipmentTip, skillId, cardAttr, idCard);
    }
}
