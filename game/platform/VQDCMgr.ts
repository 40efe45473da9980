import { Ins } from '#core';

/** Reports milestones to the channel's data service. */
export class VQDCMgr {
    static get Ins(): VQDCMgr { return Ins(VQDCMgr); }

    Init(_product: number, _sdkType: number, _version: number): void {}
}
