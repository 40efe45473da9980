// The god trial: its main tower, the element towers and the sweep.
import {
    ACT_TYPE,
    ELEMENT_SENDAI_OPN_LEV,
    ELEMENT_TOWERS,
    ELEMENT_TRIAL_TYPES,
    GAIN,
    GM_POS_SORT,
    HERO_SLOT,
    ITEM,
    PRICE_LIST,
    s_activity_instance,
    s_card,
    s_map,
    TOWER_TYPES,
    TROOP,
    type s_map_item,
    s_sacrifice_price,
    SENDAI_SWEEP_FLOOR,
    SENDAI_SWEEP_GIFT,
    SendaiMgr,
} from '#game';
import { MsgML, MsgVX2, TRIAL_TEAMS } from '#late';
import { command, on } from '../../game/answers';
import { activityRule, progressOf, setProgress } from '../../game/battle/activities';
import type { Fighter } from '../../game/battle/maker';
import { refuseMapBattle } from '../../game/battle/reports';
import { fightSeries, replaySeries } from '../../game/battle/series';
import { fightersOf } from '../../game/battle/teams';
import { cardOf, type Card } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { formationOf, trialTeams } from '../../game/formations';
import { atNewDay, beforeLogin, forVeteran } from '../../game/hooks';
import { giftOf, grant, pay } from '../../game/items';
import { formationsInOrder } from '../../game/lineups';
import { playerOf } from '../../game/players';
import { isActivityDay } from '../../game/schedule';

const TRIAL = ACT_TYPE.godTrial;
const VETERAN_FLOOR = 801;

const beginOf = (type: number) => SendaiMgr.Ins.getBeginId(type);
const range = (first: number, last: number) => Array.from({ length: last - first + 1 }, (_, i) => first + i);
const fightsADay = (type: number) => s_activity_instance.Ins.GetFightNum(type);

/** Puts the role before a floor of a tower; all below it are passed. */
export function goToFloor(c: Connection, type: number, floor: number): void {
    const map = s_map.Ins.Query(beginOf(type) + floor);
    if (map?.activity_type !== type) return;
    setProgress(c, type, map.id, { i64PhaseMax: map.id, nAmount: floor - 1, IsPhaseMax: 0 });
    if (floor > 1) did(c, 'towerFloorPassed', map.id - 1, type);
}

command('floor <type> <floor>', goToFloor);
forVeteran(c => {
    goToFloor(c, TRIAL, VETERAN_FLOOR);
    for (const type of ELEMENT_TRIAL_TYPES) goToFloor(c, type, 40);
});

beforeLogin(c => {
    for (const type of TOWER_TYPES)
        if (!progressOf(c, type))
            setProgress(c, type, beginOf(type) + 1, { i64PhaseMax: beginOf(type) + 1, RemainAmount: fightsADay(type) });
});

atNewDay(c => {
    for (const type of TOWER_TYPES) {
        const record = progressOf(c, type);
        if (record) setProgress(c, type, record.nPhase, { RemainAmount: fightsADay(type), BuyAmount: 0 });
    }
});

const isNext = (c: Connection, map: s_map_item) => {
    const record = progressOf(c, map.activity_type);
    return record?.i64PhaseMax === map.id && !record.IsPhaseMax;
};

function passFloor(c: Connection, map: s_map_item): void {
    const type = map.activity_type,
        isLast = s_map.Ins.GetActTypeById(map.id + 1) !== type,
        next = isLast ? map.id : map.id + 1,
        { RemainAmount, nAmount } = progressOf(c, type)!;
    did(c, 'towerFloorPassed', map.id, type);
    setProgress(c, type, next, {
        i64PhaseMax: next,
        IsPhaseMax: Number(isLast),
        nAmount: nAmount + 1,
        RemainAmount: type === TRIAL ? RemainAmount : RemainAmount - 1,
    });
}

function fightersIn(c: Connection, formation: number) {
    const placed = formationOf(c, formation).cards.map((uid, i) => [i + 1, cardOf(c, uid)] as const);
    return fightersOf(
        c,
        placed.flatMap(([pos, card]) => (card ? [[pos, card] as [number, Card]] : [])),
    );
}

/** The gods who guard the main tower: the cards, and where they stand. */
const GUARDIANS = [...range(24000001, 24000008), ...range(24100001, 24100014)],
    PLACES = [HERO_SLOT, 1, 3, 6, 8];
const GUARDIANS_AT_FIRST = 3,
    FLOORS_PER_GUARDIAN = 500;

/** @param team each team meets other gods */
function guardiansOf(map: s_map_item, team: number, power: number): Fighter[] {
    const floor = map.id - beginOf(TRIAL),
        count = Math.min(PLACES.length, GUARDIANS_AT_FIRST + Math.floor(floor / FLOORS_PER_GUARDIAN));
    return PLACES.slice(0, count).map((slot, i) => {
        const card = GUARDIANS[(floor + 7 * team + i) % GUARDIANS.length];
        return { card, slot, power: power / count, skills: [s_card.Ins.Query(card)!.default_skill] };
    });
}

/** The teams that fight a floor, in the player's order, each against its share of the floor's power. */
export function trialBattles(c: Connection, map: s_map_item) {
    const teams = trialTeams(c),
        formations = formationsInOrder(playerOf(c), TROOP.godTrial).filter(it => TRIAL_TEAMS.indexOf(it) < teams);
    return formations.map((formation, i) => ({
        team: fightersIn(c, formation),
        foes: guardiansOf(map, i, map.battle_power / teams),
    }));
}

activityRule([TRIAL], {
    mayFight: (c, map, sweeps) => !sweeps && isNext(c, map),
    fight: (c, map) => fightSeries(c, map, trialBattles(c, map)),
    onWin: passFloor,
});

on(MsgVX2.AskTrialReplay, c => replaySeries(c) || refuseMapBattle(c, 0));

const isGod = ({ slot }: Fighter) => GM_POS_SORT.includes(slot + 1);

/** Gods of other elements stay at home. */
function elementTeam(c: Connection, type: number) {
    const { formation, element } = ELEMENT_TOWERS[type];
    return fightersIn(c, formation).filter(it => !isGod(it) || s_card.Ins.Query(it.card)?.init_ele_type === element);
}

activityRule([...ELEMENT_TRIAL_TYPES], {
    isDaily: true,
    mayFight: (c, map, sweeps) =>
        !sweeps &&
        isNext(c, map) &&
        isActivityDay(c, map.activity_type) &&
        progressOf(c, TRIAL)!.i64PhaseMax > beginOf(TRIAL) + ELEMENT_SENDAI_OPN_LEV &&
        progressOf(c, map.activity_type)!.RemainAmount > 0 &&
        elementTeam(c, map.activity_type).some(isGod),
    team: (c, map) => elementTeam(c, map.activity_type),
    onWin: passFloor,
});

on(MsgML.CreateOneKeySweepReq, (c, type) => {
    const record = progressOf(c, TRIAL),
        price = record && s_sacrifice_price.Ins.Query(PRICE_LIST.godTrialSweep, record.BuyAmount)?.emoney_price,
        isOpen =
            type === TRIAL &&
            !!record &&
            record.i64PhaseMax >= SENDAI_SWEEP_FLOOR &&
            record.BuyAmount < s_sacrifice_price.Ins.getMaxCount(PRICE_LIST.godTrialSweep)!,
        ok = isOpen && price !== undefined && pay(c, [[ITEM.premiumMoney, price]]);
    if (ok) {
        setProgress(c, TRIAL, record.nPhase, { BuyAmount: record.BuyAmount + 1 });
        grant(
            c,
            SENDAI_SWEEP_GIFT.flatMap(id => giftOf(id)),
            GAIN.awardWindow,
        );
    }
    c.send(MsgML, 192, ok);
});
