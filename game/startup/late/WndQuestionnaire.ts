import { Event, setTimeout } from '#engine';
import { Ins } from '#core';
import {
    ACTIVITY,
    ActivityObserver,
    ATTR,
    BaseItemRenderer,
    BsnsSerInfoMgr,
    DAY_SECONDS,
    formateTimeStr,
    gotimerS_hh_mm,
    MsgVX3,
    ownAttr,
    QUESTION_ONLINE_TIME_LIMIT,
    s_gift,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    type BsnsSerInfoItem,
} from '#game';
import { GiftItemTbl, s_questionnaire, WndWelfareHall } from '#late';
import type { WelfareHallQuestionnaire, WelfareHallQuestionnaireTbl } from '#types';
import { TEXT } from '#texts';

/** After this time the rows have their sizes. */
const LAYOUT_DT = 300;

interface Option {
    id: number;
    desc: string;
}

/** Page of the welfare hall: questions of the operators, with an award for the answers. */
export class WndQuestionnaire extends WndBase<WelfareHallQuestionnaire> {
    static get Ins(): WndQuestionnaire {
        return Ins(WndQuestionnaire);
    }
    static wnd = { id: WND.questionnaire, skin: 'Welfare_hall_Questionnaire' };

    /** The question shown, from 1; 0 is the start page. */
    private questionId = 0;
    /** Chosen options by question. */
    private answer = new Map<number, Set<number>>();

    private get item(): BsnsSerInfoItem | undefined {
        return BsnsSerInfoMgr.Ins.GetFirstGetItem(ACTIVITY.questionnaire);
    }

    /** The questionnaire waits for answers, or announces an award for them. */
    get isOpen(): boolean {
        const { item } = this;
        // The progress comes after the content, also anew at midnight.
        return !!item && (!(item.curPrg1 >= item.maxPrg1) || !!item.maxPrg3);
    }

    get paperId(): number {
        return this.item?.maxPrg2 ?? 0;
    }

    private get onlineMinutes(): number {
        return ownAttr(ATTR.onlineMinutes);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('get', this.OnStart);
        this.AddEvt('up', this.OnPre);
        this.AddEvt('down', this.OnNext);
        ui.InitList(this.curSkin?.list, [], QuestionnaireTbl);
        ui.InitList(this.curSkin?.yulan, [], GiftItemTbl);
        this.AddEvtObj(ui.GetListScroll(this.curSkin?.list), this.updCanScroll, this, Event.CHANGE);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(ActivityObserver, ACTIVITY.questionnaire, this.OnUpdAct);
        this.listen(VQAttrObserver, ATTR.onlineMinutes, this.UpdOnlineTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updStartGroup();
    }

    // Start page

    private updStartGroup(): void {
        const skin = this.curSkin,
            activity = BsnsSerInfoMgr.Ins.GetInfo(ACTIVITY.questionnaire),
            { item } = this;
        this.UpdOnlineTime();
        ui.ShowCtrl(skin?.zbdc_g, true);
        ui.ShowCtrl(skin?.dcwj_g, false);
        this.reset();
        if (!activity || !item) return;
        const isDone = item.curPrg1 >= item.maxPrg1;
        ui.SetEnable(skin?.get, !isDone);
        if (isDone && !item.maxPrg3) return;
        // A player who has answered is told when the next award comes.
        const [from, to] = (
            isDone ? [activity.endTime + DAY_SECONDS, activity.endTime + DAY_SECONDS] : [activity.startTime, activity.endTime]
        ).map(s => formateTimeStr(s * 1000).slice(0, 10));
        ui.SetListData(skin?.yulan, s_gift.Ins.QueryImm(isDone ? item.maxPrg3 : activity.giftId).slice());
        const dates = from === to ? from! : ui.text(TEXT.fromTo, from, to);
        ui.SetText(skin?.time, activity.RemainTime < Infinity ? dates : ui.text(TEXT.surveyWithoutEnd));
        ui.SetTextFlow(skin?.txt, ui.text(TEXT.surveyRules));
    }

    private reset(): void {
        this.questionId = 0;
        this.answer.clear();
    }

    private UpdOnlineTime(): void {
        const minutes = this.onlineMinutes,
            label = this.curSkin?.staytime;
        ui.SetStr(label, TEXT.onlineToday, ...gotimerS_hh_mm(minutes * 60).split(':'));
        ui.SetTextColorByFlag(label, minutes >= QUESTION_ONLINE_TIME_LIMIT);
        ui.toggleAbleShow(this.curSkin?.get, minutes >= QUESTION_ONLINE_TIME_LIMIT);
    }

    private OnStart(): void {
        const missing = QUESTION_ONLINE_TIME_LIMIT - this.onlineMinutes;
        if (missing > 0) return void ui.refuse(TEXT.surveyOpensIn, missing);
        this.questionId = 1;
        this.updQuestion();
    }

    // Questions

    private updQuestion(): void {
        const skin = this.curSkin,
            count = s_questionnaire.Ins.QuestionNum(this.paperId),
            question = s_questionnaire.Ins.QueryQuestion(this.paperId, this.questionId);
        ui.ShowCtrl(skin?.dcwj_g, true);
        ui.ShowCtrl(skin?.zbdc_g, false);
        ui.SetBtnText(skin?.down, ui.text(this.questionId === count ? TEXT.submitSurvey : TEXT.nextQuestion));
        ui.SetEnable(skin?.up, this.questionId > 1);
        ui.SetListData(skin?.list, question?.AnswerArr.slice() ?? [], this.questionId);
        setTimeout(this.updCanScroll, this, LAYOUT_DT);
        ui.SetText(skin?.Ques, question?.qDesc ?? '');
        ui.SetText(skin?.jd, `${question?.qID ?? 0}/${count}`);
    }

    /** Shows whether there are further options below. */
    private updCanScroll(): void {
        const skin = this.curSkin,
            view = ui.GetListScroll(skin?.list)?.viewport;
        if (!skin || !view) return;
        const more = view.scrollV + view.height < view.contentHeight;
        if (more === skin.last.visible) return;
        ui.ShowCtrl(skin.last, more);
        if (more) this.playTween(skin.anm);
        else this.stopTween(skin.anm);
    }

    getAnswer(option: number): boolean {
        return this.answer.get(this.questionId)?.has(option) ?? false;
    }

    setAnswer(option: number, chosen: boolean): void {
        const most = s_questionnaire.Ins.needAnswerNum(this.paperId, this.questionId);
        const options = this.answer.get(this.questionId) ?? new Set<number>();
        this.answer.set(this.questionId, options);
        if (!chosen) options.delete(option);
        else if (most !== 1 && options.size >= most) ui.refuse(TEXT.surveyMostOptions, most);
        else {
            if (most === 1) options.clear();
            options.add(option);
        }
        ui.RefreshVisibleListData(this.curSkin?.list);
    }

    private OnPre(): void {
        if (this.questionId <= 1) return;
        this.questionId--;
        this.updQuestion();
    }

    private OnNext(): void {
        if (!this.answer.get(this.questionId)?.size) return void ui.refuse(TEXT.chooseAnswerFirst);
        if (this.questionId >= s_questionnaire.Ins.QuestionNum(this.paperId)) return this.Submit();
        this.questionId++;
        this.updQuestion();
    }

    private Submit(): void {
        const masks = [...this.answer]
            .sort(([a], [b]) => a - b)
            .map(([, options]) => [...options].reduce((mask, option) => mask | (1 << (option - 1)), 0));
        MsgVX3.AnswerQuestionReq(ACTIVITY.questionnaire, this.paperId, masks).send();
    }

    private OnUpdAct(): void {
        if (this.isOpen) return this.updStartGroup();
        this.reset();
        WndWelfareHall.Ins.showFirst();
    }
}

class QuestionnaireTbl extends BaseItemRenderer<WelfareHallQuestionnaireTbl, Option> {
    static skin = 'Welfare_hall_Questionnaire_tbl';

    override OnCreateTbl(): void {
        this.AddEvt('checkBGM', () => WndQuestionnaire.Ins.setAnswer(this.data.id, ui.IsSelected(this.parts.checkBGM)), this, Event.CHANGE);
    }

    override OnDataChg(): void {
        const { checkBGM } = this.parts;
        ui.SetBtnText(checkBGM, this.data.desc);
        ui.SetSelected(checkBGM, WndQuestionnaire.Ins.getAnswer(this.data.id));
    }
}
