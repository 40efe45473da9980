import type { Label } from '#engine';
import { ui, VQComStr } from '#game';

const STR_UNRANKED = 10200001,
    STR_OWN_PLACE = 40006604;
const GREEN = 0x12922a;

/** The player's place in a ranking, from 1; 0 for none, undefined until its list has come. */
export function showOwnPlace(label: Label | null | undefined, place: number | undefined): void {
    if (place === undefined) ui.SetText(label, '');
    else if (place) ui.SetTextFlow(label, VQComStr.Ins.Format(STR_OWN_PLACE, GREEN, place));
    else ui.SetStr(label, STR_UNRANKED);
}
