import {
    ACT_TYPE,
    CARD_KIND,
    DAILY_GOAL,
    GOAL,
    GOD_MER_RES_OPEN_LEV,
    getTaskAchTypeIdByCh,
    GUIDE_CHAPTER_MAP,
    GUILD_OPEN_LEV,
    LOOP_GOAL,
    OrdinSJExcite,
    PET_CARD_STAR_UP_ACHIEVE,
    PUPIL_GOAL,
    RING_GOAL,
    ROLE_EQUIP_ENHANCE_OPEN_LEV,
    s_achieve,
    s_map,
    s_sys_open_limit,
    SEASON_GOAL,
    SENDAI_OPN_LEV,
    SHARE_GOAL,
    SYSTEM,
    TASK_GOAL,
    TEAM_OPN_LEV,
} from '#game';
import { TOWER_GOALS } from '#late';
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
    GUIDE_CHAPTER_MAP.includes(map) ? raise(10 * GUIDE_CHAPTER_MAP.indexOf(map) + step, TASK_GOAL.guideSteps) : [];

const RANK_TASKS: Record<number, number[]> = {
    [CARD_KIND.wing]: [TASK_GOAL.wingRank],
    [CARD_KIND.mount]: [TASK_GOAL.mountRank],
    [CARD_KIND.mercenary]: [TASK_GOAL.petRank],
};
const TEAM_COPY_GOALS: Record<number, number[]> = {
    [ACT_TYPE.teamCopy]: [RING_GOAL.teamCopies],
    [ACT_TYPE.seniorTeamCopy]: [RING_GOAL.seniorCopies],
    [ACT_TYPE.guildCopy]: [DAILY_GOAL.guildCopies],
};
/** Stage bosses are those of the guide's maps too: the player fights them all in one window. */
const STAGE_BOSSES = [TASK_GOAL.stageBosses, DAILY_GOAL.stageBosses];
const BOSS_GOALS: Record<number, number[]> = {
    [ACT_TYPE.stageBoss]: STAGE_BOSSES,
    [ACT_TYPE.guideBoss]: STAGE_BOSSES,
    [ACT_TYPE.areaBoss]: [DAILY_GOAL.areaBosses],
};
const OWNED_TASKS: Record<number, number[]> = { [CARD_KIND.mercenary]: [TASK_GOAL.pets], [CARD_KIND.godMercenary]: [TASK_GOAL.gods] };

/**
 * What each deed counts for; the only place where deeds and types of goals meet. To add a deed, add a line here and report it with `did`.
 */
const DEEDS = {
    // Counted by themselves
    levelsGained: levels => add(levels, SEASON_GOAL.monthLevels),
    levelReached: level => raise(level, TASK_GOAL.level),
    rankReached: rank => raise(rank, TASK_GOAL.roleRank),
    powerReached: power => raise(power, TASK_GOAL.power, GOAL.power),
    vipReached: level => raise(level, GOAL.vipLevel),
    mapEntered: map => (activityOf(map) === ACT_TYPE.stage ? raise(map, TASK_GOAL.stage) : []),
    dayBegun: () => [
        ...add(1, GOAL.loginGifts, DAILY_GOAL.loginDays, DAILY_GOAL.signInDays),
        ...add(1, SEASON_GOAL.monthLogins),
        ...raise(1, DAILY_GOAL.login, SEASON_GOAL.dayLogin, PUPIL_GOAL.login),
    ],
    online: seconds => [...add(seconds, DAILY_GOAL.onlineSeconds), ...add(Math.floor(seconds / 60), DAILY_GOAL.onlineMinutes)],
    chapterFinished: chapter => raise(1, getTaskAchTypeIdByCh(chapter)),
    giftMercenaryTaken: () => raise(1, TASK_GOAL.givenGod),

    // Fights
    /** Against the monsters of a stage or of a guide's map. */
    fightWon: map =>
        activityOf(map) === ACT_TYPE.stage ? add(1, DAILY_GOAL.wins, SEASON_GOAL.dayWins, LOOP_GOAL.wins) : guideStep(map, 1),
    expBossBeaten: () => add(1, RING_GOAL.monsters),
    bossBeaten: map => {
        const type = activityOf(map)!;
        return [
            ...(type === ACT_TYPE.stageBoss ? raise(map, TASK_GOAL.stageBoss) : []),
            ...(type === ACT_TYPE.guideBoss ? guideStep(s_map.Ins.Query(map)!.neednormal_Mapid, 2) : []),
            ...add(
                1,
                GOAL.bossWins,
                SEASON_GOAL.weekBosses,
                SEASON_GOAL.monthBosses,
                LOOP_GOAL.bosses,
                PUPIL_GOAL.bosses,
                ...(BOSS_GOALS[type] ?? []),
            ),
        ];
    },
    copyPassed: map =>
        activityOf(map) === ACT_TYPE.materialCopy ? add(1, GOAL.materialCopies, DAILY_GOAL.materialCopies, PUPIL_GOAL.materialCopies) : [],
    /** The day begins with all of them beaten: its goal counts as done. */
    noStageBossLeft: () => raise(2, DAILY_GOAL.stageBosses),
    /** By the copy's activity type. */
    teamCopyWon: type => add(1, ...(TEAM_COPY_GOALS[type] ?? [])),
    /** The floor's map, and the tower's activity type. */
    towerFloorPassed: map => raise(map, TOWER_GOALS[activityOf(map)!][1]),
    voyageDone: () => [],
    escortDone: () => add(1, DAILY_GOAL.escorts),
    eliteFloorPassed: floor => raise(floor, GOAL.eliteFloors),
    /** All stars of a chapter, counted from 1. */
    petChallengeStars: (stars, chapter) => raise(stars, GOAL.petChapterStars + chapter - 1),

    /** Points of the guild's hunt. */
    huntPoints: points => add(points, GOAL.huntPoints),

    // Cards, by their kind
    cardRank: (rank, kind) => raise(rank, s_achieve.Ins.trans2Ach(kind, true), ...(RANK_TASKS[kind] ?? [])),
    cardsOwned: (count, kind) => raise(count, ...(OWNED_TASKS[kind] ?? [])),
    cardsPlaced: (count, kind) => (kind === CARD_KIND.godMercenary ? raise(count, TASK_GOAL.godsPlaced) : []),
    cardGained: type => (OrdinSJExcite[type] ? raise(1, OrdinSJExcite[type][0]) : []),
    /** Stars and extra stars together, by the pet's type. */
    petStars: (stars, type) => (PET_CARD_STAR_UP_ACHIEVE[type] ? raise(stars, PET_CARD_STAR_UP_ACHIEVE[type]) : []),
    /** By the achievement type of the run. */
    climbScore: (type, score) => add(score, type),
    petsSearched: () => [],
    boxesOpened: count => add(count, GOAL.lotteryBoxes),
    recruited: times =>
        add(
            times,
            TASK_GOAL.recruits,
            GOAL.draws,
            DAILY_GOAL.recruits,
            SEASON_GOAL.weekRecruits,
            LOOP_GOAL.recruits,
            GOAL.recruits,
            PUPIL_GOAL.recruits,
        ),

    /** The guard on the treasure map. */
    treasureGuardBeaten: () => add(1, TASK_GOAL.treasureGuards, GOAL.treasureTasks),

    // In the guild, and on its map
    guildContributed: () => [],
    guildWorshipped: () => add(1, DAILY_GOAL.guildWorship),
    guildCollected: () => add(1, TASK_GOAL.guildGathering),
    guildMonsterBeaten: () => add(1, TASK_GOAL.guildMonsters),
    guildBattleWon: () => add(1, GOAL.guildBattleWins),

    // The hero
    equipmentWorn: pieces => raise(pieces, TASK_GOAL.piecesWorn),
    equipmentEnhanced: times =>
        add(times, DAILY_GOAL.enhancements, SEASON_GOAL.dayEnhancements, SEASON_GOAL.weekEnhancements, PUPIL_GOAL.enhancements),
    /** The day begins with all positions at the top: its goals and those of the week count as done. */
    noEnhancementLeft: () => [
        ...raise(5, DAILY_GOAL.enhancements, SEASON_GOAL.dayEnhancements),
        ...raise(60, SEASON_GOAL.weekEnhancements),
    ],
    equipmentComposed: pieces => add(pieces, TASK_GOAL.composed, DAILY_GOAL.composed),
    jewelsComposed: () => [],
    roleSkillRaised: levels => add(levels, TASK_GOAL.skillLevels, DAILY_GOAL.skillLevels),
    jobStage: stage => raise(stage, GOAL.jobStage, GOAL.jobStageGifts),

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
    recharged: paid => [...add(wholes(paid), GOAL.recharged), ...add(paid, GOAL.secondRecruitOrder, GOAL.thirdRecruitOrder)],
    premiumMoneySpent: amount => add(amount, SEASON_GOAL.monthSpending),
    bought: times => add(times, TASK_GOAL.purchases, DAILY_GOAL.purchases, SEASON_GOAL.dayPurchases, PUPIL_GOAL.purchases),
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
