import { Ins } from '#core';
import { BsnsSerInfo } from '#game';

/** The activities that the server has announced. */
export class BsnsSerInfoMgr {
    static get Ins(): BsnsSerInfoMgr { return Ins(BsnsSerInfoMgr); }

    /** Days since the server's opening, which was day 1. */
    OpenDay = 0;
    /** Days since the server was merged with others. */
    MixDay = 0;

    ClearNewVersion(): void {}
    UpdateNewVersion(_type: number, _version: number): void {}
    UpdateUpdVesion(_type: number): void {}
    Lock(_type: number): void {}
    UnLock(): void {}
    GetInfo(_type: number, _create = false): BsnsSerInfo | null { return _create ? new BsnsSerInfo() : null; }
    UpdateUserItem(_type: number, _step: number, _prg1: number, _prg2: number, _prg3: number, _unused: unknown, _taken: number, _extra: number, _time: number): void {}
}
