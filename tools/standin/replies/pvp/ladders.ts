// The arena and the glory ladders: fights that come back, tickets, resets and awards.
import {
    ACT_TYPE,
    ATTR,
    CARD_KIND,
    earnsArenaTicket,
    EventInfo,
    FORM_TYPE,
    GAIN,
    GLORY_TEAM_POS_SORT,
    GM_PK_DAY_NUM,
    ITEM,
    MsgH5,
    MsgRoleAttr,
    OTHER_PUSH,
    PRICE_LIST,
    PVP_CD_RECOVER_T,
    PVP_FREE_RESET_T,
    RANK_TYPE,
    s_sacrifice_price,
    SHOP,
    VIP_RIGHT,
} from '#game';
import { MsgCard2, MsgVX3 } from '#late';
import { on } from '../../game/answers';
import { attemptSale, playerFights } from '../../game/battle/activities';
import { notePaidFights, paidFightsLeft } from '../../game/battle/attempts';
import { offerAward } from '../../game/battle/awards';
import { refusePlayerBattle, sendPlayerBattle } from '../../game/battle/reports';
import { cardsOfKind } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { formationOf, storeFormations } from '../../game/formations';
import { atNewDay, beforeLogin, eachMinute, forVeteran, ORDER } from '../../game/hooks';
import { grant, pay, type Amount } from '../../game/items';
import { attackFromBelow, fightForPlace, ladderOf, ladderPlace, LADDERS, sendTargets, standingOf, type Ladder } from '../../game/ladders';
import { people } from '../../game/people';
import { findPlayer, playerOf } from '../../game/players';
import { payRankAwards } from '../../game/rankings';
import { attr, onRoleRecord, setAttr, vipRight } from '../../game/role';
import { daily } from '../../game/schedule';
import { shopRule } from '../../game/shops';
import { roleState } from '../../game/state';

const ARENA = ladderOf(RANK_TYPE.arena)!;
/** Results that the client has words for. */
const REFUSED = { moved: 113, noFights: 111 };
/** After so many fights somebody strikes back. */
const FIGHTS_PER_ATTACK = 3;
const PAYS = { arena: [ITEM.pkPoints, 100, 40], glory: [ITEM.gloryCurrency, 60, 20] } as const;
const BONUS_PER_PLACE = 10,
    MAX_BONUS = 500;

const arena = roleState('arena', () => ({ resets: 0, fights: 0, recoveredAt: 0 }));

function sendArena(c: Connection): void {
    const { resets, fights, recoveredAt } = arena(c),
        send = (value: number, code: number) => c.send(MsgRoleAttr, 6, c.role.id, value, code);
    send(standingOf(c, ARENA.type).best - 1, OTHER_PUSH.arenaBestPlace);
    send(resets, OTHER_PUSH.arenaResets);
    send(recoveredAt, OTHER_PUSH.arenaRecoveredAt);
    send(fights, OTHER_PUSH.arenaFights);
}

onRoleRecord((c, values) => {
    const { resets, fights, recoveredAt } = arena(c);
    Object.assign(values, {
        SetHisTopRank: standingOf(c, ARENA.type).best - 1,
        SetResetTiems: resets,
        SetFightTimes: fights,
        SetLastCountRevertTime: recoveredAt,
    });
});

/** Fights come back one by one. */
function recover(c: Connection): boolean {
    const state = arena(c),
        back = Math.min(state.fights, Math.floor((c.now - state.recoveredAt) / PVP_CD_RECOVER_T));
    if (back <= 0) return false;
    state.fights -= back;
    state.recoveredAt += back * PVP_CD_RECOVER_T;
    return true;
}

beforeLogin(recover);
eachMinute(c => recover(c) && sendArena(c));
atNewDay(c => {
    arena(c).resets = 0;
    sendArena(c);
    // Paid fights count as fought before the day begins.
    setAttr(c, ATTR.gloryFights, -paidFightsLeft(c, ACT_TYPE.gloryFight, GM_PK_DAY_NUM - attr(c, ATTR.gloryFights)));
    setAttr(c, ATTR.gloryFightsBought, 0);
});

/** Takes a free fight, else a ticket. */
function takeFight(c: Connection, { formation }: Ladder): boolean {
    if (formation) {
        if (attr(c, ATTR.gloryFights) >= GM_PK_DAY_NUM) return pay(c, [[ITEM.gloryTicket, 1]]);
        setAttr(c, ATTR.gloryFights, attr(c, ATTR.gloryFights) + 1);
        return true;
    }
    const state = arena(c);
    if (state.fights >= PVP_FREE_RESET_T) return pay(c, [[ITEM.arenaTicket, 1]]);
    if (!state.fights++) state.recoveredAt = c.now;
    sendArena(c);
    return true;
}

on(MsgCard2.CreateQueryPKTarget, (c, type) => {
    const ladder = ladderOf(type);
    if (ladder) sendTargets(c, ladder);
    else c.send(MsgCard2, 197, type, []);
});

on(MsgCard2.CreatePKEventReq, (c, type) =>
    c.send(MsgCard2, 208, type, ladderOf(type) ? standingOf(c, type).log.map(it => EventInfo.of(it)) : []),
);

on(MsgH5.CreatePKReq, (c, id, placeFromZero, type, kind) => {
    const other = playerFights.get(kind);
    if (other) return other(c, id, placeFromZero);
    const ladder = ladderOf(type),
        place = placeFromZero + 1,
        index = ladder ? standingOf(c, type).targets.findIndex(it => it.id === id && it.place === place) : -1,
        foe = findPlayer(c, id);
    if (!ladder || !foe || index < 0 || ladderPlace(c, ladder, id) !== place) return refusePlayerBattle(c, type, REFUSED.moved);
    const hasTeam = !ladder.formation || formationOf(c, ladder.formation).cards.filter(Boolean).length > 1;
    if (attr(c, ATTR.level) < ladder.level || !hasTeam || !takeFight(c, ladder)) return refusePlayerBattle(c, type, REFUSED.noFights);

    const before = ladderPlace(c, ladder, c.role.id),
        standing = standingOf(c, type),
        { best } = standing,
        // The last target is beaten without a show: in the arena only by those who have a place.
        isShown = index < standing.targets.length - 1 || (!ladder.formation && !before),
        battle = fightForPlace(c, ladder, playerOf(c), foe),
        now = ladderPlace(c, ladder, c.role.id),
        bonus = best && standing.best < best ? Math.min(MAX_BONUS, BONUS_PER_PLACE * (best - standing.best)) : 0,
        [coin, won, lost] = ladder.formation ? PAYS.glory : PAYS.arena,
        gains: Amount[] = [[coin, battle.isWon ? won : lost]];
    if (bonus) grant(c, [[ITEM.giftMoney, bonus]], GAIN.silent);
    if (!ladder.formation) sendArena(c);
    c.send(MsgVX3, 203, standing.best, now, before ? before - now : 0, bonus);
    sendPlayerBattle(c, battle, id, type, offerAward(c, { gains }), isShown);
    if (++standing.fights % FIGHTS_PER_ATTACK === 0) attackFromBelow(c, ladder, playerOf(c));
});

on(MsgCard2.CreateResetPKCountReq, (c, type) => {
    const state = arena(c),
        mayReset =
            type === ARENA.type &&
            state.fights >= PVP_FREE_RESET_T &&
            state.resets < vipRight(c, VIP_RIGHT.arenaResets) &&
            pay(c, [[ITEM.premiumMoney, s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.arenaReset, state.resets)]]);
    if (mayReset) Object.assign(state, { resets: state.resets + 1, fights: 0 });
    c.send(MsgCard2, 211, type, mayReset ? 0 : REFUSED.noFights, state.resets, state.fights);
});

attemptSale(PRICE_LIST.gloryFight, c => {
    const bought = attr(c, ATTR.gloryFightsBought),
        isPaid =
            bought < vipRight(c, VIP_RIGHT.gloryFights) &&
            pay(c, [[ITEM.premiumMoney, s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.gloryFight, bought)]]);
    if (!isPaid) return false;
    setAttr(c, ATTR.gloryFightsBought, bought + 1);
    setAttr(c, ATTR.gloryFights, attr(c, ATTR.gloryFights) - 1);
    notePaidFights(c, ACT_TYPE.gloryFight);
    return true;
});

const GLORIES = ['榮耀一', '榮耀二', '榮耀三'];

daily('24:00', r => {
    const { weekday, day } = r.store.clock,
        tickets = (place: number): Amount[] => (earnsArenaTicket(place + 1, weekday % 7, day) ? [[ITEM.arenaRankTicket, 1]] : []);
    for (const { type, formation } of LADDERS)
        if (formation) payRankAwards(r, type, '榮耀之戰獎勵', `今日的${GLORIES[formation - 1]}`);
        else payRankAwards(r, type, '競技場獎勵', '今日的競技場', 0, tickets);
});

shopRule(SHOP.arena, {
    isUnlocked: (c, { u8Unlock }) => standingOf(c, ARENA.type).best > 0 && standingOf(c, ARENA.type).best <= u8Unlock,
});
shopRule(SHOP.rankPlace, {
    isUnlocked: (c, { u8Unlock }) => attr(c, ATTR.gloryRankA) > 0 && attr(c, ATTR.gloryRankA) <= u8Unlock,
});

/** A team for the glory ladder and the chip duel, and some fights in the logs. */
forVeteran(c => {
    const gods = cardsOfKind(c, CARD_KIND.godMercenary);
    const formation = formationOf(c, FORM_TYPE.glory);
    GLORY_TEAM_POS_SORT.forEach((pos, i) => (formation.cards[pos - 1] = gods[i]?.ID ?? 0));
    storeFormations(c, { [FORM_TYPE.glory]: formation });
    grant(
        c,
        [
            [ITEM.arenaTicket, 2],
            [ITEM.gloryTicket, 2],
            [ITEM.pkPoints, 500],
        ],
        GAIN.silent,
    );
    for (const ladder of LADDERS.slice(0, 2))
        for (const foe of people(c.serverId)
            .filter(it => it.level >= ladder.level)
            .slice(-2))
            fightForPlace(c, ladder, playerOf(c), foe);
}, ORDER.last);
