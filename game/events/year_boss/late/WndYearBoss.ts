import { Ins, Observer, UIMgr, type UISkinBase } from '#core';
import {
    ACT_TYPE,
    ACTIVITY,
    CommonItemTbl,
    DEPTH,
    EVT_ACTIVITY_MAPS,
    EVT_ACTIVITY_SWITCH,
    EVT_DRAW_LOG,
    EVT_ROOM,
    EVT_YEAR_BOSS_PROGRESS,
    MainCommon,
    OpenSubWnd,
    rowLayout,
    s_activity_instance,
    s_gift,
    s_map,
    timeLeftText,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndBattleAct,
    WndConfirm,
    YEAR_BOSS_COST_ITEM,
    YEAR_BOSS_COST_NUM,
    YEAR_BOSS_DAILY_NUM,
    YEAR_BOSS_LONG,
    YES_NO,
    type s_map_item,
} from '#game';
import { DrawLogTbl, MissionTeamMgr, MsgML2, VQRouletteRecordMgr, WndTeamJoin, WndTeamShow } from '#late';
import type { YearBossAttemptsSkin, YearBossSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.yearBoss;
/** The logs of all awards and of the rare ones, with their titles. */
const LOGS = { all: 239, rare: 240 } as const;
const STR_LOG = { [LOGS.all]: TEXT.yearBossDropLog, [LOGS.rare]: TEXT.yearBossRareLog } as Record<number, number>;
/** Where tickets are earned, among the events. */
const TICKETS = [2, ACTIVITY.yearBoss] as const;

const bossMap = (): s_map_item | undefined => s_map.Ins.QueryFst(TYPE);
const ticketsHeld = () => VQComAttrMgr.Ins.QueryAmount(YEAR_BOSS_COST_ITEM);

function attemptsLeft(): number {
    const today = VQActivityMapMgr.Ins.GetActivityItem(TYPE);
    return Math.max(0, YEAR_BOSS_DAILY_NUM + (today?.BuyAmount ?? 0) - (today?.nAmount ?? 0));
}

/** The year's beast with its drops and the last awards, above the rooms of three that fight it. */
export class WndYearBoss extends WndBase<YearBossSkin> {
    static get Ins(): WndYearBoss {
        return Ins(WndYearBoss);
    }
    static wnd = { id: WND.yearBoss, skin: 'YearBossSkin', need_black: true };

    private log: number = LOGS.all;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('buy', this.onBuy);
        this.AddClickCTEvt('change', this.onChange);
        this.AddEvt('ticket', MainCommon.ShowItemTip);
        ui.InitList(this.curSkin?.drop_items, s_gift.Ins.QueryImm(bossMap()?.boss_gift ?? 0), CommonItemTbl, rowLayout());
        ui.InitList(this.curSkin?.record, [], DrawLogTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_YEAR_BOSS_PROGRESS, this.showAttempts);
        for (const event of [EVT_ROOM, EVT_ACTIVITY_MAPS]) this.listen(Observer, event, this.showRooms);
        this.listen(Observer, EVT_DRAW_LOG, this.showLog);
        this.listen(VQAttrObserver, YEAR_BOSS_COST_ITEM, this.showAttempts);
        this.every(500, this.showTime);
        this.log = LOGS.all;
        MsgML2.QueryLuckWheelListReq(this.log).send();
        WndBattleAct.Ins.ClickYear = false;
        Observer.dispatchEvent(EVT_ACTIVITY_SWITCH, TYPE);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            map = bossMap();
        ui.SetText(skin?.mapName, map?.name ?? '');
        MainCommon.SetMerBody(skin?.body, map?.boss_show_id ?? 0);
        this.showTime();
        this.showAttempts();
        this.showLog();
        this.showRooms();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
    }

    private showTime(): void {
        const left = s_activity_instance.Ins.GetLeftTime(TYPE);
        ui.ShowCtrl(this.curSkin?.time_g, left < YEAR_BOSS_LONG);
        ui.SetText(this.curSkin?.left_time, left > 0 ? timeLeftText(left) : ui.text(left < 0 ? TEXT.eventNotBegun : TEXT.eventTimeOver));
    }

    private showAttempts(): void {
        ui.SetText(this.curSkin?.times, `${attemptsLeft()}/${YEAR_BOSS_DAILY_NUM}`);
        MainCommon.SetItemById(this.curSkin?.ticket, YEAR_BOSS_COST_ITEM, ticketsHeld());
    }

    private showLog(): void {
        ui.SetStr(this.curSkin?.tilte, STR_LOG[this.log]);
        ui.SetBtnText(this.curSkin?.change, ui.text(STR_LOG[LOGS.all + LOGS.rare - this.log]));
        ui.SetLogData(this.curSkin?.record, VQRouletteRecordMgr.Ins.GetRRInfoArr(this.log), this.log);
    }

    private onChange(): void {
        this.log = LOGS.all + LOGS.rare - this.log;
        MsgML2.QueryLuckWheelListReq(this.log).send();
        this.showLog();
    }

    private showRooms(): void {
        const skin = this.curSkin,
            isSeated = !!MissionTeamMgr.Ins.roomMapOf(TYPE);
        if (!skin) return;
        UIMgr.Ins.CloseWindow(isSeated ? WND.yearBossRooms : WND.yearBossRoom);
        if (isSeated) OpenSubWnd(WND.yearBossRoom, skin);
        else WndYearBossAsk.Ins.OpenFor(bossMap()?.id ?? 0, skin);
    }

    /** Turns tickets into attempts, or leads to where they are earned. */
    private onBuy(): void {
        if (MainCommon.CheckItemNumEx(YEAR_BOSS_COST_ITEM, YEAR_BOSS_COST_NUM)) ui.openFor(WND.yearBossAttempts);
        else WndConfirm.Ins.openForFilter(ui.text(TEXT.askGetFirecrackers), YES_NO, null, () => ui.openFor(WND.eightDayHub, ...TICKETS));
    }
}

/** The rooms that can be joined. */
export class WndYearBossAsk extends WndTeamJoin {
    static get Ins(): WndYearBossAsk {
        return Ins(WndYearBossAsk);
    }
    static wnd = { id: WND.yearBossRooms, skin: 'RoomListSkin' };

    override OpenFor(map: number, parent?: UISkinBase | null): void {
        super.OpenFor(map, parent);
        OpenSubWnd(WND.yearBossRooms, parent);
    }

    /** A player with tickets is offered more attempts when there are none; without tickets he may still help others. */
    override CheckCanFight(map: number): boolean {
        if (s_activity_instance.Ins.GetLeftTime(TYPE) <= 0) return ui.refuse(TEXT.eventTimeOver);
        if (!attemptsLeft() && ticketsHeld() >= YEAR_BOSS_COST_NUM) {
            ui.openFor(WND.yearBossAttempts);
            return false;
        }
        return super.CheckCanFight(map);
    }

    protected override hasAttempts(): boolean {
        return attemptsLeft() > 0;
    }
}

export class WndYearBossRoom extends WndTeamShow {
    static get Ins(): WndYearBossRoom {
        return Ins(WndYearBossRoom);
    }
    static wnd = { id: WND.yearBossRoom, skin: 'RoomSkin' };
}

/** How many tickets become attempts. */
export class WndYearBuy extends WndBase<YearBossAttemptsSkin> {
    static get Ins(): WndYearBuy {
        return Ins(WndYearBuy);
    }
    static wnd = { id: WND.yearBossAttempts, skin: 'YearBossAttemptsSkin', zVal: DEPTH.eventAwards, need_black: true };

    private count = 1;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const [part, step] of [
            ['sub', -1],
            ['sub10', -10],
            ['add', 1],
            ['add10', 10],
        ] as const)
            this.AddEvt(part, () => this.change(step));
        this.AddClickCTEvt('buy', () => {
            const { count } = this;
            if (MainCommon.requireItems(YEAR_BOSS_COST_ITEM, count * YEAR_BOSS_COST_NUM) && MsgML2.BuyYearNum(count).send())
                this.SimpleClose();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.count = Math.max(1, this.most);
        this.listen(VQAttrObserver, YEAR_BOSS_COST_ITEM, this.OnUpdateUI);
    }

    private get most(): number {
        return Math.floor(ticketsHeld() / YEAR_BOSS_COST_NUM);
    }

    private change(step: number): void {
        this.count = Math.max(1, Math.min(this.count + step, this.most));
        this.OnUpdateUI();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        MainCommon.SetItemById(this.curSkin?.ticket, YEAR_BOSS_COST_ITEM);
        ui.SetText(this.curSkin?.buy_num, this.count);
        for (const part of ['add', 'add10'] as const)
            ui.toggleAbleShow(this.curSkin?.[part], this.count < this.most, TEXT.firecrackersMissing);
        const price = this.count * YEAR_BOSS_COST_NUM;
        ui.SetTextByFlag(this.curSkin?.cost_num, `${ticketsHeld()}/${price}`, ticketsHeld() >= price);
    }
}
