import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    ACTIVITY,
    ATTR,
    BsnsSerInfoMgr,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    EVT_ACTIVITY_MAPS,
    EVT_CARD_GAINED,
    EVT_LOTTERIES,
    EVT_LOTTERY_FREE_DRAWS,
    EVT_PET_CALL,
    EVT_RELOGIN,
    EVT_SERVER_TICK,
    EVT_SHOP_GOODS,
    FLAG,
    FlagBase,
    GeneralLotteryMgr,
    idsBetween,
    ITEM,
    LIGHT_PET_PAGE,
    LightPetDayGiftMgr,
    LOTTERY_TREASURE_COST_ITEM,
    MainCommon,
    PET_CALL_PAGES,
    PET_PARK_LOTTERY,
    PetCallMgr,
    s_activity_instance,
    s_card,
    s_map,
    s_pet_call,
    s_shop,
    s_sys_open_limit,
    SHOP,
    SYSTEM,
    ui,
    VQActivityMapMgr,
    VQShopMgr,
    VQUserCardInfoMgr,
    WND,
    type FlagTriggers,
    type s_shop_item,
} from '#game';

/** The key of `PetCallFlag` that stands for all pages. */
const ANY_PAGE = 0;
export const LIGHT_PET_DOT = { awaken: 1, dayGift: 3 } as const;
const PARK_DRAWS = [1, 10, 50];

/** By page: its next pet can be paid. */
export class PetCallFlag extends FlagBase {
    static get Ins(): PetCallFlag {
        return Ins(PetCallFlag);
    }

    override flagID = FLAG.petCall;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ATTR.flags, ITEM.petCallItem], events: [EVT_PET_CALL, EVT_SHOP_GOODS] };
    }

    override UpdateOp(): void {
        this.Reset();
        const call = PetCallMgr.Ins;
        if (call.hasLightPets() || !call.checkOpen()) return;
        for (const page of idsBetween(1, PET_CALL_PAGES)) {
            const next = !call.isFinished(page) && s_pet_call.Ins.getOrderItem(page, call.getOrder(page)),
                good = next && VQShopMgr.Ins.GetShopByType(SHOP.petCall)?.GetShopItemEx(next.goodId);
            if (good && good.getValidBuyCost().every(cost => this.holds(cost.costItem, cost.costNum)))
                for (const key of [page, ANY_PAGE]) this.Set(true, key);
        }
    }
}

/** A light pet is sold once, and not to a player who has it from elsewhere. */
export function isLightPetOnSale(good: s_shop_item): boolean {
    return good.hasByeNum < good.canbyeNum && !VQUserCardInfoMgr.Ins.isAtHand(s_card.Ins.GetAcivateCard(good.idItemType));
}

/** The light pets are sold from the end of the call's fourth page on, and take its place after the last. */
const areLightPetsOpen = (): boolean => PetCallMgr.Ins.hasLightPets() || PetCallMgr.Ins.isFinished(LIGHT_PET_PAGE);

/** By `LIGHT_PET_DOT`. */
export class LightPetAwakeFlag extends FlagBase {
    static get Ins(): LightPetAwakeFlag {
        return Ins(LightPetAwakeFlag);
    }

    override flagID = FLAG.lightPetAwake;

    /** In the order of the shop's table. */
    private _awakeFlag: boolean[] = [];
    private _visited = false;

    constructor() {
        super();
        Observer.addEventListener(EVT_RELOGIN, () => (this._visited = false));
    }

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.flags], events: [EVT_SHOP_GOODS, EVT_ACTIVITY_INFO, EVT_CARD_GAINED, EVT_PET_CALL] };
    }

    override UpdateOp(): void {
        const shop = areLightPetsOpen() ? VQShopMgr.Ins.GetShopByType(SHOP.lightPets) : undefined,
            rows = s_shop.Ins.Query(SHOP.lightPets) ?? [];
        this.watch({ attrs: [...VQShopMgr.Ins.getCostItems(SHOP.lightPets), ...rows.map(row => row.idItemType)] });
        this._awakeFlag = rows
            .map(row => shop?.GetShopItemEx(row.goodID))
            .map(good => !!good && isLightPetOnSale(good) && VQShopMgr.Ins.IsCanBuyItem(good));
        this.Set(this._awakeFlag.includes(true), LIGHT_PET_DOT.awaken);
        this.Set(
            areLightPetsOpen() && (!this._visited || BsnsSerInfoMgr.Ins.IsCanGet(LightPetDayGiftMgr.Ins.actType)),
            LIGHT_PET_DOT.dayGift,
        );
    }

    getAwakeFlag(index: number): boolean {
        return this._awakeFlag[index] ?? false;
    }

    /** The daily gift was looked at. */
    setVisited(): void {
        this._visited = true;
        this.Notify();
    }
}

/** By the number of draws in the park: it is free, or the tickets are held. */
export class LotrTreasureFlag extends FlagBase {
    static get Ins(): LotrTreasureFlag {
        return Ins(LotrTreasureFlag);
    }

    override flagID = FLAG.lotrTreasure;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, LOTTERY_TREASURE_COST_ITEM], events: [EVT_LOTTERIES, EVT_LOTTERY_FREE_DRAWS] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!s_sys_open_limit.Ins.checkOpen(SYSTEM.petPark)) return;
        for (const count of PARK_DRAWS) this.Set(MainCommon.CheckItemNumEx(LOTTERY_TREASURE_COST_ITEM, count), count);
        if (GeneralLotteryMgr.Ins.GetFreeTime(PET_PARK_LOTTERY) > 0) this.Set(true, 1);
    }
}

export function petDungeonAttempts(): number {
    return (
        VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.petDungeon)?.RemainAmount ?? s_activity_instance.Ins.GetFightNum(ACT_TYPE.petDungeon)
    );
}

/** The dungeon runs, and an attempt is left that the player's level allows. */
export class PetDungeonFlag extends FlagBase {
    static get Ins(): PetDungeonFlag {
        return Ins(PetDungeonFlag);
    }

    override flagID = FLAG.petDungeon;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_ACTIVITY_LIST, EVT_ACTIVITY_INFO, EVT_ACTIVITY_MAPS, EVT_SERVER_TICK] };
    }

    override UpdateOp(): void {
        // Without the room list no attempt can be used, and the dot would never go out.
        const isOpen = BsnsSerInfoMgr.Ins.canShowAct(ACTIVITY.petDungeon) && s_map.Ins.QueryFst(ACT_TYPE.petDungeon)?.can_fight;
        this.Set(ui.isBuilt(WND.petDungeonRooms) && !!isOpen && petDungeonAttempts() > 0);
    }
}
