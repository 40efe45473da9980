import type { Button, CheckBox } from '#engine';
import { BaseItemRenderer, MainCommon, partN, s_item_type, ui, type BaseList, type ShownItem } from '#game';
import { SlotLight, WndEventPage } from '#late';
import type { FestivalLogTblSkin, FestivalLotterySkin } from '#types';
import { TEXT } from '#texts';

const LOG_MS = 3000;

/** How the light walks, in ms, and the draws after which it may be skipped. */
export interface Spin {
    laps: number;
    wait: number;
    rest?: number;
    skipFrom: number;
}

/** A win of any player. */
export interface TurntableWin {
    player: string;
    /** What the draw took, where the log tells it. */
    paid?: string;
    item: number;
    count: number;
}

/**
 * A draw whose light walks over the slots around a wheel. Its skin has the slots `item1` and their lights `turntable1`, the log `list`
 * and the box `tgbx` that skips the walk.
 */
export abstract class WndTurntable<S extends { tgbx: CheckBox; list: BaseList }> extends WndEventPage<S> {
    protected abstract readonly places: number;
    protected abstract readonly spin: Spin;
    /** In the order of their slots. */
    protected abstract get prizes(): readonly { itemtype: number; item_data: number }[];
    protected abstract get drawsMade(): number;
    protected abstract get wins(): TurntableWin[];
    protected abstract askLog(): void;

    private get slots(): FestivalLotterySkin | null {
        return this.curSkin as unknown as FestivalLotterySkin | null;
    }

    protected readonly light = new SlotLight(slot => {
        for (let i = 1; i <= this.places; i++) ui.ShowCtrl(partN(this.slots, 'turntable', i), i === slot);
    });

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], TurntableWinTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.light.stop();
        this.askLog();
        this.every(LOG_MS, this.askLog);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        // What was won is shown all the same.
        this.light.finish();
    }

    /** The buttons that draw. */
    protected abstract get starts(): readonly (Button | undefined)[];

    /** Why nothing can be drawn now, 0 for no reason. */
    protected get refusal(): number {
        return this.light.isPlaying ? TEXT.wheelStillSpinning : 0;
    }

    protected showStarts(): void {
        for (const button of this.starts) ui.toggleAbleShow(button, !this.refusal, this.refusal);
    }

    /** Lets the light stop at what was won. @param done shows the prizes */
    showLotteryAni(won: readonly ShownItem[], done: () => void): void {
        const { places, spin, prizes } = this,
            slotOf = (it: ShownItem) =>
                prizes.findLastIndex(prize => prize.itemtype === it.itemType && prize.item_data === it.item_data) + 1;
        const isSkipped = this.drawsMade >= spin.skipFrom && !!this.curSkin?.tgbx.selected;
        if (!this.IsSkinShow() || isSkipped) return done();
        // Of ten draws the last one counts. Without a match it stops at the last slot.
        this.walkTo(won.map(slotOf).findLast(Boolean) ?? places, done);
    }

    protected walkTo(target: number, done: () => void): void {
        this.light.start({ ...this.spin, slots: this.places, target }, () => {
            done();
            this.OnUpdateUI();
        });
        this.showStarts();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        MainCommon.showGiftWithEffects(this.prizes, this.slots, 'item');
        ui.ShowCtrl(this.curSkin?.tgbx, this.drawsMade >= this.spin.skipFrom);
        this.showStarts();
    }

    /** The player's own win appears when the light has stopped. */
    protected showList(): void {
        if (this.light.isPlaying) return;
        ui.SetLogData(this.curSkin?.list, this.wins);
    }
}

class TurntableWinTbl extends BaseItemRenderer<FestivalLogTblSkin, TurntableWin> {
    static skin = 'FestivalLogTblSkin';

    override OnDataChg(): void {
        const { player, paid, item, count } = this.data,
            won = ui.text(TEXT.itemWon, s_item_type.Ins.QueryName(item), count);
        ui.SetText(this.parts.user1_name0, player);
        ui.SetText(this.parts.tm_get_name0, paid ? `${paid}，${won}` : won);
    }
}
