import { GetTime, Ins, Observer, UIMgr, UISkinBase, WND_INFO } from '#core';
import {
    ACT_TYPE,
    AUTO_MODES,
    BattleMgr,
    CWndNetCheck,
    EVT_ACTIVITY_SWITCH,
    EVT_AUTO_MODE,
    EVT_RELOGIN,
    isMapCovered,
    PlayerMainMgr,
    RESULT_WINDOWS,
    TAB_WINDOWS,
    TOWER_TYPES,
    ui,
    VQTimerMgr,
    type AutoBattleBase,
} from '#game';

const TICK = 500;
/** What opens so many ms after the last tap has come by itself. */
const UNTOUCHED_MS = 3000;
/** After so many refusals in a row the next fight would be refused, too. */
const MOST_REFUSALS = 3;
/** Who has closed a window may tap on, to the next one. */
const TAPS_ON_MS = 1500;
/** These fight from a window of their own, which would open over the player's, and end when he closes it. */
const FROM_WINDOW: readonly number[] = [...TOWER_TYPES, ACT_TYPE.petChallenge, ACT_TYPE.serverWar, ACT_TYPE.expedition];

/** Keeps the one mode that fights by itself again and again, and ends it when something else takes over. */
export class AutoBattleMgr {
    static get Ins(): AutoBattleMgr {
        return Ins(AutoBattleMgr);
    }

    private curAutoObj: AutoBattleBase | null = null;
    private wayBack: { kind: number; open(): unknown } | null = null;
    /** Refusals in a row, by the kind of the fights. */
    private readonly refusals: Record<number, number | undefined> = {};

    Init(): void {
        Observer.addEventListener(EVT_RELOGIN, this.endMode, this);
        Observer.addEventListener(EVT_ACTIVITY_SWITCH, this.onActivitySwitch, this);
    }

    OnBattleReady(kind: number): void {
        if (!this.curAutoObj?.CheckBattleType(kind)) this.endMode();
    }

    /** A feature begins to fight by itself in a way of its own. The experience boss to whom the hero runs would end that. */
    OnOtherAuto(kind: number): void {
        ui.callInsFn('WndBattleChatEx', 'stopHunt');
        this.OnBattleReady(kind);
    }

    /** The battle that the mode has asked for does not come. */
    OnReqFailed(): void {
        this.curAutoObj?.OnEndBattle();
    }

    /** The server has refused a fight: after some in a row the mode ends. Lost requests don't count. */
    onRefused(kind: number): void {
        const count = (this.refusals[kind] ?? 0) + 1;
        this.refusals[kind] = count % MOST_REFUSALS;
        if (count === MOST_REFUSALS) AUTO_MODES[kind]?.end?.();
    }

    /** A fight has come. */
    onAccepted(kind: number): void {
        this.refusals[kind] = 0;
    }

    /** Fights of that kind go on without a tap: the player may be away. */
    isFighting(kind: number): boolean {
        return !!AUTO_MODES[kind]?.isOn();
    }

    OnBattleFailed(kind: number): void {
        if (this.curAutoObj?.CheckBattleType(kind)) this.endMode();
    }

    BegToLsn(mode: AutoBattleBase): void {
        // Its window begins it anew on each refresh.
        if (this.curAutoObj === mode) return;
        this.endMode();
        ui.callInsFn('WndBattleChatEx', 'CloseAutoboss');
        Observer.dispatchEvent(EVT_AUTO_MODE);
        this.curAutoObj = mode;
        VQTimerMgr.Ins.Register(this.tick, this, TICK);
    }

    EndLsn(mode: AutoBattleBase): void {
        if (this.curAutoObj !== mode) return;
        this.curAutoObj = null;
        VQTimerMgr.Ins.UnRegister(this.tick, this);
    }

    /**
     * The player does something else: what fights by itself waits, since a fight closes what he has opened, and ends his room and his call for
     * help. Results don't count, nor what has come by itself, for he may be away.
     * @param wnd the window that the fights begin from; without one it is the map
     */
    isPlayerBusy(wnd = 0): boolean {
        return (!wnd && awaitsOthers()) || this.looksElsewhere(wnd);
    }

    /**
     * The way back of a fight, to the window that it was begun from. If the next one would begin there by itself, it waits until the player has
     * closed what he has opened meanwhile, and the mode ends when he turns to something else.
     */
    comeBack(kind: number, open: () => unknown): void {
        this.forgetWayBack();
        if (!FROM_WINDOW.includes(kind) || !this.isFighting(kind) || !this.looksElsewhere()) return void open();
        this.wayBack = { kind, open };
        VQTimerMgr.Ins.Register(this.tryWayBack, this, TICK);
    }

    private tryWayBack(): void {
        const { wayBack } = this,
            mayTapOn = GetTime() - CWndNetCheck.Ins.lastOtherTap < TAPS_ON_MS;
        if (!wayBack || mayTapOn || this.isPlayerBusy() || BattleMgr.Ins.CheckInUnNorBattle() || PlayerMainMgr.Ins.IsHeroBusy()) return;
        this.forgetWayBack();
        if (this.isFighting(wayBack.kind)) UIMgr.Ins.openUnasked(wayBack.open);
    }

    /** A mode that waits would fight on as soon as the player looked at its window again. */
    private onActivitySwitch(): void {
        if (this.wayBack) AUTO_MODES[this.wayBack.kind]?.end?.();
        this.forgetWayBack();
    }

    private forgetWayBack(): void {
        this.wayBack = null;
        VQTimerMgr.Ins.UnRegister(this.tryWayBack, this);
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
        this.curAutoObj?.OnUpdTimer();
    }

    private endMode(): void {
        this.forgetWayBack();
        this.curAutoObj?.EndLsn();
    }
}

/** He sits in a room, or has called for help with the stage's boss. */
function awaitsOthers(): boolean {
    const isCalling = () => !!ui.callInsFn('BossHelpMgr', 'IsWaiting') && !!ui.callInsFn('BossHelpMgr', 'GetLeftT');
    return !!ui.callInsFn('MissionTeamMgr', 'MyRoomID') || isCalling();
}

/** It has a mask or is a tab, and the player has opened or touched it. */
function hidesMap({ ID, comesUnasked, askedAt }: UISkinBase): boolean {
    // Its files may be slow to come.
    const cameByItself = comesUnasked || askedAt - CWndNetCheck.Ins.lastOtherTap > UNTOUCHED_MS;
    return (WND_INFO[ID]?.need_black !== undefined || TAB_WINDOWS.includes(ID)) && !cameByItself && !RESULT_WINDOWS.includes(ID);
}
