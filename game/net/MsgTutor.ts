import { Message, Observer, flag, i32, i64, reply, requests, rest, u16, u8 } from '#core';
import {
    EVT_TUTOR_AGREED,
    EVT_TUTOR_APPLY,
    EVT_TUTOR_EXP_SENT,
    EVT_TUTOR_GIFTS,
    EVT_TUTOR_MISSIONS,
    EVT_TUTOR_RELATION,
    GetTutorErrorTxt,
    MSG_TYPE,
    tipResult,
    TutorMgr,
    TutorRecommendMgr,
    TutorRecordMgr,
    ui,
    UIFlyWndMgr,
    WND,
} from '#game';

const ask = requests(MSG_TYPE.Tutor);

/** Tutors and pupils: the relation, its missions, gifts and records. */
export class MsgTutor extends Message {
    static ApplyPupilReq = ask<[player: number]>(1, i64);
    static AgreePupilReq = ask<[player: number]>(4, i64);
    static SendExpReq = ask<[pupil: number]>(7, i64);
    static GetExpReq = ask(10);
    static RemoveRelationReq = ask<[perfect: boolean]>(12, flag);
    static ForceRemoveRelationReq = ask<[player: number]>(14, i64);
    static FindTutorBroadcast = ask(20);
    static GetSendExpAwardReq = ask<[pupil: number]>(25, i64);
    static GetRemoveRelationGiftReq = ask<[gift: number]>(28, i64);
    static QueryTutorRecordReq = ask<[recordKind: number]>(31, u8);
    static QueryRmdPupilsReq = ask(35);

    static reply2 = reply([u8, i32], (result, code) => {
        if (result) UIFlyWndMgr.Ins.openSuccessTipWindow2(40007413);
        else UIFlyWndMgr.Ins.openErrorTipWindow(GetTutorErrorTxt(code));
    });

    static reply3 = reply([rest], r => {
        TutorMgr.Ins.AddPupilApply(r);
        Observer.dispatchEvent(EVT_TUTOR_APPLY);
    });

    static reply5 = reply([u8, i64, i32], (result, player, code) => {
        if (result) {
            UIFlyWndMgr.Ins.openSuccessTipWindow2(40007415);
            Observer.dispatchEvent(EVT_TUTOR_AGREED);
        } else {
            UIFlyWndMgr.Ins.openErrorTipWindow(GetTutorErrorTxt(code));
            TutorMgr.Ins.DelTutorId(player);
        }
    });

    static reply6 = reply([rest], r => {
        TutorMgr.Ins.ParseTutorRelation(r);
        Observer.dispatchEvent(EVT_TUTOR_RELATION);
    });

    static reply8 = reply([u8, i64], (result, pupil) => {
        if (!result) return UIFlyWndMgr.Ins.openErrorTipWindow2(40007418);
        ui.openFor(WND.tutorTransferProgress, 0);
        Observer.dispatchEvent(EVT_TUTOR_EXP_SENT, pupil);
    });

    static reply9 = reply([], () => {
        TutorMgr.Ins.SetRecieveFlag();
        Observer.dispatchEvent(EVT_TUTOR_RELATION);
    });

    static reply11 = reply([u8], result => {
        if (result) ui.openFor(WND.tutorTransferProgress, 1);
        else UIFlyWndMgr.Ins.openErrorTipWindow2(40007420);
    });

    static reply13 = reply([u8], result => tipResult(!!result, 40007421, 40007422));
    static reply15 = reply([u8], result => tipResult(!!result, 40007423, 40007424));

    static reply17 = reply([u16], count => {
        TutorMgr.Ins.SetMCCount(count);
        Observer.dispatchEvent(EVT_TUTOR_MISSIONS);
    });

    static reply18 = reply([rest], r => {
        TutorMgr.Ins.ParseMCInfo(r);
        Observer.dispatchEvent(EVT_TUTOR_MISSIONS);
    });

    static reply19 = reply([rest], r => TutorMgr.Ins.ParseMCInfos(r));

    static reply22 = reply([], () => {
        TutorMgr.Ins.ResetMCInfos();
        Observer.dispatchEvent(EVT_TUTOR_MISSIONS);
    });

    static reply23 = reply([rest], r => {
        TutorMgr.Ins.ParseTutorInfo(r);
        Observer.dispatchEvent(EVT_TUTOR_RELATION);
    });

    static reply24 = reply([rest], r => {
        TutorMgr.Ins.ParsePupilsInfo(r);
        Observer.dispatchEvent(EVT_TUTOR_RELATION);
    });

    static reply26 = reply([u8], result => tipResult(!!result, 40007428, 40007429));

    static reply27 = reply([rest], r => {
        TutorMgr.Ins.ParseMPGifts(r);
        Observer.dispatchEvent(EVT_TUTOR_GIFTS);
    });

    static reply29 = reply([u8, i64], (result, gift) => {
        tipResult(!!result, 40007431, 40007432);
        if (!result) return;
        TutorMgr.Ins.DelGift(gift);
        Observer.dispatchEvent(EVT_TUTOR_GIFTS);
    });

    static reply30 = reply([rest], r => {
        TutorMgr.Ins.ParseMPGift(r);
        Observer.dispatchEvent(EVT_TUTOR_GIFTS);
    });

    static reply32 = reply([u8], kind => TutorRecordMgr.Ins.LockRecordType(kind));
    static reply33 = reply([rest], r => TutorRecordMgr.Ins.ParseRecordInfos(r));
    static reply34 = reply([], () => TutorRecordMgr.Ins.UnLockRecordType());
    static reply36 = reply([], () => TutorRecommendMgr.Ins.OnListBeg());
    static reply37 = reply([rest], r => TutorRecommendMgr.Ins.ParseRmdInfos(r));
    static reply38 = reply([], () => TutorRecommendMgr.Ins.OnListEnd());
}
