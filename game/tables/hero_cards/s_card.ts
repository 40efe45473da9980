import { Ins } from '#core';
import {
    attrPairs,
    BtlPosMgr,
    CARD_ATTR,
    CARD_IN_BATTLE,
    CARD_INIT_SKILL_NUM,
    CARD_KIND,
    CardRankMgr,
    CardInfo,
    DATA_SET,
    GetBattleStatePri,
    GetPetPriority,
    GetStarUpByQua,
    GodMerMgr,
    GROWTH_SYSTEMS,
    ITEM,
    MainCommon,
    MARRIAGE_OPN_LEV,
    MerFetterMgr,
    ownAttr,
    PER_VARIATE_MONEY,
    PER_VARIATE_STONE_NUM,
    PET_OPN_LEV,
    PET_VARIANCE_OPN_LEV,
    REBORN_RANK_LEV,
    s_battle_power,
    s_card_base,
    s_card_soul_cost,
    s_card_variance,
    s_item_type,
    s_mer_fate,
    s_new_fashion,
    s_rank_cost,
    s_rank_cost_attr,
    s_skill,
    s_sys_open_limit,
    s_train_card_attr,
    sumAttrs,
    SYSTEM,
    TITLE_OPEN_LEV,
    TrainCardDrugMgr,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQComStr,
    VQConstVal,
    VQUserCardInfoMgr,
    type AttrObj,
    type ByNum,
    type Row,
    type s_card_item,
    type s_mer_fate_item,
    type s_rank_cost_attr_item,
    GO_TYPE,
} from '#game';
import { TEXT } from '#texts';

/** Attributes of a card. */
const TALENT = 200;

/** Systems that open the card main types. */
const SYSTEMS: ByNum<number> = { ...GROWTH_SYSTEMS, [CARD_KIND.dress]: SYSTEM.wardrobe, [CARD_KIND.kind14]: 29 };

/** Texts of the main types: this id + main type. */
const TYPE_NAMES = TEXT.kindHero - CARD_KIND.hero,
    REBORN_RANK = TEXT.rebornToRank;

/** A card in a list, owned or not. */
export interface CardRef {
    idCard: number;
    typeId: number;
    isValid(): boolean;
    getCard(): CardInfo | null;
}

/** A rank attribute as a card of some soul level has it. */
export function calcAttr(value: number, extraPer: number): number {
    return Math.floor(value * (1 + extraPer / 10000));
}

/** All card types: heroes, mercenaries, and the looks and rings that the game treats as cards. */
export class s_card extends s_card_base {
    static get Ins(): s_card {
        return Ins(s_card);
    }

    readonly merRankAttrNum = 7;
    readonly merFetterAttrNum = 5;
    readonly merFetterAttrObj: AttrObj = { 1: 0, 11: 0, 12: 0 };

    // What opens a main type

    GetActivateLev(mainType: number): number {
        if (mainType === CARD_KIND.mercenary) return PET_OPN_LEV;
        if (mainType === CARD_KIND.title) return TITLE_OPEN_LEV;
        if (mainType === CARD_KIND.ring) return MARRIAGE_OPN_LEV;
        return mainType in SYSTEMS ? s_sys_open_limit.Ins.getLev(SYSTEMS[mainType]) : 0;
    }

    GetActivateDay(mainType: number): number {
        if (mainType === CARD_KIND.mercenary || mainType === CARD_KIND.title || mainType === CARD_KIND.ring) return 1;
        return mainType in SYSTEMS ? s_sys_open_limit.Ins.getDay(SYSTEMS[mainType]) : 0;
    }

    isOpen(mainType: number, showTip = false): boolean {
        return MainCommon.CheckOpen(this.GetActivateLev(mainType), this.GetActivateDay(mainType), showTip);
    }

    /** The player holds what activates the card, and doesn't have it yet. */
    bCanAct(typeId: number): boolean {
        const card = this.Query(typeId);
        return !!card && this.isOpen(card.mainType) && isActivatable(card);
    }

    canUseActCard(itemType: number): boolean {
        return this.bCanAct(this.GetAcivateCard(itemType));
    }

    // Orders of lists

    /** Looks: to activate, worn, active, by quality, the newest first. */
    sortActiveFirst(rowA: Row | null | undefined, rowB: Row | null | undefined): number {
        if (!rowA || !rowB) return +!rowA - +!rowB;
        const a = s_card.Ins.Query(rowA[0]),
            b = s_card.Ins.Query(rowB[0]);
        if (!a || !b) return 0;
        return (
            first(a, b, isActivatable) ||
            first(a, b, isWorn) ||
            first(a, b, isActive) ||
            b.quality - a.quality ||
            first(a, b, it => !!s_new_fashion.Ins.Query(it.id)) ||
            first(a, b, it => it.go_type === GO_TYPE.fashionShop) ||
            a.id - b.id
        );
    }

    /** Head rings: to activate, worn, active, the others; then by quality. */
    SortRing(rowA: Row | null | undefined, rowB: Row | null | undefined): number {
        const a = rowA && s_card.Ins.Query(rowA[0]),
            b = rowB && s_card.Ins.Query(rowB[0]);
        if (!a || !b) return 0;
        const state = (it: s_card_item) => {
            if (isActive(it)) return VQCardInfoMgr.Ins.HeadRingTypeId === it.id ? 2 : 3;
            return MainCommon.CheckItemNumEx(it.activate_item, 1) && s_item_type.Ins.IsValid(it.activate_item) ? 1 : 4;
        };
        return state(a) - state(b) || b.quality - a.quality || a.id - b.id;
    }

    /** God mercenaries: to activate, in battle, owned, the others; then by quality and rank. */
    SortGmCard(rowA: Row | number | null | undefined, rowB: Row | number | null | undefined): number {
        const a = rowA && s_card.Ins.Query(typeof rowA === 'number' ? rowA : rowA[0]),
            b = rowB && s_card.Ins.Query(typeof rowB === 'number' ? rowB : rowB[0]);
        if (!a || !b) return 0;
        const cardA = VQCardInfoMgr.Ins.GetCardInfoByTypeId(a.id),
            cardB = VQCardInfoMgr.Ins.GetCardInfoByTypeId(b.id);
        const state = (it: s_card_item, card: CardInfo | null) => {
            if (!card) return MainCommon.CheckItemNumEx(it.activate_item, 1) ? 3 : 0;
            return VQCardInfoMgr.Ins.GetBattlePosIndex(card.ID) ? 2 : 1;
        };
        return (
            state(b, cardB) - state(a, cardA) ||
            b.quality - a.quality ||
            (cardB?.GetAttr(CARD_ATTR.rank, 0) ?? 0) - (cardA?.GetAttr(CARD_ATTR.rank, 0) ?? 0) ||
            a.id - b.id
        );
    }

    /** Cards to choose from: those that can be activated, those in battle, owned, the others. Owned cards rise, the others fall. */
    sortByActState(refA: CardRef | null | undefined, refB: CardRef | null | undefined, direction = 1): number {
        const a = refA && s_card.Ins.Query(refA.typeId),
            b = refB && s_card.Ins.Query(refB.typeId),
            cardA = refA?.getCard(),
            cardB = refB?.getCard();
        if (!a || !b || !cardA || !cardB) return 0;
        const ownA = refA!.isValid(),
            ownB = refB!.isValid();
        const items = (it: s_card_item, own: boolean) =>
            !own && isActivatable(it) ? VQComAttrMgr.Ins.QueryAmount(it.activate_item, 0, DATA_SET.items) : 0;
        const battle = (card: CardInfo) => {
            const state = BtlPosMgr.Ins.getBtlState(card);
            return GetBattleStatePri(state === CARD_IN_BATTLE ? 999 : state);
        };
        const pets = a.mainType === CARD_KIND.mercenary;
        const order = items(b, ownB) - items(a, ownA) || (pets && battle(cardB) - battle(cardA)) || +ownB - +ownA;
        if (order) return order;
        const rising =
            (pets && GetPetPriority(a.id) - GetPetPriority(b.id)) ||
            a.quality - b.quality ||
            a.pet_battle_lev_req - b.pet_battle_lev_req ||
            a.id - b.id;
        return rising * (ownA ? direction : -direction);
    }

    // Battle power and attributes

    GetBattlePower(card: CardInfo | null | undefined): number {
        if (!card) return 0;
        if (card.mainType === CARD_KIND.godMercenary) return GodMerMgr.Ins.GetCardBp(card.TypeID);
        const user = VQUserCardInfoMgr.Ins,
            init = user.GetCardInit(card.mainType);
        const own =
            this.GetSkillPower(card) +
            this.GetRankAttrPower(card) +
            this.GetVariatedPower(card) +
            this.GetRaceTalentPower(card) +
            this.GetTrainActivatePower(card) +
            this.GetTrainDrugPower(card);
        if (!init || init !== card.ID) return own;
        return own + (user.GetSoulBeadPower(card.mainType) ?? 0) + s_battle_power.Ins.GetObjAttrPower(user.GetEquipAttr(card.mainType));
    }

    GetSkillPower(card: CardInfo): number {
        return this.skillPower(card, CARD_ATTR.mainSkill, CARD_ATTR.mainSkill + 12);
    }

    GetRankAttrPower(card: CardInfo): number {
        return s_battle_power.Ins.GetObjAttrPower(this.GetMerRankAttrObj(card));
    }

    GetRaceTalentPower(card: CardInfo): number {
        return this.skillPower(card, TALENT + 1, TALENT + 12);
    }

    GetTrainActivatePower(card: CardInfo): number {
        return card.ID ? s_train_card_attr.Ins.getTotalActivatePower(card.ID) : 0;
    }

    GetTrainDrugPower(card: CardInfo): number {
        const drugs = card.ID ? TrainCardDrugMgr.Ins.getTrainCardInfoEx(1, card.ID)?.curNum : 0;
        return drugs ? s_train_card_attr.Ins.getTotalDrugPower(card.mainType, card.GetAttr(CARD_ATTR.rank, 0), drugs) : 0;
    }

    /** Power that a card's own page shows: what the server counts, with the percentage of the soul bead. */
    GetTwPower(card: CardInfo | null | undefined): number {
        return card?.GetAttr(CARD_ATTR.power, 0) || this.GetBattlePower(card);
    }

    /** Power of a card type at rank 1 and soul level 1. */
    GetBaseBattlePower(card: s_card_item): number {
        const { id, mainType, subType } = card,
            row = s_rank_cost_attr.Ins.Query(mainType, id, 1);
        if (!row) return 0;
        const attrs = this.rankAttrs(row, this.extraPer(mainType, 1, subType));
        const extra = [
            [row.add_attr_type, row.add_attr_val],
            [row.add_attr_type1, row.add_attr_val1],
            [row.add_attr_type2, row.add_attr_val2],
        ];
        for (const [type, value] of extra) if (type && value) s_battle_power.Ins.AddAttrToObj(attrs, type, value);
        return s_battle_power.Ins.GetObjAttrPower(attrs);
    }

    /** Power that a look adds. */
    CardSkinBp(typeId: number): number {
        const card = this.Query(typeId);
        return card ? this.GetBaseBattlePower(card) : 0;
    }

    /** Attributes of a card's rank; the extras preview a later one. */
    GetMerRankAttrObj(card: CardInfo | null | undefined, extraRank = 0, extraProgress = 0, extraSoul = 0): AttrObj {
        const type = card && this.Query(card.TypeID);
        if (!type) return {};
        const { mainType, id, subType, init_rank, init_soul } = type;
        const row = s_rank_cost_attr.Ins.Query(mainType, id, card.GetAttr(CARD_ATTR.rank, init_rank) + extraRank);
        if (!row) return {};
        const attrs = this.rankAttrs(row, this.extraPer(mainType, card.GetAttr(CARD_ATTR.soulLevel, init_soul) + extraSoul, subType));
        const steps = row.add_attr_val * (card.GetAttr(CARD_ATTR.rankSteps, 0) + extraProgress);
        if (row.add_attr_type && steps) s_battle_power.Ins.AddAttrToObj(attrs, row.add_attr_type, steps);
        return attrs;
    }

    GetVariatedAttrObj(card: CardInfo | null | undefined): AttrObj {
        return (card && s_card_variance.Ins.Query(card.TypeID, card.GetAttr(CARD_ATTR.variations, 0))?.GetAttrObj()) || {};
    }

    GetVariatedPower(card: CardInfo | null | undefined): number {
        return (card && s_card_variance.Ins.Query(card.TypeID, card.GetAttr(CARD_ATTR.variations, 0))?.GetPower()) || 0;
    }

    /** Race talents are skills: they add battle power, but no attributes. */
    GetRaceTalentAttrObj(_card: CardInfo | null | undefined): AttrObj {
        return {};
    }

    /** The player's fetters of a main type, each at its level. */
    GetMerFetterArr(mainType: number): s_mer_fate_item[] {
        return MerFetterMgr.Ins.getCardRelativeInfoArr().flatMap(
            it => s_mer_fate.Ins.GetMerFateRlativeDic(mainType, it.rlativeId, it.lev) ?? [],
        );
    }

    GetMerFetterAttrObj(fetters: readonly s_mer_fate_item[]): AttrObj {
        return sumAttrs(
            fetters.flatMap(it => attrPairs(it, 'attr1', this.merFetterAttrNum)),
            { ...this.merFetterAttrObj },
        );
    }

    // What a card can do now

    /** True without a card, and for the template of a card type. */
    isMerEmpty(card: CardInfo | null | undefined): boolean {
        return !card?.ID;
    }

    IsCanBreakUp(card: CardInfo | null | undefined): boolean {
        const type = card && !this.isMerEmpty(card) && this.Query(card.TypeID);
        if (!card || !type) return false;
        const { mainType, id, subType, quality } = type,
            soul = card.GetAttr(CARD_ATTR.soulLevel, 0);
        if (
            soul >=
            (mainType === CARD_KIND.godMercenary ? GodMerMgr.Ins.getGMRankStarMax(id) : s_card_soul_cost.Ins.GetMaxSoulLev(mainType))
        )
            return false;
        const cost = s_card_soul_cost.Ins.Query(mainType, soul, subType);
        if (!cost) return false;
        if (mainType === CARD_KIND.mercenary) {
            const rank = card.GetAttr(CARD_ATTR.rank, 0),
                step = s_rank_cost.Ins.Query(mainType, rank),
                stars = GetStarUpByQua(mainType, quality);
            if (
                rank < cost.rank ||
                !step ||
                step.soul_lev_req <= soul ||
                !stars ||
                rank >= s_rank_cost.Ins.getMaxRankBySoul(mainType, stars)
            )
                return false;
        } else if (card.Lev < cost.lev) return false;
        const piece = this.GetBreakCostType(id);
        return !!piece && VQComAttrMgr.Ins.QueryAmount(piece, 0, DATA_SET.items) >= cost.card_chip && ownAttr(ITEM.money) >= cost.money;
    }

    /** Each type of pet fights from a level of the team on. */
    isFightingAge(type: number): boolean {
        return MainCommon.CheckTeamLev(this.Query(type)?.pet_battle_lev_req ?? 0);
    }

    /** The next step of the card's rank is open, and free or can be paid. */
    IsCanRankUp(card: CardInfo | null | undefined): boolean {
        return !!card && !this.isMerEmpty(card) && CardRankMgr.Ins.canLev(card.ID);
    }

    /** Steps left in the card's rank, or clicks when one makes several steps. */
    GetNextRankNum(card: CardInfo | null | undefined, inClicks = true): number {
        const rank: number = card?.GetAttr(CARD_ATTR.rank, 0) ?? 0;
        if (!card || rank >= s_rank_cost.Ins.GetMaxRank(card.mainType)) return 0;
        const row = s_rank_cost.Ins.Query(card.mainType, rank);
        if (!row?.rank_exp || !row.exp) return 0;
        const left = Math.max(row.rank_exp / row.exp - card.GetAttr(CARD_ATTR.rankSteps, 0), 0);
        return inClicks ? Math.ceil(left / VQCardInfoMgr.Ins.getRankTimesChgVal()) : left;
    }

    IsVariated(card: CardInfo | null | undefined): boolean {
        return !!card && card.GetAttr(CARD_ATTR.variations, 0) >= s_card_variance.Ins.GetMaxNum(card.TypeID);
    }

    IsCanVariated(card: CardInfo | null | undefined): boolean {
        return (
            !!card &&
            MainCommon.CheckOpen(PET_VARIANCE_OPN_LEV) &&
            !this.IsVariated(card) &&
            !!s_card_variance.Ins.Query(card.TypeID, 1) &&
            ownAttr(ITEM.money) >= PER_VARIATE_MONEY &&
            VQComAttrMgr.Ins.QueryAmount(ITEM.varianceStone, 0, DATA_SET.items) >= PER_VARIATE_STONE_NUM
        );
    }

    /** A new card of a type that belongs to nobody. */
    GetCardInfo(typeId: number): CardInfo | null {
        const row = this.Query(typeId);
        if (!row) return null;
        const { id, mainType, init_rank, init_soul, default_skill } = row,
            card = new CardInfo(0, id, mainType),
            skills: Record<number, number> = {};
        card.SetAttr(CARD_ATTR.rank, init_rank);
        card.SetAttr(CARD_ATTR.soulLevel, init_soul);
        card.SetAttr(CARD_ATTR.mainSkill, default_skill);
        for (let i = 1; i <= CARD_INIT_SKILL_NUM; i++) card.SetAttr(CARD_ATTR.mainSkill + i, (skills[i] = row.GetSkill(i)));
        card.SetAttr(CARD_ATTR.skillMap, skills);
        if (mainType === CARD_KIND.mercenary) {
            for (let i = 1; i <= VQCardInfoMgr.Ins.GetCardTalentNum(); i++)
                if (row.getTalent(i)) card.SetAttr(TALENT + i, row.getTalent(i));
        }
        return card;
    }

    /** The skill that the hero has learned in the place of the given one. */
    GetRoleSimSkillID(skillId: number): number {
        const pos = this.GetRoleSkillPos(skillId),
            hero = VQCardInfoMgr.Ins.GetDicByCType(1)[0];
        return (pos && hero?.GetAttr(CARD_ATTR.mainSkill + pos - 1, 0)) || skillId;
    }

    // Texts

    GetDefName(card: CardInfo | null | undefined, _withType = false, _plain = false): string {
        return card ? card.GetAttr(CARD_ATTR.name, '') || this.QueryName(card.TypeID) : '';
    }

    GetDefNameBySkill(card: CardInfo | null | undefined): string {
        return this.GetDefName(card);
    }

    /** Name of a main type; a separator goes between its characters. */
    GetTypeDesc(mainType: number, separator = ''): string {
        const name = this.getHeroTypeName(mainType);
        return separator ? [...name].join(separator) : name;
    }

    GetTypePagDesc(mainType: number, separator = ''): string {
        return this.GetTypeDesc(mainType, separator);
    }

    GetTypeShortTxt(mainType: number): string {
        return [...this.getHeroTypeName(mainType)][0] ?? '';
    }

    getHeroTypeName(mainType: number): string {
        return VQComStr.Ins.GetEx(TYPE_NAMES + mainType, '');
    }

    /** Ranks beyond rebirth count from 1 again. */
    GetRankDesc(mainType: number, rank: number): string {
        return this.GetRankDescEx(mainType, rank);
    }

    GetRankDescEx(mainType: number, rank: number, _mercenary = false): string {
        return s_rank_cost.Ins.IsInReborn(mainType, rank)
            ? VQComStr.Ins.Format(REBORN_RANK, rank - REBORN_RANK_LEV)
            : rank + VQConstVal.RK_STR;
    }

    /** Number on a rank badge. */
    GetShowRank(_kind: number, rank: number): number {
        return rank > REBORN_RANK_LEV ? rank - REBORN_RANK_LEV : rank;
    }

    private extraPer(mainType: number, soul: number, subType: number): number {
        return s_card_soul_cost.Ins.Query(mainType, soul, subType)?.extra_per ?? 0;
    }

    private rankAttrs(row: s_rank_cost_attr_item, extraPer: number): AttrObj {
        const attrs: AttrObj = {};
        for (let i = 0; i < this.merRankAttrNum; i++)
            if (row.GetAttrType(i)) attrs[row.GetAttrType(i)] = calcAttr(row.GetAttrNum(i), extraPer);
        return attrs;
    }

    private skillPower(card: CardInfo, from: number, to: number): number {
        let sum = 0;
        for (let attr = from; attr <= to; attr++) sum += s_skill.Ins.Query(card.GetAttr(attr, 0))?.battle_power ?? 0;
        return sum;
    }
}

const isActive = (card: s_card_item) => !!VQCardInfoMgr.Ins.Active(card.mainType, card.id);
const isWorn = (card: s_card_item) => VQUserCardInfoMgr.Ins.GetCardId(card.mainType) === card.id;
const isActivatable = (card: s_card_item) =>
    card.activate_item !== 0 && !isActive(card) && VQComAttrMgr.Ins.QueryAmount(card.activate_item, 0, DATA_SET.items) >= card.activate_num;

/** Puts the card first that passes the test alone. */
function first(a: s_card_item, b: s_card_item, test: (card: s_card_item) => boolean): number {
    return +test(b) - +test(a);
}
