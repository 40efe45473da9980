import type { Image } from '#engine';
import { Observer, UIEffect } from '#core';
import { ATTR, EVT_BUDDY_CARD, MainCommon, ownAttr, ui, WndBase } from '#game';
import { VQBuddyInfoMgr } from '#late';
import type { TransferShowSkin } from '#types';

/** When the bar is full, and when the window closes. */
const FULL_MS = 4500,
    SHOW_MS = 5000;

/** Five seconds in which experience goes from one player to another. */
export class TransferShow extends WndBase<TransferShowSkin> {
    private passed = 0;
    /** Players' ids. */
    protected giver = 0;
    protected receiver = 0;

    /** The effects at the middle, at who gives (on the left) and at who receives. */
    protected effects(): { middle: string; giver?: string; receiver?: string } {
        return { middle: 'chuangong' };
    }

    override OnInit(): void {
        super.OnInit();
        const { ani, ani_giver, ani_receiver } = this.curSkin!,
            { middle, giver, receiver } = this.effects();
        this.passed = 0;
        this.every(0, ms => {
            this.passed += ms;
            this.showProgress();
            if (this.passed >= SHOW_MS) this.SimpleClose();
        });
        for (const [part, effect] of [[ani, middle] as const, [ani_giver, giver] as const, [ani_receiver, receiver] as const]) {
            if (effect) UIEffect.AddEffectFront(part, effect);
            this.untilHidden(() => UIEffect.DelSeqAni(part));
        }
        this.listen(Observer, EVT_BUDDY_CARD, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showProgress();
        this.showFace(this.curSkin?.giver, this.giver);
        this.showFace(this.curSkin?.receiver, this.receiver);
    }

    private showFace(image: Image | undefined, player: number): void {
        const look = player === ownAttr(ATTR.id) ? ownAttr(ATTR.look) : VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(player)?.u32LookFace;
        MainCommon.SetRoleIcon(image, look ?? 0, player);
    }

    private showProgress(): void {
        const done = Math.min(this.passed, FULL_MS);
        ui.SetPrgCustomText(this.curSkin?.pro, done, FULL_MS, `${Math.floor((100 * done) / FULL_MS)}%`);
    }
}
