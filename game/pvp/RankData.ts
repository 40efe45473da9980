import type { RankDataInfo } from '#game';

/** One rank list. @stub pvp */
export class RankData {
    AddRankData(_info: RankDataInfo | null | undefined): void {}

    /** The player's place; 0 for none. */
    GetUserTop(): number {
        return 0;
    }
}
