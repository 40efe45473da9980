import { Ease, getTimer, Tween } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    checkBagRoom,
    EVT_HOLY_BEAST_LOTTERY,
    HOLYBEAST_LOTTERY_REDRAW_COST_ITEM_TYPE,
    HOLYBEAST_LOTTERY_SPIN_CLOCKWISE,
    HOLYBEAST_LOTTERY_SPIN_DURATION,
    HOLYBEAST_LOTTERY_SPIN_ROUNDS,
    HOLYBEAST_LOTTERY_USE_INTERVAL,
    ITEM,
    MainCommon,
    partN,
    ReconnetMgr,
    s_card,
    s_holy_beast_lottery_type,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
} from '#game';
import { HolyBeastLotteryMgr, MsgVX, s_holy_beast_lottery_award } from '#late';
import type { HolyBeastSkin } from '#types';
import { TEXT } from '#texts';

export const HOLY_BEAST_FIELDS = 4;
/** Degrees at which the pointer rests on a field. */
const angleOf = (field: number) => (field ? 90 * (field - 0.5) : 0);

/** A ticket's wheel: one of four prizes, which may be drawn anew for gift money. */
export class WndHolyBeastLottery extends WndBase<HolyBeastSkin> {
    static get Ins(): WndHolyBeastLottery {
        return Ins(WndHolyBeastLottery);
    }
    static wnd = { id: WND.holyBeastLottery, skin: 'HolyBeastSkin', need_black: true };

    private pool = 0;
    private isSpinning = false;
    /** The pool whose draw is awaited, also while the window is closed; 0 for none. */
    private awaited = 0;
    private isTaking = false;
    private openedAt = -Infinity;

    private get isAwaited(): boolean {
        return this.awaited === this.pool;
    }
    /** Neither button may act on a prize that the player hasn't seen. */
    private get isBusy(): boolean {
        return this.isSpinning || this.isAwaited || this.isTaking;
    }
    private get field(): number {
        return HolyBeastLotteryMgr.Ins.Query(this.pool)?.pos ?? 0;
    }

    /** @param itemType the ticket */
    openFor(itemType: number): boolean {
        const pool = s_holy_beast_lottery_type.Ins.QueryPool(itemType);
        if (!pool) return false;
        if (!HolyBeastLotteryMgr.Ins.Query(pool)) {
            if (getTimer() - this.openedAt < HOLYBEAST_LOTTERY_USE_INTERVAL * 1000) return ui.refuse(TEXT.beastDrawTooSoon);
            this.openedAt = getTimer();
        }
        this.pool = pool;
        UIMgr.Ins.OpenWindow(WND.holyBeastLottery);
        return true;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('bth_turn', this.onTurn);
        this.AddClickCTEvt('bth_award', this.onAward);
        for (let field = 1; field <= HOLY_BEAST_FIELDS; field++) this.AddEvtObj(partN(this.curSkin, 'item', field), MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.isSpinning = false;
        this.listen(Observer, EVT_HOLY_BEAST_LOTTERY, this.onPrize);
        if (this.curSkin) this.curSkin.zhuan.rotation = angleOf(this.field);
        if (!this.field) this.draw();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.isSpinning = false;
        if (this.curSkin) Tween.removeAll(this.curSkin.zhuan);
    }

    private draw(): void {
        const { pool } = this;
        if (!MsgVX.AskHolyBeastLotteryPlay(pool).send()) return;
        this.awaited = pool;
        ReconnetMgr.Ins.whenAnswered(() => {
            if (this.awaited !== pool) return;
            this.awaited = 0;
            // A request that was lost or refused brings no prize.
            if (this.pool === pool && !this.field) this.SimpleClose();
            else this.OnUpdateUI();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, field, pool, isSpinning, isBusy } = this;
        if (!skin) return;
        ui.SetImg(skin.title, s_holy_beast_lottery_type.Ins.Query(pool)?.title ?? '');
        for (let n = 1; n <= HOLY_BEAST_FIELDS; n++) {
            const prize = s_holy_beast_lottery_award.Ins.QueryItem(pool, n),
                card = prize?.itemType === ITEM.card ? s_card.Ins.Query(prize.itemNumber) : undefined;
            if (!prize) continue;
            MainCommon.SetItemById(partN(skin, 'item', n), prize.itemType, prize.itemNumber);
            ui.ShowCtrl(partN(skin, 'selected', n), !isSpinning && field === n);
            MainCommon.SetItemNameFull(partN(skin, 'name', n), prize.itemType, prize.itemNumber);
            ui.SetTextFlow(partN(skin, 'location', n), prize.location);
            ui.ShowCtrl(partN(skin, 'state', n), !!card && !!VQCardInfoMgr.Ins.GetCardInfoByTypeId(card.id));
        }
        ui.SetImgEx(skin.cost_item, HOLYBEAST_LOTTERY_REDRAW_COST_ITEM_TYPE);
        ui.SetText(skin.cost_num, HolyBeastLotteryMgr.Ins.QueryRedrawCost(pool));
        for (const button of [skin.bth_turn, skin.bth_award]) ui.SetEnable(button, !isBusy && field > 0);
    }

    /** A prize has come, was drawn anew, or was taken. */
    private onPrize(): void {
        if (!this.field) return this.isAwaited ? undefined : this.SimpleClose();
        if (this.isAwaited) {
            this.awaited = 0;
            this.spin();
        }
        this.OnUpdateUI();
    }

    private spin(): void {
        const pointer = this.curSkin?.zhuan,
            end = angleOf(this.field);
        if (!pointer) return;
        this.isSpinning = true;
        const turns = 360 * Math.ceil(HOLYBEAST_LOTTERY_SPIN_ROUNDS) * Math.ceil(HOLYBEAST_LOTTERY_SPIN_CLOCKWISE);
        Tween.get(pointer, { override: true })
            .to({ rotation: turns + end }, HOLYBEAST_LOTTERY_SPIN_DURATION * 1000, Ease.sineInOut)
            .call(() => {
                pointer.rotation = end;
                this.isSpinning = false;
                this.OnUpdateUI();
            });
    }

    private onTurn(): void {
        const cost = HolyBeastLotteryMgr.Ins.QueryRedrawCost(this.pool);
        if (this.isBusy || !MainCommon.requireItems(HOLYBEAST_LOTTERY_REDRAW_COST_ITEM_TYPE, cost)) return;
        this.draw();
        this.OnUpdateUI();
    }

    private onAward(): void {
        if (this.isBusy || !checkBagRoom() || !HolyBeastLotteryMgr.Ins.AskAward(this.pool)) return;
        this.isTaking = true;
        this.OnUpdateUI();
        ReconnetMgr.Ins.whenAnswered(() => {
            this.isTaking = false;
            this.OnUpdateUI();
        });
    }
}
