import assert from 'node:assert/strict';
import { test } from 'node:test';
import { compileSkin, EventDispatcher, getTimer, registerSkin, resources, type RadioButton } from '#engine';
import { Ins, UIMgr, WND_INFO } from '#core';
import {
    BaseItemRenderer,
    partN,
    UISubBase,
    UITabMainBase,
    VQComAttrMgr,
    WndBase,
    WndBaseAutoClose,
    WndComponentBase,
    WndSet,
    type TabParts,
} from '#game';
import { run, tap } from '../../../tools/dev/testStage';

let log: string[] = [];
const told = () => log.splice(0).join(' ');
const skin = (name: string, parts = '') =>
    registerSkin(name, compileSkin(`<Skin xmlns="urn:engine:ui" width="600" height="400">${parts}</Skin>`)!);
skin('bare', '<Component id="part" width="50" height="50"/>');

const open = (id: number, cls: { readonly Ins: WndBase<any> }, skinName = 'bare') => {
    WND_INFO[id] = { cls, skin: skinName };
    UIMgr.Ins.OpenWindow(id);
    run(40);
};

test('a window hears news only while it shows, and once; so do the members of a set', () => {
    class Wnd extends UISubBase<{ part: object }> {
        static get Ins(): Wnd {
            return Ins(Wnd);
        }
        override OnInit() {
            this.listen(news, 'x', () => log.push('heard'));
        }
    }
    class Alone extends WndBase<{ part: object }> {
        static get Ins(): Alone {
            return Ins(Alone);
        }
        override OnInit() {
            this.listen(news, 'x', () => log.push('heard'));
        }
    }
    const news = new EventDispatcher();
    for (const cls of [Alone, new WndSet([Wnd])]) {
        for (let i = 0; i < 2; i++) {
            open(1, cls);
            UIMgr.Ins.OpenWindow(1, null, 0, true);
            news.dispatchEventWith('x');
            UIMgr.Ins.CloseWindow(1);
            news.dispatchEventWith('x');
        }
        assert.equal(told(), 'heard heard');
        UIMgr.Ins.CloseAllWindow(false, true);
    }
});

test('what is missing is asked for once in an opening, though each answer draws the window again', () => {
    class Wnd extends WndBase<object> {
        static get Ins(): Wnd {
            return Ins(Wnd);
        }
        override OnUpdateUI() {
            for (const shop of ['gems', 'pets'])
                this.askOnce(() => {
                    log.push(shop);
                    this.OnUpdateUI();
                }, shop);
        }
    }
    for (let i = 0; i < 2; i++) {
        open(6, Wnd);
        UIMgr.Ins.OpenWindow(6);
        assert.equal(told(), 'gems pets');
        UIMgr.Ins.CloseWindow(6);
    }
});

test('components and members of a set live with their window and see its skin', () => {
    const hooks = (name: string, it: WndBase<any>) => {
        for (const hook of ['OnCreateWindow', 'OnInit', 'OnUpdateUI', 'OnHideWindow'] as const)
            it[hook] = () => {
                log.push(`${name}.${hook.slice(2, 6)}${it.curSkin ? '' : '!'}`);
            };
    };
    class Piece extends WndComponentBase<any> {
        constructor() {
            super();
            this.subskinName = 'part';
            hooks('piece', this);
        }
    }
    class Host extends WndComponentBase<any> {
        static get Ins(): Host {
            return Ins(Host);
        }
        override get ComponentClses() {
            return [Piece];
        }
    }
    open(2, Host);
    const piece = Host.Ins.getComponent(Piece)!;
    assert.equal(piece.curSkin, Host.Ins.curSkin.part);
    UIMgr.Ins.CloseWindow(2);
    assert.equal(told(), 'piece.Crea piece.Init piece.Hide');
    assert.equal(piece.curSkin, null);

    class Member extends UISubBase<any> {
        static get Ins(): Member {
            return Ins(Member);
        }
        constructor() {
            super();
            hooks('member', this);
        }
    }
    const set = new WndSet([Member]);
    open(3, set);
    assert.equal(Member.Ins.curSkin, set.curSkin);
    UIMgr.Ins.CloseWindow(3);
    assert.equal(told(), 'member.Crea member.Init member.Upda member.Hide');
});

test('a window that counts down closes by itself, each time anew', t => {
    class Wnd extends WndBaseAutoClose<any> {
        static get Ins(): Wnd {
            return Ins(Wnd);
        }
        override onCloseTimer(elapsed: number, total: number) {
            log.push(`${elapsed}/${total}`);
        }
    }
    skin('pictured', '<Group><Image source="late_png"/></Group>');
    open(4, Wnd, 'pictured');
    run(2100);
    UIMgr.Ins.CloseWindow(4);
    told();
    open(4, Wnd, 'pictured');
    run(4900);
    assert.equal(UIMgr.Ins.IsWndOpn(4), true);
    run(200);
    assert.equal(UIMgr.Ins.IsWndOpn(4), false);
    assert.equal(told(), '0/5000 1000/5000 2000/5000 3000/5000 4000/5000 5000/5000');

    // The window's time begins when its pictures are there, or after 10 s.
    for (const [comesAfter, closesAfter] of [
        [3500, 8],
        [60000, 14],
    ] as const) {
        const until = getTimer() + comesAfter;
        t.mock.method(resources, 'mayCome', (key: string) => key === 'late_png' && getTimer() < until);
        open(4, Wnd, 'pictured');
        run(closesAfter * 1000 - 500);
        assert.equal(UIMgr.Ins.IsWndOpn(4), true);
        run(1000);
        assert.equal(UIMgr.Ins.IsWndOpn(4), false);
    }
    told();
});

test('a tab opens its page inside the window; one that is not open yet gives the selection back', () => {
    const slots = [0, 1, 2, 3, 4];
    skin(
        'tabs',
        `${slots.map(i => `<Group id="rbG${i}" x="${i * 100}" width="90" height="50"><RadioButton id="rb${i}" skinName="TabSkin" width="90" height="50"/></Group><Image id="f${i}"/>`).join('')}
        <Button id="rule"/><Group id="subWndG" y="100" width="600" height="300"/>`,
    );
    class Page extends WndBase<any> {
        static get Ins(): Page {
            return Ins(Page);
        }
        openFor(parent: any, ...args: unknown[]) {
            log.push(`page ${args}`);
            UIMgr.Ins.OpenWindow(12, parent);
        }
    }
    class Page2 extends WndBase<any> {
        static get Ins(): Page2 {
            return Ins(Page2);
        }
    }
    class Tabs extends UITabMainBase<TabParts> {
        static get Ins(): Tabs {
            return Ins(Tabs);
        }
        constructor() {
            super();
            Object.assign(this, {
                tab_type: [5, 6, 7],
                tab_str: [1, 2, 3],
                tab_lev: [1, 1, 50],
                tab_wnd: [11, 12, 13],
                tab_rule_title: [0, 0, 0],
                tab_rule_con: [0, 9, 0],
                groupType: 'tabs_test',
                subG: true,
            });
            this.oType = 5;
        }
    }
    VQComAttrMgr.Ins.Update(100000006, 10, 1);
    const group = () => (Tabs.Ins.curSkin!.rb0 as RadioButton).group!;
    WND_INFO[11] = { cls: Page2, skin: 'bare' };
    WND_INFO[12] = { cls: Page, skin: 'bare' };
    open(10, Tabs, 'tabs');
    run(40);
    const parts = Tabs.Ins.curSkin!;
    assert.deepEqual(
        slots.map(i => partN(parts, 'rbG', i)!.visible),
        [true, true, true, false, false],
    );
    assert.deepEqual([parts.subWndG.numChildren, parts.rule.visible], [1, false]);
    Tabs.Ins.params = [3, 'x'];
    tap(parts.rb1);
    run(40);
    assert.deepEqual([told(), UIMgr.Ins.IsWndOpn(11), parts.subWndG.numChildren, parts.rule.visible], ['page 3,x', false, 1, true]);
    tap(parts.rb2);
    assert.deepEqual([Tabs.Ins.curType, Number(group().selectedValue), UIMgr.Ins.IsWndOpn(12)], [6, 1, true]);
    UIMgr.Ins.CloseWindow(10);
    assert.equal(UIMgr.Ins.IsWndOpn(12), false);
    // Opened on a locked tab it shows the one before.
    Tabs.Ins.oType = 7;
    open(10, Tabs, 'tabs');
    run(40);
    assert.deepEqual([Tabs.Ins.curType, Number(group().selectedValue), UIMgr.Ins.IsWndOpn(12)], [6, 1, true]);
});

test('a row finds its window up to ten parents above', () => {
    class Wnd extends WndBase<{ part: any }> {
        static get Ins(): Wnd {
            return Ins(Wnd);
        }
    }
    open(5, Wnd);
    const row = new BaseItemRenderer<object>();
    Wnd.Ins.curSkin!.part.addChild(row);
    assert.equal(row.GetCtrlClass(), Wnd.Ins);
    assert.equal(row.getDataIndex(), -1);
});
