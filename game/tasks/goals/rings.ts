import { CfgOpFunc, FLAG, Flag, JUMP, RING, ui, WND } from '#game';

const TEAM_COPIES_TAB = 2;
const DOUBLE_AWARD = 2;

/** Leads to where a ring's progress is made. */
export function goToRing(ring: number): void {
    if (ring === RING.monsters) CfgOpFunc(JUMP.stageMonsters);
    else if (ring === RING.teamCopies) ui.openFor(WND.teamHub, TEAM_COPIES_TAB);
}

export function hasDoubleTeamAward(): boolean {
    return !!Flag.Get(FLAG.copyTeam, DOUBLE_AWARD);
}
