import { Ins, Observer, type InBuffer } from '#core';
import { BattleMgr, BattleRoundInfo, ChatInfoMgr, EVT_BATTLE_ENDED, EVT_RELOGIN, MsgML } from '#game';

export const BATTLE_RESULT = { DRAW: 0, WIN: 1, LOSE: 2 } as const;
const MIN_BATTLE_ROUND = 2;

/** The result of battle i (from 1) is the i-th decimal digit from the right. */
export function GetResult(flag: number | undefined, i: number): number {
    return flag ? Math.floor((flag % 10 ** i) / 10 ** (i - 1)) : BATTLE_RESULT.LOSE;
}

/** A series of battles that the server sends at once: collected first, then played one after the other. */
export class MultiBattleInfoMgr {
    static get Ins(): MultiBattleInfoMgr {
        return Ins(MultiBattleInfoMgr);
    }

    /** All battles of the last series, for the result windows. */
    BakBattleRoundInfos: BattleRoundInfo[] = [];
    /** Not 0 when the series was won. */
    extVal?: number;
    /** Which troop fought: see `TROOP`. */
    trupType = 0;
    /** The battles still to play; null without a series. */
    private BattleRoundInfos: BattleRoundInfo[] | null = null;
    /** The battle whose blocks are arriving. */
    private curRoundInfo: BattleRoundInfo | null = null;
    private canAppend = false;
    private canInterupt = true;
    private curRound = 0;
    private maxRound = 0;
    private isEnd = true;
    private winFlag?: number;

    constructor() {
        Observer.addEventListener(EVT_BATTLE_ENDED, this.ProcessNext, this);
        Observer.addEventListener(EVT_RELOGIN, this.Reset, this);
    }

    // Collecting

    Hold(): void {
        this.Ingerupt();
        this.Reset();
        this.BakBattleRoundInfos = [];
        this.BattleRoundInfos = [];
    }

    /** The header of the next battle. */
    parse(r: InBuffer): void {
        if (!this.BattleRoundInfos) return;
        const info = new BattleRoundInfo();
        info.parse(r);
        this.maxRound = 0;
        if (info.nErr) {
            this.Reset();
            return BattleMgr.Ins.OnReqBattleFailed();
        }
        this.canAppend = true;
        this.BattleRoundInfos.push((this.curRoundInfo = info));
    }

    parseForms(r: InBuffer): void {
        this.curRoundInfo?.formInfos.push(r);
    }
    parseTrainInfos(r: InBuffer): void {
        this.curRoundInfo?.trainInfos.push(r);
    }
    parseTrainInfosExt(r: InBuffer): void {
        this.curRoundInfo?.trainInfosExt.push(r);
    }
    parseTrainNames(r: InBuffer): void {
        this.curRoundInfo?.trainNames.push(r);
    }
    parseDatas(r: InBuffer): void {
        this.curRoundInfo?.batdatas.push(r);
    }
    parseDetails(r: InBuffer): void {
        this.curRoundInfo?.batDescs.push(r);
    }
    parsePetInfos(r: InBuffer): void {
        this.curRoundInfo?.petInfos.push(r);
    }
    parseGmInfos(r: InBuffer): void {
        this.curRoundInfo?.gmInfos.push(r);
    }

    CloseCurRound(): void {
        this.curRoundInfo = null;
    }

    /** The series is complete. Even an empty one asks for its award, so that the server can close the fight. */
    UnLeash(): void {
        this.curRoundInfo = null;
        if (!this.BattleRoundInfos?.length) {
            MsgML.CreateBattleAwardReq(ChatInfoMgr.Ins.AwardId, false, false).sendReliably();
            BattleMgr.Ins.OnReqBattleFailed();
        }
        this.OnBeginBattel();
        this.canAppend = false;
    }

    set WinFlag(results: number) {
        this.winFlag = results;
    }
    resetWinFlag(): void {
        this.winFlag = this.extVal = undefined;
    }

    // Playing

    OnBeginBattel(): void {
        if (!this.BattleRoundInfos) return;
        this.maxRound = this.BattleRoundInfos.length;
        this.BakBattleRoundInfos = [...this.BattleRoundInfos];
        this.canInterupt = false;
        this.play(0);
    }

    ProcessNext(): void {
        // The end of the battle that the series has replaced may be told after the series began.
        if (!this.canInterupt && !BattleMgr.Ins.IsInBattleShow()) this.play(this.curRound + 1);
    }

    private play(round: number): void {
        const info = this.BattleRoundInfos?.shift();
        if (!info) return this.Reset();
        this.curRound = round;
        this.isEnd = !this.BattleRoundInfos!.length;
        info.PushIntoBattleInfo();
    }

    Ingerupt(): void {
        if (this.canInterupt || !BattleMgr.Ins.IsInBattle()) return;
        this.Reset();
        BattleMgr.Ins.SkipBattle();
    }

    Reset(): void {
        this.curRoundInfo = this.BattleRoundInfos = null;
        this.canInterupt = this.isEnd = true;
        this.canAppend = false;
        this.curRound = this.trupType = 0;
    }

    get IsMulty(): boolean {
        return !!this.BattleRoundInfos;
    }
    get CanInterupt(): boolean {
        return this.canInterupt;
    }
    get CanAppend(): boolean {
        return this.IsMulty && this.canAppend;
    }
    /** From 0. */
    get CurRound(): number {
        return this.curRound;
    }
    get MaxRound(): number {
        return Math.max(this.maxRound, MIN_BATTLE_ROUND);
    }
    /** No further battle follows the one being played. */
    get IsEnd(): boolean {
        return this.isEnd;
    }
    get WinNum(): number {
        return [1, 2, 3].filter(i => this.GetResult(i) === BATTLE_RESULT.WIN).length;
    }

    GetResult(i: number): number {
        return GetResult(this.winFlag, i);
    }
    getWinFlag(_any?: unknown): boolean {
        return !!this.extVal;
    }

    /** A battle's line-up: card types by slot. */
    getCardPosArr(index: number, camp: number): Record<number, number> | undefined {
        return this.BakBattleRoundInfos[index]?.getPosArr(camp);
    }
}
