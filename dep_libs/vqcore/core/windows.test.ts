import assert from 'node:assert/strict';
import { beforeEach, test, type TestContext } from 'node:test';
import { compileSkin, frameLoop, Group, player, registerSkin, setClock, Stage, TouchDispatcher, TouchEvent } from '#engine';
import {
    Config,
    Ins,
    SceneMgr,
    SIZE_RULE,
    TapMeaning,
    UIBase,
    UIEffect,
    UIMgr,
    UISkinBase,
    WND_CLOSEALL_ESC,
    WND_EVT,
    WND_INFO,
    WND_RL,
    type WND_INFO_DATA,
} from '#core';

let now = 1;
setClock(() => now);
const frame = (ms = 33) => {
    now += ms;
    frameLoop.step();
};
const MINUTE = 60000;

Object.assign(Config, { GAME_W: 720, GAME_H: 1280, GAME_W_MAX: 960, GAME_H_MAX: 1440 });
const stage = new Stage(),
    mgr = UIMgr.Ins;
SceneMgr.Ins.Init(stage);
const skin = (name: string, parts = '') =>
    registerSkin(name, compileSkin(`<Skin xmlns="urn:engine:ui" width="300" height="200" states="open,close">${parts}</Skin>`)!);
skin(
    'plain',
    '<Label id="title"/><Button id="close1" width="20" height="20"/><Button id="btn_close" width="20" height="20"/><TweenGroup id="sT"/>',
);
registerSkin('page', compileSkin('<Skin xmlns="urn:engine:ui" states="open,alone"/>')!);
skin('host', '<Group id="subWndG" left="10" right="10" top="100" bottom="10"/>');

let log: string[] = [];

/** Registers a window that notes its hooks; the one named throws. */
function wnd(id: number, info: Partial<WND_INFO_DATA> = {}, fails = '') {
    class Wnd extends UIBase<any> {
        static get Ins(): Wnd {
            return Ins(Wnd);
        }
        title: unknown = null;
        private note(hook: string): void {
            log.push(hook + id);
            if (hook === fails) throw new Error(`${hook} of the test`);
        }
        override OnCreateWindow() {
            this.note('create');
            this.title = this.curSkin.title;
        }
        override OnInit() {
            this.note('init');
        }
        override OnUpdateUI() {
            this.note('update');
        }
        override OnHideWindow() {
            this.note('hide');
        }
        override OnDestroy() {
            this.note('destroy');
        }
    }
    WND_INFO[id] = { cls: Wnd, skin: 'plain', ...info };
    return Wnd.Ins;
}

const told = () => log.splice(0).join(' ');
/** Ids of the windows on the screen, from the bottom to the top. */
const order = () => mgr._children.filter(c => c instanceof UISkinBase).map(c => c.ID);
const quiet = (t: TestContext) => {
    for (const f of ['log', 'error'] as const) t.mock.method(console, f, () => {});
};

beforeEach(() => {
    mgr.CloseAllWindow(false, true);
    WND_INFO.length = 0;
    WND_INFO.BlackID = 0;
    delete WND_RL[2];
    log = [];
});

test('a window is made once, shown anew after a close, refreshed while it shows, and forgotten after half an hour', () => {
    const control = wnd(5);
    assert.equal(mgr.OpenWindow(6), false);
    assert.equal(mgr.OpenWindow(5), true);
    assert.equal(control.curSkin, null);
    assert.deepEqual([mgr.IsWndOpn(5), mgr.IsWndVisible(5)], [true, false]);
    frame();
    assert.equal(told(), 'create5 init5 update5');
    assert.equal(control.curSkin!.width, 720);
    assert.equal(control.curSkin!.currentState, 'open');
    mgr.OpenWindow(5);
    mgr.CheckOpen(5);
    assert.equal(told(), 'update5 update5');
    mgr.OpenWindow(5, null, 0, true);
    assert.equal(told(), 'init5 update5');

    const holder = control.GetCurSkinF();
    holder!.btn_close.dispatchEvent(new TouchEvent(TouchEvent.TAP, 0, 0, 0));
    assert.equal(told(), '');
    holder!.close1.dispatchEvent(new TouchEvent(TouchEvent.TAP, 0, 0, 0));
    assert.equal(told(), 'hide5');
    assert.deepEqual([control.curSkin, mgr.IsWndOpn(5), holder!.stage], [null, false, null]);

    now += 10 * MINUTE;
    mgr.OpenWindow(5);
    assert.equal(told(), 'init5 update5');
    mgr.CloseWindow(5);
    now += 29 * MINUTE;
    mgr.OnUpdate(MINUTE);
    assert.equal(mgr.QuerySkin(5), holder);
    now += MINUTE;
    mgr.OnUpdate(MINUTE);
    assert.equal(told(), 'hide5 destroy5');
    // What it had made for its skin would keep that.
    assert.deepEqual([mgr.QuerySkin(5), control.GetCurSkinF(), control.title], [undefined, null, null]);
    mgr.OpenWindow(5);
    frame();
    assert.equal(told(), 'create5 init5 update5');
    assert.ok(control.title);
});

test('windows with one controller: half an hour after one was closed, the other stands, and its tabs are its own', () => {
    skin('tabs', '<RadioButton id="tab" groupName="tabs" value="1"/><RadioButton groupName="tabs" value="2"/>');
    const control = wnd(1, { skin: 'tabs' });
    WND_INFO[2] = { cls: { Ins: control } as never, skin: 'tabs' };
    const open = (id: number) => {
        mgr.OpenWindow(id);
        frame();
        return control.curSkin!.tab.group;
    };
    const first = open(1),
        holder = control.curSkin!;
    first.selectedValue = 1;
    mgr.CloseWindow(1);
    now += 20 * MINUTE;
    const second = open(2);
    assert.deepEqual([first === second, second.selectedValue, second.numRadioButtons], [false, null, 2]);
    told();
    now += 10 * MINUTE;
    mgr.OnUpdate(MINUTE);
    assert.deepEqual([told(), order(), mgr.QuerySkin(1), holder.skin, control.curSkin], ['', [2], undefined, null, mgr.QuerySkin(2)]);
    mgr.CloseWindow(2);
    now += 30 * MINUTE;
    mgr.OnUpdate(MINUTE);
    assert.deepEqual([told(), control.GetCurSkinF()], ['hide1 destroy1', null]);
});

test('whatever hook fails, the window can be closed and opened afresh, and the others go on', t => {
    quiet(t);
    wnd(1);
    mgr.OpenWindow(1);
    for (const [id, hook] of [
        [2, 'create'],
        [3, 'init'],
        [4, 'update'],
        [5, 'hide'],
        [6, 'destroy'],
    ] as const) {
        wnd(id, {}, hook);
        mgr.OpenWindow(id);
        frame();
        assert.equal(mgr.QuerySkin(id)!.visible, id > 4, hook);
        assert.equal(mgr.CloseWindow(id), true);
        assert.deepEqual(order(), [1]);
        if (id !== 2) continue;
        told();
        mgr.OpenWindow(id);
        frame();
        assert.equal(told(), 'create2');
        mgr.CloseWindow(id);
    }
    mgr.CloseAllWindow(false, true);
    assert.equal(mgr.QuerySkinBuffer().size, 0);
});

test('closing leads on to what follows, even to the same window, but not on a return to the login', () => {
    const wnds = [wnd(1), wnd(2)];
    let next = [2, 1];
    for (const it of wnds) {
        it.OnHideWindow = () => {};
        it.OnClosed = () => void (next.length && mgr.OpenWindow(next.shift()!));
    }
    const seen = () => (frame(), order().join());
    mgr.OpenWindow(1);
    assert.equal(seen(), '1');
    mgr.CloseWindow(1);
    assert.equal(seen(), '2');
    next = [2, 1];
    mgr.CloseWindow(2);
    assert.equal(seen(), '2');
    wnds[1].OnHideWindow = () => void mgr.OpenWindow(1);
    mgr.closeForLogin();
    assert.deepEqual([seen(), next], ['', [1]]);
});

test('a return to the login while a pop-up fades out leaves the next one its mask', () => {
    const BLACK = 1062;
    wnd(BLACK);
    WND_INFO.BlackID = BLACK;
    wnd(1, { ani: true, need_black: 1 });
    mgr.OpenWindow(1);
    frame();
    mgr.CloseWindow(1);
    mgr.closeForLogin();
    mgr.OpenWindow(1);
    frame();
    assert.deepEqual(order(), [BLACK, 1]);
});

test('a window without a skin is closed; closing one before its skin has come forgets it', t => {
    quiet(t);
    const closed: number[] = [],
        note = (e: { data: number }) => closed.push(e.data);
    mgr.AddListener(WND_EVT.closed, note as never);
    for (const it of [wnd(8, { skin: 'nowhere' }), wnd(9)]) it.OnUnseen = () => void log.push('unseen');
    mgr.OpenWindow(8);
    mgr.OpenWindow(9);
    mgr.CloseWindow(9);
    frame();
    mgr.RemoveListener(WND_EVT.closed, note as never);
    assert.deepEqual([closed, order(), told()], [[8, 9], [], 'unseen unseen']);
    assert.equal(mgr.QuerySkinBuffer().size, 0);
    mgr.OpenWindow(9);
    mgr.closeForLogin();
    assert.equal(told(), '');
});

test('a hundred windows keep their order, and the mask stays below the one that needs it most', () => {
    const BLACK = 1062;
    wnd(BLACK);
    WND_INFO.BlackID = BLACK;
    const ids = Array.from({ length: 100 }, (_, i) => 100 + ((i * 37) % 100));
    for (const id of ids)
        wnd(id, { zVal: id === 150 ? 120 : undefined, need_black: id === 130 || id === 160 ? id : undefined, not_close: id === 130 });
    for (const id of ids) mgr.OpenWindow(id);
    frame();
    const sorted = [...ids].sort((a, b) => b - a).filter(id => id !== 150);
    // Of equal places the one opened last is in front.
    sorted.splice(sorted.indexOf(120) + (ids.indexOf(150) > ids.indexOf(120) ? 1 : 0), 0, 150);
    sorted.splice(sorted.indexOf(130), 0, BLACK);
    assert.deepEqual(order(), sorted);
    assert.equal(mgr.BlackWndNeedCloseID(), 0);
    mgr.CloseWindow(130);
    assert.equal(order().indexOf(BLACK), order().indexOf(160) - 1);
    assert.equal(mgr.BlackWndNeedCloseID(), 160);
    // A page that lies over the pop-up gets its mask.
    wnd(90, { masksPopUps: true });
    mgr.OpenWindow(90);
    frame(400);
    assert.deepEqual([order().at(-2), order().at(-1), mgr.BlackWndNeedCloseID()], [BLACK, 90, 90]);
    mgr.CloseWindow(160);
    assert.equal(mgr.IsWndOpn(BLACK), false);
});

test('a finger that taps on and on pays only for what it began with', () => {
    const touch = new TouchDispatcher(stage),
        taps = new TapMeaning(touch),
        paid: string[] = [];
    Object.assign(touch, { layerOf: player.touch.layerOf, watch: taps });
    skin('buy', '<Label id="labelDisplay"/>');
    skin(
        'goods',
        `<Button id="free" skinName="buy" label="choose" width="100" height="100"/><Button id="a" skinName="buy" label="buy 1" x="200" width="100" height="100"/>
        <Button id="b" skinName="buy" label="buy 2" x="200" y="100" width="100" height="100"/><Button id="c" label="all" x="200" width="100" height="100" visible="false"/>`,
    );
    wnd(9, { skin: 'goods' });
    mgr.OpenWindow(9);
    frame();
    const parts = mgr.QuerySkin(9) as any,
        deeds: Record<string, string> = { a: 'good a', b: 'good b', c: 'all goods' };
    let taken = 0,
        refused = 0;
    taps.onRefused = () => refused++;
    for (const name of ['free', 'a', 'b', 'c'])
        parts[name].addEventListener(TouchEvent.TAP, () => (taken++, deeds[name] && taps.accept(deeds[name]) && paid.push(deeds[name])));
    /** Taps at 600 ms, the slowest pace that isn't a rest. */
    const tap = (x: number, ms = 600) => {
        frame(ms);
        touch.begin(x, 50, 0);
        touch.end(x, 50, 0);
        return paid.splice(0).join();
    };
    assert.deepEqual([tap(250, 1000), tap(250), refused], ['good a', 'good a', 0]);
    // The next row moves up, with the same button for another good; or it is the same row, with its new count.
    [parts.a.y, parts.b.y] = [100, 0];
    Object.assign(parts.b, { itemIndex: 1, data: {} });
    assert.deepEqual([tap(250), refused], ['', 1]);
    deeds.b = 'good a';
    assert.equal(tap(250), 'good a');
    // What comes to light there takes the taps, but is paid for only after a rest.
    parts.c.visible = true;
    assert.deepEqual([tap(250), tap(250), taken], ['', '', 6]);
    parts.c.visible = false;
    // Behind it only what was bought before may be.
    deeds.b = 'good d';
    assert.equal(tap(250), '');
    deeds.b = 'good a';
    assert.equal(tap(250), 'good a');
    deeds.b = 'good d';
    assert.equal(tap(250, 800), 'good d');
    // A player who taps elsewhere knows what he taps.
    assert.deepEqual([tap(50), tap(250, 100)], ['', 'good d']);
    // Another question under the finger has to be read.
    taps.changeMeaning();
    assert.deepEqual([tap(250), tap(250, 800)], ['', 'good d']);
    // Nor was what came to light under the finger meant by the first tap.
    frame(800);
    touch.pause(100);
    assert.deepEqual([tap(250, 0), tap(250), tap(250, 800)], ['', '', 'good d']);
    // What goes by itself was ordered before.
    parts.c.visible = true;
    assert.deepEqual([tap(250), taps.accept('all goods')], ['', true]);
    // Another button may stand close to the first; only a finger that hardly moves hasn't aimed at it.
    parts.free.x = 100;
    assert.deepEqual([tap(195, 800), tap(205, 100), tap(195, 800), tap(220, 100)], ['', '', '', 'all goods']);
});

test('a tap does nothing where something else has come before the player could see it', () => {
    const touch = new TouchDispatcher(stage),
        taps = new TapMeaning(touch),
        seen: string[] = [];
    Object.assign(touch, { layerOf: player.touch.layerOf, watch: taps });
    taps.onRefused = why => seen.push(why);
    skin('lots', '<Group id="row" width="300" height="100"><Button id="bid" width="100" height="100"/></Group>');
    wnd(9, { skin: 'lots' });
    mgr.OpenWindow(9);
    const { row, bid } = mgr.QuerySkin(9) as any,
        show = (lot: string, index = 0) => {
            row.itemIndex = index;
            taps.setSubject(row, lot);
        },
        tap = (change = () => {}) => {
            touch.begin(50, 50, 0);
            change();
            touch.end(50, 50, 0);
            return seen.splice(0).join();
        };
    let lot = '';
    bid.addEventListener(TouchEvent.TAP, () => seen.push(lot));
    // While the window opens.
    show('a');
    show((lot = 'b'));
    frame();
    assert.equal(tap(), 'b');
    frame();
    const refused = 'what is there has just changed';
    // The change comes under the finger, or right before it.
    assert.equal(
        tap(() => show((lot = 'c'))),
        refused,
    );
    frame(300);
    assert.deepEqual([taps.hears(50, 50), tap()], [false, refused]);
    // The same lot is told again.
    frame(200);
    show('c');
    assert.equal(tap(), 'c');
    // The list has scrolled: its row stands elsewhere now.
    show((lot = 'd'), 5);
    assert.equal(tap(), 'd');
});

test('a finger that taps on and on pays no more than at first, once for what it has opened, and not for what lies beneath', () => {
    const touch = new TouchDispatcher(stage),
        taps = new TapMeaning(touch),
        seen: string[] = [];
    Object.assign(touch, { layerOf: player.touch.layerOf, watch: taps });
    taps.onRefused = () => seen.push('refused');
    skin('shop', '<Button id="tag" width="100" height="100"/><Button id="draw" x="200" width="100" height="100"/>');
    skin('good', '<Button id="buy" width="100" height="100"/>');
    for (const [id, skin] of [
        [9, 'shop'],
        [8, 'good'],
    ] as const)
        wnd(id, { skin });
    mgr.OpenWindow(9);
    frame();
    const { tag, draw } = mgr.QuerySkin(9) as any;
    let price: [money: number, count: number] | undefined,
        orders = ['buy'];
    const pay = (deed: string) => {
        if (price) taps.notePrice(...price);
        return taps.accept(deed) && !!seen.push(deed);
    };
    draw.addEventListener(TouchEvent.TAP, () => pay('draw'));
    tag.addEventListener(TouchEvent.TAP, () => {
        mgr.OpenWindow(8);
        const { buy } = mgr.QuerySkin(8) as any;
        if (!buy.hasEventListener(TouchEvent.TAP))
            buy.addEventListener(TouchEvent.TAP, () => orders.map(pay).includes(true) && mgr.CloseWindow(8));
    });
    const tap = (x: number, ms: number) => {
        frame(ms - 60);
        touch.begin(x, 50, 0);
        frame(60);
        touch.end(x, 50, 0);
        return seen.splice(0).join();
    };
    // A ticket, then money; less than at first; another money.
    const prices: (typeof price)[] = [undefined, [4, 200], undefined];
    assert.deepEqual(
        prices.map(it => ((price = it), tap(250, 600))),
        ['draw', 'refused', 'draw'],
    );
    frame(800);
    prices.splice(0, 3, [4, 50], [4, 60], [4, 40], [5, 40]);
    assert.deepEqual(
        prices.map(it => ((price = it), tap(250, 300))),
        ['draw', 'refused', 'draw', 'refused'],
    );
    price = undefined;
    frame(800);
    // A double tap opens a good, and doesn't buy it. A player who goes on buys it, but only one; one whose finger trembles hasn't aimed at
    // the price.
    assert.deepEqual(
        [450, 450, 450, 450, 450, 450].map(ms => tap(50, ms)),
        ['', 'refused', 'buy', '', 'refused', 'refused'],
    );
    mgr.CloseWindow(8);
    frame(800);
    // All that one tap orders is refused or bought together.
    orders = ['run', 'buy', 'buy'];
    assert.deepEqual(
        [450, 450, 450].map(ms => tap(50, ms)),
        ['', 'refused,refused,refused', 'run,buy,buy'],
    );
    orders = ['buy'];
    frame(800);
    assert.deepEqual([tap(50, 900), tap(50, 200), tap(50, 200)], ['', 'refused', 'refused']);
    // What the first tap was on isn't meant any more once something over it was closed.
    mgr.CloseWindow(8);
    frame(800);
    draw.addEventListener(TouchEvent.TAP, () => mgr.OpenWindow(8));
    (mgr.QuerySkin(8) as any).buy.x = 200;
    assert.deepEqual([tap(250, 800), tap(250, 200), tap(250, 200)], ['draw', 'refused', 'refused']);
    // A finger that was dragged has begun anew.
    frame(100);
    touch.begin(250, 50, 0);
    touch.move(290, 50, 0);
    touch.end(310, 50, 0);
    assert.equal(tap(250, 100), 'buy');
});

test('a window takes taps as soon as it is drawn, or a moment later if it came by itself; while it fades, the one beneath gets them', t => {
    const touch = new TouchDispatcher(stage);
    touch.layerOf = player.touch.layerOf;
    skin('closing', '<Button id="close" width="100" height="100"/>');
    for (const id of [8, 9]) wnd(id, { skin: 'closing', need_black: 0, ani: true });
    const isOpenAfterTap = (id: number, cameDown = now) => {
        touch.begin(50, 50, 0, cameDown);
        touch.end(50, 50, 0);
        return mgr.IsWndOpn(id);
    };
    const drawn = t.mock.method(frameLoop, 'draw', () => (now += 300));
    mgr.OpenWindow(9);
    frame();
    drawn.mock.restore();
    mgr.QuerySkin(9)!.scaleX = mgr.QuerySkin(9)!.scaleY = 1;
    // While it was drawn, the finger was meant for something else.
    assert.deepEqual([isOpenAfterTap(9, now - 100), isOpenAfterTap(9)], [true, false]);
    mgr.openUnasked(() => mgr.OpenWindow(8));
    frame();
    frame(300);
    assert.equal(isOpenAfterTap(8), true);
    frame(100);
    assert.equal(isOpenAfterTap(8), false);
    assert.equal(isOpenAfterTap(8), false);
    // The closing buttons of two windows lie under each other, and the upper one still fades. A finger that trembles closes only that.
    for (const id of [9, 8]) mgr.OpenWindow(id);
    frame();
    frame(1000);
    assert.deepEqual([isOpenAfterTap(8, now - 90), (frame(20), isOpenAfterTap(9)), (frame(30), isOpenAfterTap(9))], [false, true, false]);
    // Nor is one tapped that closes under the finger.
    mgr.OpenWindow(9);
    frame(500);
    const close = (mgr.QuerySkin(9) as any).close,
        taps = t.mock.fn();
    close.addEventListener(TouchEvent.TAP, taps);
    touch.begin(50, 50, 0);
    mgr.CloseWindow(9);
    touch.end(50, 50, 0);
    assert.equal(taps.mock.callCount(), 0);
});

test('a second tap that falls beside a window leaves it open, who goes on or taps elsewhere closes it', () => {
    const BLACK = 1062;
    wnd(BLACK);
    WND_INFO.BlackID = BLACK;
    wnd(1, { ani: true, need_black: 1 });
    const tapped = (x = 9) => {
        player.touch.begin(x, 9, 0);
        player.touch.end(x, 9, 0);
        return mgr.BlackWndNeedCloseID();
    };
    tapped();
    mgr.OpenWindow(1);
    frame();
    // The page stands still while it pops in.
    now += 1000;
    assert.equal(tapped(), 0);
    mgr.CloseWindow(1);
    frame(1000);
    tapped();
    mgr.OpenWindow(1);
    frame();
    assert.deepEqual(
        [450, 250, 250].map(ms => (frame(ms), tapped())),
        [0, 0, 1],
    );
    mgr.CloseWindow(1);
    frame(1000);
    tapped();
    mgr.OpenWindow(1);
    frame();
    frame(300);
    assert.equal(tapped(300), 1);
    // What came by itself stays until the finger rests.
    mgr.CloseWindow(1);
    frame(1000);
    tapped();
    mgr.openUnasked(() => mgr.OpenWindow(1));
    frame();
    assert.deepEqual(
        [600, 600, 600, 800].map(ms => (frame(ms), tapped())),
        [0, 0, 0, 1],
    );
});

test('windows of the return stack hide each other', () => {
    for (const id of [1, 2, 3]) wnd(id, { AddToRetOp: true });
    const seen = () => [1, 2, 3].map(id => !!mgr.QuerySkin(id)?.visible && mgr.IsWndOpn(id));
    for (const id of [1, 2, 3]) mgr.OpenWindow(id);
    frame();
    assert.deepEqual(seen(), [false, false, true]);
    mgr.CloseWindow(2);
    assert.deepEqual(seen(), [false, false, true]);
    mgr.CloseWindow(3);
    assert.deepEqual(seen(), [true, false, false]);
});

test('a child window opens inside its parent, also while that one is still on its way, and fills the room there', () => {
    wnd(1, { skin: 'host' });
    wnd(2, { skin: 'page' });
    WND_RL[2] = 1;
    mgr.OpenWindow(1);
    mgr.OpenWindow(2);
    frame();
    const group = (mgr.QuerySkin(1) as unknown as { subWndG: Group }).subWndG,
        child = mgr.QuerySkin(2)!;
    assert.equal(child.parent, group);
    frame();
    assert.deepEqual([child.width, child.height, child.currentState], [700, 1170, 'open']);
    mgr.CloseWindow(2);
    mgr.OpenWindow(2, SceneMgr.Ins.Top4);
    frame();
    assert.deepEqual([child.parent, child.width, child.currentState], [SceneMgr.Ins.Top4, 720, 'alone']);
});

test('on a wider stage a window stands in the middle, as wide as its skin may be, unless it is for the whole stage', () => {
    registerSkin('narrow', compileSkin('<Skin xmlns="urn:engine:ui" width="300" maxWidth="400"/>')!);
    wnd(1, { skin: 'narrow', ani: true });
    wnd(2, { skin: 'narrow', adapter: SIZE_RULE.stage });
    const places = () => [1, 2].map(id => mgr.QuerySkin(id)!).map(s => [s.x - s.anchorOffsetX, s.width]);
    for (const id of [1, 2, 1]) {
        mgr.OpenWindow(id);
        frame();
    }
    assert.deepEqual(places(), [
        [160, 400],
        [0, 720],
    ]);
});

test('what a window that fills the stage hides is not drawn, from the day that it is there until it goes', () => {
    wnd(3);
    wnd(2, { covers: true });
    wnd(1);
    const drawn = () => [1, 2, 3].filter(id => mgr.QuerySkin(id)?._node.visible);
    for (const id of [3, 2]) mgr.OpenWindow(id);
    assert.deepEqual(drawn(), [2, 3]);
    frame();
    mgr.OpenWindow(1);
    assert.deepEqual(drawn(), [1, 2]);
    assert.equal(mgr.QuerySkin(3)!.visible, true);
    mgr.CloseWindow(2);
    assert.deepEqual(drawn(), [1, 2, 3]);
});

test('a window pops in and fades out, but neither while it shows nor inside another one', () => {
    wnd(1, { skin: 'host' });
    wnd(2, { skin: 'page', ani: true });
    const open = (parent?: Group) => {
        mgr.OpenWindow(2, parent);
        frame(0);
        const { scaleX, alpha, parent: at } = mgr.QuerySkin(2)!;
        return [scaleX < 1, alpha, at !== null];
    };
    assert.deepEqual(open(), [true, 1, true]);
    frame(200);
    assert.deepEqual(open(), [false, 1, true]);
    mgr.OpenWindow(1);
    frame();
    mgr.CloseWindow(2);
    frame(50);
    assert.deepEqual(open((mgr.QuerySkin(1) as unknown as { subWndG: Group }).subWndG), [false, 1, true]);
    frame(200);
    assert.notEqual(mgr.QuerySkin(2)!.parent, null);
    mgr.CloseWindow(2);
    assert.equal(mgr.QuerySkin(2)!.parent, null);
});

test('closing all spares those that always stay, and the rest can be brought back', () => {
    for (const id of [1, 2, 3]) {
        wnd(id);
        mgr.OpenWindow(id);
    }
    WND_CLOSEALL_ESC[2] = true;
    frame();
    mgr.BackUpAllCurWnds();
    mgr.CloseAllWindow();
    assert.deepEqual(order(), [2]);
    mgr.CloseAllWindow(false);
    assert.deepEqual(order(), []);
    mgr.RecoverAllWnds();
    assert.deepEqual(order(), [3, 2, 1]);
});

test('an effect is put on a part once and goes with it', () => {
    const part = stage.addChild(new Group());
    part.width = part.height = 101;
    const first = UIEffect.AddEffectFront(part, 'glow')!;
    assert.equal(UIEffect.AddEffectFront(part, 'glow'), first);
    UIEffect.AddEffectFront(part, 'star');
    assert.deepEqual([part.numChildren, UIEffect.CalcEffPos(part, 1).x], [2, 50]);
    UIEffect.DelSeqAni(part, 'star');
    assert.equal(part.numChildren, 1);
    stage.removeChild(part);
    assert.deepEqual([part.numChildren, UIEffect.AddEffectFront(part, 'glow')], [0, null]);
});
