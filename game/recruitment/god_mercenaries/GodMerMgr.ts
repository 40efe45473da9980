import { Ins } from '#core';
import {
    addAttrs,
    ANY_SUPER_ELEMENT,
    CARD_KIND,
    CardRankMgr,
    CARD_ATTR,
    GM_POS_SORT,
    GM_UP_COST_ITEM,
    GM_UP_COST_ITEM1,
    GM_UP_COST_ITEM2,
    GMPkFormationMgr,
    GOD_MER_SUB_LEV,
    GodMerSkills,
    GodMerEquipment,
    GodMerAmulets,
    GodMerJobSkills,
    GodMerLottery,
    delegate,
    growthAttrs,
    isCommonGmEle,
    litSubStars,
    MainCommon,
    s_card,
    s_card_soul_cost,
    s_card_soul_cost_new,
    s_gm_pos_buff_new,
    s_rank_cost,
    VQCardInfoMgr,
    type AttrObj,
    type CardInfo,
    type s_gm_pos_buff_new_item,
} from '#game';

/** The position buff in force for each element. */
export type GMBuffObj = Record<number, s_gm_pos_buff_new_item>;

const cardOf = (typeId: number) => VQCardInfoMgr.Ins.GetCardInfoByTypeId(typeId);

/** The god mercenaries: their stars, power and position buffs here, the rest in its parts. */
export class GodMerMgr {
    static get Ins(): GodMerMgr {
        return Ins(GodMerMgr);
    }

    /** What god mercenaries wear: six pieces of equipment and an artifact. */
    readonly equipment = new GodMerEquipment();
    readonly POS_ARR = this.equipment.POS_ARR;
    readonly SetEqpInfo = delegate(this.equipment, 'SetEqpInfo');
    readonly UpdEqpInfo = delegate(this.equipment, 'UpdEqpInfo');
    readonly setExAttrs = delegate(this.equipment, 'setExAttrs');
    readonly GetPosInfo = delegate(this.equipment, 'GetPosInfo');
    readonly IsEquiped = delegate(this.equipment, 'IsEquiped');
    readonly IsEquipedByCard = delegate(this.equipment, 'IsEquipedByCard');
    readonly GetEquipCardType = delegate(this.equipment, 'GetEquipCardType');
    readonly GetEnhanceLev = delegate(this.equipment, 'GetEnhanceLev');
    readonly GetExAttr = delegate(this.equipment, 'GetExAttr');
    readonly GetEquipBp = delegate(this.equipment, 'GetEquipBp');
    readonly GetEquipObj = delegate(this.equipment, 'GetEquipObj');
    readonly CanUp = delegate(this.equipment, 'CanUp');
    readonly CanOn = delegate(this.equipment, 'CanOn');
    readonly CanOnByPos = delegate(this.equipment, 'CanOnByPos');
    readonly getUpgrades = delegate(this.equipment, 'getUpgrades');
    readonly CalSuit = delegate(this.equipment, 'CalSuit');
    readonly IsSuitActiveByCard = delegate(this.equipment, 'IsSuitActiveByCard');
    readonly GetSoulLev = delegate(this.equipment, 'GetSoulLev');
    readonly GetSoulCost = delegate(this.equipment, 'GetSoulCost');
    readonly IsSoulEquipMax = delegate(this.equipment, 'IsSoulEquipMax');
    readonly getArtifactsFor = delegate(this.equipment, 'getArtifactsFor');

    /** The amulets of god mercenaries; their slots count from 1. */
    readonly amulets = new GodMerAmulets();
    readonly IsESkillLock = delegate(this.amulets, 'IsESkillLock');
    readonly IsAmuletSkill = delegate(this.amulets, 'IsAmuletSkill');
    readonly getAmuletByItemId = delegate(this.amulets, 'getAmuletByItemId');
    readonly getGMMaxHFSkillNum = delegate(this.amulets, 'getGMMaxHFSkillNum');
    readonly GetCardESItem = delegate(this.amulets, 'GetCardESItem');
    readonly getAmuletAt = delegate(this.amulets, 'getAmuletAt');
    readonly getOtherAmulet = delegate(this.amulets, 'getOtherAmulet');
    readonly GetESkillPos = delegate(this.amulets, 'GetESkillPos');
    readonly GetAmuletStar = delegate(this.amulets, 'GetAmuletStar');
    readonly IsHufuStarMax = delegate(this.amulets, 'IsHufuStarMax');
    readonly GetEAmuletStarByPos = delegate(this.amulets, 'GetEAmuletStarByPos');
    readonly HasSkill = delegate(this.amulets, 'HasSkill');
    readonly HasSkillMaped = delegate(this.amulets, 'HasSkillMaped');
    readonly getAmuletArr = delegate(this.amulets, 'getAmuletArr');
    readonly getAmuletArrNew = delegate(this.amulets, 'getAmuletArrNew');
    readonly AskHufuChange = delegate(this.amulets, 'AskHufuChange');
    readonly AskHufuDown = delegate(this.amulets, 'AskHufuDown');
    readonly onAmuletMoved = delegate(this.amulets, 'onAmuletMoved');

    /** The hero's job skills. */
    readonly jobSkills = new GodMerJobSkills();
    readonly setJobSkills = delegate(this.jobSkills, 'setJobSkills');
    readonly GetJobSkillQua = delegate(this.jobSkills, 'GetJobSkillQua');
    readonly GetAllJobSkillId = delegate(this.jobSkills, 'GetAllJobSkillId');
    readonly GetJobSkillPos = delegate(this.jobSkills, 'GetJobSkillPos');
    readonly GetJobSkillId = delegate(this.jobSkills, 'GetJobSkillId');

    /** The recruit lotteries, the altar and the discount. */
    readonly lottery = new GodMerLottery();
    readonly UpdLottery = delegate(this.lottery, 'UpdLottery');
    readonly GetLotteryItem = delegate(this.lottery, 'GetLotteryItem');
    readonly GetLotteryConut = delegate(this.lottery, 'GetLotteryConut');
    readonly updCostItemByOrder = delegate(this.lottery, 'updCostItemByOrder');
    readonly recruit = delegate(this.lottery, 'recruit');
    readonly SetLotteryOrder = delegate(this.lottery, 'SetLotteryOrder');
    readonly GetLotteryOrder = delegate(this.lottery, 'GetLotteryOrder');
    readonly SetLotteryNum = delegate(this.lottery, 'SetLotteryNum');
    readonly GetLotteryNum = delegate(this.lottery, 'GetLotteryNum');
    readonly GetLotteryOrderCost = delegate(this.lottery, 'GetLotteryOrderCost');
    readonly GetLotteryOrderCostNum = delegate(this.lottery, 'GetLotteryOrderCostNum');
    readonly setExtraPoints = delegate(this.lottery, 'setExtraPoints');
    readonly GetProExtraLotteryConut = delegate(this.lottery, 'GetProExtraLotteryConut');
    readonly GetAllExtraLotteryConut = delegate(this.lottery, 'GetAllExtraLotteryConut');
    readonly setCallInfo = delegate(this.lottery, 'setCallInfo');
    readonly GetCallInfo = delegate(this.lottery, 'GetCallInfo');
    readonly setCallTimes = delegate(this.lottery, 'setCallTimes');
    readonly HasDiscount = delegate(this.lottery, 'HasDiscount');
    readonly GetDiscountLeft = delegate(this.lottery, 'GetDiscountLeft');
    readonly GetLoginDay = delegate(this.lottery, 'GetLoginDay');

    /** The skills of god mercenaries and the boxes that hold them. */
    readonly skills = new GodMerSkills();
    readonly HasLearnSkill = delegate(this.skills, 'HasLearnSkill');
    readonly getSkillNum = delegate(this.skills, 'getSkillNum');
    readonly GetSkillAt = delegate(this.skills, 'GetSkillAt');
    readonly getSkill3 = delegate(this.skills, 'getSkill3');
    readonly GetSkillAttr2 = delegate(this.skills, 'GetSkillAttr2');
    readonly GetEmptyBox = delegate(this.skills, 'GetEmptyBox');
    readonly GetBoxUsedNum = delegate(this.skills, 'GetBoxUsedNum');
    readonly IsBoxMax = delegate(this.skills, 'IsBoxMax');

    /** The amulet whose type mark is being switched had the mark. */
    materialAmuletStatus = false;
    /** The field positions of god mercenaries in the order of their places. */
    readonly GMPosArr: readonly number[] = GM_POS_SORT;

    /** Order of groups by size. */
    exchangeByNum(a: { count: number }, b: { count: number }): number {
        return b.count - a.count;
    }

    /** Which of two elements stands before the other where they are equal in number. */
    eleCompare(a: number, b: number): number {
        if ((a === 1 && b === 2) || (a === 2 && b === 1)) return 1;
        return a === 1 || (a !== 2 && b === 1) ? 3 : 2;
    }

    IsCardActive(typeId: number): boolean {
        return VQCardInfoMgr.Ins.isActivated(typeId);
    }

    IsInBattle(typeId: number): boolean {
        return VQCardInfoMgr.Ins.GetBattlePosIndex(VQCardInfoMgr.Ins.TransTypeId2Uid(typeId)) !== 0;
    }

    // Stars

    /** Every ten sub-stars allow one star, and again after a rebirth. */
    CanStarUp(typeId: number, checkCost = false, showTip = false): boolean {
        const card = cardOf(typeId);
        if (!card) return false;
        if (checkCost) {
            const cost = s_card_soul_cost.Ins.Query(card.mainType, card.soulLevel, s_card.Ins.QuerySubType(typeId));
            if (!cost || !MainCommon.CheckItemNumWithTip(s_card.Ins.QueryActiveItem(typeId), cost.card_chip, showTip)) return false;
        }
        return litSubStars(card) === GOD_MER_SUB_LEV;
    }

    IsStarMax(typeId: number): boolean {
        const card = cardOf(typeId);
        return !!card && card.soulLevel >= this.getGMRankStarMax(typeId);
    }

    /** The highest star of a card. */
    getGMRankStarMax(typeId: number): number {
        return s_card_soul_cost_new.Ins.GetMaxSoul(typeId);
    }

    GetSubStarLev(typeId: number): number {
        const card = cardOf(typeId);
        return card ? litSubStars(card) : 0;
    }

    /** The player's level allows the next rank, and he holds an experience item or the money for it. */
    CanExpUp(typeId: number): boolean {
        const card = cardOf(typeId),
            row = card && s_rank_cost.Ins.Query(card.mainType, card.rank);
        if (!row || !MainCommon.CheckOpen(row.lev_req)) return false;
        return (
            MainCommon.CheckItemNumEx(GM_UP_COST_ITEM1, 1) ||
            MainCommon.CheckItemNumEx(GM_UP_COST_ITEM2, 1) ||
            MainCommon.CheckItemNumEx(GM_UP_COST_ITEM, CardRankMgr.Ins.QueryNeedCostItemForRankGM(typeId))
        );
    }

    // Power

    GetCardAttr(typeId: number): AttrObj {
        const card = cardOf(typeId);
        return card ? addAttrs(growthAttrs(card), this.equipment.getWornAttr(card.ID)) : {};
    }

    /** The server's number, which counts more than the client knows of. */
    GetCardBp(typeId: number): number {
        return cardOf(typeId)?.GetAttr(CARD_ATTR.power) ?? 0;
    }

    GetTotalCardBp(): number {
        return VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.godMercenary).reduce((sum, card) => sum + this.GetCardBp(card.TypeID), 0);
    }

    // Position buffs

    /** The buffs of a formation for fights with others; undefined while that isn't known. */
    getBuffObj(formType: number, positions: readonly number[] = GM_POS_SORT): GMBuffObj | undefined {
        const formation = GMPkFormationMgr.Ins.getGloryData(formType);
        return formation
            ? this.getBuffObjByTypeId(positions.map(pos => VQCardInfoMgr.Ins.TransUid2TypeId(formation.GetCardByPos(pos))))
            : undefined;
    }

    getBuffObjByCardInfo(cards: readonly (CardInfo | null | undefined)[]): GMBuffObj {
        return this.getBuffObjByTypeId(cards.map(card => card?.TypeID ?? 0));
    }

    getBuffObjByTypeId(typeIds: readonly number[]): GMBuffObj {
        const counts = new Map<number, number>(),
            buffs: GMBuffObj = {};
        for (const typeId of typeIds) {
            if (s_card.Ins.getHeroType(typeId) !== CARD_KIND.godMercenary) continue;
            const own = s_card.Ins.QueryEleType(typeId),
                element = isCommonGmEle(own) ? own : ANY_SUPER_ELEMENT;
            counts.set(element, (counts.get(element) ?? 0) + 1);
        }
        for (const [element, count] of counts) {
            const buff = s_gm_pos_buff_new.Ins.getItemByNum(element, count);
            if (buff) buffs[element] = buff;
        }
        return buffs;
    }

    isActiveBuff(formType: number, positions: readonly number[] = GM_POS_SORT): boolean {
        return Object.keys(this.getBuffObj(formType, positions) ?? {}).length > 0;
    }
}
