import assert from 'node:assert/strict';
import { test, type TestContext } from 'node:test';
import { Component, frameLoop, getClass, Group, Image, Label, ProgressBar, setClock, Stage, TouchEvent } from '#engine';
import { WND_INFO, UIEffect } from '#core';
import * as g from '#game';
import { allCfgData, ExpTeamTopHeader, ExpTeamToptenzMgr, MainCommon as M, VQItemInfo } from '#game';
import { TEXT } from '#texts';
import { readGameData } from '../../../tools/build/data';

let now = 1;
setClock(() => now);
const frame = (ms = 33) => {
    now += ms;
    frameLoop.step();
};

// The game's own tables and texts.
const data = readGameData();
Object.assign(allCfgData, data.base, data.full);
for (const file of Object.keys({ ...data.base, ...data.full })) {
    const name = file.replace(/_json$/, '');
    (getClass(`vq.game.${name}`) as { Ins?: { Init?(file: string, name: string): boolean } } | undefined)?.Ins?.Init?.(file, name);
}
g.IconInfoMgr.Ins.Init('icons_json');
allCfgData.texts_json = { guistr: [...data.preTexts, ...data.texts] };
g.VQComStr.Ins.Init('texts_json', 'guistr');
const text = (id: number, ...args: unknown[]) => g.VQComStr.Ins.Format(id, ...(args as string[]));

/** The player's values, and the refusals that are shown. */
function player(t: TestContext, values: Record<number, unknown>) {
    const own = g.VQComAttrMgr.Ins,
        tips: string[] = [];
    t.mock.method(own, 'Query', (id: number, none: unknown) => values[id] ?? none);
    t.mock.method(own, 'QueryAmount', (id: number, none = 0) => values[id] ?? none);
    t.mock.method(g.UIFlyWndMgr.Ins, 'openErrorTipWindow', (tip: string) => tips.push(tip));
    return { tips };
}

/** A skin with parts made as they are named. */
function slot<T extends object = any>(images: string, labels = '', groups = ''): T & Component {
    const it = new Component() as any;
    for (const [names, type] of [
        [images, Image],
        [labels, Label],
        [groups, Group],
    ] as const)
        for (const name of names.split(' ')) if (name) it.addChild((it[name] = new type()));
    return it;
}

test('features open by level and day, and a refusal says what is missing', t => {
    const { tips } = player(t, { 100000006: 29 });
    const check = (day: number, ...args: Parameters<typeof M.CheckOpen>) => {
        g.BsnsSerInfoMgr.Ins.OpenDay = day;
        return M.CheckOpen(...args);
    };
    assert.deepEqual([check(0), check(5, 0, 0, true), check(5, -1, -1, true), check(5, 29, 5, true), tips], [true, true, true, true, []]);
    assert.deepEqual(
        [check(5, 30, 1, true), check(3, 30, 5, true), check(4, 1, 5, true), check(4, 30), check(4, 30, 1, true, 'x')],
        Array(5).fill(false),
    );
    assert.deepEqual(tips, [
        text(TEXT.mapNeedsTeamLevel, 30),
        text(TEXT.opensOnDayAtLevel, 30, 5),
        text(TEXT.opensOnDayAfterLaunch, 5),
        'x',
    ]);
    assert.deepEqual([M.GetHeroTypeOpenLev(26), M.GetHeroTypeOpenLev(3)], [25, 0]);
});

test('amounts are short and never more than there is', () => {
    assert.deepEqual(
        [0, 99999, 123456, 9999999, 199999999, 230000000, 1234567890123, -250000].map(n => M.MoneyFormate(n)),
        ['0', '99999', '12.3萬', '999萬', '1.99億', '2.3億', '1.23兆', '-25萬'],
    );
});

test('a cell shows an item with its count and levels, and forgets them with the next one', t => {
    player(t, {});
    const cell = slot('quality item item0 chip', 'num str', 'ani');
    const sword = Object.assign(new VQItemInfo(), { ID: 7, TypeID: 90001001 });
    t.mock.method(sword, 'GetAttr', (id: number) => (id === 3 ? 12 : 0));
    M.SetItemByItem(cell, sword);
    assert.deepEqual([cell.str.text, cell.num.text, cell.itemType], ['+12', '', sword]);
    M.SetItemById(cell, 101, 250000);
    assert.deepEqual([cell.str.text, cell.num.text, cell.item.source, cell.quality.source], ['', '25萬', 'coins_png', 'bg023_3_png']);
    M.SetItemById(cell, 1, 24000001);
    assert.deepEqual(
        [cell.item.visible, cell.item0.source, cell.num.text, cell.itemData],
        [false, g.IconInfoMgr.Ins.QueryCard(24000001), '', 24000001],
    );
    M.SetRangeItemById(cell, 2101, 2, 5);
    assert.equal(cell.num.text, text(TEXT.countRange, 2, 5));
    M.SetRangeItemById(cell, 2101, 0, 0);
    M.SetItemById(cell, 0);
    assert.deepEqual([cell.num.text, cell.item.source], ['', '']);
});

test('long names are cut; those of the best cards have an outline', () => {
    const label = new Label(),
        named = (...args: any[]) => {
            M.SetItemName(label, args[0], args[1], args[2]);
            return [label.text, label.stroke];
        };
    assert.deepEqual(
        [named(1, 3000065), named(1, 3000062)[1], named(9999999, 0, TEXT.mapNeedsTeamLevel)[0]],
        [['熔岩鑄將', 2], 0, g.VQComStr.Ins.Get(TEXT.mapNeedsTeamLevel)],
    );
    const row = g.s_item_type.Ins.Query(101)!;
    const was = row.data[1];
    row.data[1] = '六個字的名稱';
    assert.equal(named(101)[0], '六個字的名..');
    row.data[1] = was;
});

/** Lets a window that isn't there note how it is opened. */
function fakeWindow(id: number, calls: unknown[][] = []): unknown[][] {
    WND_INFO[id] = { cls: { Ins: { openFor: (...args: unknown[]) => void calls.push([id, ...args]) } as never }, skin: '' };
    return calls;
}

function tap(part: Component): void {
    part.dispatchEvent(new TouchEvent(TouchEvent.END));
}

test('a touch on a cell opens the tip for its kind, once however often the cell was drawn', t => {
    player(t, {});
    const opened: unknown[][] = [],
        row = slot('', '', 'item1 item2 item3');
    for (const id of [113, 133, 142, 226, 292]) fakeWindow(id, opened);
    const gifts = [{ itemtype: 101, item_data: 5 }, { idItemType: 100001101, unItemAmount: 1 }, { itemtype: 9999999 }];
    for (let n = 0; n < 3; n++) M.ShowGift(gifts, 9, 'item', row);
    assert.deepEqual([row.item1.visible, row.item2.visible, row.item3.visible, row.item3.includeInLayout], [true, true, false, false]);
    tap(row.item1);
    tap(row.item2);
    assert.deepEqual(
        opened.map(call => call.slice(0, 3)),
        [
            [113, false, 101],
            [142, g.s_item_type.Ins.Query(100001101)],
        ],
    );
    opened.length = 0;
    row.item1.itemType = Object.assign(new VQItemInfo(), { ID: 7, TypeID: 90001001 });
    tap(row.item1);
    row.item1.itemType = 90001001;
    tap(row.item1);
    M.SetItemById(row.item1, 1, 24000001);
    tap(row.item1);
    assert.deepEqual(
        opened.map(([id, what, uid]) => [id, (what as { id: number }).id ?? what, uid]),
        [
            [133, 90001001, 7],
            [133, 90001001, 0],
            [226, 24000001, undefined],
        ],
    );
    M.ShowGift(null, 9, 'item', row);
    assert.equal(row.item1.visible, false);

    opened.length = 0;
    const skill = slot('icon lev', 'skilllev skillname');
    for (const id of [2003001, 2004001]) M.showSkillItem(skill, id);
    tap(skill);
    assert.deepEqual(opened, [[292, 2004001]]);
});

test('skills: unlearned ones look like their first level, star skills show no number', t => {
    player(t, {});
    const cell = slot('icon lev lock lock_skill lock1 lock2', 'skilllev');
    M.SetCardSkillIcon(cell, 2003000, false);
    assert.deepEqual(
        [cell.icon.source, cell.lock_skill.visible, cell.skilllev.text, (cell as any).skill_id],
        [M.getSkillRes(2003001), false, '0', 2003001],
    );
    M.SetCardSkillIcon(cell, 0);
    assert.deepEqual([cell.icon.source, cell.lock_skill.visible, cell.skilllev.visible], ['', true, false]);
    M.SetPetSkillIcon(cell, 2003000);
    assert.equal(cell.lock.visible, true);
    const learnable = (state: number) => {
        t.mock.method(g.WndRoleSkillTbl.Ins, 'GetSkillLevUpState', () => state);
        M.SetRoleSkillIcon(cell, 1001000);
        return cell.lock1.visible;
    };
    assert.deepEqual([0, 5, 3, 4].map(learnable), [false, false, true, true]);
    M.SetRoleSkillIcon(cell, 1005004);
    assert.deepEqual([cell.skilllev.text, cell.lock1.visible], ['1', false]);
});

test('elements: the largest group first, ties by the rule of the elements', t => {
    g.s_card.Ins.Query(24000008)!.data[2] = g.GOD_KING_QUALITY;
    const buff = (...types: number[]) =>
        M.GetExpeditionGMBuffArrByTypeId(
            null,
            types.map(n => 24000000 + n),
        );
    assert.deepEqual(
        [buff(1, 2, 3), buff(1, 5, 2), buff(2, 1), buff(2, 3), buff(8, 1), buff()],
        [[2, 1, 3], [1, 1, 2], [1, 2], [2, 3], [101, 1], []],
    );
    t.mock.getter(Object.getPrototypeOf(g.s_card.Ins.Query(24000002)), 'init_ele_type', function (this: { id: number }) {
        return this.id - 24000000;
    });
    assert.deepEqual(buff(1, 3, 4).sort(), [1, 3, 4], 'three equal groups without the usual leader');
});

test('missing items: payment first where it may show, then ways to get them, then a word', t => {
    const { tips } = player(t, { 2101: 3 }),
        asked: string[] = [],
        opened: unknown[][] = [];
    t.mock.method(g.WndConfirm.Ins, 'openFor', (what: string) => {
        asked.push(what);
    });
    for (const id of [114, 220]) fakeWindow(id, opened);
    t.mock.method(g.WndGetMaterial.Ins, 'IsCanBuyBy102', () => true);
    for (const id of [100, 83, 919, 9999999]) M.ItemUnEnoughTips(id, 8);
    assert.deepEqual(
        [asked, opened, tips],
        [
            [text(TEXT.askRechargePremium)],
            [
                [220, 83, 8, true],
                [220, 919, 8, true],
            ],
            [text(TEXT.itemsMissing)],
        ],
    );
    opened.length = 0;
    const withWays = Object.values(g.s_item_cfg.Ins.dicData as Record<string, number[]>).find(row => row[1]! > 1000)![1]!;
    M.ItemUnEnoughTips(withWays, 5);
    assert.deepEqual(opened, [[114, withWays, 5]]);
    g.Config.NOT_SHOW_PAY = true;
    M.ItemUnEnoughTips(100, 8);
    g.Config.NOT_SHOW_PAY = false;
    assert.equal(asked.length, 1);
});

test('ranks: a medal for the first three, the last look for all others', t => {
    player(t, {});
    const row = slot('bg badge posImg', 'user pos title1', 'title0 title3');
    M.showRankUITbl(row, 5, 'badge', 'bg', ['user']);
    assert.deepEqual([row.badge.visible, row.bg.source, row.user.textColor, row.user.stroke], [false, 'q8_bg034_png', 0x8d4a13, 0]);
    M.showRankUITbl(row, 1, 'badge', 'bg', 'user');
    assert.deepEqual([row.badge.source, row.user.stroke], ['vxwd377_1_png', 2]);
    const rec = { val: 1, val2: 2, lev: 3, i64BattlePower: 4, name: '甲', vip: 0 };
    M.ShowRankTotalLevText(row, { ...rec, pos: 3 }, 32);
    assert.deepEqual([row.posImg.source, row.pos.visible], ['vxwd377_3_png', false]);
    M.ShowRankTotalLevText(row, { ...rec, pos: 4 }, 32);
    assert.equal(row.pos.text, g.PKRankToStr(4));
    ExpTeamToptenzMgr.Ins.ParseExpTeamToptenzInfoStart(ExpTeamTopHeader.of({ nPosValve: 8700000, n32ToptenzRecNum: 1 }));
    M.SetEilteRankTop(row);
    assert.equal(row.title1.text, text(TEXT.aheadOfTeams, 100));
});

test('a card turns its bar: the gain floats, the bar ends where the card stands', t => {
    player(t, {});
    const stage = new Stage(),
        bar = new ProgressBar(),
        blink = new Group(),
        card = new g.CardInfo(1, 5000001, 5),
        floats: string[] = [];
    t.mock.method(g.DigitalShowManager.Ins, 'AddUIDgShow', (_: unknown, what: string) => {
        floats.push(what);
    });
    stage.addChild(bar);
    stage.addChild(blink);
    Object.assign(bar, { width: 100, maximum: 100, value: 10 });
    frame();
    card.SetAttr(22, 1);
    card.SetAttr(23, 2);
    const row = g.s_rank_cost.Ins.Query(5, 1)!,
        target = (2 * row.exp) % Math.floor(row.rank_exp / 10);
    M.OnRankingPrgEffect(bar, blink, card, {});
    for (let n = 0; n < 60; n++) frame();
    assert.deepEqual([floats, bar.value], [[`+${row.exp}`], target]);
});

test('marks of low ranks play at double rate; a variation above the maximum ends the old glow', t => {
    player(t, {});
    const bar = Object.assign(new ProgressBar(), { width: 100 }),
        blink = new Group(),
        card = new g.CardInfo(1, 5000001, g.CARD_KIND.mount),
        rates: number[] = [];
    t.mock.method(g.DigitalShowManager.Ins, 'AddUIDgShow', () => {});
    t.mock.method(g.s_rank_cost.Ins, 'Query', () => ({ exp: 10, rank_exp: 100 }));
    t.mock.method(g.CardRankMgr.Ins, 'getHighRankCount', () => 10);
    t.mock.method(UIEffect, 'AddEffectFront', () => Object.assign(new Group(), { SetFrameRateSTD: (rate: number) => rates.push(rate) }));
    card.SetAttr(g.CARD_ATTR.rankSteps, 1);
    for (const rank of [2, 3]) {
        card.SetAttr(g.CARD_ATTR.rank, rank);
        M.OnRankingPrgEffect(bar, blink, card, {});
    }
    assert.deepEqual(rates, [2, 1]);

    const cleared = t.mock.method(UIEffect, 'DelSeqAni');
    card.SetAttr(g.CARD_ATTR.variations, 99999);
    M.OnVariancePrgEffect(bar, blink, card, 1);
    assert.equal(cleared.mock.calls[0].arguments[0], blink);
});
