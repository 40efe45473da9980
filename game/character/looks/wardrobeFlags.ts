/*
 * Works out the flags that tell the player that a look, a head rank, a head ring or a decoration
 * has something to do. Each class names the attributes, events and other flags that concern it in
 * triggers, and stores its results by key in UpdateOp. HeadRingFlag borrows checkOk from
 * FashionFlag, so both judge a kind of card by the same rule.
 */
import { Ins } from '#core';
import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    DECORATION,
    DecorationMgr,
    EVT_CARD_CHANGED,
    EVT_DECORATION_ACTIVATED,
    EVT_DECORATIONS,
    EVT_HEAD_RANK,
    EVT_HEAD_RING,
    EVT_ITEMS,
    FLAG,
    FlagBase,
    lookState,
    MainCommon,
    s_card,
    s_item_decorate,
    s_rank_break_cost,
    s_rank_cost,
    s_sys_open_limit,
    SYSTEM,
    TITLE_OPEN_LEV,
    TrainCardDrugMgr,
    TRAINING,
    VQCardInfoMgr,
    type CardInfo,
    type FlagTriggers,
} from '#game';

/** The keys of `HeadRingFlag`. */
export const HEAD_DOT = { rank: 1, ring: 2 } as const;

/** By card kind: a title or a dress can be activated or trained. */
export class FashionFlag extends FlagBase {
    static get Ins(): FashionFlag {
        return Ins(FashionFlag);
    }

    override flagID = FLAG.fashion;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_CARD_CHANGED, EVT_ITEMS], flags: [FLAG.trainCardSkinAvt] };
    }

    /**
     * Each kind has its own opening level, so one can be flagged while the other is still closed.
     */
    override UpdateOp(): void {
        this.Set(this.checkOk(CARD_KIND.dress, s_sys_open_limit.Ins.getLev(SYSTEM.wardrobe)), CARD_KIND.dress);
        this.Set(this.checkOk(CARD_KIND.title, TITLE_OPEN_LEV), CARD_KIND.title);
    }

    /**
     * One look is enough. A look with a card counts if a training item can be used on it, and one
     * without a card if it can be activated. Below the level the cards are not searched at all.
     */
    checkOk(kind: number, level: number): boolean {
        if (!MainCommon.CheckTeamLev(level)) return false;
        return s_card.Ins.QueryByType(kind).some(([type]) => {
            const { card, canActivate } = lookState(type)!;
            return card ? TrainCardDrugMgr.Ins.canUse(TRAINING.look, card.ID) : canActivate;
        });
    }
}

/** By `HEAD_DOT`: the head's rank can be raised; the first head ring can be activated. */
export class HeadRingFlag extends FlagBase {
    static get Ins(): HeadRingFlag {
        return Ins(HeadRingFlag);
    }

    override flagID = FLAG.headRing;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_ITEMS, EVT_HEAD_RING, EVT_HEAD_RANK] };
    }

    override UpdateOp(): void {
        // Clears both keys first, so the early return for a closed system leaves no old flag
        // behind.
        this.Reset();
        const systems = s_sys_open_limit.Ins;
        if (!systems.checkOpen(SYSTEM.headRank)) return;
        // Only the first head title card is taken; without one the rank flag is off.
        const [head] = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.headTitle),
            hasRing = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.headRing).some(ring => VQCardInfoMgr.Ins.isActivated(ring.TypeID));
        this.Set(!!head && this.canRaise(head), HEAD_DOT.rank);
        // The ring flag goes out for good as soon as any ring is activated, whatever other rings
        // could be.
        this.Set(!hasRing && FashionFlag.Ins.checkOk(CARD_KIND.headRing, systems.getLev(SYSTEM.headRank)), HEAD_DOT.ring);
    }

    /** A full rank is left by a break, which has a cost of its own. */
    private canRaise(head: CardInfo): boolean {
        // A rank of 0 or none is read as rank 1, so that a cost row can be found.
        const rank = head.rank || 1,
            step = s_rank_cost.Ins.Query(CARD_KIND.headTitle, rank);
        if (!step) return false;
        // With exp 10 and rank_exp 100, 7 steps make 70 and the ordinary cost applies; 10 steps
        // make 100, the rank is full and the cost of the break below applies. A cost without an
        // item type never raises the flag.
        if (step.exp * head.GetAttr(CARD_ATTR.rankSteps) !== step.rank_exp)
            return !!step.item_type_req && MainCommon.CheckItemNumEx(step.item_type_req, step.item_num_req);
        const cost = s_rank_break_cost.Ins.Query(head.TypeID, rank);
        return !!cost?.itemType && MainCommon.CheckItemNumEx(cost.itemType, cost.itemNum);
    }
}

/** By decoration type: a decoration can be activated. */
export class DecorationFlag extends FlagBase {
    static get Ins(): DecorationFlag {
        return Ins(DecorationFlag);
    }

    override flagID = FLAG.decoration;

    protected override triggers(): FlagTriggers {
        // The item types of decorations are watched as well as the events, because holding an item
        // is half of the condition.
        return { attrs: s_item_decorate.Ins.getAllItemTypes(), events: [EVT_DECORATIONS, EVT_DECORATION_ACTIVATED] };
    }

    override UpdateOp(): void {
        // Every type is set on each update, so a type that no longer qualifies is switched off.
        for (const type of Object.values(DECORATION)) this.Set(DecorationMgr.Ins.suggestActiveAny(type), type);
    }
}
