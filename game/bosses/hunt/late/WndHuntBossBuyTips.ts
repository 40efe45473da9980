import { Ins, Observer, UIMgr } from '#core';
import { ACT_TYPE, DEPTH, EVT_BOSS_BOUGHT, ui, VQComStr, WND } from '#game';
import { sendFightPurchase, WndBuyAttemptsBase } from '#late';
import { TEXT } from '#texts';

/** Sells a fight to a hunter who has none left; the hunt's hall then goes on with it. The player may switch the question off. */
export class WndHuntBossBuyTips extends WndBuyAttemptsBase {
    static get Ins(): WndHuntBossBuyTips {
        return Ins(WndHuntBossBuyTips);
    }
    static wnd = { id: WND.huntAttemptPurchase, skin: 'BuyAttemptsSkin', need_black: true, zVal: DEPTH.purchase };

    protected readonly actType: number = ACT_TYPE.areaBoss;
    protected override readonly mayBeSkipped = true;
    private onShowConfirm = true;

    protected override get limitsPurchases(): boolean {
        return false;
    }

    /** Asks, or buys at once. */
    openForByType(): void {
        if (this.onShowConfirm) UIMgr.Ins.OpenWindow(WND.huntAttemptPurchase);
        else this.buy();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        if (this.curSkin) this.curSkin.frame.title = VQComStr.Ins.Get(TEXT.buyBossFights);
        this.AddEvt('check', () => (this.onShowConfirm = !ui.IsSelected(this.curSkin?.check)), this, 'change');
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_BOSS_BOUGHT, this.SimpleClose);
    }

    protected buy(): void {
        sendFightPurchase(this.actType);
    }
}
