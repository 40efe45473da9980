import { Ins } from '#core';

/** Red dots of the personal bosses. @stub bosses */
export class WorldPBossFlag {
    static get Ins(): WorldPBossFlag {
        return Ins(WorldPBossFlag);
    }

    Notify(): void {}
}
