import { Ins } from '#core';

/** How far the player has come on the maps. */
export class VQActivityMapMgr {
    static get Ins(): VQActivityMapMgr { return Ins(VQActivityMapMgr); }

    isFighted(_mapId: number, _strict = true): boolean { return false; }
    SetActivityData(_type: number, _amount: number, _remain: number, _bought: number, _lastAtk: number, _map: number, _sweeps: number, _lastRecover: number, _battled: number, _isMax: boolean, _maxMap: number): void {}
}
