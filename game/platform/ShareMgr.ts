/*
 * Answers false to each question about sharing awards through one shared instance, whatever type,
 * phase or number of awards the caller passes in.
 */
import { Ins } from '#core';

/** Sharing and invitations. @stub platform */
export class ShareMgr {
    static get Ins(): ShareMgr {
        return Ins(ShareMgr);
    }

    IsDone(_type: number, _phase: number, _awardTimes: number): boolean {
        return false;
    }

    isSatisfied(_type: number, _phase: number): boolean {
        return false;
    }

    CanGet(_type: number, _phase: number, _awardTimes: number): boolean {
        return false;
    }
}
