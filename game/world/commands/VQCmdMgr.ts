import { CacheDelete, CacheNew } from '#core';
import {
    BattleFunc,
    CMD,
    CMD_SLOT,
    FACING,
    NORMAL_SPEED,
    ROLE_ACT,
    ROLE_ATTR,
    RoleMgr,
    VQCmdFollowPos,
    VQCmdFollowRole,
    VQCmdHitBack,
    VQCmdHitRunBack,
    VQCmdRunTo,
    VQCmdRunToFL,
    type IRunToCB,
    type MapRoleBase,
    type VQCmdBase,
} from '#game';

/** In the order of `CMD`. */
type Commands = [VQCmdRunTo, VQCmdHitBack, VQCmdHitRunBack, VQCmdFollowPos, VQCmdFollowRole, VQCmdRunToFL];

/** Moves a role: of the commands in its four slots, the most urgent one runs. */
export class VQCmdMgr implements IRunToCB {
    /** px in a ms at normal speed. */
    static readonly STD_SPEED = 0.15;

    private roleOwner: MapRoleBase | null = null;
    private readonly cmdData: (VQCmdBase | null)[] = [null, null, null, null];
    /** Where the role stood before it was knocked back. */
    private hitBackLog: { x: number; y: number } | null = null;

    /** A pooled command of a kind of `CMD`. */
    static CreateCmd<K extends number>(kind: K): Commands[K] {
        const type = [VQCmdRunTo, VQCmdHitBack, VQCmdHitRunBack, VQCmdFollowPos, VQCmdFollowRole, VQCmdRunToFL][kind],
            command = type && CacheNew<VQCmdBase>(type);
        command?.Reset(kind);
        return command as Commands[K];
    }

    /** px in a ms. */
    static speedOf(role: MapRoleBase): number {
        return (VQCmdMgr.STD_SPEED * role.AttrMgr.GetVal(ROLE_ATTR.speed, NORMAL_SPEED)) / NORMAL_SPEED;
    }

    /** A role that has just arrived no longer moves: its listener may begin a battle. */
    get IsMoving(): boolean {
        return this.cmdData.some(command => command && !command.IsEnd);
    }

    SetOwner(role: MapRoleBase | null): void {
        this.ResetHitBackLog();
        this.StopAll();
        this.roleOwner = role;
    }

    /** Starts a command in place of the one in its slot; returns whether it runs. Either way it belongs to the manager now. */
    AddCmd(slot: number, command: VQCmdBase | null | undefined): boolean {
        const role = this.roleOwner;
        if (!command) return false;
        if (role) command.OnAddToParent(role);
        if (!role || !this.ClearCmdByCate(slot, true) || !command.Beg() || command.IsEnd) {
            if (role) command.Release();
            CacheDelete(command);
            return false;
        }
        if (command.CmdCate !== CMD.hitBack) this.ClearCmdByCate(CMD_SLOT.hitBack, true);
        else if (!this.IsMoving) this.hitBackLog ??= { x: role.worldX, y: role.worldY };
        this.cmdData[slot] = command;
        return true;
    }

    /** Runs to a point. The arguments are those of `VQCmdRunTo`; returns whether the role sets out. */
    RunTo(...param: Parameters<VQCmdRunTo['InitParam']>): boolean {
        const command = VQCmdMgr.CreateCmd(CMD.runTo);
        return this.addIf(command.InitParam(...param), CMD_SLOT.run, command);
    }

    /** Returns to a place without turning round. */
    RunBack(x: number, y: number, cbObj: IRunToCB | null = null, runAction = false, speed = 1): boolean {
        this.ResetHitBackLog();
        return this.RunTo(x, y, cbObj ?? this, !runAction, true, speed);
    }

    /** Walks behind a role whenever there is nothing else to do. */
    Follow(leader: MapRoleBase): boolean {
        const command = VQCmdMgr.CreateCmd(CMD.followRole);
        return this.addIf(command.InitParam(leader), CMD_SLOT.follow, command);
    }

    /** Pushes the role backward along the diagonal of the field. Times are in ms. */
    HitBack(distance: number, moveTime: number, holdTime = 0, returnTime = 0, cbObj: IRunToCB | null = null): boolean {
        const role = this.roleOwner;
        if (!role) return false;
        const way = role.DIR === FACING.up ? distance : -distance,
            x = Math.floor(role.worldX + way * BattleFunc.DIR_DIS_XR),
            y = Math.floor(role.worldY + way * BattleFunc.DIR_DIS_YR);
        const command = VQCmdMgr.CreateCmd(CMD.hitBack);
        return this.addIf(command.InitParam(x, y, moveTime, cbObj, holdTime, returnTime), CMD_SLOT.hitBack, command);
    }

    HitRunBack(returnTime: number): void {
        const origin = this.hitBackLog;
        if (!origin) return;
        const command = VQCmdMgr.CreateCmd(CMD.hitRunBack);
        if (!this.addIf(command.InitReturn(origin.x, origin.y, returnTime, this), CMD_SLOT.hitRunBack, command)) this.ResetHitBackLog();
    }

    private addIf(isUsable: boolean, slot: number, command: VQCmdBase): boolean {
        if (isUsable) return this.AddCmd(slot, command);
        CacheDelete(command);
        return false;
    }

    StopRun(): void {
        this.ClearCmdByCate(CMD_SLOT.run);
        this.roleOwner?.SetIdleAction(ROLE_ACT.idle, false);
    }

    StopAll(interrupt = false): void {
        for (let slot = 0; slot < this.cmdData.length; slot++) this.ClearCmdByCate(slot, interrupt);
    }

    /** Empties a slot; false when its command refuses to be interrupted. */
    ClearCmdByCate(slot: number, interrupt = false): boolean {
        const command = this.cmdData[slot];
        if (!command) return true;
        this.cmdData[slot] = null;
        if (!interrupt) command.Destroy();
        else if (!command.OnInterrupt()) {
            this.cmdData[slot] = command;
            return false;
        }
        CacheDelete(command);
        return true;
    }

    ResetHitBackLog(): void {
        this.hitBackLog = null;
    }

    /** Back at its place, the role faces the other side again. */
    onRunToEnd(reached: boolean): void {
        const role = this.roleOwner;
        if (reached) this.ResetHitBackLog();
        if (role) role.ROLE_DIR = RoleMgr.Ins.GetCampDir(role.Camp);
    }

    OnUpdate(dt: number): void {
        if (this.roleOwner) this.ProcessCmd(dt);
    }

    private ProcessCmd(dt: number): void {
        const slots = this.cmdData;
        for (let slot = 0; slot < slots.length; slot++) {
            const command = slots[slot];
            if (!command) continue;
            command.OnUpdate(dt);
            if (slots[slot] === command && command.IsEnd) {
                slots[slot] = null;
                command.Release();
                CacheDelete(command);
            }
            if (slots[slot]) break;
        }
    }
}
