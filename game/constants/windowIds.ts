/** Every window by name. A listed window without a class opens nothing. */
export const WND = {
    commandConsole: 1, // hidden command console for testers
    diagnosticLog: 2, // hidden diagnostic log
    mapTransition: 3, // cover while the next map loads
    firstMapTransition: 4, // a new player's transition with tip pages
    levelUp: 6, // banner of a new team level
    systemOpened: 7, // a system that the new level opens
    systemOpenedBackdrop: 8, // backdrop behind the system-opening show
    skillTip: 9, // general tip of one skill
    promotionShow: 10, // a card's new rank and model
    promotionShowSecond: 11, // second form of the promotion show
    starLevelShow: 12, // a god mercenary's new star level
    highestRankNotice: 13, // a god mercenary reached the highest rank
    newLookNotice: 14, // a god mercenary unlocked a new look
    skillSlotNotice: 15, // a god mercenary unlocked an extension-skill slot
    soulRankShow: 16, // a god mercenary's new soul level
    petExtraStarResult: 17, // a light or dark pet's new extra star
    talentBoxNotice: 18, // a god mercenary's talent box opened
    starUnlockShow: 19, // what a card's new star unlocked
    cardGainedNotice: 20, // a card of kind 14 was gained
    petCatchAward: 21, // the caught pet
    petCatch: 22, // claims a caught pet
    connectionLost: 24, // prompt after the connection is lost
    networkWait: 25, // notice while the server does not answer
    worldMapPrompt: 26, // countdown that leads to the world map
    confirm: 29, // general question with OK and Cancel
    lookRankShow: 30, // rank-up show of a look card
    authorisationPrompt: 31, // prompt while the platform asks for permission
    callCostShort: 32, // buys a call's missing cost
    guildEnvelopePrompt: 33, // prompt to grab a member's red envelope
    cumulativeTotalEmbedded: 34, // the cumulative-total page inside another window
    accountSignIn: 35, // the game's own account login
    nativeSplash: 37, // start picture of the native shell
    loginNotice: 38, // public notice of the login screens
    shareTips: 39, // hint on how to share
    guidePrompt: 40, // one-time explanation of a feature
    guideTalk: 41, // a guide figure's typed-out text
    createRole: 42, // job, sex and name of a new role
    privacyPolicy: 43, // the privacy policy
    connecting: 44, // cover while a server is being connected
    serverList: 47, // choice of the game server
    startScreen: 48, // chosen server and the begin button
    loading: 49, // progress of loading resources, with tips
    secondLoading: 50, // another loading screen, only asked whether visible
    broadcast: 51, // scrolling system line across the top
    fullScreenEffect: 52, // one effect over the whole screen
    achievementGuide: 53, // arrow and ring on the next control
    taskPointer: 54, // marker at a task's guide point
    stepGuide: 55, // marker that flies from step to step
    nextLookTip: 56, // the look that a card gets next
    vipLevelUp: 57, // a new VIP level and its gift
    weakGuide: 58, // light pointer that locks nothing
    gameIntro: 59, // two intro pages at the first start
    firstName: 60, // a new player names the role
    firstEntryGift: 61, // a new player's entry gift
    confirmWithCheckBox: 62, // question that can be switched off
    auctionSellPrompt: 63, // prompt that goods could be sold
    skillShowDetail: 64, // details of a show in the editor
    skillShowEditor: 65, // developer tool that plays skill shows
    recruitShow: 67, // a won god mercenary, full screen
    recruitLeadIn: 68, // lead-in before the recruit show
    artifactTip: 69, // one artifact, to wear or raise
    artifactPreviewTip: 70, // an artifact at a given level
    wornAmuletTip: 71, // the amulet that a card wears
    amuletSlot: 72, // amulets for one slot of a card
    amuletSlotPaged: 73, // amulets for one slot, in two tabs
    amuletChoice: 74, // picks one amulet for the workshop
    godMercenaryAchievements: 75, // awards of one god-mercenary achievement category
    artifactShop: 81, // artifacts for god mercenaries
    artifactBag: 82, // the player's artifacts
    artifactLevelUp: 83, // raises an artifact's level
    godMercenaryEquipmentEnhance: 84, // enhances a god mercenary's equipment
    godMercenaryEquipmentDismantle: 85, // takes god-mercenary equipment apart
    godMercenaryEquipmentBag: 86, // equipment that a god mercenary can wear
    godMercenaryEquipment: 87, // equipment tab of a god mercenary
    godMercenaryGear: 88, // a god mercenary's artifact and equipment
    cardSkillUpgrade: 89, // a learned skill and its next level
    skillLearning: 90, // skills that a god mercenary can learn
    skillHandbook: 91, // catalogue of learnable skills
    godMercenaryLevelUp: 92, // level-up tab of a god mercenary
    godMercenaryHandbook: 93, // catalogue of god mercenaries
    mateCall: 94, // first call shop, one good at once
    godMercenaryCall: 95, // second call shop, one good at once
    handbooks: 96, // tab frame of two handbooks
    callTabs: 97, // tab frame of the two call shops
    artifactHandbook: 98, // catalogue of artifacts
    recruit: 99, // draws of god mercenaries
    godKingAltar: 100, // draws paid in spar
    godKingAltarAward: 101, // award for the altar's score
    godKingSpar: 102, // surplus soul items to turn into spar
    godKingDecompose: 103, // turns one soul item kind into spar
    altar: 104, // recruits a chosen card for score
    altarCardChoice: 105, // choice of the altar's card
    recruitVipTip: 106, // VIP level needed for extra recruit or altar
    recruitUnlock: 107, // achievement that unlocks a recruit order
    extraRecruit: 108, // orders and progress of the extra recruit
    extraRecruitPreview: 109, // cards that an extra recruit can give
    positionOpenedNotice: 110, // a new battle position has opened
    recruitPurchase: 111, // price of several draws or gem packages
    callDiscounts: 112, // discounted call goods in the welfare hall
    itemTip: 113, // one item, its use and sources
    itemSources: 114, // ways to get a missing item
    starshineAmuletItemTip: 115, // the starshine amulet item and its skills
    amuletItemTip: 116, // the amulet item and its skills
    experienceBall: 117, // pool of experience to take
    experienceBallLevelUp: 118, // level-up of the experience ball
    monthCardProfit: 119, // extra offline gains of the month card
    topPlayerPush: 120, // announces a leading player
    rankSettlement: 121, // yesterday's leaders of a ranking
    offlineReport: 122, // what was earned while logged out
    offlineAward: 123, // claimed idle gains, revealed one by one
    offlineIncomeRise: 124, // idle income of old and new stage
    activityBossBanner: 125, // announces an activity's boss fight
    waveBanner: 126, // number of the battle's next wave
    seriesBanner: 127, // number of the next battle of a series
    godEquipmentSmeltTip: 128, // god equipment in the smelting choice
    godEquipmentTip: 129, // god equipment and its attributes
    bossTip: 130, // announces a boss by its map
    itemBatchUse: 131, // uses several of one item
    soulPackageOpen: 132, // opens a number of soul packages
    equipmentTip: 133, // unworn role equipment, with a sell button
    amuletGained: 134, // a newly received amulet
    lockedSkillSlotTip: 135, // rank at which a skill slot opens
    wornEquipmentTip: 136, // worn equipment with enhancement and jewels
    jewelSlots: 137, // jewel slots of one equipment position
    jewelChoice: 138, // jewels for one slot
    equipmentEnhance: 139, // enhance level and magic rank of a position
    growthSkillTip: 140, // skill of a growth line or the team
    soulBeadTip: 141, // soul bead of a growth line
    cardEquipmentTip: 142, // equipment of other card kinds
    chooseOneBox: 143, // options of a multi-choice gift
    elementBuffTip: 144, // the formation buff of one element
    redEquipmentTip: 145, // red equipment with creator and extra attributes
    itemGained: 146, // one item just gained or composed
    gainsShow: 147, // what the player has just received
    trainingDrugTip: 148, // training drugs of a growth line
    rankUpTip: 149, // what a card's new rank brought
    chipUnlockedNotice: 150, // a chip that a new rank unlocked
    lookRankUpResult: 151, // old and new rank of a look
    petSkillTip: 153, // one skill, with the lock action
    petSkillLockPurchase: 154, // price of locking a pet skill
    talentTip: 155, // one talent slot of an owned card
    skillSoulTip: 156, // one skill's soul and its next star
    roleSkillTip: 157, // one role skill and its next level
    gameSettings: 160, // display, speed and sound settings
    levelGift: 161, // next level gift and what it opens
    godMercenaryEquipmentTip: 163, // equipment of a god mercenary
    inviterConfirm: 164, // the inviter behind a code
    rewardChest: 165, // a chest's contents and its open button
    specialItemTip: 166, // tip for items of package 11
    enterInviteCode: 167, // enters an invitation code
    guideEnd: 168, // leads out of the new-player maps
    levelTasks: 169, // tasks and reward of each level band
    guideEquipmentShow: 170, // new equipment flying into its slot
    guideTeamFight: 171, // the guide's boss fight of three
    collectGame: 172, // gift for adding the game to favourites
    idleTip: 173, // suggestions after five minutes without a touch
    vipReminder: 174, // money missing to the next VIP gift
    newVersionOffer: 175, // presents the first-recharge card after login
    marriageSecondTab: 176, // second tab of the marriage page
    serverWideShop: 177, // goods with server-wide limits
    appAdvert: 178, // gift for downloading the app
    giftShow: 179, // desktop gift or a gift code's contents
    godEquipmentGained: 180, // one obtained item, usually god equipment
    materialGained: 181, // one item just gained
    newFaceShow: 182, // a newly gained portrait
    faces: 183, // choice of the player's portrait
    rules: 184, // title and text of a feature's rules
    shopRules: 185, // rules of shops and draws, several texts
    godMercenaryRules: 186, // rules of the god mercenaries
    petRules: 187, // rules of pets
    askBossHelp: 188, // whose help to ask against the stage boss
    battleResult: 189, // general win or loss with awards
    mineBattleResult: 190, // win or loss of a mine battle
    vipRaisePrompt: 192, // VIP level needed for more of a right
    envelopeGrabResult: 193, // what a server red envelope gave
    envelopeGrab: 194, // grabs one falling red envelope
    envelopeList: 195, // every red envelope that can be grabbed
    envelopeRainResult: 196, // what an envelope of the rain gave
    envelopeRain: 197, // rain of red envelopes
    godMercenaryOrdination: 198, // event of collecting eight god mercenaries
    activationItemSplit: 199, // turns surplus activation items into returns
    soulLevelPreview: 200, // next soul level and all soul levels
    soulLevelShortPreview: 201, // short preview of the next soul level
    godMercenaryStars: 202, // star tab with ten sub-stars
    godMercenaryInfo: 203, // level, stars, skills and amulets of one card
    godMercenaryRebirth: 204, // cost and returns of a rebirth
    godMercenaryMain: 205, // tab frame for one god mercenary
    godMercenaryHub: 206, // entry to god mercenaries and totems
    elementTotems: 207, // the three element totems
    totemLevel: 208, // raises a totem's level
    totemStarUp: 209, // raises a totem's star
    kingTotems: 210, // the eight king totems
    totemStarPreview: 211, // every star of a totem with rates
    totemDetail: 212, // a totem's attributes and star bonus
    godMercenaryList: 213, // obtained and other god mercenaries
    soulRankUp: 214, // raises a god mercenary's soul level
    starLevelUp: 215, // current and next star level, with cost
    starLevelTable: 216, // all star levels of a card
    drawResult: 217, // gains of a draw or grant, revealed
    drawResultSecond: 218, // the draw result for grant method 190
    quickBuy: 220, // buys a missing item
    petRename: 221, // new name for a pet
    tenDrawResult: 222, // light list of won items
    smeltChoice: 223, // ticks equipment for smelting
    smelting: 224, // smelts spare equipment
    cardPainting: 225, // a card's painting, quote and skills
    cardPreview: 226, // model, skills and star bonuses of a type
    firstRecharge: 227, // the first-recharge offer
    rechargeGift: 228, // time-limited recharge gift in two tabs
    eightDayRecharge: 229, // one package for each of eight days
    rechargeActivities: 230, // one row for each recharge activity
    giftMoneyExchange: 231, // premium money into gift money
    rechargePackages: 232, // all recharge packages with VIP progress
    recharge: 233, // tab frame of the recharge pages
    dailyPackages: 234, // daily recharge packages
    monthlyPackages: 235, // monthly recharge packages
    weeklyPackages: 236, // weekly recharge packages
    firstRechargePackages: 237, // packages before the first purchase
    vipLevelText: 238, // text about one VIP level
    vipLevels: 239, // paid VIP levels, rights and gifts
    freeVip: 240, // free VIP levels
    vipHub: 241, // tab frame of paid and free VIP
    currencyConversion: 242, // buys money and other currencies
    buyPeopleBossAttempts: 243, // buys people-boss or cart-robbing attempts
    guildTaskReset: 244, // paid reset of a guild task
    rechargeTiers: 245, // four tiers of cumulative recharge rewards
    dailyFirstRecharge: 246, // rewards for today's recharge
    dailyRechargeFourthTier: 247, // fourth tier of today's recharge alone
    flashRecharge: 248, // the current flash recharge offer
    limitedRechargeBox: 250, // time-limited box in two stages
    oneOrTenRecharge: 251, // the one-or-ten recharge activity
    oneStepRecharge: 252, // buys one package, then claims its award
    lowerRechargeTierGift: 253, // reward of the lower recharge total
    higherRechargeTierGift: 254, // reward of the higher recharge total
    rechargeTierGiftHub: 255, // tab frame of the two tier gifts
    quickPhrases: 256, // ready-made chat phrases
    emojiPicker: 257, // grid of emoji
    privateChat: 258, // conversations with single players
    tutorApplications: 259, // tutors who ask to take the player
    recommendedPupils: 260, // pupils proposed to a tutor
    buyAttempts: 261, // buys attempts of bosses and similar activities
    coupleTransferPurchase: 262, // buys an extra experience transfer
    escortStartConfirm: 263, // asks before escorting a lesser cart
    escortLog: 264, // attacks on the player's carts
    escortRobList: 265, // carts that the player may rob
    escortCartChoice: 266, // five cart qualities, and the start
    escort: 267, // the route with the player's cart
    smeltingTabs: 282, // tab frame opened from the smelting choice
    composeRecipesSingleTab: 287, // older single-tab list of recipes
    composeRecipes: 288, // recipes that turn materials into items
    compose: 289, // tab frame of item composition
    amuletTip: 291, // one amulet and its skills
    amuletSkillTip: 292, // one amulet skill with its levels
    amuletBenchPair: 293, // pairs two amulets of one quality
    amuletBenchRecast: 294, // takes one amulet for a recast
    amuletBench: 295, // unworn amulets beside pairing or recasting
    amuletSkillRecast: 296, // recasts an amulet's first two skills
    amuletWorkshop: 297, // composes, stars up, dismantles and recasts amulets
    jewelCompose: 298, // merges three jewels into one
    jewelComposeAll: 299, // jewel types to merge at once
    mapDetail: 300, // preview of one stage
    eightDayBoss: 301, // bosses of the server's first eight days
    circleBossAwards: 302, // reward of every circle
    secondCircleBoss: 303, // the second chain of circle bosses
    drawOdds: 304, // probabilities of the recruit draws
    bossReminders: 305, // switches each boss's reminder
    bossKillers: 306, // last killers of one boss
    bossDamageRank: 307, // damage rank of one boss
    teamHub: 308, // tab frame of the team activities
    areaBossDetail: 309, // one area boss, its health and rewards
    bossDig: 310, // price and rewards of a dig
    worldBossDetail: 311, // one world boss, its health and rewards
    worldBossBoard: 312, // rounds of the world bosses
    worldMap: 313, // the road of stages, and boss tabs
    expeditionSquad: 314, // squad, formation and buff of a run
    expeditionBuffTip: 315, // the expedition's buff in force
    expedition: 316, // floors and progress of the expedition
    bossHall: 317, // personal and people bosses
    huntAttemptPurchase: 318, // buys an attempt at a hunt boss
    description: 319, // description of one thing, a hunt box
    huntFormation: 320, // formation for hunt bosses
    huntResult: 321, // result of a hunt battle
    huntGuildRank: 322, // guilds by hunt points, and awards
    huntMemberRank: 323, // guild members by hunt points
    huntAchievements: 324, // ladder of personal hunt goals
    huntBoxes: 325, // boxes that the guild's hunt points fill
    huntSupplies: 326, // two paid hunt packages
    huntHall: 327, // the guild hunt's bosses
    experienceBoss: 328, // one experience boss and its star
    guildMapBoss: 329, // panel of the guild map's boss
    progressRank: 330, // players by progress in one rank type
    bossWinAwards: 331, // awards for the number of bosses beaten
    fastFight: 332, // instant fights without a battle
    buyQuantity: 333, // how many of one good to buy
    battleRecord: 335, // battle record, only a shell
    cardPointRankHub: 336, // tab frame of the card-point ranks
    cardShowOff: 337, // a shown-off card's skills and points
    cardPointRank: 338, // this server's card-point rank
    crossServerCardPointRank: 339, // card-point rank across servers
    crossServerCardTopFive: 340, // the five best cards across servers
    otherPlayerEquipmentTip: 341, // what another player wears on one position
    otherPlayerAttributes: 342, // another player's battle attributes
    otherPlayerDetail: 343, // another player's model and equipment
    otherPlayerCompare: 344, // another player's cards beside one's own
    totalRank: 345, // all rank lists, and worship
    dailyChest: 346, // reward of one daily activity chest
    activityAward: 347, // rewards of one activity item
    treasureDrawAward: 348, // one achievement reward of the treasure draw
    packagePreview: 349, // contents of a reward, with claim button
    arenaRank: 350, // the arena's top list and awards
    pvpLog: 351, // the player's recent fights with players
    trialBossLadder: 352, // boss ladder of the main trial tower
    trialTower: 353, // the god trial's main tower
    trialHub: 354, // one card for each trial tower
    elementTowerFormation: 355, // formation for one element tower
    elementTower: 357, // floors of one element tower
    floorGifts: 358, // floor gifts of main tower and expedition
    elementTowerGifts: 359, // floor gifts of the element towers
    trialSweep: 360, // sweep of the main tower
    trialResult: 361, // result of a multi-team tower battle
    trialRechargeGift: 362, // package for a reached trial floor
    trialRechargeGiftLevels: 363, // five levels of the floor package
    materialMaps: 364, // daily maps that give materials
    petChallenge: 365, // chapters and passes of the pet challenge
    petChallengeFormation: 366, // formation for the pet challenge
    splitting: 367, // splits spare goods into currencies
    equipmentCopyShop: 368, // orange equipment by level band
    equipmentCopy: 369, // single-player ladder of equipment bosses
    treasureBox: 372, // treasure box of friends and welfare hall
    otherPlayer: 373, // another player's card and actions
    friends: 374, // the friend lists
    marriageCopyRoom: 375, // the couple's room in the marriage copy
    marriageCopy: 376, // team copy for couples
    marriageApplications: 377, // marriage applications to answer
    coupleTransferProgress: 378, // show of a couple's experience transfer
    couple: 379, // player and mate, with experience transfer
    marriagePackages: 380, // marriage packages to buy
    tutorTransferProgress: 381, // show of a tutor's experience transfer
    tutorRecords: 382, // records of tutor and pupils
    pupils: 383, // the tutor's view of the pupils
    tutor: 384, // the pupil's view of the tutor
    tutorHub: 385, // tab frame of tutor and pupils
    relationsHub: 386, // entries to friends, tutor and treasure box
    treasureDraw: 389, // the treasure draw
    dailyRechargeSteps: 390, // steps of the daily recharge activity
    roleAttributes: 391, // the hero's battle attributes
    cardAttributes: 392, // attribute sheet of one card
    roleRankUp: 393, // conditions for a higher level cap
    cardCreation: 394, // turns fragments into cards
    petTalentTabs: 395, // second tab frame around the star table
    petStars: 396, // raises a pet's star
    nextStarTip: 397, // what a card's next star gives
    secondDrugPage: 398, // second tab of the drug page
    firstDrugPage: 399, // first tab of the drug page
    spiritSlot: 407, // opens one slot of the spirit
    spirit: 409, // the spirit's level and slots
    enhanceMaster: 410, // current and next enhance master
    dockHandbook: 421, // award pools of the dock's voyages
    headRings: 424, // choice of the head ring
    headRank: 425, // promotion of the player's rank title
    guardian: 427, // opened by the role window's guardian button
    cumulativeRank: 428, // rank list of a cumulative activity
    cumulativeRecharge: 429, // reward tiers of a cumulative activity
    cumulativeTotal: 430, // cumulative-total page with its own menu
    rechargeBonus: 431, // three recharge bonuses and a weekly pass
    eightDayHub: 432, // menu of one group of activities
    eightDayTasks: 433, // tasks of the selected activity
    eightDayRank: 434, // today's rank activity
    getStronger: 435, // jumps that help in today's rank
    eightDayFullRank: 436, // full rank list with its rewards
    fundHub: 437, // tab frame of the level funds
    levelFund: 438, // fund that pays at each level
    luckyCat: 440, // paid draws of a multiplier
    composeSoulItems: 446, // recipes of soul items
    petSkillLock: 448, // locks pet skills against washing
    petSkillWash: 449, // re-rolls a pet's skills
    weddingRing: 450, // rank of the wedding ring
    rankGift: 451, // rank gift of one hero type
    petActivationItems: 455, // activation items tab of the pet hub
    cardActivationTraining: 457, // a card eats its own activation items
    skillTabs: 459, // tab frame around the skill souls
    skillTabsFirstPage: 460, // first tab beside skill souls, only closed
    skillSouls: 461, // stars of the eight skill positions
    jobTransfer: 462, // next job stage, its conditions and gift
    jobTransferResult: 463, // the hero after a job transfer
    jobTransferGift: 464, // gift of the next job stage
    jobTransferSkills: 465, // skills that a transfer unlocked
    jobTransferPreview: 466, // all job stages with skills and gifts
    exploration: 467, // the voyage and its tasks
    explorationPrivileges: 468, // three privilege levels of the voyage
    explorationDispatch: 469, // sends a card on a voyage task
    explorationAwards: 470, // every voyage level with its gift
    explorationPrivilegeGift: 471, // gift of the next privilege level
    roleSkillOrder: 472, // order of the hero's skills
    growthLine: 473, // rank of wing, mount, weapon and others
    jobGrowthEntries: 474, // entries to four growth lines
    appearanceBook: 475, // the skins of a growth line
    growthRankRewards: 476, // rank rewards of a growth line
    growthAttributes: 477, // everything that a growth line adds
    lookRankUp: 478, // next rank of a look, with cost
    roleSkills: 480, // list of the job's skills
    roleSkillReset: 481, // returns the books paid for skills
    roleHero: 482, // the hero with its equipment
    drawRules: 485, // rules of the draws, by page
    formation: 486, // places god mercenaries on battle positions
    petFormation: 487, // battle and wait slots of the pets
    petVariation: 488, // a pet's variation steps
    formationQuickPlace: 489, // places one given god mercenary
    petPositionGift: 490, // gift of the battle-position activity
    holyBeastLottery: 491, // wheel with four holy beast prizes
    paidGiftUse: 492, // contents and price of a paid package
    wardrobeBonus: 493, // what all fashions or titles give
    wardrobe: 494, // fashions and titles
    skinWardrobe: 495, // skins of one look kind
    skinBonus: 496, // what all skins of one kind give
    vipWelfare: 497, // daily VIP gifts and weekly VIP shop
    ringTask: 498, // goal and reward of one ring task
    livenessGifts: 499, // coming level gifts of the liveness track
    livenessRetrieval: 500, // retrieves yesterday's missed tasks
    liveness: 501, // liveness level and its daily tasks
    guildEnvelopeDetail: 502, // one red envelope and who grabbed it
    guildEnvelopeSend: 503, // sends and upgrades a red envelope
    guildBattleBetting: 504, // this stage's matches to bet on
    guildBattleBet: 505, // places one bet
    guildBattleMatch: 506, // detail of one match of the bracket
    guildBattleBracket: 507, // the whole bracket and its awards
    guildBattleBetLog: 508, // the player's bets
    guildBattleNoOpponent: 509, // notice for a guild without an opponent
    guildBattleRewards: 510, // battle rewards to claim
    guildBattleRooms: 511, // team rooms of one door node
    guildBattleRoom: 512, // the player's own room at a door
    guildBattleRank: 513, // battle rank and its reward table
    guildBattleDoor: 514, // one rival door and its nodes
    guildBattlePvpDoors: 515, // door map of the fight against players
    guildBattlePveDoors: 516, // door map of the fight against monsters
    guildBattleOwnDoor: 517, // one own door's beasts and defenders
    guildBattleOwnDoors: 518, // state of the guild's four doors
    welfareHall: 520, // tab frame of the welfare pages
    guildSkillAttributes: 521, // sum of what the guild skills give
    guildJoinSettings: 522, // condition for joining the guild
    guildShop: 523, // the refreshable guild shop
    guildBattle: 524, // hub of the weekly guild battle
    guildLivenessRewards: 525, // guild rewards of the liveness track
    guildWages: 526, // the player's weekly wage
    guildExchangeShop: 527, // four fixed goods of the guild
    guildCall: 528, // sets the hour of the daily call
    guildHall: 530, // daily worship, boxes and log
    guildSkills: 531, // skill tab of the guild
    guildBeasts: 532, // the guild's beasts
    guildExperience: 533, // guild experience and exchange
    guildCreation: 534, // founds a guild
    guildList: 535, // guilds to search and join
    rename: 537, // new name for the role or guild
    guildAnnouncement: 538, // edits the announcement
    guildAppointment: 539, // appoints a member to a job
    guildMemberActions: 540, // actions on one member
    guildMembers: 541, // members, applications and red envelopes
    guild: 542, // the player's guild and its entries
    lowNavigation: 543, // small tab frame around the ring tasks
    navigation: 544, // tab frame of the navigation pages
    guildNavigation: 545, // tab frame of the guild pages
    drugNavigation: 546, // tab frame of the drug page
    petSkills: 547, // the selected pet's skills
    petEquipment: 548, // equipment tab of the pet hub
    petPreview: 549, // skills and talents of an unowned pet
    guildRank: 551, // rank list of guilds, with search
    petElements: 553, // locks and re-rolls a pet's elements
    petTraining: 554, // list of pets and their rank
    petComprehension: 555, // comprehension level and skills to raise
    petRebirth: 556, // attempts at a pet's variant form
    petStarUpResult: 557, // a pet before and after a star
    petSkillClearNotice: 558, // a pet's skills can now be cleared
    petNewModelNotice: 559, // a pet has taken its new model
    petVariantNotice: 560, // a pet has become a variant
    petNewSkill: 561, // a skill that a star-up brought
    drawResultWithText: 562, // the draw result with a text line
    fetters: 563, // list of fetters between cards
    fetterUpgrade: 564, // raises one fetter
    fetterDetail: 565, // details of one fetter
    fetterAttributes: 566, // sum of all active fetters
    collectionBonus: 567, // attribute bonuses of the whole card collection
    mailDetail: 568, // one mail with its attachments
    mail: 569, // the list of mails
    certification: 570, // real-name certification and its award
    channelGiftShow: 571, // a gift with the channel VIP level
    followAccount: 572, // reward for following the official account
    shareGift: 573, // daily share gift and share-count rewards
    shareMenuReward: 574, // reward for sharing through the platform's menu
    shareGiftPreview: 575, // the gifts that shares earn
    friendRank: 576, // rank of the player's platform friends
    myInviteCode: 577, // the player's own invitation code, to copy
    teamInvitationGiftPreview: 578, // the gift before inviting a friend
    teamInvitationGift: 579, // claims the gift of a team invitation
    invitedFriends: 580, // invited friends who reached one level
    inviteRank: 581, // players by invitations, with awards
    shareCountRewards: 582, // rewards for the number of shares
    shareInviteRewards: 583, // rewards for invited friends
    shareFriendLevels: 584, // tasks for invited friends' levels
    shareFriendMaps: 585, // tasks for invited friends' maps
    shareInviteRank: 586, // invite ranking inside the share hub
    shareHub: 587, // tab frame of the share tasks
    firstShare: 588, // reward for the first share
    addToDesktop: 589, // reward for adding to the desktop
    shareEventFriendMaps: 590, // friends' map tasks of the limited share activity
    shareEventRank: 591, // invite ranking of the limited share activity
    shareEventHub: 592, // tab frame of the limited share activity
    inviteBinding: 593, // binds to an inviter, claims the award
    shareAchievements: 594, // list of share achievements
    shareAchievementPrompt: 595, // prompt to share one achievement
    weeklyWarRewards: 596, // reward brackets of the weekly war
    multiTeamResult: 597, // result of a fight of three teams
    guildRaceResult: 598, // result of a guild race battle
    climbingGifts: 599, // score gifts of the climbing map
    climbingOver: 600, // end of the climbing event
    climbingResult: 601, // result of a climbing-map battle
    climbingFloorAwards: 602, // what a floor's challenges give
    climbingStore: 604, // goods for climbing score
    secondClimbingGifts: 605, // score gifts of the second run
    secondClimbingOver: 606, // end of the second climbing run
    eventRank: 607, // rank and rewards of several draw events
    currencyBar: 609, // slim currency bar over full-screen windows
    topBar: 610, // head, level, purse and power
    bottomBar: 611, // the main screen's tabs and experience bar
    stageBoss: 612, // the stage's boss, and help with it
    mainLineRecharge: 614, // recharge package of the main-line activity
    allDailyPackages: 615, // one package containing all daily gifts
    recruitWeekLamps: 616, // lamps and recharge tiers of recruit week
    recruitWeekHub: 617, // menu of the recruit week
    recruitWeekWelfare: 618, // welfare of the recruit week
    recruitWeekRewards: 619, // rewards of the recruit week
    recruitWeekRank: 620, // rank of the recruit week
    recruitWeekRankRewards: 621, // rank rewards of the recruit week
    expeditionWeekLamps: 622, // lamps and tiers of the expedition week
    expeditionWeekHub: 623, // menu of the expedition week
    expeditionWeekWelfare: 624, // welfare of the expedition week
    expeditionWeekRewards: 625, // rewards of the expedition week
    expeditionWeekRank: 626, // rank of the expedition week
    expeditionWeekRankRewards: 627, // rank rewards of the expedition week
    sevenDayRecharge: 629, // one reward for each recharge day
    threeDayRecharge: 630, // shorter run of recharge days
    threeGiftPackages: 631, // three gift packages sold for money
    worldExperience: 632, // the world-level experience reward
    signIn: 633, // daily sign-in rewards
    monthCard: 635, // the month card
    weekCardPrivileges: 636, // week-card privileges
    petWeekCard: 637, // pet week-card privileges
    publicNotice: 638, // base notice in the welfare hall
    updateNotice: 639, // update notice in the welfare hall
    giftCode: 640, // gift code page of the welfare hall
    weekCard: 641, // the week card
    lifelongVipCard: 642, // the lifelong VIP card
    dailyGifts: 643, // three daily gift packages
    experienceReturnConfirm: 644, // confirms one experience return
    experienceReturn: 645, // experience of runs not taken
    petCard: 646, // the pet card offer
    fourTimesRecharge: 647, // the four-times recharge offer
    guildWelfare: 648, // guild rewards page of the welfare hall
    privilegeCardDetail: 649, // details of one privilege card
    firstPrivilegeCard: 650, // the first privilege card
    secondPrivilegeCard: 651, // the second privilege card
    thirdPrivilegeCard: 652, // the third privilege card
    quickEquip: 653, // offers to wear better equipment
    effectSkillBook: 654, // names and explanations of skill effects
    welfareLotteryAchievements: 655, // achievement list in the welfare hall
    lotteryBoxWelfare: 656, // welfare of the lottery box
    artifactPrivilege: 657, // the artifact privilege
    rechargeCycle: 658, // seven days lit by daily recharges
    welfareVipPage: 659, // VIP page of the welfare hall
    rechargeCycleAward: 660, // the award after the seventh day
    antiFraudNotice: 661, // anti-fraud page of the welfare hall
    jadePavilion: 662, // one-price gift in the welfare hall
    welfareMercenaryAchievements: 663, // achievement list with a claim-all button
    serverWarRewards: 664, // rank rewards of a server-war group
    serverWarReady: 665, // targets of one server-war checkpoint
    serverWarRank: 666, // rank list of a server-war group
    weeklyWarRank: 667, // places of one weekly war group
    weeklyWarLog: 668, // the player's weekly war fights
    weekLuck: 669, // board of six face-down cards
    serverWar: 670, // ten checkpoints of the server war
    weeklyWar: 671, // targets of the weekend cross-server war
    serverWarHub: 672, // tab frame of the two cross-server wars
    cultivation: 673, // opened by the role window's cultivation button
    mainLineActivity: 674, // rewards for progress along the main map
    callList: 675, // list of call goods
    role: 676, // tab frame of the hero
    petHub: 677, // tab frame of the pet windows
    playerInfo: 679, // the player's own page with badges
    trialSeasonRank: 680, // season standing and awards of the trial
    trialTierPreview: 681, // every tier of the trial season
    channelVipGifts: 682, // gift of every channel VIP level
    surpriseGift1: 683, // offer of the first surprise gift line
    surpriseGift3: 684, // offer of the third surprise gift line
    godMercenaryShop: 685, // goods for god mercenaries
    vipSevenActivity: 686, // stages of the VIP seven activity
    vipEightActivity: 687, // stages of the VIP eight activity
    bagExpansion: 690, // buys equipment cells
    bag: 691, // the player's items
    equipmentSale: 692, // sells all weak equipment
    luckyWheelRank: 693, // wheel points rank and its rewards
    vieBattleShop: 694, // points shop of the vie battle
    luckyWheel: 695, // the time-limited lucky wheel
    investmentFund: 696, // fund that pays every day
    secondInvestmentFund: 697, // second fund that pays every day
    lotteryBox: 698, // ten boxes with prizes
    loveShop: 699, // two shops for couples
    fashionShop: 700, // looks for sale, with live models
    shop: 701, // the goods of one shop type
    allShops: 702, // the everyday shops as tabs
    equipmentStars: 704, // stars of equipment; only the test console asks for it
    equipmentWorkshop: 705, // tab frame of creation, amulets and jewels
    treasureWheel: 706, // wheel of twelve prizes
    equipmentCreation: 707, // three of one class become one better
    equipmentCreationChoice: 708, // picks equipment for the three slots
    jewelComposeChoice: 709, // picks jewels for the three places
    jobHub: 711, // tab frame of job transfer and skills
    seniorTeamShop: 712, // goods of the senior team copy
    equipmentCompare: 713, // shop equipment beside the worn one
    seniorTeamCopy: 714, // bosses of the senior team copy
    equipmentTeamCopyRoom: 715, // the room of the equipment team copy
    equipmentTeamCopyRooms: 716, // rooms of the equipment team copy
    equipmentTeamCopy: 717, // bosses of the equipment team copy
    teamCopyRoom: 718, // the player's room in a team copy
    teamCopyRooms: 719, // team copy rooms to join or create
    teamCopy: 720, // bosses of the normal or guild team copy
    supplyCopyRooms: 721, // supply copy rooms to join, or sweep
    supplyCopyRoom: 722, // the player's room in the supply copy
    supplyCopyRecords: 723, // clear records of one supply map
    supplyCopy: 724, // chapters and maps of the supply copy
    yearBossAttempts: 726, // turns tickets into attempts
    yearBossRooms: 727, // year boss rooms to join or create
    yearBossRoom: 728, // the player's room for the year boss
    yearBoss: 729, // the year boss, drops and attempts
    eliteCopyRooms: 730, // open rooms of the elite copy
    eliteCopyFloor: 731, // one elite floor with the fight button
    eliteCopy: 732, // tower of bosses for experience teams
    eliteCopyRewards: 733, // rewards of the elite copy
    eliteTeamRank: 734, // the best teams of the elite copy
    eliteCopyEntrance: 735, // entrance to the elite copy
    zeroPricePackages: 736, // packages whose price comes back
    guildCopyEntry: 737, // opened for the guild copy's activity type
    yearFund: 738, // the year's investment fund
    activityMapHub: 744, // tab frame of the daily activity maps
    loginCalendar: 745, // one reward for each login day
    arena: 746, // five arena targets to challenge
    gloryRank: 747, // glory rank and its awards
    gloryFormationList: 748, // list-style editor of a glory formation
    gloryBuffs: 749, // team buffs of the glory ladder
    gloryFormation: 750, // formation for the glory ladder
    glory: 751, // targets of the god-mercenary ladder
    pvpHub: 752, // tab frame of arena and glory
    treasureLinkTarget: 753, // taken for the treasure wheel, which opens in its place
    luckyTurntable: 754, // daily draw on eight slots
    timedActivityHub: 755, // entries to timed and boss activities
    mergeSpendingRank: 756, // daily spending rank after a server merge
    mergeFirstRechargeTotal: 757, // first recharge total after a server merge
    mergeFestivalTotal: 758, // festival total after a server merge
    mergePvp: 759, // player fights after a server merge
    mergeExchange: 760, // exchange list after a server merge
    mergeBossScore: 761, // boss score steps after a server merge
    mergeRankUpGoals: 762, // card rank goals after a server merge
    mergeWheel: 763, // lucky wheel after a server merge
    mergeGiftPacks: 764, // gift-pack chains after a server merge
    mergeRank: 765, // a ranking after a server merge
    mergeLoginGifts: 766, // daily login gifts after a server merge
    mergeFund: 767, // investment fund after a server merge
    mergeRecharge: 768, // recharge activity after a server merge
    mergeHub: 769, // menu of the merged-server activities
    diceEvent: 770, // event wheel of the dice boards
    diceBoard: 771, // the first dice board
    secondDiceBoard: 772, // the second dice board
    goldenEggs: 774, // eggs to smash for awards
    lookSuits: 775, // suits of looks and their tiers
    auctionPreview: 777, // every good that the market accepts
    auctionProceeds: 778, // collects the proceeds of deals
    auctionGuildFund: 779, // the guild auction's fund and dividend
    auctionSell: 780, // goods to put up for sale
    auctionLog: 781, // market log and the player's history
    auction: 782, // the auction house
    serverOpeningBoss: 783, // boss chain of a new server
    dailyActivity: 784, // daily goals, points and chests
    dailyChestList: 785, // every daily chest with its reward
    dailyActivityDetail: 786, // details of the daily activity
    treasureMapDraw: 787, // draws the award of a dig
    treasureMapShop: 788, // six goods of the treasure map
    treasureMapCompose: 789, // makes a treasure map from fragments
    temporaryBox: 790, // treasure items waiting outside the bag
    treasureMapPurchase: 791, // buys a treasure map
    treasureMap: 792, // controls over the treasure map
    treasureTaskReset: 793, // paid reset of the treasure-map task
    treasureLuckyBox: 794, // opens a lucky box of the treasure map
    biographyAttributes: 795, // attributes of the biography
    biography: 796, // chapters of tasks, shown as books
    groupLottery: 807, // a draw that the whole server shares
    arenaAlone: 808, // the arena without the tabs of the contests
    mining: 814, // mine pages reopened after a mine battle
    petPark: 815, // lottery for pets
    petParkPurchase: 816, // confirms a draw paid in premium money
    limitedPackages: 817, // limited-time packages for game currency
    trainingDiscountPackage: 818, // discount package for card training
    severalDaysRecharge: 819, // achievements for recharging on several days
    beginnerPackage: 820, // the held beginner package
    godMercenaryGiftEvent: 821, // tasks that grant a god mercenary
    mainCity: 822, // the city with its feature buildings
    chapterTasks: 823, // time-limited chapter tasks
    fullChat: 824, // full-screen chat
    rageBanner: 827, // banner of the rage round
    elementSkillBanner: 830, // banner of a side's element skill
    skinSkillBanner: 831, // banner of a side's skin skill
    elementSkillCooldowns: 832, // rounds until each element skill fires
    petChallengeStars: 833, // star panel during a pet challenge battle
    petSkillHandbook: 834, // every skill that washing can give
    cardPoints: 835, // tab frame of the card point pages
    petPointsPage1: 836, // first page of pet points
    petPointsPage2: 837, // second page of pet points
    petPointsPage3: 838, // third page of pet points
    petPointsPage4: 839, // fourth page of pet points
    petPointsPage5: 840, // fifth page of pet points
    petPointsPage6: 841, // sixth page of pet points
    godMercenaryPointsPage1: 842, // first page of god-mercenary points
    godMercenaryPointsPage2: 843, // second page of god-mercenary points
    godMercenaryPointsPage3: 844, // third page of god-mercenary points
    godMercenaryPointsPage4: 845, // fourth page of god-mercenary points
    godMercenaryPointsPage5: 846, // fifth page of god-mercenary points
    godMercenaryPointsPage6: 847, // sixth page of god-mercenary points
    loopAchievementHub: 848, // tab frame of the loop achievements
    loopAchievementMaps: 849, // battle map goals of a running activity
    loopAchievementShop: 850, // shop of a running activity
    loopAchievementGoals: 851, // claimable goals of a running activity
    loopAchievementPackages: 852, // recharge packages of a running activity
    positionBuffs: 853, // buffs of a formation's elements
    trialPositionBuffs: 854, // element buffs of a trial formation
    petPositionBuffs: 855, // buffs of the pets' element alliance
    teamBuff: 856, // what a team of different jobs gains
    seasonPass: 857, // level rewards and tasks of the pass
    seasonPassUnlock: 858, // sells the advanced track
    seasonPassAwards: 859, // award overview of the season pass
    seasonPassExperience: 860, // sells pass experience
    guideAward: 861, // reward of a finished guided task
    stageBossBanner: 862, // announces the stage's boss fight
    chatBar: 863, // chat lines and shortcuts on the main screen
    treasureMapDigging: 864, // progress bar of a dig
    collectProgress: 865, // progress bar at a collection point
    stageBossPanel: 866, // boss challenge and automatic fight buttons
    circleBossBar: 868, // bar over a circle boss map
    activityPanel: 869, // icons and tasks over the stage map
    guildMapPanel: 870, // overlay of the guild map
    battleControls: 871, // skip and speed buttons
    battleInfo: 872, // round counter, rage warning and quit button
    worldBossHealth: 873, // health bar of a world boss
    climbingBar: 874, // bar over a climbing-map floor
    secondClimbingBar: 875, // bar over a second-run floor
    holyBeasts: 877, // shop of five holy beasts
    godBeasts: 878, // shop of god beasts
    onlineRewards: 879, // rewards for today's time online
    vieBattleLog: 880, // fight log of one altar
    vieBattleAltar: 881, // one altar and its holder
    vieBattleGuardAward: 882, // award of one guard stage
    achievementPreview: 883, // reward of one achievement, with claim button
    vieBattle: 884, // guards and altars of the vie battle
    vieBattleResult: 885, // win or loss against an altar's holder
    petAwakening: 886, // pets to awaken one after another
    petElementTip: 888, // the alliance buff of one element
    experienceTeam: 892, // the three members of the experience team
    experienceTeamLimitSkill: 893, // countdown and claim of the limit skill
    experienceTeamProfit: 894, // profit of the experience team
    experienceTeamInviteFriends: 895, // friends whom the leader can invite
    experienceTeamSpeedUp: 896, // speed-ups to give and receive
    experienceTeamLootRoll: 897, // the members' rolls for a reward
    experienceTeamHistory: 898, // joint speed-ups and copies of each member
    experienceTeamRecruiting: 899, // the leader's recruiting settings
    experienceTeamNotice: 900, // edits the team notice
    experienceTeamCandidates: 901, // recommended players to invite
    experienceTeamInvitations: 902, // invitations received, or founding a team
    experienceTeamSkillTip: 903, // one team skill
    experienceTeamBattleSkill: 904, // icon of the team skill in battle
    surpriseGift2: 907, // offer of the second surprise gift line
    surpriseGift4: 908, // offer of the fourth surprise gift line
    surpriseGift5: 909, // offer of the fifth surprise gift line
    surpriseGift6: 910, // offer of the sixth surprise gift line
    surpriseGift7: 911, // offer of the seventh surprise gift line
    surpriseGift8: 912, // offer of the eighth surprise gift line
    questionnaire: 913, // questionnaire page of the welfare hall
    multiTeamSetup: 915, // tab frame for arranging three teams
    multiTeamOverview: 916, // three teams side by side
    multiTeamEditor: 917, // edits one of three teams
    multiTeamPeek: 918, // the opponent's three teams before a fight
    platformAuthorisation: 919, // rewards for authorising and subscribing
    freeGodMercenary: 920, // claims the gift with a god mercenary
    guildContend: 921, // ladder and forts of the guild contend
    guildContendFormation: 922, // formation for the guild contend
    guildContendChallenge: 923, // the opponent before a contend fight
    guildContendOwnFort: 924, // the player's own fort
    guildContendBoxes: 925, // award boxes of a finished contend
    guildContendLog: 926, // attacks by and on the guild
    guildContendForts: 927, // every fort with its holder
    guildContendRank: 928, // contend rank and gifts
    guildRace: 929, // fort map and standing of the race
    guildRaceForts: 930, // the forts of one side
    guildRaceLog: 931, // every attack on one side's forts
    guildRaceFort: 932, // one rival fort and its attack buttons
    guildRaceFortLog: 933, // the attacks on one fort
    guildRaceAttackDetail: 934, // one attack, round by round
    guildRaceBoxes: 935, // award boxes after a race
    guildRaceSkillTip: 936, // level and bonuses of the race skill
    guildRacePeek: 937, // a fort's defenders beside one's own teams
    guildRaceRankHub: 939, // tab frame of the race's ranking
    guildRacePointRank: 940, // players by race points
    guildRaceRankAwards: 941, // award of each rank range
    guildRaceAuctionGifts: 942, // auction gifts of the race
    godRelic: 943, // the first chain of circle bosses
    godRelicExchange: 944, // trades for the relic's reward item
    godRelicDetail: 945, // details of the god relic
    chipDuel: 946, // chosen chip and matched rival
    chipDuelChoice: 947, // choice of the chip to fight for
    chipDuelFormation: 948, // formation for chip fights
    chipDuelPeek: 949, // the rival's team and three difficulties
    chipDuelLog: 950, // attack and defence logs, with retake
    skinSkills: 951, // the four skin skills of a formation
    skinSkillCompare: 952, // equipped skin skill beside the chosen one
    festivalHub: 953, // tab frame of the festival
    festivalIndex: 954, // the festival's front page
    festivalLogin: 955, // one reward for each festival day
    festivalDailyRecharge: 956, // chain of three daily recharge rewards
    festivalCollectShop: 957, // goods for the festival's collect items
    festivalLottery: 958, // the festival's lottery
    festivalPointShop: 959, // goods for festival points
    festivalDrawRank: 961, // players by festival draws
    festivalDrawRankAwards: 962, // award brackets of the draw rank
    festivalRechargeCounts: 963, // awards for the number of recharges
    seasonalShop: 964, // the seasonal discount shop
    starshineAmuletTip: 971, // one starshine amulet and its actions
    amuletStarUpResult: 972, // result of an amulet's star-up
    starshineInheritance: 973, // passes skills between starshine amulets
    starshineSkillRefresh: 974, // re-rolls a starshine amulet's attribute skills
    starshineSkillHandbook: 975, // catalogue of attribute skills
    starshineElementChange: 976, // changes a starshine amulet's element
    starshineMasterTip: 977, // a card's bonus from starshine amulets
    amuletSkillLock: 978, // why an amulet skill is still locked
    rewardedAdvert: 979, // video advert and its award
    countdown: 980, // the last seconds of an activity
    kingGodWayHub: 981, // tab frame of the king god way
    kingGodWayShop: 982, // point shop of the king god way
    kingGodWayMainTower: 983, // reward ladder of the main tower
    kingGodWayElementTower1: 984, // reward ladder of the first element tower
    kingGodWayElementTower2: 985, // reward ladder of the second element tower
    kingGodWayElementTower3: 986, // reward ladder of the third element tower
    kingGodWayExpedition: 987, // reward ladder of the expedition
    kingGodWayMainTowerRecharge: 988, // recharge package of the main tower's ladder
    kingGodWayElementTower1Recharge: 989, // recharge package of the first element ladder
    kingGodWayElementTower2Recharge: 990, // recharge package of the second element ladder
    kingGodWayElementTower3Recharge: 991, // recharge package of the third element ladder
    kingGodWayExpeditionRecharge: 992, // recharge package of the expedition's ladder
    raceSkillTip: 993, // one race skill, level-up and forgetting
    raceSkillChoice: 994, // race skills to learn for a slot
    brandSharePage: 995, // share tab of the brand's share event
    brandInvitePage: 996, // invite tab of the brand's share event
    brandGiftPage: 997, // gift tab of the brand's share event
    brandNextGift: 998, // next gift of the brand's share event
    brandShareHub: 999, // tab frame of the brand's share event
    godKingPalace: 1000, // the god kings, by element
    carnivalHub: 1001, // tab frame of five merged-server activities
    carnivalLottery: 1002, // turntable lottery of the carnival
    carnivalDrawGifts: 1003, // gifts by number of draws
    carnivalLuckyBox: 1004, // lucky box of the carnival lottery
    carnivalChallenge: 1007, // progress rewards of the carnival
    carnivalLoginGifts: 1008, // three packages taken in turn
    carnivalDrawRank: 1009, // players by carnival draws
    carnivalDrawRankAwards: 1010, // award brackets of the draw rank
    carnivalRecharge: 1011, // one recharge package with a gift
    minePrivilege: 1012, // sells the mine privilege
    mineShop: 1013, // goods for the mine currency
    mineMap: 1014, // map of mines to occupy
    mineDetail: 1015, // one mine and its actions
    mineLogs: 1016, // the guild's mines and three battle logs
    mineRank: 1017, // daily and weekly mine ranks
    mineResult: 1018, // result of a fight for a mine
    learnedSkillAttributes: 1019, // attributes that a card's learned skills give
    lightPetAwakening: 1020, // light pets to awaken
    lightPetLocked: 1021, // light pets are still locked
    lightPetDailyGift: 1022, // buys and claims the daily light-pet gift
    lightPetShopFrame: 1023, // frame around the light-pet shop
    lightPetShop: 1024, // goods of the light-pet shop
    decorations: 1025, // cosmetic decorations to activate and wear
    activityTasks: 1026, // tasks of a server-announced activity
    petDungeon: 1027, // boss, drops and attempts of the dungeon
    auctionFilter: 1029, // item filter of the personal market
    skillEquipmentTip: 1030, // a skill with its related pet-equipment skills
    petEquipmentHandbook: 1031, // best values and skills of each position
    petEquipmentTip: 1032, // one pet equipment with values and suit
    petSuitTip: 1034, // a suit's six items and skills
    petEquipmentRecast: 1035, // reworks attributes or skill of pet equipment
    petEquipmentBag: 1036, // picks pet equipment from the bag
    petEquipmentHouse: 1037, // tab frame of the pet equipment work
    petEquipmentBoxes: 1038, // six slots in which boxes open
    petEquipmentCompose: 1039, // builds pet equipment of a suit
    petEquipmentDecompose: 1040, // breaks top equipment back into its makings
    petEquipmentDismantle: 1041, // dismantles all of one quality
    petEquipmentDismantleChosen: 1042, // dismantles hand-picked golden equipment
    petEquipmentBoxTip: 1043, // one box kind, to place or open
    petStarAchievements: 1044, // rewards for one pet's stars
    materialPackages: 1045, // recharge packages of materials
    secondFestivalHub: 1046, // tab frame of the second festival
    secondFestivalIndex: 1047, // the second festival's front page
    secondFestivalLogin: 1048, // one reward for each festival day
    secondFestivalDailyRecharge: 1049, // chain of three daily recharge rewards
    secondFestivalCollectShop: 1050, // goods for the festival's collect items
    secondFestivalLottery: 1051, // the second festival's lottery
    secondFestivalPointShop: 1052, // goods for festival points
    secondFestivalDrawRank: 1053, // players by festival draws
    secondFestivalDrawRankAwards: 1054, // award brackets of the draw rank
    secondFestivalRechargeCounts: 1055, // awards for the number of recharges
    petDungeonHub: 1056, // tab frame of the pet dungeon
    petDungeonLog: 1057, // who won what in the dungeon
    petDungeonShop: 1058, // goods of the pet dungeon
    petDungeonRoom: 1059, // the player's room in the pet dungeon
    petDungeonRooms: 1060, // dungeon rooms to join or create
    petSuitSkillsTip: 1061, // only the skills of a suit
    blackMask: 1062, // dark mask behind the topmost window
    autoFightMarker: 1063, // marker of automatic fighting and path finding
    loaderProgress: 1000000, // the loader's own progress before the game
} as const;

export type WndId = (typeof WND)[keyof typeof WND];

/** A window id as an argument: a literal must be listed in `WND`, a number computed at run time passes. */
export type ListedWnd<K extends number> = number extends K ? K : K extends WndId ? K : WndId;
