import { Ins, UIMgr } from '#core';
import { DEPTH, GM_FORGET_SKILL_LEV, MsgVX4, s_skill, ui, WND, WndConfirm, YES_NO } from '#game';
import { raceSlot, WndSkillRaiseBase } from '#late';
import { TEXT } from '#texts';

/** A race skill, which can be raised and forgotten. */
export class WndGodKingRaceSkillTip extends WndSkillRaiseBase {
    static get Ins(): WndGodKingRaceSkillTip {
        return Ins(WndGodKingRaceSkillTip);
    }
    static wnd = { id: WND.raceSkillTip, skin: 'SkillTipSkin', zVal: DEPTH.cardDetail, need_black: true };

    openFor(skillId: number, cardUid = 0, attrType = 0): void {
        this.skillID = skillId;
        this.cardUid = cardUid;
        this.cardAttr = attrType;
        UIMgr.Ins.OpenWindow(WND.raceSkillTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bt_forget', this.onForget);
        ui.showInLayout(this.curSkin?.bt_forget, true);
    }

    protected sendRaise(): void {
        MsgVX4.ExtSkillLevUpReq(...raceSlot(this.cardAttr), this.skillID, this.cardUid).send();
    }

    private onForget(): void {
        const { card, skillID, cardAttr } = this;
        if (!card) return;
        if (card.rank < GM_FORGET_SKILL_LEV) return void ui.refuse(TEXT.forgetSkillNeedsGodLevel, GM_FORGET_SKILL_LEV);
        WndConfirm.Ins.openFor(ui.text(TEXT.askForgetSkill, s_skill.Ins.QueryName(skillID)), YES_NO, this, () => {
            MsgVX4.ExtSkillForgetReq(...raceSlot(cardAttr), skillID, card.ID).send();
            this.SimpleClose();
        });
    }
}
