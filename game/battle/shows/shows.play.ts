/*
 * Gives the samples for the show editor and the detail window, and one walk that picks and plays
 * each show in the editor's list. A show must leave no role busy before the next row is tapped,
 * and after closing the editor a stage fight has to come up.
 */
import { UIMgr } from '#core';
import { BattleEventMgr, RoleMgr, SkillShowMgr, ui, WND } from '#game';
import type { Plays } from '#play';

const EDITOR = WND.skillShowEditor;

export default {
    samples: {
        // The sweep adds a row, which is no show yet, and nobody has left his place; what is saved goes to the clipboard.
        [WND.skillShowEditor]: { quiet: ['play', 'save', 'RunBack'] },
        [WND.skillShowDetail]: () => ui.openFor(WND.skillShowDetail, '3 跑回原位', '0 ms  [12]'),
    },
    ways: {
        'the editor plays every show': async p => {
            UIMgr.Ins.OpenWindow(EDITOR);
            await p.type(EDITOR, 'targets', '2-1,2-2,2-3,2-7');
            p.part(EDITOR, 'targets').dispatchEventWith('focusOut');
            for (const [index, { id }] of SkillShowMgr.Ins.OrgData.entries()) {
                await p.tap(await p.row(EDITOR, 'list', show => show.id === id));
                await p.tap(EDITOR, 'play');
                // The index comes from `OrgData`, so the list must keep that order. Round 0 must
                // hold throughout, as the last wait takes a round above 0 for the stage fight.
                p.equal([p.part(EDITOR, 'list').list.selectedIndex, BattleEventMgr.Ins.GetCurRound()], [index, 0], 'Row and round');
                await p.until(() => !RoleMgr.Ins.IsAnyRoleInBusy(false), 10, `the end of show ${id}`);
            }
            await p.tap(EDITOR, 'close');
            await p.until(() => BattleEventMgr.Ins.GetCurRound() > 0, 20, 'the next stage fight');
        },
    },
} satisfies Plays;
