import { Ins, Observer } from '#core';
import { AchieveMgr, EVT_RELOGIN, GOAL } from '#game';

export interface ActInsChapterInfo {
    u32ChapterId: number;
    u32Point: number;
}

type ByChapter = Record<number, ActInsChapterInfo>;

/** The stars that the player has won in each chapter. */
export class VQActInsChapterMgr {
    static get Ins(): VQActInsChapterMgr {
        return Ins(VQActInsChapterMgr);
    }

    // The pet challenge: its first map, the achievement of the first pass, those of the chapters and their steps
    readonly petMapBegId = 800000;
    readonly petFirstPassAchId = GOAL.petFirstPass;
    readonly petMaxPointBegId = GOAL.petChapterStars;
    readonly petMaxPointEndId = 129999;
    readonly pointValArr: readonly number[] = [6, 12, 18];

    private ActInsChapterDic: Record<number, ByChapter | undefined> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.ActInsChapterDic = {}));
    }

    SetActInsChapterData(type: number, u32ChapterId: number, u32Point: number): void {
        (this.ActInsChapterDic[type] ??= {})[u32ChapterId] = { u32ChapterId, u32Point };
    }
    GetActInsMapDic(): Record<number, ByChapter | undefined> {
        return this.ActInsChapterDic;
    }
    GetActInsChapterDatas(type: number): ByChapter | undefined {
        return this.ActInsChapterDic[type];
    }
    GetActInsChapterData(type: number, chapter: number): ActInsChapterInfo | null {
        return this.ActInsChapterDic[type]?.[chapter] ?? null;
    }

    private chaptersOf(type: number): ActInsChapterInfo[] {
        return Object.values(this.ActInsChapterDic[type] ?? {});
    }

    GetMaxChapter(type: number): number {
        return this.chaptersOf(type).findLast(it => it.u32Point)?.u32ChapterId ?? 0;
    }
    GetTotalStarNum(type: number): number {
        return this.chaptersOf(type).reduce((sum, it) => sum + it.u32Point, 0);
    }

    CanGetChapterAch(type: number, chapter: number): boolean {
        const achievement = this.petMaxPointBegId + chapter - 1;
        return !!this.GetActInsChapterData(type, chapter) && this.pointValArr.some(stars => AchieveMgr.Ins.CanGet(achievement, stars));
    }
    /** Whether a chapter above the limit, or below it, has something to claim. */
    CanGetLimitChapterAch(type: number, limit: number, upward: boolean): boolean {
        return this.chaptersOf(type).some(({ u32ChapterId: id }) => (upward ? id > limit : id < limit) && this.CanGetChapterAch(type, id));
    }
}
