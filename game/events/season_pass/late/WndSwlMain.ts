import { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    AchieveMgr,
    canJump,
    CfgOpFunc,
    claimGoal,
    EVT_SEASON_PASS,
    Flag,
    FLAG,
    MainCommon,
    ui,
    VQAchObserver,
    VQComStr,
    WND,
} from '#game';
import {
    EventStepTbl,
    giftSlots,
    s_swl_lev,
    s_swl_task,
    SEASON_PASS_DOT,
    showLevelGifts,
    SwlLevAwardTbl,
    SwlMgr,
    WndEventPage,
    type EventStep,
    type EventTab,
} from '#late';
import type { SeasonPassSkin } from '#types';
import { TEXT } from '#texts';

/** The first tab has the levels; those of the tasks follow, by day, week and month. */
const LEVELS = 1;
const PERIODS = [1, 2, 3];
/** A row of the levels with its gap. */
const ROW_STEP = 118;
/** Each tenth level is shown ahead. */
const SHOWCASE = 10;

/** The season pass: its levels, and the tasks that raise it. */
export class WndSwlMain extends WndEventPage<SeasonPassSkin> {
    static get Ins(): WndSwlMain {
        return Ins(WndSwlMain);
    }
    static wnd = { id: WND.seasonPass, skin: 'SeasonPassSkin', need_black: true };

    protected override dailyAchieveGiftAchType: number = SwlMgr.Ins.cfg.dailyGiftAchieveType;

    protected override get head(): string {
        return 'event_love_png';
    }
    protected get title(): string {
        return ui.text(TEXT.seasonPass);
    }
    protected override get text(): string {
        return ui.text(TEXT.seasonPassDescription);
    }
    protected leftTime(): number {
        return SwlMgr.Ins.left_time;
    }
    protected override get tabs(): EventTab[] {
        const lit = (...keys: number[]) => !!Flag.Get(FLAG.swl, ...keys);
        return [LEVELS, ...PERIODS.map(period => LEVELS + period)].map(id => ({
            id,
            label: ui.text(TEXT.tabPassLevelAwards + id - LEVELS),
            isLit: id === LEVELS ? lit(SEASON_PASS_DOT.levels) : lit(SEASON_PASS_DOT.tasks, id - LEVELS),
        }));
    }

    /** @param tab 1 the levels, 2 to 4 the tasks of the day, the week and the month */
    openFor(tab = LEVELS): void {
        this.curTab = tab;
        UIMgr.Ins.OpenWindow(WND.seasonPass);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const openUnlock = () => SwlMgr.Ins.has_advance_unlocked || ui.openFor(WND.seasonPassUnlock);
        this.AddEvt('bth_gmxl', () => ui.openFor(WND.seasonPassExperience));
        this.AddEvt('bth_jslq', openUnlock);
        this.AddEvt('bth_jlzl', () => ui.openFor(WND.seasonPassAwards));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.seasonPass, SwlMgr.Ins.cfg.ruleStrId));
        for (const slot of giftSlots(this.curSkin?.showcase)) this.AddEvtObj(slot, MainCommon.ShowItemTip);
        this.AddClickCTEvt('bth_yjlq', () => SwlMgr.Ins.reqQuickAward());
        this.AddEvtObj(ui.GetListScroll(this.curSkin?.award_list), this.onAwardListScrollChange, this, Event.CHANGE);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SEASON_PASS, this.OnUpdateUI);
        for (const type in s_swl_task.Ins.all_achieve_data) this.listen(VQAchObserver, Number(type), this.OnUpdateUI);
        this.listenFlag(FLAG.swl, this.showTabs);
        this.bindDot(this.curSkin?.bth_yjlq_flag, FLAG.swl, () => Flag.Get(FLAG.swl, SEASON_PASS_DOT.levels));
    }

    protected override onGetDailyAchieveGift(): void {
        if (SwlMgr.Ins.has_advance_unlocked) super.onGetDailyAchieveGift();
        else ui.openFor(WND.seasonPassUnlock);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { lev_info, has_advance_unlocked } = SwlMgr.Ins,
            next = SwlMgr.Ins.getNextLevItem(),
            goal = (next ?? s_swl_lev.Ins.queryByLev(s_swl_lev.Ins.maxLev))?.req_exp ?? 0;
        if (!skin) return;
        ui.SetStr(skin.lev, TEXT.passLevel, lev_info.lev);
        const text = next ? ui.text(TEXT.passExpOfNeeded, lev_info.exp, goal) : ui.text(TEXT.passLevelFull);
        ui.SetPrgCustomText(skin.exp, lev_info.exp, goal, text);
        ui.SetImgEx(skin.item, SwlMgr.Ins.cfg.expItemId);
        // The button takes the gifts of levels, not those of tasks.
        ui.ShowCtrl(skin.claim_g, this.curTab === LEVELS);
        ui.toggleAbleShow(skin.bth_yjlq, SwlMgr.Ins.hasLevAwardCanGet(), TEXT.nothingToClaim);
        ui.ShowCtrl(skin.bth_jslq, !has_advance_unlocked);
        ui.ShowCtrl(skin.unlocked, has_advance_unlocked);
        ui.ShowCtrl(skin.bth_gmxl, !!next);
        this.onAwardListScrollChange();
    }

    protected showList(): void {
        if (this.curTab === LEVELS) this.fill(s_swl_lev.Ins.queryAllIds(), SwlLevAwardTbl);
        else this.fill(this.tasks, EventStepTbl);
    }

    private get tasks(): EventStep[] {
        const type = SwlMgr.Ins.task_type.getTaskType(this.curTab - LEVELS) ?? 0;
        return s_swl_task.Ins.queryIdsByTaskType(type).flatMap((id): EventStep[] => {
            const task = s_swl_task.Ins.query(id),
                goal = task?.achieve_item;
            if (!task || !goal) return [];
            const reached = Math.min(AchieveMgr.Ins.GetTotalVal(goal.AchieveType), goal.GoalVal);
            return [
                {
                    title: VQComStr.Format(task.desc, reached, goal.GoalVal),
                    items: goal.GiftArr,
                    canGet: !!task.can_award,
                    hasGet: !!task.has_awarded,
                    claim: () => claimGoal(goal, { inOrder: false }),
                    go: canJump(goal.GoId) ? () => CfgOpFunc(goal.GoId) : null,
                },
            ];
        });
    }

    /** Below the levels stands the next tenth level that is out of sight. */
    private onAwardListScrollChange(): void {
        const skin = this.curSkin,
            ids = s_swl_lev.Ins.queryAllIds(),
            scroll = ui.GetListScroll(skin?.award_list),
            isLevels = this.curTab === LEVELS;
        ui.showInLayout(skin?.showcase, isLevels);
        if (!skin || !scroll || !isLevels || !ids.length) return;
        const bottom = Math.floor(((scroll.viewport?.scrollV ?? 0) + scroll.height) / ROW_STEP),
            at = Math.min(ids.length, SHOWCASE * (Math.floor((bottom + 1) / SHOWCASE) + 1)) - 1,
            level = s_swl_lev.Ins.query(ids[at]);
        if (level) showLevelGifts(skin.showcase, level);
    }
}
