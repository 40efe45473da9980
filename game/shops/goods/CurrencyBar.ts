import { Component, Event, TouchEvent, type Image, type Label } from '#engine';
import { MainCommon, ui, VQAttrObserver, VQComAttrMgr } from '#game';

/** What the player holds of one currency. It follows the amount while it is on the stage; a tap shows the item's tip. */
export class CurrencyBar extends Component {
    declare icon?: Image;
    declare num?: Label;

    private type = 0;

    constructor() {
        super();
        this.addEventListener('complete', this.draw, this);
        this.addEventListener(Event.ADDED_TO_STAGE, this.follow, this);
        this.addEventListener(Event.REMOVED_FROM_STAGE, this.unfollow, this);
        this.addEventListener(TouchEvent.TAP, (e: TouchEvent) => MainCommon.ShowItemTip(e), this);
    }

    show(itemType: number): void {
        this.unfollow();
        this.type = itemType;
        MainCommon.keepItem(this, itemType);
        if (this.stage) this.follow();
    }

    private follow(): void {
        VQAttrObserver.addEventListener(this.type, this.draw, this);
        this.draw();
    }

    private unfollow(): void {
        VQAttrObserver.removeEventListener(this.type, this.draw, this);
    }

    private draw(): void {
        if (!this.type) return;
        ui.SetImgEx(this.icon, this.type);
        ui.SetText(this.num, MainCommon.MoneyFormate(VQComAttrMgr.Ins.QueryAmount(this.type)));
    }
}
