import { Ins } from '#core';
import { WND, WndPublicNotice } from '#game';

/** The notice on the last update, in the welfare hall. */
export class WndPublicNotice2 extends WndPublicNotice {
    static override get Ins(): WndPublicNotice2 {
        return Ins(WndPublicNotice2);
    }
    static override wnd = { id: WND.updateNotice, skin: 'Public_noticeSkin' };

    protected override readonly id: number = WND.updateNotice;
}
