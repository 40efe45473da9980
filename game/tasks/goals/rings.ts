import { CfgOpFunc, FLAG, Flag, RING, ui, WND } from '#game';

const JUMP_TO_MONSTERS = 15;
const TEAM_COPIES_TAB = 2;
const DOUBLE_AWARD = 2;

/** Leads to where a ring's progress is made. */
export function goToRing(ring: number): void {
    if (ring === RING.monsters) CfgOpFunc(JUMP_TO_MONSTERS);
    else if (ring === RING.teamCopies) ui.openFor(WND.teamHub, TEAM_COPIES_TAB);
}

export function hasDoubleTeamAward(): boolean {
    return !!Flag.Get(FLAG.copyTeam, DOUBLE_AWARD);
}
