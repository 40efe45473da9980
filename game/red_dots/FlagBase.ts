import { Observer } from '#core';
import {
    ActivityObserver,
    ATTR,
    EVT_MAP_TRANSITION_HIDDEN,
    EVT_PAY_STATE,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    Flag,
    FLAG_OPEN_LEV,
    MainCommon,
    ownAttr,
    TaskObserver,
    VQAchCateObserver,
    VQAchObserver,
    VQAttrObserver,
    VQPKGObserver,
    VQTimerMgr,
    type FlagHandler,
    type FlagKey,
} from '#game';

/** What makes a red dot recompute. */
export interface FlagTriggers {
    /** The player's attributes, and item types. */
    attrs?: Iterable<number>;
    packages?: Iterable<number>;
    events?: Iterable<number>;
    achievements?: Iterable<number>;
    achievementCategories?: Iterable<number>;
    tasks?: Iterable<number>;
    /** Types of announced activities whose steps changed. */
    activities?: Iterable<number>;
    /** Other red dots. */
    flags?: Iterable<number>;
    /** It also changes with the time: recomputes it after so many ms, again and again. */
    every?: number;
}

/** Base of the red dots. A subclass with an `Ins` states its `flagID`, its `triggers` and its `UpdateOp`, and is started at login by itself. */
export class FlagBase {
    flagID = 0;
    ignoreFlagOpenLev = false;
    /** The role that the dot was last started for. */
    private roleId = 0;

    /** Asked at each start, so it may read tables. */
    protected triggers(): FlagTriggers {
        return {};
    }

    /** Recomputes the dot: `Reset`, then `Set` for what is lit. */
    UpdateOp(): void {}

    /** Another role has logged in: drops what is remembered for as long as the page lives. */
    protected forgetRole(): void {}

    Init(): boolean {
        const roleId = ownAttr(ATTR.id);
        if (roleId !== this.roleId) this.forgetRole();
        this.roleId = roleId;
        this.UpdateOp();
        this.watch(this.triggers());
        // Systems open by the server's day, and much is renewed with it.
        this.watch({ events: [EVT_MAP_TRANSITION_HIDDEN, EVT_SERVER_DAY, EVT_PAY_STATE] });
        Observer.addEventListener(EVT_RELOGIN, this.Reset, this);
        Flag.BindUpdate(this.flagID, this.DoUpdate, this);
        Flag.BindUpdateDone(this.flagID, this.UpdateDone, this);
        this.OnNotifyToUpdate();
        return true;
    }

    /** Adds triggers; one that is there already stays once. */
    protected watch(triggers: FlagTriggers): void {
        const mark = this.OnNotifyToUpdate;
        for (const id of triggers.attrs ?? []) VQAttrObserver.addEventListener(id, mark, this);
        for (const id of triggers.packages ?? []) VQPKGObserver.addEventListener(id, mark, this);
        for (const id of triggers.events ?? []) Observer.addEventListener(id, mark, this);
        for (const id of triggers.achievements ?? []) VQAchObserver.addEventListener(id, mark, this);
        for (const id of triggers.achievementCategories ?? []) VQAchCateObserver.addEventListener(id, mark, this);
        for (const id of triggers.tasks ?? []) TaskObserver.addEventListener(id, mark, this);
        for (const id of triggers.activities ?? []) ActivityObserver.addEventListener(id, mark, this);
        if (triggers.every) VQTimerMgr.Ins.Register(mark, this, triggers.every);
        for (const id of triggers.flags ?? []) {
            Flag.UnRegFromListnen(id, mark, this);
            Flag.RegToListnen(id, mark, this);
        }
    }

    /** Whether the player holds so many of an item, which is a trigger from now on: for prices that change with each step. */
    protected holds(type: number, count: number): boolean {
        this.watch({ attrs: [type] });
        return MainCommon.CheckItemNumEx(type, count);
    }

    onTeamLevUpdate(): void {
        if (ownAttr(ATTR.level) === FLAG_OPEN_LEV) this.OnNotifyToUpdate();
    }

    /** Asks for a recompute in the next pass. */
    OnNotifyToUpdate(): void {
        Flag.NotifyUpdate(this.flagID);
    }

    Notify(): void {
        this.OnNotifyToUpdate();
    }

    Reset(): void {
        Flag.Reset(this.flagID);
    }

    ClearFlag(...keys: FlagKey[]): void {
        Flag.Clear(this.flagID, ...keys);
    }

    Set(value: number | boolean, ...keys: FlagKey[]): void {
        Flag.Set(this.flagID, value, ...keys);
    }

    /** 0 until the server's day is known. */
    Get(...keys: FlagKey[]): number {
        return this.ignoreFlagOpenLev || MainCommon.CheckOpen(FLAG_OPEN_LEV, 1) ? Flag.Get(this.flagID, ...keys) : 0;
    }

    RegToListnen(handler: FlagHandler, receiver: unknown): boolean {
        return Flag.RegToListnen(this.flagID, handler, receiver);
    }

    DoUpdate(): void {
        this.UpdateOp();
    }

    UpdateDone(): void {}
}
