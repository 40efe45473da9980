import { clearTimeout, Event, getTimer, setTimeout, type DisplayObject, type Maker } from '#engine';
import { DataAsyncMgr, placedAni } from '#core';

/** Code that waits for the end of an animation waits this long for its files. */
const PATIENCE_MS = 5000;

interface Loaded {
    isGivenUp: boolean;
    playTimes: number;
    playBegin: number;
    stopFrame: number;
    frameRate: number;
    gotoAndPlay(frame: number, count: number): void;
    gotoAndStop(frame: number): void;
    dispatchEventWith(type: string): void;
}

/** An animation goes on where it would be, had its files been there from the start. @param graceMs what loading may take before frames are skipped */
export function catchUp(ani: Loaded, totalFrames: number, graceMs: number): void {
    const { playTimes, stopFrame } = ani;
    if (stopFrame !== -1) return ani.gotoAndStop(stopFrame);
    if (playTimes < 0) return ani.gotoAndPlay(1, playTimes);
    const missed = Math.trunc((Math.max(0, getTimer() - ani.playBegin - graceMs) * ani.frameRate) / 1000),
        left = playTimes - Math.floor(missed / totalFrames);
    if (left > 0) ani.gotoAndPlay((missed % totalFrames) + 1, left);
    else {
        ani.gotoAndStop(totalFrames);
        // Somebody may wait for its end.
        if (!ani.isGivenUp) ani.dispatchEventWith(Event.COMPLETE);
    }
}

/**
 * What frame and skeletal animations have in common: their files are loaded when they are set, something else or nothing
 * shows meanwhile, and then they go on where they would be.
 */
export function loadedAni<T extends Maker<DisplayObject>>(Base: T) {
    return class extends placedAni(Base) {
        /** Name and action as last set. */
        dataStr = '';
        extStr = '';
        /** Given by the owner. */
        frameFactor = 1;
        /** How often it was to play; below 0 without end. */
        playTimes = 1;
        playBegin = 0;
        /** Where it was stopped; -1 while it isn't. */
        stopFrame = -1;
        readonly awaited: string[] = [];
        /** Its end was reported before its files came. */
        isGivenUp = false;
        private patience = 0;

        override Reset(): void {
            super.Reset();
            this.frameFactor = this.playTimes = 1;
            this.playBegin = 0;
            this.stopFrame = -1;
            this.ClearOldAsync();
        }

        IsWaitingForRes(): boolean {
            return this.awaited.length > 0;
        }

        ClearOldAsync(): void {
            clearTimeout(this.patience);
            for (const key of this.awaited.splice(0)) DataAsyncMgr.Ins.DelCBObj(key, this);
        }

        /** Waits for files in place of those awaited so far. */
        waitFor(keys: string[], priority: number): void {
            this.ClearOldAsync();
            this.awaited.push(...keys);
            for (const key of keys) DataAsyncMgr.Ins.GetRes(key, this, priority);
        }

        OnRCLoadedAsync(data: any, key: string): void {
            const at = this.awaited.indexOf(key);
            if (at < 0) return;
            this.awaited.splice(at, 1);
            if (this.awaited.length) return;
            clearTimeout(this.patience);
            // What can't be had is over at once, whichever of its files is missing.
            if (!(data && this.OnAllLoaded()) && this.playTimes > 0 && !this.isGivenUp) this.dispatchEventWith(Event.COMPLETE);
        }

        /** The last file has come; false when another is missing. */
        OnAllLoaded(): boolean {
            return false;
        }

        /** Notes that playing begins. */
        markPlay(count: number): void {
            this.playTimes = count;
            this.playBegin = getTimer();
            this.stopFrame = -1;
            this.isGivenUp = false;
            clearTimeout(this.patience);
            if (count > 0 && this.awaited.length) this.patience = setTimeout(this.giveUp, this, PATIENCE_MS);
        }

        private giveUp(): void {
            this.isGivenUp = true;
            this.dispatchEventWith(Event.COMPLETE);
        }
    };
}
