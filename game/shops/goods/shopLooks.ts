import { ITEM, SHOP, VQShopMgr } from '#game';
import { TEXT } from '#texts';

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
    title: TEXT.shop,
    currency: ITEM.giftMoney,
    note: TEXT.shopkeeperWelcome,
    showsLockValue: false,
    locked: TEXT.notUnlockedYet,
    unlocked: TEXT.purchaseLimit,
    limit: TEXT.purchaseLimit,
};

const byProgress = (note: number, locked: number) => ({ note, locked, showsLockValue: true });

const LOOKS: Record<number, Partial<ShopLook>> = {
    [SHOP.honour]: { title: TEXT.honourShop, currency: ITEM.pkPoints },
    [SHOP.recruit]: { title: TEXT.recruitShop, currency: ITEM.shop7Currency },
    [SHOP.guild]: { title: TEXT.guildShop, currency: ITEM.guildContribution, locked: TEXT.unlocksAtGuildLevel },
    [SHOP.arena]: { title: TEXT.arenaShop, currency: ITEM.pkPoints, locked: TEXT.goodNeedsArenaPlace, unlocked: TEXT.arenaGoodsExchanged },
    [SHOP.giftMoney]: { title: TEXT.boundPremiumShop, currency: ITEM.weekLuckTicket },
    [SHOP.premium]: { title: TEXT.premiumShop, currency: ITEM.premiumMoney },
    [SHOP.materialCopy]: { title: TEXT.materialShop, ...byProgress(TEXT.materialCopyFights, TEXT.goodNeedsFights) },
    [SHOP.personalBoss]: { title: TEXT.personalBossShop, ...byProgress(TEXT.personalBossFights, TEXT.goodNeedsFights) },
    [SHOP.areaBoss]: { title: TEXT.areaBossShop, ...byProgress(TEXT.areaBossFights, TEXT.goodNeedsFights) },
    [SHOP.equipmentCopyPoints]: {
        title: TEXT.equipmentWelfareShop,
        currency: ITEM.goldEquipCurrency,
        ...byProgress(TEXT.equipmentCopiesPassed, TEXT.goodNeedsCopiesPassed),
    },
    [SHOP.equipmentCopy]: { currency: ITEM.goldEquipCurrency, ...byProgress(TEXT.equipmentCopiesPassed, TEXT.goodNeedsCopiesPassed) },
    [SHOP.pets]: { title: TEXT.petShop, currency: ITEM.petShopCurrency, note: TEXT.petShopkeeperNote },
    [SHOP.fashion]: { title: TEXT.lookShop, currency: ITEM.premiumMoney, note: TEXT.lookShopkeeperNote },
    [SHOP.treasureBox]: { title: TEXT.treasureBoxShop, currency: ITEM.lotteryBoxPoints },
    [SHOP.guildGoods]: byProgress(TEXT.currentGuildLevel, TEXT.unlocksAtGuildLevel),
    [SHOP.friends]: { title: TEXT.friendshipShop, currency: ITEM.friendPoints },
    [SHOP.supply]: { title: TEXT.supplyShop, ...byProgress(TEXT.supplyCopyFights, TEXT.goodNeedsSupplyFights) },
    [SHOP.serverWarStars]: {
        title: TEXT.serverWarStarShop,
        ...byProgress(TEXT.serverWarStarsSoFar, TEXT.goodNeedsStars),
        unlocked: TEXT.starGoodsExchanged,
        rules: [TEXT.starShopRulesTitle, TEXT.starShopRules],
    },
    [SHOP.serverWarPoints]: { title: TEXT.serverWarPointShop, currency: ITEM.serverWarPoints, limit: TEXT.serverWarExchangeLimit },
    [SHOP.serverWarFights]: { title: TEXT.serverWarFightShop, currency: ITEM.serverWarPoints, locked: TEXT.goodNeedsServerWarFights },
    [SHOP.goldenEggs]: { title: TEXT.goldenEggShop, currency: ITEM.eggPoints },
    [SHOP.luckyWheel]: { title: TEXT.luckyWheelShop, currency: ITEM.luckyWheelPoints },
    [SHOP.bosses]: { title: TEXT.bossShop, ...byProgress(TEXT.bossFightsSoFar, TEXT.goodNeedsFights) },
    [SHOP.viePoints]: { title: TEXT.viePointShop, currency: ITEM.viePoints },
    [SHOP.activationCards]: {
        title: TEXT.spareLookShop,
        currency: ITEM.lookSmeltCurrency,
        note: TEXT.splitLooksNote,
        rules: [TEXT.spareLookShopRulesTitle, TEXT.spareLookShopRules],
    },
    [SHOP.tutor]: { title: TEXT.tutorShop, currency: ITEM.tutorPoints },
    [SHOP.love]: { title: TEXT.loveItemShop, limit: TEXT.loveGoodsBought },
    [SHOP.loveLooks]: { title: TEXT.loveLookShop, limit: TEXT.loveGoodsBought },
    [SHOP.treasureWheel]: { title: TEXT.treasureShop, currency: ITEM.treasureWheelPoints },
    [SHOP.seniorTeam]: { title: TEXT.teamShop, note: TEXT.teamShopkeeperNote },
    [SHOP.petPark]: { title: TEXT.treasureShop, currency: ITEM.lotteryPetparkCostItem },
    [SHOP.godTrial]: {
        title: TEXT.godTrialShop,
        currency: ITEM.godMercenaryCurrency,
        note: TEXT.splitGodChipsNote,
        locked: TEXT.goodNeedsTrialFloor,
    },
    206: { currency: ITEM.premiumMoney },
    [SHOP.expedition]: { title: TEXT.expeditionShop, currency: ITEM.shop207Currency, locked: TEXT.goodNeedsExpeditionStage },
    [SHOP.artifacts]: { currency: ITEM.soulCoin },
    [SHOP.godPk1]: { title: TEXT.gloryShop, currency: ITEM.gloryCurrency, limit: TEXT.gloryExchangeLimit },
    [SHOP.godPk2]: { title: TEXT.middleGloryShop },
    [SHOP.godPk3]: { title: TEXT.highGloryShop },
    [SHOP.marriage]: { title: TEXT.marriageShop, currency: ITEM.shop212Currency },
    [SHOP.romance]: { title: TEXT.romanceShop, currency: ITEM.shop213Currency },
    [SHOP.global]: { title: TEXT.limitedShop, currency: ITEM.premiumMoney, note: TEXT.limitedShopRefillsIn },
    [SHOP.godTrialElements]: { title: TEXT.godTrialShop },
    [SHOP.rankPlace]: { title: TEXT.rankPlaceShop, locked: TEXT.goodNeedsPlace, unlocked: TEXT.rankGoodsExchanged },
    [SHOP.petEquipment]: { title: TEXT.petEquipmentBox, currency: ITEM.petEquipEssence },
};

export const shopLookOf = (type: number): ShopLook => ({ ...USUAL, ...LOOKS[type] });

/** The currency that a shop's header shows: its own, unless none of its goods costs that. */
export function shopCurrencyOf(type: number): number {
    const { currency } = shopLookOf(type),
        goods = VQShopMgr.Ins.GetShopArr(type);
    return goods.some(good => good.usCellType === currency) ? currency : goods[0]?.usCellType || currency;
}
