import {
    ACHIEVE_TYPE_WIN_BOSS_COUNT,
    ACT_TYPE,
    CARD_KIND,
    DAILY_TYPE,
    GOAL,
    GOD_MER_RES_OPEN_LEV,
    GUIDE_CHAPTER_MAP,
    GUILD_OPEN_LEV,
    JOB_ACHIEVE,
    LOTTERY_BOX_GOALS,
    OrdinSJExcite,
    PET_CARD_STAR_UP_ACHIEVE,
    ROLE_EQUIP_ENHANCE_OPEN_LEV,
    s_achieve,
    s_map,
    s_sys_open_limit,
    SENDAI_OPN_LEV,
    SHARE_GOAL,
    SYSTEM,
    TEAM_OPN_LEV,
} from '#game';
import { ELITE_GOALS, TOWER_GOALS } from '#late';
import { achievements, progress, sendProgress } from './achievements';
import type { Connection } from './Connection';
import { hook } from './hooks';

/** What a deed does to one achievement type: from the progress so far to the new one. */
type Count = [type: number, next: (reached: number) => number];

const add = (amount: number, ...types: number[]): Count[] => types.map(type => [type, reached => reached + amount]);
const raise = (value: number, ...types: number[]): Count[] => types.map(type => [type, reached => Math.max(reached, value)]);

/** What was recharged, in whole dollars: $4.99 counts as five. */
export const wholes = (hundredths: number): number => Math.ceil(hundredths / 100);

const activityOf = (map: number) => s_map.Ins.Query(map)?.activity_type;
/** The guide counts ten for each of its maps, and one for each step there. */
const guideStep = (map: number, step: number) =>
    GUIDE_CHAPTER_MAP.includes(map) ? raise(10 * GUIDE_CHAPTER_MAP.indexOf(map) + step, 10) : [];

/** Types below 30 belong to tasks, which need types that nobody claims. */
const RANK_TASKS: Record<number, number[]> = { [CARD_KIND.wing]: [16], [CARD_KIND.mount]: [17], [CARD_KIND.mercenary]: [18] };
const TEAM_COPY_GOALS: Record<number, number[]> = {
    [ACT_TYPE.teamCopy]: [120023],
    [ACT_TYPE.seniorTeamCopy]: [120025],
    [ACT_TYPE.guildCopy]: [111202],
};
/** Stage bosses are those of the guide's maps too: the player fights them all in one window. */
const STAGE_BOSSES = [9, 111002];
const BOSS_GOALS: Record<number, number[]> = {
    [ACT_TYPE.stageBoss]: STAGE_BOSSES,
    [ACT_TYPE.guideBoss]: STAGE_BOSSES,
    [ACT_TYPE.areaBoss]: [111103],
};
const OWNED_TASKS: Record<number, number[]> = { [CARD_KIND.mercenary]: [5], [CARD_KIND.godMercenary]: [7] };

/**
 * What each deed counts for; the only place where deeds and achievement types meet. To add a deed, add a line here and report it with
 * `did`. The types are listed in `resource/tables/README.md`.
 */
const DEEDS = {
    // Counted by themselves
    levelsGained: levels => add(levels, 1005),
    levelReached: level => raise(level, 1),
    rankReached: rank => raise(rank, 23),
    powerReached: power => raise(power, 6, 120999),
    vipReached: level => raise(level, 120059),
    mapEntered: map => (activityOf(map) === ACT_TYPE.stage ? raise(map, 2) : []),
    dayBegun: () => [
        ...add(1, GOAL.loginGifts, DAILY_TYPE.loginDays, DAILY_TYPE.signInDays),
        ...add(1, 1009),
        ...raise(1, 111001, 1001, 114000),
    ],
    online: seconds => [...add(seconds, DAILY_TYPE.onlineSeconds), ...add(Math.floor(seconds / 60), 111005)],
    chapterFinished: chapter => raise(1, 120200 + chapter - 1),
    giftMercenaryTaken: () => raise(1, 19),

    // Fights
    /** Against the monsters of a stage or of a guide's map. */
    fightWon: map => (activityOf(map) === ACT_TYPE.stage ? add(1, 111004, 1002, 30) : guideStep(map, 1)),
    expBossBeaten: () => add(1, 120020),
    bossBeaten: map => {
        const type = activityOf(map)!;
        return [
            ...(type === ACT_TYPE.stageBoss ? raise(map, 3) : []),
            ...(type === ACT_TYPE.guideBoss ? guideStep(s_map.Ins.Query(map)!.neednormal_Mapid, 2) : []),
            ...add(1, ACHIEVE_TYPE_WIN_BOSS_COUNT, 1003, 1010, 31, 114010, ...(BOSS_GOALS[type] ?? [])),
        ];
    },
    copyPassed: map => (activityOf(map) === ACT_TYPE.materialCopy ? add(1, GOAL.materialCopies, 111101, 114015) : []),
    /** The day begins with all of them beaten: its goal counts as done. */
    noStageBossLeft: () => raise(2, 111002),
    /** By the copy's activity type. */
    teamCopyWon: type => add(1, ...(TEAM_COPY_GOALS[type] ?? [])),
    /** The floor's map, and the tower's activity type. */
    towerFloorPassed: map => raise(map, TOWER_GOALS[activityOf(map)!][1]),
    voyageDone: () => [],
    escortDone: () => add(1, 111102),
    eliteFloorPassed: floor => raise(floor, ELITE_GOALS.type),
    /** All stars of a chapter, counted from 1. */
    petChallengeStars: (stars, chapter) => raise(stars, GOAL.petChapterStars + chapter - 1),

    /** Points of the guild's hunt. */
    huntPoints: points => add(points, 190003),

    // Cards, by their kind
    cardRank: (rank, kind) => raise(rank, s_achieve.Ins.trans2Ach(kind, true), ...(RANK_TASKS[kind] ?? [])),
    cardsOwned: (count, kind) => raise(count, ...(OWNED_TASKS[kind] ?? [])),
    cardsPlaced: (count, kind) => (kind === CARD_KIND.godMercenary ? raise(count, 13) : []),
    cardGained: type => (OrdinSJExcite[type] ? raise(1, OrdinSJExcite[type][0]) : []),
    /** Stars and extra stars together, by the pet's type. */
    petStars: (stars, type) => (PET_CARD_STAR_UP_ACHIEVE[type] ? raise(stars, PET_CARD_STAR_UP_ACHIEVE[type]) : []),
    /** By the achievement type of the run. */
    climbScore: (type, score) => add(score, type),
    petsSearched: () => [],
    boxesOpened: count => add(count, LOTTERY_BOX_GOALS.type),
    recruited: times => add(times, 15, GOAL.draws, 111011, 1004, 32, GOAL.recruits, 114014),

    /** The guard on the treasure map. */
    treasureGuardBeaten: () => add(1, 22, 120060),

    // In the guild, and on its map
    guildContributed: () => [],
    guildWorshipped: () => add(1, 111201),
    guildCollected: () => add(1, 20),
    guildMonsterBeaten: () => add(1, 21),
    guildBattleWon: () => add(1, GOAL.guildBattleWins),

    // The hero
    equipmentWorn: pieces => raise(pieces, 11),
    equipmentEnhanced: times => add(times, 111003, 1006, 1008, 114013),
    /** The day begins with all positions at the top: its goals and those of the week count as done. */
    noEnhancementLeft: () => [...raise(5, 111003, 1006), ...raise(60, 1008)],
    equipmentComposed: pieces => add(pieces, 14, 111006),
    jewelsComposed: () => [],
    roleSkillRaised: levels => add(levels, 12, 111007),
    jobStage: stage => raise(stage, JOB_ACHIEVE.stage, JOB_ACHIEVE.gift),

    // On the platform
    followed: () => raise(1, SHARE_GOAL.followed),
    sharedDaily: () => add(1, SHARE_GOAL.dailyShare, SHARE_GOAL.allDailyShares),
    sharedFromMenu: () => raise(1, SHARE_GOAL.menuShare),
    sharedFirst: () => raise(1, SHARE_GOAL.firstShare),
    sharedInvitation: () => add(1, SHARE_GOAL.shares, SHARE_GOAL.brandShares),
    friendsInvited: count => add(count, SHARE_GOAL.invited, SHARE_GOAL.brandInvited, SHARE_GOAL.brandGifts),
    hostCountedInvitations: count => raise(count, SHARE_GOAL.brandInvited, SHARE_GOAL.brandGifts),
    /** By the achievement type of its row in `s_share`. */
    cardToShowOffGained: type => raise(1, type),
    authorised: () => raise(1, SHARE_GOAL.authorised),
    addedToDesktop: () => raise(1, SHARE_GOAL.onDesktop),
    subscribed: () => raise(1, SHARE_GOAL.subscribed),
    certified: () => raise(1, GOAL.certified),

    /** In hundredths, with the package that was bought. */
    recharged: paid => [...add(wholes(paid), 120089), ...add(paid, 160190, 160191)],
    premiumMoneySpent: amount => add(amount, 1011),
    bought: times => add(times, 8, 111021, 1007, 114017),
} satisfies Record<string, (value: number, of: number) => Count[]>;

export type Deed = keyof typeof DEEDS;

/** Deeds of features that open later than most: nobody is given a goal for them before that team level. */
export const openingOfDeeds = (): Partial<Record<Deed, number>> => {
    const levelOf = (system: number) => s_sys_open_limit.Ins.getLev(system);
    return {
        equipmentComposed: levelOf(SYSTEM.equipmentCreation),
        jewelsComposed: levelOf(SYSTEM.jewels),
        petsSearched: levelOf(SYSTEM.petPark),
        recruited: GOD_MER_RES_OPEN_LEV,
        voyageDone: levelOf(SYSTEM.exploration),
        guildWorshipped: GUILD_OPEN_LEV,
        towerFloorPassed: SENDAI_OPN_LEV,
        eliteFloorPassed: levelOf(SYSTEM.eliteCopy),
        teamCopyWon: TEAM_OPN_LEV,
        equipmentEnhanced: ROLE_EQUIP_ENHANCE_OPEN_LEV,
        escortDone: levelOf(SYSTEM.escort),
    };
};
export const levelForDeed = (deed: Deed): number => openingOfDeeds()[deed] ?? 1;

/** The values of these deeds tell which map, copy or card it was, not how many. */
// prettier-ignore
const SINGLE: readonly Deed[] = [
    'mapEntered', 'fightWon', 'bossBeaten', 'copyPassed', 'teamCopyWon', 'towerFloorPassed', 'eliteFloorPassed', 'cardGained',
];

/** How often a deed was done, from what `did` was told. */
export const timesOf = (deed: Deed, value: number): number => (SINGLE.includes(deed) ? 1 : value);

export const isDeed = (name: string): name is Deed => name in DEEDS;

/** A deed has been counted, with what `did` was told. */
export const onDeed = hook<[deed: Deed, value: number, of: number]>();

/** Reports a deed: `did(c, 'bossBeaten', map)`. Do it before paying for the deed, so that the client knows the progress by then. */
export function did(c: Connection, deed: Deed, value = 1, of = 0): void {
    const changed: number[] = [];
    for (const [type, next] of DEEDS[deed](value, of)) {
        const old = progress(c, type),
            reached = next(old.reached);
        if (reached === old.reached) continue;
        achievements(c)[type] = { ...old, reached };
        changed.push(type);
    }
    sendProgress(c, changed);
    onDeed.run(c, deed, value, of);
}
