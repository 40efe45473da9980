import { player } from '#engine';
import { Ins, UIMgr } from '#core';
import { DEPTH, ReconnetMgr, WND, WndBase } from '#game';
import type { NetCheckSkin } from '#types';

/** Says that the connection is lost. However the player closes the window, the client tries to reconnect. */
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

    /** When the player last tapped outside this prompt: a tap on it says nothing about what he does in the game. */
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

    /** Reconnects also if a finger that was down when the prompt opened leads to another window, which closes those in front. */
    override OnClosed(): void {
        super.OnClosed();
        if (ReconnetMgr.Ins.IsShowNorTips) ReconnetMgr.Ins.OnPreReconnect();
    }

    override OnUnseen(): void {
        this.OnClosed();
    }
}
