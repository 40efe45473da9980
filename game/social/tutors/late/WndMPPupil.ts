import { Ins, Observer, type UISkinBase } from '#core';
import {
    BaseItemRenderer,
    clockText,
    EVT_BUDDY_CARD,
    EVT_SERVER_DAY,
    EVT_TUTOR_EXP_SENT,
    EVT_TUTOR_GIFTS,
    EVT_TUTOR_MISSIONS,
    EVT_TUTOR_RELATION,
    EVT_USER_LEVEL,
    FINISH_PUPIL_DAY_NUM,
    FINISH_PUPIL_TUTOR_POINT,
    FINISH_PUPIL_TUTOR_RANK_BOOK,
    FLAG,
    Flag,
    getMPTutorTaskGift,
    GetLeftT,
    GOAL_CATEGORY,
    ITEM,
    MainCommon,
    MAX_PUPIL_NUM,
    MP_GET_EXP_TUTOR_EXP_RATE,
    MP_TUTOR_TASK_TUTOR_POINT,
    OpenSubWnd,
    partN,
    PERFECT_FINISH_PUPIL_TUTOR_RANK_BOOK,
    PERFECT_FINISH_TUTOR_POINT,
    s_achieve,
    s_gift,
    SHOP,
    ui,
    WND,
    WndBase,
} from '#game';
import {
    levelExp,
    MsgBuddy,
    openPlayer,
    PUPIL_DOT,
    SENDING,
    showPlayer,
    TUTOR_RECORDS,
    TutorMgr,
    VQBuddyInfoMgr,
    WndPriChat,
    type MissionInfo,
    type PupilInfo,
} from '#late';
import type { TutorPupilsSkin, TutorPupilSkin, TutorTaskSkin } from '#types';
import { TEXT } from '#texts';

/** The tutor's view of his pupils. */
export class WndMPPupil extends WndBase<TutorPupilsSkin> {
    static get Ins(): WndMPPupil {
        return Ins(WndMPPupil);
    }
    static wnd = { id: WND.pupils, skin: 'TutorPupilsSkin' };

    /** Place of the pupil whose tasks are shown. */
    private selIndex = 0;

    openFor(parent: UISkinBase | null = null): void {
        OpenSubWnd(WND.pupils, parent);
    }

    private get selected(): PupilInfo | undefined {
        return TutorMgr.Ins.GetPupils()[this.selIndex];
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], MPPupilTbl);
        for (let i = 0; i < MAX_PUPIL_NUM; i++) {
            const slot = this.slotAt(i),
                withPupil = (act: (pupil: PupilInfo) => void) => () => {
                    const pupil = TutorMgr.Ins.GetPupils()[i];
                    if (pupil) act(pupil);
                };
            this.AddEvtObj(slot?.row, () => {
                this.selIndex = i;
                this.OnUpdateUI();
            });
            ui.AddClickCTEvt(
                slot?.trans,
                withPupil(it => TutorMgr.Ins.sendExp(it)),
                this,
            );
            ui.AddClickCTEvt(
                slot?.talk,
                withPupil(it => WndPriChat.Ins.OpnChatWnd(it.idPupil)),
                this,
            );
            this.AddEvtObj(
                slot?.who.head,
                withPupil(it => openPlayer(it.idPupil)),
            );
            for (const item of [slot?.item1, slot?.item2]) this.AddEvtObj(item, MainCommon.ShowItemTip);
        }
        for (const item of ['out1_item1', 'out1_item2', 'out2_item1', 'out2_item2'] as const) this.AddEvt(item, MainCommon.ShowItemTip);
        this.AddClickCTEvt('bt_out', () => this.selected && TutorMgr.Ins.dismiss(this.selected));
        this.AddEvt('record', () => ui.openFor(WND.tutorRecords, TUTOR_RECORDS.pupils));
        this.AddEvt('shop', () => ui.openFor(WND.shop, SHOP.tutor));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_TUTOR_RELATION, EVT_TUTOR_MISSIONS, EVT_TUTOR_GIFTS, EVT_SERVER_DAY, EVT_USER_LEVEL, EVT_BUDDY_CARD])
            this.listen(Observer, event, this.OnUpdateUI);
        // The award for sending waits now.
        this.listen(Observer, EVT_TUTOR_EXP_SENT, e => {
            const pupil = TutorMgr.Ins.GetPupilInfo(e.data);
            if (pupil?.u8TutorState === SENDING.awardWaits) TutorMgr.Ins.sendExp(pupil);
        });
        for (let i = 0; i < MAX_PUPIL_NUM; i++) {
            const lit = (key: number) => () => Flag.Get(FLAG.pupil, i + 1, key);
            this.bindDot(this.slotAt(i)?.trans_flag, FLAG.pupil, lit(PUPIL_DOT.exp));
            this.bindDot(this.slotAt(i)?.end_flag, FLAG.pupil, lit(PUPIL_DOT.end));
        }
        this.listenFlag(FLAG.pupil, this.showEndDot);
        this.every(1000, this.showTimeLeft);
        for (const { idPupil } of TutorMgr.Ins.GetPupils()) {
            MsgBuddy.QueryUserLevelReq(idPupil).send();
            VQBuddyInfoMgr.Ins.QueryCBInfo(idPupil, true);
        }
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.selIndex = 0;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this;
        if (!skin) return;
        if (!this.selected) this.selIndex = 0;
        const { selected } = this,
            day = selected?.dayNum ?? 0;
        ui.ShowCtrl(skin.pupil_g, !!selected);
        this.showEndDot();
        for (let i = 0; i < MAX_PUPIL_NUM; i++) this.showSlot(i);
        ui.ShowCtrl(skin.overG, !selected);
        ui.ShowCtrl(skin.lb_one_day, day === 1);
        ui.ShowCtrl(skin.unoutG, day > 1 && day < FINISH_PUPIL_DAY_NUM);
        ui.ShowCtrl(skin.outG, day >= FINISH_PUPIL_DAY_NUM);
        if (!selected) return;
        this.showTasks(selected);
        this.showEnd(selected);
    }

    private slotAt(i: number): TutorPupilSkin | undefined {
        return partN(this.curSkin, 'pupil', i + 1);
    }

    private showSlot(i: number): void {
        const slot = this.slotAt(i),
            pupil = TutorMgr.Ins.GetPupils()[i];
        ui.ShowCtrl(slot, !!pupil);
        if (!slot || !pupil) return;
        const { u8TutorState: state, dayNum: day } = pupil,
            isOver = day >= FINISH_PUPIL_DAY_NUM,
            canSend = state !== SENDING.done && !isOver;
        showPlayer(slot.who, VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(pupil.idPupil));
        ui.ShowCtrl(slot.chosen, i === this.selIndex);
        ui.SetImg(slot.sort, `order_${i + 1}_png`);
        ui.ShowCtrl(slot.exp_g, canSend);
        ui.SetBtnText(slot.trans, ui.text(state === SENDING.awardWaits ? TEXT.claimTutorAward : TEXT.teachApprentice));
        ui.ShowCtrl(slot.out, state === SENDING.done && !isOver);
        ui.SetStr(slot.out, TEXT.daysToGraduation, FINISH_PUPIL_DAY_NUM - day);
        MainCommon.SetItemById(slot.item1, ITEM.exp, levelExp(MP_GET_EXP_TUTOR_EXP_RATE));
        MainCommon.SetItemById(slot.item2, ITEM.tutorPoints, MP_TUTOR_TASK_TUTOR_POINT);
    }

    /** Tasks that are still to be done come first. */
    private showTasks({ idPupil }: PupilInfo): void {
        const tasks = TutorMgr.Ins.GetMCInfos(idPupil).filter(it => taskOf(it));
        ui.SetListData(
            this.curSkin?.list,
            tasks.sort((a, b) => Number(a.bComplete) - Number(b.bComplete) || a.i64AchieveType - b.i64AchieveType),
            idPupil,
        );
        ui.SetStr(this.curSkin?.task_num, TEXT.tutorTasksDone, TutorMgr.Ins.GetPMCCount(idPupil));
    }

    private showEnd(pupil: PupilInfo): void {
        const skin = this.curSkin!,
            gift = TutorMgr.Ins.GetPupilGift(pupil.idPupil),
            isLate = pupil.dayNum > FINISH_PUPIL_DAY_NUM;
        ui.showInLayout(skin.out_g, !gift?.bPerfectGift);
        ui.showInLayout(skin.perfect_out_g, gift ? gift.bPerfectGift : !isLate);
        MainCommon.SetItemById(skin.out1_item1, ITEM.tutorPoints, FINISH_PUPIL_TUTOR_POINT);
        MainCommon.SetItemById(skin.out1_item2, ITEM.skillSoulBookB, FINISH_PUPIL_TUTOR_RANK_BOOK);
        MainCommon.SetItemById(skin.out2_item1, ITEM.tutorPoints, PERFECT_FINISH_TUTOR_POINT);
        MainCommon.SetItemById(skin.out2_item2, ITEM.skillSoulBookB, PERFECT_FINISH_PUPIL_TUTOR_RANK_BOOK);
        ui.ShowCtrl(skin.left_time, !gift);
        ui.ShowCtrl(skin.out, !gift && !isLate);
        ui.ShowCtrl(skin.bt_out, !!gift || isLate);
        ui.SetBtnText(skin.bt_out, ui.text(gift ? TEXT.claimTutorAward : TEXT.endApprenticeship));
        this.showTimeLeft();
    }

    private showEndDot(): void {
        ui.ShowCtrl(this.curSkin?.out_flag, !!Flag.Get(FLAG.pupil, this.selIndex + 1, PUPIL_DOT.end));
    }

    /** Until the end of the last day. */
    private showTimeLeft(): void {
        const { selected } = this;
        if (selected)
            ui.SetStr(this.curSkin?.left_time, TEXT.timeToGraduation, clockText(GetLeftT(selected.i64PupilTime, FINISH_PUPIL_DAY_NUM)));
    }
}

const taskOf = ({ i64AchieveType }: MissionInfo) => s_achieve.Ins.QueryTutorAch(GOAL_CATEGORY.tutorTasks, i64AchieveType);
const ITEMS = 3;

/** A task of the pupil, with what it brings the tutor. */
class MPPupilTbl extends BaseItemRenderer<TutorTaskSkin, MissionInfo> {
    static skin = 'TutorTaskSkin';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        for (let i = 1; i <= ITEMS; i++) this.AddEvtObj(partN(this.parts, 'item', i), MainCommon.ShowItemTip);
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            gift = getMPTutorTaskGift(data.i64AchieveType) ?? 0;
        ui.SetStr(parts.task_title, taskOf(data)?.DescInfoID ?? 0);
        ui.SetText(parts.times, '');
        ui.ShowCtrl(parts.state1, !data.bComplete);
        ui.ShowCtrl(parts.state2, false);
        ui.ShowCtrl(parts.flag, false);
        ui.ShowCtrl(parts.state3, data.bComplete);
        MainCommon.ShowGift(s_gift.Ins.QueryImm(gift), ITEMS, 'item', parts);
    }
}
