// The way through the stages: their monsters, their bosses, and moving from one to the next.
import {
    ACT_TYPE,
    ATTR,
    PRIVILEGE,
    GUIDE_CHAPTER_MAP,
    isStageType,
    ITEM,
    MsgML,
    MsgML2,
    PKG,
    ROUND_PT_NUM_2,
    s_common,
    s_item_type,
    s_map,
    s_privilege,
    SPEED_RULE,
    type s_map_item,
} from '#game';
import { command, on } from '../../game/answers';
import { activityRule, hasLevelFor, progressOf, setProgress, type Progress } from '../../game/battle/activities';
import { monster } from '../../game/battle/teams';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { atNewDay, beforeLogin, forVeteran, onAttr, onMapLeft } from '../../game/hooks';
import { giftOf } from '../../game/items';
import { extendCard, privilegeOf } from '../../game/privileges';
import { pick } from '../../game/random';
import { place } from '../../game/place';
import { attr, setAttr } from '../../game/role';

const VETERAN_BOSS = 200023;
/** The chance that a stage fight leaves one thing of the stage's gift. */
const DROP_CHANCE = 0.5;
/** A stage's monsters each have this part of the strongest fighter's power: one of his blows fells them. */
const MONSTER_SHARE = 0.17;
const MONSTER_SLOTS = [
    [1, 3],
    [1, 2, 3],
    [2, 6, 8],
];

/** A team that is left fighting for hours must not flood the bag. */
const hasBagRoom = (c: Connection) =>
    c.role.items.filter(it => !it.worn && s_item_type.Ins.GetPkgType(it.type) === PKG.equipment).length < attr(c, ATTR.bagCapacity);
const chainTypeOf = (stage: s_map_item) => (stage.activity_type === ACT_TYPE.guideStage ? ACT_TYPE.guideBoss : ACT_TYPE.stageBoss);
const chainOf = (c: Connection, type: number): Progress => progressOf(c, type)!;

/** In a chain's record both the map and the highest map are the boss to fight next. */
function setNextBoss(c: Connection, type: number, boss: number, isFinished = false): void {
    setProgress(c, type, boss, { i64PhaseMax: boss, IsPhaseMax: Number(isFinished) });
}

function finishGuideChain(c: Connection): void {
    if (!chainOf(c, ACT_TYPE.guideBoss).IsPhaseMax) setNextBoss(c, ACT_TYPE.guideBoss, s_map.Ins.QueryEnd(ACT_TYPE.guideBoss)!.id, true);
}

function isReached(c: Connection, stage: s_map_item): boolean {
    const isBehindGuide = stage.activity_type === ACT_TYPE.guideStage || chainOf(c, ACT_TYPE.guideBoss).IsPhaseMax;
    return !!isBehindGuide && stage.need_boss_id <= chainOf(c, chainTypeOf(stage)).i64PhaseMax;
}

/** Puts the role before a boss of the main chain, on its stage. */
function goToBoss(c: Connection, id: number): void {
    const boss = s_map.Ins.Query(id);
    if (boss?.activity_type !== ACT_TYPE.stageBoss) return;
    setNextBoss(c, ACT_TYPE.stageBoss, id);
    setAttr(c, ATTR.mainMap, boss.neednormal_Mapid);
}

beforeLogin(c => {
    for (const type of [ACT_TYPE.stageBoss, ACT_TYPE.guideBoss])
        if (!progressOf(c, type)) setNextBoss(c, type, s_map.Ins.GetCopyMapIdFirst(type));
    onStage(c, attr(c, ATTR.mainMap));
    place(c).map = attr(c, ATTR.mainMap);
});
forVeteran(c => goToBoss(c, VETERAN_BOSS));
command('boss <map>', goToBoss);

/** A player who stands on a stage, however he came there, has passed what lies before it. */
function onStage(c: Connection, id: number): void {
    const stage = s_map.Ins.Query(id);
    setProgress(c, ACT_TYPE.stage, id, { i64PhaseMax: id });
    if (!stage || GUIDE_CHAPTER_MAP.includes(id)) return;
    finishGuideChain(c);
    if (!isReached(c, stage)) setNextBoss(c, ACT_TYPE.stageBoss, stage.need_boss_id);
}

onAttr((c, id, value) => id === ATTR.mainMap && onStage(c, value));

activityRule([ACT_TYPE.stage, ACT_TYPE.guideStage], {
    mayFight: (c, stage, sweeps) => !sweeps && isReached(c, stage),
    foes(c, stage, team) {
        const power = MONSTER_SHARE * Math.max(...team.map(it => it.power));
        return [pick(c.random, MONSTER_SLOTS).map(slot => monster(stage, Math.floor(c.random() * 3), slot, power))];
    },
    gains: (c, stage) => [
        [ITEM.exp, stage.per_min_exp],
        [ITEM.money, stage.per_min_money],
        ...(hasBagRoom(c) && c.random() < DROP_CHANCE ? [pick(c.random, giftOf(stage.boss_gift))] : []),
    ],
    onWin(c, stage) {
        did(c, 'fightWon', stage.id);
        // In the guide one win brings the boss.
        const least = stage.activity_type === ACT_TYPE.guideStage ? ROUND_PT_NUM_2(chainOf(c, ACT_TYPE.guideBoss).i64PhaseMax) : 0;
        setAttr(c, ATTR.winsTowardBoss, Math.max(least, attr(c, ATTR.winsTowardBoss) + 1));
    },
});

/** The bosses whom a win over this one passes: he alone, but for the final challenge. */
function bossesUpTo(c: Connection, boss: s_map_item): s_map_item[] {
    const next = chainOf(c, boss.activity_type).i64PhaseMax;
    return Array.from({ length: boss.id - next + 1 }, (_, i) => s_map.Ins.Query(next + i)!);
}

/** The last of the ten bosses to which the next one belongs. */
const isFinalChallenge = (c: Connection, next: number, boss: s_map_item) =>
    boss.activity_type === ACT_TYPE.stageBoss && boss.id === next - (next % 10) + 9 && !!privilegeOf(c, PRIVILEGE.chapterClear);

command('privilege <kind>', (c, kind) => {
    const card = s_privilege.Ins.queryCardTypeByPrivilege(kind);
    if (card) extendCard(c, card);
});

activityRule([ACT_TYPE.stageBoss, ACT_TYPE.guideBoss], {
    mayFight(c, boss, sweeps) {
        const chain = chainOf(c, boss.activity_type),
            isDue = chain.i64PhaseMax === boss.id || isFinalChallenge(c, chain.i64PhaseMax, boss),
            isNext = !chain.IsPhaseMax && isDue && boss.neednormal_Mapid === attr(c, ATTR.mainMap);
        return !sweeps && isNext && attr(c, ATTR.winsTowardBoss) >= ROUND_PT_NUM_2(boss.id);
    },
    gains: (c, boss) => bossesUpTo(c, boss).flatMap(it => giftOf(it.boss_gift)),
    onWin(c, boss) {
        const isLast = s_map.Ins.GetActTypeById(boss.id + 1) !== boss.activity_type;
        for (const passed of bossesUpTo(c, boss)) did(c, 'bossBeaten', passed.id);
        setNextBoss(c, boss.activity_type, isLast ? boss.id : boss.id + 1, isLast);
        setAttr(c, ATTR.winsTowardBoss, 0);
    },
});

atNewDay(c => {
    if (chainOf(c, ACT_TYPE.stageBoss).IsPhaseMax) did(c, 'noStageBossLeft');
});

on(MsgML.Create_EndMap, (c, id) => onMapLeft.run(c, id));
on(MsgML.Create_EnterMap, (c, id) => {
    const map = s_map.Ins.Query(id),
        isStage = isStageType(map?.activity_type),
        mayEnter = !!map && hasLevelFor(c, map) && (!isStage || isReached(c, map));
    if (mayEnter) place(c).map = id;
    if (mayEnter && isStage) setAttr(c, ATTR.mainMap, id);
    c.send(MsgML, 3, id, mayEnter);
});

on(MsgML2.SetSpdRate, (c, rate) => {
    const level = rate >= 1 && rate <= SPEED_RULE.top ? s_common.Ins.getCfgVal(SPEED_RULE.levelRow, rate - 1) : Infinity;
    setAttr(c, ATTR.battleSpeed, level <= attr(c, ATTR.level) ? rate : attr(c, ATTR.battleSpeed));
});
