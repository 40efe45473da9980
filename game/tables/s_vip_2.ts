import { Ins } from '#core';

/** Rights of the VIP levels. */
export class s_vip_2 {
    static get Ins(): s_vip_2 { return Ins(s_vip_2); }

    Query(_right: number, _vip: number): number { return 0; }
}
