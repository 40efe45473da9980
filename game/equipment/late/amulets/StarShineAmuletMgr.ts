import { Ins } from '#core';
import {
    CardInfo,
    getGMELEDesc,
    getGMPOSDesc,
    isCommonGmEle,
    isSuperGmEle,
    ITEM_ATTR,
    s_amulet_attr,
    s_card,
    STARSHINE_AMULET_SKILL4_LOCK_LEV,
    STARSHINE_AMULET_SKILL5_LOCK_LEV,
    FIRST_SUPER_ELEMENT,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQItemInfo,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** The last of a starshine amulet's four choices of element, which suits every super element. */
export const STARSHINE_SUPER_CHOICE = 4;

type Card = CardInfo | null | undefined;

/** The rules of starshine amulets: locked skill slots, and whom their attribute skills serve. */
export class StarShineAmuletMgr {
    static get Ins(): StarShineAmuletMgr {
        return Ins(StarShineAmuletMgr);
    }

    readonly ELEBEG = 1;

    private opensAt(slot: number): number {
        return slot === 4 ? STARSHINE_AMULET_SKILL4_LOCK_LEV : slot === 5 ? STARSHINE_AMULET_SKILL5_LOCK_LEV : 0;
    }

    isLockedSkill(star: number, slot: number): boolean {
        return star < this.opensAt(slot);
    }

    lockedSkillTip(star: number, slot: number): string {
        return this.isLockedSkill(star, slot) ? ui.text(TEXT.starshineSkillOpensAtStars, this.opensAt(slot)) : '';
    }

    /** 1 to 4. */
    getElementChoice(item: VQItemInfo): number {
        return item.GetAttr(ITEM_ATTR.amuletMark) - this.ELEBEG;
    }

    elementOfChoice(choice: number): number {
        return choice === STARSHINE_SUPER_CHOICE ? FIRST_SUPER_ELEMENT : choice;
    }

    getAmuletEle(item: VQItemInfo): number {
        return this.elementOfChoice(this.getElementChoice(item));
    }

    isGMELEsuit(item: VQItemInfo, card: Card): boolean {
        const own = this.getAmuletEle(item),
            cards = card && s_card.Ins.Query(card.TypeID)?.init_ele_type;
        return !!cards && (isSuperGmEle(own) ? isSuperGmEle(cards) : isCommonGmEle(own) && own === cards);
    }

    isGMPOSsuit(card: Card, skill: number): boolean {
        return !!card && s_amulet_attr.Ins.QueryBySkill(skill)?.gm_pos === s_card.Ins.getPositionById(card.TypeID);
    }

    /** Why an attribute skill doesn't work for a card; empty when it does. */
    lockAttrTips(cardUid: number, skill: number, itemUid: number): string {
        const item = VQComAttrMgr.Ins.QueryItem(itemUid);
        return item ? this.condition(VQCardInfoMgr.Ins.GetCardInfoById(cardUid), skill, item) : '';
    }

    /** The same, but empty without a card. */
    lockAttrTipsbyItem(card: Card, skill: number, item: VQItemInfo | null | undefined): string {
        return card && item ? this.condition(card, skill, item) : '';
    }

    private condition(card: Card, skill: number, item: VQItemInfo): string {
        const row = s_amulet_attr.Ins.QueryBySkill(skill);
        if (!row || (this.isGMELEsuit(item, card) && this.isGMPOSsuit(card, skill))) return '';
        return ui.text(TEXT.starshineSkillNeedsGod, getGMELEDesc(this.getAmuletEle(item)), getGMPOSDesc(row.gm_pos));
    }
}
