import { Observer } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    checkBagRoom,
    EVT_MAP_ACTIVITY_PROGRESS,
    EVT_SERVER_DAY,
    MainCommon,
    RechargeFirstMgr,
    s_gift,
    s_map,
    ui,
    VQAttrObserver,
} from '#game';
import { MainLineMapActMgr, MsgVX3, WndEventPage, type MainLineMapActItem, type s_group_task_item } from '#late';
import type { LadderStepTblSkin, LadderWindowSkin } from '#types';
import { TEXT } from '#texts';

const FREE = 0,
    PAID = 1;

interface LadderStep {
    step: s_group_task_item;
    title: string;
    claim: () => void;
}

/**
 * A ladder of steps with two gifts each; the second ones open with a package. A subclass names the `taskType` (one of `LADDER`), the
 * window that sells the package (`openPackage`), and `goThere`, where steps are reached. Its skin is `LadderWindowSkin`, or
 * `LadderPageSkin` inside a hub.
 */
export abstract class WndLadder<S extends Omit<LadderWindowSkin, 'frame' | 'close'> = LadderWindowSkin> extends WndEventPage<S> {
    protected abstract get taskType(): number;
    protected abstract openPackage(): void;
    protected goThere(): void {}

    protected get record(): MainLineMapActItem {
        return MainLineMapActMgr.Ins.getCurActInfo(this.taskType);
    }

    /** How a map is called in the titles. */
    protected mapName(map: number): string {
        return s_map.Ins.Query(map) ? s_map.Ins.QueryChapterName(map) : ui.text(TEXT.noStagePassedYet);
    }

    protected override leftTime(): number {
        return MainLineMapActMgr.Ins.getLeftTime(this.taskType);
    }

    /** The page has no end while gifts are left. */
    protected override onTime(): void {
        super.onTime();
        if (!this.record.allGetTimestamp) ui.SetStr(this.page.time_left, TEXT.ladderUntilAllClaimed);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rmb_lev', this.openPackage);
        this.AddEvt('map_go', this.goThere);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_MAP_ACTIVITY_PROGRESS, EVT_SERVER_DAY]) this.listen(Observer, event, this.OnUpdateUI);
        // The first recharge brings the second gifts into view.
        this.listen(VQAttrObserver, ATTR.isFirstRechargeFlag, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, record } = this,
            hasRecharged = RechargeFirstMgr.Ins.isRechargeFirstGot();
        ui.ShowCtrl(skin?.rmb_lev, hasRecharged && !record.isRecharge);
        ui.ShowCtrl(skin?.got, hasRecharged && record.isRecharge);
        ui.SetText(skin?.curVal, this.mapName(record.curVal));
    }

    /** Steps whose gifts are all taken come last. The page opens at the first one that waits. */
    protected showList(): void {
        const ladder = MainLineMapActMgr.Ins,
            { taskType } = this,
            { normalGetOrder, rechargeGetOrder } = this.record,
            isDone = (step: s_group_task_item) => Number(Math.min(normalGetOrder, rechargeGetOrder) >= step.group_order);
        const steps = ladder.stepsOf(taskType).sort((a, b) => isDone(a) - isDone(b));
        this.fill(
            steps.map((step): LadderStep => ({ step, title: this.stepTitle(step), claim: () => this.claim(step) })),
            RechargeFirstMgr.Ins.isRechargeFirstGot() ? LadderStepTbl : FreeLadderStepTbl,
            steps.findIndex(({ group_order: at }) => ladder.canGetNormalGift(taskType, at) || ladder.canGetRechargeGift(taskType, at)),
        );
    }

    protected stepTitle({ mapId }: s_group_task_item): string {
        return ui.text(TEXT.goalReachMap, this.mapName(mapId));
    }

    private claim({ group_order }: s_group_task_item): void {
        const ladder = MainLineMapActMgr.Ins,
            { taskType } = this,
            ask = (kind: number) => MsgVX3.AskGetTaskReward(taskType, kind).send();
        if (!checkBagRoom()) return;
        if (this.record.isRecharge && RechargeFirstMgr.Ins.isRechargeFirstGot()) {
            for (const { group_order: order } of ladder.stepsOf(taskType)) {
                if (ladder.canGetNormalGift(taskType, order)) ask(FREE);
                if (ladder.canGetRechargeGift(taskType, order)) ask(PAID);
            }
        } else if (ladder.canGetNormalGift(taskType, group_order)) ask(FREE);
        else if (RechargeFirstMgr.Ins.isRechargeFirstGot()) this.openPackage();
    }
}

class LadderStepTbl extends BaseItemRenderer<LadderStepTblSkin, LadderStep> {
    static skin = 'LadderStepTblSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.get, () => this.data.claim(), this, 500);
    }

    override OnDataChg(): void {
        const { parts } = this,
            { title, step } = this.data,
            { task_type: type, group_order: order } = step,
            ladder = MainLineMapActMgr.Ins,
            hasRecharged = RechargeFirstMgr.Ins.isRechargeFirstGot(),
            isOpen = hasRecharged && ladder.getCurActInfo(type).isRecharge;
        const canGet = ladder.canGetNormalGift(type, order) || (isOpen && ladder.canGetRechargeGift(type, order)),
            gotFree = ladder.hasGotNormalGift(type, order),
            gotPaid = ladder.hasGotRechargeGift(type, order),
            isDone = gotFree && (!hasRecharged || (isOpen && gotPaid)),
            sells = gotFree && hasRecharged && !isOpen;
        ui.SetTextFlow(parts.title, title);
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(step.normal_giftId), parts, 'item');
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(step.recharge_giftId), parts, 'recharge');
        ui.ShowCtrl(parts.lock, !isOpen);
        ui.ShowCtrl(parts.got1, gotFree);
        ui.ShowCtrl(parts.got2, isOpen && gotPaid);
        ui.ShowCtrl(parts.get, !isDone);
        ui.SetEnable(parts.get, canGet || sells);
        let label: number = isDone ? TEXT.awardClaimed : TEXT.awardNotReached;
        if (canGet) label = isOpen ? TEXT.claimAll : TEXT.claimAchievementAward;
        else if (sells) label = TEXT.openAdvancedLadder;
        ui.SetBtnText(parts.get, ui.text(label));
        ui.ShowCtrl(parts.flag, canGet);
        ui.ShowCtrl(parts.isDone, isDone);
    }
}

/** Before the first recharge the second gifts are out of view. */
class FreeLadderStepTbl extends LadderStepTbl {
    static override skin = 'FreeLadderStepTblSkin';
}
