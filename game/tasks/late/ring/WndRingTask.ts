import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    askToPay,
    ATTR,
    claimGoal,
    clockText,
    EVT_ACHIEVE_PROGRESS,
    EVT_ACTIVITY_MAPS,
    EVT_DAILY_TASKS,
    EVT_MAP_MONSTER_RESPAWN,
    EVT_MAP_MONSTERS,
    EVT_ROOM,
    FLAG,
    getRingCost,
    getRingGift,
    goToRing,
    ITEM,
    MainCommon,
    MapMonsMgr,
    MsgML,
    NAV_PAGE,
    ownAttr,
    RING,
    RING_ONE_KEY_VIP,
    s_achieve,
    s_gift,
    SerTimeMgr,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    WndNavNewMgr,
    type s_achieve_item,
    showTeamAwardBadge,
} from '#game';
import { IsCurSDKOnlyMobile, MissionTeamMgr } from '#late';
import type { RingTaskSkin } from '#types';
import { TEXT } from '#texts';

/** By tab of the frame, from 1. */
const RINGS: number[] = [RING.monsters, RING.teamCopies, RING.seniorCopies];
const STR_TITLES = [TEXT.tabRingTask, TEXT.tabTeam, TEXT.tabEliteRing];

/** One ring task: its goal, and its award for the player's level. */
export class WndRingTask extends WndBase<RingTaskSkin> {
    static get Ins(): WndRingTask {
        return Ins(WndRingTask);
    }
    static wnd = { id: WND.ringTask, skin: 'ring_taskSkin' };

    private atype: number = RING.monsters;

    private get achItem(): s_achieve_item | undefined {
        return s_achieve.Ins.CacheNew(s_achieve.Ins.QueryTypeAchs(this.atype)[0]);
    }

    GetType(tab: number): number {
        return RINGS[tab - 1] ?? 0;
    }

    OpenFor(ring: number): void {
        this.atype = ring;
        UIMgr.Ins.OpenWindow(WND.ringTask);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('onekey', this.onGet);
        this.AddEvt('go', this.onBtnGo);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_DAILY_TASKS, EVT_ACHIEVE_PROGRESS]) this.listen(Observer, event, this.OnUpdateUI);
        for (const event of [EVT_MAP_MONSTERS, EVT_MAP_MONSTER_RESPAWN, EVT_ROOM, EVT_ACTIVITY_MAPS])
            this.listen(Observer, event, this.showWay);
        this.listen(VQAttrObserver, ATTR.ringGiftGrade, this.OnUpdateUI);
        for (const flag of [FLAG.ringTask, FLAG.copyTeam]) this.listenFlag(flag, () => WndNavNewMgr.Ins.onFlag(NAV_PAGE.ringTasks));
        this.every(500, this.showRespawn);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, atype: ring, achItem: goal } = this;
        if (!skin) return;
        ui.SetStr(skin.title, STR_TITLES[RINGS.indexOf(ring)]);
        ui.SetImg(skin.banner, `ring_${ring}_png`);
        ui.SetStr(skin.cost, TEXT.ringTaskFinishPrice, getRingCost(ring));
        ui.ShowCtrl(skin.extra, ring === RING.monsters);
        ui.ShowCtrl(skin.info, ring !== RING.seniorCopies);
        ui.showInLayout(skin.ggo, ring !== RING.seniorCopies);
        this.showWay();
        if (!goal) return;
        ui.SetStr(skin.desc, goal.DescInfoID);
        ui.SetText(skin.task_pro, goal.FormatPrg());
        ui.fillBar(skin.pro, Math.min(goal.NewFormatPrg(), goal.GoalVal), goal.GoalVal);
        ui.SetBtnText(skin.onekey, ui.text(goal.IsDone() ? TEXT.done : goal.CanGet() ? TEXT.claimGift : TEXT.finishRingTask));
        const mayFinish = !goal.IsDone() && (goal.CanGet() || MainCommon.CheckVipLev(RING_ONE_KEY_VIP));
        ui.toggleAbleShow(skin.onekey, mayFinish, () => this.onGet());
        ui.ShowCtrl(skin.get_flag, goal.CanGet());
        const gift = getRingGift(ring, goal.GiftID, ownAttr(ATTR.ringGiftGrade));
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(gift), skin, 'item');
    }

    /** What there is to fight for the ring. */
    private showWay(): void {
        const { curSkin: skin, atype: ring } = this;
        if (!skin) return;
        const isOfMap = ring === RING.monsters,
            isOfTeam = ring === RING.teamCopies,
            left = isOfMap ? MapMonsMgr.Ins.GetMonsNum() : MissionTeamMgr.Ins.GetLeftTimes(ACT_TYPE.teamCopy);
        ui.SetStr(skin.mapInfo, isOfMap ? TEXT.expBossesOnMap : TEXT.teamFightsLeftToday);
        // Two ratios would read as one goal, so the map's monsters are only counted.
        ui.SetText(skin.left_num, isOfMap ? left : `${left}/${MissionTeamMgr.Ins.GetTotalTimes(ACT_TYPE.teamCopy)}`);
        ui.SetEnable(skin.go, left > 0);
        ui.ShowCtrl(skin.go_flag, isOfMap && left > 0);
        showTeamAwardBadge(skin.go_double_flag, isOfTeam);
        ui.ShowCtrl(skin.teamTips, isOfTeam || (!isOfMap && !IsCurSDKOnlyMobile()));
        ui.SetStr(skin.teamTips, isOfTeam ? TEXT.ringTaskTeamCopyHint : TEXT.ringTaskSeniorCopyHint);
        this.showRespawn();
    }

    private showRespawn(): void {
        const isAwaited = this.atype === RING.monsters && !s_achieve.Ins.isFinishLast(RING.monsters),
            left = isAwaited ? MapMonsMgr.Ins.GetNextTime() - SerTimeMgr.Ins.NowRelSec : 0;
        ui.ShowCtrl(this.curSkin?.timeTip, left > 0);
        ui.SetText(this.curSkin?.reborn_time, left > 0 ? clockText(left) : '');
    }

    private onGet(): void {
        const goal = this.achItem;
        if (!goal || goal.IsDone()) return;
        if (goal.CanGet()) return void claimGoal(goal, { inOrder: false });
        if (!MainCommon.CheckVipLev(RING_ONE_KEY_VIP)) return void ui.refuse(TEXT.ringTaskFinishNeedsVip);
        const cost = () => Math.max(0, goal.GoalVal - goal.NewFormatPrg()) * getRingCost(goal.TypeID);
        askToPay(
            () => (cost() ? ui.text(TEXT.askPayRingTaskFinish, cost()) : ''),
            () => MainCommon.requireItems(ITEM.premiumMoney, cost()) && MsgML.createRingTaskOnce(goal.AchieveType).send(),
        );
    }

    private onBtnGo(): void {
        if (goToRing(this.atype)) UIMgr.Ins.CloseWindow(WND.lowNavigation);
    }
}
