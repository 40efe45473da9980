import {
    HorizontalLayout,
    ItemRenderer,
    TileLayout,
    type ArrayCollection,
    type DisplayObject,
    type Label,
    type LayoutBase,
    type List,
    type Maker,
    type Scroller,
    type VerticalLayout,
} from '#engine';
import type { BaseItemRenderer, BaseList, MyList } from '#game';
import { ShowCtrl } from './basics';
import type { Part } from './places';
import { SetText } from './texts';

type Lists<D = any> = Part<BaseList<D>>;

/**
 * Gives a list its data and its rows; the array stays the caller's own.
 * @param layout in place of the skin's @param keepScrollPos needless: every list keeps its place
 */
export function InitList<D>(
    list: Lists,
    data: NoInfer<D>[],
    renderer: Maker<BaseItemRenderer<any, D>>,
    layout: LayoutBase | null = null,
    keepScrollPos = false,
): void {
    // Rows of the same class are a refresh, which leaves the list where it stands.
    if (list?.listComponent?.itemRenderer === renderer) list.datas.source = data;
    else list?.initList(data, renderer, layout, keepScrollPos);
}

/**
 * Shows rows. The list keeps its place as long as they are of the same thing, and begins anew with another and with each opening.
 * @param of what the rows belong to, where that can change: a tab, a page, a filter, a player @param first the row to begin at
 */
export function SetListData<D>(list: Lists<D>, rows: D[], of?: string | number | object | null, first = 0): void {
    if (!list) return;
    list.listData = rows;
    if (of === undefined || of === list.subject) return;
    // Before the rows have come there is nothing to scroll to.
    if (rows.length && list.stage) list.subject = of;
    if (first > 0) list.scrollTo(first);
    else list.ResetScroll();
}

/** Shows a log, the latest line last. It follows new lines while the reader is at its end. @param of which log it is */
export function SetLogData<D>(list: Lists<D>, lines: D[], of: string | number = 0): void {
    const follows = list?.isAtEnd;
    SetListData(list, lines, of, lines.length - 1);
    if (follows) list?.scrollTo(lines.length - 1);
}

export function GetListData<D>(list: Lists<D>): D[] {
    return list?.listData ?? [];
}

export function GetDataCollection<D>(list: Lists<D>): ArrayCollection<D> | null {
    return list?.dataCollection ?? null;
}

export function GetListComponent(list: Lists): MyList | null {
    return list?.listComponent ?? null;
}

export function GetListScroll(list: Lists): Scroller | null {
    return list?.ScrollCtrl ?? null;
}

export function ClearListData(list: Lists): void {
    list?.clearListData();
}

/** Draws every row again; the records may have changed in place. */
export function RefreshList(list: Lists, keepPosition = true): void {
    if (!list) return;
    list.dataCollection.refresh();
    if (!keepPosition) list.ResetScroll();
}

export const RefreshListData = RefreshList;
export const RefreshChatList = RefreshList;

function visibleRows(list: Lists): ItemRenderer[] {
    return (list?.listComponent?.children.filter(row => row instanceof ItemRenderer) ?? []) as ItemRenderer[];
}

/** Draws the rows in sight again, at once. */
export function RefreshVisibleListData(list: Lists): void {
    for (const row of visibleRows(list)) row.dataChanged();
}

/** Draws one row again, named by its place or its item. */
export function ListItemUpd<D>(list: Lists<D>, item: D | number): void {
    const all = list?.dataCollection,
        at = all?.getItemIndex(item as D) ?? -1;
    const found = at >= 0 ? (item as D) : all?.getItemAt(item as number);
    if (found !== undefined) all!.itemUpdated(found);
}

/** Calls the function on every row in sight. */
export function CallVisibleListItem<R extends ItemRenderer>(list: Lists, run: (this: R) => unknown): void {
    for (const row of visibleRows(list)) run.call(row as R);
}

export function PushListItem<D>(list: Lists<D>, item: D): void {
    list?.pushListItem(item);
}

/** Adds an item to the end, and scrolls to it. */
export function PushListItemFocus<D>(list: Lists<D>, item: D): void {
    list?.pushListItemFocus(item);
}

/** An index past the end stops at the last row. */
export function ScrollListTo(list: Lists, index: number): void {
    list?.scrollTo(index);
}

/** Moves by whole rows, backwards with a negative number. */
export function ScrollList(list: Lists, rows: number): void {
    list?.Scroll(rows);
}

export function SetListSelectIndex(list: Lists, index: number): void {
    list?.setSelectIndex(index);
}

/** The row at the scroll position. */
export function GetFocusIndex(list: Lists): number {
    return list?.GetFocusIndex() ?? 0;
}

export function ResetScroll(list: Lists): void {
    list?.ResetScroll();
}

/** Folds a list inside another one away, or out to its full size. */
export function ScrollerToggle(list: Part<List>, open: boolean): void {
    const layout = list?.layout,
        count = list?.dataProvider?.length;
    if (!list || !layout || count === undefined) return;
    const row = list.children.find(it => it instanceof ItemRenderer) ?? list.createOneRenderer(list.itemRenderer as Maker<ItemRenderer>);
    const sideways = layout instanceof HorizontalLayout,
        side = sideways ? 'width' : 'height';
    const rows = layout instanceof TileLayout ? layout.requestedColumnCount || layout.requestedRowCount : count;
    const gaps = layout instanceof TileLayout ? 0 : (layout as VerticalLayout).gap * Math.max(0, rows - 1) || 0;
    list[side] = open ? rows * (row?.[side] ?? 0) + gaps : 0;
    list[sideways ? 'scrollH' : 'scrollV'] = 0;
    list.validateNow();
}

interface PageParts {
    page_num?: Label;
    button_left?: DisplayObject;
    button_right?: DisplayObject;
}

/** Shows which page of a list stands there, and an arrow on each side that has another one. @param page from 1 */
export function showPage(parts: PageParts | null | undefined, page: number, pages: number): void {
    SetText(parts?.page_num, `${page}/${pages}`);
    ShowCtrl(parts?.button_left, page > 1);
    ShowCtrl(parts?.button_right, page < pages);
}
