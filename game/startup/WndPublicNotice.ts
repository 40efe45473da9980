import type { DisplayObjectContainer } from '#engine';
import { Ins, UIMgr } from '#core';
import { PublicNoticeBase, PublicNoticeMgr, type NOTICE } from '#game';

/** The notice in the welfare hall. */
export class WndPublicNotice extends PublicNoticeBase {
    static get Ins(): WndPublicNotice {
        return Ins(WndPublicNotice);
    }
    static wnd = { id: 638, skin: 'Public_noticeSkin' };

    protected readonly id: number = 638;

    OpenFor(type: NOTICE, parent: DisplayObjectContainer | null = null): void {
        this.m_eType = type;
        UIMgr.Ins.OpenWindow(this.id, parent);
    }

    override OnInit(): void {
        super.OnInit();
        if (PublicNoticeMgr.Ins.NeedRefresh()) this.RefreshContent();
    }
}
