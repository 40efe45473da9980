import { REBORN_RANK_LEV, VQDataMgrBase, type Dic, type LookRecord } from '#game';

/** A row of a look table. Where job (its tier), sex or rank is left out, the row serves all. */
export interface LookRow {
    id: number;
    rank?: number;
    job?: number;
    sex?: number;
    /** The action set: on foot, riding or flying. */
    act?: number;
    data?: LookRecord;
}

const numberOr0 = (it: unknown): number => (typeof it === 'number' ? it : 0);
const pair = (high: number, low: number): number => 100 * high + low;

/** A table of looks. Its records are shared and never changed. */
export class RolePartInfo extends VQDataMgrBase {
    /** Job, sex with action set, card with rank. */
    override dicData: Dic<Dic<Dic<LookRecord>>> = {};

    override Init(name: string, key: string): boolean {
        const rows: Record<string, LookRow> | LookRow[] | undefined = this.getRes(name)?.[key];
        if (!rows) return false;
        for (const row of Object.values(rows)) {
            const job = numberOr0(row.job),
                sexAct = pair(numberOr0(row.sex), numberOr0(row.act)),
                idx = this.FrmIndex(row.id, numberOr0(row.rank));
            ((this.dicData[job] ??= {})[sexAct] ??= {})[idx] = { ...row.data, job, sexAct, idx };
        }
        return this.OnInitDone(name);
    }

    FrmIndex(id: number, rank: number): number {
        return pair(id, rank);
    }

    GetInfo(id: number, rank: number, job: number, sex: number, act = 0): LookRecord | null {
        return this.dicData[job]?.[pair(sex, act)]?.[this.FrmIndex(id, rank)] ?? null;
    }

    /** The same look in another action set: itself when no look has that set, none when only others have it. */
    TurnToAct(record: LookRecord | null, act: number): LookRecord | null {
        if (!record) return null;
        const { job = 0, sexAct = 0, idx = 0 } = record,
            set = this.dicData[job]?.[pair(Math.floor(sexAct / 100), act)];
        return set ? (set[idx] ?? null) : record;
    }

    /** A rank without a row looks like the first one after the rebirth, or else like rank 1. */
    protected atRank(id: number, rank: number, job = 0, sex = 0): LookRecord | null {
        const reborn = REBORN_RANK_LEV + 1;
        return (
            this.GetInfo(id, rank, job, sex) ??
            (rank > reborn ? this.GetInfo(id, reborn, job, sex) : null) ??
            (rank > 1 ? this.GetInfo(id, 1, job, sex) : null)
        );
    }
}
