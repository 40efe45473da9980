import { CfgOpFunc, JUMP, RING, TEAM_TAB, ui, WND } from '#game';

export function canPlayRing(ring: number): boolean {
    return ring !== RING.teamCopies || ui.isBuilt(WND.teamHub);
}

/** Leads to where a ring's progress is made. False when that place isn't open; the player has been told. */
export function goToRing(ring: number): boolean {
    if (ring === RING.monsters) CfgOpFunc(JUMP.stageMonsters, true);
    else if (ring === RING.teamCopies) ui.openFor(WND.teamHub, TEAM_TAB.team);
    return canPlayRing(ring);
}
