/**
 * Channels with rules of their own, by their `Config.CUR_SDK_TYPE`. On the first two players sign in with our own accounts; the
 * portals have the names that invitations give them.
 */
export const SDK_CHANNEL = {
    trial: 0, // shows what any platform offers
    own: 2,
    uc: 8,
    app: 89,
    points: 117, // its prices are in points
    morningStar: 20,
    starrySky: 140,
    wanderersGate: 157,
    blueWhale: 271,
    switchAccount: 280,
    swift: 288, // its page names the server to enter
    audit: 800,
    miniGame: 3610,
    noShare: 3647,
    noPurchases: 3648,
    ucMiniGame: 3663,
} as const;

/** The product whose rules differ from those of all others, by `Config.AS_PRODUCT`. */
export const CARD_REALM = 76;

/** Steps of the start that `EventPt4Pravolix` reports. */
export const START_STEP = {
    platformLogin: 30000,
    gameLogin: 30001,
    gameLogin2: 40000, // goes out with the one before
    account: 50000,
    accountKnown: 60000,
    serverList: 75000,
    serverChosen: 80000,
    serverLogin: 90100,
    inGame: 90500,
} as const;

/** Ids for `SDKProxy.GetData` and `SetData`. */
export const PLATFORM_DATA = {
    followed: 0,
    inviter: 1,
    inviterServer: 2,
    startMark1: 3, // marks on the start screen
    startMark2: 4,
    canSwitchAccount: 5,
    device: 6,
    subChannel: 7,
    advertChannel: 8,
    platform: 9,
    advertisingId: 10,
    followOpen: 11,
    certified: 12,
    certificationAwardAsked: 13,
    phoneBound: 14,
    extra: 15,
    backIcon: 21,
    customerService: 22,
    isPlimex: 23,
    advert: 24,
    advertInterval: 25,
    app: 26,
    appPlatform: 27,
    system: 28,
    channelGroup: 29,
    fromDesktop: 30,
    avatar: 31,
    invitedBy: 32,
    ios: 33,
    rankData: 34,
    advertsPrepared: 35,
    iosDevice: 36,
    showsFanPage: 37,
    asksForRole: 38,
    roleWindow: 39,
    whiteListed: 40,
    shareOpen: 41,
    followHint: 42,
    sharer: 43,
    sharerServer: 44,
} as const;

/** Ids for `SDKProxy.TakeAction`. */
export const PLATFORM_ACTION = {
    share: 0,
    follow: 1,
    setShareText: 2,
    addToDesktop: 3,
    openForum: 4,
    closePay: 5,
    getGift: 6,
    openVipPage: 7,
    downloadApp: 8,
    loginAgain: 9,
    messageFriend: 10,
    reportInfo: 11,
    certify: 12,
    bindPhone: 13,
    openMiniProgram: 14,
    openShareMenu: 15,
    askToShow: 16,
    moreGames: 17,
    customerService: 18,
    serverListCame: 19,
    vipLevel: 20,
    reportChat: 21,
    countDiamonds: 22,
    openStore: 23,
    backToHall: 24,
    checkDiamondPay: 25,
    readPlatform: 26,
    fetchAdvert: 27,
    vipCustomerService: 28,
    visitMiniProgram: 29,
    prepareAdverts: 30,
    openOtherMiniProgram: 31,
    exclusiveGift: 32,
    runIfPaymentShows: 33,
    collectData: 34,
    openFanPage: 35,
    checkText: 36,
    readProfile: 37,
    reportValidPlayer: 38,
    authorise: 39,
    sendToDesktop: 40,
    subscribe: 41,
    checkSuperVip: 42,
    addSuperVip: 43,
    connectSuperVip: 44,
    loggedOut: 45,
    checkFollow: 46,
    fetchFollowHint: 47,
    openActivityPage: 48,
    readInteraction: 49,
    fetchChatReport: 50,
    addRecentColour: 51,
    checkSecretFriends: 52,
    callMiniProgram: 53,
    setShareData: 54,
    reportFloor: 55,
} as const;

/** What `MsgML.CreateShareReq` reports. */
export const SHARE_KIND = {
    daily: 1,
    followed: 2,
    certified: 3,
    menu: 4,
    first: 7,
    invite: 8,
    guildPrompt: 9, // was read
    authorised: 10,
    onDesktop: 11,
    subscribed: 12,
    followedInHost: 13,
    city: 14, // sent by the main city
    advert: 15,
} as const;
