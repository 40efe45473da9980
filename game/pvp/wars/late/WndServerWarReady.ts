import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BattleMgr,
    EVT_SERVER_WAR,
    EVT_SERVER_WAR_DETAILS,
    EVT_SERVER_WAR_TARGETS,
    MainCommon,
    MSB_PK_3ROUND_SWITCHER,
    NumToChNum,
    ownAttr,
    partN,
    s_battle_skip,
    SER_WAR_PT_NUM,
    SER_WAR_TGT_NUM,
    SERVER_WAR_SKIP_TEAM_OPEN_LEV,
    SKIP_OPEN_LEV_SERVER_WAR,
    SVR_WAR_READY_CD,
    ui,
    VQAttrObserver,
    VQServerIpMgr,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import { guardOf, KFBattleMgr, MsgML2, SerWarAB, ServerWarDataMgr, showPkTarget, VQMsbPkInfoMgr, WindowFights } from '#late';
import type { ServerWarReadySkin } from '#types';
import { TEXT } from '#texts';

/** The strongest target, who is worth all stars. */
const STRONGEST = 3;

const war = () => ServerWarDataMgr.Ins;

/** The three targets of a checkpoint. It can go on by itself from one checkpoint to the next. */
export class WndServerWarReady extends WndBase<ServerWarReadySkin> {
    static get Ins(): WndServerWarReady {
        return Ins(WndServerWarReady);
    }
    static wnd = { id: WND.serverWarReady, skin: 'ServerWarReadySkin', need_black: true };

    private nPhase = 0;
    /** Fights show no battle, where that is allowed. */
    private _skipReport = true;
    /** Fights begin without a look at the rival's teams. */
    private mIsSkipTeam = false;
    private readonly auto = new WindowFights({
        holdTime: SVR_WAR_READY_CD,
        wnd: () => SerWarAB.Ins.wnd(),
        CheckBattleType: kind => kind === ACT_TYPE.serverWar,
        canGoOn: () => KFBattleMgr.Ins.Iskfzopen() && war().GetCurPhase() < SER_WAR_PT_NUM,
        fight: () => this.DoReqBattle(war().GetTargetID(STRONGEST - 1), STRONGEST),
    });

    /** @param phase the checkpoint, from 0 */
    OpenFor(phase: number): void {
        this.nPhase = phase;
        UIMgr.Ins.OpenWindow(WND.serverWarReady);
    }

    // What the battle asks and tells

    GetIsInAutoBoss(): boolean {
        return this.auto.IsLsning();
    }
    getIsSkipTeam(): boolean {
        return this.mIsSkipTeam || this._skipReport;
    }
    CloseAutoboss(): void {
        this.auto.EndLsn();
    }
    // Empty: the automatic mode sees by itself that a fight runs, or was won.
    SetIsInBOSS(): void {}
    OpnAutoBoss(): void {}

    // The window

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (let slot = 1; slot <= SER_WAR_TGT_NUM; slot++)
            this.AddEvtObj(partN(this.curSkin, 'user_', slot)?.PKBtn, () => this.OnBtnFight(slot));
        this.AddEvt('auto_time1', () => {
            this._skipReport = ui.IsSelected(this.curSkin?.auto_time1);
            this.updSkipTeamBtnShow();
        });
        this.AddEvt('auto_time2', this.onSkipTeam);
        this.AddEvt('auto_time', this.OnAutoFight);
        this.AddEvt('giveup', this.OnBtnGiveUp);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SERVER_WAR, this.OnUserInfoUpd);
        this.listen(Observer, EVT_SERVER_WAR_TARGETS, this.RefreshTargetInfo);
        this.listen(Observer, EVT_SERVER_WAR_DETAILS, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.updSkipTeamBtnShow);
        // The automatic mode of the road of checkpoints shows itself here, too.
        for (const mode of [this.auto, SerWarAB.Ins]) this.untilHidden(mode.OnWndShow(this.curSkin));
        this.CheckRefreshTarget();
    }

    private CheckRefreshTarget(): void {
        if (war().HasTarget()) this.RefreshTargetInfo();
        else this.askOnce(() => MsgML2.QuerySWTargetInfo().send());
    }
    private RefreshTargetInfo(): void {
        if (war().HasTarget()) KFBattleMgr.Ins.UpdTargetInfos(this.nPhase, war().GetInfo().ArrTargetID);
        this.OnUpdateUI();
    }

    private OnUserInfoUpd(): void {
        const phase = war().GetCurPhase();
        if (phase >= SER_WAR_PT_NUM || phase !== this.nPhase) return this.SimpleClose();
        this.OnUpdateUI();
        this.CheckRefreshTarget();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        skin.frame.title = ui.text(TEXT.stageNumber, NumToChNum(this.nPhase + 1));
        for (let slot = 1; slot <= SER_WAR_TGT_NUM; slot++) {
            const id = war().GetTargetID(slot - 1),
                target = id ? KFBattleMgr.Ins.GetTargetInfos(this.nPhase, id) : guardOf(slot);
            showPkTarget(partN(skin, 'user_', slot), target, {
                place: ui.text(TEXT.warStars, slot),
                from: (id && VQServerIpMgr.Ins.Get_s_serverip(target?.nGsid ?? 0)?.region_P) || ' ',
                isWeaker: !!target && target.nBattlePower < ownAttr(ATTR.battlePower),
            });
        }
        this.updSkipTeamBtnShow();
    }

    // Quicker fights

    private get canskipReport(): boolean {
        const type = ACT_TYPE.serverWar;
        return !!s_battle_skip.Ins.getByActType(type)?.canSkip(type, 1, null) && MainCommon.CheckTeamLev(SKIP_OPEN_LEV_SERVER_WAR);
    }
    get skipFight(): boolean {
        return this.canskipReport && this._skipReport;
    }

    /** Low levels may skip the look at the teams, high ones the whole battle. */
    private updSkipTeamBtnShow(): void {
        const skin = this.curSkin,
            maySkipTeams = !this.canskipReport && MainCommon.CheckTeamLev(SERVER_WAR_SKIP_TEAM_OPEN_LEV);
        if (!maySkipTeams) this.mIsSkipTeam = false;
        ui.showInLayout(skin?.tg_g1, this.canskipReport);
        ui.showInLayout(skin?.tg_g, maySkipTeams);
        ui.SetSelected(skin?.auto_time1, this.skipFight);
        ui.SetSelected(skin?.auto_time2, this.mIsSkipTeam);
        const word = this.skipFight ? TEXT.fightWarAtOnce : this.mIsSkipTeam ? TEXT.fastWarFight : TEXT.attackOpponent;
        for (let slot = 1; slot <= SER_WAR_TGT_NUM; slot++) ui.SetBtnText(partN(skin, 'user_', slot)?.PKBtn, ui.text(word));
    }

    private onSkipTeam(): void {
        this.mIsSkipTeam = ui.IsSelected(this.curSkin?.auto_time2);
        this.CloseAutoboss();
        this.OnUpdateUI();
    }

    // Fights

    private OnBtnFight(slot: number): void {
        const id = war().GetTargetID(slot - 1);
        if (this.mIsSkipTeam || this.skipFight || !MSB_PK_3ROUND_SWITCHER) this.DoReqBattle(id, slot);
        else ui.openFor(WND.multiTeamPeek, this.nPhase, id, slot - 1);
    }

    /** @param id 0 for the slot's guard */
    private DoReqBattle(id: number, slot: number): void {
        const { nPhase, skipFight } = this;
        if (id) VQMsbPkInfoMgr.Ins.queryMsbPKShowInfo(id);
        const isAsked = id
            ? BattleMgr.Ins.ReqSerWarBattle(id, slot, nPhase, skipFight)
            : BattleMgr.Ins.ReqSerWarBattleROBIT(nPhase, slot, skipFight);
        if (!isAsked) this.CloseAutoboss();
    }

    private OnAutoFight(): void {
        const mode = SerWarAB.Ins.IsLsning() ? SerWarAB.Ins : this.auto;
        if (BattleMgr.Ins.requests.refuseIfBusy()) return mode.EndLsn();
        if (!KFBattleMgr.Ins.Iskfzopen()) ui.refuse(TEXT.serverWarHours);
        mode.toggle();
        this.mIsSkipTeam = false;
        this.OnUpdateUI();
    }

    /** The next checkpoint, without stars for this one. */
    private OnBtnGiveUp(): void {
        if (BattleMgr.Ins.InSerWarBattle()) return void ui.refuse(TEXT.serverWarFightRunning);
        WndConfirm.Ins.openForFilter(ui.text(TEXT.askGiveUpWarStage), YES_NO, null, () => {
            const phase = war().GetCurPhase();
            if (phase !== this.nPhase || phase >= SER_WAR_PT_NUM) return;
            if (MsgML2.QuerySWGiveUp(phase).send()) this.SimpleClose();
        });
    }
}
