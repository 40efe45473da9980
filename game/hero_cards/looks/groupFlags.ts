import { Ins } from '#core';
import {
    ATTR,
    CARD_KIND,
    EVT_CARD_RANK_STEP,
    EVT_WEDDING_RING,
    EVT_WINDOWS_ADDED,
    Flag,
    FLAG,
    FlagBase,
    hasLevelAndDayOf,
    hasLineLevel,
    ITEM,
    mainCardOf,
    MainCommon,
    MARRIAGE_OPN_LEV,
    RankAchFlag,
    s_card,
    s_rank_cost,
    s_sys_open_limit,
    SYSTEM,
    ui,
    VQUserCardInfoMgr,
    WND,
    type FlagTriggers,
} from '#game';

// One key for each growth line of a group, lit when anything can be grown on it.

/** These count for a line whether the player has its record or not. */
const FIRST_MEMBERS = [FLAG.cardBead, FLAG.cardEquip, FLAG.cardSkill];
const COMMON_MEMBERS = [FLAG.trainCardDrug, FLAG.expUpDrug, FLAG.rankAch, FLAG.rankGift];
/** The members of a group whose lines have looks that can be trained. */
export const LOOK_GROUP_MEMBERS = [FLAG.cardSkin, ...COMMON_MEMBERS, FLAG.trainCardSkinAvt];

/** All red dots that the group test reads. */
export const groupSources = (members: readonly number[]): number[] => [...FIRST_MEMBERS, ...members];

/** The red dots that a line's own page shows. */
export const LINE_PAGE_FLAGS = [
    FLAG.rankAch,
    FLAG.trainCardDrug,
    FLAG.cardRank,
    FLAG.cardSkin,
    FLAG.trainCardSkinAvt,
    FLAG.cardBead,
    FLAG.cardSkill,
    FLAG.rankGift,
];

const isLitFor = (kind: number) => (id: number) => (id === FLAG.rankAch ? RankAchFlag.Ins.GetFlagByHtype(kind) : Flag.Get(id, kind));

export const hasLinePageDot = (kind: number): boolean => hasLineLevel(kind) && LINE_PAGE_FLAGS.some(isLitFor(kind));

/** The group test: anything can be grown on a line. */
export function canGrowLine(kind: number, members: readonly number[], needsRecord = true): boolean {
    const isLit = isLitFor(kind);
    if (FIRST_MEMBERS.some(isLit)) return true;
    if (needsRecord && !VQUserCardInfoMgr.Ins.Query(kind)) return false;
    return s_card.Ins.IsCanRankUp(mainCardOf(kind)) || members.some(isLit);
}

type GroupLine = [key: number, kind: number, system: number];

/** Base of the summaries. */
export abstract class GroupFlagBase extends FlagBase {
    protected abstract readonly lines: readonly GroupLine[];
    protected abstract readonly members: readonly number[];
    protected readonly needsRecord: boolean = true;

    protected isOpen(system: number): boolean {
        return hasLevelAndDayOf(system);
    }

    protected override triggers(): FlagTriggers {
        const materials = this.lines.flatMap(([, kind]) => s_rank_cost.Ins.GetCostArr(kind));
        return { attrs: [ATTR.level, ITEM.money, ...materials], events: [EVT_CARD_RANK_STEP], flags: groupSources(this.members) };
    }

    override UpdateOp(): void {
        this.Reset();
        for (const [key, kind, system] of this.lines)
            if (this.isOpen(system)) this.Set(canGrowLine(kind, this.members, this.needsRecord), key);
    }
}

export class CardTreasureFlag extends GroupFlagBase {
    static get Ins(): CardTreasureFlag {
        return Ins(CardTreasureFlag);
    }

    override flagID = FLAG.cardTreasure;
    protected readonly members = LOOK_GROUP_MEMBERS;
    protected readonly lines: GroupLine[] = [
        [1, CARD_KIND.talisman, SYSTEM.talisman],
        [2, CARD_KIND.weapon, SYSTEM.godWeapon],
        [3, CARD_KIND.formation, SYSTEM.formation],
        [4, CARD_KIND.state, SYSTEM.state],
    ];
}

export class SpCardFlag extends GroupFlagBase {
    static get Ins(): SpCardFlag {
        return Ins(SpCardFlag);
    }

    override flagID = FLAG.spCard;
    protected readonly members = COMMON_MEMBERS;
    protected override readonly needsRecord = false;
    protected readonly lines: GroupLine[] = [
        [CARD_KIND.formation, CARD_KIND.formation, SYSTEM.formation],
        [CARD_KIND.state, CARD_KIND.state, SYSTEM.state],
        [CARD_KIND.beast, CARD_KIND.beast, SYSTEM.beast],
        [CARD_KIND.lineage, CARD_KIND.lineage, SYSTEM.lineage],
    ];
}

export class CardMaidFlag extends GroupFlagBase {
    static get Ins(): CardMaidFlag {
        return Ins(CardMaidFlag);
    }

    override flagID = FLAG.cardMaid;
    protected readonly members = [FLAG.cardSkin, ...COMMON_MEMBERS];
    protected readonly lines: GroupLine[] = [
        [1, CARD_KIND.maid, SYSTEM.maid],
        [2, CARD_KIND.warBook, SYSTEM.warBook],
        [3, CARD_KIND.godSpear, SYSTEM.godSpear],
        [4, CARD_KIND.specialArmour, SYSTEM.specialArmour],
    ];

    /** Only the level counts, not the server's day. */
    protected override isOpen(system: number): boolean {
        return MainCommon.CheckTeamLev(s_sys_open_limit.Ins.getLev(system));
    }
}

export class WeddingRingFlag extends GroupFlagBase {
    static get Ins(): WeddingRingFlag {
        return Ins(WeddingRingFlag);
    }

    override flagID = FLAG.weddingRing;
    protected readonly members = LOOK_GROUP_MEMBERS;
    protected readonly lines: GroupLine[] = [[CARD_KIND.ring, CARD_KIND.ring, 0]];

    protected override triggers(): FlagTriggers {
        return { ...super.triggers(), events: [EVT_CARD_RANK_STEP, EVT_WEDDING_RING, EVT_WINDOWS_ADDED] };
    }

    /** Without its page the ring can't be grown. */
    protected override isOpen(): boolean {
        return ui.isBuilt(WND.weddingRing) && VQUserCardInfoMgr.Ins.isValid(CARD_KIND.ring) && MainCommon.CheckTeamLev(MARRIAGE_OPN_LEV);
    }
}
