import { Ins, UIMgr } from '#core';
import {
    AutoBattleMgr,
    BattleMgr,
    CfgOpFunc,
    CHOICE,
    DEPTH,
    IDLE_TIP_OPENLV,
    JUMP,
    MainCommon,
    openInFront,
    SessionMgr,
    TASK_TYPE,
    TaskMgr,
    ui,
    WND,
    WndBase,
    WndBattleChatEx,
    WndSweepConfirm,
} from '#game';
import { WndCopyTeamDetail } from '#late';
import type { IdleTipSkin } from '#types';

function isPlayingByItself(): boolean {
    const battle = BattleMgr.Ins;
    return !!(
        WndBattleChatEx.Ins.autoBoss ||
        WndCopyTeamDetail.Ins.isAutoFight ||
        WndCopyTeamDetail.Ins.isAutoTime ||
        AutoBattleMgr.Ins.curAutoObj?.wnd() ||
        (battle.IsInBattle() && !battle.isStageFight)
    );
}

/** What a player who does nothing could do. */
export class WndIdleTip extends WndBase<IdleTipSkin> {
    static get Ins(): WndIdleTip {
        return Ins(WndIdleTip);
    }
    static wnd = { id: WND.idleTip, skin: 'IdleTipSkin', zVal: DEPTH.prompt, need_black: true };

    openFor(): void {
        if (MainCommon.CheckOpen(IDLE_TIP_OPENLV) && WndSweepConfirm.Ins.needCheck(CHOICE.idleTip) && !isPlayingByItself())
            UIMgr.Ins.OpenWindow(WND.idleTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const leaveFor = (go: () => unknown) => () => {
            go();
            this.SimpleClose();
        };
        this.AddEvtObj(
            this.curSkin?.tip1.join,
            leaveFor(() => openInFront(WND.biography)),
        );
        this.AddEvtObj(
            this.curSkin?.tip2.join,
            leaveFor(() => CfgOpFunc(JUMP.materialMaps)),
        );
        this.AddEvt('check', () => SessionMgr.Ins.setSession(CHOICE.idleTip, !ui.IsSelected(this.curSkin?.check)), this, 'change');
    }

    override OnInit(): void {
        super.OnInit();
        ui.SetSelected(this.curSkin?.check, false);
        ui.showInLayout(this.curSkin?.tip1, !TaskMgr.Ins.reachLastChapter(TASK_TYPE.biography));
        ui.showInLayout(this.curSkin?.tip2, ui.isBuilt(WND.materialMaps));
    }
}
