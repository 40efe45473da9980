import { Ins } from '#core';
import { BattleMgr, ChapterTaskMgr, KeyTable, MainCommon, RowOf, TaskMgr, type Row } from '#game';

const PAGES = 8,
    TIMED = 9;
const NEVER = 9999;

/** A chapter of tasks: a page for a range of levels, or one that is open for a time from a level on. */
export class s_task_chapter_award_item extends RowOf({
    id: 0,
    /** 8 page, 9 timed. */
    taskType: 0,
    chapter: 0,
    giftId: 0,
    levMin: 0,
    levMax: 0,
    open_lev: 0,
    /** Seconds. */
    limit_time: 0,
    map_id: 0,
    attr_img: '',
    bg_img: '',
    book_ani: '',
    title: '',
}) {}

export class s_task_chapter_award extends KeyTable(s_task_chapter_award_item) {
    static get Ins(): s_task_chapter_award {
        return Ins(s_task_chapter_award);
    }

    private readonly arr = this.allRows();

    getArr(): Row[] {
        return this.arr;
    }

    /** The pages whose levels the player has reached. */
    get LevArr(): Row[] {
        return this.ofType(PAGES).filter(row => MainCommon.CheckOpen(this.look(row).levMin));
    }

    get GetArrData(): s_task_chapter_award_item[] {
        return this.ofType(PAGES).map(row => this.fresh(row));
    }

    /** The timed chapters that are open to the player's level. */
    get chapterArr(): Row[] {
        return this.ofType(TIMED).filter(row => MainCommon.CheckOpen(this.look(row).open_lev));
    }

    /** Chapters still to do first, by level. */
    SortDoneDesc(rowA: Row | undefined, rowB: Row | undefined): number {
        if (!rowA || !rowB) return 0;
        const a = this.look(rowA),
            b = this.GetItem2(rowB);
        const done = (it: s_task_chapter_award_item) => +TaskMgr.Ins.GetIfChapterDone(it.taskType, it.chapter);
        return done(a) - done(b) || a.levMin - b.levMin;
    }

    /** Chapters whose time runs first. */
    sortByIsValid(rowA: Row, rowB: Row): number {
        const valid = (row: Row) => +ChapterTaskMgr.Ins.isValid(this.look(row).open_lev);
        return valid(rowB) - valid(rowA) || this.SortDoneDesc(rowA, rowB);
    }

    GetLevMin(type: number, chapter: number): number {
        return this.chapter(type, chapter)?.levMin ?? NEVER;
    }

    GetOpenLev(type: number, chapter: number): number {
        return this.chapter(type, chapter)?.open_lev ?? NEVER;
    }

    GetMapId(type: number, chapter: number): number {
        return this.chapter(type, chapter)?.map_id ?? 0;
    }

    GetTitle(type: number, chapter: number): string {
        return this.chapter(type, chapter)?.title ?? '';
    }

    MapOpen(type: number, chapter: number): boolean | undefined {
        const map = BattleMgr.Ins.GetCurMapData();
        return map ? map.id >= this.GetMapId(type, chapter) : undefined;
    }

    GetChArr(type: number): number[] {
        return this.ofType(type).map(row => this.look(row).chapter);
    }

    /** The first chapter of a type that opens at a level or above, else the last row. Nothing before the first row is open. */
    queryItemByLev(type: number, lev: number): s_task_chapter_award_item | undefined {
        const first = this.look(this.arr[0]);
        if (!first || !MainCommon.CheckOpen(first.open_lev)) return undefined;
        return this.view(this.ofType(type).find(row => this.look(row).open_lev >= lev) ?? this.arr.at(-1));
    }

    private ofType(type: number): Row[] {
        return this.arr.filter(row => this.look(row).taskType === type);
    }

    private chapter(type: number, chapter: number): s_task_chapter_award_item | undefined {
        return this.look(this.ofType(type).find(row => this.look(row).chapter === chapter));
    }
}
