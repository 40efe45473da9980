/*
 * Passes every call on to `FlagMgr.Ins` and keeps no state itself. `NotifyUpdate` marks a dot; a
 * later timed pass runs its `BindUpdate` handler, which stores values, and then the listeners,
 * which can read them.
 */
import { FlagMgr, type FlagHandler, type FlagKey } from '#game';

/** How the game reaches the red dots by their ids (`FLAG`); see `FlagMgr`. */
export class Flag {
    static init(): void {
        FlagMgr.Ins.init();
    }

    /**
     * Searches depth first: after `Set(5, true, 2)`, `Get(5)` gives 1 and `Get(5, 3)` gives 0.
     */
    static Get(id: number, ...keys: FlagKey[]): number {
        return FlagMgr.Ins.getFlag(id, ...keys);
    }

    /**
     * Joins the values bitwise, so 1 and 2 give 3.
     */
    static GetAll(...ids: number[]): number {
        return FlagMgr.Ins.getAllFlag(...ids);
    }

    /**
     * Stores only; no listener runs until the dot is marked. A 0 here leaves lit values at deeper
     * keys.
     */
    static Set(id: number, value: number | boolean, ...keys: FlagKey[]): void {
        FlagMgr.Ins.setFlag(id, value, ...keys);
    }

    static Reset(...ids: number[]): void {
        FlagMgr.Ins.clearFlags(...ids);
    }

    static Clear(id: number, ...keys: FlagKey[]): void {
        FlagMgr.Ins.clear(id, ...keys);
    }

    static NotifyUpdate(id: number): boolean {
        return FlagMgr.Ins.notifyUpdate(id);
    }

    static createUpdateHandler(id: number): () => boolean {
        return FlagMgr.Ins.createUpdateHandler(id);
    }

    /**
     * One handler per id: a later one replaces it.
     */
    static BindUpdate(id: number, handler: FlagHandler, receiver: unknown): boolean {
        return FlagMgr.Ins.bindUpdate(id, handler, receiver);
    }

    static BindUpdateDone(id: number, handler: FlagHandler, receiver: unknown): boolean {
        return FlagMgr.Ins.bindUpdateDone(id, handler, receiver);
    }

    /**
     * Registering the same pair twice calls it twice, so `FlagBase.watch` unregisters first.
     */
    static RegToListnen(id: number, handler: FlagHandler, receiver: unknown): boolean {
        return FlagMgr.Ins.addListener(id, handler, receiver);
    }

    static RegToListnens(ids: readonly number[], handler: FlagHandler, receiver: unknown): boolean {
        return FlagMgr.Ins.addListeners(ids, handler, receiver);
    }

    /**
     * Needs the same function and receiver; a fresh closure matches nothing.
     */
    static UnRegFromListnen(id: number, handler: FlagHandler, receiver: unknown): boolean {
        return FlagMgr.Ins.removeListener(id, handler, receiver);
    }

    static UnRegFromListnens(ids: readonly number[], handler: FlagHandler, receiver: unknown): boolean {
        return FlagMgr.Ins.removeListeners(ids, handler, receiver);
    }

    static UnRegAllListeners(receiver: unknown): boolean {
        return FlagMgr.Ins.removeAllListeners(receiver);
    }
}
