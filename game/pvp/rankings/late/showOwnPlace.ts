import type { Label } from '#engine';
import { PAPER_COLOR, ui } from '#game';
import { TEXT } from '#texts';

/** The player's place in a ranking, from 1; 0 for none, undefined until its list has come. */
export function showOwnPlace(label: Label | null | undefined, place: number | undefined): void {
    if (place === undefined) ui.SetText(label, '');
    else if (place) ui.SetTextFlow(label, ui.text(TEXT.ownPlaceColoured, PAPER_COLOR.green, place));
    else ui.SetStr(label, TEXT.unranked);
}
