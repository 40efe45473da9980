import { Ins } from '#core';

/** Red dot of the guild's maps. @stub guild */
export class VQGuildMapFlag {
    static get Ins(): VQGuildMapFlag {
        return Ins(VQGuildMapFlag);
    }

    Get(): boolean {
        return false;
    }
}
