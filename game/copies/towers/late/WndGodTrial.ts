import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ACTIVITY,
    ActivityObserver,
    AllPKMgr,
    ATTR,
    DEPTH,
    ELEMENT_SENDAI_OPN_LEV,
    ELEMENT_SENDAI_PREVIEW_LEV,
    EVT_ACHIEVE_PROGRESS,
    EVT_ACTIVITY_SWITCH,
    EVT_BOSS_HELP,
    EVT_COPY_SWEPT,
    EVT_GOD_TRIAL_RANK,
    EVT_GOD_TRIAL_REPLAY,
    EVT_GOD_TRIAL_SEASON,
    EVT_GOD_TRIAL_SIGN_STATE,
    EVT_GOD_TRIAL_SIGN_UP,
    EVT_MAP_PACKAGES,
    EVT_PK_FORMATION,
    EVT_PK_INFO,
    EVT_RANK,
    EVT_RANK_DETAILS,
    EVT_TOWER_PROGRESS,
    FLAG,
    Flag,
    GOD_TRIAL_BEHELP_COUNT,
    GOD_TRIAL_HELP_COUNT,
    goTimerSAuto,
    MainCommon,
    ownAttr,
    RANK_TYPE,
    s_gift,
    s_map,
    SENDAI_OPN_LEV,
    SENDAI_SWEEP_PREVIEW_GIFT,
    SendaiMgr,
    SkinSkillMgr,
    TROOP,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    VQTrupFormationMgr,
    WND,
} from '#game';
import {
    GUIDE_PROMPT,
    FLOOR_STATE,
    formationDot,
    BossHelpMgr,
    GodGiftMgr,
    hasRoomForAwards,
    MsgVX2,
    s_sendai_rank,
    SendaiFlag,
    SendaiSeasonMgr,
    SendaiTowerMgr,
    showTower,
    showTowerAwards,
    towerSky,
    TRIAL_DOT,
    TRIAL_TEAMS,
    TROOP_OVERVIEW,
    WndFamilyGuide,
    WndSlcb,
    WndTowerFight,
} from '#late';
import type { GodTrialSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.godTrial;
/** Tells `WndAskHelp` which boss it is about. */
const ASK_FOR_TRIAL = 2;
const STR_RULES = [TEXT.godTrialRulesTitle, TEXT.godTrialRules];
/** By the number of teams that fight. */
const TEAM_PROMPTS: Readonly<Record<number, number | undefined>> = { 2: GUIDE_PROMPT.twoTeams, 3: GUIDE_PROMPT.threeTeams };

/** The main tower of the god trial, and the season that runs on it. */
export class WndGodTrial extends WndTowerFight<GodTrialSkin> {
    static get Ins(): WndGodTrial {
        return Ins(WndGodTrial);
    }
    static wnd = { id: WND.trialTower, skin: 'GodTrialSkin', zVal: DEPTH.trialTower, need_black: true };

    protected get autoParts() {
        return this.curSkin?.foot;
    }

    openFor(): void {
        if (MainCommon.requireLevel(SENDAI_OPN_LEV)) UIMgr.Ins.OpenWindow(WND.trialTower);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.auto.formation = WND.multiTeamSetup;
        const skin = this.curSkin!;
        this.AddEvtObj(skin.foot.bt_fight, this.onFight);
        this.AddEvtObj(skin.foot.js_g2, () => ui.openFor(WND.floorGifts, TYPE));
        this.AddEvt('wdzr', this.openFormation);
        this.AddEvt('bt_hbsd', () => ui.openFor(WND.godMercenaryShop));
        this.AddEvt('god_gift1', () => ui.openFor(WND.trialRechargeGift));
        this.AddEvt('bt_rank', () => ui.openFor(WND.trialSeasonRank));
        this.AddEvt('ckdw_g', () => ui.openFor(WND.trialTierPreview, SendaiSeasonMgr.Ins.HasSignUp()));
        this.AddEvt('vcd', () => SendaiTowerMgr.Ins.replay());
        this.AddEvt('sdan', () => ui.openFor(WND.trialSweep));
        this.AddEvt('reqHelp', () => ui.openFor(WND.askBossHelp, ASK_FOR_TRIAL));
        this.AddEvt('bt_fight1', () => this.onSignUp(true));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(STR_RULES[0]), ui.text(STR_RULES[1])));
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin!;
        for (const event of [EVT_GOD_TRIAL_RANK, EVT_PK_INFO, EVT_GOD_TRIAL_SEASON, EVT_RANK, EVT_RANK_DETAILS, EVT_GOD_TRIAL_SIGN_UP])
            this.listen(Observer, event, this.updTop);
        this.listen(Observer, EVT_GOD_TRIAL_SIGN_STATE, () => {
            this.onSignUp(false);
            this.updTop();
        });
        this.listen(Observer, EVT_GOD_TRIAL_SEASON, this.reqDetailTop);
        this.listen(ActivityObserver, ACTIVITY.newServerSeason, this.updTop);
        for (const event of [
            EVT_ACHIEVE_PROGRESS,
            EVT_TOWER_PROGRESS,
            EVT_COPY_SWEPT,
            EVT_PK_FORMATION,
            EVT_MAP_PACKAGES,
            EVT_GOD_TRIAL_REPLAY,
        ])
            this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_BOSS_HELP, this.UpdateHelpInfo);
        for (const count of [ATTR.trialHelpsReceived, ATTR.trialHelpsGiven]) this.listen(VQAttrObserver, count, this.UpdateHelpInfo);
        this.bindDot(skin.sdan.flag, FLAG.sendai, () => Flag.Get(FLAG.sendai, TRIAL_DOT.freeSweep, TYPE));
        this.bindDot(skin.wdzr.flag, ...formationDot(...TRIAL_TEAMS.slice(0, SendaiMgr.Ins.teamCount)));
        this.bindDot(skin.god_gift1.flag, FLAG.attMap, () => GodGiftMgr.Ins.hasGift());
        this.every(1000, this.upSlcbTime);

        SendaiFlag.Ins.onLoginFlag(TYPE);
        VQTrupFormationMgr.Ins.ReqGmPvpFormation(TROOP.godTrial);
        SkinSkillMgr.Ins.reqTrupSkinSkillInfo(TROOP.godTrial);
        SendaiSeasonMgr.Ins.askSeason();
        if (!SendaiSeasonMgr.Ins.isCrossServer) this.reqDetailTop();
        this.noticeTeams();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            towers = SendaiTowerMgr.Ins,
            floor = SendaiMgr.Ins.GetCurFloor(TYPE);
        if (!skin) return;
        ui.SetImg(skin.bk, towerSky());
        showTower(skin.tower, TYPE);
        showTowerAwards(skin.foot, TYPE);
        MainCommon.ShowGift(s_gift.Ins.QueryImm(SENDAI_SWEEP_PREVIEW_GIFT), 1, 'sweep', skin.foot);
        ui.ShowCtrl(skin.foot.max, false);
        const isPreviewed = floor > ELEMENT_SENDAI_PREVIEW_LEV && floor <= ELEMENT_SENDAI_OPN_LEV;
        ui.SetText(skin.foot.note, isPreviewed ? ui.text(TEXT.elementTowersOpenAtFloor, ELEMENT_SENDAI_OPN_LEV) : '');
        ui.SetStr(skin.foot.num, TEXT.trialTeamsNeeded, SendaiMgr.Ins.teamCount);
        ui.ShowCtrl(skin.sdan, towers.OpenSweep(TYPE));
        ui.SetBtnText(skin.sdan, ui.text(TEXT.sweepTrial, towers.sweepsLeft()));
        ui.showInLayout(skin.god_gift1, GodGiftMgr.Ins.hasGift());
        ui.showInLayout(skin.vcd, towers.hasReplay);
        this.updTop();
        this.upSlcbTime();
    }

    // Fights

    private openFormation(): void {
        ui.openFor(WND.multiTeamSetup, TROOP_OVERVIEW, TROOP.godTrial, SendaiMgr.Ins.teamCount);
    }

    protected override hasTeam(): boolean {
        return SendaiTowerMgr.Ins.IsSetPos();
    }

    protected override onFight(): void {
        const canFight = SendaiTowerMgr.Ins.getSenDaiFightState(SendaiMgr.Ins.getCurMapId(TYPE)) === FLOOR_STATE.canFight;
        if (!canFight || this.hasTeam()) return super.onFight();
        ui.refuse(TEXT.trialTeamsNeedGods);
        this.openFormation();
    }

    /** @param help asks others to fight the floor in the player's place @param whom see `WndAskHelp` */
    ReqFight(help = false, whom = 0): void {
        if (!help) return this.onFight();
        const map = SendaiMgr.Ins.getCurMapId(TYPE),
            level = s_map.Ins.Query(map)?.needlev ?? 0;
        if (ownAttr(ATTR.level) < level) return void ui.refuse(TEXT.stageBossFightNeedsLevel, level);
        if (!hasRoomForAwards()) return this.auto.EndLsn();
        Observer.dispatchEvent(EVT_ACTIVITY_SWITCH, ACT_TYPE.bossHelp);
        BossHelpMgr.Ins.ReqHelp(map, whom);
        UIMgr.Ins.CloseWindow(WND.stageBoss);
    }

    private UpdateHelpInfo(): void {
        const wait = BossHelpMgr.Ins.GetBeHelpCD2(),
            canAsk = Math.max(0, GOD_TRIAL_BEHELP_COUNT - ownAttr(ATTR.trialHelpsReceived)),
            canGive = Math.max(0, GOD_TRIAL_HELP_COUNT - ownAttr(ATTR.trialHelpsGiven));
        ui.SetText(this.curSkin?.num1, `${canAsk}/${GOD_TRIAL_BEHELP_COUNT}`);
        ui.SetStr(this.curSkin?.num2, TEXT.trialHelpsToGive, `${canGive}/${GOD_TRIAL_HELP_COUNT}`);
        const mayAsk = canAsk > 0 && !VQActivityMapMgr.Ins.IsDone(TYPE);
        for (const part of [this.curSkin?.reqHelp, this.curSkin?.num1]) ui.showInLayout(part, mayAsk);
        ui.SetBtnText(this.curSkin?.reqHelp, wait > 0 ? goTimerSAuto(wait) : ui.text(TEXT.askTrialHelp));
        const why = BossHelpMgr.Ins.whyNotAsk(SendaiMgr.Ins.getCurMapId(TYPE));
        ui.toggleAbleShow(this.curSkin?.reqHelp, !why, why);
    }

    /** Tells once that from now on two, then three teams fight. */
    private noticeTeams(): void {
        const prompt = TEAM_PROMPTS[SendaiMgr.Ins.teamCount];
        if (prompt && WndFamilyGuide.Ins.openOnce(prompt)) this.auto.EndLsn();
    }

    // The season

    /** Signs the player up, if that is possible now. */
    private onSignUp(isByPlayer: boolean): void {
        const season = SendaiSeasonMgr.Ins;
        if (SendaiMgr.Ins.GetCurFloor(TYPE) <= 1) {
            if (isByPlayer) ui.refuse(TEXT.signUpNeedsOneFloor);
        } else if (season.canSignUp()) MsgVX2.SendaiCSBattleSignUp().send();
    }

    /** Asks for the top list again once it is a minute old. */
    private reqDetailTop(): void {
        const list = AllPKMgr.Ins.GetData(RANK_TYPE.godTrial);
        if (SendaiSeasonMgr.Ins.isCrossServer || list.IsRankInfoExpired()) SendaiSeasonMgr.Ins.askTop();
    }

    private updTop(): void {
        const { curSkin: skin } = this,
            season = SendaiSeasonMgr.Ins;
        if (!skin) return;
        const tier = season.isCrossServer ? s_sendai_rank.Ins.Query(season.GetRankType()) : undefined,
            isRanked = season.isRanked(),
            award = isRanked ? season.getOwnAward() : [];
        ui.SetImg(skin.dw_bg, `tier_${tier?.id ?? 1}_png`);
        ui.SetText(skin.dw_tyitle, tier?.desc ?? '');
        ui.showInLayout(skin.ckdw_g, season.isCrossServer);
        ui.SetText(
            skin.title,
            isRanked
                ? ui.text(TEXT.aheadOfPlayers, season.GetGodTrialRank().toFixed(2))
                : ui.text(season.HasSignUp() ? TEXT.signedUpForContest : TEXT.godTrialContest),
        );
        ui.ShowCtrl(skin.G1, award.length > 0);
        MainCommon.ShowGift(award, 3, 'js_item', skin);
        ui.ShowCtrl(skin.G2, isRanked && !award.length);
        ui.ShowCtrl(skin.bt_fight1, !isRanked);
        ui.SetBtnText(skin.bt_fight1, ui.text(season.HasSignUp() ? TEXT.signedUpForContest : TEXT.signUpForContest));
        ui.SetEnable(skin.bt_fight1, season.canSignUp());
        ui.ShowCtrl(skin.bt_rank.flag, WndSlcb.Ins.SlphFlag);
    }

    private upSlcbTime(): void {
        this.UpdateHelpInfo();
        const season = SendaiSeasonMgr.Ins;
        ui.SetText(this.curSkin?.left_time, season.isCrossServer ? season.GetLeftTimeStr() : season.getNewServerTime());
    }
}
