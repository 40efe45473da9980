import { Ins, Observer, UIMgr } from '#core';
import { ACT_TYPE, DEPTH, EVT_BOSS_BOUGHT, ui, WND } from '#game';
import { getBossBuyCostType, sendFightPurchase, WndBuyAttemptsBase } from '#late';
import { TEXT } from '#texts';

/**
 * Sells a fight to a hunter who has none left; the hunt's hall then goes on with it. The player may switch the question off, for tickets
 * and for money apart.
 */
export class WndHuntBossBuyTips extends WndBuyAttemptsBase {
    static get Ins(): WndHuntBossBuyTips {
        return Ins(WndHuntBossBuyTips);
    }
    static wnd = { id: WND.huntAttemptPurchase, skin: 'BuyAttemptsSkin', need_black: true, zVal: DEPTH.purchase };

    protected readonly actType: number = ACT_TYPE.areaBoss;
    protected override readonly mayBeSkipped = true;
    /** The currencies that are spent without a question. */
    private readonly unasked = new Set<number>();

    private get currency(): number {
        return getBossBuyCostType(this.actType);
    }

    protected override get limitsPurchases(): boolean {
        return false;
    }

    /** Asks, or buys at once. */
    openForByType(): void {
        if (this.unasked.has(this.currency)) this.buy();
        else UIMgr.Ins.OpenWindow(WND.huntAttemptPurchase);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        if (this.curSkin) this.curSkin.frame.title = ui.text(TEXT.buyBossFights);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_BOSS_BOUGHT, this.SimpleClose);
        ui.SetSelected(this.curSkin?.check, false);
    }

    protected buy(): void {
        // The tick counts only with a purchase.
        if (this.IsSkinShow() && ui.IsSelected(this.curSkin?.check)) this.unasked.add(this.currency);
        sendFightPurchase(this.actType);
    }
}
