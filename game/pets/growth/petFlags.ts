import { Ins } from '#core';
import {
    AchieveMgr,
    ATTR,
    BtlPosMgr,
    CARD_ATTR,
    CARD_KIND,
    comprehensionCost,
    Config,
    EVT_CARD_EXTRA_STAR,
    EVT_CARD_GAINED,
    EVT_CARD_RANK_STEP,
    EVT_CARD_SKILL_BOUGHT,
    EVT_CARD_SKILLS,
    EVT_CARD_STAR_UP,
    EVT_FORMATION,
    EVT_FREE_VIP,
    EVT_ITEMS,
    EVT_PET_BOX_FINISHED,
    EVT_PET_BOX_GOT,
    EVT_PET_BOX_OPENED,
    EVT_PET_BOX_SET,
    EVT_PET_BOXES,
    EVT_PET_EQUIP,
    EVT_PK_FORMATION,
    EVT_SERVER_TICK,
    EVT_TROOP,
    FLAG,
    FlagBase,
    GetPetCardLeftT,
    GMPkFormationMgr,
    idsBetween,
    ITEM,
    MainCommon,
    ownAttr,
    PET_CARD_STAR_UP_ACHIEVE,
    PET_OPN_LEV,
    PETCARDLEV,
    PetEquipBoxMgr,
    PetEquipMgr,
    PKG,
    POS_KIND,
    s_card,
    s_card_item,
    s_card_star_cost,
    s_skill,
    s_sys_open_limit,
    s_team,
    SEAL_STONE_SKILL_GET_MAX_NUM,
    SYSTEM,
    VQCardInfoMgr,
    VQComAttrMgr,
    type CardInfo,
    type FlagTriggers,
} from '#game';

/** The first keys of `PetFlag`. */
export const PET_DOT = { activate: 0, rank: 1, star: 2, place: 3, extraStar: 8 } as const;

const ownPets = () => VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.mercenary);
const petRows = () => s_card.Ins.QueryByType(CARD_KIND.mercenary).map(row => new s_card_item(row));

/** By `PET_DOT` and pet type: what can be done with the pet. */
export class PetFlag extends FlagBase {
    static get Ins(): PetFlag {
        return Ins(PetFlag);
    }

    override flagID = FLAG.pet;

    protected override triggers(): FlagTriggers {
        const materials = petRows().flatMap(row => [row.activate_item, s_card.Ins.GetBreakCostType(row.id)]);
        return {
            attrs: [ATTR.level, ATTR.openPositions, ITEM.petRankItem, ITEM.money, ...materials],
            events: [EVT_FORMATION, EVT_CARD_GAINED, EVT_CARD_EXTRA_STAR, EVT_CARD_STAR_UP, EVT_CARD_RANK_STEP],
            flags: [FLAG.btlPosAct],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!MainCommon.CheckTeamLev(PET_OPN_LEV)) return;
        // One red dot for each sub type is enough.
        const offered = new Set<number>();
        for (const { id, subType } of petRows()) {
            if (offered.has(subType) || !s_card.Ins.bCanAct(id)) continue;
            offered.add(subType);
            this.Set(true, PET_DOT.activate, id);
        }
        const hasPlace = this.hasFreePlace();
        for (const pet of ownPets()) {
            const type = pet.TypeID,
                stars = pet.GetAttr(CARD_ATTR.starLevel),
                cost = !s_card_star_cost.Ins.isMaxLev(type, stars) && s_card_star_cost.Ins.QueryByStar(type, stars);
            if (cost) this.Set(this.holds(cost.costItem, cost.costNum), PET_DOT.extraStar, type);
            if (BtlPosMgr.Ins.isInBtl(pet)) {
                this.Set(s_card.Ins.IsCanRankUp(pet), PET_DOT.rank, type);
                this.Set(this.GetStarFlag(pet), PET_DOT.star, type);
            } else if (hasPlace) this.Set(s_card.Ins.isFightingAge(type), PET_DOT.place, type);
        }
    }

    /** The pet can take a star now, placed or not. */
    GetStarFlag(pet: CardInfo | null | undefined): boolean {
        return s_card.Ins.IsCanBreakUp(pet);
    }

    private hasFreePlace(): boolean {
        const cards = VQCardInfoMgr.Ins;
        return (
            cards.GetCurBattlePosNum(CARD_KIND.mercenary) < BtlPosMgr.Ins.getOpenedCount(POS_KIND.pet) ||
            cards.GetCurSupportPosNum(CARD_KIND.mercenary) < s_team.Ins.GetWaitPetSupportNumMax(ownAttr(ATTR.level))
        );
    }
}

/** By pet type and skill attribute: the skill can be raised. Only variants comprehend. */
export class PetSkillFlag extends FlagBase {
    static get Ins(): PetSkillFlag {
        return Ins(PetSkillFlag);
    }

    override flagID = FLAG.petSkill;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_ITEMS, EVT_CARD_SKILL_BOUGHT, EVT_CARD_SKILLS] };
    }

    override UpdateOp(): void {
        this.Reset();
        for (const pet of ownPets()) {
            if (!pet.GetAttr(CARD_ATTR.variantLook)) continue;
            const { cost_type, cost_num } = comprehensionCost(pet);
            if (!MainCommon.CheckItemNumEx(cost_type, cost_num)) continue;
            for (const attr of idsBetween(CARD_ATTR.firstSkill, CARD_ATTR.firstSkill + SEAL_STONE_SKILL_GET_MAX_NUM - 1)) {
                const skill = pet.GetAttr(attr);
                if (skill) this.Set(!s_skill.Ins.IsSkillMax(skill), pet.TypeID, attr);
            }
        }
    }
}

/** By achievement type: a reward for a pet's stars can be claimed. */
export class PetStarUpAchieveFlag extends FlagBase {
    static get Ins(): PetStarUpAchieveFlag {
        return Ins(PetStarUpAchieveFlag);
    }

    override flagID = FLAG.petStarUpAchieve;

    protected override triggers(): FlagTriggers {
        return { achievements: Object.values(PET_CARD_STAR_UP_ACHIEVE) as number[] };
    }

    override UpdateOp(): void {
        for (const type of Object.values(PET_CARD_STAR_UP_ACHIEVE) as number[]) this.Set(AchieveMgr.Ins.CanGetByAchType(type), type);
    }
}

/** By formation type: a pet's place is free and a pet is at hand. */
export class PetFormFlag extends FlagBase {
    static get Ins(): PetFormFlag {
        return Ins(PetFormFlag);
    }

    override flagID = FLAG.petForm;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ATTR.openPositions], events: [EVT_PK_FORMATION, EVT_CARD_GAINED, EVT_TROOP] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!MainCommon.CheckTeamLev(PET_OPN_LEV)) return;
        for (const formation of GMPkFormationMgr.Ins.knownFormations) this.Set(formation.canBtlMorePet(), formation.ftype);
    }
}

/** By the uid of a placed pet: the bag holds a better piece for it. */
export class PetEquipFlag extends FlagBase {
    static get Ins(): PetEquipFlag {
        return Ins(PetEquipFlag);
    }

    override flagID = FLAG.petEquip;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], packages: [PKG.petEquipment], events: [EVT_PET_EQUIP, EVT_FORMATION, EVT_CARD_RANK_STEP] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!s_sys_open_limit.Ins.checkOpen(SYSTEM.petEquipment)) return;
        for (const pet of ownPets()) if (BtlPosMgr.Ins.isInBtl(pet)) this.Set(PetEquipMgr.Ins.isHasBetterEquip(pet.ID), pet.ID);
    }
}

/** By slot: its box is finished, or it is empty and a box is at hand. */
export class PetEquipBoxFlag extends FlagBase {
    static get Ins(): PetEquipBoxFlag {
        return Ins(PetEquipBoxFlag);
    }

    override flagID = FLAG.petEquipBox;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level, ATTR.vipLevel],
            packages: [PKG.petEquipmentBoxes],
            events: [EVT_FREE_VIP, EVT_PET_BOX_SET, EVT_PET_BOX_GOT, EVT_PET_BOX_OPENED, EVT_PET_BOX_FINISHED, EVT_PET_BOXES],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!s_sys_open_limit.Ins.checkOpen(SYSTEM.petEquipment)) return;
        const boxes = PetEquipBoxMgr.Ins;
        for (const slot of [...boxes.getCanGetPos(), ...(boxes.getPetEquipBoxArr().length ? boxes.getCanSetPos() : [])])
            this.Set(true, slot);
    }
}

/** The pet card runs, and today's award has not been taken. */
export class PetCardFlag extends FlagBase {
    static get Ins(): PetCardFlag {
        return Ins(PetCardFlag);
    }

    override flagID = FLAG.petCard;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ATTR.petCardEnd, ATTR.petCardTaken], events: [EVT_SERVER_TICK] };
    }

    override UpdateOp(): void {
        this.Set(!Config.NOT_SHOW_PAY && GetPetCardLeftT() > 0 && VQComAttrMgr.Ins.Query<number>(ATTR.petCardTaken, 0) !== 1);
    }

    /** The dot as the city shows it. */
    GetOutFlag(): boolean {
        return MainCommon.CheckTeamLev(PETCARDLEV) && GetPetCardLeftT() > 0 && !!this.Get();
    }
}
