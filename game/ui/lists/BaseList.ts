import {
    ArrayCollection,
    Component,
    CONTENT_RESIZED,
    HorizontalLayout,
    setTimeout,
    TileLayout,
    type Group,
    type LayoutBase,
    type Listener,
    type RendererClass,
    type Scroller,
} from '#engine';
import { MyList } from '#game';

/** A reader so near to the end follows new rows. */
const END_SLACK = 40;

/** Every list that scrolls: a scroller (`scroll`) with the list proper (`list`). Data may be given before its skin is there. */
export class BaseList<D = any> extends Component {
    static _vqPLIXHostKey = 'BaseList';

    declare scroll?: Scroller;
    declare list?: MyList;

    /** Size of rows that have none of their own. */
    defWidth = 0;
    defHeight = 0;
    /** Holds the caller's own array. */
    readonly datas = new ArrayCollection<D>();
    /** Scroll position to come back to. */
    posH = 0;
    posV = 0;
    /** New data never moves the list. */
    storeScrollPos = false;
    /** What the rows belong to, while the list is open. */
    subject: unknown;
    private prevScrollH = 0;
    private prevScrollV = 0;
    /** Item to which the next binding scrolls again; 0 for none. */
    private lateScroll = 0;
    /** Item to scroll to once the skin of the rows has come; 0 for none. */
    private awaitedRow = 0;
    private cacheRender: RendererClass | null = null;
    private cacheLayout: LayoutBase | null = null;

    constructor() {
        super();
        this.addEventListener('complete', this.onComplete, this);
    }

    // Binding

    /** @param layout in place of the skin's @param storeScrollPos new data never moves the list */
    initList(source: D[], renderer: RendererClass, layout: LayoutBase | null = null, storeScrollPos = false): void {
        this.datas.source = source;
        this.posV = this.posH = 0;
        this.storeScrollPos = storeScrollPos;
        if (this.list) this.list.scrollV = this.list.scrollH = 0;
        this.InitRel(renderer, layout);
    }

    InitRel(renderer: RendererClass, layout: LayoutBase | null = null): void {
        const { list, scroll } = this;
        if (!list) {
            this.cacheRender = renderer;
            this.cacheLayout = layout;
            return;
        }
        list.dataProvider = this.datas;
        list.itemRenderer = renderer;
        if (layout) {
            if (layout instanceof TileLayout) layout.columnAlign = 'justifyUsingWidth';
            list.layout = layout;
        }
        if (!scroll) return;
        if (this.lateScroll) this.scrollTo(this.lateScroll);
        scroll.stopAnimation();
    }

    private onComplete(): void {
        const list = this.list;
        if (!list) return;
        list.addEventListener(MyList.LIST_COMMIT_PROPERTIES_BEFORE, this.beforeCommit, this);
        list.addEventListener(MyList.LIST_COMMIT_PROPERTIES_AFTER, this.afterCommit, this);
        list.defHeight = this.defHeight;
        list.defWidth = this.defWidth;
        this.scroll?.addEventListener(CONTENT_RESIZED, this.onResized, this);
        if (!this.cacheRender) return;
        this.InitRel(this.cacheRender, this.cacheLayout);
        this.cacheRender = this.cacheLayout = null;
    }

    private onResized(): void {
        if (this.awaitedRow && this.hasSizedRows) this.scrollTo(this.awaitedRow, false);
    }

    override _left(): void {
        this.subject = undefined;
        this.awaitedRow = 0;
        super._left();
    }

    private beforeCommit(): void {
        this.prevScrollV = this.list!.scrollV;
        this.prevScrollH = this.list!.scrollH;
    }

    private afterCommit(): void {
        if (!this.storeScrollPos) return;
        const { scrollH, scrollV } = this.list!;
        if (scrollH === this.prevScrollH && scrollV === this.prevScrollV) return;
        this.scrollBack();
        // This scrolls once more when the rows have their sizes.
        setTimeout(this.scrollBack, this, 1);
    }

    private scrollBack(): void {
        const list = this.list;
        if (!list) return;
        list.scrollV = within(this.prevScrollV, list.contentHeight, list.height);
        list.scrollH = within(this.prevScrollH, list.contentWidth, list.width);
    }

    get listComponent(): MyList | undefined {
        return this.list;
    }
    get ScrollCtrl(): Scroller | undefined {
        return this.scroll;
    }
    get dataCollection(): ArrayCollection<D> {
        return this.datas;
    }

    // Selection

    SetListMultiSel(multi = false): void {
        if (this.list) this.list.allowMultipleSelection = multi;
    }

    GetListSelItems(): D[] {
        return this.list?.selectedItems ?? [];
    }

    getSelectIndex(): number {
        return this.list?.selectedIndex ?? 0;
    }

    getSelectItem(): D | undefined {
        return this.list?.selectedItem ?? undefined;
    }

    setSelectIndex(index: number): void {
        if (this.list && index >= 0) this.list.selectedIndex = index;
    }

    addListEvt(type: string, listener: Listener, context: unknown = this.list): void {
        this.list?.addEventListener(type, listener, context);
    }

    removeListEvt(type: string, listener: Listener, context: unknown = this.list): void {
        this.list?.removeEventListener(type, listener, context);
    }

    // Data

    get listData(): D[] {
        return this.datas.source;
    }
    set listData(v: D[]) {
        this.datas.replaceAll(v);
    }

    addListItemAt(item: D, index: number): void {
        this.datas.addItemAt(item, index);
    }

    addListItemsAt(index: number, items: D[]): D[] {
        this.listData.splice(index, 0, ...items);
        this.datas.refresh();
        return items;
    }

    pushListItem(item: D): void {
        this.datas.addItem(item);
    }

    pushListItemFocus(item: D): void {
        this.pushListItem(item);
        this.list?.validateNow();
        this.scrollTo(this.datas.length - 1);
    }

    pushListItems(items: D[]): D[] {
        return this.addListItemsAt(this.datas.length, items);
    }

    unshiftListItem(item: D): void {
        this.datas.addItemAt(item, 0);
    }

    unshiftListItems(items: D[]): D[] {
        return this.addListItemsAt(0, items);
    }

    popListItem(): D | undefined {
        return this.datas.removeItemAt(this.datas.length - 1);
    }

    shiftListItem(): D | undefined {
        return this.datas.removeItemAt(0);
    }

    removeListItemAt(index: number): D | undefined {
        return this.datas.removeItemAt(index);
    }

    removeListItem(item: D): D | undefined {
        return this.datas.removeItemAt(this.datas.getItemIndex(item));
    }

    removeListItemsAt(index: number, count: number): D[] {
        const gone = this.listData.splice(index, count);
        this.datas.refresh();
        return gone;
    }

    clearListData(): void {
        this.datas.removeAll();
    }

    updateListItem(old: D, item: D): D | undefined {
        return this.datas.replaceItemAt(item, this.datas.getItemIndex(old));
    }

    sortList(compare: (a: D, b: D) => number): D[] {
        this.listData.sort(compare);
        this.datas.refresh();
        return this.listData;
    }

    getListItemAt(index: number): D | undefined {
        return this.datas.getItemAt(index);
    }

    getListItemIndex(item: D): number {
        return this.datas.getItemIndex(item);
    }

    // Scrolling

    /** Items that stand in one row across the way that the list scrolls. */
    private get perRow(): number {
        const layout = this.list?.layout;
        return layout instanceof TileLayout ? layout.requestedColumnCount || layout.requestedRowCount || 1 : 1;
    }

    private get isSideways(): boolean {
        const layout = this.list?.layout;
        return (
            layout instanceof HorizontalLayout ||
            (layout instanceof TileLayout && !layout.requestedColumnCount && !!layout.requestedRowCount)
        );
    }

    /** "auto", "on" or "off". */
    SetScrollPolicyH(policy: string): void {
        if (this.scroll) this.scroll.scrollPolicyH = policy;
    }

    SetScrollPolicyV(policy: string): void {
        if (this.scroll) this.scroll.scrollPolicyV = policy;
    }

    /** Number of rows, or of columns in a list that scrolls sideways. */
    GetDataLen(): number {
        return Math.ceil(this.datas.length / this.perRow);
    }

    /** Whether the last row is in sight. */
    get isAtEnd(): boolean {
        const list = this.list;
        return !list || list.scrollV >= list.contentHeight - this.height - END_SLACK;
    }

    storePosition(): { H: number; V: number } {
        const view = this.scroll?.viewport;
        this.posH = view?.scrollH ?? 0;
        this.posV = view?.scrollV ?? 0;
        return { H: this.posH, V: this.posV };
    }

    ResetScroll(): void {
        this.awaitedRow = 0;
        const view = this.scroll?.viewport;
        if (!view) return;
        view.scrollH = view.scrollV = 0;
        this.scroll!.stopAnimation();
    }

    /** Number of the row at the scroll position. */
    GetFocusIndex(): number {
        const view = this.scroll?.viewport;
        if (!view) return 0;
        const part = this.isSideways ? view.scrollH / view.contentWidth : view.scrollV / view.contentHeight;
        return Math.round(part * this.GetDataLen()) || 0;
    }

    /**
     * Scrolls to an item; one past the end is the last. -1 goes back to the stored position.
     * @param validate lays the list out first, and has the next binding scroll there again
     */
    scrollTo(index = -1, validate = true): void {
        const scroll = this.scroll,
            view = scroll?.viewport;
        if (validate) view?.validateNow();
        this.awaitedRow = this.datas.length && !this.hasSizedRows ? Math.max(0, index) : 0;
        if (!scroll || !view) return;
        this.lateScroll = validate ? index : 0;
        const [total, size] = this.extent(view),
            rows = this.GetDataLen();
        // An item that doesn't begin a row of tiles counts to the next one.
        const row = Math.ceil(Math.min(index, this.datas.length - 1) / this.perRow);
        const wanted = index < 0 ? (this.isSideways ? this.posH : this.posV) : rows ? (total * row) / rows : 0;
        this.moveTo(view, within(wanted, total, size));
        scroll.stopAnimation();
        this.prevScrollH = view.scrollH;
        this.prevScrollV = view.scrollV;
    }

    /** Moves by whole rows, backwards with a negative number. */
    Scroll(steps: number, validate = false): void {
        const view = this.scroll?.viewport;
        if (!view) return;
        this.storePosition();
        const [total, size] = this.extent(view),
            rows = this.GetDataLen();
        this.moveTo(view, within((this.isSideways ? this.posH : this.posV) + (rows ? (total / rows) * steps : 0), total, size));
        if (validate) this.validateNow();
    }

    private extent(view: Group): [total: number, size: number] {
        const total = this.isSideways ? view.contentWidth : view.contentHeight;
        return [
            total || (view.layout instanceof TileLayout ? 0 : (view.layout?.totalElementSize ?? 0)),
            this.isSideways ? this.width : this.height,
        ];
    }

    /** While their skin is on its way, rows have no size. */
    private get hasSizedRows(): boolean {
        return !!this.list?.children.some(row => row.height);
    }

    private moveTo(view: Group, position: number): void {
        view.scrollH = this.isSideways ? position : 0;
        view.scrollV = this.isSideways ? 0 : position;
    }
}

/** A scroll position that leaves no room empty. */
function within(position: number, content: number, view: number): number {
    return Math.max(0, Math.min(position, content - view));
}
