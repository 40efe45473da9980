import { Ins } from '#core';

/** How far the player has come on the maps. */
export class VQActivityMapMgr {
    static get Ins(): VQActivityMapMgr {
        return Ins(VQActivityMapMgr);
    }

    isFighted(_mapId: number, _strict = true): boolean {
        return false;
    }
    SetActivityData(
        _type: number,
        _amount: number,
        _remain: number,
        _bought: number,
        _lastAtk: number,
        _map: number,
        _sweeps: number,
        _lastRecover: number,
        _battled: number,
        _isMax: boolean,
        _maxMap: number,
    ): void {}

    /** Attempts left today on the open maps of a type. */
    GetFreeMapNum(_type: number): number {
        return 0;
    }
    GetActivityItem(_type: number): { i64PhaseMax: number } | null {
        return null;
    }
    GetTypeTotalData(_type: number): { i64PhaseMax: number } | null {
        return null;
    }
    GetAttMapData(_type: number): { RemainAmount: number; BuyAmount: number } | null {
        return null;
    }
    /** Maps passed in a type. */
    CalcActDataAmmount(_type: number): number {
        return 0;
    }

    /** The records of a type; missing ones are made. */
    GetActivityEx(_type: number): void {}
}
