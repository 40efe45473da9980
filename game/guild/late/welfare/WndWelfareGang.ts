/*
 * Shows the steps of the guild's welfare activities as rows of an event page. VQWelfareGangMgr
 * holds the list of activities and BsnsSerInfoMgr the steps of each; showList joins them into one
 * sorted list, and viewOf turns each step into a row. The list of activities must have been read
 * before it can be drawn, so OnInit and renew both call InitGangData.
 */
import { Ins, Observer, UIMgr } from '#core';
import {
    ACTID2ACTTYPE,
    ACTIVITY,
    BsnsSerInfoMgr,
    bus_list_ser,
    CfgOpFunc,
    EVT_ACHIEVE_PROGRESS,
    EVT_ACTIVITY_INFO,
    EVT_SERVER_DAY,
    EVT_WELFARE_GANG,
    VQComStr,
    WND,
    type BsnsSerInfoItem,
    ui,
} from '#game';
import { EventStepTbl, stepOfActivity, VQWelfareGangMgr, WndEventPage, type EventStep } from '#late';
import { TEXT } from '#texts';

/** The activity whose end is the end of all. */
const FIRST = ACTIVITY.guildContribution;
/** An activity whose steps follow each other, up to the last. */
const IN_TURN = ACTIVITY.guildWorship,
    LAST_GOAL = 5;
/** What the player does by himself. */
const OWN: readonly number[] = [ACTIVITY.guildContribution, ACTIVITY.guildPrayers, ACTIVITY.guildOwnGoals];

/** What the player and his guild have done today, and what it pays. */
export class WndWelfareGang extends WndEventPage {
    static get Ins(): WndWelfareGang {
        return Ins(WndWelfareGang);
    }
    static wnd = { id: WND.guildWelfare, skin: 'EventPageSkin' };

    protected override get head(): string {
        return 'event_carnival_png';
    }
    protected get title(): string {
        return ui.text(TEXT.guildWelfare);
    }
    protected override get text(): string {
        return ui.text(TEXT.guildWelfareDescription);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACTIVITY_INFO, this.OnUpdateUI);
        // These events read the list of activities anew before drawing, whereas new information
        // about an activity needs only the redraw.
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_SERVER_DAY, EVT_WELFARE_GANG]) this.listen(Observer, event, this.renew);
        VQWelfareGangMgr.Ins.InitGangData();
    }

    private renew(): void {
        VQWelfareGangMgr.Ins.InitGangData();
        this.OnUpdateUI();
    }

    protected leftTime(): number {
        return BsnsSerInfoMgr.Ins.GetLeftTime(FIRST);
    }

    protected showList(): void {
        const steps = VQWelfareGangMgr.Ins.VQangActType.flatMap(({ id }) => {
            const all = BsnsSerInfoMgr.Ins.GetInfo(id)?.vecItem ?? [];
            // Of the steps in turn only the first one not yet collected is shown: with goals 1 to
            // 5 and the first two collected, that is 3. The last goal passes the filter even when
            // collected, so a finished activity still has its row. This relies on the steps being
            // in ascending order.
            return id === IN_TURN ? all.filter(it => !it.hasGet || it.maxPrg1 === LAST_GOAL).slice(0, 1) : all;
        });
        // flatMap has built a new array, so sorting in place leaves the manager's steps as they
        // were.
        this.fill(steps.sort(BsnsSerInfoMgr.Ins.sortDoneDesc).map(viewOf), EventStepTbl);
    }
}

/** The hall would cover what it leads to. */
function leaveFor(jump: number): void {
    UIMgr.Ins.CloseWindow(WND.welfareHall);
    CfgOpFunc(jump);
}

function viewOf(step: BsnsSerInfoItem): EventStep {
    // Progress is capped at the goal, so 7 of 5 reads as 5, and missing progress counts as 0.
    // Titles of the activity in turn take the goal once more in front: 2 of 3 gives the values 3,
    // 2, 3, and elsewhere 2, 3.
    const type = ACTID2ACTTYPE(step.id),
        row = bus_list_ser.Ins.Query(type),
        done = Math.min(step.curPrg1 || 0, step.maxPrg1),
        values = type === IN_TURN ? [step.maxPrg1, done, step.maxPrg1] : [done, step.maxPrg1];
    return stepOfActivity(step, VQComStr.Format(row?.itemTitle ?? '', ...values), {
        progress: ui.text(OWN.includes(type) ? TEXT.guildWelfareOwnProgress : TEXT.guildWelfareGuildProgress),
        go: row?.goType ? () => leaveFor(row.goType) : null,
    });
}
