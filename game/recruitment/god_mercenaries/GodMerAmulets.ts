import {
    GM_ESKILL1_LEV_RANK,
    GM_ESKILL2_LEV_RANK,
    GodMerEquipment,
    VQCardInfoMgr,
    VQComAttrMgr,
    type CardInfo,
    type VQItemInfo,
} from '#game';

/** Amulet slots of a god mercenary. */
export const AMULETNUM = 2;

/** The amulets of god mercenaries; their slots count from 1. A part of `GodMerMgr`. */
export abstract class GodMerAmulets extends GodMerEquipment {
    /** The amulet whose type mark is being switched had the mark. */
    materialAmuletStatus = false;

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

    /** The uid of the amulet in a slot. @stub equipment */
    GetCardESItem(_cardId: number, _slot: number): number {
        return 0;
    }
    /** @stub equipment */
    GetESkillPos(_cardId: number, _skillId: number): number {
        return 0;
    }
    /** @stub equipment */
    GetAmuletStar(_item: VQItemInfo): number {
        return 0;
    }
    /** @stub equipment */
    IsHufuStarMax(_item: VQItemInfo): boolean {
        return false;
    }
    /** @stub equipment */
    GetEAmuletStarByPos(_cardId: number, _slot: number): number {
        return 0;
    }
    /** That amulet in that slot would repeat a skill. @stub equipment */
    HasSkill(_cardId: number, _amuletUid: number, _slot: number): boolean {
        return false;
    }
    /** The card's skill that one of the amulet's would replace. @stub equipment */
    HasSkillMaped(_cardId: number, _amuletUid: number): number {
        return 0;
    }
    /** @stub equipment */
    getAmuletArr(_sort = true, _firstUid = 0): VQItemInfo[] {
        return [];
    }
    /** @stub equipment */
    getAmuletArrNew(_sort = true, _itemUid = 0, _cardUid = 0): VQItemInfo[] {
        return [];
    }
    /** @stub equipment */
    AskHufuChange(_cardUid: number, _slot: number, _oldItemUid: number, _newItemUid: number, _done?: () => void): void {}
    /** @stub equipment */
    AskHufuDown(_cardUid: number, _slot: number, _itemUid: number, _done?: () => void): void {}
}
