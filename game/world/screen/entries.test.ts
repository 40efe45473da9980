import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Group, Label } from '#engine';
import { Observer, UIMgr, WND_INFO } from '#core';
import {
    BAG_DOT,
    CARD_REALM,
    cityDots,
    cityEntries,
    Config,
    dailyGoalsEntry,
    Entries,
    EVT_SERVER_TICK,
    Flag,
    FLAG,
    GOAL_CATEGORY,
    loginDayIndex,
    menuItems,
    MINE_DOT,
    OPENING_BOSS_DOT,
    RECRUIT_HALL_DOTS,
    WND,
    WndBase,
    type Dot,
    type Entry,
} from '#game';
import { run, stage } from '../../../tools/dev/testStage';

const UNBUILT = 9999;

function entriesOf<K extends string>(rows: Record<K, Entry>) {
    const part = () => Object.assign(stage.addChild(new Group()), { flag: new Group(), lock: new Group(), left_time: new Label() });
    const skin = Object.fromEntries(Object.keys(rows).map(name => [name, part()])) as Record<K, ReturnType<typeof part>>;
    const entries = new Entries<typeof skin>(skin, rows),
        stop = entries.start();
    entries.refresh();
    return { skin, entries, stop };
}

test('without its window an icon is hidden and a building locked; no locked entry answers a tap or shows a dot', () => {
    let taps = 0;
    const used = { tap: () => taps++, lit: () => true };
    const { skin, entries, stop } = entriesOf({
        icon: { wnd: UNBUILT, ...used },
        house: { wnd: UNBUILT, building: true, ...used },
        locked: { wnd: WND.bag, opens: { check: () => false, hint: () => '' }, ...used },
        open: { wnd: WND.bag, opens: { check: () => true, hint: () => '' }, ...used },
    });
    const look = ({ visible, lock, flag }: typeof skin.icon) => [visible, lock.visible, flag.visible];
    assert.equal(skin.icon.visible, false);
    assert.deepEqual([skin.house, skin.locked, skin.open].map(look), [
        [true, true, false],
        [true, true, false],
        [true, false, true],
    ]);
    for (const name of ['house', 'locked', 'open'] as const) entries.tap(name);
    assert.equal(taps, 1);
    stop();
});

/** Dots of the city that don't stand in `cityDots`. */
// prettier-ignore
const leftOut = (): Dot[] => [
    // Other rules of the tab ask for these,
    FLAG.mail, FLAG.petCard, FLAG.actContinuousPayThree, ...RECRUIT_HALL_DOTS,
    // other places of the main screen show these,
    ...dailyGoalsEntry().dots!, [FLAG.equip, BAG_DOT.smelt], [FLAG.edBoss, OPENING_BOSS_DOT.gift], [FLAG.activity, GOAL_CATEGORY.vipLevels],
    FLAG.freeVip, FLAG.gmMer, FLAG.share, FLAG.task,
    // and these wait until the player comes by.
    FLAG.attMap, FLAG.bossPeople, FLAG.compose, FLAG.godKingPalace, FLAG.newWorldBoss, FLAG.rechargeFirst, FLAG.taskLev, FLAG.treasureTask,
    [FLAG.mine, MINE_DOT.canGet], [FLAG.mine, MINE_DOT.shop],
];

test('what lights the tab of the city lights a building or an icon there, and the other way round', () => {
    const path = (dot: Dot) => [dot].flat() as number[],
        meet = (a: number[], b: number[]) => a.every((key, i) => i >= b.length || key === b[i]);
    const inMenus = menuItems(),
        shown = Object.entries<Entry<any>>(cityEntries(() => {})).flatMap(([name, { dots = [] }]) =>
            name in inMenus ? [] : dots.map(path),
        );
    const told = cityDots().map(path),
        known = [...told, ...leftOut().map(path)],
        lacking = (dots: number[][], others: number[][]) => dots.filter(dot => !others.some(it => meet(dot, it)));
    assert.deepEqual({ notInCity: lacking(told, shown), notInTab: lacking(shown, known) }, { notInCity: [], notInTab: [] });
});

test('an audit build shows no entry that leads to a payment', () => {
    const { skin, entries, stop } = entriesOf({ bag: { wnd: WND.bag }, offer: { wnd: WND.bag } }),
        product = Config.AS_PRODUCT;
    skin.offer.name = 'pay_ios_sh';
    Config.AS_PRODUCT = CARD_REALM;
    const look = (isAudit: boolean) => {
        Config.FOR_AUDIT = isAudit;
        entries.refresh();
        return [skin.bag.visible, skin.offer.visible];
    };
    assert.deepEqual(
        [look(false), look(true)],
        [
            [true, true],
            [true, false],
        ],
    );
    Config.FOR_AUDIT = undefined;
    Config.AS_PRODUCT = product;
    stop();
});

test('a dot renews only its own entry, the clock only a countdown that is over, and nothing after the end', () => {
    let left = 2;
    const asked = { dotted: 0, plain: 0, timed: 0, running: 0, hidden: 0 },
        counts = (name: keyof typeof asked) => () => ++asked[name] > 0 && name !== 'hidden';
    const { skin, stop } = entriesOf({
        dotted: { shows: counts('dotted'), dots: [[FLAG.dock, 2]] },
        plain: { shows: counts('plain') },
        timed: { shows: counts('timed'), left: () => left-- },
        running: { shows: counts('running'), left: () => 61 },
        hidden: { shows: counts('hidden'), left: () => 61 },
    });
    Flag.BindUpdate(FLAG.dock, () => Flag.Set(FLAG.dock, 1, 2), null);
    Flag.NotifyUpdate(FLAG.dock);
    run(2500);
    assert.equal(skin.dotted.flag.visible, true);
    stop();
    run(2500);
    assert.deepEqual(asked, { dotted: 2, plain: 1, timed: 2, running: 1, hidden: 1 });
});

test('what opens by the clock shows at the next tick of the server', () => {
    let isOpen = false;
    const { skin, stop } = entriesOf({ escort: { shows: () => isOpen } });
    isOpen = true;
    Observer.dispatchEvent(EVT_SERVER_TICK);
    run(50);
    assert.equal(skin.escort.visible, true);
    stop();
});

test('the slim bar stands in place of the top bar until the last full window has closed', () => {
    const full = [WND.role, WND.shop],
        mgr = UIMgr.Ins;
    for (const id of full) WND_INFO[id] = { cls: { Ins: new WndBase() }, skin: 'RuleSkin' };
    const after = (step: () => void) => (step(), run(200), [WND.topBar, WND.currencyBar].filter(id => mgr.IsWndOpn(id)));
    after(() => [WND.topBar, WND.bottomBar].forEach(id => mgr.OpenWindow(id)));
    assert.deepEqual(
        after(() => full.forEach(id => mgr.OpenWindow(id))),
        [WND.currencyBar],
    );
    assert.deepEqual(
        after(() => mgr.CloseWindow(WND.shop)),
        [WND.currencyBar],
    );
    assert.deepEqual(
        after(() => mgr.CloseAllWindow()),
        [WND.topBar],
    );
});

test('the login calendar repeats its second week', () => {
    assert.deepEqual([10, 14, 20, 21, 22, 95].map(loginDayIndex), [10, 14, 13, 14, 8, 14]);
});
