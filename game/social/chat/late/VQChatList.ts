import { Component, Scroller, type Group, type Maker } from '#engine';
import { CacheDelete, CacheNew } from '#core';
import type { BaseItemRenderer } from '#game';

type ChatRow<D> = BaseItemRenderer<any, D>;

/** Steps of one update at most. */
const MAX_STEPS = 999;
const END_SLACK = 40;
/** Up to this height only one line is in sight, which needs no scroll mark. */
const LINE_HEIGHT = 50;

/**
 * The lines of a chat, the newest at the bottom. Lines come at the end and go at the front, so each has a row of its own,
 * which stays as long as it does.
 */
export class VQChatList extends Component {
    static _vqPLIXHostKey = 'VQChatListSkin';

    declare scroll?: Scroller;
    /** Holds the rows. */
    declare list?: Group;

    private tblCls: Maker<ChatRow<any>> | null = null;
    /** Shows the lines that were given before the skin was there. */
    private early: (() => void) | null = null;
    /** Shows the lines that came while the player scrolled through older ones. */
    private waiting: (() => void) | null = null;
    /** A row whose skin is still to come. It then moves the end of the list, which follows unless the player scrolls. */
    private unfinished?: ChatRow<any>;

    constructor() {
        super();
        this.addEventListener('complete', () => {
            this.early?.();
            this.early = null;
            this.scroll?.addEventListener(Scroller.CHANGE_START, () => this.follow());
            this.scroll?.addEventListener(Scroller.CHANGE_END, () => this.waiting?.());
        });
    }

    override _arrange(width: number, height: number): void {
        if (this.scroll) this.scroll.showsThumb = height > LINE_HEIGHT;
        super._arrange(width, height);
    }

    /** Shows the lines of a talk, the newest at first. Later lines leave a player who reads older ones of it where he is. */
    showTalk<D extends object>(lines: readonly D[], rowClass: Maker<ChatRow<D>>, isOther: boolean): void {
        const { list, scroll } = this;
        this.waiting = null;
        if (!list || isOther || this.isAtEnd) {
            this.UpdSource(lines, rowClass);
            return this.scrollToEnd();
        }
        if (scroll?.isMoving) {
            this.waiting = () => this.showTalk(lines, rowClass, false);
            return;
        }
        const { scrollV } = list,
            inSight = list.children.filter(row => row.y + row.height > scrollV).map(row => ({ row, y: row.y }));
        this.UpdSource(lines, rowClass);
        this.validateNow();
        const stays = inSight.find(({ row }) => row.parent === list);
        list.scrollV = stays ? Math.max(0, scrollV + stays.row.y - stays.y) : 0;
    }

    /** Shows these lines, the oldest first. */
    UpdSource<D extends object>(lines: readonly D[], rowClass: Maker<ChatRow<D>>): boolean {
        const list = this.list;
        if (!list) {
            this.early = () => {
                this.UpdSource(lines, rowClass);
                this.scrollToEnd();
            };
            return true;
        }
        if (rowClass !== this.tblCls) {
            while (list.numChildren) this.dropRow(list, 0);
            this.tblCls = rowClass;
        }
        let row = list.numChildren - 1,
            line = lines.length - 1;
        for (let step = 0; step < MAX_STEPS && (row >= 0 || line >= 0); step++, line--) {
            if (line < 0) this.dropRow(list, row--);
            else if (row >= 0 && (list.getChildAt(row) as ChatRow<D>).data === lines[line]) row--;
            else this.addRow(list, row + 1, lines[line]!, rowClass);
        }
        return true;
    }

    /** Draws every row again, for another width. */
    Refresh(): void {
        const rows = this.list?.children ?? [];
        for (let i = rows.length - 1; i >= 0; i--) (rows[i] as ChatRow<any>).dataChanged();
    }

    private get lastRow(): ChatRow<any> | undefined {
        return this.list?.children.at(-1) as ChatRow<any> | undefined;
    }

    /** Where the last line is in sight; one that is taller than the list shows who speaks. */
    private get endV(): number {
        return Math.max(0, Math.min((this.list?.contentHeight ?? 0) - this.height, this.lastRow?.y ?? 0));
    }

    get isAtEnd(): boolean {
        return !this.list || this.list.scrollV >= this.endV - END_SLACK;
    }

    scrollToEnd(): void {
        const { list, scroll } = this;
        if (!list) return;
        scroll?.stopAnimation();
        this.validateNow();
        list.scrollV = this.endV;
        list.scrollH = 0;
        // The first rows of a kind wait for their skin, and have no height until then.
        this.follow((list.children as ChatRow<any>[]).find(row => row._skinComes));
    }

    private follow(row?: ChatRow<any>): void {
        this.unfinished?.removeEventListener('complete', this.scrollToEnd, this);
        this.unfinished = row;
        row?.addEventListener('complete', this.scrollToEnd, this);
    }

    private addRow<D>(list: Group, at: number, line: D, rowClass: Maker<ChatRow<D>>): void {
        const row = CacheNew(rowClass);
        row._data = line;
        list.addChildAt(row, at);
        row.data = line;
    }

    private dropRow(list: Group, at: number): void {
        const row = list.removeChildAt(at) as ChatRow<any>;
        row._data = null;
        if (row === this.unfinished) this.follow();
        CacheDelete(row);
    }
}
