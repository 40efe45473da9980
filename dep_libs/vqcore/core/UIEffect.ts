import { DisplayObjectContainer, Event, Point, Tween, type DisplayObject, type Maker } from '#engine';
import { CacheDelete, CacheNew, ClearEvtLsn, DBAnimation, SeqAniSet2, VQAnimation, type IEffectBase } from '#core';

export type EffectClass = Maker<IEffectBase>;
type Part = DisplayObject | null | undefined;

/** Where an effect sits on its part. */
export enum EFFECT_POS {
    corner,
    center,
    bottom,
}

/** Puts pooled animations and role models on skin parts. They go when the part leaves the stage. */
export class UIEffect {
    static IsEffect(object: DisplayObject): boolean {
        return object.tag !== null && object.tag !== undefined;
    }

    static GetEffect(part: Part, tag: string): IEffectBase | null {
        if (!(part instanceof DisplayObjectContainer)) return null;
        return (part._children.find(c => UIEffect.IsEffect(c) && c.tag === tag) as IEffectBase | undefined) ?? null;
    }

    static QueryEffect(part: Part, tag: string): IEffectBase | null {
        return UIEffect.GetEffect(part, tag);
    }

    static CalcEffPos(part: DisplayObject, posMode: EFFECT_POS): Point {
        if (posMode === EFFECT_POS.corner) return new Point();
        const { width, height } = part;
        return new Point(Math.trunc(width / 2), posMode === EFFECT_POS.bottom ? height : Math.trunc(height / 2));
    }

    // Each of these adds an effect, or starts the one again that the part has already.

    /** @param times -1 plays without end, and goes on where the effect is; else nothing of it stays afterwards */
    static AddEffectFront(part: Part, name: string, posMode = EFFECT_POS.center, times = -1): IEffectBase | null {
        const effect = play(part, name, posMode, times, VQAnimation, it => it.SetAction(name, ''));
        effect?.removeEventListener(Event.COMPLETE, hide, UIEffect);
        if (times > 0) effect?.addEventListener(Event.COMPLETE, hide, UIEffect);
        return effect;
    }

    static AddModel(part: Part, name: string, action: string, times = -1): IEffectBase | null {
        return play(part, name + action, EFFECT_POS.bottom, times, VQAnimation, it => it.SetAction(name, action));
    }

    /** Two animations as one. With a first name it is found again only under its last argument: clear the part before. */
    static AddModel2(part: Part, nameA: string, nameB: string, tagPart: string, times = -1): IEffectBase | null {
        return play(part, nameA + tagPart, EFFECT_POS.bottom, times, SeqAniSet2, it => it.SetABAction(nameA, nameB, tagPart));
    }

    static AddEffFrontEx(part: Part, type: EffectClass, name: string, posMode = EFFECT_POS.bottom, times = -1): IEffectBase | null {
        return UIEffect.AddEffFrontEx2(part, type, name, '', posMode, times);
    }

    static AddEffFrontEx2(
        part: Part,
        type: EffectClass,
        name: string,
        action: string,
        posMode = EFFECT_POS.bottom,
        times = -1,
    ): IEffectBase | null {
        return play(part, name, posMode, times, type, it => it.SetAction(name, action), !!action);
    }

    static AddDBSkinEff(
        part: Part,
        name: string,
        action: string,
        skin: string,
        posMode = EFFECT_POS.bottom,
        times = -1,
    ): IEffectBase | null {
        return play(part, name, posMode, times, DBAnimation, it => it.SetAction(name, action, null, false, skin), !!action);
    }

    /** Takes one effect off a part, or all of them. */
    static DelSeqAni(part: Part, tag?: string | null): void {
        if (!(part instanceof DisplayObjectContainer)) return;
        if (tag) {
            const effect = UIEffect.GetEffect(part, tag);
            if (effect) free(part, effect);
        } else for (const c of part._children.slice().reverse()) if (UIEffect.IsEffect(c)) free(part, c);
    }

    /** A part with effects has left the stage. */
    static OnCtrlRemoved(e: Event): void {
        const part = e.currentTarget as DisplayObjectContainer;
        UIEffect.DelSeqAni(part);
        part.removeEventListener(Event.REMOVED_FROM_STAGE, UIEffect.OnCtrlRemoved, UIEffect);
    }
}

function hide(e: Event): void {
    (e.currentTarget as DisplayObject).visible = false;
}

function free(part: DisplayObjectContainer, effect: DisplayObject): void {
    part.removeChild(effect);
    ClearEvtLsn(effect);
    CacheDelete(effect);
}

function play<T extends IEffectBase>(
    part: Part,
    tag: string,
    posMode: EFFECT_POS,
    times: number,
    type: Maker<T>,
    setAction: (it: T) => boolean,
    again = false,
): T | null {
    if (!(part instanceof DisplayObjectContainer) || !part._parent) return null;
    const { x, y } = UIEffect.CalcEffPos(part, posMode),
        old = UIEffect.GetEffect(part, tag) as T | null;
    if (old) {
        if (again) setAction(old);
        old.visible = true;
        old.SetPos(x, y);
        old.gotoAndPlay(times === -1 ? old.currentFrame : 1, times);
        return old;
    }
    const effect = CacheNew(type);
    if (!(effect instanceof DBAnimation)) effect.Reset();
    Tween.removeAll(effect);
    effect.tag = tag;
    effect.visible = true;
    if (setAction(effect)) {
        effect.SetPos(x, y);
        effect.gotoAndPlay(1, times);
    }
    part.addChild(effect);
    part.addEventListener(Event.REMOVED_FROM_STAGE, UIEffect.OnCtrlRemoved, UIEffect);
    return effect;
}
