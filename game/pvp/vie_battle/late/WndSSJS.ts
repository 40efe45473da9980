import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BattleMgr,
    DEPTH,
    EVENT_RANK,
    EVT_ACTIVITY_MAPS,
    EVT_RANK,
    EVT_SERVER_DAY,
    EVT_VIE_ALTAR,
    EVT_VIE_ALTARS,
    EVT_VIE_FIGHTS,
    EVT_VIE_HOLDER,
    EVT_VIE_SCORES,
    ITEM,
    MainCommon,
    MsgCard2,
    MsgML,
    ownAttr,
    partN,
    RANK_TYPE,
    s_map,
    SSJS_SD_VIP_LEV,
    SWEEP,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import {
    MsgVX2,
    RankDataMgr,
    s_vie_battle,
    showFights,
    showWaits,
    SSJS_DOT,
    SSJSFlag,
    VIE_PERIODS,
    VieBattleMgr,
    VQSSJSMgr,
    WindowFights,
    WndSSJSFight,
} from '#late';
import type { VieBattleSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.vieGuard;
/** What the window scrolls to. */
export const VIE_JUMP = { none: 0, guard: 1, altar: 2 } as const;
const BEST = 3;

const STR_RULES = [TEXT.altarRulesTitle, TEXT.altarRules] as const;

const clock = (hour: number, minute: number) => [hour, minute].map(it => String(it).padStart(2, '0')).join(':');

/** The vie battle: a chain of guards, and the altars that players hold. */
export class WndSSJS extends WndBase<VieBattleSkin> {
    static get Ins(): WndSSJS {
        return Ins(WndSSJS);
    }
    static wnd = { id: WND.vieBattle, skin: 'VieBattleSkin', zVal: DEPTH.vieBattle, need_black: true };

    private jump_type: number = VIE_JUMP.none;
    private readonly auto = new WindowFights({
        holdTime: 5000,
        wnd: () => this.wndId,
        CheckBattleType: kind => kind === TYPE,
        fight: () => this.onFight(),
        DoUpdChk: () => this.showAuto(),
    });

    /** @param jump one of `VIE_JUMP` */
    OpenFor(jump: number = VIE_JUMP.none): void {
        this.jump_type = jump;
        UIMgr.Ins.OpenWindow(WND.vieBattle);
    }
    openFor(jump?: number): void {
        this.OpenFor(jump);
    }

    /** Nothing is left to sweep: today's progress has come up to the best one. */
    get IsMax(): boolean {
        const { IsMapMax, CurMapId, MaxMapId } = VQSSJSMgr.Ins;
        return IsMapMax || CurMapId >= MaxMapId;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!,
            mgr = VQSSJSMgr.Ins;
        s_map.Ins.GetMapArr(TYPE).forEach(([id, name], i) => {
            const node = partN(skin, 'guard', i + 1);
            ui.SetText(node?.title, name);
            ui.AddClickCTEvt(node, () => ui.openFor(WND.vieBattleGuardAward, id), this);
        });
        for (const altar of s_vie_battle.Ins.VieMapArray) {
            const node = partN(skin, 'altar', altar.id);
            MainCommon.SetSSJSAltar(node, altar);
            ui.AddClickCTEvt(node, () => ui.openFor(WND.vieBattleAltar, altar.id), this);
        }
        this.AddEvt('cur_guard', () => this.ScrollToPos());
        this.AddEvt('cur_altar', () => this.ScrollToPos(true));
        this.AddClickCTEvt('fight', this.onFight);
        this.AddClickCTEvt('auto_fight', this.onAutoFight);
        this.AddClickCTEvt('btn_yjsd', this.onSweep);
        this.AddEvt('inspire', () => mgr.DoPersionGuWu());
        this.AddEvt('bp_inspire', () => mgr.DoBPGuWu());
        this.AddEvt('add', () => mgr.OnBuyFightNum());
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...STR_RULES));
        this.AddEvt('btn_jifen', () => ui.openFor(WND.eventRank, EVENT_RANK.altar));
        this.AddEvt('bp_jf', () => ui.openFor(WND.eventRank, EVENT_RANK.altarGuilds));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_VIE_ALTARS, EVT_VIE_ALTAR, EVT_VIE_HOLDER, EVT_VIE_SCORES, EVT_VIE_FIGHTS, EVT_ACTIVITY_MAPS])
            this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_RANK, this.setTopThree);
        for (const id of [ATTR.vipLevel, ATTR.vieInspireLevel]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        SSJSFlag.Ins.RegToListnen(this.showDot, this);
        this.untilHidden(() => SSJSFlag.Ins.UnRegFromListnen(this.showDot, this));
        this.every(1000, this.OnTimerUpdateCD);
        this.untilHidden(this.auto.OnWndShow(this.curSkin));
        MsgCard2.CreateQueryRankInfo(RANK_TYPE.vieBattle, 0, BEST - 1).send();
        const askScores = () => MsgVX2.VieBattleRankScore().send();
        askScores();
        // Whatever an altar scores also comes as points to spend.
        this.listen(VQAttrObserver, ITEM.viePoints, askScores);
        for (const event of [EVT_VIE_ALTARS, EVT_SERVER_DAY]) this.listen(Observer, event, askScores);
        if (this.jump_type) this.ScrollToPos(this.jump_type === VIE_JUMP.altar);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            mgr = VQSSJSMgr.Ins;
        if (!skin) return;
        this.showDot();
        this.showGuards();
        for (const altar of s_vie_battle.Ins.VieMapArray)
            MainCommon.SetSSJSAltar(partN(skin, 'altar', altar.id), altar, mgr.GetUserInfo(altar.id));
        showFights(skin);
        const held = VieBattleMgr.Ins.CurOccupy;
        ui.SetText(skin.held, held ? ui.text(TEXT.altarHeld, held.map_name) : ui.text(TEXT.noAltarHeld));
        this.setTopThree();
        this.OnTimerUpdateCD();
    }

    private showDot(): void {
        ui.ShowCtrl(this.curSkin?.fight_flag, SSJSFlag.Ins.getFlag(SSJS_DOT.guards));
    }

    private showGuards(): void {
        const skin = this.curSkin!,
            { CurMapId, NextMapId, IsMapMax, IsFirst } = VQSSJSMgr.Ins,
            isVip = ownAttr(ATTR.vipLevel) >= SSJS_SD_VIP_LEV;
        s_map.Ins.GetMapArr(TYPE).forEach(([id], i) => {
            const state = IsMapMax || id <= CurMapId ? 'won' : id === NextMapId ? 'here' : 'ahead';
            ui.SetImg(partN(skin, 'guard', i + 1)?.img, `checkpoint_${state}_png`);
        });
        const maySweep = !this.IsMax && isVip && !IsFirst;
        ui.ShowCtrl(skin.btn_yjsd, maySweep);
        ui.ShowCtrl(skin.fight, !maySweep);
        ui.ShowCtrl(skin.lev_tip_desc, !isVip && !this.IsMax);
        this.showAuto();
    }

    private showAuto(): void {
        ui.SetBtnText(this.curSkin?.auto_fight, ui.text(this.auto.IsLsning() ? TEXT.stopAutoChallenge : TEXT.startAutoChallenge));
    }

    private setTopThree(): void {
        const best = RankDataMgr.Ins.getRankByType(RANK_TYPE.vieBattle);
        ui.ShowCtrl(this.curSkin?.best, !!best?.GetRankInfoByPos(0));
        for (let place = 0; place < BEST; place++) {
            const it = best?.GetRankInfoByPos(place);
            ui.SetText(partN(this.curSkin, 'top', place + 1), it ? `${place + 1}. ${it.name}　${it.val}` : '');
        }
    }

    private OnTimerUpdateCD(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const mgr = VQSSJSMgr.Ins,
            [isOpen] = mgr.CheckTime(),
            [openHour, openMinute, closeHour, closeMinute] = mgr.NextRund();
        ui.ShowCtrl(skin.close_act, !isOpen);
        ui.SetStr(skin.close_act, TEXT.altarsOpenNext, clock(openHour, openMinute), clock(closeHour, closeMinute));
        const [hasGuards] = mgr.CheckTime(VIE_PERIODS.guards);
        for (const button of [skin.fight, skin.btn_yjsd, skin.auto_fight]) ui.toggleAbleShow(button, hasGuards, TEXT.altarGuardsClosed);
        showWaits(skin, VIE_PERIODS.guards);
        const scores = VieBattleMgr.Ins;
        ui.SetText(
            skin.scores,
            scores.getIsShowJiFen() ? ui.text(TEXT.altarScores, scores.PersonScore, scores.WeekScore, scores.GuildScore) : '',
        );
    }

    /** @param toAltar to the one that was last looked at, else to the next guard @param toBest to the best guard ever beaten */
    ScrollToPos(toAltar = false, toBest = false): void {
        const { MaxMapId, NextMapId } = VQSSJSMgr.Ins,
            altar = WndSSJSFight.Ins.altarId,
            guard = s_map.Ins.GetMapArr(TYPE).findIndex(([id]) => id === (toBest ? MaxMapId : NextMapId)) + 1;
        const node = toAltar ? altar > 0 && partN(this.curSkin, 'altar', altar) : guard > 0 && partN(this.curSkin, 'guard', guard);
        if (node) ui.ScrollToPosH(this.curSkin?.scro, node);
    }

    // Guards

    private refuse(text: number, ...args: unknown[]): void {
        this.auto.EndLsn();
        ui.refuse(text, ...args);
    }

    private onFight(): void {
        const { NextMapId, IsMapMax, CheckTime } = VQSSJSMgr.Ins,
            needed = s_map.Ins.Query(NextMapId)?.needlev ?? 0;
        if (!CheckTime.call(VQSSJSMgr.Ins, VIE_PERIODS.guards)[0]) this.refuse(TEXT.altarGuardsClosed);
        else if (IsMapMax) this.refuse(TEXT.allAltarGuardsBeaten);
        else if (ownAttr(ATTR.level) < needed) this.refuse(TEXT.bossNeedsLevel, needed);
        else {
            BattleMgr.Ins.ReqBattleBoss(NextMapId, TYPE);
            this.ScrollToPos();
        }
    }

    private onAutoFight(): void {
        this.auto.toggle();
    }

    private onSweep(): void {
        const { MaxMapId, ActMapData } = VQSSJSMgr.Ins;
        if (!VQSSJSMgr.Ins.CheckTime(VIE_PERIODS.guards)[0]) this.refuse(TEXT.altarGuardsClosed);
        else if (ownAttr(ATTR.vipLevel) < SSJS_SD_VIP_LEV) this.refuse(TEXT.guardSweepNeedsVip, SSJS_SD_VIP_LEV);
        else if (!ActMapData) this.refuse(TEXT.beatGuardBeforeSweep);
        else if (this.IsMax) this.refuse(TEXT.noGuardsToSweep);
        else {
            MsgML.Create_BattleReq(MaxMapId, SWEEP).send();
            this.ScrollToPos(false, true);
        }
    }
}
