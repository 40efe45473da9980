import { Ins } from '#core';
import type { MapRoleBase } from '#game';

/** The roles that wait for their revival or play it. No skill is cast meanwhile. */
export class VQRoleRebornMgr {
    static get Ins(): VQRoleRebornMgr {
        return Ins(VQRoleRebornMgr);
    }

    private readonly roles = new Set<MapRoleBase>();

    get IsAnyReborning(): boolean {
        return this.roles.size > 0;
    }

    Register(role: MapRoleBase): void {
        this.roles.add(role);
    }

    UnRegister(role: MapRoleBase): void {
        this.roles.delete(role);
    }

    Clear(): void {
        this.roles.clear();
    }
}
