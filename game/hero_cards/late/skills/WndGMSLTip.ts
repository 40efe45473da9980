import { Ins, UIMgr } from '#core';
import { CARD_ATTR, CARD_KIND, DEPTH, s_skill, ui, WND, WndTipSkillBase } from '#game';
import { TEXT } from '#texts';

/** A skill box that is still locked. */
export class WndGMSLTip extends WndTipSkillBase {
    static get Ins(): WndGMSLTip {
        return Ins(WndGMSLTip);
    }
    static wnd = { id: WND.lockedSkillSlotTip, skin: 'SkillTipSkin', zVal: DEPTH.cardDetail, need_black: true };

    override heroType: number = CARD_KIND.godMercenary;
    override cardAttr = CARD_ATTR.firstTalent;
    private openLev = 0;
    private needSkill = true;

    OpenFor(skillId: number, openLev: number, needSkill = true): void {
        this.skillID = skillId;
        this.openLev = openLev;
        this.needSkill = needSkill;
        UIMgr.Ins.OpenWindow(WND.lockedSkillSlotTip);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const id = s_skill.Ins.GetEffectSkillId(this.skillID);
        this.showHead(id);
        this.showSections(id, 0, 0);
        this.showSection(this.tip.unlockdesc, this.tip.hufu_g, ui.text(TEXT.skillUnlocksAtGodLevel, this.openLev));
        ui.showInLayout(this.tip.next_lev_desc0, this.needSkill);
    }
}
