import { Observer } from '#core';
import {
    AMULET_SLOTS,
    AMULETNUM,
    amuletQuality,
    amuletSkills,
    CardInfo,
    EVT_AMULET_TAKEN_OFF,
    EVT_AMULET_WORN,
    EVT_AMULETS,
    GM_ESKILL1_LEV_RANK,
    GM_ESKILL2_LEV_RANK,
    Groom_hufu_skill,
    hasAmuletSkills,
    hasSkillKind,
    highestFirst,
    ITEM,
    ITEM_ATTR,
    MsgVX,
    s_amulet_compose,
    s_skill_map,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQItemInfo,
} from '#game';

const otherSlot = (slot: number) => (slot === 1 ? 2 : 1);

/** The amulets of god mercenaries; their slots count from 1. */
export class GodMerAmulets {
    private afterWearing?: () => void;

    IsESkillLock(card: CardInfo | null | undefined, slot: number): boolean {
        return (card?.rank ?? 0) < (slot === 1 ? GM_ESKILL1_LEV_RANK : GM_ESKILL2_LEV_RANK);
    }

    IsAmuletSkill(cardId: number, skillId: number): boolean {
        return VQCardInfoMgr.Ins.GetCardInfoById(cardId)?.IsAmuletSkill(skillId) ?? false;
    }

    getAmuletByItemId(uid: number): VQItemInfo | null {
        return VQComAttrMgr.Ins.QueryItem(uid);
    }

    getGMMaxHFSkillNum(_typeId: number): number {
        return AMULETNUM;
    }

    /** The uid of the amulet in a slot; 0 for none. */
    GetCardESItem(cardId: number, slot: number): number {
        const isThere = (it: VQItemInfo) => it.GetAttr(ITEM_ATTR.wearer) === cardId && it.GetAttr(ITEM_ATTR.amuletSlot) === slot;
        return (cardId && VQComAttrMgr.Ins.GetAmuletArrFiter(isThere)[0]?.ID) || 0;
    }

    getAmuletAt(cardId: number, slot: number): VQItemInfo | null {
        return this.getAmuletByItemId(this.GetCardESItem(cardId, slot));
    }

    /** The amulet in the other slot of the card that wears this one. */
    getOtherAmulet(amulet: VQItemInfo): VQItemInfo | null {
        return this.getAmuletAt(amulet.GetAttr(ITEM_ATTR.wearer), otherSlot(amulet.GetAttr(ITEM_ATTR.amuletSlot)));
    }

    /** The slot whose amulet has a skill; 0 for none. */
    GetESkillPos(cardId: number, skillId: number): number {
        return (skillId && AMULET_SLOTS.find(slot => amuletSkills(this.getAmuletAt(cardId, slot)).includes(skillId))) || 0;
    }

    GetAmuletStar(item: VQItemInfo | null | undefined): number {
        return item?.GetAttr(ITEM_ATTR.amuletStar) ?? 0;
    }

    IsHufuStarMax(item: VQItemInfo): boolean {
        return !s_amulet_compose.Ins.QueryEx(item.TypeID, this.GetAmuletStar(item));
    }

    GetEAmuletStarByPos(cardId: number, slot: number): number {
        return this.GetAmuletStar(this.getAmuletAt(cardId, slot));
    }

    /** Whether an amulet would repeat a skill of the card's other slot. */
    HasSkill(cardId: number, amuletUid: number, slot: number): boolean {
        const others = amuletSkills(this.getAmuletAt(cardId, otherSlot(slot)));
        return amuletSkills(this.getAmuletByItemId(amuletUid)).some(skill => hasSkillKind(others, skill));
    }

    /** The card's skill that one of the amulet's would replace; 0 for none. */
    HasSkillMaped(cardId: number, amuletUid: number): number {
        const type = VQCardInfoMgr.Ins.GetCardInfoById(cardId)?.TypeID ?? 0;
        return (
            amuletSkills(this.getAmuletByItemId(amuletUid))
                .map(skill => skill && s_skill_map.Ins.hasSkillMap(type, skill))
                .find(Boolean) ?? 0
        );
    }

    /** The amulets that have skills. */
    getAmuletArr(sort = true, firstUid = 0): VQItemInfo[] {
        const amulets = VQComAttrMgr.Ins.GetAmuletArrFiter(hasAmuletSkills);
        return sort ? amulets.sort(highestFirst(it => [+(it.ID === firstUid), amuletQuality(it)])) : amulets;
    }

    /** What a card's slot offers: its own amulet `itemUid`, the unworn ones, and last those without skills. */
    getAmuletArrNew(sort = true, itemUid = 0, cardUid = 0): VQItemInfo[] {
        const type = VQCardInfoMgr.Ins.GetCardInfoById(cardUid)?.TypeID ?? 0,
            offered = VQComAttrMgr.Ins.GetAmuletArrFiter(
                it => !it.GetAttr(ITEM_ATTR.wearer) || (it.GetAttr(ITEM_ATTR.wearer) === cardUid && it.ID === itemUid),
            ),
            skilled = offered.filter(hasAmuletSkills),
            recommended = (it: VQItemInfo) => amuletSkills(it).filter(skill => Groom_hufu_skill.Ins.isRecommendSkill(skill, type)).length;
        if (sort) skilled.sort(highestFirst(it => [+(it.ID === itemUid), amuletQuality(it), this.GetAmuletStar(it), recommended(it)]));
        return [...skilled, ...offered.filter(it => it.TypeID === ITEM.amulet && !hasAmuletSkills(it))];
    }

    AskHufuChange(cardUid: number, slot: number, oldItemUid: number, newItemUid: number, done?: () => void): void {
        this.afterWearing = done;
        MsgVX.AmuletWearReq(cardUid, slot, oldItemUid, newItemUid).send();
    }

    AskHufuDown(cardUid: number, slot: number, itemUid: number, done?: () => void): void {
        this.afterWearing = done;
        MsgVX.AmuletTakeOffReq(cardUid, slot, itemUid).send();
    }

    /** The server has answered either request. */
    onAmuletMoved(event: typeof EVT_AMULET_WORN | typeof EVT_AMULET_TAKEN_OFF): void {
        Observer.dispatchEvent(event);
        Observer.dispatchEvent(EVT_AMULETS);
        this.afterWearing?.();
        this.afterWearing = undefined;
    }
}
