// The duel for chips: rivals of the other server, three difficulties, and chips that are lost and taken back.
import {
    ACT_TYPE,
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    CHIP_PK_CFG,
    FORM_TYPE,
    GAIN,
    GM_POS_SORT,
    s_activity_instance,
    s_chip_battle,
    s_item_type,
    valuesOf,
    secondOfDay,
} from '#game';
import { ChipPKAtkLogInfo, ChipPKDefLogInfo, ChipPKInfo, MsgVX3, s_chip_battle_award } from '#late';
import { TEXT } from '#texts';
import { on } from '../../game/answers';
import { progressOf, setProgress } from '../../game/battle/activities';
import { offerAward } from '../../game/battle/awards';
import { makeBattle, type Battle } from '../../game/battle/maker';
import { sendPlayerBattle } from '../../game/battle/reports';
import { teamOfPlayer } from '../../game/battle/teams';
import { cardAttr, cardOfType, cardsOfKind } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { formationOf, isPositionOpen, storeFormations } from '../../game/formations';
import { beforeLogin, eachMinute, forVeteran, ORDER } from '../../game/hooks';
import { grant, pay, takeItems, type Amount } from '../../game/items';
import { findPeople } from '../../game/people';
import { findPlayer, playerOf, type Player } from '../../game/players';
import { newSeed, pick } from '../../game/random';
import { SERVERS } from '../../game/Realm';
import { refuse } from '../../game/refuse';
import { attr } from '../../game/role';
import { dailyState, roleState } from '../../game/state';

const TYPE = ACT_TYPE.chipFight;
const PROGRESS_ENTRY = 0;
/** A code that says nothing: the reason is told by `refuse`. */
const FAILED = 1;
/** How many rivals near the player's level may come. */
const CANDIDATES = 6;
/** The most power that a rival has, beside the player's: those who have just reached the duels lag behind others of their level. */
const STRONGEST = 1.1;
const LOG_LENGTH = 20;
const MAX_INDEX = 255;
/** If all fights are fought at once, the middle difficulty counts. */
const ONE_KEY_DIFFICULTY = 2;
const ONE_KEY_GAIN = 215;

type AttackLog = Pick<ChipPKAtkLogInfo, 'isWin' | 'star' | 'awardItemType' | 'awardItemNum' | 'matchID' | 'timestamp' | 'username'>;
type DefenceLog = Pick<ChipPKDefLogInfo, 'isWin' | 'idx' | 'awardItemType' | 'awardItemNum' | 'matchID' | 'timestamp'>;

const duels = roleState('chipDuel', () => ({
    chip: 0,
    /** Ids, by quality. */
    rivals: {} as Record<number, number>,
    attacks: [] as AttackLog[],
    defences: [] as DefenceLog[],
    lastIndex: 0,
    /** Beaten rivals who will strike back. */
    avengers: [] as { id: number; chip: number; count: number }[],
}));
const robbed = dailyState('chipsRobbed', () => ({ times: 0 }));

const limit = () => s_activity_instance.Ins.GetFightNum(TYPE);
const left = (c: Connection) => progressOf(c, TYPE)?.RemainAmount ?? limit();
const qualityOf = (chip: number) => s_item_type.Ins.QueryQua(chip);

function isOpen(c: Connection): boolean {
    const { timeOfDay } = c.store.clock,
        { min, max } = CHIP_PK_CFG.preserve_time_range;
    // The minute of the end is closed as well.
    return timeOfDay < secondOfDay(min) || timeOfDay >= secondOfDay(max) + 60;
}

/** The chips that ask for the least are open to all. */
function mayChoose(c: Connection, chip: number): boolean {
    const row = s_chip_battle.Ins.Query(chip),
        card = row && cardOfType(c, row.card_type);
    return !!row && (row.need_lev <= 1 || (!!card && cardAttr(card, CARD_ATTR.rank) >= row.need_lev));
}

// Fights come back one by one

function recover(c: Connection): void {
    const progress = progressOf(c, TYPE),
        period = s_activity_instance.Ins.Query(TYPE)!.recover_time;
    if (!progress || progress.RemainAmount >= limit()) return;
    const back = Math.min(limit() - progress.RemainAmount, Math.floor((c.now - progress.nLastRecoverTime) / period));
    if (back > 0)
        setProgress(c, TYPE, PROGRESS_ENTRY, {
            RemainAmount: progress.RemainAmount + back,
            nLastRecoverTime: progress.nLastRecoverTime + back * period,
        });
}

function useFight(c: Connection): boolean {
    const free = left(c),
        { fight_cost_type, fight_cost_num } = CHIP_PK_CFG;
    if (free <= 0) return pay(c, [[fight_cost_type, fight_cost_num]]);
    const since = free === limit() ? { nLastRecoverTime: c.now } : {};
    setProgress(c, TYPE, PROGRESS_ENTRY, { RemainAmount: free - 1, ...since });
    return true;
}

// Rivals

function findRival(c: Connection): void {
    const { rivals, chip } = duels(c),
        quality = qualityOf(chip),
        server = SERVERS.find(it => it.id !== c.serverId)?.id ?? c.serverId,
        near = findPeople(c, { level: attr(c, ATTR.level), server, except: [rivals[quality]] }),
        fair = near.filter(it => it.power <= STRONGEST * attr(c, ATTR.battlePower));
    rivals[quality] = pick(c.random, (fair.length ? fair : near).slice(0, CANDIDATES)).id;
}

function sendInfo(c: Connection): void {
    const { chip, rivals } = duels(c),
        uids = CHIP_PK_CFG.chip_qualities.map(quality => rivals[quality] ?? 0);
    c.send(MsgVX3, 196, ChipPKInfo.of({ nQuality: chip && qualityOf(chip), nItemType: chip, uids }));
}

on(MsgVX3.AskQueryChipBattle, sendInfo);

on(MsgVX3.AskChipBattleMatch, (c, isRefresh, chip) => {
    const state = duels(c),
        [item, count] = CHIP_PK_CFG.refresh_cost,
        obstacle = !isOpen(c) ? TEXT.chipDuelResting : mayChoose(c, chip) ? 0 : TEXT.chipNotYetAvailable,
        ok = !obstacle && (!isRefresh || (chip === state.chip && pay(c, [[item, count]])));
    if (obstacle) refuse(c, obstacle);
    if (ok) {
        state.chip = chip;
        if (isRefresh || !state.rivals[qualityOf(chip)]) findRival(c);
    }
    c.send(MsgVX3, 197, ok ? 0 : FAILED);
});

// Fights

const hasTeam = (c: Connection) => formationOf(c, FORM_TYPE.chipPk).cards.filter(Boolean).length > 1;

function fight(c: Connection, foe: Player, strength = 1): Battle {
    const foes = teamOfPlayer(foe).map(it => ({ ...it, power: it.power * strength }));
    return makeBattle(teamOfPlayer(playerOf(c), FORM_TYPE.chipPk), foes, newSeed(c));
}

/** Fights the rival of the chosen chip; a win brings chips, another rival, and the old one's revenge. */
function duel(c: Connection, foe: Player, difficulty: number): { battle: Battle; gains: Amount[] } {
    const state = duels(c),
        { chip } = state,
        battle = fight(c, foe, CHIP_PK_CFG.difficulty_types[difficulty - 1] / 10000),
        awards = valuesOf(s_chip_battle_award.Ins.dicData)
            .map(([, type, count, ratio]) => ({ type, count, ratio }))
            .filter(it => it.type === difficulty),
        count = battle.isWon ? pick(c.random, awards, it => it.ratio).count : 0;
    state.attacks.unshift({
        isWin: Number(battle.isWon),
        star: difficulty,
        awardItemType: chip,
        awardItemNum: count,
        matchID: foe.id,
        timestamp: c.now,
        username: foe.name,
    });
    state.attacks.splice(LOG_LENGTH);
    if (!battle.isWon) return { battle, gains: [] };
    state.avengers.push({ id: foe.id, chip, count: Math.ceil(count / 2) });
    findRival(c);
    return { battle, gains: [[chip, count]] };
}

/** Whether the player may fight somebody now; if not, he is told why. */
function mayFight(c: Connection, foe: Player | undefined): foe is Player {
    const obstacle = !isOpen(c) ? TEXT.chipDuelResting : !foe ? TEXT.chooseChipFirst : hasTeam(c) ? 0 : TEXT.setChipDuelTeamFirst;
    if (obstacle) refuse(c, obstacle);
    return !obstacle;
}

const rivalOf = (c: Connection) => findPlayer(c, duels(c).rivals[qualityOf(duels(c).chip)] ?? 0);

on(MsgVX3.AskProcessChipBattle, (c, difficulty, skip) => {
    const foe = rivalOf(c);
    if (!CHIP_PK_CFG.difficulty_types[difficulty - 1] || !mayFight(c, foe)) return c.send(MsgVX3, 198, FAILED);
    if (!useFight(c)) {
        refuse(c, TEXT.noFreeChipDuelsLeft);
        return c.send(MsgVX3, 198, FAILED);
    }
    const { battle, gains } = duel(c, foe, difficulty);
    c.send(MsgVX3, 198, 0);
    sendPlayerBattle(c, battle, foe.id, 0, battle.isWon ? offerAward(c, { gains }) : 0, !skip);
});

on(MsgVX3.AskOneKeyChipBattle, c => {
    const ok = attr(c, ATTR.vipLevel) >= CHIP_PK_CFG.one_key_svip && left(c) > 0 && mayFight(c, rivalOf(c)),
        gains: Amount[] = [];
    while (ok && left(c) > 0 && useFight(c)) gains.push(...duel(c, rivalOf(c)!, ONE_KEY_DIFFICULTY).gains);
    if (gains.length) grant(c, gains, ONE_KEY_GAIN);
    c.send(MsgVX3, 199, ok);
});

// Chips that others take, and that are taken back

function strikeBack(c: Connection): void {
    const state = duels(c);
    if (!isOpen(c)) return;
    for (const { id, chip, count } of state.avengers.splice(0)) {
        const stack = c.role.items.find(it => it.type === chip),
            taken = Math.min(count, stack?.count ?? 0);
        if (!stack || !taken || robbed(c).times >= CHIP_PK_CFG.daily_max_robed_times) continue;
        robbed(c).times++;
        takeItems(c, [[stack.uid, taken]]);
        state.lastIndex = (state.lastIndex % MAX_INDEX) + 1;
        state.defences.unshift({
            isWin: 0,
            idx: state.lastIndex,
            awardItemType: chip,
            awardItemNum: taken,
            matchID: id,
            timestamp: c.now + CHIP_PK_CFG.retake_time,
        });
        state.defences.splice(LOG_LENGTH);
    }
}

const sendDefences = (c: Connection) =>
    c.send(
        MsgVX3,
        201,
        0,
        duels(c).defences.map(it => ChipPKDefLogInfo.of(it)),
    );

beforeLogin(c => {
    recover(c);
    strikeBack(c);
});
eachMinute(c => {
    recover(c);
    strikeBack(c);
});

on(MsgVX3.AskUserChipBattleRecordReq, c =>
    c.send(
        MsgVX3,
        200,
        duels(c).attacks.map(it => ChipPKAtkLogInfo.of(it)),
    ),
);

on(MsgVX3.AskQueryUserChipBattleAvengeReq, sendDefences);

on(MsgVX3.AskProcessAvengeChipBattleReq, (c, index, player) => {
    const log = duels(c).defences.find(it => it.idx === index && it.matchID === player),
        foe = findPlayer(c, player);
    if (log?.isWin) refuse(c, TEXT.chipsAlreadyRetaken);
    else if (log && log.timestamp <= c.now) refuse(c, TEXT.chipRetakeExpired);
    if (!log || log.isWin || log.timestamp <= c.now || !mayFight(c, foe)) return c.send(MsgVX3, 202, FAILED);
    const battle = fight(c, foe),
        gains: Amount[] = battle.isWon ? [[log.awardItemType, log.awardItemNum]] : [];
    log.isWin = Number(battle.isWon);
    c.send(MsgVX3, 202, 0);
    sendPlayerBattle(c, battle, foe.id, 0, battle.isWon ? offerAward(c, { gains }) : 0);
});

forVeteran(c => {
    const formation = formationOf(c, FORM_TYPE.chipPk),
        gods = cardsOfKind(c, CARD_KIND.godMercenary);
    GM_POS_SORT.filter(pos => isPositionOpen(c, pos)).forEach((pos, i) => (formation.cards[pos - 1] = gods[i]?.ID ?? 0));
    storeFormations(c, { [FORM_TYPE.chipPk]: formation });
    grant(c, [[CHIP_PK_CFG.fight_cost_type, 3]], GAIN.silent);
}, ORDER.last);
