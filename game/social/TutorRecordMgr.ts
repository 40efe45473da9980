import { Ins, type InBuffer } from '#core';

/** What happened between tutors and pupils. @stub social */
export class TutorRecordMgr {
    static get Ins(): TutorRecordMgr {
        return Ins(TutorRecordMgr);
    }

    LockRecordType(_kind: number): void {}
    ParseRecordInfos(_r: InBuffer): void {}
    UnLockRecordType(): void {}
}
