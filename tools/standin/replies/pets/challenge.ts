import {
    ACT_TYPE,
    ATTR,
    FORM_TYPE,
    GAIN,
    GetPetChallengeOpenLev,
    GetPointByDieNum,
    GOAL,
    PET_CHALLENGE_MAX_STARS,
    PET_CHALLENGE_SWEEP_VIP_LEV,
    RANK_TYPE,
    s_achieve,
    s_map,
} from '#game';
import { MsgML, PetChapterRecord, PetPassRecord } from '#late';
import { on } from '../../game/answers';
import { activityRule, progressOf, setProgress } from '../../game/battle/activities';
import { bossOf, fightersOf } from '../../game/battle/teams';
import { cardOf, type Card } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { formationOf } from '../../game/formations';
import { atLogin, atNewDay } from '../../game/hooks';
import { giftOf, grant } from '../../game/items';
import { ranking } from '../../game/rankings';
import { attr } from '../../game/role';
import { dailyState } from '../../game/state';

const TYPE = ACT_TYPE.petChallenge;
const SWEEPS_A_DAY = 1;
/** The part of a pass's recommended power that its foes have: a team of that power beats them. */
const FOES_SHARE = 0.75;

interface Pass {
    map: number;
    stars: number;
    /** Today. */
    isAwarded: boolean;
    isFought: boolean;
}

/** The passes that were won, by map. */
const passes = dailyState<Record<number, Pass>>('petPasses', (_, last = {}) =>
    Object.fromEntries(Object.entries(last).map(([map, pass]) => [map, { ...pass, isAwarded: false, isFought: false }])),
);

const starsOf = (c: Connection, chapter: number) =>
    s_map.Ins.GetSubCArr(TYPE, chapter).reduce((sum, id) => sum + (passes(c)[id]?.stars ?? 0), 0);

/** Simulated players have a star more for each level from the first chapter's on. */
ranking(RANK_TYPE.petStars, ({ role, level }) =>
    role ? Object.values(passes(role)).reduce((sum, it) => sum + it.stars, 0) : Math.max(0, level - GetPetChallengeOpenLev(0)),
);

function sendPasses(c: Connection, won = Object.values(passes(c))): void {
    const chapters = new Set(won.map(it => s_map.Ins.Query(it.map)!.chapter));
    c.send(
        MsgML,
        124,
        won.map(it =>
            PetPassRecord.of({
                u32MapId: it.map,
                u32Point: it.stars,
                u8DailyAward: +it.isAwarded,
                u8DailyFight: +it.isFought,
                u8FirstAward: 1,
            }),
        ),
        [...chapters].map(chapter => PetChapterRecord.of({ u32ChapterId: chapter, u32Point: starsOf(c, chapter) })),
    );
}

function setSweeps(c: Connection, left: number): void {
    const progress = progressOf(c, TYPE);
    if (progress) setProgress(c, TYPE, progress.nPhase, { nRemainSweepAmount: left });
}

atLogin(c => sendPasses(c));

atNewDay(c => {
    setSweeps(c, SWEEPS_A_DAY);
    sendPasses(c);
});

activityRule([TYPE], {
    isDaily: true,
    mayFight: (c, map, sweeps) =>
        !sweeps &&
        attr(c, ATTR.level) >= GetPetChallengeOpenLev(map.chapter - 1) &&
        (map.id === s_map.Ins.GetCopyMapIdFirst(TYPE) || map.id - 1 in passes(c)),

    team: c =>
        fightersOf(
            c,
            formationOf(c, FORM_TYPE.petChallenge).cards.flatMap((uid, i): [number, Card][] => {
                const card = cardOf(c, uid);
                return card ? [[i + 1, card]] : [];
            }),
        ),

    foes: (_c, map) => [bossOf(map).map(it => ({ ...it, power: it.power * FOES_SHARE }))],

    gains(c, map, _isSweep, fallen = 0) {
        const pass = passes(c)[map.id];
        return [
            ...(pass ? [] : giftOf(s_achieve.Ins.QueryForTask(GOAL.petFirstPass, map.id)!.GiftID)),
            ...(GetPointByDieNum(fallen) === PET_CHALLENGE_MAX_STARS && !pass?.isAwarded ? giftOf(map.sweep_gift) : []),
            ...(pass?.isFought ? [] : giftOf(map.boss_gift)),
        ];
    },

    onWin(c, map, _rounds, fallen = 0) {
        const pass = (passes(c)[map.id] ??= { map: map.id, stars: 0, isAwarded: false, isFought: false }),
            stars = GetPointByDieNum(fallen),
            progress = progressOf(c, TYPE),
            furthest = Math.max(map.id, progress?.i64PhaseMax ?? 0);
        pass.stars = Math.max(pass.stars, stars);
        pass.isAwarded ||= stars === PET_CHALLENGE_MAX_STARS;
        pass.isFought = true;
        setProgress(c, TYPE, furthest, {
            i64PhaseMax: furthest,
            IsPhaseMax: Number(!s_map.Ins.Query(furthest + 1)),
            nRemainSweepAmount: progress?.nRemainSweepAmount ?? SWEEPS_A_DAY,
        });
        sendPasses(c, [pass]);
        did(c, 'petChallengeStars', starsOf(c, map.chapter), map.chapter);
    },
});

on(MsgML.AskPetChallengeSweep, c => {
    const left = progressOf(c, TYPE)?.nRemainSweepAmount ?? 0,
        swept = Object.values(passes(c)).filter(it => it.stars === PET_CHALLENGE_MAX_STARS && !it.isAwarded);
    if (!left || !swept.length || attr(c, ATTR.vipLevel) < PET_CHALLENGE_SWEEP_VIP_LEV) return c.send(MsgML, 123, false);
    const gains = swept.flatMap(({ map, isFought }) => {
        const { sweep_gift, boss_gift } = s_map.Ins.Query(map)!;
        return [...giftOf(sweep_gift), ...(isFought ? [] : giftOf(boss_gift))];
    });
    for (const pass of swept) pass.isAwarded = pass.isFought = true;
    setSweeps(c, left - 1);
    sendPasses(c, swept);
    grant(c, gains, GAIN.awardWindow);
    c.send(MsgML, 123, true);
});
