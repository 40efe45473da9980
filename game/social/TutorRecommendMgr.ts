import { Ins, type InBuffer } from '#core';

/** Players who look for a tutor. @stub social */
export class TutorRecommendMgr {
    static get Ins(): TutorRecommendMgr {
        return Ins(TutorRecommendMgr);
    }

    OnListBeg(): void {}
    ParseRmdInfos(_r: InBuffer): void {}
    OnListEnd(): void {}
}
