import { GAIN } from '#game';
import type { Connection } from '../Connection';
import { hook } from '../hooks';
import { grant, type Amount } from '../items';
import { roleState } from '../state';

/** What a battle has won. It is paid when the client has shown the battle and asks for it. */
export interface Award {
    gains: Amount[];
    /** Of a battle on a map. */
    map?: number;
    rounds?: number;
    fallen?: number;
    /** The win has been counted, though not yet paid. */
    isCounted?: boolean;
    /** Of a challenge on a floor of the climb; `stays` when it doesn't move the role. */
    climb?: { isWon: boolean; gift: number; score: number; stays?: boolean };
}

/** An award is about to be paid. */
export const onAward = hook<[award: Award]>();

const awards = roleState('battleAward', () => ({ lastId: 0, waiting: null as Award | null }));

/** Lays an award aside in place of the one that waits, and returns its id. */
export function offerAward(c: Connection, award: Award): number {
    const state = awards(c);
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
    if (hasQuit) return false;
    onAward.run(c, award);
    grant(c, award.gains, GAIN.silent);
    return true;
}
