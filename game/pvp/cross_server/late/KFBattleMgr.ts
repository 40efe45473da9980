import { GetTime, Ins, Observer } from '#core';
import {
    EVT_CROSS_USER_DETAILS,
    EVT_PK_FORMATION,
    EVT_RELOGIN,
    EVT_RIVAL_FORMATIONS,
    EVT_SERVER_DAY,
    EVT_SERVER_WAR_DETAILS,
    getTimeServer_HHMMSS,
    MainCommon,
    MINUTE_MS,
    SER_WAR_OPN_BEG_T,
    SER_WAR_OPN_END_T,
    SER_WAR_OPN_FLAG,
    TROOP,
    TRUP_TYPE2FORM_TYPES,
    WndConfirm,
    ui,
} from '#game';
import { isGood, KFBattleReqMgr, SelfSingleTrupGloryFormation, ServerWarTarget, SingleTrupGloryFormation, type CrossReply } from '#late';
import { TEXT } from '#texts';

/** How long the same isn't asked for again: after an answer, and without one. */
const ASK_AGAIN_MS = 30000;
const RETRY_MS = 10000;

interface Details {
    phase: number;
    target_list: unknown[][];
}

/** When each thing was asked for last. */
class AskLog {
    private readonly times = new Map<string | number, number>();

    /** Whether a thing may be asked for now; if so, it counts as asked for. */
    mayAsk(key: string | number): boolean {
        const last = this.times.get(key);
        if (last !== undefined && GetTime() - last < ASK_AGAIN_MS) return false;
        this.times.set(key, GetTime() - ASK_AGAIN_MS + RETRY_MS);
        return true;
    }

    answered(key: string | number): void {
        this.times.set(key, GetTime());
    }

    clear(): void {
        this.times.clear();
    }
}

/** Players of other servers and their formations, as far as they were asked for. */
export class KFBattleMgr {
    static get Ins(): KFBattleMgr {
        return Ins(KFBattleMgr);
    }

    /** The checkpoint of the server war whose targets were asked for last, -1 for none. */
    private nPhase = -1;
    private targetDic = new Map<number, ServerWarTarget>();
    private lastUpdTS = 0;
    private readonly userDetailInfo = new Map<number, ServerWarTarget>();
    private readonly userLog = new AskLog();
    private readonly formLog = new AskLog();
    /** By formation type and player. */
    private readonly formations = new Map<string, SingleTrupGloryFormation>();

    constructor() {
        for (const event of [EVT_RELOGIN, EVT_SERVER_DAY]) Observer.addEventListener(event, this.OnClearCache, this);
    }

    /** Details that are known can still be read, but all may be asked for again. */
    OnClearCache(): void {
        this.nPhase = -1;
        this.targetDic.clear();
        this.lastUpdTS = 0;
        this.userLog.clear();
        this.formLog.clear();
        this.formations.clear();
    }

    /** The server war is open now. */
    Iskfzopen(): boolean {
        return this.IsActOpen(SER_WAR_OPN_FLAG, SER_WAR_OPN_BEG_T, SER_WAR_OPN_END_T);
    }

    /** @param weekdays one digit for each, Monday the last @param begin HHMMSS, as is the end */
    IsActOpen(weekdays: number, begin: number, end: number): boolean {
        const now = getTimeServer_HHMMSS();
        return MainCommon.CheckWeekOpen(weekdays) && now >= begin && now <= end;
    }

    // Players

    GetTargetInfos(phase: number, player: number): ServerWarTarget | null {
        return (phase === this.nPhase && this.targetDic.get(player)) || null;
    }

    /** Asks for the targets of a checkpoint, unless they came within the last minute. */
    UpdTargetInfos(phase: number, players: readonly number[]): void {
        if (phase !== this.nPhase) {
            this.nPhase = phase;
            this.targetDic.clear();
        } else if (players.every(id => !id || this.targetDic.has(id)) && GetTime() - this.lastUpdTS < MINUTE_MS) return;
        KFBattleReqMgr.Ins.UpdTargetInfos(players.slice(0, 3), this.onDetails, phase);
    }

    GetUserDetailInfo(player: number): ServerWarTarget | undefined {
        return this.userDetailInfo.get(player);
    }

    UpdUserDetailInfo(player: number): void {
        this.UpdUserDetailInfos([player]);
    }

    /** Asks for up to five players at once. */
    UpdUserDetailInfos(players: readonly number[]): void {
        const asked = players.filter(id => id && this.userLog.mayAsk(id));
        if (asked.length) KFBattleReqMgr.Ins.UpdTargetInfos(asked, this.onDetails);
    }

    /** Asks for a player who isn't known. */
    checkUserDetailInfo(player: number): ServerWarTarget | undefined {
        const known = this.userDetailInfo.get(player);
        if (player && !known) this.UpdUserDetailInfo(player);
        return known;
    }

    private readonly onDetails = (reply: CrossReply<Details> | null) => {
        if (!reply) return;
        const { code, phase = -1, target_list = [] } = reply;
        if (code !== 1) return void showPlayerQueryError(code);
        // An answer for another checkpoint comes too late.
        const isWar = phase >= 0 && phase === this.nPhase;
        if (isWar) {
            this.lastUpdTS = GetTime();
            this.targetDic.clear();
        }
        for (const values of target_list) {
            if (!values?.length) continue;
            const player = new ServerWarTarget();
            player.parseFromWeb(values);
            if (isWar) this.targetDic.set(player.idRole, player);
            // A target may also be the rival in another contest, which then needn't ask for him.
            this.userDetailInfo.set(player.idRole, player);
            this.userLog.answered(player.idRole);
        }
        if (isWar) Observer.dispatchEvent(EVT_SERVER_WAR_DETAILS, true);
        else Observer.dispatchEvent(EVT_CROSS_USER_DETAILS, true);
    };

    // Formations

    saveKFFormation(formation: SingleTrupGloryFormation): void {
        this.formations.set(`${formation.ftype} ${formation.uid}`, formation);
        Observer.dispatchEvent(EVT_PK_FORMATION, undefined);
    }

    /** A formation outside troops. @param ask for it if it is missing */
    getKFExtraFormation(player: number, formType: number, ask = false): SingleTrupGloryFormation | undefined {
        if (MainCommon.IsMe(player)) return new SelfSingleTrupGloryFormation(formType);
        const known = this.formations.get(`${formType} ${player}`);
        if (!known && ask) this.reqKFExtraFormationInfo(player, formType);
        return known;
    }

    /** @param order of the formation in its troop, from 1 */
    checkKFFormation(player: number, troop: number, order: number, ask = true): SingleTrupGloryFormation | undefined {
        const known = this.formations.get(`${TRUP_TYPE2FORM_TYPES[troop]?.[order - 1]} ${player}`);
        if (!known && ask) this.reqKFFormationInfo(player, troop, order);
        return known;
    }

    /** All formations of a troop; missing ones are asked for. */
    checkKFTrupFormation(player: number, troop: number): (SingleTrupGloryFormation | undefined)[] {
        return (TRUP_TYPE2FORM_TYPES[troop] ?? []).map((_, i) => this.checkKFFormation(player, troop, i + 1));
    }

    reqKFFormationInfo(player: number, troop: number, order: number): void {
        if (!this.formLog.mayAsk(`${player} ${troop} ${order}`)) return;
        KFBattleReqMgr.Ins.reqKFFormationInfo<{ efbtype: number; info: number[] }>(player, troop, order, reply => {
            if (reply?.code === 1 && reply.info) {
                this.addFormation(it => it.parseFromWeb(reply.info!, reply.efbtype ?? troop));
                const isComplete = TRUP_TYPE2FORM_TYPES[troop]?.every((_, i) => this.checkKFFormation(player, troop, i + 1, false));
                if (isComplete) Observer.dispatchEvent(EVT_RIVAL_FORMATIONS);
            } else if (troop === TROOP.serverWar) isGood(reply, TEXT.opponentTeamsFailed);
            else if (reply) ui.refuse(TEXT.opponentFormationUnavailable);
        });
    }

    reqKFExtraFormationInfo(player: number, formType: number): void {
        if (!this.formLog.mayAsk(`${player} extra ${formType}`)) return;
        KFBattleReqMgr.Ins.reqKFExtraFormationInfo<{ target_list: number[][] }>(player, reply => {
            if (reply && reply.code !== 1) ui.refuse(TEXT.opponentFormationUnavailable);
            for (const values of reply?.target_list ?? [])
                if (values?.length) this.addFormation(it => it.parseFromWeb4UserDetail(values, formType));
        });
    }

    private addFormation(parse: (it: SingleTrupGloryFormation) => void): void {
        const formation = new SingleTrupGloryFormation();
        formation.isKFUID = true;
        parse(formation);
        this.saveKFFormation(formation);
    }
}

/** The data service knows nothing of a player. */
export function showPlayerQueryError(code: number): void {
    WndConfirm.Ins.openFor(ui.text(TEXT.playerQueryErrorCode) + code);
}
