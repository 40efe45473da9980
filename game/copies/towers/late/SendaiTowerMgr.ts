import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    askToPay,
    BattleMgr,
    CHOICE,
    ELEMENT_TOWERS,
    EVT_GOD_TRIAL_REPLAY,
    EVT_RELOGIN,
    GM_POS_SORT,
    GMPkFormationMgr,
    GOAL,
    GOAL_CATEGORY,
    isCommonGmEle,
    ITEM,
    MainCommon,
    PRICE_LIST,
    s_achieve,
    s_activity_instance,
    s_card,
    s_gm_pos_buff_new,
    s_map,
    s_sacrifice_price,
    SENDAI_NEW_GIFT_FLOOR,
    SENDAI_NEW_GIFT_INTERVAL,
    SENDAI_SWEEP_FLOOR,
    SendaiMgr,
    valuesOf,
    VQActivityMapMgr,
    VQCardInfoMgr,
    type Row,
    type s_achieve_item,
    ui,
} from '#game';
import { hasRoomForAwards, MsgML, MsgVX2 } from '#late';
import { TEXT } from '#texts';

/** The goals that pay a tower's floors: their category and type. Their values are maps of the tower. */
export const TOWER_GOALS: Readonly<Record<number, readonly [category: number, type: number]>> = {
    [ACT_TYPE.godTrial]: [GOAL_CATEGORY.godTrial, GOAL.godTrialFloors],
    [ACT_TYPE.fireTrial]: [GOAL_CATEGORY.elementTrials, GOAL.fireTrialFloors],
    [ACT_TYPE.waterTrial]: [GOAL_CATEGORY.elementTrials, GOAL.waterTrialFloors],
    [ACT_TYPE.woodTrial]: [GOAL_CATEGORY.elementTrials, GOAL.woodTrialFloors],
    [ACT_TYPE.expedition]: [GOAL_CATEGORY.expedition, GOAL.expeditionFloors],
};

/** The formations of the main tower's three teams. */
export const TRIAL_TEAMS: readonly number[] = [20, 21, 22];

export const FLOOR_STATE = { canFight: 1, needsLevel: 2, none: 3, finished: 5 } as const;

/** What the towers of the god trial pay, and when they can be fought and swept. */
export class SendaiTowerMgr {
    static get Ins(): SendaiTowerMgr {
        return Ins(SendaiTowerMgr);
    }

    /** A battle of the main tower was fought in this login: it can be watched again. */
    hasReplay = false;
    /** The floor of that battle. */
    replayFloor = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.setReplay(false));
    }

    setReplay(has: boolean): void {
        this.hasReplay = has;
        this.replayFloor = SendaiMgr.Ins.GetCurFloor(ACT_TYPE.godTrial);
        Observer.dispatchEvent(EVT_GOD_TRIAL_REPLAY);
    }

    /** Replays that battle, unless another was just asked for, which would be lost behind it. */
    replay(): void {
        if (BattleMgr.Ins.IsReqingSpBtl()) return;
        if (BattleMgr.Ins.ReqTeamBattleSpecial(ACT_TYPE.godTrial, MsgVX2.AskTrialReplay()))
            SendaiMgr.Ins.isBattleReplay = BattleMgr.Ins.isReplay = true;
    }

    // Gifts of the floors

    /** The ids of a tower's goals. */
    GetNextGift(activityType: number): number[] {
        return this.goals(activityType).map(row => row[0]);
    }

    /** A goal is reached and not yet claimed. */
    isCanGet(activityType: number): boolean {
        return this.goals(activityType).some(row => s_achieve.Ins.CacheNew(row)!.CanGet());
    }

    /** The floor whose gift comes next: the first milestone from the player's floor on that isn't claimed. */
    GetNextFloor(activityType: number): number {
        const begin = SendaiMgr.Ins.getBeginId(activityType),
            goals = this.goals(activityType).map(row => s_achieve.Ins.CacheNew(row)!),
            passed = SendaiMgr.Ins.floorsPassed(activityType),
            last = (goals.at(-1)?.GoalVal ?? begin) - begin,
            isOpen = (floor: number) => goals.some(it => it.GoalVal <= begin + floor && !it.IsDone());
        const first = SENDAI_NEW_GIFT_FLOOR[activityType];
        for (const floor of first) if (floor < last && floor >= passed && isOpen(floor)) return floor;
        for (
            let floor = first.at(-1)! + SENDAI_NEW_GIFT_INTERVAL[activityType];
            floor < last;
            floor += SENDAI_NEW_GIFT_INTERVAL[activityType]
        )
            if (floor >= passed && isOpen(floor)) return floor;
        return last;
    }

    /** The goal that pays a floor. */
    goalOf(activityType: number, floor: number): s_achieve_item | undefined {
        return s_achieve.Ins.QuerySomeAch(...TOWER_GOALS[activityType], SendaiMgr.Ins.getBeginId(activityType) + floor);
    }

    /** The value of the goal to show next. @param step how many goals later */
    GetAchNextVal(category: number, type: number, step = 0): number {
        const goals = s_achieve.Ins.QuerySubList(category, type),
            next = goals.findIndex(it => !it.IsDone());
        return (goals[next < 0 ? goals.length - 1 : Math.min(next + Math.max(0, step - 1), goals.length - 1)]?.GoalVal as number) ?? 0;
    }

    private goals(activityType: number): Row[] {
        return s_achieve.Ins.QueryTypeAchss(...TOWER_GOALS[activityType]);
    }

    // Fights

    /** Whether a floor can be fought now, as one of `FLOOR_STATE`. */
    getSenDaiFightState(mapId: number): number {
        const map = s_map.Ins.Query(mapId);
        if (!map) return FLOOR_STATE.none;
        if (VQActivityMapMgr.Ins.IsDone(map.activity_type)) return FLOOR_STATE.finished;
        if (!map.can_fight) return FLOOR_STATE.needsLevel;
        return SendaiMgr.Ins.getCurMapId(map.activity_type) === mapId ? FLOOR_STATE.canFight : FLOOR_STATE.none;
    }

    /** The next floor can be fought; in an element tower fights must be left, too. */
    canFightByType(activityType: number): boolean {
        return (
            this.getSenDaiFightState(SendaiMgr.Ins.getCurMapId(activityType)) === FLOOR_STATE.canFight &&
            (!ELEMENT_TOWERS[activityType] || this.fightsLeft(activityType) > 0)
        );
    }

    fightsLeft(activityType: number): number {
        return VQActivityMapMgr.Ins.GetActivityItem(activityType)?.RemainAmount ?? 0;
    }

    /** False if a team that the main tower's next floor needs is known to lack a god mercenary. */
    IsSetPos(): boolean {
        return TRIAL_TEAMS.slice(0, SendaiMgr.Ins.teamCount).every(
            type => GMPkFormationMgr.Ins.getGloryData(type)?.getInBattleGMNum() !== 0,
        );
    }

    /** The formation is known, and holds none of the player's cards but the hero. */
    isFormationEmpty(formType: number): boolean {
        const formation = GMPkFormationMgr.Ins.getGloryData(formType);
        return !!formation && !GM_POS_SORT.some(pos => VQCardInfoMgr.Ins.GetCardInfoById(formation.GetCardByPos(pos)));
    }

    /** An element tower is open on some weekdays only. */
    isOpenToday(activityType: number): boolean {
        const activity = s_activity_instance.Ins.Query(activityType);
        return !!activity && MainCommon.CheckWeekOpen(activity.open_date, 10);
    }

    /** Names the days on which a tower opens. */
    getOpenDay(activityType: number): string {
        const digits = String(s_activity_instance.Ins.Query(activityType)?.open_date ?? 0).padStart(7, '0'),
            days = [...ui.text(TEXT.weekdayLetters)];
        // The last digit is Monday.
        return days.filter((_, i) => digits[digits.length - 1 - i] === '1').join('、');
    }

    /** The row of the common element buff that a formation has, 0 for none. */
    getActiveId(formType: number): number {
        const counts: Record<number, number> = {};
        for (const type of GMPkFormationMgr.Ins.getGloryData(formType)?.cardTypeArr ?? []) {
            const element = s_card.Ins.Query(type)?.init_ele_type ?? 0;
            if (isCommonGmEle(element)) counts[element] = (counts[element] ?? 0) + 1;
        }
        const [element, count] = Object.entries(counts).sort((a, b) => b[1] - a[1])[0] ?? [0, 0],
            levels = s_gm_pos_buff_new.Ins.views(valuesOf(s_gm_pos_buff_new.Ins.QueryByAll()));
        return levels.filter(it => it.element_type === +element && it.num <= count).at(-1)?.id ?? 0;
    }

    // Sweeps

    OpenSweep(activityType: number): boolean {
        return activityType === ACT_TYPE.godTrial && SendaiMgr.Ins.getCurMapId(activityType) >= SENDAI_SWEEP_FLOOR;
    }

    /** How many sweeps today still has. */
    sweepsLeft(): number {
        const done = VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.godTrial)?.BuyAmount ?? 0;
        return Math.max(0, (s_sacrifice_price.Ins.getMaxCount(PRICE_LIST.godTrialSweep) ?? 0) - done);
    }

    /** Sweeps the tower once, after a question if it costs something. */
    onOneKeySweepReq(activityType: number): void {
        // Read anew each time, since each sweep brings another record.
        const record = () => VQActivityMapMgr.Ins.GetActivityItem(activityType);
        if (!record()) return;
        if (!this.sweepsLeft()) return void ui.refuse(TEXT.noTrialSweepsLeft);
        const price = () => s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.godTrialSweep, record()?.BuyAmount ?? 0);
        const sweep = () =>
            MainCommon.requireItems(ITEM.premiumMoney, price()) && hasRoomForAwards() && MsgML.CreateOneKeySweepReq(activityType).send();
        if (price())
            askToPay(() => (this.sweepsLeft() && price() ? ui.text(TEXT.askPayTrialSweep, price()) : ''), sweep, CHOICE.sweepTrial);
        else sweep();
    }
}
