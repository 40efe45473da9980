/*
 * Opens a notice window inside a given parent and, on init, asks for fresh texts if the manager
 * wants them. OpenFor goes by this.id, so a subclass with another id opens its own window.
 */
import type { DisplayObjectContainer } from '#engine';
import { Ins, UIMgr, type WND_REG } from '#core';
import { PublicNoticeBase, PublicNoticeMgr, WND, type NOTICE } from '#game';

/** The notice in the welfare hall. */
export class WndPublicNotice extends PublicNoticeBase {
    static get Ins(): WndPublicNotice {
        return Ins(WndPublicNotice);
    }
    static wnd: WND_REG = { id: WND.publicNotice, skin: 'Public_noticeSkin' };

    protected readonly id: number = WND.publicNotice;

    OpenFor(type: NOTICE, parent: DisplayObjectContainer | null = null): void {
        // Set before opening, because drawing reads it to choose the text.
        this.m_eType = type;
        UIMgr.Ins.OpenWindow(this.id, parent);
    }

    override OnInit(): void {
        super.OnInit();
        if (PublicNoticeMgr.Ins.NeedRefresh()) this.RefreshContent();
    }
}
