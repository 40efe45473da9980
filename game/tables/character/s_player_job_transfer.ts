import { Ins } from '#core';
import { ATTR, GetJobByLookID, GetJobInfoByCT, GodMerMgr, ownAttr, RowOf, s_common, TableOf, type Dic, type Row } from '#game';

/** Parameter rows that hold the titles of the jobs, by quality. */
const JOB_TITLES = 10;

/** One condition of a job transfer: an achievement. */
export class s_player_job_transfer_item extends RowOf({ id: 0, card_id: 0, quality: 0, achieve_type: 0, achieve_value: 0 }) {}

export class s_player_job_transfer extends TableOf(s_player_job_transfer_item) {
    static get Ins(): s_player_job_transfer {
        return Ins(s_player_job_transfer);
    }

    private readonly obj = this.rowsBy('card_id', 'quality');

    Query(cardId: number, quality: number): Row[] | undefined {
        return this.obj[cardId]?.[quality];
    }

    /** Where the titles of a job line stand in their parameter row. */
    getJobCommonIndexByRcFlag(rcFlag: number): number | undefined {
        return rcFlag >= 1 && rcFlag <= 3 ? 4 + rcFlag : undefined;
    }

    getJobCommonIndex(job: number): number | undefined {
        return ({ 1: 5, 3: 6, 5: 7 } as Dic<number>)[job];
    }

    getJobCommonIndexByCardType(cardType: number): number | undefined {
        return this.getJobCommonIndexByRcFlag(GetJobInfoByCT(cardType).rcFlag);
    }

    getSelfJobCommonIndex(): number | undefined {
        return this.getJobCommonIndexByRcFlag(GetJobByLookID(ownAttr(ATTR.look)).rcFlag);
    }

    getJobDescByRcFlag(rcFlag: number, quality = 2): string | undefined {
        const index = this.getJobCommonIndexByRcFlag(rcFlag);
        return index === undefined ? undefined : s_common.Ins.getCfgVal(JOB_TITLES, index, quality);
    }

    getJobDesc(lookId: number, quality = 2): string | undefined {
        return this.getJobDescByRcFlag(GetJobByLookID(lookId).rcFlag, quality);
    }

    getSelfJobDesc(): string | undefined {
        return this.getJobDesc(ownAttr(ATTR.look), GodMerMgr.Ins.GetJobSkillQua());
    }
}
