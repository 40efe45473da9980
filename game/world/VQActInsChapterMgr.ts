import { Ins } from '#core';

/** Chapters that the player has reached. */
export class VQActInsChapterMgr {
    static get Ins(): VQActInsChapterMgr {
        return Ins(VQActInsChapterMgr);
    }

    GetActInsChapterData(_activityType: number, _chapter: number): object | null {
        return null;
    }
}
