import assert from 'node:assert/strict';
import { test } from 'node:test';
import { UIMgr, WND_INFO } from '#core';
import * as g from '#game';
import { ActOpFunc, CfgOpFunc, makeNavPages, WndNavMgr } from '#game';
import { TEXT } from '#texts';
import { readGameData } from '../../../tools/build/data';

/** Notes what opens and closes; a window that opens is shown at once. */
function windows(t: import('node:test').TestContext, lev = 90) {
    const log: (string | number)[] = [],
        tips: unknown[] = [],
        nav = WndNavMgr.Ins;
    t.mock.method(g.VQComAttrMgr.Ins, 'Query', (id: number, none: unknown) => (id === 100000006 ? lev : none));
    t.mock.method(g.UIFlyWndMgr.Ins, 'openErrorTipWindow', (tip: unknown) => {
        tips.push(tip);
    });
    t.mock.method(g.UIFlyWndMgr.Ins, 'openErrorTipWindow2', (id: unknown) => {
        tips.push(id);
    });
    t.mock.method(UIMgr.Ins, 'CloseWindow', (id: number) => {
        if (id === 544) nav.OnHideWindow();
        return true;
    });
    t.mock.method(UIMgr.Ins, 'OpenWindow', (id: number) => {
        log.push(id);
        if (id >= 544 && id <= 546) nav.OnUpdateUI();
        return true;
    });
    const fake = (id: number, more: object = {}) => {
        WND_INFO[id] = {
            cls: { Ins: { openFor: (...args: unknown[]) => void log.push([id, ...args].join(' ')), ...more } as never },
            skin: '',
        };
    };
    return { log, tips, nav, fake };
}

test('the way back leads through pages, not through tabs', t => {
    const { log, nav, fake } = windows(t);
    g.BsnsSerInfoMgr.Ins.OpenDay = 90;
    fake(473);
    nav.OpenFor(5, 2);
    nav.OpenFor(5, 4);
    nav.OpenFor(9, 1);
    assert.deepEqual(log.splice(0), [544, '473 6', 544, '473 12', 544, 169]);
    nav.popPage();
    assert.deepEqual([nav.page, nav.tab, log.splice(0)], [5, 4, [544, '473 12']]);
    nav.followLine(g.CARD_KIND.weapon);
    nav.OpenFor(9, 1);
    nav.popPage();
    assert.deepEqual([nav.tab, log.splice(0)], [2, [544, 169, 544, '473 6']]);
    nav.popPage();
    assert.deepEqual([nav.page, log], [5, []]);
    // The same tabs may stand elsewhere, while no frame is open.
    nav.followLine(g.CARD_KIND.formation);
    nav.OpenFor(9, 1);
    assert.deepEqual(log.splice(0), [544, 169]);
    nav.popPage();
    assert.deepEqual([nav.page, log], [9, []]);
});

test('a page that is not open says so and changes nothing; tabs of modules to come are hidden from the end', t => {
    const { log, tips, nav } = windows(t, 40);
    nav.page = -1;
    nav.OpenFor(6, 1);
    assert.deepEqual([nav.page, log, tips.length, nav.GetRbtnArrLength(3)], [-1, [], 1, 0]);
    t.mock.method(g.s_sys_open_limit.Ins, 'checkPreview', (id: number) => id !== 10 && id !== 3);
    assert.equal(nav.GetRbtnArrLength(5), 4);
});

test('every tab and rule has a text', () => {
    const { texts, preTexts } = readGameData(),
        known = new Set([...texts, ...preTexts].map(row => row[0]));
    const ids = Object.values(makeNavPages()).flatMap(page => page.tabs.flatMap(tab => [tab.name ?? [], tab.rule ?? []].flat()));
    assert.deepEqual(
        ids.filter(id => !known.has(id)),
        [],
    );
});

test('jumps lead to shops, to levels, and refuse with a reason', t => {
    const { log, tips, fake } = windows(t, 6),
        offer = { order: 0 };
    for (const id of [233, 241, 245, 248, 700, 701]) fake(id);
    for (const type of [5, 50, 11, 18, 4, 21]) ActOpFunc(type, 5);
    assert.deepEqual(log.splice(0), ['701 25', '245 4', '241 2 6', '700 126 5']);
    ActOpFunc(47, 24000001);
    ActOpFunc(43);
    assert.deepEqual([tips.splice(0).length, log.splice(0)], [2, ['233']]);
    t.mock.method(g.RechargeFirstMgr.Ins, 'isGot', () => true);
    t.mock.getter(g.VQFlashMgr.Ins, 'getFlashInfo', () => ({}) as g.FlashRechargeInfo);
    t.mock.getter(g.VQFlashMgr.Ins, 'isOpen', () => true);
    t.mock.getter(g.VQFlashMgr.Ins, 'curOrder', () => offer.order);
    const sale = (isTitle: number, curOrder: number) => {
        offer.order = curOrder;
        ActOpFunc(43, isTitle);
        return [tips.splice(0), log.splice(0)];
    };
    assert.deepEqual(
        [sale(0, 3), sale(1, 2), sale(1, 1)],
        [
            [[TEXT.buyEarlierOffersFirst], ['248']],
            [[TEXT.timedOfferOver], []],
            [[], ['248']],
        ],
    );
    assert.deepEqual([CfgOpFunc(12), CfgOpFunc(9999)], [233, 0]);
});
