// The expedition: a day's climb with a squad of gods, whose wounds stay from fight to fight.
import type { InBuffer } from '#core';
import {
    ACT_TYPE,
    CARD_KIND,
    EXPEDITION_POS_SORT,
    FORM_TYPE,
    GM_EXPEDITION_MAX_CHAPTER_PER_DAY,
    GM_EXPEDITION_SENDAI_LIMIT,
    HERO_POS,
    PET_POS,
    s_map,
    SendaiMgr,
} from '#game';
import { EXPEDITION_GM_NUM, ExpeditionCardInfo, ExpeditionUserInfo, MapGroupNum, MsgVX3 } from '#late';
import { on } from '../../game/answers';
import { activityRule, progressOf, setProgress } from '../../game/battle/activities';
import { offerAward } from '../../game/battle/awards';
import { countChallenge } from '../../game/battle/challenges';
import { battleOn, maxHpOf } from '../../game/battle/maker';
import { sendMapBattle } from '../../game/battle/reports';
import { bossOf, fightersOf } from '../../game/battle/teams';
import { cardOf, heroOf, type Card } from '../../game/cards';
import { body, type Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { formationOf, formationRule, putFormation } from '../../game/formations';
import { atNewDay, beforeLogin, forVeteran } from '../../game/hooks';
import { giftOf } from '../../game/items';
import { roleState } from '../../game/state';

const TYPE = ACT_TYPE.expedition,
    FORM = FORM_TYPE.expedition;
const BEGIN = SendaiMgr.Ins.getBeginId(TYPE);
const FLOORS_A_DAY = GM_EXPEDITION_MAX_CHAPTER_PER_DAY * MapGroupNum;
const VETERAN_FLOOR = 123;
/** Clients are told the health in these parts of the whole. */
const WHOLE = 10000;

/** By their skills, whose texts say the same: the squad's power, and the health that survivors get back after a fight. */
const BUFFS = [
    { skill: 2241001, power: 1.2, heals: 0 },
    { skill: 2242001, power: 1, heals: 0.15 },
    { skill: 2243001, power: 1.1, heals: 0.08 },
];

const run = roleState('expedition', () => ({
    /** Maps: the day's first floor, the one to fight next, the highest whose award was taken. */
    first: 0,
    next: 0,
    awarded: 0,
    squad: [] as number[],
    buff: 0,
    /** What each wounded card has left, as a part of its whole. */
    health: {} as Record<number, number>,
}));

const healthOf = (c: Connection, uid: number) => run(c).health[uid] ?? 1;
const lastFloor = () => s_map.Ins.QueryEnd(TYPE)!.id;
const isOpen = (c: Connection) =>
    (progressOf(c, ACT_TYPE.godTrial)?.i64PhaseMax ?? 0) > SendaiMgr.Ins.getBeginId(ACT_TYPE.godTrial) + GM_EXPEDITION_SENDAI_LIMIT;

/** The day begins on the first floor of the chapter that isn't finished. */
function beginDay(c: Connection): void {
    const best = Math.max(BEGIN + 1, progressOf(c, TYPE)?.i64PhaseMax ?? 0),
        first = best - ((best - BEGIN - 1) % MapGroupNum);
    Object.assign(run(c), { first, next: first });
    beginRun(c);
}

function beginRun(c: Connection): void {
    const state = run(c),
        formation = formationOf(c, FORM);
    // Behind the last floor nothing is left to win.
    Object.assign(state, { next: state.awarded < lastFloor() ? state.first : lastFloor() + 1, squad: [], buff: 0, health: {} });
    const cards = formation.cards.map((uid, i) => (EXPEDITION_POS_SORT.includes(i + 1) ? 0 : uid));
    if (formation.cards.every((uid, i) => uid === cards[i])) return;
    // The next run proposes the same squad.
    putFormation(c, FORM_TYPE.expeditionSquad, formation);
    putFormation(c, FORM, { ...formation, cards });
}

const isOver = (c: Connection) => {
    const { first, next } = run(c);
    return next >= first + FLOORS_A_DAY || next > lastFloor();
};

/** The state of the run, then its cards. */
function runInfo(c: Connection): [ExpeditionUserInfo, InBuffer] {
    const state = run(c),
        { cards, waitPets } = formationOf(c, FORM),
        max = Math.min(state.next, state.first + FLOORS_A_DAY - 1, lastFloor());
    const info = ExpeditionUserInfo.of({
        nCurBuff: BUFFS[state.buff - 1]?.skill ?? 0,
        nBuff1: BUFFS[0].skill,
        nBuff2: BUFFS[1].skill,
        nBuff3: BUFFS[2].skill,
        nCurGiftMap: state.awarded,
        nBeginMap: state.first,
        nCurMap: max,
        nMaxMap: max,
        isDone: isOver(c),
    });
    const all = [heroOf(c).ID, cards[PET_POS - 1], ...waitPets, ...state.squad];
    const list = body(w => {
        w.pushUint8(all.length);
        for (const uid of all)
            ExpeditionCardInfo.of({ idCard: uid, curHP: uid ? Math.ceil(healthOf(c, uid) * WHOLE) : 0, maxHP: WHOLE }).serialize(w);
    });
    return [info, list];
}

beforeLogin(c => {
    if (!run(c).first) beginDay(c);
});
atNewDay(beginDay);
forVeteran(c => {
    setProgress(c, TYPE, BEGIN + VETERAN_FLOOR, { i64PhaseMax: BEGIN + VETERAN_FLOOR });
    did(c, 'towerFloorPassed', BEGIN + VETERAN_FLOOR - 1, TYPE);
    run(c).awarded = BEGIN + VETERAN_FLOOR - 1;
    beginDay(c);
});

on(MsgVX3.CreateQueryExpeditionCard, c => c.send(MsgVX3, 170, ...runInfo(c)));

on(MsgVX3.CreateExpeditionSelectCard, (c, uids) => {
    const gods = new Set(uids.filter(uid => cardOf(c, uid)?.mainType === CARD_KIND.godMercenary)),
        ok = isOpen(c) && !run(c).squad.length && gods.size === EXPEDITION_GM_NUM && uids.length === EXPEDITION_GM_NUM;
    if (ok) run(c).squad = [...gods];
    c.send(MsgVX3, 171, ok, ...runInfo(c));
});

on(MsgVX3.CreateSelectExpeditionBuff, (c, choice) => {
    const ok = run(c).squad.length > 0 && !run(c).buff && !!BUFFS[choice - 1];
    if (ok) run(c).buff = choice;
    c.send(MsgVX3, 172, ok, ...runInfo(c));
});

on(MsgVX3.resetExpedition, c => {
    beginRun(c);
    c.send(MsgVX3, 173, ...runInfo(c));
});

formationRule(FORM, (c, uid) => run(c).squad.includes(uid) && healthOf(c, uid) > 0);

/** The cards that still stand, wounded as they are. */
function teamIn(c: Connection) {
    const placed = formationOf(c, FORM).cards.flatMap((uid, i): [number, Card][] => {
        const card = cardOf(c, uid);
        return card && healthOf(c, uid) > 0 ? [[i + 1, card]] : [];
    });
    const { power = 1 } = BUFFS[run(c).buff - 1] ?? {};
    return fightersOf(c, placed).map(it => {
        const fighter = { ...it, power: it.power * power };
        return { ...fighter, hp: Math.ceil(maxHpOf(fighter) * healthOf(c, it.id!)) };
    });
}

activityRule([TYPE], {
    mayFight: (c, map, sweeps) =>
        !sweeps &&
        isOpen(c) &&
        map.id === run(c).next &&
        !isOver(c) &&
        run(c).buff > 0 &&
        teamIn(c).some(it => it.slot !== HERO_POS - 1 && it.slot !== PET_POS - 1),
    fight(c, map, _isAuto, skips) {
        const team = teamIn(c),
            battle = battleOn(c, map, team, bossOf(map)),
            { heals } = BUFFS[run(c).buff - 1],
            isNew = map.id > run(c).awarded;
        for (const it of team) {
            const left = battle.hp[it.slot] / maxHpOf(it);
            run(c).health[it.id!] = left > 0 ? Math.min(1, left + heals) : 0;
        }
        countChallenge(c, TYPE);
        const gains = isNew ? giftOf(map.boss_gift) : [],
            award = battle.isWon ? offerAward(c, { gains, map: map.id, rounds: battle.rounds, isFinal: true }) : 0;
        sendMapBattle(c, map, [battle], award, !skips);
    },
    onWin(c, map) {
        const state = run(c),
            next = Math.min(map.id + 1, lastFloor());
        // A fight that went on over midnight doesn't move the new day's run, which may begin on the same floor.
        if (map.id === state.next && state.squad.length) state.next = map.id + 1;
        state.awarded = Math.max(state.awarded, map.id);
        did(c, 'towerFloorPassed', map.id, TYPE);
        if (next > (progressOf(c, TYPE)?.i64PhaseMax ?? 0))
            setProgress(c, TYPE, next, { i64PhaseMax: next, nAmount: next - BEGIN - 1, IsPhaseMax: Number(map.id === lastFloor()) });
    },
});
