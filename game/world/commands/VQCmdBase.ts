import type { MapRoleBase, VQCmdRunToFL } from '#game';

/** Kinds of `VQCmdMgr.CreateCmd`. */
export const CMD = { runTo: 0, hitBack: 1, hitRunBack: 2, followPos: 3, followRole: 4, patrol: 5 } as const;

/** The most urgent first; only one of them moves the role in a frame. */
export const CMD_SLOT = { hitBack: 0, hitRunBack: 1, run: 2, follow: 3 } as const;

export interface IRunToCB {
    /** @param reached false when the run was dropped on the way */
    onRunToEnd(reached: boolean): void;
}

export interface IRunToFLCB extends IRunToCB {
    /** A patrol is at its point; returns whether it was given another with `ReBeg`. */
    onRunToFLEnd(command: VQCmdRunToFL): boolean;
}

/** One way of moving a role. */
export class VQCmdBase {
    CmdCate = -1;
    protected roleOwner: MapRoleBase | null = null;
    protected isEnd = false;

    get IsEnd(): boolean {
        return this.isEnd;
    }

    Reset(kind: number): void {
        this.CmdCate = kind;
        this.roleOwner = null;
        this.isEnd = false;
    }

    OnAddToParent(role: MapRoleBase): void {
        this.roleOwner = role;
    }

    /** Returns whether it can run. */
    Beg(): boolean {
        return !!this.roleOwner;
    }

    OnUpdate(_dt: number): void {}

    /** Another command wants its slot; returns whether it gives way. */
    OnInterrupt(): boolean {
        this.OnRelease();
        return true;
    }

    /** Called when the command has ended, or was not taken. */
    Release(): void {
        this.OnRelease();
    }

    /** Called when the command's slot was cleared. */
    Destroy(): void {
        this.OnRelease();
    }

    OnRelease(): void {
        this.roleOwner = null;
    }

    /** Moves the role toward a point, or onto it; returns whether it is there. */
    protected stepTo(x: number, y: number, step: number, turn: boolean): boolean {
        const role = this.roleOwner!,
            dx = x - role.worldX,
            dy = y - role.worldY,
            distance = Math.hypot(dx, dy);
        if (turn && distance >= 1) role.RoleDirTo(dx, dy);
        const isThere = distance <= step || distance < 0.01;
        if (isThere) role.SetPos(Math.floor(x), Math.floor(y));
        else role.SetPos(role.worldX + (dx / distance) * step, role.worldY + (dy / distance) * step);
        return isThere;
    }
}
