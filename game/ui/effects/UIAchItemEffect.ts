import { Component, Event, type DisplayObjectContainer } from '#engine';
import { CacheDelete, getScreenHeight, getScreenWidth } from '#core';
import { MainCommon } from '#game';
import type { ItemJump } from '#types';

/** An item that drops onto the screen, once. Taken from its pool, it goes back there by itself. */
export class UIAchItemEffect extends Component {
    private dropped = 0;
    private count = 0;

    constructor() {
        super();
        this.touchEnabled = this.touchChildren = this.includeInLayout = false;
    }

    Create(itemType: number, count: number, parent: DisplayObjectContainer): void {
        this.dropped = itemType;
        this.count = count;
        parent.addChild(this);
        if (this.skin) return this.UpdInfo();
        this.addEventListener('complete', this.UpdInfo, this);
        this.skinName = 'Item_jump';
    }

    private UpdInfo(): void {
        this.removeEventListener('complete', this.UpdInfo, this);
        const { drop, drop_item } = this as unknown as ItemJump;
        this.width = getScreenWidth();
        this.height = getScreenHeight();
        MainCommon.SetItemById(drop_item, this.dropped, this.count);
        drop.addEventListener(Event.COMPLETE, this.onDropped, this);
        drop.play(0);
    }

    private onDropped(e: Event): void {
        (e.currentTarget as ItemJump['drop']).removeEventListener(Event.COMPLETE, this.onDropped, this);
        this.parent?.removeChild(this);
        CacheDelete(this);
    }
}
