import { player, setTimeout, Tween } from '#engine';
import { Ins, SIZE_RULE, UIMgr, WND_INFO } from '#core';
import { BattleMgr, UIFlyWndMgr, WND, WndBase } from '#game';
import type { WndBlackSkin } from '#types';

const FADE_MS = 1000;

/** The black mask below the window that asks for it; a tap on it closes that window. */
export class WndBlack extends WndBase<WndBlackSkin> {
    static get Ins(): WndBlack {
        return Ins(WndBlack);
    }
    static wnd = { id: WND.blackMask, skin: 'wnd_blackSkin', adapter: SIZE_RULE.stage };

    /** Windows that play something; the first one is not closed by a tap. */
    private readonly blockIDS: number[] = [];

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('img_black', this.OnBtn_Click);
    }

    override OnInit(): void {
        super.OnInit();
        // The gains of fights have waited behind it; the player's own show at once.
        this.untilHidden(() => setTimeout(() => UIFlyWndMgr.Ins.releaseGains(WND.blackMask), null, 0));
        const skin = this.curSkin;
        if (!skin || !BattleMgr.Ins.HasBossBox()) return;
        skin.alpha = 0;
        Tween.get(skin, { override: true }).to({ alpha: 1 }, FADE_MS);
    }

    private OnBtn_Click(): void {
        // On a phone, this tap puts the keyboard away.
        if (player.isTyping) return;
        const id = UIMgr.Ins.BlackWndNeedCloseID();
        if (!id || id === this.blockIDS[0]) return;
        if (UIMgr.Ins.IsWndVisible(id)) WND_INFO[id]?.cls.Ins.SimpleClose();
        else UIMgr.Ins.CloseWindow(id);
    }

    /** A window that must not be closed by a tap while it plays calls this with its id. */
    disableClose(id: number): void {
        this.enableClose(id);
        this.blockIDS.unshift(id);
    }

    enableClose(id: number, enable = true): void {
        if (!enable) return this.disableClose(id);
        const at = this.blockIDS.indexOf(id);
        if (at >= 0) this.blockIDS.splice(at, 1);
    }
}
