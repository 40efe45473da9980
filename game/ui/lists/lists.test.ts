import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
    ArrayCollection,
    compileSkin,
    Component,
    Group,
    HorizontalLayout,
    kitHooks,
    List,
    registerSkin,
    Scroller,
    TileLayout,
    TouchEvent,
    VerticalLayout,
    type LayoutBase,
} from '#engine';
import { BaseItemRenderer, BaseList, ui } from '#game';
import { run, stage, tap } from '../../../tools/dev/testStage';

let log: string[] = [];
const told = () => log.splice(0).join(' ');

const rowSkin = compileSkin(
    '<Skin xmlns="urn:engine:ui" width="100" height="50"><Group id="wrapper" left="0" right="0" height="50"/></Skin>',
)!;
registerSkin('list_row', rowSkin);

class Row extends BaseItemRenderer<{ wrapper: Group }, { n: number }> {
    static skin = 'list_row';
    override OnDataChg() {
        log.push(`d${this.data.n}${this.parts.wrapper.width ? '' : '?'}`);
    }
    override OnCreateTbl() {
        log.push(`c${this.data.n}`);
    }
    override OnSelectedChange(on: boolean) {
        log.push(`s${this.data.n}${on}`);
    }
}

const items = (n: number) => Array.from({ length: n }, (_, i) => ({ n: i }));

function show(data: { n: number }[], layout?: LayoutBase, width = 100, height = 200): BaseList<{ n: number }> {
    const list = new BaseList<{ n: number }>();
    Object.assign(list, { width, height });
    if (layout instanceof VerticalLayout) layout.gap = 0;
    ui.InitList(list, data, Row, layout ?? Object.assign(new VerticalLayout(), { gap: 0 }));
    stage.addChild(list);
    run(40);
    return list;
}

test('a row shows its data once, then listens; a thousand rows cost as many as are in sight', () => {
    const list = show(items(1000));
    assert.ok(list.list!.numChildren <= 6);
    assert.match(told(), /^(d\d+ )+(c\d+ ?)+$/);
    list.setSelectIndex(1);
    run(40);
    assert.equal(told(), 's1true');
    list.listData[1].n = 77;
    ui.ListItemUpd(list, 1);
    assert.equal(told(), 'd77');
    const own = items(3);
    ui.SetListData(list, own);
    list.pushListItem({ n: 3 });
    assert.equal(own.length, 4);
    stage.removeChild(list);
    told();
});

test('a row whose skin comes after it was selected shows that it is', () => {
    class LateRow extends Row {
        static override skin = 'late_row';
    }
    const list = new BaseList<{ n: number }>(),
        { skins } = kitHooks,
        waiting: ((skin: typeof rowSkin) => void)[] = [];
    Object.assign(list, { width: 100, height: 200, defWidth: 100, defHeight: 50 });
    kitHooks.skins = { getTheme: (_file, done) => void waiting.push(done) };
    ui.InitList(list, items(9), LateRow);
    stage.addChild(list);
    run(40);
    list.setSelectIndex(1);
    run(40);
    log = [];
    for (const done of waiting) done(rowSkin);
    run(40);
    assert.match(told(), /d1 s1true/);
    kitHooks.skins = skins;
    stage.removeChild(list);
});

test('lists scroll to items, by rows, and keep their place when their data changes', () => {
    const tiles = (set: Partial<TileLayout>) => Object.assign(new TileLayout(), set),
        row = Object.assign(new HorizontalLayout(), { gap: 0 });
    const four = show(items(40), tiles({ requestedColumnCount: 4 }), 400),
        wide = show(items(20), row, 300, 50),
        short = show(items(2));
    const places: [BaseList, number, [h: number, v: number]][] = [
        [four, 4, [0, 50]],
        [four, 1, [0, 50]],
        [four, 0, [0, 0]],
        [four, 999, [0, 300]],
        [wide, 3, [300, 0]],
        [wide, 999, [1700, 0]],
        [short, 1, [0, 0]],
    ];
    for (const [list, index, at] of places) {
        ui.ScrollListTo(list, index);
        assert.deepEqual([list.list!.scrollH, list.list!.scrollV], at, `to ${index}`);
    }
    ui.ScrollListTo(wide, 5);
    ui.ScrollList(wide, -2);
    assert.deepEqual([wide.list!.scrollH, ui.GetFocusIndex(wide)], [300, 3]);
    wide.storePosition();
    ui.SetListData(wide, items(30));
    run(40);
    assert.equal(wide.list!.scrollH, 300);
    ui.SetListData(wide, items(30), 'others');
    assert.equal(wide.list!.scrollH, 0);
    wide.scrollTo(-1);
    assert.equal(wide.list!.scrollH, 300);
    ui.SetListData(wide, items(2));
    run(40);
    assert.equal(wide.list!.scrollH, 0);
    for (const list of [four, wide, short]) stage.removeChild(list);
});

test('a list keeps its place while it shows the same thing, and begins anew with another and with each opening', () => {
    const list = show(items(40)),
        at = () => (run(40), list.list!.scrollV);
    ui.SetListData(list, items(40), 'fire', 3);
    assert.equal(at(), 150);
    ui.ScrollListTo(list, 7);
    ui.SetListData(list, items(39), 'fire', 3);
    ui.InitList(list, items(38), Row);
    assert.equal(at(), 350);
    ui.SetListData(list, items(40), 'water');
    assert.equal(at(), 0);
    ui.ScrollListTo(list, 7);
    stage.removeChild(list);
    stage.addChild(list);
    assert.equal(at(), 0);
    ui.SetListData(list, items(40), 'water', 3);
    assert.equal(at(), 150);
    stage.removeChild(list);
});

test('a log follows new lines only while its reader is at the end', () => {
    const list = show([]),
        at = () => (run(40), list.list!.scrollV);
    ui.SetLogData(list, items(10));
    assert.equal(at(), 300);
    ui.SetLogData(list, items(12));
    assert.equal(at(), 400);
    ui.ScrollListTo(list, 2);
    ui.SetLogData(list, items(14));
    assert.equal(at(), 100);
    ui.SetLogData(list, items(14), 'another');
    assert.equal(at(), 500);
    stage.removeChild(list);
});

test('a log whose rows get their skin late begins at its end, too', () => {
    class LateRow extends Row {
        static override skin = 'late_log_row';
    }
    const list = new BaseList<{ n: number }>(),
        { skins } = kitHooks,
        waiting: ((skin: typeof rowSkin) => void)[] = [];
    Object.assign(list, { width: 100, height: 200 });
    kitHooks.skins = { getTheme: (_file, done) => void waiting.push(done) };
    ui.InitList(list, [], LateRow, Object.assign(new VerticalLayout(), { gap: 4 }));
    stage.addChild(list);
    ui.SetLogData(list, items(10));
    run(40);
    for (const done of waiting) done(rowSkin);
    run(40);
    assert.equal(list.list!.scrollV, 336);
    kitHooks.skins = skins;
    stage.removeChild(list);
});

test('a folded list takes no room; the row in the middle of the view is the largest', () => {
    const list = new List();
    list.layout = Object.assign(new VerticalLayout(), { gap: 4 });
    list.itemRenderer = Row;
    list.dataProvider = new ArrayCollection(items(3));
    stage.addChild(list);
    run(40);
    ui.ScrollerToggle(list, false);
    assert.equal(list.height, 0);
    ui.ScrollerToggle(list, true);
    assert.equal(list.height, 158);
    stage.removeChild(list);

    const zoomed = show(items(9), Object.assign(new HorizontalLayout(), { gap: 0 }), 300, 50);
    ui.setScrollZoom(zoomed, 'wrapper', true, false, 1, 0.5, true);
    const scale = (i: number) => ui.getCtrl(zoomed.list!.getElementAt(i), 'wrapper').scaleX;
    assert.deepEqual([scale(0), scale(1), scale(2)], [0.5 + (0.5 * (14400 - 10000)) / 14400, 1, 0.5 + (0.5 * (14400 - 10000)) / 14400]);
    zoomed.list!.scrollH = 30;
    assert.ok(scale(1) < 1);
    zoomed.scroll!.dispatchEventWith(Scroller.CHANGE_END);
    run(400);
    assert.deepEqual([zoomed.list!.scrollH, scale(1)], [0, 1]);
    stage.removeChild(zoomed);
});

test('parts: a page further, the place on the screen, layout room, a long press and taps that come too fast', () => {
    const scroller = new Scroller(),
        content = new Group(),
        part = new Component();
    Object.assign(scroller, { x: 10, y: 20, width: 100, height: 100 });
    Object.assign(part, { y: 250, width: 100, height: 50 });
    scroller.viewport = content;
    content.addChild(part);
    stage.addChild(scroller);
    run(40);
    const positions = [1, 1, 1, -9].map(pages => {
        ui.ScrollToPageOffset(scroller, pages);
        return content.scrollV;
    });
    assert.deepEqual(positions, [100, 200, 200, 0]);
    ui.ScrollToPageOffset(scroller);
    assert.deepEqual(
        [ui.CalcStagePos(part, undefined, true), ui.CalcStagePos(part, undefined, false, stage, true)],
        [
            { x: 60, y: 195 },
            { x: 10, y: 270 },
        ],
    );
    assert.equal(ui.posInScroller(scroller, part), 3);
    ui.ScrollToPosV(scroller, part);
    assert.deepEqual([content.scrollV, ui.posInScroller(scroller, part)], [200, 0]);
    ui.showInLayout(part, false);
    run(40);
    assert.deepEqual([content.contentHeight, ui.GetVisible(null)], [0, false]);

    ui.showInLayout(part, true);
    run(40);
    ui.ScrollToPosV(scroller, part);
    let held = 0,
        taps = 0;
    const hold = () => {
            held++;
        },
        click = () => {
            taps++;
        };
    for (let i = 0; i < 2; i++) {
        ui.AddLastingClickEvt(part, hold);
        ui.AddClickCTEvt(part, click, null, 500);
    }
    const touch = (type: string) => part.dispatchEvent(new TouchEvent(type, 0, 0, 0));
    tap(part);
    tap(part);
    run(600);
    assert.deepEqual([held, taps], [0, 1]);
    touch(TouchEvent.BEGIN);
    run(600);
    touch(TouchEvent.END);
    assert.deepEqual([held, part.is_touch_lasting], [1, true]);
    stage.removeChild(scroller);
});
