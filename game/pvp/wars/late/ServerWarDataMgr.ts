import { i32, i64, Ins, MsgRecord, Observer, row, u8 } from '#core';
import {
    BsnsSerInfoMgr,
    EVT_ACTIVITY_INFO,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    EVT_SERVER_WAR,
    EVT_SERVER_WAR_TARGETS,
    IS_KFZ_OPENED,
    MainCommon,
    OPEN_LEV_SERVER_WAR,
    SER_WAR_POINT_GIFT_PHASE,
    SER_WAR_PT_NUM,
    SER_WAR_TGT_NUM,
    TROOP,
    TRUP_TYPE2FORM_TYPES,
    WAR_RANKINGS,
    ui,
} from '#game';
import { MsgML2 } from '#late';
import { TEXT } from '#texts';

/** Names and rankings by group. */
const STR_GROUPS: readonly number[] = [0, TEXT.bronzeGroup, TEXT.silverGroup, TEXT.goldGroup];

/** The formations that fight in the wars. */
export const WAR_TEAMS: readonly number[] = TRUP_TYPE2FORM_TYPES[TROOP.serverWar]!;

/** The player takes part in the wars of this week. */
export const isInWars = (): boolean => IS_KFZ_OPENED && MainCommon.CheckOpen(OPEN_LEV_SERVER_WAR, BsnsSerInfoMgr.Ins.firstWarDay);

/** The player's progress in the war between servers, which begins anew each week. */
export class ServerWarInfo extends MsgRecord({
    /** The player; 0 before the record has come. */
    idUser: i64,
    /** 1 to 3, by level. */
    nGroup: u8,
    nResetNum: u8,
    /** The checkpoint to fight next, from 0; `SER_WAR_PT_NUM` when all are done. */
    nPhase: u8,
    /** The highest of `SER_WAR_POINT_GIFT_PHASE` whose gift was taken. */
    nAward_Phase: u8,
    nStar_Total: i32,
    nTimes_Total: i32,
    /** Stars won at each checkpoint. */
    ArrPosPoint: row(SER_WAR_PT_NUM, u8),
    /** Players to choose from at the current one; 0 for a guard. */
    ArrTargetID: row(SER_WAR_TGT_NUM, i64),
}) {
    get groupDesc(): string {
        return STR_GROUPS[this.nGroup] ? ui.text(STR_GROUPS[this.nGroup]) : '';
    }
}

/** The war between servers: from Tuesday to Friday, players of other servers are fought at ten checkpoints. */
export class ServerWarDataMgr {
    static get Ins(): ServerWarDataMgr {
        return Ins(ServerWarDataMgr);
    }

    static atLogin(): void {
        ServerWarDataMgr.Ins.OnLoginEnd();
    }

    private info = new ServerWarInfo();
    private isAsked = false;

    constructor() {
        // The server's day may be known only some time after the login.
        Observer.addEventListener(EVT_ACTIVITY_INFO, this.OnLoginEnd, this);
        // The ladder begins anew with the week.
        Observer.addEventListener(EVT_SERVER_DAY, () => isInWars() && this.ask(), this);
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.info = new ServerWarInfo();
            this.isAsked = false;
        });
    }

    /** Asks for the record if the player takes part this week. */
    OnLoginEnd(): void {
        if (this.isAsked || !isInWars()) return;
        this.isAsked = true;
        this.checkInfo();
    }

    /** Asks for a missing record. */
    checkInfo(): void {
        if (!this.info.idUser) this.ask();
    }

    /** Asks for the record. Called after everything that changes it. */
    ask(): void {
        MsgML2.QuerySWInfo().send();
    }

    UpdataInfo(info: ServerWarInfo): void {
        this.info = info;
        Observer.dispatchEvent(EVT_SERVER_WAR);
    }

    /** @param result 1 for success */
    ParseTargetInfo(result: number, targets: number[]): void {
        if (result !== 1) return void ui.refuse(TEXT.noWarOpponentFound);
        this.info.ArrTargetID = targets;
        Observer.dispatchEvent(EVT_SERVER_WAR_TARGETS, true);
    }

    GetInfo(): ServerWarInfo {
        return this.info;
    }
    GetCurGroup(): number {
        return this.info.nGroup;
    }
    GetGroupDesc(): string {
        return this.info.groupDesc;
    }
    GetCurPhase(): number {
        return this.info.nPhase;
    }
    GetStarTotal(): number {
        return this.info.nStar_Total;
    }
    GetBtlTimesTotal(): number {
        return this.info.nTimes_Total;
    }
    /** The ranking of the player's group, 0 without one. */
    GetMyRankType(): number {
        return WAR_RANKINGS[this.info.nGroup - 1] ?? 0;
    }

    GetTargetID(index: number): number {
        return this.info.ArrTargetID[index] ?? 0;
    }
    HasTarget(): boolean {
        return this.info.ArrTargetID.some(Boolean);
    }

    // Gifts, by the phase that each takes

    IsRewardDone(phase: number): boolean {
        return this.info.nAward_Phase >= phase;
    }
    CanGetReward(phase: number): boolean {
        return this.info.nPhase >= phase && !this.IsRewardDone(phase);
    }
    /** @param count looks at so many of the first gifts only */
    HasCanGetReward(count = SER_WAR_POINT_GIFT_PHASE.length): boolean {
        return SER_WAR_POINT_GIFT_PHASE.slice(0, count).some(phase => this.CanGetReward(phase));
    }
}
