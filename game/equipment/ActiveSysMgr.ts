import { Ins } from '#core';

/** Looks that grow with the player's activity. @stub equipment */
export class ActiveSysMgr {
    static get Ins(): ActiveSysMgr {
        return Ins(ActiveSysMgr);
    }

    /** Achievement type whose missed awards were retrieved last. */
    BackType = 0;

    /** What that brought, as a text. */
    GetCacheBack(): string {
        return '';
    }
    CleanBack(): void {}

    /** Level of a kind, and the points collected within it. */
    GetEquip(_type: number): { equipType: number; activeValue: number; lev: number } | null {
        return null;
    }
}
