import { GAIN } from '#game';
import type { Connection } from '../Connection';
import { beforeLogin, hook, ORDER } from '../hooks';
import { grant, type Amount } from '../items';
import { sendMail } from '../mail';
import { roleState } from '../state';

/** What a battle has won. It is paid when the client has shown the battle and asks for it. */
export interface Award {
    gains: Amount[];
    /** The map of the battle, if it was on one. */
    map?: number;
    rounds?: number;
    fallen?: number;
    /** The win has been counted, though not yet paid. */
    isCounted?: boolean;
    /** The battle has used up more than a win counts, so it can't be fought again. Always true without a map. */
    isFinal?: boolean;
    /** The award of a challenge on a floor of the climb; `stays` when it doesn't move the role. */
    climb?: { isWon: boolean; gift: number; score: number; stays?: boolean };
}

/** An award is about to be paid. */
export const onAward = hook<[award: Award]>();

const awards = roleState('battleAward', () => ({ lastId: 0, waiting: null as Award | null }));

const UNSEEN = '你沒有看到這場戰鬥的結果，這是你應得的獎勵。';

/** Pays by mail what the player hasn't seen won. */
export function payUnseen(c: Connection, award: Award, text = UNSEEN): void {
    onAward.run(c, award);
    if (award.gains.length) sendMail(c, c.role.id, '戰鬥獎勵', text, award.gains);
}

/** Pays an award whose battle the player hasn't seen to its end: he has left, or has begun another battle. */
function closeUnseen(c: Connection): void {
    const state = awards(c),
        award = state.waiting;
    state.waiting = null;
    if (award && (!award.map || award.isCounted || award.isFinal)) payUnseen(c, award);
}
beforeLogin(closeUnseen, ORDER.first);

/** Lays an award aside until the client asks for it, and returns its id; 0 when there is nothing to win. */
export function offerAward(c: Connection, award: Award): number {
    const state = awards(c);
    closeUnseen(c);
    if (!award.gains.length && !award.map && !award.climb) return 0;
    state.waiting = award;
    return ++state.lastId;
}

/** What the client hasn't asked for yet. */
export const waitingAward = (c: Connection): Award | null => awards(c).waiting;

/** Pays the waiting award, once; a player who quit the battle forfeits it. */
export function settleAward(c: Connection, id: number, hasQuit: boolean): boolean {
    const state = awards(c),
        award = state.waiting;
    if (!award || id !== state.lastId) return false;
    state.waiting = null;
    if (hasQuit && !award.isCounted) return false;
    onAward.run(c, award);
    grant(c, award.gains, GAIN.silent);
    return true;
}
