import { Event, Tween, type DisplayObject, type TweenGroup } from '#engine';
import { DBAnimation, EFFECT_POS, getScreenHeight, getScreenWidth, UIEffect, type IEffectBase } from '#core';
import type { Part } from './places';

/** Plays the movements that a skin declares. @param repeat without end, until their objects leave the stage */
export function PlayTweenG(group: Part<TweenGroup>, repeat = false): void {
    if (!group) return;
    for (const item of group.items) {
        if (repeat) item.props = { ...item.props, loop: true };
        if (item.props?.loop) (item.target as DisplayObject).addEventListener?.(Event.REMOVED_FROM_STAGE, group.stop, group);
    }
    group.play(0);
}

export function StopTweenG(group: Part<TweenGroup>): void {
    group?.stop();
}

/** Plays a skeletal animation in the middle of a part. @param playTimes -1 plays without end */
export function AddDBEffectEx(part: Part, skeletonName: string, animationName: string, playTimes = -1): IEffectBase | null {
    return UIEffect.AddEffFrontEx2(part, DBAnimation, skeletonName, animationName, EFFECT_POS.center, playTimes);
}

const SWELL_MS = 400;
const FADED = { alpha: 0, scaleX: 0.95, scaleY: 0.95 },
    WHOLE = { alpha: 1, scaleX: 1, scaleY: 1 };

/** Fades a window in that covers the stage, growing from its middle. */
export function swellIn(skin: Part): void {
    if (!skin) return;
    const x = Math.floor(getScreenWidth() / 2),
        y = Math.floor(getScreenHeight() / 2);
    Object.assign(skin, FADED, { anchorOffsetX: x, anchorOffsetY: y, x, y, touchChildren: true });
    Tween.get(skin, { override: true }).to(WHOLE, SWELL_MS);
}

/** Fades out a window that `swellIn` has shown, for one with `selfRmv`. */
export function swellOut(skin: Part, onGone?: () => unknown): void {
    if (!skin) return;
    Object.assign(skin, WHOLE, { touchChildren: false });
    Tween.get(skin, { override: true })
        .to(FADED, SWELL_MS)
        .call(() => {
            skin.parent?.removeChild(skin);
            onGone?.();
        });
}
