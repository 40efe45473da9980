import { Ins, Observer } from '#core';
import { EVT_RELOGIN, EVT_TUTOR_RECORDS, EVT_TUTOR_SUGGESTIONS } from '#game';
import type { RmdPupilInfo, TutorRecordInfo } from '#late';

/** Compares by several values, of which the higher ones come first. */
const byMost =
    <T>(...values: ((it: T) => number)[]) =>
    (a: T, b: T): number => {
        const value = values.find(of => of(a) !== of(b));
        return value ? value(b) - value(a) : 0;
    };

/** Players whom the server recommends to a tutor. */
export class TutorRecommendMgr {
    static get Ins(): TutorRecommendMgr {
        return Ins(TutorRecommendMgr);
    }

    private pupils: RmdPupilInfo[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.OnListBeg, this);
    }

    OnListBeg(): void {
        this.pupils = [];
    }

    add(pupils: readonly RmdPupilInfo[]): void {
        this.pupils.push(...pupils);
    }

    OnListEnd(): void {
        this.pupils.sort(
            byMost(
                it => Number(it.bOnline),
                it => it.u32PerfectGraduate,
                it => it.i64BattlePower,
                it => it.u8Level,
                it => it.idUser,
            ),
        );
        Observer.dispatchEvent(EVT_TUTOR_SUGGESTIONS);
    }

    GetRmdPupilInfos(): readonly RmdPupilInfo[] {
        return this.pupils;
    }
}

/** The best tutors and pupils, by `TUTOR_RECORDS`. */
export class TutorRecordMgr {
    static get Ins(): TutorRecordMgr {
        return Ins(TutorRecordMgr);
    }

    private readonly lists = new Map<number, TutorRecordInfo[]>();
    /** The list that is arriving; 0 for none. */
    private kind = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.lists.clear();
            this.kind = 0;
        });
    }

    LockRecordType(kind: number): void {
        this.kind = kind;
        this.lists.set(kind, []);
    }

    addRecords(rows: readonly TutorRecordInfo[]): void {
        this.lists.get(this.kind)?.push(...rows);
    }

    UnLockRecordType(): void {
        this.lists.get(this.kind)?.sort(
            byMost(
                it => it.u16Count,
                it => it.i64BattlePower,
            ),
        );
        this.kind = 0;
        Observer.dispatchEvent(EVT_TUTOR_RECORDS);
    }

    GetTutorRecords(kind: number): readonly TutorRecordInfo[] {
        return this.lists.get(kind) ?? [];
    }
}
