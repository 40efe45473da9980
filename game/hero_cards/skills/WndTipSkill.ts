import { Ins, UIMgr } from '#core';
import { s_skill, WND, WndTipSkillBase } from '#game';

/** The tip of any skill. */
export class WndTipSkill extends WndTipSkillBase {
    static get Ins(): WndTipSkill {
        return Ins(WndTipSkill);
    }
    static wnd = { id: WND.skillTip, skin: 'SkillTipSkin', need_black: true };

    openFor(
        skillId: number,
        heroType = 0,
        cardAttr = 0,
        showNext = true,
        showSkillUp = false,
        ofAmulet: boolean | number = false,
        active = true,
    ): void {
        if (!s_skill.Ins.IsEffectSkill(skillId, true)) return;
        this.skillID = skillId;
        this.heroType = heroType;
        this.cardAttr = cardAttr;
        this._showNext = showNext;
        this._showSkillUp = showSkillUp;
        this.__isHf = !!ofAmulet;
        this.active = active;
        UIMgr.Ins.OpenWindow(WND.skillTip);
    }
}
