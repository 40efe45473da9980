import { AnimationFactory, DataAsyncMgr, type IDataAsync } from '#core';

/** The resources that one object waits for. */
export class DataAsyncSet implements IDataAsync {
    private readonly waitingRC: string[] = [];
    private readonly lsnObj: IDataAsync;

    /** @param listener is notified of arrivals in place of the set itself */
    constructor(listener?: IDataAsync | null) {
        this.lsnObj = listener ?? this;
    }

    /** Waits for the description and the picture of an animation's action. */
    AddAsyncRC(name: string, action: string, priority = 0): void {
        const { json, img } = AnimationFactory.Ins.GetAniKey(name, action);
        for (const key of [json, img]) {
            // Two animations of one sheet wait for it once.
            if (!key || this.waitingRC.includes(key)) continue;
            this.waitingRC.push(key);
            DataAsyncMgr.Ins.GetRes(key, this.lsnObj, priority);
        }
    }

    /** Takes note of an arrival; true when it was the last that was awaited. */
    CheckRCLoadedAsync(data: any, key: string): boolean {
        const at = this.waitingRC.indexOf(key);
        if (at < 0) return false;
        this.waitingRC.splice(at, 1);
        return !!data && !this.waitingRC.length;
    }

    /** Something is still awaited, and a placeholder stands for it. */
    IsWenHao(): boolean {
        return this.waitingRC.length > 0;
    }

    Clear(): void {
        for (const key of this.waitingRC) DataAsyncMgr.Ins.DelCBObj(key, this.lsnObj);
        this.waitingRC.length = 0;
    }

    OnRCLoadedAsync(_data: any, _key: string): void {}
}
