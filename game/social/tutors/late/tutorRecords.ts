import { flag, i64, MsgRecord, str, u16, u32, u8 } from '#core';
import { _MAX_NAMESIZE, GetSpentD, ui } from '#game';
import { TEXT } from '#texts';

/** Experience for a pupil today, as the tutor sees it. */
export const SENDING = { open: 0, awardWaits: 1, done: 2 } as const;

/** Days since a relation began, its first one being 1; 0 without one. */
const dayOf = (isEffect: boolean, began: number) => (isEffect ? 1 + GetSpentD(began) : 0);

/** A pupil of the player. */
export class PupilInfo extends MsgRecord({
    idPupil: i64,
    i64PupilTime: i64,
    /** One of `SENDING`. */
    u8TutorState: u8,
}) {
    get IsEffect(): boolean {
        return !!this.idPupil && !!this.i64PupilTime;
    }
    get dayNum(): number {
        return dayOf(this.IsEffect, this.i64PupilTime);
    }
}

/** The player's tutor. */
export class TutorInfo extends MsgRecord({
    idTutor: i64,
    i64TutorTime: i64,
    /** He has sent today's experience; the player has taken it. */
    bRecieveFlag: flag,
    bAcceptFlag: flag,
}) {
    get IsEffect(): boolean {
        return !!this.idTutor && !!this.i64TutorTime;
    }
    get dayNum(): number {
        return dayOf(this.IsEffect, this.i64TutorTime);
    }
}

/** A task of a pupil, by its achievement type. */
export class MissionInfo extends MsgRecord({ i64AchieveType: i64, bComplete: flag }) {}

/** What the end of a relation has left for the player. */
export class MPGiftInfo extends MsgRecord({
    i64GiftId: i64,
    /** For him as the tutor. */
    bTutorGift: flag,
    /** The other one of the relation. */
    i64Sender: i64,
    bPerfectGift: flag,
    u16Lev: u16,
}) {
    get IsEffect(): boolean {
        return !!this.i64GiftId && !!this.i64Sender;
    }
}

/** A player whom the server recommends to a tutor. */
export class RmdPupilInfo extends MsgRecord({
    idUser: i64,
    u32LookFace: u32,
    bOnline: flag,
    i64BattlePower: i64,
    u8Level: u8,
    u8VipLevel: u8,
    szName: str(_MAX_NAMESIZE),
    /** How often he has finished perfectly. */
    u32PerfectGraduate: u32,
}) {
    get stateDesc(): string {
        return ui.text(this.bOnline ? TEXT.friendOnline : TEXT.playerOffline);
    }
}

/** Lists of the best. */
export const TUTOR_RECORDS = { tutors: 1, pupils: 2 } as const;

export class TutorRecordInfo extends MsgRecord({
    idUser: i64,
    u16Count: u16,
    u16Lev: u16,
    i64BattlePower: i64,
    i64Lookface: i64,
    uName: str(_MAX_NAMESIZE),
}) {}
