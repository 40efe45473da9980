import { VQComStr } from '#game';

/** A place as a text. */
export function PKRankToStr(rank: number): string {
    return rank > 0 ? VQComStr.Ins.Format(40000125, rank) : VQComStr.Ins.Get(10200001);
}
