import { Ins, Observer, UIMgr } from '#core';
import {
    AchieveMgr,
    ActiveSysMgr,
    askToPay,
    BaseItemRenderer,
    CHOICE,
    EVT_ACHIEVE_PROGRESS,
    EVT_RETRIEVED,
    ITEM,
    LIVENESS,
    livenessName,
    livenessPointPrice,
    MainCommon,
    MsgAchieve2,
    s_achieve,
    ui,
    WND,
    WndBase,
} from '#game';
import type { LeadingRoleActivityGetbacktblSkin, LivenessRetrievalSkin } from '#types';
import { TEXT } from '#texts';

interface MissedTask {
    track: number;
    achieveType: number;
    text: number;
    /** Points of one completion, and of all that were missed. */
    each: number;
    points: number;
}

/** Yesterday's tasks of a track that can still be retrieved. */
export function missedTasks(track: number): MissedTask[] {
    return s_achieve.Ins.GetActiveBackArr(track).map(row => {
        const { id, AchieveType: achieveType, DescInfoID: text } = s_achieve.Ins.CacheNew(row)!,
            each = s_achieve.Ins.GetAchActiveExp(id, track);
        return { track, achieveType, text, each, points: each * AchieveMgr.Ins.GetBackTime(achieveType) };
    });
}

/** Asks before missed tasks of a track are retrieved: one, or all. */
function askToRetrieve(track: number, only = 0): void {
    const tasks = () => missedTasks(track).filter(task => !only || task.achieveType === only),
        pointsOf = (list: MissedTask[]) => list.reduce((sum, task) => sum + task.points, 0),
        priceOf = (list: MissedTask[]) => pointsOf(list) * livenessPointPrice(track);
    const question = () => {
        const list = tasks();
        return list.length ? ui.text(TEXT.askRetrieveLiveness, priceOf(list), pointsOf(list), livenessName(track)) : '';
    };
    const retrieve = () => {
        const list = tasks();
        if (!MainCommon.CheckItemNumEx(ITEM.premiumMoney, priceOf(list)))
            return MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, priceOf(list));
        const sent = list.filter(task => MsgAchieve2.CreateLastGet(task.achieveType).send());
        if (sent.length) ActiveSysMgr.Ins.CalCacheBack(track, priceOf(sent), sent.at(-1)!.achieveType);
    };
    askToPay(question, retrieve, only ? CHOICE.retrieveOne : undefined);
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
        else ui.refuse(TEXT.nothingToRetrieve);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ActiveSysBackTbl);
        this.AddEvt('get_back', this.onRetrieveAll);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_RETRIEVED, EVT_ACHIEVE_PROGRESS])
            this.listen(Observer, event, () => (missedTasks(this.track).length ? this.OnUpdateUI() : this.SimpleClose()));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.note, TEXT.retrieveLivenessHint, livenessPointPrice(this.track));
        ui.SetListData(this.curSkin?.list, missedTasks(this.track), this.track);
    }

    private onRetrieveAll(): void {
        if (missedTasks(this.track).length) askToRetrieve(this.track);
        else ui.refuse(TEXT.nothingToRetrieve);
    }
}

class ActiveSysBackTbl extends BaseItemRenderer<LeadingRoleActivityGetbacktblSkin, MissedTask> {
    static skin = 'leading_role_activity_getbacktblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('get_back', () => askToRetrieve(this.data.track, this.data.achieveType));
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        ui.SetImg(parts.icon, `achieve_${data.achieveType}_png`);
        ui.SetStr(parts.task_title, data.text);
        ui.SetStr(parts.everyget, TEXT.livenessPointsEachTime, data.each);
        ui.SetStr(parts.canget, TEXT.livenessPointsToRetrieve, data.points);
        ui.SetText(parts.price, data.points * livenessPointPrice(data.track));
    }
}
