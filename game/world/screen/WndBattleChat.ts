import { Ins, Observer, SIZE_RULE, UIEffect } from '#core';
import {
    anyDotLit,
    ATTR,
    bagEntry,
    BattleMgr,
    DAILY_GOAL,
    dailyGoalsEntry,
    DEPTH,
    Entries,
    EVT_BATTLE_ENDED,
    EVT_BATTLE_SHOWN,
    EVT_OFFLINE_CLAIM_TIME,
    EVT_PET_CATCH_AWARD,
    EVT_PET_CATCH_GIFT,
    EVT_TASK_CHAPTER,
    EVT_WINDOWS_ADDED,
    FLAG,
    GOD_MER_RES_OPEN_LEV,
    gotimerS_hh_mm,
    guidePassed,
    ITEM,
    JOB_TAB,
    journeyEntries,
    MainCommon,
    OFFLINE_GIFT,
    OfflineGiftMgr,
    ownAttr,
    PetCatchMgr,
    s_achieve,
    s_sys_open_limit,
    s_task,
    SYSTEM,
    TASK_TYPE,
    TaskMgr,
    ui,
    VQTimerMgr,
    WND,
    WndBase,
    type EntryRows,
    socialEntries,
} from '#game';
import type { BattleChatSkin } from '#types';
import { TEXT } from '#texts';

/** The bar above the tabs: the chat, and the shortcuts on both sides of the map. */
export class WndBattleChat extends WndBase<BattleChatSkin> {
    static get Ins(): WndBattleChat {
        return Ins(WndBattleChat);
    }
    static wnd = { id: WND.chatBar, skin: 'BattleChatSkin', zVal: DEPTH.chatBar, stays: true, adapter: SIZE_RULE.stage };

    /** The chest plays its opening, and keeps its look meanwhile. */
    isOfflineAwarding = false;
    private entries!: Entries<BattleChatSkin>;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.entries = new Entries<BattleChatSkin>(this.curSkin!, this.shortcuts());
    }

    override OnInit(): void {
        super.OnInit();
        this.untilHidden(this.entries.start());
        this.listen(Observer, EVT_WINDOWS_ADDED, this.showChat);
        this.showChat();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.entries.refresh();
        this.SetBattle();
    }

    /** The chat comes with the extension script. */
    private showChat(): void {
        ui.callInsFn('ChatBar', 'openIn', this.curSkin!.chat);
    }

    /** The shortcuts make room for the battle screen, and for the chat while it is unfolded. */
    SetBattle(): void {
        ui.ShowCtrl(this.curSkin?.shortcutsG, !BattleMgr.Ins.InUIBtlStatus() && ui.callInsFn('ChatBar', 'dwState') !== false);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.isOfflineAwarding = false;
        ui.callInsFn('ChatBar', 'ForHideWindow');
    }

    updateOfflineGift(): void {
        if (this.curSkin) this.entries.refresh('an_dh');
    }

    /** The chest springs open, in the look that it had before the claim. */
    openChest(): void {
        const holder = this.curSkin?.an_dh.an_ani1,
            { get_db, get_db_duration } = OfflineGiftMgr.Ins.getEntryShow(true);
        this.isOfflineAwarding = true;
        UIEffect.DelSeqAni(holder);
        UIEffect.AddModel(holder, OFFLINE_GIFT.entry_show_db, get_db, 1);
        VQTimerMgr.Ins.setTimeOut('offlineChest', get_db_duration, this.closeChest, this);
    }

    private closeChest(): void {
        this.isOfflineAwarding = false;
        this.updateOfflineGift();
    }

    private shortcuts(): EntryRows<BattleChatSkin> {
        const offline = OfflineGiftMgr.Ins,
            catching = PetCatchMgr.Ins,
            catchNews = {
                attrs: [ATTR.caughtPet, ATTR.lastPetCatchAt],
                events: [EVT_BATTLE_SHOWN, EVT_BATTLE_ENDED, EVT_PET_CATCH_GIFT, EVT_PET_CATCH_AWARD],
            };
        const onlineGoals = () => s_achieve.Ins.QueryItemByAchieveType(DAILY_GOAL.onlineSeconds)?.TypeID ?? 0;
        return {
            ...journeyEntries(),
            ...socialEntries(),
            an_dh: {
                shows: () => offline.isOpen(),
                tap: () => offline.reqGetGift(),
                left: () => gotimerS_hh_mm(offline.total_idle_time),
                draw: chest => this.drawChest(chest),
                on: { attrs: [ATTR.lastOfflineClaimAt], events: [EVT_OFFLINE_CLAIM_TIME] },
            },
            chengjiu1: {
                wnd: WND.biography,
                shows: guidePassed,
                dots: [FLAG.task],
                draw({ pro1, gift }) {
                    const tasks = TaskMgr.Ins,
                        type = TASK_TYPE.biography,
                        chapter = tasks.GetFirstDoChapter(type, tasks.needGo);
                    ui.fillBarWithCount(pro1, tasks.GetDoneInChapter(type, chapter), s_task.Ins.QueryByChapater(type, chapter).length);
                    ui.SetStr(gift, TEXT.biographyChapter, chapter);
                },
                on: { attrs: [ATTR.level], events: [EVT_TASK_CHAPTER], tasks: [TASK_TYPE.biography] },
            },
            btBag: { ...bagEntry(), shows: guidePassed },
            bt_richang: { ...dailyGoalsEntry(), shows: () => guidePassed() && s_sys_open_limit.Ins.checkOpen(SYSTEM.dailyActivity) },
            zxjl_bt: {
                wnd: WND.onlineRewards,
                shows: () => guidePassed() && !s_achieve.Ins.IsDone(onlineGoals()),
                lit: () => s_achieve.Ins.CanGet(onlineGoals()),
                on: { achievements: [DAILY_GOAL.onlineSeconds] },
            },
            change: {
                wnd: WND.jobHub,
                shows: () => guidePassed() && anyDotLit([FLAG.jobTransfer]),
                tap: () => ui.openFor(WND.jobHub, JOB_TAB.transfer),
                dots: [FLAG.jobTransfer],
                pulse: true,
            },
            bt_recruit: {
                wnd: WND.recruit,
                shows: () =>
                    MainCommon.CheckTeamLev(GOD_MER_RES_OPEN_LEV + 1) &&
                    (ownAttr(ATTR.freeRecruits) > 0 || MainCommon.CheckItemNumEx(ITEM.recruitTicket, 1)),
                pulse: true,
                on: { attrs: [ATTR.freeRecruits, ITEM.recruitTicket] },
            },
            bt_catch: { shows: () => catching.isShowCatch(), tap: () => catching.onBtnCatch(), pulse: true, on: catchNews },
            bt_catch_get: {
                shows: () => catching.isShowGet(),
                tap: () => catching.onCatchGet(),
                lit: () => true,
                pulse: true,
                on: catchNews,
            },
        };
    }

    private drawChest({ an_ani1, pro2, bt_an, flag }: BattleChatSkin['an_dh']): void {
        const offline = OfflineGiftMgr.Ins,
            tier = offline.getEntryShow(),
            chest = OFFLINE_GIFT.entry_show_db;
        ui.fillBar(pro2, offline.total_idle_time, offline.getMaxOfflineTime());
        ui.SetImg(bt_an, tier.btn);
        ui.SetAlpha(bt_an, offline.canGet() ? 1 : 0.5);
        ui.ShowCtrl(flag, offline.total_idle_time >= offline.getMaxOfflineTime());
        if (!this.isOfflineAwarding && !UIEffect.GetEffect(an_ani1, chest + tier.show_db)) {
            UIEffect.DelSeqAni(an_ani1);
            UIEffect.AddModel(an_ani1, chest, tier.show_db);
        }
        offline.checkMaxTip();
    }
}
