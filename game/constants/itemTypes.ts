/** Item types that rules name. A name that begins with `first` starts a run of numbers. */
export const ITEM = {
    card: 1, // stands for a card in awards; the count is the card type
    exp: 3, // team experience (a player attribute)
    lotteryTicketA: 6, // lottery item; its gain wakes the lottery dot
    lotteryTicketB: 7, // second lottery item; its gain wakes the lottery dot
    livenessExp: 8, // shown in the toast when liveness is gained
    luckyKey: 11, // pays the day's first lucky-lottery draw
    bossRebirthTicket: 12, // revives a world or hunt boss below level 300
    highBossRebirthTicket: 13, // revives a world or hunt boss from level 300 on
    lotteryBoxPoints: 14, // currency of shop 128, shown by the lottery box
    shopCurrency15: 15, // watched by the general shop's header; no more is given
    moneyExchangeTicket: 16, // pays one exchange into money
    rouletteKey: 20, // held count shown by the roulette activity
    quickBuyItem21: 21, // only named by the quick-buy window's layout
    arenaTicket: 22, // pays an arena challenge after the free ones
    gloryTicket: 23, // pays a glory fight after the free ones
    altarScore: 24, // stands for the god-mercenary altar's score in the ways-to-get tip
    serverEnvelopeTicket: 25, // allows a server red-envelope grab past the daily limit
    guildEnvelopeTicket: 26, // allows a guild red-envelope grab past the daily limit
    taskResetTicket: 27, // resets the treasure task
    composeMaterial29: 29, // material watched by the compose window; quick-buy offers its way
    wingRankItem: 32, // rank-up material of wings
    mountRankItem: 33, // rank-up material of mounts
    weaponRankItem: 34, // rank-up material of god weapons
    talismanRankItem: 35, // rank-up material of talismans
    petRankItem: 36, // rank-up material of pets (mercenaries); a rebirth returns it
    formationRankItem: 37, // rank-up material of card kind 10
    stateRankItem: 38, // rank-up material of card kind 11
    beastRankItem: 39, // rank-up material of card kind 12
    lineageRankItem: 40, // rank-up material of card kind 13
    maidRankItem: 41, // rank-up material of card kind 15
    warBookRankItem: 42, // rank-up material of card kind 16
    godSpearRankItem: 43, // rank-up material of card kind 17
    specialArmourRankItem: 44, // rank-up material of card kind 18
    cardMaterial45: 45, // watched by the card windows; no more is given
    ringRankItem: 46, // growth material of the wedding ring
    shop213Currency: 47, // earned by couples; currency of shops 180 and 213
    shop212Currency: 48, // earned by couples; currency of shops 181 and 212
    climbTicket: 55, // opens the second run of the climbing map
    arenaRankTicket: 58, // extra reward of the arena's first 30 on certain weekdays
    chipPkTicket: 59, // pays a chip PK fight after the free ones
    composeMaterial61: 61, // material watched by the compose window
    rebirthItem: 64, // watched by the rebirth windows of pets and god mercenaries
    eightDayBossItem: 65, // pays the eight-day boss's paid fights; the rebirth windows watch it too
    yearBossCostItem: 67, // pays an extra year-boss fight (YEAR_BOSS_COST_ITEM)
    trainingValue: 70, // the first of the two values that money is converted into
    trainingValue2: 71,
    luckyBoxKeyA: 72, // key of the first kind of the treasure map's lucky boxes
    luckyBoxKeyB: 73, // key of the second kind of the treasure map's lucky boxes
    wheelPrize80: 80, // prize on position 2 of the treasure wheel
    petShopCurrency: 81, // currency of shop 117, the pet shop
    weekLuckTicket: 82, // turns a weekly luck card; currency of shop 110
    petWashCostItem: 83, // washes a pet's skills (PET_WASH_COST_ITEM)
    petWashProCostItem: 84, // locks a skill during a wash (PET_WASH_PRO_COST_ITEM)
    lotteryPetparkCostItem: 85, // currency of the pet park and its shop 198 (LOTTERY_PETPARK_COST_ITEM)
    lotteryTreasureCostItem: 86, // ticket of the pet treasure draw (LOTTERY_TREASURE_COST_ITEM)
    seasonPassExp: 87, // its icon stands for the season pass's experience
    viePoints: 88, // currency of shop 146, the vie battle's shop
    skillSoulBookA: 90, // first of three materials that the skill-soul dot watches
    skillSoulBookB: 91, // second skill-soul material; the rank book that tutors and pupils earn
    skillSoulBookC: 92, // third of three materials that the skill-soul dot watches
    lookSmeltCurrency: 93, // from splitting looks; currency of shop 165
    pupilToken: 94, // needed to take a pupil
    tutorPoints: 95, // earned by tutors; currency of shop 166
    prayerItem: 96, // pays one prayer to the guild beasts
    headRankItem: 98, // promotes the head rank
    gloryCurrency: 99, // won on the glory ladders, currency of their shop 209
    premiumMoney: 100, // bought by recharge; tables call it emoney (a player attribute)
    money: 101, // ordinary money, gold (a player attribute)
    giftMoney: 102, // gift (bound premium) money; premium money may make up for it (a player attribute)
    pkPoints: 104, // currency of the arena shops 3 and 25
    guildContribution: 107, // currency of the guild shops (a player attribute)
    worldBossTicket: 109, // ticket of activity type 53, the new world bosses
    shop7Currency: 112, // currency of shop 7; the recruit dot watches it
    goldEquipCurrency: 113, // from splitting gold equipment; currency of shop 115
    friendPoints: 114, // shown by the friends window; currency of shop 134; recruit prices watch it
    varianceStone: 115, // pays a step of a pet's variation
    eggHammer: 116, // opens one golden egg
    luckyWheelTicket: 117, // pays one spin of the lucky wheel
    serverWarPoints: 118, // currency of the server-war shops 139 and 140
    eggPoints: 119, // currency of lottery shop 141; never listed in draw results
    luckyWheelPoints: 120, // ranks the lucky wheel; currency of shop 142; never listed in draw results
    treasureWheelPoints: 121, // shown by the treasure wheel; currency of shop 196
    huntBossTicket: 122, // pays a hunt-boss attempt (activity type 6)
    dartRobTicket: 124, // pays robbing an escort (activity type 58)
    dartRefreshTicket: 125, // pays a refresh of the escort's cart
    treasureWheelTicket: 126, // pays one draw of the treasure wheel
    recruitTicket: 127, // pays one god-mercenary recruit draw
    firstGuildItem: 150, // 150 to 159: guild contribution items; a gain wakes the guild dot
    firstComposeMaterial: 170, // 170 to 179: materials that the compose window watches; 170 leads shop 165
    firstGrowthItem: 200, // 200 to 211: second growth material of the kinds of items 32 to 35 and 37 to 44
    composedRankItem: 212, // rank-up material that is got by composing
    ringGrowthItem: 213, // second growth material of the wedding ring
    firstHighComposeMaterial: 360, // 360 to 399: materials that the compose window watches
    freeBuyItem: 460, // got only from the zero-price package of kind 2
    firstRedChip: 480, // 480 to 489: chips of red equipment
    godBeastCostItem: 550, // pays for god beasts; the call windows watch it too
    shop207Currency: 552, // currency of shop 207
    firstSeniorShopCurrency: 560, // 560 to 571: currency of the senior team shop, one for each level bracket (SENIOR_SHOP_TYPEID)
    recruitMaterial711: 711, // watched by the recruit dot; no more is given
    jobChangeItem: 800, // pays a change of job; counts as time-limited in the bag
    livenessPoints: 900, // points in the reward bundles of daily tasks
    chatItem: 901, // five pay a line on a paid chat channel
    soulPosOpenCostItem: 913, // opens a spirit slot (SOUL_POS_OPEN_COST_ITEM)
    godStarStone: 919, // pays god-star steps; can be bought automatically
    amuletProtect: 920, // protects an amulet's star-up (AMULET_PROTECT_TYPEID)
    petCallItem: 921, // currency of the pet call (awakening), shop 244
    guildMaterial922: 922, // watched by the guild dot beside the contribution; no more is given
    roleSkillBook: 923, // raises the hero's skills
    offlineGift1h: 930, // worth 1 hour of offline income
    offlineGift8h: 931, // worth 8 hours of offline income
    offlineGift24h: 932, // worth 24 hours of offline income
    recastStone: 933, // pays recasting amulets and passing on their skills
    voyagePoints: 940, // pay a voyage of the god exploration
    voyageRefreshItem: 941, // refreshes the voyages after the free refreshes
    relicMaterial: 942, // a change refreshes the god relic's exchange
    godExploreSpeedItem: 944, // finishes a voyage at once
    contendScore: 946, // shows the score gained in the guild contend
    godKingGift: 953, // shown as the gift of the god king altar's award
    kingGodWayPoints: 954, // currency of the king god way's shop
    mineCurrency: 960, // mined by the minute; currency of shop 248
    mineScore: 961, // its icon stands for a mine's score
    petEquipEssence: 964, // from dismantling pet equipment; currency of shop 249
    petEquipRecastItem: 965, // watched by the recast window of pet equipment
    petGearCore: 966, // builds pet equipment, as does the next
    petGearIron: 967,
    petBoxKey: 968, // opens boxes of pet equipment
    firstCardSkillBook: 1000, // 1000 to 1099: books for the skills of the card sub-systems (1013 apart)
    petDungeonCurrency: 1013, // currency of the pet dungeon's shop
    wheelLookPrize: 2100, // stands on the treasure wheel for the items 12007500 to 12007599
    wheelRankPrize: 2101, // stands on the treasure wheel for the rank-up materials 32 to 44
    spiritDew: 2104, // feeds the hero's spirit
    skillEssence: 2106, // raises the skills of cards and looks
    firstWildPet: 3000, // 3000 to 3199: wild pets
    firstBabyPet: 3200, // 3200 to 3399: baby pets
    firstRareBabyPet: 3300, // 3300 to 3399: rare baby pets
    firstQuietItem: 5000, // 5000 to 5999: their gain wakes no red dot
    firstPetSkillItem: 6000, // 6000 to 6999: a change rebuilds the pet's skills; a missing-item text of their own
    firstUsableItem: 8000, // 8000 to 8999: can be used from the bag
    moneyBox: 8002,
    materialBox: 8003,
    firstJewel: 10001, // 10001 to 11399: jewels
    firstAutoUseItem: 35003, // 35003 to 35007, 35030 to 39999 and 2230007: used as soon as they arrive
    firstTmItem: 40000, // 40000 to 40200: the items of IsTM
    godMercenaryCurrency: 50000, // from splitting god-mercenary chips; currency of shop 205
    callItem: 50001, // cost item of the god-mercenary calls
    godMercenaryDrug: 50002, // pays the talents that god mercenaries learn
    godEquipMaterial: 50003, // watched by the god equipment window and its suit dots
    godKingSpar: 50004, // spar of the god king altar; also watched by the calls, and pays a starshine amulet's change to element 4
    amuletMaterialA: 50010, // first cost item that the amulet compose and recast windows watch
    amuletMaterialB: 50011, // second cost item that the amulet compose and recast windows watch
    soulCoin: 50012, // from splitting god equipment or an exchange; currency of shop 208
    artifactMaterial: 50013, // raises god artifacts; returned when they are split
    firstSoulItem: 50014, // 50014 to 50030: soul items, 30 of which open a gift (SoulPackage)
    soulShopResetItem: 51000, // resets the soul-equipment shop (GM_SOUL_EQP_SHOP_RESET_COST_ITEM_TYPE)
    holyBeastCostItem: 52000, // pays for holy beasts; 52000 to 52099 are found on the treasure map
    beastTicket: 52010, // turns a holy beast wheel
    rareBeastTicket: 52011,
    huntScore: 56000, // the player's hunt score
    firstActivationCard: 60000, // 60000 to 60499: activation cards of god mercenaries
    firstGodMercenaryChip: 60500, // 60500 to 60898: chips of god mercenaries (as fragments up to 61000)
    godPill: 90007, // 20 rank experience for a god mercenary (GM_UP_COST_ITEM1)
    highGodPill: 90008, // 50 rank experience for a god mercenary (GM_UP_COST_ITEM2)
    guildWorshipItem: 90011, // pays the third kind of worship in the guild hall
    firstTotemMaterial: 100000, // 100000 to 100003: pay the star steps of totems
    wheelPrize2000004: 2000004, // prize on position 6 of the treasure wheel
    wheelPrize2001007: 2001007, // prize on position 9 of the treasure wheel
    wheelPrize2002008: 2002008, // prize on position 5 of the treasure wheel
    treasureTenGift: 2004046, // gift named for ten pet treasure draws (TREASURE_TEN_GIFT)
    wheelPrize2005004: 2005004, // prize on position 11 of the treasure wheel
    wheelPrize2005007: 2005007, // prize on position 3 of the treasure wheel
    firstSkinChip: 3000000, // 3000000 to 3009998: chips of looks; 3000009, 3001006, 3001009, 3002009, 3003006, 3003009 are festival prizes
    firstPetActivationItem: 12001000, // activation items of pets; 12001000, 12001010, 12001012 to 12001015 and 12001102 are shown by id
    firstPetChip: 12002000, // 12002000 to 12002998: fragments from which cards are made
    firstFashionItem: 12005000, // 12005000 to 12006999: their gain wakes the fashion dot
    firstWheelLookItem: 12007500, // 12007500 to 12007599: shown as item 2100 on the treasure wheel
    firstWeddingRingItem: 12007901, // 12007901 to 12007903: the rings shown on the wedding packages
    wheelPrize13001000: 13001000, // prize on position 7 of the treasure wheel
    sealStone: 14000100, // pays the jewel-seal draws
    firstJewelPackage: 14000101, // 14000101 to 14000103: the jewel packages of 1, 10 and 50 draws
    wheelPrize14100101: 14100101, // prize on position 1 of the treasure wheel
    enhanceStone: 14400000, // enhances the positions of equipment; 14400000 to 14499999: their gain wakes the equipment-enhance dot
    magicStone: 14400001, // raises the magic rank of equipment
    festivalTicket: 14500000, // pays a draw of the festival lottery
    festivalPoints: 14500001, // currency of the festival's shops
    firstFestivalCollectItem: 14500002, // 14500002 to 14500004 and 14500006 to 14500008: the six items that the festival collects
    festivalPrize: 14500005, // filler prize of the festival lottery
    festivalRareCurrency: 14500009, // second currency of the festival's shops
    mergeLotteryTicket: 14500010, // pays a draw of the merged server's lottery
    firstWearableItem: 24000000, // 24000000 to 24999999: the held count leaves out the worn pieces
    skillBookPrefix: 60000000, // a skill book is this plus the skill id
    firstPetSkillBook: 62000001, // 62000001 to 62999999: skill books of pets
    firstRechargeShowItem: 70400000, // 70400000 and 70400001: featured recharge rewards with an effect of their own
    idleGainItem: 70800018, // gives idle gains, and with them 20 voyage points a minute
    firstPetEquipBox: 70900001, // 70900001 to 70900018: pet-equipment boxes
    firstBeginnerPackage: 73000000, // 73000000 to 73000999: beginner packages, opened from a team level on
    treasureMap: 77001000, // treasure map
    rareTreasureMap: 77001001, // better treasure map; composed or bought
    firstDockBoost: 78000000, // 78000000 to 78000002: add 30, 50 and 100 percent of power to a dock voyage
    merChipPrefix: 80000000, // a card's chip is this plus the card type
    climbShopCurrency: 82000116, // the climbing map's shop shows its count
    lightPetGood: 84000005, // can be bought only once the light pets are unlocked
    firstEquip: 90000000, // 90000000 to 109999999: role equipment (rows of s_equip)
    firstGodEquip: 110000000, // 110000000 to 110999998: god equipment (rows of s_equip)
    firstRebornEquip: 111000000, // 111000000 to 111999998: reborn equipment
    firstAmulet: 120000000, // 120000000 to 120000099: amulets
    amulet: 120000003, // the amulet with a tip of its own
    starAmulet: 120000004, // starshine amulet, which carries an element
    firstSplitSoulItem: 120000300, // 120000300 to 120000499: split into soul coins like god equipment
    firstRebornGodEquip: 140000000, // 140000000 to 149999998: reborn god equipment
} as const;
