import { Ins, Observer } from '#core';
import {
    askToPay,
    ATTR,
    EVT_RELOGIN,
    EVT_TUTOR_AGREED,
    EVT_TUTOR_APPLY,
    FINISH_PUPIL_DAY_NUM,
    ITEM,
    MainCommon,
    MAX_PUPIL_NUM,
    MP_BROADCAST_INTEVAL,
    MP_GET_EXP_LEV_DELTA,
    MP_LEV_DELTA,
    MP_PUPIL_OPEN_LEV,
    MP_TUTOR_OPEN_LEV,
    ownAttr,
    PERFECT_FINISH_PUPIL_COST,
    PERFECT_FINISH_PUPIL_MC,
    s_team,
    SerTimeMgr,
    ui,
} from '#game';
import { MsgTutor, SENDING, TutorInfo, VQBuddyInfoMgr, type MissionInfo, type MPGiftInfo, type PupilInfo } from '#late';
import { TEXT } from '#texts';

/** Why the server refused a relation, by its result. */
const REFUSALS: Record<number, readonly [text: number, argument?: number] | undefined> = {
    100: [TEXT.requestTutorLevelTooLow, MP_LEV_DELTA],
    101: [TEXT.playerHasTutor],
    102: [TEXT.tutorHasNoRoom],
    103: [TEXT.tutorRequestedJustNow],
    104: [TEXT.tutorPlayerNotFound],
    105: [TEXT.apprenticeCardsShort],
    106: [TEXT.tutorNeedsLevel, MP_TUTOR_OPEN_LEV],
    107: [TEXT.apprenticeNeedsLevel, MP_PUPIL_OPEN_LEV],
};

export function GetTutorErrorTxt(code: number): string {
    const [text, argument] = REFUSALS[code] ?? [TEXT.apprenticeshipRequestFailed];
    return ui.text(text, argument);
}

/** A share of the experience that the player's level takes, by which rewards of tutors and pupils are counted. */
export const levelExp = (rate: number): number => s_team.Ins.GetExpRate(ownAttr(ATTR.level), rate);

/** The player's tutor and pupils, what they share, and the rules for it. */
export class TutorMgr {
    static get Ins(): TutorMgr {
        return Ins(TutorMgr);
    }

    private tutor = new TutorInfo();
    private pupils: PupilInfo[] = [];
    /** Tutors who want to take the player, the first one first. */
    private applications: number[] = [];
    private readonly missions = new Map<number, MissionInfo[]>();
    /** Tasks done by each pupil in all, and by the player as a pupil. */
    private readonly missionCounts = new Map<number, number>();
    private ownMissionCount = 0;
    private gifts: MPGiftInfo[] = [];
    /** When the player last called for a tutor, in seconds. */
    lastCall = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.ClearCache, this);
        Observer.addEventListener(EVT_TUTOR_AGREED, () => (this.applications = []));
    }

    private ClearCache(): void {
        this.tutor = new TutorInfo();
        [this.pupils, this.applications, this.gifts] = [[], [], []];
        this.missions.clear();
        this.missionCounts.clear();
        this.ownMissionCount = 0;
        this.lastCall = 0;
    }

    // What the server tells

    setTutor(tutor: TutorInfo): void {
        this.tutor = tutor;
        if (tutor.IsEffect) VQBuddyInfoMgr.Ins.QueryCBInfo(tutor.idTutor);
    }

    /** Records without a player or a beginning are empty seats. */
    setPupils(pupils: readonly PupilInfo[]): void {
        this.pupils = pupils.filter(it => it.IsEffect).sort((a, b) => a.i64PupilTime - b.i64PupilTime || a.idPupil - b.idPupil);
        for (const { idPupil } of this.pupils) VQBuddyInfoMgr.Ins.QueryCBInfo(idPupil);
    }

    AddPupilApply(tutor: number): void {
        if (this.applications.includes(tutor)) return;
        this.applications.push(tutor);
        VQBuddyInfoMgr.Ins.QueryCBInfo(tutor);
    }

    /** The player declines, or the server has refused. */
    DelTutorId(tutor: number): void {
        if (!this.applications.includes(tutor)) return;
        this.applications = this.applications.filter(it => it !== tutor);
        Observer.dispatchEvent(EVT_TUTOR_APPLY);
    }

    SetRecieveFlag(isSent = true): void {
        this.tutor.bRecieveFlag = isSent;
    }

    SetMCCount(count: number): void {
        this.ownMissionCount = count;
    }

    setMissions(pupil: number, count: number, missions: MissionInfo[]): void {
        this.missions.set(pupil, missions);
        this.missionCounts.set(pupil, count);
    }

    completeMission(pupil: number, achieveType: number): void {
        const mission = this.missions.get(pupil)?.find(it => it.i64AchieveType === achieveType);
        if (!mission) return;
        mission.bComplete = true;
        this.missionCounts.set(pupil, this.GetPMCCount(pupil) + 1);
    }

    /** A new day; the counts stay. */
    ResetMCInfos(): void {
        for (const mission of [...this.missions.values()].flat()) mission.bComplete = false;
    }

    /** Replaces what the pupils have left. The gift of the own tutor is replaced only by another one. */
    setGifts(gifts: readonly MPGiftInfo[]): void {
        this.gifts = this.gifts.filter(it => !it.bTutorGift);
        for (const gift of gifts) this.addGift(gift);
    }

    addGift(gift: MPGiftInfo): void {
        const isReplaced = (it: MPGiftInfo) => it.i64GiftId === gift.i64GiftId || (gift.IsEffect && !it.bTutorGift && !gift.bTutorGift);
        this.gifts = this.gifts.filter(it => !isReplaced(it));
        if (!gift.IsEffect) return;
        this.gifts.push(gift);
        VQBuddyInfoMgr.Ins.QueryCBInfo(gift.i64Sender);
    }

    DelGift(id: number): void {
        this.gifts = this.gifts.filter(it => it.i64GiftId !== id);
    }

    // What is known

    GetTutorInfo(): TutorInfo {
        return this.tutor;
    }
    /** The tutor, or the one whose end gift still waits; 0 for none. */
    getTutorId(): number {
        return this.GetTutorGiftInfo()?.i64Sender ?? (this.tutor.IsEffect ? this.tutor.idTutor : 0);
    }
    GetTutorDayNum(): number {
        return this.tutor.dayNum;
    }
    GetPupils(): readonly PupilInfo[] {
        return this.pupils;
    }
    GetPupilInfo(pupil: number): PupilInfo | undefined {
        return this.pupils.find(it => it.idPupil === pupil);
    }
    GetTutorIds(): readonly number[] {
        return this.applications;
    }
    GetMCCount(): number {
        return this.ownMissionCount;
    }
    GetPMCCount(pupil: number): number {
        return this.missionCounts.get(pupil) ?? 0;
    }
    GetMCInfos(pupil: number): readonly MissionInfo[] {
        return this.missions.get(pupil) ?? [];
    }
    /** What the end with the own tutor has left. */
    GetTutorGiftInfo(): MPGiftInfo | undefined {
        return this.gifts.find(it => !it.bTutorGift);
    }
    GetPupilGift(pupil: number): MPGiftInfo | undefined {
        return this.gifts.find(it => it.bTutorGift && it.i64Sender === pupil);
    }

    // What the player does as a tutor

    /** Wants to take a player as a pupil, unless there is a reason against it, which is told. */
    apply(player: number, level: number): void {
        const own = ownAttr(ATTR.level);
        if (!player || player === ownAttr(ATTR.id)) return;
        if (this.GetPupilInfo(player)) return void ui.refuse(TEXT.alreadyYourApprentice);
        if (this.tutor.idTutor === player) return void ui.refuse(TEXT.playerIsYourTutor);
        if (level < MP_PUPIL_OPEN_LEV) return void ui.refuse(TEXT.apprenticeNeedsLevel, MP_PUPIL_OPEN_LEV);
        if (own < MP_TUTOR_OPEN_LEV) return void ui.refuse(TEXT.tutorNeedsLevel, MP_TUTOR_OPEN_LEV);
        if (own < level + MP_LEV_DELTA) return void ui.refuse(TEXT.tutorLevelLeadNeeded, MP_LEV_DELTA);
        if (this.pupils.length >= MAX_PUPIL_NUM) return void ui.refuse(TEXT.apprenticeLimitReached, MAX_PUPIL_NUM);
        if (MainCommon.requireItems(ITEM.pupilToken, 1)) MsgTutor.ApplyPupilReq(player).send();
    }

    /** Sends today's experience to a pupil, or takes the award for it. */
    sendExp(pupil: PupilInfo): void {
        const level = VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(pupil.idPupil)?.u8Level;
        if (pupil.dayNum >= FINISH_PUPIL_DAY_NUM || level === undefined) return;
        if (ownAttr(ATTR.level) <= level + MP_GET_EXP_LEV_DELTA) return void ui.refuse(TEXT.teachingNeedsHigherLevel);
        if (pupil.u8TutorState === SENDING.open) MsgTutor.SendExpReq(pupil.idPupil).send();
        else if (pupil.u8TutorState === SENDING.awardWaits) MsgTutor.GetSendExpAwardReq(pupil.idPupil).send();
    }

    /** Takes what a pupil has left, or ends a relation that he hasn't ended. */
    dismiss(pupil: PupilInfo): void {
        const gift = this.GetPupilGift(pupil.idPupil);
        if (gift) MsgTutor.GetRemoveRelationGiftReq(gift.i64GiftId).send();
        else if (pupil.dayNum <= FINISH_PUPIL_DAY_NUM) ui.refuse(TEXT.apprenticeshipEndsFromDay);
        else MsgTutor.ForceRemoveRelationReq(pupil.idPupil).send();
    }

    // What he does as a pupil

    callForTutor(): void {
        if (SerTimeMgr.Ins.NowRelSec - this.lastCall <= MP_BROADCAST_INTEVAL)
            return void ui.refuse(TEXT.tutorSearchInterval, MP_BROADCAST_INTEVAL);
        if (ownAttr(ATTR.level) < MP_PUPIL_OPEN_LEV) return void ui.refuse(TEXT.apprenticeNeedsLevel, MP_PUPIL_OPEN_LEV);
        if (!this.tutor.IsEffect) MsgTutor.FindTutorBroadcast().send();
    }

    takeExp(): void {
        if (!this.tutor.IsEffect) return;
        if (!this.tutor.bRecieveFlag) ui.refuse(TEXT.notTaughtToday);
        else if (!this.tutor.bAcceptFlag) MsgTutor.GetExpReq().send();
    }

    /** Takes the end's gift, or ends the relation. */
    finish(): void {
        const gift = this.GetTutorGiftInfo();
        if (gift) MsgTutor.GetRemoveRelationGiftReq(gift.i64GiftId).send();
        else if (this.GetTutorDayNum() < FINISH_PUPIL_DAY_NUM) ui.refuse(TEXT.graduationOpensOnDay, FINISH_PUPIL_DAY_NUM);
        else MsgTutor.RemoveRelationReq(false).send();
    }

    /** Only on the last day. */
    finishPerfectly(): void {
        if (this.GetTutorDayNum() !== FINISH_PUPIL_DAY_NUM) return void ui.refuse(TEXT.fullGraduationOnDayOnly, FINISH_PUPIL_DAY_NUM);
        if (this.ownMissionCount < PERFECT_FINISH_PUPIL_MC) return void ui.refuse(TEXT.fullGraduationNeedsTasks, PERFECT_FINISH_PUPIL_MC);
        if (!MainCommon.requireItems(ITEM.premiumMoney, PERFECT_FINISH_PUPIL_COST)) return;
        askToPay(
            () => (this.GetTutorDayNum() === FINISH_PUPIL_DAY_NUM ? ui.text(TEXT.askFullGraduation, PERFECT_FINISH_PUPIL_COST) : ''),
            () => MsgTutor.RemoveRelationReq(true).send(),
        );
    }
}
