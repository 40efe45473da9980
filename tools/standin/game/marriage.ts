// Proposals, weddings, and what a couple does for each other.
import { escapeMarkup } from '#engine';
import {
    ACTIVITY,
    ATTR,
    CARD_KIND,
    entryAt,
    GAIN,
    ITEM,
    MARRIAGE_DIVORCE_INTERVAL,
    MARRIAGE_OPN_LEV,
    MARRIAGE_PACKAGE_INFO,
    MARRIAGE_TRANSFER_COSTS,
    REBUY_MARRIAGE_PACKAGE_INTERVAL,
    s_card,
} from '#game';
import { MarriageInfo, MsgQOLM, s_couple_chuangong } from '#late';
import { runs } from './announcements';
import { cardOfType } from './cards';
import type { Connection } from './Connection';
import { friendsOf, isShutOut } from './friends';
import { addExp, giftOf, grant, pay, withPremium } from './items';
import { sendMail } from './mail';
import { findPeople, personOf, tiesOf } from './people';
import { findPlayer, isOnline, playerOf, type Player } from './players';
import { attr } from './role';
import { dailyState, roleState, tells } from './state';

const REFUSED = {
    unknown: 130,
    taken: 131,
    married: 132,
    sameSex: 133,
    noPackage: 134,
    level: 135,
    divorced: 136,
    notAsked: 137,
    unwanted: 138,
};
/** The code of a proposal that waits for its answer, and was not refused. */
const PROPOSED = 0;
const FREE_TRANSFERS = 1;
/** What couples spend in their shops: the giver of experience earns it. */
const TRANSFER_GAINS = [
    [ITEM.shop213Currency, 20],
    [ITEM.shop212Currency, 2],
] as const;

const kept = dailyState(
    'marriage',
    () => ({
        transferLftCount: FREE_TRANSFERS,
        buyedTransferCount: 0,
        offlineMsgCount: 0,
        /** The simulated spouse has given her experience today. */
        hasGot: false,
    }),
    () => ({
        marryTime: 0,
        ringLev: 0,
        recvTransferCount: 0,
        divorceTime: 0,
        rebuyGiftTime: 0,
        /** Simulated players to whom the player has proposed, and who haven't answered yet. */
        proposals: [] as number[],
    }),
);

export { kept as marriageOf };

/** Players who have proposed to this one, and have no answer yet. */
const suitors = roleState('suitors', () => ({ ids: [] as number[] }));
/** Those whom the player has ignored today: others answer his next search. */
const ignored = dailyState('suitorsIgnored', () => ({ ids: [] as number[] }));

export const spouseOf = (c: Connection): number => tiesOf(c, c.role.id).spouse;

tells(MsgQOLM, 202, (c, tell) => tell(MarriageInfo.of({ ...kept(c), idMate: spouseOf(c) })));

/** Whether a divorce is too recent for another wedding. */
const waits = (c: Connection) => c.now - kept(c).divorceTime < MARRIAGE_DIVORCE_INTERVAL;

/** The package that anybody has; simulated players have bought one by their level. */
export const ringOf = (player: Player): number =>
    player.role ? kept(player.role).ringLev : player.level < MARRIAGE_OPN_LEV ? 0 : player.level > 120 ? 2 : 3;

/** Why a player can't marry another one; 0 when he can. */
function obstacle(c: Connection, other: Player | undefined): number {
    const own = playerOf(c);
    if (!other || other.id === own.id || other.server !== own.server) return REFUSED.unknown;
    if (spouseOf(c)) return REFUSED.married;
    if (tiesOf(c, other.id).spouse) return REFUSED.taken;
    if (other.sex === own.sex) return REFUSED.sameSex;
    if (Math.min(own.level, other.level) < MARRIAGE_OPN_LEV) return REFUSED.level;
    return waits(c) || (other.role && waits(other.role)) ? REFUSED.divorced : 0;
}

function refuse(c: Connection, code: number, id: number): void {
    c.send(MsgQOLM, 199, code, id);
}

export function propose(c: Connection, id: number): void {
    const other = findPlayer(c, id),
        isUnwanted = !!other && isShutOut(other, c.role.id),
        why = isUnwanted ? REFUSED.unwanted : obstacle(c, other) || (kept(c).ringLev ? 0 : REFUSED.noPackage);
    if (!other || why) return refuse(c, why, id);
    if (other.role) receiveProposal(other.role, c.role.id);
    else {
        kept(c).proposals.push(id);
        answerProposals(c);
    }
    if (!spouseOf(c)) c.send(MsgQOLM, 199, PROPOSED, id);
}

function receiveProposal(c: Connection, suitor: number): void {
    const { ids } = suitors(c);
    if (!ids.includes(suitor)) ids.push(suitor);
    c.send(MsgQOLM, 200, suitor);
}

export function ignoreProposal(c: Connection, id: number): void {
    suitors(c).ids = suitors(c).ids.filter(it => it !== id);
    ignored(c).ids.push(id);
}

/** Sends the proposals, but for those of players who have married meanwhile. */
export function sendProposals(c: Connection): void {
    for (const id of suitors(c).ids) if (!tiesOf(c, id).spouse) c.send(MsgQOLM, 200, id);
}

/** Simulated players accept the first proposal, once they are there. */
function answerProposals(c: Connection): void {
    const state = kept(c),
        willing = state.proposals.map(id => findPlayer(c, id)!).find(it => isOnline(c, it) && !obstacle(c, it));
    if (willing) marry(c, willing);
}

function marry(c: Connection, other: Player): void {
    tiesOf(c, c.role.id).spouse = other.id;
    tiesOf(c, other.id).spouse = c.role.id;
    for (const role of [c, other.role]) {
        if (!role) continue;
        Object.assign(kept(role), { marryTime: c.now, proposals: [], recvTransferCount: 0, offlineMsgCount: 0 });
        suitors(role).ids = [];
        giveRing(role);
    }
}

/** The buyer of the first wedding gets the ring at once, and the other one as they marry. The award window lists no cards. */
function giveRing(c: Connection): void {
    const ring = s_card.Ins.QuerySkinSelf(CARD_KIND.ring)!.id;
    if (!cardOfType(c, ring)) grant(c, [[ITEM.card, ring]], GAIN.toasts);
}

/** Accepts a proposal, since which much may have changed. */
export function agree(c: Connection, id: number): void {
    const other = findPlayer(c, id),
        why = obstacle(c, other) || (!suitors(c).ids.includes(id) ? REFUSED.notAsked : ringOf(other!) ? 0 : REFUSED.noPackage);
    if (!other || why) return refuse(c, why, id);
    marry(c, other);
    // A player who is there sees the wedding.
    if (!isOnline(c, other)) sendMail(c, id, '喜結良緣', `${escapeMarkup(c.role.name)}答應了你的求婚！`);
    c.send(MsgQOLM, 201);
}

export function divorce(c: Connection): void {
    const mate = findPlayer(c, spouseOf(c));
    if (!mate) return;
    tiesOf(c, c.role.id).spouse = tiesOf(c, mate.id).spouse = 0;
    for (const role of [c, mate.role]) {
        if (!role) continue;
        takeExp(role);
        kept(role).divorceTime = c.now;
    }
    if (mate.role) sendMail(c, mate.id, '婚姻解除', `${escapeMarkup(c.role.name)}已與你解除婚姻關係。`);
}

/** A simulated player asks this one. */
export function beProposedTo(c: Connection): void {
    const own = playerOf(c),
        wish = {
            level: Math.max(own.level, MARRIAGE_OPN_LEV),
            single: true,
            sex: 3 - own.sex,
            online: true,
            except: [...friendsOf(c).black, ...ignored(c).ids],
        },
        admirer = findPeople(c, wish).find(it => it.level >= MARRIAGE_OPN_LEV);
    if (admirer) receiveProposal(c, admirer.id);
}

export function buyPackage(c: Connection, type: number): void {
    const state = kept(c),
        row = MARRIAGE_PACKAGE_INFO[type],
        owned = MARRIAGE_PACKAGE_INFO[state.ringLev];
    if (!row || spouseOf(c) || (owned && owned.weight >= row.weight)) return;
    if (c.now - state.rebuyGiftTime < REBUY_MARRIAGE_PACKAGE_INTERVAL) return;
    const price = runs(c, ACTIVITY.marriageDiscount) ? row.discountNum : row.costNum;
    if (!pay(c, withPremium(c, [[row.costType, price]]))) return;
    Object.assign(state, { ringLev: type, rebuyGiftTime: c.now });
    giveRing(c);
    grant(
        c,
        giftOf(row.idGift).filter(([item]) => item !== ITEM.card),
        GAIN.awardWindow,
    );
    c.send(MsgQOLM, 203);
}

const rowOf = (c: Connection) => s_couple_chuangong.Ins.query(attr(c, ATTR.level));

/** Gives experience to the spouse: the free transfer of the day, or one that is paid. */
export function transfer(c: Connection): void {
    const state = kept(c),
        mate = findPlayer(c, spouseOf(c));
    if (!mate) return;
    if (state.transferLftCount) state.transferLftCount--;
    else {
        const price = entryAt(MARRIAGE_TRANSFER_COSTS, state.buyedTransferCount);
        if (state.buyedTransferCount >= (rowOf(c)?.max_count ?? 0) || !pay(c, [[ITEM.premiumMoney, price]])) return;
        state.buyedTransferCount++;
    }
    if (mate.role) kept(mate.role).recvTransferCount++;
    grant(c, TRANSFER_GAINS, GAIN.toasts);
    c.send(MsgQOLM, 204);
}

/** Gives the player what his spouse has sent him. */
function takeExp(c: Connection): void {
    const state = kept(c);
    if (state.recvTransferCount) addExp(c, (rowOf(c)?.exp ?? 0) * state.recvTransferCount);
    state.recvTransferCount = 0;
}

export function receive(c: Connection): void {
    if (!spouseOf(c) || !kept(c).recvTransferCount) return;
    takeExp(c);
    c.send(MsgQOLM, 205);
}

/** A simulated spouse gives her experience once a day. */
export function passMarriage(c: Connection): void {
    const state = kept(c),
        mate = personOf(spouseOf(c));
    answerProposals(c);
    if (!mate || state.hasGot || !isOnline(c, mate)) return;
    state.hasGot = true;
    state.recvTransferCount++;
}
