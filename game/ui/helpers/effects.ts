import { Event, type DisplayObject, type TweenGroup } from '#engine';
import { DBAnimation, EFFECT_POS, UIEffect, type IEffectBase } from '#core';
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
