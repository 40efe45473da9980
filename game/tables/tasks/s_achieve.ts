import { Ins } from '#core';
import {
    _SD,
    AchieveMgr,
    activeCategories,
    DAILY_CATEGORY,
    GOAL,
    KeyTable,
    MainCommon,
    RowOf,
    s_achieve_limit,
    s_achieve_op,
    s_gift,
    VQConstVal,
    type Dic,
    type Row,
    type s_gift_item,
} from '#game';

/** Achievement types of guided purchases: this type + item type. */
const GUIDED_PURCHASES = 130000000;

/** One goal of an achievement type. */
export class s_achieve_item extends RowOf({
    id: 0,
    AchieveType: 0,
    GoalVal: 0,
    /** Category: the list that the goal belongs to. */
    TypeID: 0,
    GiftID: 0,
    DescInfoID: 0,
    /** Points for active equipment that one step of progress gives. */
    activeExp: _SD(6, 0),
}) {
    /** The award has been claimed. */
    IsDone(): boolean {
        return AchieveMgr.Ins.IsDone(this.AchieveType, this.GoalVal);
    }

    CanGet(): boolean {
        return AchieveMgr.Ins.CanGet(this.AchieveType, this.GoalVal);
    }

    UnSatisfied(): boolean {
        return AchieveMgr.Ins.UnSatisfied(this.AchieveType, this.GoalVal);
    }

    CanBack(): boolean {
        return AchieveMgr.Ins.CanBack(this.AchieveType);
    }

    NewFormatPrg(): number {
        return AchieveMgr.Ins.GetTotalVal(this.AchieveType);
    }

    /** Progress over goal, as "3/10". */
    FormatPrg(doneText = false): string {
        const total = this.NewFormatPrg(),
            goal = this.GoalVal;
        if (this.ShowPrgBrief) return total < goal ? '0/1' : doneText ? VQConstVal.HAS_DNOE : '1/1';
        return `${Math.min(total, goal)}/${goal}`;
    }

    IfLevOk(): boolean {
        return MainCommon.CheckOpen(s_achieve_limit.Ins.AchOpenLev(this.AchieveType));
    }

    get ShowPrgBrief(): number | false {
        return s_achieve_op.Ins.IsBrief(this.AchieveType);
    }

    get GoId(): number {
        return s_achieve_op.Ins.Query(this.AchieveType);
    }

    get GiftArr(): s_gift_item[] {
        return s_gift.Ins.QueryImm(this.GiftID);
    }

    get rdata(): Row {
        return this.data;
    }
}

const { id: ID, AchieveType: TYPE, GoalVal: VALUE, TypeID: CATEGORY } = s_achieve_item.prototype.places;

/**
 * All goals of all achievement types. A category is a list in some window; the rows of a type are its goals in rising order.
 * Where a row is asked for by its state, the achievement manager knows the player's progress.
 */
export class s_achieve extends KeyTable(s_achieve_item) {
    static get Ins(): s_achieve {
        return Ins(s_achieve);
    }

    private readonly categories = this.rowsBy('TypeID');
    private readonly types = this.rowsBy('AchieveType');
    private readonly type2Cate: Dic<number> = {};
    private readonly cate2Type: Dic<number> = {};
    private readonly activeLists: Dic<Row[]> = {};
    /** The two rows that are being compared. */
    private readonly left = new s_achieve_item();
    private readonly right = new s_achieve_item();

    override parseItem(row: Row): void {
        super.parseItem(row);
        this.type2Cate[row[TYPE]] = row[CATEGORY];
        this.cate2Type[row[CATEGORY]] = row[TYPE];
    }

    // Rows and their views

    /** The view of a row, which may be kept. */
    CacheNew(row: Row | undefined): s_achieve_item | undefined {
        return this.view(row);
    }

    Ach2Cate(type: number): number | undefined {
        return this.type2Cate[type];
    }

    Cate2Ach(category: number): number | undefined {
        return this.cate2Type[category];
    }

    /** Rows of a category in the table's order; sorted, what can be claimed comes first. */
    QueryTypeAchs(category: number, sorted = false): Row[] {
        const rows = this.categories[category] ?? [];
        return sorted ? [...rows].sort(this.sortByState) : rows;
    }

    QueryTypeAchss(category: number, type: number): Row[] {
        return this.QueryTypeAchs(category).filter(row => row[TYPE] === type);
    }

    QueryUnSort(category: number, _flag = false): Row[] {
        return this.QueryTypeAchs(category);
    }

    QueryByAchieveType(type: number, sorted = false): Row[] {
        const rows = this.types[type] ?? [];
        return sorted ? [...rows].sort(this.sortByState) : rows;
    }

    /** Views of a category's rows, of one type or of all. */
    QuerySubList(category: number, type = 0): s_achieve_item[] {
        return this.chain(category, type).map(row => this.CacheNew(row)!);
    }

    QuerySomeAch(category: number, type: number, goal: number): s_achieve_item | undefined {
        return this.CacheNew(this.categories[category]?.find(row => row[TYPE] === type && row[VALUE] === goal));
    }

    QueryForTask(type: number, goal: number): s_achieve_item | undefined {
        return this.CacheNew(this.types[type]?.find(row => row[VALUE] === goal));
    }

    QueryPreAch(view: s_achieve_item): s_achieve_item | undefined {
        const rows = this.types[view.AchieveType] ?? [];
        return this.CacheNew(rows[rows.indexOf(view.data) - 1]);
    }

    // The goal that the player is at: the first one not yet claimed, or the last

    QueryItemByAchieveType(type: number): s_achieve_item | undefined {
        return this.CacheNew(this.shown(this.types[type]));
    }

    QueryTutorAch(category: number, type: number): s_achieve_item | undefined {
        return this.CacheNew(this.shown(this.chain(category, type)));
    }

    QueryForValue(type: number): number {
        return this.shown(this.types[type])?.[VALUE] ?? 0;
    }

    /** The current goal of a category. When all are claimed there is none, unless the last one is asked for. */
    GetOneShowItem(category: number, orLast = false): s_achieve_item | undefined {
        const row = this.shown(this.categories[category]);
        return row && (orLast || !this.isDone(row)) ? this.CacheNew(row) : undefined;
    }

    GetFirstPrg(category: number): string {
        return this.CacheNew(this.shown(this.categories[category]))?.FormatPrg() ?? '';
    }

    // The first row in some state: its id, 0 for none. Claims are made in this order.

    FirstCanGetEx(category: number, type = 0, _flag = false): number {
        return this.first(category, type, this.canGet);
    }

    FirstUnsatisfied(category: number, type = 0, _flag = false): number {
        return this.first(category, type, row => AchieveMgr.Ins.UnSatisfied(row[TYPE], row[VALUE]));
    }

    FirstNotDone(category: number, type = 0, _flag = false): number {
        return this.first(category, type, row => !this.isDone(row));
    }

    GetFirstId(category: number): number {
        return this.FirstCanGetEx(category);
    }

    /** Place of the first claimable row in its category, past the end for none. */
    GetFirstCanGet(category: number): number {
        const rows = this.QueryTypeAchs(category),
            at = rows.findIndex(this.canGet);
        return at < 0 ? rows.length : at;
    }

    // States of whole lists

    CanGet(category: number): boolean {
        return this.QueryTypeAchs(category).some(this.canGet);
    }

    IsDone(category: number): boolean {
        return this.isAllGetBySub(category);
    }

    isAllGet(category: number): boolean {
        return this.isAllGetBySub(category);
    }

    isAllGetBySub(category: number, type = 0): boolean {
        const rows = this.chain(category, type);
        return rows.length > 0 && rows.every(this.isDone);
    }

    isFinishLast(category: number, type = 0): boolean {
        const last = this.chain(category, type).at(-1);
        return !!last && this.isDone(last);
    }

    /** True when a claim is refused because an earlier goal of the same type is still to be claimed. */
    JumpGet(row: Row): boolean {
        return this.QueryTypeAchss(row[CATEGORY], row[TYPE]).some(it => it[VALUE] < row[VALUE] && !this.isDone(it));
    }

    IsJumpGet(view: s_achieve_item): boolean {
        return this.JumpGet(view.data);
    }

    GetMaxPrg(category: number, type: number): number {
        return this.chain(category, type).reduce((max, row) => Math.max(max, row[VALUE]), 0);
    }

    /** Goal of a category's last row. */
    GetLastAch(category: number): number {
        return this.QueryTypeAchs(category).at(-1)?.[VALUE] ?? 0;
    }

    // Active equipment

    /** Points that one step of the row's progress gives to a kind of active equipment. */
    GetAchActiveExp(id: number, equipType: number): number {
        const row = this.Query(id);
        return row && activeCategories(equipType).includes(row.TypeID) ? row.activeExp : 0;
    }

    /** Rows whose progress was missed and can be had back. */
    GetActiveBackArr(equipType: number): Row[] {
        return activeCategories(equipType)
            .flatMap(category => this.QueryForActive(category))
            .filter(row => AchieveMgr.Ins.CanBack(row[TYPE]));
    }

    /** Most completions of the special achievement that are counted. */
    GetMaxSAchTime(): number {
        return this.QueryByAchieveType(GOAL.materialCopies).reduce((max, row) => Math.max(max, row[VALUE]), 0);
    }

    // Types that stand for something else

    /** The rank achievement of a card main type, or back. */
    trans2Ach(id: number, toAchieve: boolean): number {
        return toAchieve ? GOAL.lineRanks + id : id - GOAL.lineRanks;
    }

    isDoneGuidePurchase(itemType: number): boolean {
        return AchieveMgr.Ins.GetCurVal(GUIDED_PURCHASES + itemType) > 0;
    }

    // Lists with one row for each type

    /** The highest goal of each type in a category. The list stays the same; its order follows the player's progress. */
    QueryForActive(category: number): Row[] {
        return this.activeList(
            category,
            this.activeLists[category] ?? this.pickTypes(category, rows => rows.reduce((a, b) => (b[VALUE] > a[VALUE] ? b : a))),
        );
    }

    /** The current goal of each type in a category. */
    getAchArr(category: number): Row[] {
        return this.activeList(
            category,
            this.pickTypes(category, rows => this.shown(rows)!),
        );
    }

    private pickTypes(category: number, pick: (rows: Row[]) => Row): Row[] {
        const byType: Record<number, Row[]> = {};
        for (const row of this.QueryTypeAchs(category)) if (row[TYPE]) (byType[row[TYPE]] ??= []).push(row);
        return Object.values(byType).map(pick);
    }

    private activeList(category: number, rows: Row[]): Row[] {
        if (!rows.length) return rows;
        return (this.activeLists[category] = rows.sort(category === DAILY_CATEGORY.tasks ? (a, b) => a[ID] - b[ID] : this.sortByState));
    }

    /** Order of rows by the player's progress: what can be claimed, what is open, then what is claimed. */
    readonly sortAAByState = (rowA: Row | null | undefined, rowB: Row | null | undefined): number => {
        if (!rowA || !rowB) return 0;
        const a = this.left.Refactor(rowA),
            b = this.right.Refactor(rowB);
        const rank = (it: s_achieve_item) => (!it.AchieveType ? 1 : it.IsDone() ? 2 : 0);
        const lev = (it: s_achieve_item) => s_achieve_limit.Ins.AchOpenLev(it.AchieveType);
        return +b.CanGet() - +a.CanGet() || rank(a) - rank(b) || lev(a) - lev(b) || a.id - b.id;
    };

    readonly sortByState = this.sortAAByState;
    readonly sortExt = this.sortAAByState;

    private readonly isDone = (row: Row): boolean => AchieveMgr.Ins.IsDone(row[TYPE], row[VALUE]);
    private readonly canGet = (row: Row): boolean => AchieveMgr.Ins.CanGet(row[TYPE], row[VALUE]);

    private chain(category: number, type: number): Row[] {
        return type ? this.QueryTypeAchss(category, type) : this.QueryTypeAchs(category);
    }

    private first(category: number, type: number, test: (row: Row) => boolean): number {
        return this.categories[category]?.find(row => (!type || row[TYPE] === type) && test(row))?.[ID] ?? 0;
    }

    private shown(rows: Row[] | undefined): Row | undefined {
        return rows?.find(row => !this.isDone(row)) ?? rows?.at(-1);
    }
}
