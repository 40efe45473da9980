/** Type of each message class. Numbers from 8001 on are our own, agreed with the server. */
export const MSG_TYPE = {
    Talk: 1004,
    DBThread: 4016,
    Card2: 6000,
    DBThread2: 6002,
    Mail: 6009,
    Lottery: 6010,
    Achieve2: 6012,
    Buddy: 6014,
    Shop: 6015,
    RMBThread: 6020,
    Reconnect: 6024,
    H5: 6125,
    CSThread: 6126,
    Tutor: 6129,
    Chat: 7025,
    Card3: 7027,
    VXBranch: 7032,
    VX4: 7033,
    Login: 8001,
    Newbie: 8002,
    TimeSyn: 8003,
    RoleAttr: 8004,
    CardInfo: 8005,
    ML: 8010,
    ML2: 8011,
    Guild: 8012,
    VX: 8013,
    VX2: 8014,
    VX3: 8015,
    QOLM: 8016,
} as const;

/** The sub-ops that an answer may have, unless `answeredBy` names others: in the classes whose numbers were given, it's mostly the next one. */
export const answerNumbers = (type: number, request: number): number[] => (type < 8000 ? [request, request + 1] : [request]);

type SubOps = readonly [first: number, last: number];

/**
 * The sub-ops of each feature in the joined message classes (`MsgML`, `MsgVX2` ...). 1 to 9 are taken and stay as they are;
 * the features that live among other players share 160 to 255, cut in each class by what they need there.
 */
export const SUB_OP_RANGES: Readonly<Record<string, SubOps>> = {
    world: [10, 19],
    battle: [20, 44],
    hero_cards: [45, 59],
    items: [60, 69],
    recruitment: [70, 79],
    character: [80, 91],
    equipment: [92, 111],
    pets: [112, 127],
    tasks: [128, 139],
    shops: [140, 151],
    platform: [152, 159],
};

// prettier-ignore
export const SHARED_SUB_OP_RANGES: Readonly<Record<string, Readonly<Record<string, SubOps>>>> = {
    MsgML:    { bosses: [160, 183], copies: [184, 203], pvp: [204, 211], guild: [212, 217], social: [218, 225], recharge: [226, 233], events: [234, 239], lotteries: [240, 255] },
    MsgML2:   { bosses: [160, 175], copies: [176, 195], pvp: [196, 211], guild: [212, 213], social: [214, 217], recharge: [218, 229], events: [230, 239], lotteries: [240, 255] },
    MsgGuild: { guild: [160, 241], bosses: [242, 249], social: [250, 253], events: [254, 255] },
    MsgVX:    { bosses: [160, 179], copies: [180, 195], pvp: [196, 203], guild: [204, 211], social: [212, 223], recharge: [224, 231], events: [232, 239], lotteries: [240, 255] },
    MsgVX2:   { bosses: [160, 171], copies: [172, 179], pvp: [180, 193], guild: [194, 199], recharge: [200, 215], social: [216, 227], events: [228, 243], lotteries: [244, 255] },
    MsgVX3:   { bosses: [160, 165], copies: [166, 189], pvp: [190, 203], guild: [204, 219], social: [220, 233], recharge: [234, 243], events: [244, 251], lotteries: [252, 255] },
    MsgQOLM:  { bosses: [160, 169], copies: [170, 183], pvp: [184, 197], social: [198, 217], recharge: [218, 227], events: [228, 237], lotteries: [238, 255] },
};

/** Bytes of a player's, guild's or other fixed name field. */
export const _MAX_NAMESIZE = 32;
export const SER_PET_NAME_LENGTH = 32;
/** Battle seats that a formation's record holds. */
export const ML_FORMATION_MAX_NUM = 10;
/** Waiting pets and god mercenaries in support that a formation's record holds. */
export const FORMATION_WAIT_CARD_NUM = 4;
export const FORMATION_COOP_SJ_NUM = 4;
/** Names in one block of a battle report, and elements of a fighter. */
export const MAX_BTL_NAME_NUM = 10;
export const BTL_ELE_NUM = 2;
/** Skills of an amulet. */
export const AMULETSKILLNUM = 5;
/** Checkpoints of the server war, and the players to choose from at each. */
export const SER_WAR_PT_NUM = 10;
export const SER_WAR_TGT_NUM = 3;
/** Bytes of a channel account id. */
export const _SDK_UID_MAX_SIZE = 64;
/** Milliseconds that the start screen waits for a server. */
export const SVR_TIME_OUT = 30000;

/** Result of a login or reconnection that succeeded. */
export const LOGIN_OK = 1987666;

/** Result that sends the client to a new login. */
export const LOGIN_AGAIN = 1411;

/** State of an order that was paid. */
export const ORDER_PAID = 5;
