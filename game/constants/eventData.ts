import type * as game from '#game';

declare module '#core' {
    /** What each event carries. One that is not listed carries nothing. */
    interface ObserverEvents {
        [game.EVT_TIME_OF_DAY]: number;
        [game.EVT_BATTLE_ROUND]: number;
        [game.EVT_RAGE_NEXT_ROUND]: number;
        [game.EVT_RAGE_ROUND]: number;
        [game.EVT_RAGE_FAR]: number;
        [game.EVT_CARD_STAR_UP]: { cardId: number };
        [game.EVT_CARD_RANK_STEP]: { cardId: number; critical: boolean };
        [game.EVT_OTHER_FORMATION]: number;
        [game.EVT_ROLE_ATTR]: number | undefined;
        [game.EVT_CHAT_LINE]: number | undefined;
        [game.EVT_SACRIFICE]: boolean;
        [game.EVT_SHOP_REFRESHED]: number;
        [game.EVT_SHOP_GOODS]: number;
        [game.EVT_SHOPS]: number | undefined;
        [game.EVT_SHOP_BOUGHT]: number;
        [game.EVT_CARD_ATTR]: { cardId: number; attrType: number; newVal: number; oldVal: number };
        [game.EVT_BATTLE_REFUSED]: number;
        [game.EVT_MAIL_DELETED]: number;
        [game.EVT_EQUIP_STAR_UP]: number;
        [game.EVT_GOD_EQUIP_STAR_UP]: number;
        [game.EVT_ELEMENT_SKILL_CAST]: { skillId: number; bAtker: boolean };
        [game.EVT_CARD_EQUIP_SLOT]: number;
        [game.EVT_ROOM_TICK]: object | undefined;
        [game.EVT_ACTIVITY_SWITCH]: number | undefined;
        [game.EVT_LOTTERY_BOX_RESULT]: number | undefined;
        [game.EVT_USER_RENAMED]: number | undefined;
        [game.EVT_GUILD_RENAMED]: number | undefined;
        [game.EVT_GUILD_FOUND]: { guildInfo?: object };
        [game.EVT_BUDDY_LIST]: number | undefined;
        [game.EVT_SERVER_WAR_TARGETS]: true;
        [game.EVT_SERVER_WAR_DETAILS]: true;
        [game.EVT_CROSS_USER_DETAILS]: true;
        [game.EVT_EGG_OPENED]: number;
        [game.EVT_EGGS_OPENED]: number;
        [game.EVT_WHEEL_RESULT]: number;
        [game.EVT_TUTOR_EXP_SENT]: number;
        [game.EVT_WEEK_LUCK_GOT]: number | undefined;
        [game.EVT_TALENT_SLOT]: number;
        [game.EVT_ITEM_DETAIL]: number;
        [game.EVT_CARD_TRAINING]: number | undefined;
        [game.EVT_FREE_BUY_BOUGHT]: boolean;
        [game.EVT_FREE_BUY_COLLECTED]: boolean;
        [game.EVT_FLASH_AWARD]: boolean;
        [game.EVT_PET_SKILLS_WASHED]: number | undefined;
        [game.EVT_PET_SKILLS_KEPT]: number | undefined;
        [game.EVT_PLATFORM_VIP]: number;
        [game.EVT_CARD_SKILL_LOCKS]: object;
        [game.EVT_SPIRIT_FED]: boolean;
        [game.EVT_PK_FORMATION]: game.GMPkFormationMgr | undefined;
        [game.EVT_FORMATION_SAVED]: number;
        [game.EVT_LUCKY_BOX_PRIZE]: number;
        [game.EVT_PRIZE_LANDED]: object;
        [game.EVT_PLATFORM_AVATAR]: boolean;
        [game.EVT_DIAGNOSTIC_LINE]: object;
        [game.EVT_EXPEDITION_BUFF]: boolean;
        [game.EVT_EXPEDITION_SQUAD]: boolean;
        [game.EVT_GUIDE_ORDER_DONE]: number;
        [game.EVT_SKIN_SKILLS_SAVED]: number;
        [game.EVT_TROOP_SKIN_SKILLS_SAVED]: number;
        [game.EVT_MERGE_LOGIN_BOUGHT]: number;
        [game.EVT_DECORATION_WORN]: number;
        [game.EVT_DECORATION_ACTIVATED]: number;
    }
}
