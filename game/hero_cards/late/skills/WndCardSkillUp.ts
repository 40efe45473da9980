import { Ins, UIMgr } from '#core';
import { CARD_ATTR, CARD_KIND, comprehensionCost, DEPTH, GodMerMgr, MsgCard3, WND, type CardInfo } from '#game';
import { WndSkillRaiseBase } from '#late';

/** Raises a god mercenary's talent or a pet's skill. */
export class WndCardSkillUp extends WndSkillRaiseBase {
    static get Ins(): WndCardSkillUp {
        return Ins(WndCardSkillUp);
    }
    static wnd = { id: WND.cardSkillUpgrade, skin: 'SkillTipSkin', zVal: DEPTH.cardDetail, need_black: true };

    /** @param ofPet the skill is one of the slots 1 to 12, not a talent */
    openFor(skillId: number, cardUid: number, cardType: number, ofPet = false): void {
        this.skillID = skillId;
        this.cardUid = cardUid;
        const slot = ofPet && this.card?.GetSkillPos(skillId);
        this.cardAttr = slot ? CARD_ATTR.mainSkill + slot : GodMerMgr.Ins.GetSkillAttr2(cardType, skillId);
        UIMgr.Ins.OpenWindow(WND.cardSkillUpgrade);
    }

    protected override get cost() {
        const { card } = this,
            cost = super.cost;
        return cost && card?.mainType === CARD_KIND.mercenary ? comprehensionCost(card) : cost;
    }

    protected sendRaise(card: CardInfo): void {
        MsgCard3.BuyCardSkillLevReq(card.mainType, this.cardAttr, this.skillID, card.ID).send();
    }
}
