import type { Image } from '#engine';
import { FLAG, Flag, ui } from '#game';

/** Keys of the flag of team copies that are lit in the hours of double and of threefold awards. */
const DOUBLE = 2,
    THREEFOLD = 3;

/** Tells how many times the award team copies give now. */
export function showTeamAwardBadge(badge: Image | undefined, shows = true): void {
    const isThreefold = !!Flag.Get(FLAG.copyTeam, THREEFOLD);
    ui.SetImg(badge, isThreefold ? 'triple_png' : 'double_png');
    ui.ShowCtrl(badge, shows && (isThreefold || !!Flag.Get(FLAG.copyTeam, DOUBLE)));
}
