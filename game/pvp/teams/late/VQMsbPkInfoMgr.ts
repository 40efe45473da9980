import { i64, Ins, MsgRecord, Observer, row, u16, u8 } from '#core';
import { BattleMgr, EVT_PET_PK_LOG, EVT_PET_PK_LOG_DETAIL, EVT_RELOGIN, recs, TROOP, ui, VQTrupFormationMgr } from '#game';
import { KFBattleMgr, type SingleTrupGloryFormation } from '#late';
import { TEXT } from '#texts';

export const MAX_MSB_PK_TEAM_NUM = 3;
const LOGGED_CARDS = 7;
/** Results of requests that have texts of their own. */
const FIRST_ERROR = 300,
    LAST_ERROR = 304;

/** A fight of three teams in the log. */
export class VQPetPKLog extends MsgRecord({
    result: u16,
    recordID: u16,
    userScore: u16,
    userLev: u16,
    RivalScore: u16,
    RivalLev: u16,
    userPower: i64,
    RivalPower: i64,
    RivalID: i64,
}) {}

/** One of its three battles. */
export class VQPetPKLogDetailInfo extends MsgRecord({
    result: u8,
    userPower: i64,
    RivalPower: i64,
    userArr: row(LOGGED_CARDS, i64),
    rivalArr: row(LOGGED_CARDS, i64),
}) {}

export class VQPetPKLogDetail extends MsgRecord({ recordID: u16, petInfoArr: recs(MAX_MSB_PK_TEAM_NUM, VQPetPKLogDetailInfo) }) {}

/** The rival whom the player fights with his three teams. */
export interface MsbPkTarget {
    /** A player, or the number of a guard. */
    id: number;
    /** The checkpoint of the server war; nothing for guards. */
    phase?: number;
}

/** Fights of three teams against three, as in the wars between servers. */
export class VQMsbPkInfoMgr {
    static get Ins(): VQMsbPkInfoMgr {
        return Ins(VQMsbPkInfoMgr);
    }

    private target: MsbPkTarget | null = null;
    private logData: VQPetPKLog[] = [];
    private logDetailData: VQPetPKLogDetail | null = null;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.target = this.logDetailData = null;
            this.logData = [];
        });
    }

    /** Notes the rival of a fight that is about to be asked for. */
    setTarget(id: number, phase?: number): void {
        this.target = { id, phase };
    }

    /** The rival, for the fight's result, which reads him once. */
    takeTarget(): MsbPkTarget | null {
        const { target } = this;
        this.target = null;
        return target;
    }

    // The rival's teams

    /** Asks for them anew. */
    queryMsbPKShowInfo(rival: number): void {
        for (let order = 1; order <= MAX_MSB_PK_TEAM_NUM; order++) KFBattleMgr.Ins.reqKFFormationInfo(rival, TROOP.serverWar, order);
    }

    /** In the order of the fights; nothing for a team that hasn't come. */
    getRivalInfoByID(rival: number): (SingleTrupGloryFormation | undefined)[] {
        return Array.from({ length: MAX_MSB_PK_TEAM_NUM }, (_, i) =>
            KFBattleMgr.Ins.checkKFFormation(rival, TROOP.serverWar, i + 1, false),
        );
    }

    // The player's own

    AskMyExtFormation(): void {
        VQTrupFormationMgr.Ins.ReqGmPvpFormation(TROOP.serverWar);
    }

    // The log

    parsePetPKLog(log: VQPetPKLog[]): void {
        this.logData = log;
        Observer.dispatchEvent(EVT_PET_PK_LOG);
    }
    parsePetPKLogDetail(detail: VQPetPKLogDetail): void {
        this.logDetailData = detail;
        Observer.dispatchEvent(EVT_PET_PK_LOG_DETAIL);
    }
    getPetPKLog(): readonly VQPetPKLog[] {
        return this.logData;
    }
    getPetPKLogDetail(): VQPetPKLogDetail | null {
        return this.logDetailData;
    }

    /** Why a fight didn't begin; 0 for no reason. */
    ProcessError(code: number): void {
        if (!code) return;
        BattleMgr.Ins.OnReqBattleFailed();
        if (code >= FIRST_ERROR && code <= LAST_ERROR) ui.refuse(TEXT.notInFightTime + code - FIRST_ERROR);
        else ui.refuse(TEXT.fightCannotBegin, code);
    }
}
