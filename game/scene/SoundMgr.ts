import { Ins } from '#core';

/** All that is heard. */
export class SoundMgr {
    static get Ins(): SoundMgr { return Ins(SoundMgr); }

    pauseSound(): void {}
    resumeSound(): void {}
    playBGSound(_key: string, _type: number): void {}
}
