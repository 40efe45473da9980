/** Attributes of a role. The battle report uses the same numbers. */
export const ROLE_ATTR = {
    speed: 0, // ten-thousandths of the normal speed
    lastDamage: 2,
    maxHP: 4,
    hp: 5,
    shield: 9,
    maxShield: 10,
    maxMP: 11,
    soulLevel: 12,
    mp: 13,
    mainType: 14, // kind of the card
    bornIndex: 15, // position at which copies of the role are born
    key: 16, // number in the battle unit; on the map the id of a card or monster
    scale: 18, // percent
    cardType: 19,
    name: 20,
    titleKind: 21, // see TITLE_KIND
    title: 22, // card type of an honour title, else a rank
    titleScale: 23,
    nameColor: 28,
    vip: 29,
    slot: 30, // battle slot; on the map the monster position, -1 for none
    mapId: 31, // of a boss on the map
    monsterKind: 32,
    revives: 33,
    sharedHP: 34, // in reports: health lost for somebody else
    bannerTime: 35, // start of the last banner
    bannerIndex: 36, // its place in the stack
    pointRank: 39, // place in the ranking of card points
    cardId: 40,
    halo: 43,
    haloX: 44,
    haloY: 45,
    haloScale: 46,
    jobQuality: 48,
    quietHP: 49, // in reports: damage at which nobody flinches
    decoration: 50, // item type of the name plate
} as const;

export const ROLE_STATUS = {
    mayAct: 0,
    dying: 1, // the die show plays
    dead: 2,
    leaving: 3, // the leave show plays
    reviving: 4,
    lastMonster: 6,
    jumping: 7, // on the way to an attack position
    castsAgain: 8, // the next cast follows at once, so no run back
    bestPlayer: 9,
} as const;

/** What a role is doing. Every action that is not named here counts as an attack. */
export const ROLE_ACT = { idle: 0, run: 1, none: 3, attack: 4, hurt: 5 } as const;

/** The animations that a figure is made of. */
export const ROLE_PART = { mountFront: 0, wing: 1, body: 2, weapon: 3, weaponBack: 4, mountBack: 5 } as const;

/** From the bottom to the top. */
export const ROLE_LAYER = { ground: 0, backEffects: 1, body: 2, head: 3, frontEffects: 4 } as const;

/** The sides of a battle. In the report of an attack on the player the attackers are `own`. */
export const CAMP = { own: 1, foes: 2 } as const;

/** `DIR` of a role. */
export const FACING = { up: 1, down: 2 } as const;

/** Modes of `ShowUIInfo`. */
export const ROLE_BARS = { none: 0, map: 1, battle: 2, name: 3 } as const;

/** What a title over a head shows: a title card, or a rank's badge. */
export const TITLE_KIND = { honor: 1, state: 2, lineage: 3 } as const;

/** What a picture under the feet shows. */
export const BASE_KIND = { formation: 2, beast: 3 } as const;

/** Where a talisman is, which decides what it says. In windows: on a figure, by itself as one that is owned, as one that is offered. */
export const SPEAK_SCENE = { silent: 0, map: 1, battle: 2, figure: 3, owned: 4, offered: 5 } as const;

/** Bits of the second display set. Those of the first hide the card kind of their number. */
export const HIDE_EXT = { others: 0, halos: 1, cardPoint: 2, godPoint: 3 } as const;

/** Speed attribute of a role that walks. */
export const NORMAL_SPEED = 10000;

/** What the hero runs somewhere for. Unless it says otherwise, the parameter of `RunToFor` is a map id. */
export const RUN_FOR = {
    nothing: 0,
    guildTask: 1,
    guildMonster: 2,
    guildBoss: 3,
    expBoss: 4, // its record
    bossMap: 5, // the row of the map
    guideSweep: 6,
    guideBoss: 7,
    guideCollect: 8,
    guideTeam: 9,
    dig: 10,
    treasureMonster: 11,
    treasureBox: 12,
    gate: 13,
    climbingBoss: 14,
    climbingPlayer: 15,
    guideOrder: 16, // the order
} as const;
