import { Ins } from '#core';

/** How roles look and what they are called: heroes, monsters, bosses and persons on the map. */
export class RoleInfoMgr {
    static get Ins(): RoleInfoMgr { return Ins(RoleInfoMgr); }

    Query(_roleId: number): { name: string; look: string } | null { return null; }
}
