import { Ins, Observer, UIMgr, UISkinBase, WND_INFO } from '#core';
import {
    AUTO_MODES,
    CWndNetCheck,
    EVT_AUTO_MODE,
    EVT_RELOGIN,
    isMapCovered,
    RESULT_WINDOWS,
    TAB_WINDOWS,
    ui,
    VQTimerMgr,
    type AutoBattleBase,
} from '#game';

const TICK = 500;
/** What opens so many ms after the last tap has come by itself. */
const UNTOUCHED_MS = 3000;
/** After so many refusals in a row the next fight would be refused, too. */
const MOST_REFUSALS = 3;

/** Keeps the one mode that fights by itself again and again, and ends it when something else takes over. */
export class AutoBattleMgr {
    static get Ins(): AutoBattleMgr {
        return Ins(AutoBattleMgr);
    }

    private curAutoObj: AutoBattleBase | null = null;
    /** Refusals in a row, by the kind of the fights. */
    private readonly refusals: Record<number, number | undefined> = {};

    Init(): void {
        Observer.addEventListener(EVT_RELOGIN, this.endMode, this);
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
        // A tab covers the map only once its files are there.
        const mayHide = isMapCovered() || UIMgr.Ins.awaitsSkin();
        return (!wnd && awaitsOthers()) || (mayHide && this.looksElsewhere(UIMgr.Ins.QuerySkin(wnd)));
    }

    private looksElsewhere(own: UISkinBase | undefined): boolean {
        const isOwn = (it: UISkinBase) => !!own && it.contains(own),
            front = UIMgr.Ins.children.findLast(
                (it): it is UISkinBase => it instanceof UISkinBase && UIMgr.Ins.IsWndOpn(it.ID) && (isOwn(it) || hidesMap(it)),
            );
        return !!front && !isOwn(front);
    }

    private tick(): void {
        this.curAutoObj?.OnUpdTimer();
    }

    private endMode(): void {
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
