import { Event } from '#engine';
import { Ins, Observer, SIZE_RULE } from '#core';
import {
    ATTR,
    BattleMgr,
    DEPTH,
    EVT_ACHIEVE_PROGRESS,
    EVT_GUILD_CALL,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_GUILD_MAP_BOSS,
    FLAG,
    FML_MAP_OPN_LEV,
    FML_RUN_FOR_DIS,
    FmlMapMonsMgr,
    GUILD_TASKS,
    ITEM,
    MainCommon,
    OK_ONLY,
    openGuild,
    ownAttr,
    partN,
    PlayerMainMgr,
    s_achieve,
    s_gift,
    s_map,
    s_task,
    s_vip_2,
    SerTimeMgr,
    SHOP,
    TASK_ONEKKEY_PIRCE,
    TASK_RESET_PIRCE,
    TaskMgr,
    TaskObserver,
    ui,
    VIP_RIGHT,
    VQGuildMgr,
    VQShopMgr,
    WND,
    WndBase,
    WndConfirm,
} from '#game';
import { goalLink, GUILD_CHECK_MS, MsgGuild, MsgML, s_guild_job, VQGuildMapMgr } from '#late';
import type { FamilyActSkin } from '#types';
import { TEXT } from '#texts';

const ITEMS = 3;
const TICK_MS = 500,
    TICKS_TO_LEAVE = 2;
const BOX = { full: 'bgp_8_png', empty: 'bgp_8_1_png' };

/** Where a guild task stands. */
const STATE = { running: 0, ready: 1, done: 2 };

/** The task of a type for the guild's level, its goal, and where it stands. */
function taskOf(type: number) {
    const task = s_task.Ins.QueryByCO(type, 1, VQGuildMgr.Ins.GetMyGuildInfo()?.lev ?? 0),
        goal = task && s_achieve.Ins.QueryForTask(task.ach_id1, task.ach_val1),
        isClaimed = TaskMgr.Ins.ThsHasGot(type),
        isReached = !!goal && goal.NewFormatPrg() >= goal.GoalVal;
    return { task, goal, state: isClaimed ? STATE.done : isReached ? STATE.ready : STATE.running };
}

/** What lies over the guild's map: its tasks, the boss of the day and the daily call. */
export class WndFamilyAct extends WndBase<FamilyActSkin> {
    static get Ins(): WndFamilyAct {
        return Ins(WndFamilyAct);
    }
    static wnd = { id: WND.guildMapPanel, skin: 'FamilyActSkin', zVal: DEPTH.activities, stays: true, adapter: SIZE_RULE.stage };

    private isUnfolded = true;
    /** Ticks without a guild. A player who has just lost his guild is led off the map, unless he fights. */
    private ticksAlone = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddEvt('btnBoss', this.OnBtnBoss);
        this.AddEvt('leave', this.OnBtnLeave);
        this.AddEvt('family_call', this.onCall);
        this.AddEvt('exchange_shop', () => ui.openFor(WND.guildExchangeShop));
        this.AddEvt('mapfamily', () => openGuild());
        this.AddClickCTEvt('open', () => this.unfold(!this.isUnfolded));
        for (const [i, type] of GUILD_TASKS.entries()) {
            const row = partN(skin, 'task', i + 1)!;
            this.AddEvtObj(row.onekey, () => this.OnBtnFunc(type));
            this.AddEvtObj(row.pro, () => row.auto.visible && this.setAuto(i, true));
            this.AddEvtObj(row.auto, () => this.setAuto(i, row.auto.selected), this, Event.CHANGE);
            for (let n = 1; n <= ITEMS; n++) this.AddEvtObj(partN(row, 'item', n), e => MainCommon.ShowItemTip(e));
        }
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GUILD_CALL, this.showCallInfo);
        this.listen(Observer, EVT_GUILD_INFO, this.OnUpdateUI);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.showTasks);
        this.listen(Observer, EVT_GUILD_MAP_BOSS, this.UpdBossInfo);
        this.listen(Observer, EVT_GUILD_LEFT, this.OnBtnLeave);
        for (const type of GUILD_TASKS) this.listen(TaskObserver, type, this.showTasks);
        this.bindDot(this.curSkin?.rank_total_flag1, FLAG.shopGet, () => VQShopMgr.Ins.GetShopByType(SHOP.guildExchange)?.CanGetEnable());
        this.bindDot(this.curSkin?.boss_flag, FLAG.guildMap);
        this.every(TICK_MS, this.tick);
        this.ticksAlone = 0;
        this.unfold(true);
        this.askForBoss();
        this.every(GUILD_CHECK_MS, this.askForBoss);
    }

    /** Asks anew, since other members attack the boss, too. */
    private askForBoss(): void {
        MsgGuild.CreateQueryGuildBoss().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.map_name, BattleMgr.Ins.GetCurMapData()?.name ?? '');
        this.showTasks();
        this.showState();
        this.UpdBossInfo();
        this.tick();
    }

    /** A battle has begun or ended. */
    SetBattle(): void {
        this.showState();
        if (!BattleMgr.Ins.InUIBtlStatus()) this.askForBoss();
    }

    private showState(): void {
        this.setCurState(BattleMgr.Ins.InUIBtlStatus() ? 'battle' : 'all');
    }

    private tick(): void {
        if (BattleMgr.Ins.InUIBtlStatus()) return;
        this.OnUpdHeroInfo();
        this.showCallInfo();
    }

    private OnUpdHeroInfo(): void {
        const { hero } = PlayerMainMgr.Ins;
        if (hero) ui.SetText(this.curSkin?.map_coor, `(${Math.trunc(hero.worldX)},${Math.trunc(hero.worldY)})`);
        if (VQGuildMgr.Ins.GetMyGuildId() || !BattleMgr.Ins.CanRun() || ++this.ticksAlone !== TICKS_TO_LEAVE) return;
        WndConfirm.Ins.openFor(ui.text(TEXT.leaveGuildLand), OK_ONLY, this, this.OnBtnLeave);
    }

    private OnBtnLeave(): void {
        BattleMgr.Ins.BackToNorMap();
    }

    private unfold(isUnfolded: boolean): void {
        const skin = this.curSkin;
        if (!skin) return;
        this.isUnfolded = isUnfolded;
        ui.StopTweenG(isUnfolded ? skin.shouqi_c : skin.open_c);
        ui.PlayTweenG(isUnfolded ? skin.open_c : skin.shouqi_c);
        ui.SetStr(skin.word, isUnfolded ? TEXT.foldGuildTasks : TEXT.unfoldGuildTasks);
    }

    // Tasks

    private showTasks(): void {
        for (const [i, type] of GUILD_TASKS.entries()) this.UpdTaskItem(i, type);
    }

    private UpdTaskItem(index: number, type: number): void {
        const row = partN(this.curSkin, 'task', index + 1),
            { task, goal, state } = taskOf(type);
        ui.ShowCtrl(row, !!task);
        if (!row || !task) return;
        const isRunning = state === STATE.running;
        if (!isRunning) FmlMapMonsMgr.Ins.stopAuto(index);
        ui.SetTextFlow(row.pro, goal ? goalLink(goal) : task.gift_title);
        ui.SetBtnText(
            row.onekey,
            ui.text(isRunning ? TEXT.completeGuildTask : state === STATE.ready ? TEXT.claimShareGift : TEXT.resetGuildTask),
        );
        const canFinish = s_vip_2.Ins.Query(VIP_RIGHT.guildTasksAtOnce, ownAttr(ATTR.vipLevel)) > 0;
        ui.toggleAbleShow(row.onekey, !isRunning || canFinish, TEXT.completeTasksNeedsVip);
        ui.ShowCtrl(row.task_flag, state === STATE.ready);
        ui.ShowCtrl(row.resetG, state !== STATE.ready);
        ui.SetImgEx(row.reset_need, isRunning ? ITEM.premiumMoney : ITEM.giftMoney);
        ui.SetText(row.reset_num, `x${isRunning ? TASK_ONEKKEY_PIRCE : TASK_RESET_PIRCE}`);
        ui.ShowCtrl(row.auto, isRunning);
        ui.SetSelected(row.auto, FmlMapMonsMgr.Ins.CheckAuto(index));
        const gift = s_gift.Ins.QueryImm(task.gift_id);
        for (let n = 1; n <= ITEMS; n++) {
            const cell = partN(row, 'item', n),
                it = gift[n - 1];
            ui.ShowCtrl(cell, !!it);
            if (it) MainCommon.SetItemById(cell, it.itemtype, it.item_data);
        }
    }

    /** @param index of the task; see `MONSTER_KIND` */
    setAuto(index: number, isOn: boolean): void {
        if (isOn) FmlMapMonsMgr.Ins.SetkAuto(index, true);
        else FmlMapMonsMgr.Ins.stopAuto(index);
        ui.SetSelected(partN(this.curSkin, 'task', index + 1)?.auto, isOn);
    }

    private OnBtnFunc(type: number): void {
        const { task, goal, state } = taskOf(type);
        if (!task || !goal) return;
        if (state === STATE.ready) MsgML.createGetTaskReward(type, task.chapter, task.task_order).send();
        else if (state === STATE.done) ui.openFor(WND.guildTaskReset, task);
        else if (!MainCommon.CheckItemNumEx(ITEM.premiumMoney, TASK_ONEKKEY_PIRCE))
            MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, TASK_ONEKKEY_PIRCE);
        else MsgML.CreateOneKeyTask(type, task.chapter).send();
    }

    /** Whether something may be fought or collected for a task. */
    CheckTask(type: number): boolean {
        if (!VQGuildMgr.Ins.GetMyGuildId()) return ui.refuse(TEXT.guildLandJoinGuildFirst);
        if (taskOf(type).state === STATE.running) return true;
        return ui.refuse(TEXT.taskDoneClaimAward);
    }

    // The boss of the day

    private UpdBossInfo(): void {
        const skin = this.curSkin,
            boss = VQGuildMapMgr.Ins.GetMapInfo(),
            map = boss.nMapId ? s_map.Ins.Query(boss.nMapId) : undefined,
            isAlive = !!map && boss.i64CurHp > 0,
            hasGift = !!map && !isAlive && !boss.bGotGift;
        PlayerMainMgr.Ins.CallOtherTeamToPos(isAlive ? 0 : -1, 2 * FML_RUN_FOR_DIS);
        if (!skin) return;
        for (const part of [skin.bossHpG, skin.BOSS, skin.boss_base]) ui.ShowCtrl(part, isAlive);
        ui.ShowCtrl(skin.box, !isAlive);
        ui.SetImg(skin.box, hasGift ? BOX.full : BOX.empty);
        if (!isAlive) ui.SetStr(skin.tips, hasGift ? TEXT.guildLandBoxWaiting : map ? TEXT.guildLandBoxClaimed : TEXT.guildLandBossGone);
        else {
            ui.SetStr(skin.tips, TEXT.guildLandBossAppeared);
            const percent = Math.ceil((boss.i64CurHp / boss.i64MaxHp) * 100);
            MainCommon.SetBody(skin.BOSS, map.boss_show_id);
            ui.SetPrgCustomText(skin.boss_hp, percent, 100, `${percent}%`);
        }
        const isOpen = (VQGuildMgr.Ins.GetMyGuildInfo()?.lev ?? 0) >= FML_MAP_OPN_LEV;
        if (!isOpen) ui.SetStr(skin.tips, TEXT.unlocksAtGuildLevel, FML_MAP_OPN_LEV);
        ui.ShowCtrl(skin.boss_appeartime, isOpen && !!boss.nFlushTime);
        if (isOpen && boss.nFlushTime) ui.SetText(skin.boss_appeartime, nextBossText(boss.nFlushTime));
    }

    private OnBtnBoss(): void {
        const boss = VQGuildMapMgr.Ins.GetMapInfo(),
            isOpen = (VQGuildMgr.Ins.GetMyGuildInfo()?.lev ?? 0) >= FML_MAP_OPN_LEV;
        if (!boss.nMapId && !isOpen) ui.refuse(TEXT.guildLandBossNeedsLevel, FML_MAP_OPN_LEV);
        else if (!boss.nMapId || (boss.i64CurHp <= 0 && boss.bGotGift)) ui.refuse(TEXT.noGuildLandBossToday);
        else if (boss.i64CurHp > 0) ui.openFor(WND.guildMapBoss);
        else if (!FmlMapMonsMgr.Ins.TryRunForBoss()) MsgGuild.CreateGetMapGift().send();
    }

    // The daily call

    private showCallInfo(): void {
        const skin = this.curSkin,
            guild = VQGuildMgr.Ins.GetMyGuildInfo(),
            { CallState: state } = VQGuildMgr.Ins;
        if (!skin || !guild) return;
        const minutes = Math.max(0, 60 - SerTimeMgr.Ins.ServerDate.getMinutes());
        ui.ShowCtrl(skin.call_time, guild.curCallHour < 24);
        ui.SetText(
            skin.call_time,
            state
                ? ui.text(state < 0 ? TEXT.guildCallToday : TEXT.guildCallOver, guild.curCallHour)
                : ui.text(TEXT.guildCallRunning, minutes),
        );
        for (let n = 1; n <= GUILD_TASKS.length; n++) ui.ShowCtrl(partN(skin, 'task', n)?.doubleFlag, !state);
    }

    private onCall(): void {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (!guild) return;
        if (!s_guild_job.Ins.canSetCall(guild.job)) ui.refuse(TEXT.noRightInGuild);
        else if (!VQGuildMgr.Ins.CallState) ui.refuse(TEXT.guildCallTimeFixed);
        else ui.openFor(WND.guildCall);
    }
}

/** When the next boss comes, on the device's clock; midnight counts as today's 24 o'clock. */
export function nextBossText(seconds: number): string {
    const date = new Date(seconds * 1000),
        isToday = date.toDateString() === new Date(SerTimeMgr.Ins.NowRelSec * 1000).toDateString(),
        isMidnight = !isToday && !date.getHours() && !date.getMinutes(),
        minutes = date.getMinutes() ? date.getMinutes() + ui.text(TEXT.clockMinute) : '';
    if (isMidnight) return ui.text(TEXT.nextGuildLandBossToday) + 24 + ui.text(TEXT.clockHour);
    return (
        ui.text(isToday ? TEXT.nextGuildLandBossToday : TEXT.nextGuildLandBossTomorrow) +
        date.getHours() +
        ui.text(TEXT.clockHour) +
        minutes
    );
}
