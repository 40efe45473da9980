import type { RankDataInfo } from '#game';

/** One rank list. @stub pvp */
export class RankData {
    AddRankData(_info: RankDataInfo | null | undefined): void {}
}
