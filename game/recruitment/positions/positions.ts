import type { Label } from '#engine';
import { idsBetween, PET_BTL_POS_INFO, ui } from '#game';

/** Formation types in which the waiting pets depend on the team level. */
export const PET_POS_CHECK_LEV_FORM_TYPES: ReadonlySet<number> = new Set([0, 255, 1, 2, 3, ...idsBetween(5, 25)]);

/** Team level at which a position opens by itself. */
export function positionOpenLevel(pos: number): number {
    return PET_BTL_POS_INFO[pos]?.[1] ?? 0;
}

/** Shows the time left of the offer to open a position, which the timer holds as a text. */
export function UpdPetPosTimeUI(skin: { pet_left_time?: Label } | null | undefined, timer?: { param?: string }): void {
    ui.SetText(skin?.pet_left_time, timer?.param ?? '');
}

export function UpdGMPosTimeUI(skin: { sj_left_time?: Label } | null | undefined, timer?: { param?: string }): void {
    ui.SetText(skin?.sj_left_time, timer?.param ?? '');
}
