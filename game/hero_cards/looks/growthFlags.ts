import { Ins } from '#core';
import {
    AchieveMgr,
    activationItemsOf,
    ATTR,
    beadLevel,
    CARD_ATTR,
    CARD_KIND,
    CardRankMgr,
    ENABLE_FASHION_TAB_LIMIT,
    EVT_CARD_ACTIVATION_MARK,
    EVT_CARD_CHANGED,
    EVT_CARD_EQUIP_SLOT,
    EVT_CARD_EXTRA_STAR,
    EVT_CARD_GAINED,
    EVT_CARD_RANK_STEP,
    EVT_CARD_SKILL_UP,
    EVT_CARD_STAR_UP,
    EVT_CARD_TRAINING,
    EVT_ITEMS,
    EVT_SERVER_TICK,
    EVT_SOUL_BEAD,
    Flag,
    FLAG,
    FlagBase,
    GOAL_CATEGORY,
    hasLevelAndDayOf,
    hasLineLevel,
    ITEM,
    KindFlagBase,
    lineCard,
    lineSystemOf,
    lookState,
    mainCardOf,
    MainCommon,
    RANK_ACH_MIN_RANK_LEV,
    s_achieve,
    s_card,
    s_card_skill_cost,
    s_card_soul_bead,
    s_equip,
    s_item_type,
    s_rank_cost,
    type s_rank_cost_item,
    s_rank_cost_attr,
    s_rank_direct,
    s_skill,
    s_train_card_cost,
    s_train_card_cost_item,
    TrainCardDrugMgr,
    TRAINING,
    VQCardInfoMgr,
    VQUserCardInfoMgr,
    type FlagTriggers,
} from '#game';

// What can be grown on each growth line. The first key is the card kind.

const MAIN_LINES = [CARD_KIND.wing, CARD_KIND.mount, CARD_KIND.weapon, CARD_KIND.talisman];
// prettier-ignore
const LINES = [
    ...MAIN_LINES,
    CARD_KIND.formation, CARD_KIND.state, CARD_KIND.beast, CARD_KIND.lineage,
    CARD_KIND.maid, CARD_KIND.warBook, CARD_KIND.godSpear, CARD_KIND.specialArmour,
];
/** The last key of `CardSkinFlag`. */
export const LOOK_STEP = { activate: 1, rank: 2 };

const canPay = (cost: { item_type_req: number; item_num_req: number } | undefined) =>
    !!cost && MainCommon.CheckItemNumEx(cost.item_type_req, cost.item_num_req);
/** A step from a rank with this row. */
const canStep = (row: s_rank_cost_item | undefined) =>
    canPay(row) && MainCommon.CheckItemNumEx(ITEM.money, row!.money_req) && MainCommon.CheckTeamLev(row!.lev_req);

/** The line's rank allows the next soul bead, and it can be paid. */
export class CardBeadFlag extends KindFlagBase {
    static get Ins(): CardBeadFlag {
        return Ins(CardBeadFlag);
    }

    override flagID = FLAG.cardBead;
    protected readonly kinds = LINES;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_ITEMS, EVT_SOUL_BEAD, EVT_CARD_RANK_STEP] };
    }

    protected updateKind(kind: number): void {
        const user = VQUserCardInfoMgr.Ins,
            next = hasLineLevel(kind) && user.Query(kind) && s_card_soul_bead.Ins.Query(kind, beadLevel(kind) + 1);
        if (next) this.Set(user.GetRankLev(kind) >= next.rank_req && canPay(next), kind);
    }
}

/** By kind and slot: the bag holds a better piece that the line's rank allows. */
export class CardEquipFlag extends KindFlagBase {
    static get Ins(): CardEquipFlag {
        return Ins(CardEquipFlag);
    }

    override flagID = FLAG.cardEquip;
    protected readonly kinds = [...LINES, CARD_KIND.ring];

    protected override triggers(): FlagTriggers {
        return { events: [EVT_CARD_EQUIP_SLOT, EVT_CARD_RANK_STEP] };
    }

    protected updateKind(kind: number): void {
        const card = mainCardOf(kind),
            worn = VQUserCardInfoMgr.Ins.Query(kind)?.equips;
        if (!card || !worn) return;
        for (const pieces of Object.values(s_equip.Ins.QueryEquipDic(kind) ?? {}))
            for (const type of Object.keys(pieces ?? {}).map(Number)) {
                const piece = MainCommon.CheckItemNumEx(type, 1) && s_equip.Ins.Query(type);
                if (piece && piece.point > (worn[piece.pos_id]?.sInfo?.point ?? 0) && card.rank >= piece.rank_req)
                    this.Set(true, kind, piece.pos_id);
            }
    }
}

/** By kind and slot: the line's skill can be raised. */
export class CardSkillFlag extends KindFlagBase {
    static get Ins(): CardSkillFlag {
        return Ins(CardSkillFlag);
    }

    override flagID = FLAG.cardSkill;
    protected readonly kinds = [...LINES, CARD_KIND.ring];

    protected override triggers(): FlagTriggers {
        return { events: [EVT_ITEMS, EVT_CARD_RANK_STEP, EVT_CARD_SKILL_UP] };
    }

    protected updateKind(kind: number): void {
        const card = mainCardOf(kind),
            costs = s_card_skill_cost.Ins;
        if (!card) return;
        for (const [slot, skill] of Object.entries<number>(card.GetAttr(CARD_ATTR.skillMap, {}))) {
            const level = s_skill.getSkillLev(skill),
                cost = s_skill.Ins.Query(skill + 1) && costs.Query(kind, level + 1) && costs.Query(kind, level);
            this.Set(
                !!cost && card.rank >= cost.rank_req && MainCommon.CheckItemNumEx(cost.cost_item_type, cost.cost_item_num),
                kind,
                slot,
            );
        }
    }
}

/** By kind, look and `LOOK_STEP`: a look can be activated or raised. */
export class CardSkinFlag extends KindFlagBase {
    static get Ins(): CardSkinFlag {
        return Ins(CardSkinFlag);
    }

    override flagID = FLAG.cardSkin;
    protected readonly kinds = MAIN_LINES;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level, ITEM.money, ...activationItemsOf(...this.kinds)],
            events: [EVT_CARD_CHANGED, EVT_CARD_GAINED, EVT_ITEMS, EVT_CARD_RANK_STEP],
        };
    }

    protected updateKind(kind: number): void {
        // The book of looks opens with the mounts.
        if (!hasLineLevel(kind) || !hasLineLevel(CARD_KIND.mount)) return;
        if (ENABLE_FASHION_TAB_LIMIT && !MainCommon.CheckOpen(s_card.Ins.GetActivateLev(kind), s_card.Ins.GetActivateDay(kind))) return;
        for (const [type] of s_card.Ins.QuerySkinItem(kind)) {
            const { card, canActivate } = lookState(type)!;
            if (canActivate) this.Set(true, kind, type, LOOK_STEP.activate);
            else if (card && card.rank < s_rank_cost_attr.Ins.GetMaxRank(kind, type))
                this.Set(canStep(s_rank_cost.Ins.Query(kind, card.rank, type)), kind, type, LOOK_STEP.rank);
        }
    }
}

/** A step of the line's rank can be paid, or the rank is full and left for free. */
export class CardRankFlag extends KindFlagBase {
    static get Ins(): CardRankFlag {
        return Ins(CardRankFlag);
    }

    override flagID = FLAG.cardRank;
    protected readonly kinds = MAIN_LINES;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ITEM.money], events: [EVT_ITEMS, EVT_CARD_GAINED, EVT_CARD_RANK_STEP] };
    }

    protected updateKind(kind: number): void {
        const card = hasLevelAndDayOf(lineSystemOf(kind)!) && lineCard(kind);
        this.Set(!!card && CardRankMgr.Ins.canLev(card.ID), kind);
    }
}

const isFresh = (itemType: number) => s_item_type.Ins.IsValid(itemType);

/** By kind and pill type: the strongest rank pill that can be used. */
export class ExpUpDrugFlag extends KindFlagBase {
    static get Ins(): ExpUpDrugFlag {
        return Ins(ExpUpDrugFlag);
    }

    override flagID = FLAG.expUpDrug;
    protected readonly kinds = [...LINES.filter(kind => kind !== CARD_KIND.maid), CARD_KIND.ring];

    protected override triggers(): FlagTriggers {
        return { attrs: s_rank_direct.Ins.CostArr, events: [EVT_CARD_RANK_STEP, EVT_SERVER_TICK] };
    }

    protected updateKind(kind: number): void {
        const card = mainCardOf(kind),
            pill = card && s_card.Ins.GetNextRankNum(card, false) && s_rank_direct.Ins.QueryDirectItemNew(kind, card.rank, isFresh);
        if (pill) this.Set(true, kind, s_rank_direct.Ins.QueryPillType(pill));
    }
}

/** By achievement type: a reward for a line's rank waits. */
export class RankAchFlag extends FlagBase {
    static get Ins(): RankAchFlag {
        return Ins(RankAchFlag);
    }

    override flagID = FLAG.rankAch;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], achievementCategories: [GOAL_CATEGORY.ranks] };
    }

    override UpdateOp(): void {
        this.Reset();
        for (const row of s_achieve.Ins.QueryTypeAchs(GOAL_CATEGORY.ranks)) {
            const goal = s_achieve.Ins.CacheNew(row)!;
            if (AchieveMgr.Ins.GetTotalVal(goal.AchieveType) >= RANK_ACH_MIN_RANK_LEV && goal.CanGet() && !goal.IsDone())
                this.Set(true, goal.AchieveType);
        }
    }

    GetFlagByAch(achievementType: number): boolean {
        return !!this.Get(achievementType);
    }

    GetFlagByHtype(kind: number): boolean {
        return hasLineLevel(kind) && this.GetFlagByAch(s_achieve.Ins.trans2Ach(kind, true));
    }
}

/** Base of the red dots of one kind of `TRAINING`. */
export abstract class TrainingFlagBase extends KindFlagBase {
    protected abstract readonly training: number;

    protected get kinds(): readonly number[] {
        return TrainCardDrugMgr.Ins.getTrainCards(this.training);
    }

    protected updateKind(kind: number): void {
        const cards = this.training === TRAINING.pills ? [mainCardOf(kind)] : VQCardInfoMgr.Ins.GetDicByCType(kind);
        this.Set(
            cards.some(card => card && TrainCardDrugMgr.Ins.canUse(this.training, card.ID)),
            kind,
        );
    }
}

/** The line can take a training pill. */
export class TrainCardDrugFlag extends TrainingFlagBase {
    static get Ins(): TrainCardDrugFlag {
        return Ins(TrainCardDrugFlag);
    }

    override flagID = FLAG.trainCardDrug;
    protected readonly training = TRAINING.pills;

    protected override triggers(): FlagTriggers {
        const pills = Object.values(s_train_card_cost.Ins.getDicInfo()).map(row => new s_train_card_cost_item(row).cost_type);
        return { attrs: [ATTR.level, ...pills], events: [EVT_CARD_TRAINING, EVT_CARD_RANK_STEP] };
    }
}

/** A mercenary can take one of its activation items that its next stars don't need. */
export class TrainCardActivateFlag extends TrainingFlagBase {
    static get Ins(): TrainCardActivateFlag {
        return Ins(TrainCardActivateFlag);
    }

    override flagID = FLAG.trainCardActivate;
    protected readonly training = TRAINING.pet;

    protected override triggers(): FlagTriggers {
        return {
            attrs: activationItemsOf(...this.kinds),
            events: [EVT_CARD_TRAINING, EVT_CARD_GAINED, EVT_CARD_STAR_UP, EVT_CARD_EXTRA_STAR, EVT_CARD_ACTIVATION_MARK],
        };
    }

    override DoUpdate(): void {
        super.DoUpdate();
        Flag.NotifyUpdate(FLAG.pet);
    }
}

/** A look can take one of its activation items that its next star doesn't need. */
export class TrainCardSkinAvtFlag extends TrainingFlagBase {
    static get Ins(): TrainCardSkinAvtFlag {
        return Ins(TrainCardSkinAvtFlag);
    }

    override flagID = FLAG.trainCardSkinAvt;
    protected readonly training = TRAINING.look;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level, ...activationItemsOf(...this.kinds)],
            events: [EVT_CARD_TRAINING, EVT_CARD_GAINED, EVT_CARD_RANK_STEP],
        };
    }
}
