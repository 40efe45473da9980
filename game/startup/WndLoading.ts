import { Ins } from '#core';
import { ResLoadMgr } from '#game';
export class WndLoading {
    static get Ins(): WndLoading { return Ins(WndLoading); }
    LoadingRes(_t: number, tag: string, ok: any, _f: any, o: any, _s: number, _a = true, _r = false): void {
        if (!ResLoadMgr.Ins.Load(tag, p => { if (p >= 1) ok.call(o); })) ok.call(o);
    }
    CloseWnd(): void {}
}
