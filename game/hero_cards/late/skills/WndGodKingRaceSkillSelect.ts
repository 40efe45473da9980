import { Ins, UIMgr } from '#core';
import { CARD_ATTR, CARD_SKILL_EXT_TYPE, DEPTH, GodMerMgr, MainCommon, MsgVX4, s_card_learn_skill, ui, VQCardInfoMgr, WND } from '#game';
import { Groom_skill3, WndSkillChoiceBase } from '#late';
import { TEXT } from '#texts';

/** How requests name the race slot behind a card attribute. */
export function raceSlot(cardAttr: number): [kind: number, slot: number] {
    return [CARD_SKILL_EXT_TYPE.CARD_SKILL_EXT_TYPE_GOD_KING_RACE, cardAttr - CARD_ATTR.firstExtSkill + 1];
}

/** Learns a race skill into one slot. */
export class WndGodKingRaceSkillSelect extends WndSkillChoiceBase {
    static get Ins(): WndGodKingRaceSkillSelect {
        return Ins(WndGodKingRaceSkillSelect);
    }
    static wnd = { id: WND.raceSkillChoice, skin: 'SkillChoiceSkin', zVal: DEPTH.cardPage, need_black: true };

    private cardUID = 0;
    private attrType = 0;

    openFor(cardUid: number, attrType: number): void {
        this.cardUID = cardUid;
        this.attrType = attrType;
        this.CardType = VQCardInfoMgr.Ins.GetCardTypeIdByUId(cardUid);
        UIMgr.Ins.OpenWindow(WND.raceSkillChoice);
    }

    override OnCreateWindow(): void {
        const skin = this.curSkin;
        ui.SetBtnText(skin?.bt1, ui.text(TEXT.allRaceSkills));
        for (const part of [skin?.bt2, skin?.bt3, skin?.auto_txt]) ui.ShowCtrl(part, false);
        for (const tab of [skin?.bt0, skin?.bt1, skin?.bt2, skin?.bt3]) ui.SetRbtGroup(tab, 'raceSkills');
        super.OnCreateWindow();
    }

    protected skillsOf(tab: number): number[] {
        return tab ? s_card_learn_skill.Ins.GetSkillByType(MainCommon.RACE_LEARNING) : Groom_skill3.Ins.GetSkillArr(this.CardType);
    }

    /** The server doesn't answer a refusal, so the reasons are told here. */
    protected refusal(): string {
        const need = s_card_learn_skill.Ins.Query(this.skillId)?.rank_lev ?? 0,
            rank = VQCardInfoMgr.Ins.GetCardInfoById(this.cardUID)?.rank ?? 0,
            isLearned = GodMerMgr.Ins.HasLearnSkill(this.CardType, this.skillId);
        return isLearned || rank < need ? ui.text(isLearned ? TEXT.skillAlreadyLearned : TEXT.godLevelShortForSkill) : '';
    }

    protected onLearn(): void {
        if (!this.checkCost()) return;
        if (MsgVX4.LearnExtSkillReq(...raceSlot(this.attrType), this.skillId, this.cardUID).send()) this.SimpleClose();
    }
}
