import type { UIMapRole } from '#game';
import type { Part } from './places';

/** Shows a role of the map inside a window. */
export function SetUIMapRole(part: Part<UIMapRole>, ...role: Parameters<UIMapRole['CreateRole']>): void {
    part?.CreateRole(...role);
}

export function GetUIMapRoleObj(part: Part<UIMapRole>): UIMapRole['roleObj'] | null {
    return part?.roleObj ?? null;
}

/** For a role that was created without being placed. */
export function SetUIMapRoleBorn(part: Part<UIMapRole>): void {
    part?.RoleBorn();
}
