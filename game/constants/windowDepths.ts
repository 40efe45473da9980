/**
 * Depths of windows (`zVal`), from the front to the back. A window that names none has its id for its depth, so name one only
 * where a window must stand in front of those that open it.
 */
export const DEPTH = {
    connectionLost: 1,
    networkWait: 2,
    confirm: 3,
    confirmWithCheckBox: 4,
    transition: 5, // to another map: covers all but questions and the loss of the connection
    rules: 5,
    prompt: 6, // a small question, and the show of a recruit
    petPieceHandbook: 10,
    gearHandbook: 10, // a tip over the buy dialog leads to it
    gearSkillTip: 11,
    tip: 12, // of an item; what asks for a tip stands 1 or 2 behind it
    petResult: 17,
    gearGained: 18,
    painting: 18,
    petPurchase: 18, // offers to draw again over the draw's result
    notice: 19, // may open with an award
    cardAttributes: 19,
    award: 20,
    rechargePopUp: 21,
    petPreview: 23, // the welfare hall leads to it
    cardShow: 24,
    battleResult: 24, // comes while the player pays, exchanges or buys
    recharge: 25, // shops and questions lead to it
    conversion: 30, // the shops and the buy dialog lead to it
    purchase: 31,
    gearTip: 40,
    gearResult: 42,
    gearChoice: 50,
    starshineWork: 58,
    starshineTip: 60,
    splitting: 60,
    goalPreview: 60,
    cardActivation: 60,
    compose: 61,
    cardDetail: 62,
    cardPage: 68,
    gearPieceTip: 68,
    artifactBag: 87,
    cardBook: 90,
    auctionSale: 90,
    equipmentPopUp: 100,
    petPieceChoice: 121,
    petPieceRecast: 124,
    petSuitTip: 125,
    petPieceTip: 126,
    positionGifts: 160,
    advert: 177,
    fetterPopUp: 187,
    fetters: 189,
    formationPopUp: 191,
    skinSkills: 193,
    currencyBar: 219, // stands over full windows
    shop: 230,
    formation: 240,
    taskReset: 244,
    relicPopUp: 302, // opens from the relic’s tab on the world map
    petDetail: 330,
    otherPlayer: 340, // the look at a player's equipment leads to his page
    eventRank: 385, // draws lead to it
    eventAwards: 425, // the events' pages lead to them
    petHouseWindow: 430,
    petHouse: 440,
    petWindow: 445,
    cardStepPreview: 470,
    suit: 488,
    mountPreview: 490,
    guildPay: 495, // the activity's window leads to it
    decorations: 538,
    playerInfo: 540, // lists of players lead to it
    platformAuthorisation: 569,
    petActivityDetail: 590,
    sharePrompt: 593,
    shareGift: 598,
    petActivity: 600,
    shareHub: 600,
    freePackages: 600,
    lowNavigation: 689,
    navigation: 690,
    chipDuelPopUp: 699,
    chipDuel: 700,
    vieBattlePopUp: 709,
    vieBattle: 710, // after its fights it opens over the hub of the timed activities
    kingGodWay: 720, // the trial's windows lead to it
    elitePopUp: 730,
    trialTower: 735, // opens over the hub of the activity maps
    trialHub: 740,
    auctionFilter: 776,
    experienceTeam: 905, // all its windows open in front of it
    guildRaceRounds: 915, // opens from the two next ones
    guildWarDetail: 917,
    guildWarPopUp: 919,
    guildNavigation: 950, // the auction and the guild's wars open in front of it
    mineMap: 1020, // its pages open in front of it
    recruitPopUp: 4780,
    recruitPage: 4790,
    recruitHall: 4800,
    godKingSpar: 4810,
    godKing: 4820,
    hub: 4900, // behind all pop-ups, in front of the main screen
    godRelic: 4910, // leaves the bars free: what they open stands in front of it
    topBar: 5010,
    bottomBar: 5011,
    city: 5020,
    chatBar: 5025,
    battle: 5030,
    collecting: 5035, // over the panels of the maps, behind what the bars open
    stageBoss: 5040,
    activities: 5050,
    marker: 5060,
} as const;
