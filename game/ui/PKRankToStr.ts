import { VQComStr } from '#game';
import { TEXT } from '#texts';

/** A place as a text. */
export function PKRankToStr(rank: number): string {
    return rank > 0 ? VQComStr.Ins.Format(TEXT.place, rank) : VQComStr.Ins.Get(TEXT.unranked);
}
