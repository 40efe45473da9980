/*
 * Takes reports of start steps, payments, roles and logins through one shared instance and does
 * nothing with them: the reporting methods have empty bodies, so a caller such as `SDKProxy` gets
 * no result and causes no effect.
 */
import { Ins } from '#core';

/** Reports milestones to the channel's data service. @stub platform */
export class VQDCMgr {
    static get Ins(): VQDCMgr {
        return Ins(VQDCMgr);
    }

    Init(_product: number, _sdkType: number, _version: number): void {}

    EventPt4Pravolix(_name: string | number): void {}
    OnPayDone(_order: string, _amount: number, _goods: number, _count: number): void {}

    EventPt(_name: string): void {}
    WXEventPt(_name: string): void {}
    CreateRoleTime(_seconds: string): void {}
    Register(_player: string, _account: string, _server: string, _level: string, _name: string): void {}
    Login(_player: string, _account: string, _server: string, _level: string, _name: string): void {}
}
