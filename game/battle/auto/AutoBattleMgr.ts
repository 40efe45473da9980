import { GetTime, Ins, Observer, UIMgr, UISkinBase, WND_INFO } from '#core';
import {
    AUTO_MODES,
    BATTLE_STEP,
    BattleMgr,
    CWndNetCheck,
    EVT_ACTIVITY_SWITCH,
    EVT_AUTO_MODE,
    EVT_RELOGIN,
    isMapCovered,
    MultiBattleInfoMgr,
    PlayerMainMgr,
    RESULT_WINDOWS,
    TAB_WINDOWS,
    ui,
    VQTimerMgr,
    WndBattleChatEx,
    type AutoBattleBase,
} from '#game';

const TICK = 500;
/** A window that was asked for so many ms after the last tap has come by itself. */
const UNTOUCHED_MS = 3000;
/** So many refusals in a row end a mode, since the next fight would be refused, too. */
const MOST_REFUSALS = 3;
/** A player who has closed a window may tap on, to the next one. */
const TAPS_ON_MS = 1500;

/** Keeps the one mode that fights by itself again and again, and ends it when something else takes over. */
export class AutoBattleMgr {
    static get Ins(): AutoBattleMgr {
        return Ins(AutoBattleMgr);
    }

    curAutoObj: AutoBattleBase | null = null;
    /** Leads back to the mode's window once the player has closed what he has opened during a fight. */
    private wayBack: (() => unknown) | null = null;
    /** Refusals in a row, by the kind of the fights. */
    private readonly refusals: Record<number, number | undefined> = {};

    Init(): void {
        Observer.addEventListener(EVT_RELOGIN, this.endMode, this);
        Observer.addEventListener(EVT_ACTIVITY_SWITCH, this.onActivitySwitch, this);
    }

    /** The player turns to a fight of that kind. This ends a mode with other fights, even if the server then refuses. */
    OnBattleReady(kind: number): void {
        if (!this.curAutoObj?.CheckBattleType(kind)) this.endMode();
    }

    /** A feature begins to fight by itself in a way of its own. The experience boss to whom the hero runs would end that. */
    OnOtherAuto(kind: number): void {
        WndBattleChatEx.Ins.stopHunt();
        this.OnBattleReady(kind);
    }

    /** The server has refused a fight: after some in a row the mode ends. Lost requests don't count. */
    onRefused(kind: number): void {
        const count = (this.refusals[kind] ?? 0) + 1;
        this.refusals[kind] = count % MOST_REFUSALS;
        if (count < MOST_REFUSALS) return;
        AUTO_MODES[kind]?.end?.();
        this.OnBattleFailed(kind);
    }

    /** A fight begins, maybe one that a captain has asked for, or an arena fight without a show: those don't call `OnBattleReady`. */
    onAccepted(kind: number): void {
        this.refusals[kind] = 0;
        // The player may have begun the mode during an earlier battle of the same series.
        if (this.curAutoObj?.wnd() && !MultiBattleInfoMgr.Ins.CurRound) this.OnBattleReady(kind);
    }

    /** Fights of that kind go on without a tap: the player may be away. */
    isFighting(kind: number): boolean {
        return !!this.curAutoObj?.CheckBattleType(kind) || !!AUTO_MODES[kind]?.isOn();
    }

    OnBattleFailed(kind: number): void {
        if (this.curAutoObj?.CheckBattleType(kind)) this.endMode();
    }

    BegToLsn(mode: AutoBattleBase): void {
        // The mode's window calls this again on each refresh.
        if (this.curAutoObj === mode) return;
        this.endMode();
        WndBattleChatEx.Ins.CloseAutoboss();
        Observer.dispatchEvent(EVT_AUTO_MODE);
        this.curAutoObj = mode;
        VQTimerMgr.Ins.Register(this.tick, this, TICK);
    }

    EndLsn(mode: AutoBattleBase): void {
        if (this.curAutoObj !== mode) return;
        this.curAutoObj = this.wayBack = null;
        VQTimerMgr.Ins.UnRegister(this.tick, this);
    }

    /**
     * Whether the player does something else. Automatic fights then wait, since a fight would close what he has opened, and end his room
     * and his call for help. Results don't count, nor what has come by itself, for he may be away.
     * @param wnd the window that the fights begin from; without one it is the map
     */
    isPlayerBusy(wnd = 0): boolean {
        return (!wnd && awaitsOthers()) || this.looksElsewhere(wnd);
    }

    /** Leads back to the window that a fight was begun from. If a mode fights on from there, this waits for the player. */
    comeBack(kind: number, open: () => unknown): void {
        const wnd = this.curAutoObj?.CheckBattleType(kind) ? this.curAutoObj.wnd() : 0;
        this.wayBack = wnd && this.looksElsewhere(wnd) ? open : null;
        if (!this.wayBack) open();
    }

    /** The window that the mode fights from is about to open. */
    get isComingBack(): boolean {
        return !!this.wayBack || UIMgr.Ins.awaitsSkin();
    }

    private goBack(): void {
        const { wayBack } = this,
            mayTapOn = GetTime() - CWndNetCheck.Ins.lastOtherTap < TAPS_ON_MS;
        if (!wayBack || mayTapOn || this.isPlayerBusy() || BattleMgr.Ins.CheckInUnNorBattle() || PlayerMainMgr.Ins.IsHeroBusy()) return;
        this.wayBack = null;
        UIMgr.Ins.openUnasked(wayBack);
    }

    private looksElsewhere(wnd = 0): boolean {
        // A tab covers the map only once its files are there.
        if (!isMapCovered() && !UIMgr.Ins.awaitsSkin()) return false;
        const own = UIMgr.Ins.QuerySkin(wnd),
            isOwn = (it: UISkinBase) => !!own && it.contains(own),
            front = UIMgr.Ins.children.findLast(
                (it): it is UISkinBase => it instanceof UISkinBase && UIMgr.Ins.IsWndOpn(it.ID) && (isOwn(it) || hidesMap(it)),
            );
        return !!front && !isOwn(front);
    }

    private tick(): void {
        this.goBack();
        this.curAutoObj?.OnUpdTimer();
    }

    /**
     * The player turns to another map or room, which ends a mode that fights from a window. One whose fight runs goes on, and its next
     * fight waits for the player. So does one behind a result, which may lead back to the rooms by itself.
     */
    private onActivitySwitch(): void {
        const { curAutoObj: mode } = this,
            isLedBack = BattleMgr.Ins.CheckBattleStep(BATTLE_STEP.result);
        if (mode?.wnd() && !mode.IsInBOSS && !isLedBack) this.endMode();
    }

    private endMode(): void {
        this.curAutoObj?.EndLsn();
    }
}

/** The player sits in a room, or has called for help with the stage's boss. */
function awaitsOthers(): boolean {
    const isCalling = () => !!ui.callInsFn('BossHelpMgr', 'IsWaiting') && !!ui.callInsFn('BossHelpMgr', 'GetLeftT');
    return !!ui.callInsFn('MissionTeamMgr', 'MyRoomID') || isCalling();
}

/** The window has a mask or is a tab, and the player has opened or touched it. */
function hidesMap({ ID, comesUnasked, askedAt }: UISkinBase): boolean {
    // The time when it was asked for counts, since its files may be slow to come.
    const cameByItself = comesUnasked || askedAt - CWndNetCheck.Ins.lastOtherTap > UNTOUCHED_MS;
    return (WND_INFO[ID]?.need_black !== undefined || TAB_WINDOWS.includes(ID)) && !cameByItself && !RESULT_WINDOWS.includes(ID);
}
