import assert from 'node:assert/strict';
import { test } from 'node:test';
import { NetMgr, Observer, UIMgr } from '#core';
import { EVT_GUILD_INFO, GUILD_JOB, MyGuildInfo, VQComAttrMgr, VQGuildMgr, WND } from '#game';
import { FBHPInfo, FBHPInfoMgr, s_fb_levup, WndFamilyCreate, WndMyFBHPInfo } from '#late';
import { run } from '../../../tools/dev/testStage';

NetMgr.SendMsgToServer = () => true;

test('who has founded a guild leaves the window for it, even if the answer was lost', t => {
    t.mock.method(VQComAttrMgr.Ins, 'QueryAmount', () => 1000);
    UIMgr.Ins.OpenWindow(WND.guildCreation);
    run(100);
    const wnd = WndFamilyCreate.Ins;
    wnd['found']('試劍堂');
    VQGuildMgr.Ins.SetMyGuildInfo(MyGuildInfo.of({ idGuild: 5, job: GUILD_JOB.leader }));
    Observer.dispatchEvent(EVT_GUILD_INFO);
    assert.equal(wnd.IsSkinShow(), true);
    run(100);
    assert.equal(wnd.IsSkinShow(), false);
});

test('a door shows its beasts each time it is opened', t => {
    t.mock.method(FBHPInfoMgr.Ins, 'GetFBHPInfo', () => FBHPInfo.of({ u8idType: 1 }));
    t.mock.method(s_fb_levup.Ins, 'Query', () => ({ body: 'beast', lev: 1, fb_name: '' }));
    const bodies = () => WndMyFBHPInfo.Ins.GetCurSkinF()!.prect_1.numChildren;
    for (let opening = 0; opening < 2; opening++) {
        UIMgr.Ins.OpenWindow(WND.guildBattleOwnDoor);
        run(100);
        assert.equal(bodies(), 1);
        UIMgr.Ins.CloseWindow(WND.guildBattleOwnDoor);
        run(1000);
        assert.equal(bodies(), 0);
    }
});
