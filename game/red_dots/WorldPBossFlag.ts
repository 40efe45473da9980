import { Ins } from '#core';

/** Red dots of the personal bosses. */
export class WorldPBossFlag {
    static get Ins(): WorldPBossFlag {
        return Ins(WorldPBossFlag);
    }

    Notify(): void {}
}
