import type { RankDataInfo } from '#game';

/** One rank list. @stub pvp */
export class RankData {
    AddRankData(_info: RankDataInfo | null | undefined): void {}

    /** Places count from 0 here. */
    GetRankInfoByPos(_index: number): RankDataInfo | undefined {
        return undefined;
    }

    GetUserValue(): number {
        return 0;
    }

    /** The player's place; 0 for none. */
    GetUserTop(): number {
        return 0;
    }
}
