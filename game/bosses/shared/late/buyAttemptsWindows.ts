import { setTimeout } from '#engine';
import { Ins, UIMgr } from '#core';
import { ACT_TYPE, CfgOpFunc, DEPTH, JUMP, ui, WND } from '#game';
import { getBossLeftAmount, getMaxAmount, MsgQOLM, nextVipForFights, sendFightPurchase, WndBuyAttemptsBase } from '#late';
import { TEXT } from '#texts';

const RESET_DELAY_MS = 100;

/** What `WndCBuyNum` sells, by its buy type. */
const OFFERS: Readonly<Record<number, { type: number; reset?: () => { send(): unknown } }>> = {
    1: { type: ACT_TYPE.circleBoss, reset: () => MsgQOLM.ResetCircleBossPro() },
    2: { type: ACT_TYPE.circleBoss2, reset: () => MsgQOLM.ResetCircleBoss2Pro() },
    3: { type: ACT_TYPE.areaBoss },
    6: { type: ACT_TYPE.worldBoss },
    8: { type: ACT_TYPE.shipDart },
};

/** Sells a fight to a player who has none left, and closes. */
export class WndCBuyNum extends WndBuyAttemptsBase {
    static get Ins(): WndCBuyNum {
        return Ins(WndCBuyNum);
    }
    static wnd = { id: WND.buyAttempts, skin: 'BuyAttemptsSkin', need_black: true, zVal: DEPTH.purchase };

    protected override readonly leadsToVip = true;
    private bType = 0;
    /** The run of a circle boss begins anew with the purchase. */
    private isAutoDo = false;

    protected get actType(): number {
        return OFFERS[this.bType]?.type ?? 0;
    }
    protected override get hindrance(): number {
        return getBossLeftAmount(this.actType) > 0 ? TEXT.bossFightsNotUsedUp : 0;
    }

    /** @param bType a key of `OFFERS`; with 0 nothing opens */
    openFor(bType: number, autoDo = false): void {
        if (!OFFERS[bType]) return;
        this.bType = bType;
        this.isAutoDo = autoDo;
        UIMgr.Ins.OpenWindow(WND.buyAttempts);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.curSkin) this.curSkin.frame.title = ui.text(TEXT.buyRelicFights + this.bType - 1);
        ui.SetBtnText(this.curSkin?.btn_do, ui.text(this.isAutoDo && OFFERS[this.bType]?.reset ? TEXT.buyAndReset : TEXT.buy));
    }

    protected buy(): void {
        const { actType, isAutoDo } = this,
            reset = isAutoDo && OFFERS[this.bType].reset;
        if (!this.purchasesLeft) return void CfgOpFunc(JUMP.vip, nextVipForFights(actType));
        if (!this.checkPrice() || !sendFightPurchase(actType)) return;
        if (reset) setTimeout(() => reset().send(), null, RESET_DELAY_MS);
        this.SimpleClose();
    }
}

/** Sells fights against the areas' bosses, and robberies of carts; it stays open. */
export class WndWBBuyNum extends WndBuyAttemptsBase {
    static get Ins(): WndWBBuyNum {
        return Ins(WndWBBuyNum);
    }
    static wnd = { id: WND.buyPeopleBossAttempts, skin: 'BuyAttemptsSkin', need_black: true, zVal: DEPTH.purchase };

    private mapType: number = ACT_TYPE.areaBoss;

    protected get actType(): number {
        return this.mapType;
    }
    protected override get limitsPurchases(): boolean {
        return this.mapType !== ACT_TYPE.areaBoss;
    }

    openFor(mapType: number = ACT_TYPE.areaBoss): void {
        this.mapType = mapType;
        UIMgr.Ins.OpenWindow(WND.buyPeopleBossAttempts);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.curSkin)
            this.curSkin.frame.title = ui.text(this.mapType === ACT_TYPE.areaBoss ? TEXT.buyRelicFights + 2 : TEXT.buyRobberies);
    }

    protected override get hindrance(): number {
        const left = getBossLeftAmount(this.actType);
        return left && left >= getMaxAmount(this.actType) ? TEXT.bossFightsFull : 0;
    }

    protected buy(): void {
        if (this.checkPrice()) sendFightPurchase(this.actType);
    }
}
