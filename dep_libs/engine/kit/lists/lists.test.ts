/*
 * Drives lists, layouts and scrollers without a screen: the engine reads a clock that the tests
 * move by hand, and touches are fed in as coordinates. `scrolled` builds a stage with a scroller
 * and a list, a test then scrolls, touches or changes data, and `frame` lets time pass and steps
 * the loop before the outcome is compared. The clock is shared by the tests and runs on from one
 * to the next, so they rely on differences in time, not on its value.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
    ArrayCollection,
    DataGroup,
    frameLoop,
    Group,
    HorizontalLayout,
    ItemRenderer,
    Label,
    List,
    Scroller,
    setClock,
    Stage,
    TileLayout,
    TouchDispatcher,
    VerticalLayout,
    type LayoutBase,
} from '#engine';

/**
 * Some tests add to this directly, without a frame: the finger then takes time while the loop does
 * not step.
 */
let now = 1;
setClock(() => now);
function frame(ms = 33): void {
    now += ms;
    frameLoop.step();
}

/**
 * Rows are 20 high and 50 wide unless their data has `h`, and the expected positions below follow
 * from that. `made` counts rows built, `drawn` how often one row got data. A row reused for data
 * without `h` keeps the height it had.
 */
class Row extends ItemRenderer {
    static made = 0;
    drawn = 0;
    constructor() {
        super();
        Row.made++;
        this.height = 20;
        this.width = 50;
    }
    override dataChanged(): void {
        this.drawn++;
        if (this._data?.h) this.height = this._data.h;
    }
}

/** A list in a scroller of 100 by 100 on a stage of its own. */
function scrolled(source: any[], layout: LayoutBase = new VerticalLayout()) {
    const stage = new Stage(),
        scroller = new Scroller(),
        list = new List(),
        data = new ArrayCollection(source);
    scroller.width = scroller.height = 100;
    list.itemRenderer = Row;
    list.layout = layout;
    list.dataProvider = data;
    scroller.viewport = list;
    stage.addChild(scroller);
    // Set back before the frame that builds the first rows, so that `made` includes them.
    Row.made = 0;
    frame();
    // Indices come in the order of the children, so comparing them checks that order too.
    const rows = () => (list.children as Row[]).map(r => r.itemIndex);
    return { stage, scroller, list, data, rows, touch: new TouchDispatcher(stage) };
}

/**
 * Each id equals its starting index, which shows later whether a row and its item still belong
 * together. Every call makes new objects.
 */
const numbers = (n: number) => Array.from({ length: n }, (_, id) => ({ id }));

test('a long list builds only the rows in sight and removes the others from its children', () => {
    const { list, rows } = scrolled(numbers(1000));
    assert.deepEqual([rows(), list.contentHeight], [[0, 1, 2, 3, 4], 20000]);
    // 9990 / 20 = 499.5, so row 499 is half in sight at the top and row 504 at the bottom: six
    // rows instead of five.
    list.scrollV = 9990;
    frame();
    assert.deepEqual(rows(), [499, 500, 501, 502, 503, 504]);
    assert.deepEqual(
        (list.children as Row[]).map(r => r.data.id),
        rows(),
    );
    assert.equal(list.getElementAt(500)!.y, 10000);
    // Steps of 7 are shorter than a row, so each row comes into sight and leaves at some step. Six
    // can be seen at once; a limit of seven proves that rows are used again.
    for (let v = 0; v < 5000; v += 7) {
        list.scrollV = v;
        frame();
    }
    assert.ok(Row.made <= 7, `${Row.made} rows were made`);
});

test('rows of any height: what is below a row that unfolds moves down, and the content grows', () => {
    const { list, rows } = scrolled([{ h: 30 }, { h: 50 }, { h: 40 }, { h: 20 }, { h: 20 }]);
    assert.deepEqual(rows(), [0, 1, 2]);
    // Rows 0 and 1 now take 60 + 50 = 110, which fills the view of 100, so row 2 drops out.
    list.getElementAt(0)!.height = 60;
    frame();
    assert.deepEqual([rows(), list.getElementAt(1)!.y], [[0, 1], 60]);
    list.scrollV = 1000;
    frame();
    frame();
    // 60 + 50 + 40 + 20 + 20 = 190, and the view takes 100 of it, so 1000 is held to 90. Row 1
    // ends at 110 and is still partly seen.
    assert.deepEqual([list.contentHeight, list.scrollV, rows()], [190, 90, [1, 2, 3, 4]]);

    const folding = new List(),
        below = new Label(),
        column = new Group();
    column.layout = new VerticalLayout();
    Object.assign(folding, {
        itemRenderer: Row,
        layout: new VerticalLayout(),
        dataProvider: new ArrayCollection(numbers(3)),
        scrollEnabled: true,
        height: 0,
    });
    column.addChild(folding);
    column.addChild(below);
    new Stage().addChild(column);
    frame();
    assert.deepEqual([folding.numChildren, below.y], [0, 0]);
    folding.height = 60;
    // Lays out at once, without the loop: three rows of 20 fill the 60, and the label moves below
    // them.
    column.validateNow();
    assert.deepEqual([folding.numChildren, below.y], [3, 60]);
});

test('new data reaches rows that are there: the same objects too, and a shorter array leaves no empty view', () => {
    // The setting is static and so shared by all groups; its old value is put back as the last
    // step.
    const reset = DataGroup.AUTO_RESET;
    DataGroup.AUTO_RESET = false;
    const first = numbers(100),
        { list, data, rows } = scrolled(first);
    list.scrollV = 1000;
    frame();
    const row = list.getElementAt(50) as Row,
        drawn = row.drawn;
    // The very same array and objects must still redraw the row once, while its place and the
    // scroll position stay.
    data.replaceAll(data.source);
    frame();
    assert.deepEqual([row.drawn, list.scrollV, list.getElementAt(50)], [drawn + 1, 1000, row]);
    // This one reaches the row at once, with no frame between.
    data.itemUpdated(first[50]!);
    assert.equal(row.drawn, drawn + 2);

    const second = numbers(7);
    data.replaceAll(second);
    frame();
    // Seven rows make 140, so the scroll position falls from 1000 to 40 and rows 2 to 6 fill the
    // view. The collection uses the given array itself and leaves the former one at its 100 items.
    assert.deepEqual([data.source === second, first.length, list.scrollV, rows()], [true, 100, 40, [2, 3, 4, 5, 6]]);
    list.dataProvider = new ArrayCollection(numbers(6));
    frame();
    assert.equal(list.scrollV, 20);
    data.removeAll();
    // Emptying the collection must not empty the array that the caller handed in.
    assert.equal(second.length, 7);
    DataGroup.AUTO_RESET = reset;
});

test('rows of any height stay under the finger when their data come again', () => {
    const rowsOf = (heights: number[]) => heights.map(h => ({ h })),
        heights = [30, 80, 60, 90, 40, 70, 50, 60],
        { list, data } = scrolled(rowsOf(heights)),
        inSight = () => (list.children as Row[]).map(row => [row.itemIndex, row.y, row.height]);
    // Goes down in small steps so that the rows above the final view have been laid out with their
    // real heights: 30 + 80 + 60 puts row 3 at 170.
    for (let v = 0; v <= 180; v += 20) {
        list.scrollV = v;
        frame();
    }
    const before = inSight();
    assert.deepEqual(before[0], [3, 170, 90]);
    // New objects with equal heights: neither the scroll position nor a row may move.
    data.replaceAll(rowsOf(heights));
    frame();
    assert.deepEqual([list.scrollV, inSight()], [180, before]);
    // Another thing begins at its start, and has heights of its own.
    data.replaceAll(rowsOf([20, 20, 20, 20, 20, 20, 20]));
    list.scrollV = 0;
    frame();
    // Seven rows of 20 make 140 and five fill the view; the 80 that row 1 had before must not
    // count any more.
    assert.deepEqual([inSight().length, list.contentHeight], [5, 140]);
});

test('rows and selection follow their items when others come and go', () => {
    const { list, data, touch, scroller } = scrolled(numbers(4)),
        log: number[] = [];
    list.addEventListener('change', e => log.push(e.data.itemIndex));
    // Both are set before a frame, so only the 2 is ever committed; 99 would be dropped as past
    // the end.
    list.selectedIndex = 99;
    list.selectedIndex = 2;
    frame();
    const row = list.getElementAt(2) as Row;
    assert.deepEqual([row.selected, log], [true, []]);
    // The item with id 2 goes from index 2 to 3, back to 2 when id 0 is removed, and to 3 again.
    // Its row goes along and is not drawn anew.
    data.addItemAt({ id: 9 }, 0);
    data.removeItemAt(1);
    data.addItemAt({ id: 10 }, 0);
    frame();
    assert.deepEqual([list.selectedIndex, list.selectedItem, list.getElementAt(3), row.itemIndex, row.drawn], [3, { id: 2 }, row, 3, 1]);
    // A height of 25 lies in row 1, which spans 20 to 40. This tap is the first thing to be logged
    // as a change.
    touch.begin(5, 25, 0);
    touch.end(5, 25, 0);
    frame();
    assert.deepEqual([log, list.selectedIndex, row.selected], [[1], 1, false]);
    list.allowMultipleSelection = true;
    // The taps hit rows 0, 2 and 1. The selection goes from [1] to [0, 1], then [2, 0, 1], and the
    // last tap takes 1 out again.
    for (const y of [5, 45, 25]) {
        touch.begin(5, y, 0);
        touch.end(5, y, 0);
    }
    assert.deepEqual(list.selectedIndices, [2, 0]);
    scroller.stage!.removeChild(scroller);
    // Off the stage the list no longer listens to its collection. The item added meanwhile must be
    // found when it comes back, which makes 5 + 1 = 6.
    assert.equal(data.hasEventListener('collectionChange'), false);
    data.addItem({ id: 11 });
    new Stage().addChild(scroller);
    frame();
    assert.equal(list.numElements, 6);
});

test('tiles fill rows, or columns where rows are asked for, and share spare width', () => {
    const across = new TileLayout(),
        down = new TileLayout();
    Object.assign(across, { requestedColumnCount: 2, verticalGap: 10, columnAlign: 'justifyUsingWidth', horizontalAlign: 'justify' });
    Object.assign(down, { requestedRowCount: 2, horizontalGap: 10 });
    const a = scrolled(numbers(101), across),
        b = scrolled(numbers(101), down),
        at = (l: List, i: number) => {
            const r = l.getElementAt(i)!;
            return [r.x, r.y, r.width];
        };
    a.list.width = 120;
    a.scroller.width = 120;
    frame();
    // 120 shared by two columns gives 60 each, and a line takes 20 + 10. 101 items need 51 lines,
    // the last without a gap below. Lines at 0, 30, 60 and 90 are in sight, with two tiles each.
    assert.deepEqual([at(a.list, 3), a.list.contentHeight, a.rows().length], [[60, 30, 60], 51 * 30 - 10, 8]);
    // Here two items stand in each column, so item 3 is the second of column 1, at 50 + 10. Only
    // the columns at 0 and 60 are in sight.
    assert.deepEqual([at(b.list, 3), b.list.contentWidth, b.rows().length], [[60, 20, 50], 51 * 60 - 10, 4]);
    a.list.scrollV = 9999;
    frame();
    assert.deepEqual(a.rows().slice(-1), [100]);
});

test('a dragged scroller takes the finger over: cancel instead of a tap; it bounces, rests inside and tells both ends', () => {
    const { list, scroller, touch, rows } = scrolled(numbers(100)),
        log: string[] = [];
    for (const type of ['changeStart', 'changeEnd']) scroller.addEventListener(type, () => log.push(type));
    const row = list.getElementAt(1)!;
    for (const type of ['touchCancel', 'touchTap', 'touchEnd']) row.addEventListener(type, () => log.push(type));
    // Ten units are no drag yet, sixteen are. What was travelled until then does not scroll, so
    // going on from 20 to -20 gives 40.
    touch.begin(20, 36, 0);
    touch.move(20, 26, 0);
    assert.equal(log.length, 0);
    touch.move(20, 20, 0);
    assert.deepEqual([log, list.scrollV], [['touchCancel', 'changeStart'], 0]);
    now += 30;
    touch.move(20, -20, 0);
    assert.equal(list.scrollV, 40);
    now += 30;
    touch.end(20, -20, 0);
    assert.equal(scroller.isMoving, true);
    for (let i = 0; i < 60; i++) frame();
    assert.ok(list.scrollV > 100 && rows().length >= 5);
    assert.deepEqual(log, ['touchCancel', 'changeStart', 'changeEnd']);

    list.scrollV = 0;
    touch.begin(20, 30, 0);
    touch.move(20, 46, 0);
    touch.move(20, 76, 0);
    frame(200);
    // Past the start the content gives way by a third: 30 units of finger show as 10.
    assert.equal(list.scrollV, -10);
    touch.end(20, 76, 0);
    for (let i = 0; i < 20; i++) frame();
    assert.deepEqual([list.scrollV, log.filter(l => l === 'touchTap').length, log.slice(-1)], [0, 0, ['changeEnd']]);
    list.getElementAt(1)!.addEventListener('touchTap', () => log.push('tapped'));
    // A finger that slips by 5 pixels of a phone still taps.
    touch.begin(20, 32, 0);
    touch.move(20, 42, 0);
    touch.end(20, 42, 0);
    assert.equal(log.pop(), 'tapped');
    // After scrolling, the player aims anew.
    touch.watch = { onDown() {}, onLifted() {}, canMean: () => !!log.push('asked'), onDragged: () => log.push('dragged') };
    touch.begin(20, 98, 0);
    touch.move(20, 88, 0);
    touch.move(20, 68, 0);
    touch.end(20, 68, 0);
    // `push` returns the new length, so `canMean` would answer true and leave "asked" behind; its
    // absence shows that it was not called.
    assert.deepEqual([log.pop(), log.includes('asked')], ['dragged', false]);
    for (let i = 0; i < 10; i++) frame();
    list.scrollV = 0;

    // The host takes the finger away: the content comes to rest, and the next touch begins afresh.
    touch.begin(20, 50, 0);
    touch.move(20, 70, 0);
    touch.move(20, 99, 0);
    touch.lost(0);
    for (let i = 0; i < 20; i++) frame();
    assert.equal(list.scrollV, 0);
    touch.begin(20, 36, 0);
    touch.move(20, 20, 0);
    touch.move(20, 10, 0);
    // Scrolling starts from this touch alone: 26 units down from 36 less the first 16.
    assert.equal(list.scrollV, 10);
});

test('a throw is as fast as the finger was, also when a busy page hears of it late', () => {
    const throwBy = (...moves: [y: number, time: number][]) => {
        const { list, touch } = scrolled(numbers(1000)),
            began = now;
        // The clock runs 500 ms ahead of the times given with the touches, so a speed taken from
        // the clock would come out wrong.
        now += 500;
        touch.begin(20, 90, 0, began);
        for (const [y, time] of moves) touch.move(20, y, 0, began + time);
        const [y, time] = moves.at(-1)!;
        touch.end(20, y, 0, began + time + 5);
        // Read after the finger has left, so that the result holds the throw and not the drag
        // before it.
        const from = list.scrollV;
        for (let i = 0; i < 60; i++) frame();
        return Math.round(list.scrollV - from);
    };
    const slow = throwBy([70, 40], [50, 80], [30, 120]);
    // 20 units in 40 ms is half a unit per millisecond.
    assert.ok(slow > 100 && slow < 200, String(slow));
    // The finger rested before it flicked, or before it left.
    assert.ok(throwBy([80, 40], [79, 2000], [59, 2040], [39, 2080]) > 100);
    // The quick start is followed by one unit in 1920 ms, so no speed is left to throw with.
    assert.equal(throwBy([70, 40], [30, 80], [29, 2000]), 0);
    // Nothing is faster than a hand.
    assert.ok(throwBy([-2000, 1]) < 3000);
});

/** Writes down what the rows of a list hear. */
function hearing(list: List): string[] {
    const log: string[] = [];
    for (const type of ['touchBegin', 'touchEnd', 'touchTap']) list.addEventListener(type, () => log.push(type));
    return log;
}

const TAPPED = ['touchBegin', 'touchEnd', 'touchTap'];

test('a finger that stops what the player has thrown touches nothing, and may scroll on', () => {
    const { list, scroller, touch } = scrolled(numbers(1000)),
        log = hearing(list),
        flick = (frames: number) => {
            touch.begin(20, 90, 0);
            now += 40;
            touch.move(20, 20, 0);
            touch.end(20, 20, 0);
            while (frames--) frame();
            log.length = 0;
        },
        tap = () => {
            touch.begin(20, 50, 0);
            touch.end(20, 50, 0);
            return log.splice(0);
        };
    flick(5);
    // The entries are worked out from left to right: the first tap only stops the list, `isMoving`
    // is read after it, and the second tap is a normal one.
    assert.deepEqual([tap(), scroller.isMoving, tap()], [[], false, TAPPED]);
    flick(5);
    const from = list.scrollV;
    touch.begin(20, 90, 0);
    touch.move(20, 70, 0);
    touch.move(20, 50, 0);
    // 40 units of travel less the 16 that start a drag.
    assert.equal(list.scrollV, from + 24);
    touch.lost(0);
    // What rests, or moves without the player, is what he sees.
    flick(60);
    assert.deepEqual(tap(), TAPPED);
    scroller.throwV(5000);
    frame();
    assert.deepEqual(tap(), TAPPED);
});

test('of several fingers the one scrolls that moves, and none of them taps', () => {
    const { stage, list, scroller, touch } = scrolled(numbers(1000)),
        beside = new Label(),
        log = hearing(list);
    Object.assign(beside, { x: 100, width: 50, height: 100, touchEnabled: true });
    stage.addChild(beside);
    for (const type of ['touchEnd', 'touchTap']) beside.addEventListener(type, () => log.push(`${type} beside`));
    // The hand that holds the phone rests on the edge.
    touch.begin(2, 90, 0);
    touch.begin(50, 90, 1);
    // Forgets the two "touchBegin" events; from here to the last tap nothing may be heard.
    log.length = 0;
    touch.move(50, 70, 1);
    touch.move(50, 30, 1);
    assert.equal(list.scrollV, 44);
    // The first finger moves while the other one leads. When that one lifts, the travel counts
    // from 60, so going to 40 scrolls by 20 - 16 = 4.
    touch.move(2, 60, 0);
    touch.end(120, 30, 1);
    scroller.stopAnimation();
    // The other one goes on, without a jump.
    const from = list.scrollV;
    touch.move(2, 40, 0);
    assert.equal(list.scrollV, from + 4);
    touch.begin(50, 50, 1);
    touch.end(50, 50, 1);
    // The finger rests before it lifts, so nothing is thrown.
    now += 200;
    touch.end(2, 40, 0);
    assert.deepEqual([log, scroller.isMoving], [[], false]);
    touch.begin(50, 50, 0);
    touch.end(50, 50, 0);
    assert.deepEqual(log, TAPPED);
});

test('who is led to a place while the list still glides arrives there', () => {
    const { list, scroller, touch } = scrolled(numbers(1000));
    touch.begin(20, 90, 0);
    now += 40;
    touch.move(20, 20, 0);
    touch.end(20, 20, 0);
    frame();
    scroller.throwV(5000);
    for (let i = 0; i < 60; i++) frame();
    assert.equal(list.scrollV, 5000);
});

test('the wheel moves what a drag would, also sideways, and no further than its end', () => {
    const tall = scrolled(numbers(100)),
        wide = scrolled(numbers(100), new HorizontalLayout());
    for (let turn = 0; turn < 3; turn++) tall.touch.wheel(20, 30, 0, 100);
    // The same turn moves a list that can only go sideways.
    wide.touch.wheel(20, 30, 0, 100);
    for (let i = 0; i < 10; i++) frame();
    assert.deepEqual([tall.list.scrollV, wide.list.scrollH], [300, 100]);
    tall.touch.wheel(20, 30, 0, -1000);
    for (let i = 0; i < 10; i++) frame();
    assert.equal(tall.list.scrollV, 0);
});

test('a tab that an edge cuts off comes into view when it is tapped', () => {
    const { list, touch } = scrolled(numbers(4), new HorizontalLayout()),
        tap = (x: number, from: number) => {
            list.scrollH = from;
            frame();
            touch.begin(x, 5, 0);
            touch.end(x, 5, 0);
            for (let i = 0; i < 10; i++) frame();
            return list.scrollH;
        };
    // Tabs are 50 wide in a view of 100. From 10, a tap at 98 hits tab 2, which ends at 150, so
    // the list goes to 50; at 2 it hits tab 0 and goes to 0. At 50 tab 1 is wholly in view and
    // nothing moves.
    assert.deepEqual([tap(98, 10), tap(2, 10), tap(50, 10), tap(98, 95)], [50, 0, 10, 100]);
});

test('a list that loses rows while it is dragged or thrown comes back to those that are left', () => {
    // Two rows fit the view and must end at 0; thirty make 600 and must end at 500. Both ends lie
    // far above the 1500 where the finger starts.
    for (const left of [2, 30])
        for (const losesAt of ['drag', 'throw']) {
            const { list, data, touch } = scrolled(numbers(100));
            list.scrollV = 1500;
            frame();
            touch.begin(20, 90, 0);
            touch.move(20, 80, 0);
            now += 30;
            touch.move(20, 40, 0);
            if (losesAt === 'drag') data.replaceAll(numbers(left));
            frame();
            touch.end(20, 40, 0);
            if (losesAt === 'throw') data.replaceAll(numbers(left));
            for (let i = 0; i < 60; i++) frame();
            assert.equal(list.scrollV, Math.max(0, list.contentHeight - list.height), `${left} rows after a ${losesAt}`);
        }
});

test('a row that fails, or changes the data while it is placed, leaves the list in order', t => {
    const told: unknown[] = [];
    // Collects the reported errors instead of printing them; the test runner takes the mock off
    // when the test ends.
    t.mock.method(console, 'error', (e: Error) => {
        told.push(e.message);
    });
    const { list, data, rows } = scrolled([]);
    class Moody extends Row {
        override dataChanged(): void {
            super.dataChanged();
            if (this._data.fails) throw new Error('of the test');
            if (this._data.adds) data.replaceAll(numbers(3));
        }
    }
    list.itemRenderer = Moody;
    data.replaceAll([{ id: 0 }, { id: 1, fails: true }, { id: 2 }]);
    frame();
    assert.deepEqual([rows(), told], [[0, 1, 2], ['of the test']]);
    // Row 1 replaces the four items while they are being placed. The new ones have no `adds`, so
    // it happens once, and three rows of 20 make 60.
    data.replaceAll([{ id: 0 }, { id: 1, adds: true }, { id: 2 }, { id: 3 }]);
    frame();
    assert.deepEqual([rows(), list.contentHeight], [[0, 1, 2], 60]);
});

test('of nested scrollers the one moves whose way the finger goes, and none while its content fits', () => {
    const stage = new Stage(),
        outer = new Scroller(),
        pages = new Group(),
        inner = scrolled(numbers(100)),
        touch = new TouchDispatcher(stage);
    outer.width = outer.height = 100;
    pages.layout = new HorizontalLayout();
    const next = new Label();
    next.width = 100;
    pages.addChild(inner.scroller);
    pages.addChild(next);
    outer.viewport = pages;
    stage.addChild(outer);
    frame();
    const drag = (dx: number, dy: number) => {
        touch.begin(50, 50, 0);
        for (const part of [0.5, 1, 1.5]) touch.move(50 + dx * part, 50 + dy * part, 0);
        // A rest before lifting keeps a throw out of the result: the finger travels 36, and less
        // 16 that makes 20.
        now += 500;
        touch.end(50 + dx * 1.5, 50 + dy * 1.5, 0);
        return [pages.scrollH, inner.list.scrollV];
    };
    assert.deepEqual(drag(-24, 5), [20, 0]);
    assert.deepEqual(drag(5, -24), [20, 20]);
    // Also with the finger that stops the other one.
    touch.begin(50, 90, 0);
    now += 40;
    touch.move(50, 50, 0);
    touch.end(50, 50, 0);
    frame();
    assert.deepEqual([inner.scroller.isMoving, drag(-24, 5)[0]], [true, 40]);
    inner.data.replaceAll(numbers(3));
    frame();
    // Three rows need only 60 of 100, so the inner list has nowhere to go, and the outer one does
    // not take a finger that moves down or up.
    assert.deepEqual(drag(5, -24), [40, 0]);
});
