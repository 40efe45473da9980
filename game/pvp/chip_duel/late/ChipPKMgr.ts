import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    CHIP_PK_CFG,
    CHOICE,
    EVT_CHIP_PK,
    EVT_CHIP_PK_LOG,
    EVT_CHIP_PK_MATCHED,
    EVT_RELOGIN,
    FORM_TYPE,
    getCurHHMM,
    GMPkFormationMgr,
    MainCommon,
    num2HHMM,
    s_activity_instance,
    s_card,
    s_chip_battle,
    s_sys_open_limit,
    ReconnetMgr,
    ShowMoudelError,
    SYSTEM,
    ui,
    UIFlyWndMgr,
    VQCardInfoMgr,
    WND,
    WndSweepConfirm,
    type Gains,
} from '#game';
import { ChipPKInfo, MsgVX3, type ChipPKAtkLogInfo, type ChipPKDefLogInfo } from '#late';
import { TEXT } from '#texts';

export const CHIP_LOG = { attacks: 1, defences: 2 };

/** The duel for chips: the player chooses a chip, meets a rival of any server, and takes back what others have won from him. */
export class ChipPKMgr {
    static get Ins(): ChipPKMgr {
        return Ins(ChipPKMgr);
    }

    pkInfo = new ChipPKInfo();
    isInfoReady = false;
    /** A search waits for its answer. */
    private isSeeking = false;
    /** A search has ended, and the rival that it has found is on its way. */
    private hasSought = false;
    private onekeyAwards: { itemType: number; item_data: number }[] = [];
    private atkLogs: ChipPKAtkLogInfo[] = [];
    /** By their index. */
    private readonly defLogs = new Map<number, ChipPKDefLogInfo>();
    /** Kinds of logs that have come since they were asked for last. */
    private readonly knownLogs = new Set<number>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.pkInfo = new ChipPKInfo();
            this.isInfoReady = this.isSeeking = this.hasSought = false;
            this.onekeyAwards = [];
            this.atkLogs = [];
            this.defLogs.clear();
            this.knownLogs.clear();
        });
    }

    /** For the red dot, also in the hours of rest: chips wait to be taken back after them. */
    static atLogin(): void {
        this.Ins.checkInfo();
        if (this.Ins.isOpen4Entry()) this.Ins.reqLogs(CHIP_LOG.defences);
    }

    // What may be done now; a refusal may say why

    isOpen4Entry(): boolean {
        return s_sys_open_limit.Ins.checkOpen(SYSTEM.chipPk);
    }

    isValid(showTip = false): boolean {
        const { min, max } = CHIP_PK_CFG.preserve_time_range,
            now = getCurHHMM();
        if (!s_sys_open_limit.Ins.checkOpen(SYSTEM.chipPk, showTip)) return false;
        return now < min || now > max || (showTip && ui.refuse(TEXT.chipDuelRestHours, num2HHMM(min), num2HHMM(max)));
    }

    canFight(showTip = false): boolean {
        const { fight_cost_type, fight_cost_num } = CHIP_PK_CFG;
        return (
            this.isValid(showTip) && (this.leftFightTimes > 0 || MainCommon.CheckItemNumWithTip(fight_cost_type, fight_cost_num, showTip))
        );
    }

    canFightFree(showTip = false): boolean {
        return this.isValid(showTip) && this.leftFightTimes > 0;
    }

    canOneKey(showTip = false): boolean {
        return (
            this.isValid(showTip) &&
            MainCommon.CheckVipLev(CHIP_PK_CFG.one_key_svip, showTip) &&
            (this.leftFightTimes > 0 || (showTip && ui.refuse(TEXT.noFreeChipDuelsLeft)))
        );
    }

    canRetakeAny(): boolean {
        return this.isValid() && [...this.defLogs.values()].some(log => log.canRetake);
    }

    // State

    get maxFightTimes(): number {
        return s_activity_instance.Ins.GetFightNum(ACT_TYPE.chipFight);
    }
    get leftFightTimes(): number {
        return this.maxFightTimes - this.pkInfo.nPlayCnt;
    }
    get selectedCardType(): number {
        return this.pkInfo.nItemType;
    }
    hasMatched(): boolean {
        return this.pkInfo.matchedUID !== 0;
    }
    hasMatchedRival(chip: number): boolean {
        return this.pkInfo.hasMatched4Card(chip);
    }

    /** The chips of a kind of cards: all, or those that the player's cards have reached. */
    getChips(mainType: number, owned = false): number[] {
        const chips = s_chip_battle.Ins;
        if (owned) return VQCardInfoMgr.Ins.GetDicByCType(mainType).flatMap(card => chips.getChips(card.TypeID, card.rank));
        return s_card.Ins.QueryByType(mainType).flatMap(([type]) => chips.getAllChips(type));
    }

    getLogs(kind: number, sorted = true): (ChipPKAtkLogInfo | ChipPKDefLogInfo)[] {
        if (kind === CHIP_LOG.attacks) return this.atkLogs;
        const logs = [...this.defLogs.values()],
            priority = (log: ChipPKDefLogInfo) => (log.canRetake ? 3 : log.isWin ? 2 : 1);
        return sorted ? logs.sort((a, b) => priority(b) - priority(a) || a.leftTime - b.leftTime) : logs;
    }

    hasNoLogs(kind: number): boolean {
        return this.knownLogs.has(kind) && !this.getLogs(kind).length;
    }

    // Requests; each returns whether it was sent

    checkInfo(): void {
        if (this.isInfoReady) this.findRival();
        else if (this.isOpen4Entry()) MsgVX3.AskQueryChipBattle().send();
    }

    /** Looks for a rival if the player has none. */
    private findRival(known = 0): void {
        const chip = this.selectedCardType || known || this.getChips(CHIP_PK_CFG.main_types[0])[0];
        if (!this.hasMatched() && !this.isSeeking && chip && this.isValid()) this.seek(false, chip);
    }

    reqSeek(chip: number): boolean {
        return this.isValid(true) && this.seek(false, chip);
    }

    /** Pays for another rival. */
    reqRefresh(chip: number): boolean {
        const [item, count] = CHIP_PK_CFG.refresh_cost;
        if (!this.isValid(true)) return false;
        if (!this.hasMatched()) return ui.refuse(TEXT.noChipRivalToChange);
        return MainCommon.requireItems(item, count) && this.seek(true, chip);
    }

    /** Until this is false, nobody knows whom a search finds. */
    get isSearching(): boolean {
        return this.isSeeking || this.hasSought;
    }

    private seek(isRefresh: boolean, chip: number): boolean {
        if (!MsgVX3.AskChipBattleMatch(isRefresh, chip).send()) return false;
        ReconnetMgr.Ins.whenAnswered(() => (this.isSeeking = false));
        return (this.isSeeking = true);
    }

    /** @param difficulty 1 to 3 @param confirmed the player agreed to pay for it */
    reqFight(difficulty: number, confirmed = false, skip = false): boolean {
        const battle = BattleMgr.Ins;
        if (!this.canFight(true) || !battle.canReqActivityBattle(true)) return false;
        if (this.leftFightTimes <= 0 && !confirmed && WndSweepConfirm.Ins.needCheck(CHOICE.duelFight)) {
            WndSweepConfirm.Ins.openFor(ui.text(TEXT.askPayChipDuel), CHOICE.duelFight, () => this.reqFight(difficulty, true, skip));
            return false;
        }
        return battle.ReqTeamBattleSpecial(ACT_TYPE.chipFight, MsgVX3.AskProcessChipBattle(difficulty, skip));
    }

    reqOneKey(): boolean {
        if (!this.canOneKey(true)) return false;
        if (!this.hasMatched()) return ui.refuse(TEXT.chooseChipFirst);
        return this.checkTeam() && MsgVX3.AskOneKeyChipBattle().send();
    }

    reqLogs(kind: number): void {
        this.knownLogs.delete(kind);
        (kind === CHIP_LOG.attacks ? MsgVX3.AskUserChipBattleRecordReq() : MsgVX3.AskQueryUserChipBattleAvengeReq()).send();
    }

    /** Fights for chips that somebody has won from the player. */
    reqRetake(log: ChipPKDefLogInfo | null | undefined): boolean {
        if (!this.isValid(true) || !log) return false;
        if (log.isWin) return ui.refuse(TEXT.chipsAlreadyRetaken);
        if (log.expired) return ui.refuse(TEXT.chipRetakeExpired);
        const request = MsgVX3.AskProcessAvengeChipBattleReq(log.idx, log.matchID);
        return this.checkTeam() && BattleMgr.Ins.ReqTeamBattleSpecial(ACT_TYPE.chipRetake, request);
    }

    /** A player without a team for the duel is led to its formation. */
    checkTeam(): boolean {
        const hasTeam = (GMPkFormationMgr.Ins.getGloryData(FORM_TYPE.chipPk)?.getInBattleGMNum() ?? 0) > 0;
        if (!hasTeam) ui.openFor(WND.chipDuelFormation);
        return hasTeam;
    }

    // Replies

    parseSendChipBattleInfoList(info: ChipPKInfo): void {
        const known = this.selectedCardType;
        this.pkInfo = info;
        this.isInfoReady = true;
        Observer.dispatchEvent(EVT_CHIP_PK);
        // A search that has found nobody isn't made again.
        if (!this.hasSought) this.findRival(known);
        this.hasSought = false;
    }

    /** The answer doesn't say who was found, so that is asked for. */
    parseChipBattleMatchRet(result: number): void {
        this.isSeeking = false;
        if (result) ShowMoudelError(result);
        else {
            this.hasSought = true;
            const query = MsgVX3.AskQueryChipBattle();
            query.sendReliably();
            ReconnetMgr.Ins.whenAnswered(() => (this.hasSought = false), query);
        }
        Observer.dispatchEvent(EVT_CHIP_PK_MATCHED);
    }

    /** A beaten rival makes way for another one, who is asked for. */
    parseProcessChipBattleRet(result: number): void {
        if (result) this.parseAvengeChipBattleRet(result);
        else MsgVX3.AskQueryChipBattle().send();
    }

    parseAvengeChipBattleRet(result: number): void {
        if (!result) return;
        ShowMoudelError(result);
        BattleMgr.Ins.OnReqBattleFailed();
    }

    /** Gains of fights that are fought at once; they are shown with the answer. */
    addOneKeyAward(gains: Gains): void {
        for (const [type, item_data] of Object.entries(gains)) this.onekeyAwards.push({ itemType: Number(type), item_data });
    }

    parseOneKeyChipBattleRet(ok: boolean): void {
        const awards = this.onekeyAwards;
        this.onekeyAwards = [];
        if (!ok) return void ui.refuse(TEXT.chipDuelAllFailed);
        MsgVX3.AskQueryChipBattle().send();
        if (!awards.length) return void ui.refuse(TEXT.chipDuelsAllLost);
        UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.chipDuelAllDone);
        ui.openForArr(WND.drawResult, awards);
    }

    parseChipLogs(logs: ChipPKAtkLogInfo[]): void {
        this.atkLogs = logs;
        this.knownLogs.add(CHIP_LOG.attacks);
        Observer.dispatchEvent(EVT_CHIP_PK_LOG);
    }

    parseUserChipBattleAvengeList(logs: ChipPKDefLogInfo[]): void {
        for (const log of logs) this.defLogs.set(log.idx, log);
        this.knownLogs.add(CHIP_LOG.defences);
        Observer.dispatchEvent(EVT_CHIP_PK_LOG);
    }

    // The way back from a battle

    open4Battle(): void {
        ui.openFor(WND.chipDuel);
    }

    open4RetakeBattle(): void {
        ui.openFor(WND.chipDuel);
        ui.openFor(WND.chipDuelLog, CHIP_LOG.defences);
    }

    close4Battle(): void {
        for (const id of [WND.timedActivityHub, WND.chipDuel, WND.chipDuelPeek]) UIMgr.Ins.CloseWindow(id);
    }

    close4RetakeBattle(): void {
        for (const id of [WND.timedActivityHub, WND.chipDuel, WND.chipDuelLog]) UIMgr.Ins.CloseWindow(id);
    }
}
