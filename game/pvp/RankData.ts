import type { RankDataInfo } from '#game';

/** One rank list. */
export class RankData {
    AddRankData(_info: RankDataInfo | null | undefined): void {}
}
