import { Message } from '#core';
import { ui } from '#game';

/** Where the pages of a list come from. Indexes count places from 0. */
export interface PageSource {
    /** Rows of a page. */
    rows: number;
    /** The first place stands apart and is no row. */
    isFirstApart?: boolean;
    /** Length of the whole list. */
    total(): number;
    /** Whether a place is there already; without it every page is asked for each time. */
    has?(index: number): boolean;
    /** The player's own place, from 1; 0 for none. */
    own?(): number;
    ask(first: number, last: number): void;
}

/** Which page of a long list is shown. It asks for pages that are missing. */
export class Pager {
    /** From 0. */
    page = 0;
    /** The player has asked for his own place before the list had come. */
    private wantsOwn = false;

    constructor(private readonly source: PageSource) {}

    private get apart(): number {
        return Number(!!this.source.isFirstApart);
    }

    /** The places on the page, the last one excluded. */
    get first(): number {
        return this.apart + this.page * this.source.rows;
    }
    get end(): number {
        return this.first + this.source.rows;
    }

    get total(): number {
        return this.source.total();
    }

    /** At least 1. */
    get pages(): number {
        return Math.max(1, Math.ceil((this.total - this.apart) / this.source.rows));
    }

    show(parts: Parameters<typeof ui.showPage>[0]): void {
        ui.showPage(parts, this.page + 1, this.pages);
    }

    /** The rows of the page, as far as they are there. Of a list that has become too short for it, the last page is shown. */
    rowsOf<T>(list: readonly (T | undefined)[]): T[] {
        if (!this.wantsOwn || !this.goToOwn()) this.turn(0);
        return list.slice(this.first, this.end).filter(it => it !== undefined);
    }

    /** Whether all places of the page are there. */
    private get isComplete(): boolean {
        const { source, first } = this,
            rows = Math.min(this.end, this.total) - first;
        return !!source.has && rows > 0 && Array.from({ length: rows }, (_, i) => first + i).every(source.has);
    }

    /** Asks for the page; with the first one comes the place that stands apart. */
    ask(): void {
        this.wantsOwn = false;
        if (!this.isComplete) Message.query(() => this.source.ask(this.page ? this.first : 0, this.end - 1));
    }

    /** Returns whether another page shows now. */
    goTo(page: number): boolean {
        const wanted = Math.min(Math.max(page, 0), this.pages - 1);
        if (wanted === this.page) return false;
        this.page = wanted;
        this.ask();
        return true;
    }

    turn(step: number): boolean {
        return this.goTo(this.page + step);
    }

    /** Goes to the page of the player's own place, as soon as the list is there. The place that stands apart has no page. */
    goToOwn(): boolean {
        this.wantsOwn = !this.total;
        const place = this.source.own?.() ?? 0;
        return !this.wantsOwn && place > this.apart && this.goTo(Math.floor((place - 1 - this.apart) / this.source.rows));
    }
}
