import { Component, Event, type Image, type TweenGroup } from '#engine';
import { CacheDelete, CacheNew, getScreenHeight, getScreenWidth, SceneMgr } from '#core';
import { ui } from '#game';

/** The banner that flashes when an attacker's element restrains his target's. */
export class MapUIShow extends Component {
    image?: Image;
    counter?: TweenGroup;
    private isStrong = false;

    /** The banner of an element that restrains the other. */
    static Pop(isStrong: boolean): void {
        CacheNew(MapUIShow).Create(isStrong);
    }

    Create(isStrong: boolean): void {
        this.isStrong = isStrong;
        this.touchEnabled = this.touchChildren = false;
        // The skin is among the common ones, so it is there at once.
        this.skinName ||= 'Battle_display_cartoon';
        this.Load();
    }

    Load(): void {
        if (!this.image || !this.counter) return this.Release();
        SceneMgr.Ins.MapLayer_Ground_F.addChild(this);
        this.width = getScreenWidth();
        this.height = getScreenHeight();
        ui.SetImg(this.image, this.isStrong ? 'wdw_34_1_png' : 'wdw_34_png');
        this.counter.addEventListener(Event.COMPLETE, this.Release, this);
        this.counter.play(0);
    }

    Release(): void {
        this.parent?.removeChild(this);
        CacheDelete(this);
    }
}
