// Numbers of the events on `Observer`.

export const EVT_LOGIN = 2;
export const EVT_SOUND_SWITCHES = 3;
export const EVT_RELOGIN = 4; // managers forget their state
export const EVT_RECONNECTED = 5;
export const EVT_SERVER_DAY = 6;
export const EVT_FORMATION = 17; // a battle formation changed
export const EVT_POS_BUFF = 520; // after a new count of the buffs that a formation gives
export const EVT_GUIDE_SKIPPED = 401;
export const EVT_SERVER_TICK = 7; // every 20 seconds while logged in
export const EVT_TIME_OF_DAY = 8; // data: the time asked for with `scheduleInDay`

export const EVT_DIAGNOSTIC_LINE = 555; // data: the new line

export const EVT_ACHIEVE_GOT = 41;
export const EVT_RANK = 42; // a rank list has come
export const EVT_ROLE_ATTR = 55; // data: the attribute id, none after a batch
export const EVT_ROLE_ATTR64 = 57;
export const EVT_ITEMS = 58;
export const EVT_UNSTACKABLE_ITEMS = 213;

export const EVT_SHOP_REFRESHED = 67; // data: the server's result
export const EVT_SHOP_GOODS = 69; // data: the shop type
export const EVT_SHOPS = 71; // data: the shop type
export const EVT_SHOP_BOUGHT = 72; // data: the shop type
export const EVT_SHOP_GOODS_END = 73;
export const EVT_SHOP_GOOD = 127;
export const EVT_GUILD_SHOP_REFRESHED = 573;
export const EVT_GUILD_SHOP_NOT_REFRESHED = 574;

export const EVT_BATTLE_REFUSED = 84; // data: the error code
export const EVT_ACTIVITY_MAPS = 96;
export const EVT_MAP = 9; // another map is shown
export const EVT_MAP_ENTERED = 516; // the server has answered

export const EVT_MAIL_DELETED = 89; // data: the mail id
export const EVT_MAIL_GOT = 90;
export const EVT_MAIL_LIST = 91;

export const EVT_RETRIEVED = 122;
export const EVT_ACTIVITY_INFO = 139;
export const EVT_ACT_CONTENT = 141;
export const EVT_GUILD_LEFT = 159; // by the player
export const EVT_GUILD_RENAMED = 156; // data: the error code, if any
export const EVT_GUILD_INFO = 160;
export const EVT_NOTICE = 175; // an update notice has come or gone
export const EVT_SETTINGS = 205; // the display settings

export const EVT_BUDDY_LIST = 181; // data: the list kind
export const EVT_BUDDY_COUNTERS = 182;
export const EVT_USER_CARD = 183;
export const EVT_BUDDY_CARD = 184;
export const EVT_PRIVATE_CHATS = 185;
export const EVT_BUDDY_ONLINE = 186;
export const EVT_USER_NAME = 207;
export const EVT_USER_PRIVILEGES = 208;

export const EVT_ITEM_CREATED = 211;
export const EVT_JEWELS_CREATED = 212;

export const EVT_DRAW_ACTIVITY = 231; // which draw activity is open

export const EVT_TUTOR_APPLY = 249;
export const EVT_TUTOR_AGREED = 250;
export const EVT_TUTOR_RELATION = 251;
export const EVT_TUTOR_MISSIONS = 252;
export const EVT_TUTOR_GIFTS = 253;
export const EVT_TUTOR_EXP_SENT = 254; // data: the pupil's id

export const EVT_WEEK_LUCK = 286;
export const EVT_WEEK_LUCK_GOT = 287; // data: the card's place
export const EVT_WEEK_LUCK_RESET = 288;

export const EVT_TALENT_SLOT = 303; // data: the card id
export const EVT_GIFT_TAKEN = 327;
export const EVT_NEW_SERVERS = 347;
export const EVT_PET_CATCH_GIFT = 402;
export const EVT_PET_CATCH_AWARD = 403;
export const EVT_PET_SKILLS_CLEANED = 404;
export const EVT_EXP_TEAM_TOP = 405;
export const EVT_CARD_SKILL_BOUGHT = 406;
export const EVT_PET_SKILLS_WASHED = 407; // data: the result
export const EVT_PET_WASH_RESULT = 408;
export const EVT_PET_SKILLS_KEPT = 409; // data: the result
export const EVT_MONTH_CARD = 410;
export const EVT_WEEK_CARD = 411;
export const EVT_SDK_CREATE_ROLE = 413;
export const EVT_TALENT_LOCK = 426;

export const EVT_PET_EQUIP_MADE = 711;
export const EVT_PET_EQUIP_TAKEN_APART = 712;
export const EVT_PET_BOX_SET = 713;
export const EVT_PET_BOX_GOT = 714;
export const EVT_PET_BOX_OPENED = 715;
export const EVT_PET_COPY_SWEPT = 718;

export const EVT_SACRIFICE = 66; // data: true when the server took it
export const EVT_ITEM_USED = 92;
export const EVT_USER_RENAMED = 154; // data: the error code, if any
export const EVT_BOSS_HEALTH = 363;
export const EVT_JOB_CONVERTED = 445;

export const EVT_ENTER_KEY = 138; // released
export const EVT_PLATFORM_VIP = 418; // data: the level
export const EVT_FOLLOW = 680; // whether the player follows the official account
export const EVT_PAY_STATE = 688;
export const EVT_FOLLOW_HINT = 690;
