/** The player's attributes. Money and experience are items: see `ITEM`. */
export const ATTR = {
    talkBanned: 214, // non-zero: may not chat
    vipExp: 100000001, // VIP experience; each recharge in whole units of the currency, times 100
    vipLevel: 100000004, // paid VIP level
    createdAt: 100000005, // role's creation time, server seconds
    level: 100000006, // team level
    roleRank: 100000007, // role rank, which caps the level; default 1
    mainMap: 100000011, // id of the current stage map
    bagCapacity: 100000012, // equipment cells of the bag
    battleSpeed: 100000013, // speed rate of battles, 1 to 3
    battlePower: 100000018, // battle power of the team
    fastFightsBought: 100000019, // fast fights bought today
    ringGiftGrade: 100000041, // grade of the ring-task gift; 0 counts as 1
    luckyDraws: 100000042, // lucky-lottery draws today
    vipGiftsTaken: 100000043, // bit k: daily gift of VIP level k taken
    inviterName: 100000044, // text: name of the player's inviter
    bossHelpsReceived: 100000046, // boss helps asked for today
    bossHelpsGiven: 100000047, // boss helps given today
    bossRebirths: 100000048, // hunt-boss rebirths used today
    lastShareAt: 100000049, // last rewarded daily share, server seconds
    heartRank: 100000052, // heart rank level, which skill souls need
    isFirstRechargeFlag: 100000053, // non-zero: first recharge made
    flags: 100000060, // 64 bits; 30 free rename used, 56 light pets unlocked
    rechargeListMarkA: 100000074, // meaning not given; a change rebuilds the recharge list
    monthCardEnd: 100000080, // end of the month card, server seconds
    monthCardTaken: 100000081, // 1: today's month-card reward taken
    weekCardEnd: 100000082, // end of the week card, server seconds
    weekCardTaken: 100000083, // 1: today's week-card reward taken
    freeRecruits: 100000084, // free god-mercenary draws left
    petCardEnd: 100000088, // end of the pet card, server seconds
    petCardTaken: 100000089, // 1: today's pet-card reward taken
    eightDayClaimable: 100000090, // bit i: eight-day recharge reward i can be taken
    eightDayTaken: 100000091, // bit i: eight-day recharge reward i was taken
    rechargeListMarkB: 100000106, // meaning not given; a change rebuilds the recharge list
    moneyExchanges: 100000127, // exchanges into money made today
    job: 100000136, // the player's job; default 1
    winsTowardBoss: 100000138, // battles counted toward the present stage's boss
    bagPurchases: 100000139, // bag expansions bought, 5 cells each
    contendBoxRight: 100000140, // right to a guild-contend box; non-zero overrides the member record
    guildEnvelopesGrabbed: 100000141, // guild red envelopes grabbed today
    exchangeMark: 100000143, // meaning not given; redraws the fast-fight and exchange windows
    worshipped: 100000144, // bit flagPos: that ranking was worshipped
    petCatches: 100000145, // pet catches so far
    lastPetCatchAt: 100000146, // last pet catch, server seconds
    caughtPet: 100000147, // item type of the unclaimed caught pet; 0 none
    privateLinesSent: 100000148, // private chat lines sent today
    giftMoneyBonusesTaken: 100000149, // a bit for each offer of gift money whose first exchange is done
    openPositions: 100000150, // bit n: battle position n is open
    boughtPositions: 100000151, // 16 bits: buy flags of the battle positions
    gloryFights: 100000154, // glory (god-mercenary PK) fights used today; signed byte
    gloryFightsBought: 100000155, // glory fights bought today
    gloryRankA: 100000156, // first glory rank value; a change redraws the place
    gloryRankB: 100000157, // second glory rank value; a change redraws the place
    gloryRankC: 100000158, // third glory rank value; a change redraws the place
    autoSmelt: 100000159, // non-zero: automatic smelting is on
    auctionPremiumMoney: 100000160, // auction proceeds in premium money, capped by VIP right 73
    auctionGiftMoney: 100000161, // auction proceeds in gift money
    isInviter: 100000163, // non-zero: registered as an inviter
    isInvitee: 100000164, // non-zero: bound to an inviter
    platformPictureSaved: 100000165, // non-zero: the server holds the platform's picture
    shareWaitEnd: 100000166, // end of the level-share wait, server seconds
    sevenDayBits: 100000169, // bit n: day n of the seven-day gift done
    sevenDayGiftTaken: 100000170, // non-zero: the seven-day gift was taken
    vieInspireLevel: 100000176, // personal inspire level in the vie battle
    trainingExchanges: 100000177, // exchanges into training value made; VIP right 92 limits
    freeSealDraws: 100000178, // free jewel-seal draws
    catDraws: 100000179, // fortune-cat draws made
    payWeekEnd: 100000180, // end of the weekly pass, server seconds
    offlineExpBonus: 100000182, // base offline experience bonus, ten-thousandths
    offlineMoneyBonus: 100000183, // base offline money bonus, ten-thousandths
    rechargeAmount: 100000184, // recharge in hundredths; non-zero qualifies for the experience ball
    lastOfflineClaimAt: 100000185, // last claim of offline gains, server seconds
    expBallLevel: 100000186, // level of the experience ball
    expBallTaken: 100000187, // non-zero: the experience ball was taken
    trialHelpsGiven: 100000188, // god-trial helps given
    trialHelpsReceived: 100000189, // god-trial helps received
    totalRecharge: 100000192, // total recharge, hundredths of the currency
    privilegeCardEnd: 100000193, // end of privilege card 4, server seconds
    soulCoinExchanges: 100000194, // exchanges into soul coins made today
    eliteFights: 100000195, // elite-copy fights used today
    weekCard101End: 100000197, // end of week privilege card 101, server seconds
    weekCard102End: 100000198, // end of week privilege card 102, server seconds
    weekCard103End: 100000199, // end of week privilege card 103, server seconds
    petWeekCard104End: 100000200, // end of pet week card 104, server seconds
    petWeekCard105End: 100000201, // end of pet week card 105, server seconds
    firstTeamInvitee: 100000202, // first player invited to the experience team; 0 none
    secondTeamInvitee: 100000203, // second player invited to the experience team; 0 none
    inviterId: 100000204, // user id of the player's inviter
    guildLeaves: 100000205, // times the player has left a guild
    onlineMinutes: 100000206, // minutes online, as the server counts them
    noticeSubscribed: 100000207, // non-zero: subscribed to the offline-gain notice
    id: 200000002, // the player's user id (set 0)
    name: 200000003, // text: the role's name (set 0)
    look: 200000004, // look (face) id; its hundred-millions are the job index
    racePower: 200000016, // battle power as the own guild-race formation shows it
} as const;
