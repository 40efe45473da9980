import { Ins, Observer, UIMgr } from '#core';
import {
    ACTIVITY,
    BsnsSerInfoMgr,
    Config,
    EVT_LOOP_ACHIEVES,
    Flag,
    FLAG,
    LOOP_KIND,
    LoopAchieveMgr,
    ui,
    WND,
    WndBase,
    type s_loop_achieve_item,
} from '#game';
import { loopsOfKind } from '#late';
import type { LoopHubSkin } from '#types';

const TAB = { loops: 1, severalDays: 2, dailyRecharge: 3 };

interface Page {
    /** Name and value of its button. */
    name: string;
    tab: number;
    isShown: boolean;
    isLit: () => unknown;
    open: () => void;
}

/** All activities with packages share one page. */
function pageOf({ type, group, order }: s_loop_achieve_item): Page {
    const keys = type === LOOP_KIND.packages ? [type] : [type, group, order];
    return {
        name: ['loop', ...keys].join('_'),
        tab: TAB.loops,
        isShown: LoopAchieveMgr.Ins.getLeftTimeToHide(type, group, order) > 0,
        isLit: () => Flag.Get(FLAG.loopAchieve, ...keys),
        open() {
            if (type === LOOP_KIND.drops) ui.openFor(WND.loopAchievementMaps, group, order);
            else if (type === LOOP_KIND.goals) ui.openFor(WND.loopAchievementGoals);
            else ui.openFor(WND.loopAchievementPackages);
        },
    };
}

const allPages = (): Page[] => [
    ...Object.values(LOOP_KIND).flatMap(loopsOfKind).map(pageOf),
    {
        name: 'ji_tian_hao_li',
        tab: TAB.severalDays,
        isShown: !Config.NOT_SHOW_PAY && ui.isBuilt(WND.severalDaysRecharge),
        isLit: () => Flag.Get(FLAG.comDailyRec),
        open: () => ui.openFor(WND.severalDaysRecharge),
    },
    {
        name: 'daily_recharge',
        tab: TAB.dailyRecharge,
        isShown: !Config.NOT_SHOW_PAY && ui.isBuilt(WND.dailyRechargeSteps) && BsnsSerInfoMgr.Ins.IsValid(ACTIVITY.dailyRechargeSteps),
        isLit: () => Flag.Get(FLAG.dailyRecharge),
        open: () => ui.openFor(WND.dailyRechargeSteps),
    },
];

/** The frame of the loop activities: a tab for each that runs, and two for recharge. */
export class WndLoopAchieveMain extends WndBase<LoopHubSkin> {
    static get Ins(): WndLoopAchieveMain {
        return Ins(WndLoopAchieveMain);
    }
    static wnd = { id: WND.loopAchievementHub, skin: 'loop_hubSkin', need_black: true };

    private tab = TAB.loops;
    /** Name of the open page. */
    private chosen = '';

    openFor(tab = TAB.loops): void {
        this.tab = tab;
        UIMgr.Ins.OpenWindow(WND.loopAchievementHub);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const { name } of allPages()) ui.SetVal(ui.getCtrl(this.curSkin, name), name);
        this.AddRbtEvt('loop_1_1_1', () => this.showPage(String(this.curSkin?.loop_1_1_1.group?.selectedValue)));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_LOOP_ACHIEVES, this.OnUpdateUI);
        for (const flag of [FLAG.loopAchieve, FLAG.dailyRecharge, FLAG.comDailyRec]) this.listenFlag(flag, this.showTabs);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showTabs();
        this.showPage(this.chosen);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
        this.chosen = '';
    }

    private showTabs(): void {
        const pages = allPages();
        for (const { name, isLit } of pages) {
            const button = ui.getCtrl(this.curSkin, name);
            ui.showInLayout(
                button,
                pages.some(page => page.name === name && page.isShown),
            );
            ui.ShowCtrl(button?.flag, !!isLit());
        }
    }

    /** Opens a page; if that has ended, the first of the tab that was asked for, or any. */
    showPage(name: string): void {
        const pages = allPages().filter(page => page.isShown),
            page = pages.find(it => it.name === name) ?? pages.find(it => it.tab === this.tab) ?? pages.at(0);
        ui.ShowCtrl(this.curSkin?.none, !page);
        if (page?.name !== this.chosen) this.closeAllSubWnds();
        this.chosen = page?.name ?? '';
        page?.open();
        ui.SetSelectionVal(this.curSkin?.loop_1_1_1, this.chosen);
    }
}
