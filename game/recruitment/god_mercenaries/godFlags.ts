import { Ins } from '#core';
import {
    AMULET_SLOTS,
    AMULET_TYPES,
    amuletsToCompose,
    ARTIFACT_DOT,
    ATTR,
    BtlPosMgr,
    canRaiseTotemStar,
    CARD_ATTR,
    CARD_KIND,
    cardRowsOf,
    COOP_PLACE_DOT,
    EVT_AMULET_WORN,
    EVT_AMULETS,
    EVT_CARD_CHANGED,
    EVT_CARD_GAINED,
    EVT_CARD_RANK_STEP,
    EVT_FETTERS,
    EVT_FORMATION,
    EVT_GM_CARD,
    EVT_GM_EQUIP,
    EVT_ITEMS,
    EVT_TOTEM_STAR,
    EXT_SKILL_NUM_MAX,
    FLAG,
    Flag,
    FlagBase,
    GM_OPEN,
    GMUpFlag,
    GOD_DOT,
    GOD_HALL_DOT,
    GOD_MER_HIGHEST_LEV,
    GOD_MER_OPEN_LEV,
    GodMerMgr,
    hasAmuletSkills,
    hasArtifactDot,
    hasGrowthDot,
    hasPieceDot,
    idsBetween,
    IsAmuletItem,
    isMaterialAmulet,
    ITEM,
    MainCommon,
    MASTER,
    MerFetterMgr,
    ownedGods,
    PKG,
    POS_GOD_EQUIP,
    rankCeiling,
    s_card,
    s_card_learn_skill,
    s_card_soul_cost_new,
    s_god_mer_star,
    s_rank_cost,
    s_sj_artifact_lev_up,
    s_skill,
    s_skill_box_buy,
    s_skill_map,
    s_st_levup,
    s_sys_open_limit,
    SYSTEM,
    TOTEM_CARD_ID,
    totemCard,
    totemStepsAtHand,
    VQCardInfoMgr,
    VQComAttrMgr,
    type CardInfo,
    type FlagTriggers,
    type VQItemInfo,
} from '#game';

// The growth of god mercenaries beside `GMUpFlag`, and its two summaries. "Type" is the card type.

/** Totem types above this are the kings'. */
const LAST_ELEMENT_TOTEM = 100;
const TOTEM_MATERIALS = 4;

const godsAreOpen = () => MainCommon.CheckOpen(GOD_MER_OPEN_LEV);

/** By `GOD_DOT.inBattle` and type: a placed card stands at its rank's ceiling, and its next soul level can be paid. */
export class GMStarFlag extends FlagBase {
    static get Ins(): GMStarFlag {
        return Ins(GMStarFlag);
    }

    override flagID = FLAG.gmStar;

    protected override triggers(): FlagTriggers {
        const chips = cardRowsOf(CARD_KIND.godMercenary).flatMap(row => s_card_soul_cost_new.Ins.QueryBySoul(row.id, 0)?.costItem ?? []);
        return {
            attrs: [ATTR.level, ...s_god_mer_star.Ins.GetCostArr(), ...chips],
            events: [EVT_CARD_GAINED, EVT_GM_CARD],
            flags: [FLAG.btlPosAct],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!godsAreOpen()) return;
        const gods = GodMerMgr.Ins;
        for (const card of ownedGods()) {
            const type = card.TypeID;
            if (!BtlPosMgr.Ins.isInBtl(card) || gods.IsStarMax(type) || gods.CanStarUp(type)) continue;
            const cost = s_card_soul_cost_new.Ins.QueryBySoul(type, card.soulLevel);
            if (!cost || card.GetAttr(CARD_ATTR.starLevel) < cost.maxStar || !MainCommon.CheckItemNumEx(cost.costItem, cost.costNum))
                continue;
            const topRank = s_rank_cost.Ins.getMaxRankBySoul(card.mainType, gods.getGMRankStarMax(type));
            this.Set(card.rank >= rankCeiling(card) && card.rank < topRank, GOD_DOT.inBattle, type);
        }
    }
}

/** Skills that can be raised or learned. Only the skill windows show them, so they are computed when read; the dot notifies when to read again. */
export class GMSkillFlag extends FlagBase {
    static get Ins(): GMSkillFlag {
        return Ins(GMSkillFlag);
    }

    override flagID = FLAG.gmSkill;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level, ...s_card_learn_skill.Ins.GetCostArr(), ...s_st_levup.Ins.GetCostArr(), ...s_skill_box_buy.Ins.CostArr],
            events: [EVT_GM_CARD, EVT_FORMATION],
        };
    }

    GetUpFlag(type: number, skill: number): boolean {
        const card = godsAreOpen() && VQCardInfoMgr.Ins.GetCardInfoByTypeId(type);
        if (!card) return false;
        const own = [...card.talents(), ...card.skillsIn(CARD_ATTR.firstExtSkill, EXT_SKILL_NUM_MAX), ...card.amuletSkills()],
            cost = own.includes(skill) && s_skill.Ins.Query(skill) && s_st_levup.Ins.Query(skill);
        return !!cost && MainCommon.CheckItemNumEx(cost.cost_type, cost.cost_num);
    }

    GetLearnFlag(type: number, skill: number): boolean {
        const card = godsAreOpen() && VQCardInfoMgr.Ins.GetCardInfoByTypeId(type),
            cost = s_card_learn_skill.Ins.Query(skill);
        if (!card || !cost || GodMerMgr.Ins.HasLearnSkill(type, skill) || s_skill_map.Ins.hasSkillMap(type, skill)) return false;
        return card.rank >= cost.rank_lev && MainCommon.CheckItemNumEx(cost.cost_item, cost.cost_num);
    }

    /** Skills never light a card or an entry. */
    GetFlag(): boolean {
        return false;
    }

    GetCardFlag(_type: number): boolean {
        return false;
    }
}

/** The bag holds a piece for an empty position, or a better one. */
export class GMSuitFlag extends FlagBase {
    static get Ins(): GMSuitFlag {
        return Ins(GMSuitFlag);
    }

    override flagID = FLAG.gmSuit;

    /** One of the cards in battle has such a piece. */
    private read = false;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level, ITEM.godEquipMaterial],
            events: [EVT_GM_EQUIP, EVT_CARD_GAINED, EVT_GM_CARD, EVT_FORMATION],
            packages: [PKG.gmEquipment],
        };
    }

    override Reset(): void {
        this.read = false;
    }

    override UpdateOp(): void {
        this.read = ownedGods().some(card => GodMerMgr.Ins.IsInBattle(card.TypeID) && this.GetBagFlag(card.ID));
    }

    GetFlag(): boolean {
        return this.read;
    }

    GetBagFlag(uid: number): boolean {
        return GM_OPEN && s_sys_open_limit.Ins.checkOpen(SYSTEM.godEquipment) && GodMerMgr.Ins.getUpgrades(uid).length > 0;
    }

    GetCardFlag(type: number): boolean {
        const uid = VQCardInfoMgr.Ins.TransTypeId2Uid(type);
        return !!uid && this.GetBagFlag(uid);
    }
}

/** Base of the red dots about the artifacts of the cards in battle. */
export abstract class ArtifactFlagBase extends FlagBase {
    protected abstract updateCard(card: CardInfo, worn: VQItemInfo | undefined): void;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ITEM.money], events: [EVT_GM_EQUIP, EVT_CARD_GAINED, EVT_ITEMS, EVT_FORMATION] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!s_sys_open_limit.Ins.checkOpen(SYSTEM.godArtifacts)) return;
        for (const card of ownedGods())
            if (GodMerMgr.Ins.IsInBattle(card.TypeID)) this.updateCard(card, GodMerMgr.Ins.GetPosInfo(card.ID, POS_GOD_EQUIP));
    }
}

/** By `ARTIFACT_DOT` and type: an artifact can be worn or raised. */
export class GMGodEquipFlag extends ArtifactFlagBase {
    static get Ins(): GMGodEquipFlag {
        return Ins(GMGodEquipFlag);
    }

    override flagID = FLAG.gmGodEquip;

    protected updateCard(card: CardInfo, worn: VQItemInfo | undefined): void {
        const gods = GodMerMgr.Ins,
            canWear = gods.CanOnByPos(card.ID, POS_GOD_EQUIP),
            canRaise = !!worn && s_sj_artifact_lev_up.Ins.checkUpStatus(worn.TypeID, gods.GetSoulLev(worn.ID)) === 0;
        this.Set(canWear, ARTIFACT_DOT.wear, card.TypeID);
        this.Set(canRaise, ARTIFACT_DOT.raise, card.TypeID);
        this.Set(canWear || canRaise, ARTIFACT_DOT.any, card.TypeID);
    }
}

/** By type: the card's own artifact, whose item type is the card's type, lies in the bag. */
export class GMsoulEquipFlag extends ArtifactFlagBase {
    static get Ins(): GMsoulEquipFlag {
        return Ins(GMsoulEquipFlag);
    }

    override flagID = FLAG.gmSoulEquip;

    protected updateCard({ TypeID: type, rank }: CardInfo, worn: VQItemInfo | undefined): void {
        if (rank >= GOD_MER_HIGHEST_LEV && worn?.TypeID !== type)
            this.Set(
                VQComAttrMgr.Ins.GetItemTypeArr(type).some(item => !GodMerMgr.Ins.IsEquiped(item.ID)),
                type,
            );
    }
}

/** By type and slot: a card in battle has an empty amulet slot, and there is an amulet for it that isn't kept as material. */
export class GMHufuFlag extends FlagBase {
    static get Ins(): GMHufuFlag {
        return Ins(GMHufuFlag);
    }

    override flagID = FLAG.gmHufu;

    protected override triggers(): FlagTriggers {
        return { attrs: AMULET_TYPES, events: [EVT_AMULETS, EVT_GM_CARD, EVT_AMULET_WORN, EVT_FORMATION] };
    }

    override UpdateOp(): void {
        this.Reset();
        const gods = GodMerMgr.Ins;
        const isSpare = (item: VQItemInfo) =>
            IsAmuletItem(item.TypeID) && item.IsEffect() && !gods.IsEquiped(item.ID) && hasAmuletSkills(item) && !isMaterialAmulet(item);
        if (!godsAreOpen() || !VQComAttrMgr.Ins.itemsIn(PKG.general).some(isSpare)) return;
        for (const card of ownedGods())
            if (gods.IsInBattle(card.TypeID))
                for (const slot of AMULET_SLOTS)
                    this.Set(!gods.IsESkillLock(card, slot) && !gods.GetCardESItem(card.ID, slot), card.TypeID, slot);
    }
}

/** Amulets can be composed. */
export class GMAmuletFlag extends FlagBase {
    static get Ins(): GMAmuletFlag {
        return Ins(GMAmuletFlag);
    }

    override flagID = FLAG.gmAmulet;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ...AMULET_TYPES], events: [EVT_AMULETS] };
    }

    override UpdateOp(): void {
        this.Set(s_sys_open_limit.Ins.checkOpen(SYSTEM.amulets) && !!amuletsToCompose());
    }
}

/** By tab and relation: a fetter can be activated or raised. */
export class GMMerFlag extends FlagBase {
    static get Ins(): GMMerFlag {
        return Ins(GMMerFlag);
    }

    override flagID = FLAG.gmMer;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_FETTERS, EVT_CARD_GAINED, EVT_GM_CARD] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!s_sys_open_limit.Ins.checkOpen(SYSTEM.fetters)) return;
        for (const next of Object.values(MerFetterMgr.Ins.getCurCardMerObj()))
            if (next?.canActive()) this.Set(true, next.mer_type, next.relative_type);
    }
}

/** By type: there is something to do for a god mercenary. */
export class GmFlag extends FlagBase {
    static get Ins(): GmFlag {
        return Ins(GmFlag);
    }

    override flagID = FLAG.gm;

    protected override triggers(): FlagTriggers {
        return { flags: [FLAG.gmStar, FLAG.gmSuit, FLAG.gmGodEquip, FLAG.gmUp, FLAG.gmMer, FLAG.gmHufu] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!godsAreOpen()) return;
        const lightsAll = Flag.Get(FLAG.gmMer) || Flag.Get(FLAG.gmUp, COOP_PLACE_DOT);
        for (const [type] of s_card.Ins.QueryByType(CARD_KIND.godMercenary))
            if (lightsAll || GMUpFlag.Ins.GetBattleFlag(type) || [hasGrowthDot, hasArtifactDot, hasPieceDot].some(has => has(type)))
                this.Set(true, type);
    }
}

/** The hall of the god mercenaries, by `GOD_HALL_DOT`; the totems' keys go on with the totem type. */
export class GodMerTotalFlag extends FlagBase {
    static get Ins(): GodMerTotalFlag {
        return Ins(GodMerTotalFlag);
    }

    override flagID = FLAG.godMerTotal;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [
                ...idsBetween(ITEM.firstTotemMaterial, ITEM.firstTotemMaterial + TOTEM_MATERIALS - 1),
                ...s_rank_cost.Ins.GetCostArr(CARD_KIND.totem),
            ],
            events: [EVT_CARD_RANK_STEP, EVT_CARD_CHANGED, EVT_TOTEM_STAR],
            flags: [FLAG.gmUp, FLAG.master, FLAG.gm],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        const anyGod = Flag.Get(FLAG.gm) || Flag.Get(FLAG.master, MASTER.godMercenaries) || GMUpFlag.Ins.GetStarUpFlag(GOD_DOT.resting);
        this.Set(godsAreOpen() && !!anyGod, GOD_HALL_DOT.gods);
        for (const totem of Object.keys(TOTEM_CARD_ID).map(Number)) {
            const card =
                s_sys_open_limit.Ins.checkOpen(totem < LAST_ELEMENT_TOTEM ? SYSTEM.elementTotems : SYSTEM.kingTotems) && totemCard(totem);
            if (!card) continue;
            this.Set(totemStepsAtHand(card) > 0, GOD_HALL_DOT.totemLevel, totem);
            this.Set(canRaiseTotemStar(card), GOD_HALL_DOT.totemStar, totem);
        }
    }
}
