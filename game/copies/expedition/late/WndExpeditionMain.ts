import { clearTimeout, setTimeout } from '#engine';
import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    DEPTH,
    EVT_ACHIEVE_PROGRESS,
    EVT_ACTIVITY_MAPS,
    EVT_BATTLE_ENDED,
    EVT_EXPEDITION,
    EVT_EXPEDITION_CLOSED,
    EVT_EXPEDITION_REFRESH,
    EVT_PK_FORMATION,
    FLAG,
    Flag,
    KING_WAY_TAB,
    MainCommon,
    partN,
    s_gift,
    s_map,
    SendaiMgr,
    ui,
    WND,
    WndBase,
} from '#game';
import { EXPEDITION_STEP, ExpeditionFlag, KingGodWayMgr, MapGroupNum, SendaiTowerMgr, VQExpeditionMgr } from '#late';
import type { ExpeditionSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.expedition;
/** When the floor-change shows the next floor, and when it is over. */
const CHANGE_MS = { floor: 700, end: 890 };
const MARK = 'ui_zd01';
const STR_RULES = [TEXT.expeditionRulesTitle, TEXT.expeditionRules];
const BUTTON_TEXTS = [
    TEXT.chooseExpeditionGods,
    TEXT.chooseExpeditionGods,
    TEXT.setExpeditionTeam,
    TEXT.setExpeditionTeam,
    TEXT.fightExpedition,
    TEXT.restartExpedition,
];

/** The expedition: the floor to fight, those around it, and what the run needs next. */
export class WndExpeditionMain extends WndBase<ExpeditionSkin> {
    static get Ins(): WndExpeditionMain {
        return Ins(WndExpeditionMain);
    }
    static wnd = { id: WND.expedition, skin: 'ExpeditionSkin', zVal: DEPTH.trialTower, need_black: true };

    private curStatus = 0;
    /** A fight has just ended, and the run's state isn't known yet. */
    private isBack = false;
    /** The change to the next floor is to be shown, or is being shown. */
    private isShowEff = false;
    private isLock = false;

    openFor(showsChange = false): void {
        this.isBack = showsChange;
        UIMgr.Ins.OpenWindow(WND.expedition);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const run = VQExpeditionMgr.Ins;
        this.AddEvt('fight', this.onFight);
        this.AddEvt('bz', () => ui.openFor(WND.expeditionSquad, EXPEDITION_STEP.formation));
        this.AddEvt('finish_act', () => run.AskReset(ui.text(TEXT.askAbandonExpedition)));
        this.AddEvt('buff_bg', this.onBuff);
        this.AddEvt('swzl_hd', () => ui.openFor(WND.kingGodWayHub, KING_WAY_TAB.expedition));
        this.AddEvt('goal_g', () => ui.openFor(WND.floorGifts, TYPE));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(STR_RULES[0]), ui.text(STR_RULES[1])));
        this.AddEvt('auto_time', () => run.auto.toggle());
        this.AddEvt('auto_time1', () => (run.skipFight = ui.IsSelected(this.curSkin?.auto_time1)));
    }

    override OnInit(): void {
        super.OnInit();
        const run = VQExpeditionMgr.Ins;
        this.listen(Observer, EVT_EXPEDITION, this.onState);
        for (const event of [EVT_EXPEDITION_REFRESH, EVT_PK_FORMATION]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_ACTIVITY_MAPS, this.OnUpdateUI);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.updAchShow);
        this.listen(Observer, EVT_EXPEDITION_CLOSED, this.SimpleClose);
        // The player may have opened the window during the fight.
        this.listen(Observer, EVT_BATTLE_ENDED, () => BattleMgr.Ins.EType === TYPE && run.ask());
        this.bindDot(this.curSkin?.flag, FLAG.expedition, () => Flag.Get(FLAG.expedition, 1));
        this.bindDot(this.curSkin?.swzl_hd.flag, FLAG.kingGodWay);
        this.untilHidden(run.auto.OnWndShow(this.curSkin));
        this.isShowEff = this.isLock = false;
        run.ask();
        run.askFormations();
        ExpeditionFlag.Ins.setClick();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.curStatus = VQExpeditionMgr.Ins.CheckStatus();
        this.updShow();
        this.updAchShow();
        if (this.isShowEff) this.PlayAni();
        else this.updCurFloorShow();
    }

    private onState(): void {
        const run = VQExpeditionMgr.Ins,
            last = run.getLastMapId();
        this.isShowEff ||= this.isBack && last !== run.shownMapId && (last - SendaiMgr.Ins.getBeginId(TYPE)) % MapGroupNum === 0;
        this.isBack = false;
        this.OnUpdateUI();
    }

    private updShow(): void {
        const { curSkin: skin, curStatus: step } = this,
            run = VQExpeditionMgr.Ins;
        if (!skin) return;
        const { formation, buff, fight, over } = EXPEDITION_STEP;
        ui.SetBtnText(skin.fight, ui.text(BUTTON_TEXTS[run.IsAllDead ? over : step]));
        ui.ShowCtrl(skin.fight, step !== over);
        ui.ShowCtrl(skin.swzl_hd, KingGodWayMgr.Ins.isValid(KING_WAY_TAB.expedition));
        ui.ShowCtrl(skin.bz, step === buff || step === fight);
        ui.ShowCtrl(skin.finish_act, step >= formation && step <= fight);
        ui.ShowCtrl(skin.buff_bg, step >= formation && step <= fight);
        ui.ShowCtrl(skin.auto_g, step === fight);
        ui.ShowCtrl(skin.tg_g1, step === fight && run.canSkipBattleLog());
        ui.SetSelected(skin.auto_time1, run.skipFight);
        ui.SetImg(skin.buff_icon, MainCommon.getSkillRes(run.nCurBuff));
        ui.ShowCtrl(skin.buff_icon, run.IsSetBuff);
    }

    /** The next milestone, in chapters. */
    private updAchShow(): void {
        const { curSkin: skin } = this,
            towers = SendaiTowerMgr.Ins,
            next = towers.GetNextFloor(TYPE),
            goal = towers.goalOf(TYPE, next);
        if (!skin || !goal) return;
        const done = Math.max(0, goal.NewFormatPrg() - SendaiMgr.Ins.getBeginId(TYPE)),
            [all, part] = [next, done].map(it => Math.floor(it / MapGroupNum));
        ui.SetStr(skin.title, TEXT.goalExpeditionChapters, all, part, all);
        MainCommon.ShowGift(goal.GiftArr, 1, 'item', skin);
    }

    private updCurFloorShow(): void {
        const { curSkin: skin, curStatus } = this,
            run = VQExpeditionMgr.Ins,
            shown = run.shownMapId,
            map = s_map.Ins.Query(shown),
            info = run.GetUserInfo();
        if (!skin) return;
        if (map) {
            ui.SetText(skin.now_leve, map.name);
            MainCommon.SetBossBody(skin.heroModel1, map.boss_show_id);
            MainCommon.ShowGift(s_gift.Ins.QueryImm(map.boss_gift), 3, 'map_item', skin);
        }
        ui.ShowCtrl(skin.got1, !!info && info.nCurGiftMap >= shown);
        const chapters = Math.floor(Math.max((info?.nCurGiftMap ?? 0) - run.TodayBeginMapId + 1, 0) / MapGroupNum);
        const over = curStatus === EXPEDITION_STEP.over ? ui.text(TEXT.expeditionOverToday) : '';
        ui.SetText(skin.title1, info ? ui.text(TEXT.expeditionChaptersToday, chapters) + over : '');
        const maps = run.CurMapGroup.arr.map((row): number => row[0]),
            at = maps.indexOf(shown);
        for (let n = 0; n < MapGroupNum; n++) {
            const effect = partN(skin, 'effect', n + 1);
            ui.SetImg(
                partN(skin, 'stop', n + 1),
                n < at ? 'checkpoint_won_png' : n === at ? 'checkpoint_here_png' : 'checkpoint_ahead_png',
            );
            UIEffect.DelSeqAni(effect);
            if (n === at) UIEffect.AddEffectFront(effect, MARK);
        }
        ui.SetText(skin.next_leve, nameOf(run.GetNextFloorId(shown)));
    }

    /** A new chapter begins: the last boss goes, the next one comes. */
    private PlayAni(): void {
        if (this.isLock || !this.curSkin) return;
        this.isLock = true;
        const won = s_map.Ins.Query(VQExpeditionMgr.Ins.CurActMapId - 1);
        if (won) {
            ui.SetText(this.curSkin.now_leve, won.name);
            MainCommon.SetBossBody(this.curSkin.heroModel1, won.boss_show_id);
        }
        ui.ShowCtrl(this.curSkin.got1, false);
        this.curSkin.next.play(0);
        const timers = [
            setTimeout(() => this.updCurFloorShow(), this, CHANGE_MS.floor),
            setTimeout(() => (this.isShowEff = this.isLock = false), this, CHANGE_MS.end),
        ];
        this.untilHidden(() => timers.forEach(clearTimeout));
    }

    private onBuff(): void {
        const { nCurBuff } = VQExpeditionMgr.Ins;
        if (nCurBuff) ui.openFor(WND.expeditionBuffTip, nCurBuff);
        else if (this.curStatus === EXPEDITION_STEP.formation || this.curStatus === EXPEDITION_STEP.buff)
            ui.openFor(WND.expeditionSquad, EXPEDITION_STEP.formation);
        else ui.refuse(TEXT.expeditionWithoutBonus);
    }

    private onFight(): void {
        const run = VQExpeditionMgr.Ins,
            step = (this.curStatus = run.CheckStatus());
        if (run.IsAllDead || step === EXPEDITION_STEP.over)
            run.AskReset(ui.text(TEXT.askRestartExpeditionFrom, nameOf(run.TodayBeginMapId)));
        else if (step === EXPEDITION_STEP.squad) ui.openFor(WND.expeditionSquad, step);
        else if (step === EXPEDITION_STEP.formation || step === EXPEDITION_STEP.buff)
            ui.openFor(WND.expeditionSquad, EXPEDITION_STEP.formation);
        else if (step) run.ReqFight();
    }
}

const nameOf = (map: number): string => s_map.Ins.Query(map)?.name ?? ui.text(TEXT.comingSoon);
