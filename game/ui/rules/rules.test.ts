import assert from 'node:assert/strict';
import { test } from 'node:test';
import { UIMgr } from '#core';
import { TopComLogic, ui, VQComStr, WND, WND_ID_CFG, WndDescription, type WndRule } from '#game';
import { TEXT } from '#texts';
import { run, tap } from '../../../tools/dev/testStage';

Object.assign(VQComStr.Ins.dicData, {
    1: 'Title',
    2: 'First\n<font color=0xff0000>second</font>',
    3: 'Third',
    [TEXT.rulesTitle]: 'Rules',
    [TEXT.description]: 'About',
    [TEXT.teamBuffTitle]: 'Team',
    [TEXT.teamBuffRules]: 'Gains',
});

test('a rule window shows texts by id or as they are, under their title or the usual one', () => {
    const cases: [open: () => void, id: number, title: string, text: string][] = [
        [() => ui.openFor(184, 1, 2), 184, 'Title', 'First\nsecond'],
        [() => ui.openFor(184, 0, 3), 184, 'Rules', 'Third'],
        [() => ui.openFor(184, 2, 2), 184, 'Rules', 'First\nsecond'],
        [() => ui.openFor(184, 'Own', 'words'), 184, 'Own', 'words'],
        [() => ui.openFor(185, 1, [3, 3]), 185, 'Title', 'Third\n\nThird'],
        [() => ui.openFor(WND.teamBuff), WND.teamBuff, 'Team', 'Gains'],
        [() => ui.openFor(319, 'A box'), 319, 'About', 'A box'],
    ];
    for (const [open, id, title, text] of cases) {
        open();
        run(400);
        const skin = UIMgr.Ins.QuerySkin(id) as unknown as NonNullable<WndRule['curSkin']>;
        assert.deepEqual([skin.frame.title, skin.txt.text], [title, text]);
    }
    tap(WndDescription.Ins.curSkin!.close);
    run(1000);
    assert.deepEqual(
        [184, 185, 319].map(id => UIMgr.Ins.IsWndVisible(id)),
        [true, true, false],
    );
});

test('windows are found by name; without a feature in front no tab is', () => {
    assert.deepEqual([WND_ID_CFG.WndRule, WND_ID_CFG[184]], [184, 'WndRule']);
    assert.equal(TopComLogic.Ins.GetOpnLogTop(), 0);
});
