import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Config, s_card, s_gift, SerTimeMgr, TaskMgr, UserDataMgr, WndConfirm, WndTurnMgr } from '#game';
import { s_surprise_gift8, SURPRISE_LINES, SurpriseGiftMgr, type SurpriseOffer } from '#late';
import { loadTables } from '../../tools/standin/game/tables';

loadTables();

const GRACE = 600;
const BEGIN = 1_700_000_000;
const offer = (id: number, more: Partial<SurpriseOffer> = {}): SurpriseOffer => ({
    id,
    begin: BEGIN,
    end: BEGIN + 3600 + GRACE,
    isPaid: false,
    isGot: false,
    ...more,
});

test('an offer ends before the server’s end, a paid one waits to be claimed, and each is announced once', t => {
    let now = BEGIN + 10;
    t.mock.getter(SerTimeMgr.prototype, 'NowRelSec', () => now);
    t.mock.method(TaskMgr.Ins, 'hasDoneGuideNew', () => true);
    t.mock.method(WndTurnMgr.Ins, 'add', (open: () => unknown) => open());
    const data = t.mock.method(UserDataMgr.Ins, 'GetData', () => 1),
        asked = t.mock.method(WndConfirm.Ins, 'openForFilter', () => {}),
        mgr = new SurpriseGiftMgr(),
        tick = () => mgr['tick'](),
        state = (line: number) => [mgr.good(line)?.id, mgr.canShow(line), mgr.canGet(line), mgr.leftTime(line)];

    mgr.setOffers(1, [offer(1)]);
    mgr.setOffers(1, [offer(2)], true);
    tick();
    assert.deepEqual([state(1), asked.mock.callCount()], [[1, true, false, 3590], 0], 'the first one hides the second');
    mgr.setOffers(1, [offer(1, { isPaid: true })]);
    now = BEGIN + 3600;
    assert.deepEqual(state(1), [1, true, true, 0]);
    mgr.setOffers(1, [offer(1, { isPaid: true, isGot: true })]);
    assert.deepEqual(state(1), [undefined, false, false, 0]);

    // The server's clock may be ahead.
    now = BEGIN - 1;
    mgr.setOffers(3, [offer(1)], true);
    tick();
    assert.equal(asked.mock.callCount(), 0);
    now = BEGIN + 10;
    tick();
    mgr.setOffers(3, [offer(1)]);
    tick();
    assert.equal(asked.mock.callCount(), 1);
    mgr.setOffers(3, [offer(1, { isPaid: true })]);
    assert.equal(mgr.canShow(3), false, 'what was bought with items has come');

    mgr.setOffers(8, [offer(1, { cardType: 3000059 }), offer(2, { cardType: 3000062 })]);
    assert.deepEqual([mgr.good(8, 3000062)?.id, mgr.canShow(8, 3000065), mgr.leftTime(8, 3000059)], [2, false, 3590 + GRACE]);

    data.mock.mockImplementation(() => 0);
    mgr.setOffers(6, [offer(1)], true);
    tick();
    assert.deepEqual([mgr.canShow(6), asked.mock.callCount()], [false, 1], 'not revealed yet');
});

test('without payment only the lines that take items make offers', t => {
    t.mock.getter(SerTimeMgr.prototype, 'NowRelSec', () => BEGIN);
    Config.NOT_SHOW_PAY = true;
    const mgr = new SurpriseGiftMgr(),
        lines = [1, 2, 3, 4, 5, 6, 7, 8];
    for (const line of lines) mgr.setOffers(line, [offer(1, { group: line / 2, order: 1 })]);
    Config.NOT_SHOW_PAY = false;
    assert.deepEqual(
        lines.filter(line => mgr.current(line)),
        [3, 5],
    );
});

test('an offer that shows a card sells what activates it', () => {
    for (const line of [2, 4, 7, 8])
        for (const order of [1, 2, 3]) {
            const { cardType } = s_surprise_gift8.Ins.query(order)!,
                { card = 0, gift } = SURPRISE_LINES[line].good(offer(order, { group: line / 2, order, cardType }))!,
                { activate_item, activate_num } = s_card.Ins.Query(card)!,
                { itemtype, item_data } = s_gift.Ins.QueryImmFirst(gift)!;
            assert.deepEqual([itemtype, item_data], [activate_item, activate_num || 1], `line ${line}, offer ${order}`);
        }
});
