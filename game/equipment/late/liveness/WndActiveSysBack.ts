import { Ins, Observer, UIMgr } from '#core';
import {
    AchieveMgr,
    ActiveSysMgr,
    BaseItemRenderer,
    EVT_RETRIEVED,
    ITEM,
    LIVENESS,
    livenessName,
    livenessPointPrice,
    MainCommon,
    MsgAchieve2,
    ownAttr,
    s_achieve,
    ui,
    UIFlyWndMgr,
    VQComStr,
    WND,
    WndBase,
    WndConfirm,
    WndSweepConfirm,
} from '#game';
import type { LeadingRoleActivityGetbacktblSkin, LivenessRetrievalSkin } from '#types';

/** Key of the question before one retrieval, which the player may switch off. */
const QUESTION = 2;

interface MissedTask {
    track: number;
    achieveType: number;
    text: number;
    /** Points of one completion, and of all that were missed. */
    each: number;
    points: number;
}

function missedTasks(track: number): MissedTask[] {
    return s_achieve.Ins.GetActiveBackArr(track).map(row => {
        const { id, AchieveType: achieveType, DescInfoID: text } = s_achieve.Ins.CacheNew(row)!,
            each = s_achieve.Ins.GetAchActiveExp(id, track);
        return { track, achieveType, text, each, points: each * AchieveMgr.Ins.GetBackTime(achieveType) };
    });
}

/** The question before tasks of one track are retrieved, and what a yes does. */
function offerOf(tasks: MissedTask[]): { question: string; retrieve: () => void } {
    const { track, achieveType } = tasks.at(-1)!,
        points = tasks.reduce((sum, task) => sum + task.points, 0),
        price = points * livenessPointPrice(track);
    return {
        question: VQComStr.Ins.Format(33000094, price, points, livenessName(track)),
        retrieve() {
            if (ownAttr(ITEM.premiumMoney) < price) return MainCommon.ItemUnEnoughTips(ITEM.premiumMoney);
            for (const task of tasks) MsgAchieve2.CreateLastGet(task.achieveType).send();
            ActiveSysMgr.Ins.CalCacheBack(track, price, achieveType);
        },
    };
}

/** Buys back the points of yesterday's tasks that were not claimed. */
export class WndActiveSysBack extends WndBase<LivenessRetrievalSkin> {
    static get Ins(): WndActiveSysBack {
        return Ins(WndActiveSysBack);
    }
    static wnd = { id: WND.livenessRetrieval, skin: 'liveness_retrievalSkin', need_black: true };

    private track: number = LIVENESS.daily;

    CheckOpen(track: number = LIVENESS.daily): void {
        this.track = track;
        if (missedTasks(track).length) UIMgr.Ins.OpenWindow(WND.livenessRetrieval);
        else UIFlyWndMgr.Ins.openErrorTipWindow2(33000087);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ActiveSysBackTbl);
        this.AddEvt('get_back', this.onRetrieveAll);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RETRIEVED, () => (missedTasks(this.track).length ? this.OnUpdateUI() : this.SimpleClose()));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.note, 77171002, livenessPointPrice(this.track));
        ui.SetListData(this.curSkin?.list, missedTasks(this.track));
    }

    private onRetrieveAll(): void {
        const tasks = missedTasks(this.track);
        if (!tasks.length) return UIFlyWndMgr.Ins.openErrorTipWindow2(33000087);
        const { question, retrieve } = offerOf(tasks);
        WndConfirm.Ins.openFor(question, 1, null, retrieve);
    }
}

class ActiveSysBackTbl extends BaseItemRenderer<LeadingRoleActivityGetbacktblSkin, MissedTask> {
    static skin = 'leading_role_activity_getbacktblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('get_back', () => {
            const { question, retrieve } = offerOf([this.data]);
            WndSweepConfirm.Ins.askOrAct(question, QUESTION, retrieve);
        });
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        ui.SetImg(parts.icon, `achieve_${data.achieveType}_png`);
        ui.SetStr(parts.task_title, data.text);
        ui.SetStr(parts.everyget, 33000082, data.each);
        ui.SetStr(parts.canget, 33000083, data.points);
    }
}
