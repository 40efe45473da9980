import { ITEM, SHOP, VQShopMgr } from '#game';

/** How a shop presents itself; all but the currency are text ids. */
export interface ShopLook {
    title: number;
    currency: number;
    /** What the shopkeeper says. It may hold links. */
    note: number;
    /** The note is followed by the player's lock value. */
    showsLockValue: boolean;
    /** A good's limit line: while it is locked, once it is unlocked, and for a good without a lock. */
    locked: number;
    unlocked: number;
    limit: number;
    rules?: [title: number, text: number];
}

const USUAL: ShopLook = {
    title: 40000102,
    currency: ITEM.giftMoney,
    note: 77230001,
    showsLockValue: false,
    locked: 40000253,
    unlocked: 40000251,
    limit: 40000251,
};

const byProgress = (note: number, locked: number) => ({ note, locked, showsLockValue: true });

const LOOKS: Record<number, Partial<ShopLook>> = {
    [SHOP.honour]: { title: 10200024, currency: ITEM.pkPoints },
    7: { title: 40000103, currency: ITEM.shop7Currency },
    [SHOP.guild]: { title: 34000421, currency: ITEM.guildContribution, locked: 34000429 },
    [SHOP.arena]: { title: 10200025, currency: ITEM.pkPoints, locked: 40000252, unlocked: 38400575 },
    [SHOP.giftMoney]: { title: 30000044, currency: ITEM.weekLuckTicket },
    [SHOP.premium]: { title: 30000045, currency: ITEM.premiumMoney },
    [SHOP.materialCopy]: { title: 10100089, ...byProgress(40003101, 10100092) },
    [SHOP.personalBoss]: { title: 10100090, ...byProgress(40003102, 10100092) },
    [SHOP.areaBoss]: { title: 10100091, ...byProgress(40003103, 10100092) },
    [SHOP.equipmentCopyPoints]: { title: 33000104, currency: ITEM.goldEquipCurrency, ...byProgress(33000096, 33000097) },
    [SHOP.equipmentCopy]: { currency: ITEM.goldEquipCurrency, ...byProgress(33000096, 33000097) },
    [SHOP.pets]: { title: 34000124, currency: ITEM.petShopCurrency, note: 33000158 },
    [SHOP.fashion]: { title: 34000529, currency: ITEM.premiumMoney, note: 77230002 },
    128: { title: 40006310, currency: ITEM.lotteryBoxPoints },
    [SHOP.guildGoods]: byProgress(34000423, 34000429),
    [SHOP.friends]: { title: 34000528, currency: ITEM.friendPoints },
    [SHOP.supply]: { title: 34000582, ...byProgress(34000583, 34000599) },
    [SHOP.serverWarStars]: { title: 10100220, ...byProgress(10100242, 10100227), unlocked: 38400580, rules: [39000329, 39000330] },
    [SHOP.serverWarPoints]: { title: 38300137, currency: ITEM.serverWarPoints, limit: 38400581 },
    [SHOP.serverWarFights]: { title: 10100222, currency: ITEM.serverWarPoints, locked: 10100228 },
    [SHOP.byLevel]: { title: 34000618, currency: ITEM.eggPoints },
    [SHOP.luckyWheel]: { title: 40007103, currency: ITEM.luckyWheelPoints },
    145: { title: 4009801, ...byProgress(40003104, 10100092) },
    [SHOP.activityPoints]: { title: 40006657, currency: ITEM.viePoints },
    [SHOP.activationCards]: { title: 34000665, currency: ITEM.lookSmeltCurrency, note: 34000664, rules: [34000678, 34000679] },
    166: { title: 40007455, currency: ITEM.tutorPoints },
    [SHOP.love]: { title: 5000004, limit: 5000006 },
    [SHOP.loveLooks]: { title: 5000005, limit: 5000006 },
    196: { title: 3400917, currency: ITEM.treasureWheelPoints },
    [SHOP.seniorTeam]: { title: 700000101, note: 700000102 },
    [SHOP.petPark]: { title: 3400917, currency: ITEM.lotteryPetparkCostItem },
    [SHOP.godTrial]: { title: 34005005, currency: ITEM.godMercenaryCurrency, note: 34005006, locked: 38400134 },
    206: { currency: ITEM.premiumMoney },
    207: { title: 38400014, currency: ITEM.shop207Currency, locked: 34000960 },
    [SHOP.artifacts]: { currency: ITEM.soulCoin },
    [SHOP.godPk1]: { title: 3400110, currency: ITEM.gloryCurrency, limit: 38400577 },
    [SHOP.godPk2]: { title: 3400111 },
    [SHOP.godPk3]: { title: 3400112 },
    212: { title: 34005171, currency: ITEM.shop212Currency },
    213: { title: 34005172, currency: ITEM.shop213Currency },
    [SHOP.global]: { title: 3400185, currency: ITEM.premiumMoney, note: 3400190 },
    [SHOP.godTrialElements]: { title: 34005005 },
    [SHOP.rankPlace]: { title: 38400178, locked: 38400179, unlocked: 38400579 },
    [SHOP.petEquipment]: { title: 38900021, currency: ITEM.petEquipEssence },
};

export const shopLookOf = (type: number): ShopLook => ({ ...USUAL, ...LOOKS[type] });

/** The currency that a shop's header shows: its own, unless none of its goods costs that. */
export function shopCurrencyOf(type: number): number {
    const { currency } = shopLookOf(type),
        goods = VQShopMgr.Ins.GetShopArr(type);
    return goods.some(good => good.usCellType === currency) ? currency : goods[0]?.usCellType || currency;
}
