import { player } from '#engine';
import { Ins, UIMgr } from '#core';
import { DEPTH, ReconnetMgr, WND, WndBase } from '#game';
import type { NetCheckSkin } from '#types';

/** The connection is lost. Whichever way the player closes the window, it is tried again. */
export class CWndNetCheck extends WndBase<NetCheckSkin> {
    static get Ins(): CWndNetCheck {
        return Ins(CWndNetCheck);
    }
    static wnd = {
        id: WND.connectionLost,
        skin: 'NetCheckSkin',
        zVal: DEPTH.connectionLost,
        need_black: true,
        not_close: true,
        stays: true,
    };

    private tapBefore = 0;
    private tapHere = -1;

    /** When the player last tapped anything else: this prompt says nothing about what lies behind it. */
    get lastOtherTap(): number {
        const { tapBegan } = player.touch;
        return tapBegan === this.tapHere ? this.tapBefore : tapBegan;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('Btn_Yes', this.OnBtn_OK, this);
    }

    override OnInit(): void {
        super.OnInit();
        this.tapBefore = this.lastOtherTap;
    }

    OnBtn_OK(): void {
        this.tapHere = player.touch.tapBegan;
        UIMgr.Ins.CloseWindow(CWndNetCheck.wnd.id);
    }

    /** Also when a finger that was down as it opened leads elsewhere, which closes what lies in front. */
    override OnClosed(): void {
        super.OnClosed();
        if (ReconnetMgr.Ins.IsShowNorTips) ReconnetMgr.Ins.OnPreReconnect();
    }

    override OnUnseen(): void {
        this.OnClosed();
    }
}
