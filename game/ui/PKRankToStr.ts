import { ui } from '#game';
import { TEXT } from '#texts';

/** A place as a text. */
export function PKRankToStr(rank: number): string {
    return rank > 0 ? ui.text(TEXT.place, rank) : ui.text(TEXT.unranked);
}
