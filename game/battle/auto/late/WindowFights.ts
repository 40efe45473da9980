import { UIMgr } from '#core';
import { AutoBattleBase, AutoBattleMgr, BATTLE_STEP, BattleMgr, PlayerMainMgr, WndBattleChatEx } from '#game';
import { TEXT } from '#texts';

/**
 * Fights that follow each other from a window while its box is ticked. A fight closes the window, and its result leads back there; if the player
 * closes it himself, the mode ends. The feature hands in what is special to its fights, and the window only shows them.
 */
export class WindowFights extends AutoBattleBase {
    override holdTime = 3000;
    override tipsID0: number = TEXT.challengeByItself;
    override tipsID: number = TEXT.fightBeginsIn;
    /** The window where the team is placed: a countdown without a team leads there. */
    formation = 0;
    private wasWithoutTeam = false;

    constructor(special: Partial<WindowFights> = {}) {
        super();
        Object.assign(this, special);
    }

    /** Asks for the next fight, or tells why there is none. */
    fight(): unknown {
        return undefined;
    }

    /** Something is left to fight: else the mode ends in silence. */
    canGoOn(): boolean {
        return true;
    }

    /** What the next fight needs has come from the server. */
    isReady(): boolean {
        return true;
    }

    hasTeam(): boolean {
        return true;
    }

    /** The player taps the box. */
    toggle(): void {
        if (this.IsInAutoBattle) this.EndLsn();
        else this.BegToLsn();
    }

    override BegToLsn(): void {
        if (!this.canGoOn()) return this.EndLsn();
        WndBattleChatEx.Ins.stopHunt();
        this.wasWithoutTeam = false;
        super.BegToLsn();
    }

    /** Any battle, also one that the player has begun elsewhere. */
    private get isInBattle(): boolean {
        return BattleMgr.Ins.IsReqingSpBtl() || BattleMgr.Ins.InUIBtlStatus();
    }

    protected override rests(): boolean {
        const isPlacing = UIMgr.Ins.IsWndOpn(this.formation),
            seesResult = BattleMgr.Ins.CheckBattleStep(BATTLE_STEP.result),
            comesBack = !this.hasWindow && AutoBattleMgr.Ins.isComingBack;
        return (
            isPlacing || seesResult || comesBack || this.isInBattle || !this.isReady() || PlayerMainMgr.Ins.IsHeroBusy() || super.rests()
        );
    }

    override GetTimerCD(): number {
        return this.isInBattle ? -1 : super.GetTimerCD();
    }

    override OnUpdTimer(): void {
        if (this.IsInBOSS || this.canGoOn()) super.OnUpdTimer();
        else this.EndLsn();
    }

    /** The countdown is over: the mode ends if no fight comes of it, but the player may first place a team. */
    override OnceCDOK(): void {
        const lacksTeam = !this.hasTeam(),
            // Nobody could end a mode without a window.
            mayFight = (this.hasWindow || this.IsInBOSS) && !(lacksTeam && this.wasWithoutTeam);
        if (mayFight) this.fight();
        this.wasWithoutTeam = lacksTeam;
        if (mayFight && (lacksTeam || BattleMgr.Ins.IsReqingSpBtl())) this.OnEndBattle();
        else this.EndLsn();
    }

    override OnWndHide(skin: object | null | undefined): void {
        super.OnWndHide(skin);
        if (!this.hasWindow && !this.IsInBOSS) this.EndLsn();
    }
}
