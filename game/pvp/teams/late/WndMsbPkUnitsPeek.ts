import { Ins, UIMgr } from '#core';
import { BattleMgr, TROOP, WND } from '#game';
import {
    guardOf,
    KFBattleMgr,
    PEEK_SHEET,
    teamsOfGuard,
    VQMsbPkInfoMgr,
    WndTroopPeekBase,
    type ServerWarTarget,
    type SingleTrupGloryFormation,
} from '#late';

/** The teams of both sides before a fight of the wars between servers. */
export class WndMsbPkUnitsPeek extends WndTroopPeekBase {
    static get Ins(): WndMsbPkUnitsPeek {
        return Ins(WndMsbPkUnitsPeek);
    }
    static wnd = { id: WND.multiTeamPeek, skin: 'TroopPeekSkin', zVal: WND.serverWarReady - 1, need_black: true };

    protected override readonly troop = TROOP.serverWar;
    /** 0 for a guard. */
    private targetId = 0;
    /** The guard's number. */
    private guard = 0;
    private phase = -1;
    private begin: () => unknown = () => {};

    /** Before a fight of the server war. @param target 0 for a guard @param index of the target's slot, from 0 */
    OpenFor(phase: number, target: number, index: number, sheet = PEEK_SHEET.rival): void {
        this.guard = index + 1;
        this.phase = phase;
        this.open(target, sheet, () =>
            target ? BattleMgr.Ins.ReqSerWarBattle(target, index + 1, phase) : BattleMgr.Ins.ReqSerWarBattleROBIT(phase, index + 1),
        );
    }

    /** Before a fight of the weekly war. Places count from 0. */
    OpenForWeek(ownPlace: number, target: number, place: number, sheet = PEEK_SHEET.rival): void {
        this.phase = -1;
        this.open(target, sheet, () => BattleMgr.Ins.ReqWeekSerWarBattle(ownPlace, target, place));
    }

    private open(target: number, sheet: number, begin: () => unknown): void {
        this.targetId = target;
        this.curSheet = sheet;
        this.begin = begin;
        UIMgr.Ins.OpenWindow(WND.multiTeamPeek);
    }

    protected override askForRival(): void {
        if (this.targetId) VQMsbPkInfoMgr.Ins.queryMsbPKShowInfo(this.targetId);
    }

    protected override fight(): void {
        this.begin();
    }

    protected override get rival(): ServerWarTarget | undefined {
        if (!this.targetId) return guardOf(this.guard);
        return KFBattleMgr.Ins.GetTargetInfos(this.phase, this.targetId) ?? KFBattleMgr.Ins.checkUserDetailInfo(this.targetId);
    }

    protected override rivalTeams(): (SingleTrupGloryFormation | undefined)[] {
        return this.targetId ? VQMsbPkInfoMgr.Ins.getRivalInfoByID(this.targetId) : teamsOfGuard(this.guard);
    }
}
