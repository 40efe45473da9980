import { Ins } from '#core';
import {
    activationItemsOf,
    ATTR,
    BtlPosActMgr,
    BtlPosMgr,
    CARD_ATTR,
    CARD_KIND,
    EVT_CARD_GAINED,
    EVT_CARD_RANK_STEP,
    EVT_EXP_TEAM,
    EVT_FORMATION,
    EVT_GM_CARD,
    FLAG,
    FLAG_SHOW_MERCENARY_LEV,
    FlagBase,
    FORMATION_COOP_SJ_NUM,
    GM_TEAM_POS_SORT,
    GM_UP_COST_ITEM,
    GM_UP_COST_ITEM1,
    GM_UP_COST_ITEM2,
    GOD_DOT,
    GOD_MER_OPEN_LEV,
    GodMerMgr,
    idsBetween,
    ITEM,
    MainCommon,
    MIN_TEAM_CARDS,
    POS_KIND,
    s_card,
    s_card_star_cost,
    s_rank_cost,
    ui,
    VQCardInfoMgr,
    type CardInfo,
    type FlagTriggers,
} from '#game';

const CHIPS = 400;
/** The only key: a place of the co-op team can be filled. */
export const COOP_PLACE_DOT = 1;

export const ownedGods = (): readonly CardInfo[] => VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.godMercenary);

/** Which god mercenaries can be activated, placed, raised or given a star. */
export class GMUpFlag extends FlagBase {
    static get Ins(): GMUpFlag {
        return Ins(GMUpFlag);
    }

    override flagID = FLAG.gmUp;

    /** The card types that can be activated, placed and raised. */
    private readonly activeObj = new Set<number>();
    private readonly battleObj = new Set<number>();
    private readonly upObj = new Set<number>();
    /** One of `GOD_DOT` by card type. */
    private readonly starUpObj = new Map<number, number>();

    protected override triggers(): FlagTriggers {
        return {
            attrs: [
                ATTR.level,
                ATTR.openPositions,
                GM_UP_COST_ITEM,
                GM_UP_COST_ITEM1,
                GM_UP_COST_ITEM2,
                ...activationItemsOf(CARD_KIND.godMercenary),
                ...s_rank_cost.Ins.GetCostArr(CARD_KIND.godMercenary),
                ...idsBetween(ITEM.firstGodMercenaryChip, ITEM.firstGodMercenaryChip + CHIPS - 1),
            ],
            events: [EVT_GM_CARD, EVT_CARD_RANK_STEP, EVT_FORMATION, EVT_CARD_GAINED, EVT_EXP_TEAM],
        };
    }

    override Reset(): void {
        super.Reset();
        for (const types of [this.activeObj, this.battleObj, this.upObj, this.starUpObj]) types.clear();
    }

    override UpdateOp(): void {
        this.Reset();
        if (!MainCommon.CheckOpen(GOD_MER_OPEN_LEV)) return;
        const cards = VQCardInfoMgr.Ins,
            hasRoom = cards.GetCurBattlePosNum(CARD_KIND.godMercenary) < BtlPosMgr.Ins.getOpenedCount(POS_KIND.godMercenary);
        for (const [type] of s_card.Ins.QueryByType(CARD_KIND.godMercenary)) {
            const card = cards.GetCardInfoByTypeId(type);
            if (!card) {
                if (MainCommon.CheckItemNumEx(s_card.Ins.QueryActiveItem(type), 1)) this.activeObj.add(type);
                continue;
            }
            const fights = GodMerMgr.Ins.IsInBattle(type);
            if (!fights && hasRoom) this.battleObj.add(type);
            if (fights && this.CanUp(card)) this.upObj.add(type);
            if (this.CanStarUp(card)) this.starUpObj.set(type, fights ? GOD_DOT.inBattle : GOD_DOT.resting);
        }
        this.Set(this.canFillCoopPlace(), COOP_PLACE_DOT);
    }

    CanUp(card: CardInfo): boolean {
        const cost = card.rank < s_rank_cost.Ins.GetMaxRank(card.mainType) && s_rank_cost.Ins.Query(card.mainType, card.rank);
        return !!cost && cost.soul_lev_req <= card.soulLevel && GodMerMgr.Ins.CanExpUp(card.TypeID);
    }

    CanStarUp(card: CardInfo): boolean {
        const star = card.GetAttr(CARD_ATTR.starLevel),
            cost = !s_card_star_cost.Ins.isMaxLev(card.TypeID, star) && s_card_star_cost.Ins.QueryByStar(card.TypeID, star);
        return !!cost && MainCommon.CheckItemNumEx(cost.costItem, cost.costNum);
    }

    private canFillCoopPlace(): boolean {
        if (!ui.callInsFn('ExpTeamMgr', 'hasTeam')) return false;
        const empty = GM_TEAM_POS_SORT.filter((_, i) => !VQCardInfoMgr.Ins.GetCardBySJPos(i + 1)),
            isOpen = (pos: number) => BtlPosMgr.Ins.isOpened(pos) || MainCommon.CheckTeamLev(BtlPosActMgr.Ins.getInfo(pos)?.[1] ?? 0);
        return empty.some(isOpen) && ownedGods().length >= Math.max(MIN_TEAM_CARDS, FORMATION_COOP_SJ_NUM - empty.length + 1);
    }

    GetFlag(): boolean {
        return this.activeObj.size + this.battleObj.size + this.upObj.size > 0 || this.GetStarUpFlag(GOD_DOT.inBattle);
    }

    GetCardFlag(type: number): boolean {
        return this.GetActiveFlag(type) || this.GetBattleFlag(type) || this.GetUpFlag(type) || this.GetStarUpFlag(GOD_DOT.inBattle, type);
    }

    GetActiveFlag(type: number): boolean {
        return this.activeObj.has(type);
    }

    GetUpFlag(type: number): boolean {
        return this.upObj.has(type);
    }

    GetBattleFlag(type: number): boolean {
        return this.battleObj.has(type);
    }

    GetAllBattleFlag(): boolean {
        return this.battleObj.size > 0;
    }

    /** @param place one of `GOD_DOT` @param type 0 for any card */
    GetStarUpFlag(place: number, type = 0): boolean {
        return type ? this.starUpObj.get(type) === place : [...this.starUpObj.values()].includes(place);
    }

    /** As `GetCardFlag` without the star, and a rank counts only while it lags behind the player's level. */
    GetLevLimitFlag(type: number): boolean {
        const rank = VQCardInfoMgr.Ins.GetCardInfoByTypeId(type)?.rank ?? 0;
        return (
            (this.GetUpFlag(type) && MainCommon.CheckTeamLev(rank + FLAG_SHOW_MERCENARY_LEV)) ||
            this.GetActiveFlag(type) ||
            this.GetBattleFlag(type)
        );
    }
}
