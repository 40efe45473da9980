import { TileLayout, type DisplayObject } from '#engine';
import { Observer } from '#core';
import { EVT_AMULETS, MainCommon, ui, VQAttrObserver, WndBase } from '#game';
import type { AmuletCostSkin } from '#types';

/** A window that keeps no data of its own, and redraws on the events and item counts that it names. */
export abstract class WndGearBase<S> extends WndBase<S> {
    protected readonly events: readonly number[] = [EVT_AMULETS];
    protected readonly items: readonly number[] = [];

    protected abstract draw(skin: S): void;

    override OnInit(): void {
        super.OnInit();
        for (const event of this.events) this.listen(Observer, event, this.OnUpdateUI);
        for (const item of this.items) this.listen(VQAttrObserver, item, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.curSkin) this.draw(this.curSkin);
    }

    /** A button that closes the window and leads elsewhere. */
    protected leadsTo(button: DisplayObject | undefined, go: () => unknown): void {
        this.AddEvtObj(button, () => {
            this.SimpleClose();
            go();
        });
    }
}

/** Held and needed; hidden when nothing is needed. */
export function showGearCost(part: AmuletCostSkin & DisplayObject, type = 0, count = 0): void {
    ui.ShowCtrl(part, type > 0 && count > 0);
    if (type) MainCommon.showCost(part.icon, part.num, type, count);
    MainCommon.keepItem(part, type);
}

/** For rows of `AmuletCellSkin`. */
export const gearCellLayout = () => Object.assign(new TileLayout(), { requestedColumnCount: 5, horizontalGap: 0, verticalGap: 6 });
