import { UIMgr } from '#core';
import { RoleMgr, SkillShowMgr, ui, WND } from '#game';
import type { Plays } from '#play';

const EDITOR = WND.skillShowEditor;

export default {
    samples: {
        [WND.skillShowDetail]: () => ui.openFor(WND.skillShowDetail, '3 跑回原位', '0 ms  [12]'),
    },
    ways: {
        'the editor plays every show': async p => {
            UIMgr.Ins.OpenWindow(EDITOR);
            await p.type(EDITOR, 'targets', '2-1,2-2,2-3,2-7');
            p.part(EDITOR, 'targets').dispatchEventWith('focusOut');
            for (const { id } of SkillShowMgr.Ins.OrgData) {
                await p.tap((await p.row(EDITOR, 'list', show => show.id === id)).skillid.parent);
                await p.tap(EDITOR, 'play');
                await p.until(() => !RoleMgr.Ins.IsAnyRoleInBusy(false), 10, `the end of show ${id}`);
            }
            await p.tap(EDITOR, 'close');
            await p.until(() => !RoleMgr.Ins.GetRole(1, 1));
        },
    },
} satisfies Plays;
