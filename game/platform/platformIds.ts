/** Ids for `SDKProxy.GetData` and `SetData`. `VQAllSDKNew` answers many more. */
export const PLATFORM_DATA = {
    followed: 0,
    inviter: 1,
    inviterServer: 2,
    canSwitchAccount: 5,
    device: 6,
    subChannel: 7,
    advertisingId: 10,
    followOpen: 11,
    certified: 12,
    certificationAwardAsked: 13,
    extra: 15,
    avatar: 31,
    invitedBy: 32,
    whiteListed: 40,
    shareOpen: 41,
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
    certify: 12,
    openShareMenu: 15,
    customerService: 18,
    readProfile: 37,
    authorise: 39,
    sendToDesktop: 40,
    subscribe: 41,
    readInteraction: 49,
} as const;

/** What `MsgML.CreateShareReq` reports. */
export const SHARE_KIND = {
    daily: 1,
    followed: 2,
    certified: 3,
    menu: 4,
    first: 7,
    invite: 8,
    authorised: 10,
    onDesktop: 11,
    subscribed: 12,
    followedInHost: 13,
    advert: 15,
} as const;
