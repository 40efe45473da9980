import { deeds, flag, i32, i64, many, Observer, payments, push, rec, reply, requests, requestsOnce, u16, u8 } from '#core';
import {
    EVT_TUTOR_AGREED,
    EVT_TUTOR_APPLY,
    EVT_TUTOR_EXP_SENT,
    EVT_TUTOR_GIFTS,
    EVT_TUTOR_MISSIONS,
    EVT_TUTOR_RELATION,
    MSG_TYPE,
    tipResult,
    ui,
    UIFlyWndMgr,
    WND,
} from '#game';
import {
    GetTutorErrorTxt,
    MissionInfo,
    MPGiftInfo,
    PupilInfo,
    RmdPupilInfo,
    TutorInfo,
    TutorMgr,
    TutorRecommendMgr,
    TutorRecordInfo,
    TutorRecordMgr,
} from '#late';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.Tutor),
    deed = deeds(MSG_TYPE.Tutor),
    once = requestsOnce(MSG_TYPE.Tutor),
    pay = payments(MSG_TYPE.Tutor);
const PUPILS = many(u8, rec(PupilInfo));
const told = (event: number) => Observer.dispatchEvent(event);

// A relation begins

export const ApplyPupilReq = pay<[player: number]>(1, i64);
export const reply2 = reply([u8, i32], (result, code) => {
    if (result) UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.apprenticeshipAsked);
    else UIFlyWndMgr.Ins.openErrorTipWindow(GetTutorErrorTxt(code));
});

/** Somebody wants to be the player's tutor. */
export const reply3 = push([i64], tutor => {
    TutorMgr.Ins.AddPupilApply(tutor);
    told(EVT_TUTOR_APPLY);
});

export const AgreePupilReq = pay<[tutor: number]>(4, i64);
export const reply5 = reply([u8, i64, i32], (result, tutor, code) => {
    if (result) {
        UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.apprenticeshipBegun);
        told(EVT_TUTOR_AGREED);
    } else {
        UIFlyWndMgr.Ins.openErrorTipWindow(GetTutorErrorTxt(code));
        TutorMgr.Ins.DelTutorId(tutor);
    }
});

/** The player's tutor and pupils: at login, and to both sides when something has changed between them. */
export const reply6 = push([rec(TutorInfo), PUPILS], (tutor, pupils) => {
    TutorMgr.Ins.setTutor(tutor);
    TutorMgr.Ins.setPupils(pupils);
    told(EVT_TUTOR_RELATION);
});
/** The player's tutor has changed: comes in place of `reply6`. */
export const reply23 = push([rec(TutorInfo)], tutor => {
    TutorMgr.Ins.setTutor(tutor);
    told(EVT_TUTOR_RELATION);
});
/** The player's pupils have changed: comes in place of `reply6`. */
export const reply24 = push([PUPILS], pupils => {
    TutorMgr.Ins.setPupils(pupils);
    told(EVT_TUTOR_RELATION);
});

/** Tells the whole server that the player looks for a tutor. */
export const FindTutorBroadcast = ask(20);

// Experience, once a day

export const SendExpReq = once<[pupil: number]>(7, i64);
export const reply8 = reply([u8, i64], (result, pupil) => {
    if (!result) return ui.refuse(TEXT.teachingFailed);
    ui.openFor(WND.tutorTransferProgress, 0, pupil);
    Observer.dispatchEvent(EVT_TUTOR_EXP_SENT, pupil);
});
/** The tutor has sent it. */
export const reply9 = push([], () => {
    TutorMgr.Ins.SetRecieveFlag();
    told(EVT_TUTOR_RELATION);
});
export const GetExpReq = once(10);
export const reply11 = reply([u8, i64], result => {
    if (result) ui.openFor(WND.tutorTransferProgress, 1);
    else ui.refuse(TEXT.taughtExpClaimFailed);
});
/** What the tutor gets for sending it. */
export const GetSendExpAwardReq = once<[pupil: number]>(25, i64);
export const reply26 = reply([u8], result => tipResult(!!result, TEXT.teachingAwardClaimed, TEXT.teachingAwardFailed));

// The pupil's tasks

/** How many the player has done as a pupil. */
export const reply17 = push([u16], count => {
    TutorMgr.Ins.SetMCCount(count);
    told(EVT_TUTOR_MISSIONS);
});
/** A pupil has done one. */
export const reply18 = push([i64, i64], (pupil, achieveType) => {
    TutorMgr.Ins.completeMission(pupil, achieveType);
    told(EVT_TUTOR_MISSIONS);
});
/** A pupil's tasks, which his tutor hears at the times of `reply6`. */
export const reply19 = push([i64, u16, many(u8, rec(MissionInfo))], (pupil, count, missions) =>
    TutorMgr.Ins.setMissions(pupil, count, missions),
);
/** A new day has begun: all tasks are open again. */
export const reply22 = push([], () => {
    TutorMgr.Ins.ResetMCInfos();
    told(EVT_TUTOR_MISSIONS);
});

// A relation ends

export const RemoveRelationReq = pay<[perfect: boolean]>(12, flag);
export const reply13 = reply([u8], result => tipResult(!!result, TEXT.apprenticeshipEnded, TEXT.apprenticeshipEndFailed));
export const ForceRemoveRelationReq = deed<[pupil: number]>(14, i64);
export const reply15 = reply([u8], result => tipResult(!!result, TEXT.apprenticeshipDissolved, TEXT.apprenticeshipDissolveFailed));

/** The gifts that wait since a relation has ended, at the times of `reply6`. */
export const reply27 = push([many(u8, rec(MPGiftInfo))], gifts => {
    TutorMgr.Ins.setGifts(gifts);
    told(EVT_TUTOR_GIFTS);
});
/** A relation has ended: each side hears of its gift. */
export const reply30 = push([rec(MPGiftInfo)], gift => {
    TutorMgr.Ins.addGift(gift);
    told(EVT_TUTOR_GIFTS);
});
export const GetRemoveRelationGiftReq = once<[gift: number]>(28, i64);
export const reply29 = reply([u8, i64], (result, gift) => {
    tipResult(!!result, TEXT.tutorGiftClaimed, TEXT.tutorGiftFailed);
    if (!result) return;
    TutorMgr.Ins.DelGift(gift);
    told(EVT_TUTOR_GIFTS);
});

// Lists: begin, rows, end

export const QueryTutorRecordReq = ask<[kind: number]>(31, u8).answeredBy(34, 32, 33);
export const reply32 = reply([u8], kind => TutorRecordMgr.Ins.LockRecordType(kind));
export const reply33 = reply([many(u16, rec(TutorRecordInfo))], rows => TutorRecordMgr.Ins.addRecords(rows));
export const reply34 = reply([], () => TutorRecordMgr.Ins.UnLockRecordType());

export const QueryRmdPupilsReq = ask(35).answeredBy(38, 36, 37);
export const reply36 = reply([], () => TutorRecommendMgr.Ins.OnListBeg());
export const reply37 = reply([many(u8, rec(RmdPupilInfo))], rows => TutorRecommendMgr.Ins.add(rows));
export const reply38 = reply([], () => TutorRecommendMgr.Ins.OnListEnd());
