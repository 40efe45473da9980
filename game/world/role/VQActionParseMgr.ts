import { ROLE_PART, VQActionParseBase, type MapRoleBase } from '#game';

type ActionListener = (looped: boolean) => void;

/** A listener and what it is called on. */
export interface CB_DATA {
    c: ActionListener;
    t: unknown;
}

/** Follows the action of a role and notifies listeners when it changes. */
export class VQActionParseMgr extends VQActionParseBase {
    private roleOwner: MapRoleBase | null = null;
    private actChgCB: readonly CB_DATA[] = [];
    /** The last frame handled; -1 at the start of an action. */
    private mLogFrame = -1;

    SetOwner(role: MapRoleBase | null): void {
        this.DispatchActChg(false);
        this.roleOwner = role;
        this.actChgCB = [];
    }

    /** @param looped the action has begun again by itself */
    OnActionChg(looped: boolean): void {
        this.mLogFrame = -1;
        this.DispatchActChg(looped);
    }

    OnActionEnd(): void {
        this.mLogFrame = -1;
        this.SetActionInfo(null);
        this.roleOwner?.UpdateIdleAct();
        this.DispatchActChg(false);
    }

    /** Key events put the wings back at their origin. */
    OnKFUpdate(frame: number): void {
        if (!this.actionInfo || !this.roleOwner || frame <= this.mLogFrame) return;
        this.mLogFrame = frame;
        const wing = this.roleOwner.GetAction(ROLE_PART.wing);
        if (wing.visible && this.actionInfo.kEvt?.length) wing.anchorOffsetX = wing.anchorOffsetY = 0;
    }

    OnDirUpd(): void {
        const wing = this.roleOwner?.GetAction(ROLE_PART.wing);
        if (wing?.visible && wing.anchorOffsetX) wing.anchorOffsetX *= -1;
    }

    // The list is replaced, never changed: listeners may leave while it is walked.

    AddActChgLsn(listener: ActionListener, target: unknown): void {
        this.actChgCB = [...this.actChgCB, { c: listener, t: target }];
    }

    DelActChgLsn(listener: ActionListener, target: unknown): void {
        this.actChgCB = this.actChgCB.filter(it => it.c !== listener || it.t !== target);
    }

    DispatchActChg(looped: boolean): void {
        for (const { c, t } of this.actChgCB) c.call(t, looped);
    }
}
