import { Ins } from '#core';

/** The guide's figures on the map. */
export class GuideNewMgr {
    static get Ins(): GuideNewMgr {
        return Ins(GuideNewMgr);
    }

    /** While set, what the guide does by itself waits. */
    Delay = false;

    /** @stub tasks */
    OnUpdateVisible(_isShown: boolean): void {}

    /** @stub tasks */
    GetReq(_mapId: number): number {
        return 0;
    }

    /** @stub tasks */
    setReq(_mapId: number, _value: number): void {}

    /** @stub tasks */
    ClearLastOne(_step: number): void {}

    /** @stub tasks */
    OnEnterMap(): void {}

    /** @stub tasks */
    clearNPCs(): void {}

    /** @stub tasks */
    OnOutMap(_chapter: number): void {}
}
