import { Ins, Observer } from '#core';
import { ACT_REDOS, BsnsSerInfoMgr, EVT_RELOGIN } from '#game';
import { MsgQOLM } from '#late';

/** Activities whose missed phases can be made up for, up to a phase that the server names. */
export class ActRedoMgr {
    static get Ins(): ActRedoMgr {
        return Ins(ActRedoMgr);
    }
    static atLogin(): void {
        ActRedoMgr.Ins.queryInfo();
    }

    private readonly maxPhases = new Map<number, number>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.maxPhases.clear());
    }

    queryInfo(): void {
        for (const type of ACT_REDOS) if (BsnsSerInfoMgr.Ins.IsValid(type)) MsgQOLM.QueryRedoActReq(type).send();
    }

    parseInfo(type: number, maxPhase: number): void {
        this.maxPhases.set(type, maxPhase);
    }

    canRedo(type: number): boolean {
        return (BsnsSerInfoMgr.Ins.GetItem(type)?.curPrg1 || 0) < (this.maxPhases.get(type) ?? 0);
    }
}
