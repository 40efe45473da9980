import { Ins } from '#core';

/** The running battle, as the server reported it. */
export class BattleInfoMgr {
    static get Ins(): BattleInfoMgr {
        return Ins(BattleInfoMgr);
    }

    OnOneUnitBeg(
        _unit: number,
        _battleId: number,
        _win: number,
        _rounds: number,
        _kind: number,
        _topType: number,
        _extra: number,
        _report: boolean,
    ): void {}
}
