import { Tween, type DisplayObject, type DisplayObjectContainer } from '#engine';
import { UIEffect } from '#core';
import { ui, type MainCommon } from '#game';
import type { CardFlipSkin } from '#types';

type Card = MainCommon.Slot<CardFlipSkin>;

/** Both sides of a card that has all that a turn needs. */
function sidesOf(card: Card): { back: DisplayObject; face: DisplayObject[]; name: DisplayObject } | null {
    const { card_bg, item_pic, card_item, item_name } = card ?? {};
    return card_bg && item_pic && card_item && item_name ? { back: card_bg, face: [item_pic, card_item], name: item_name } : null;
}

/** Sides narrow towards their middle. */
function centre(part: DisplayObject): void {
    if (part.anchorOffsetX) return;
    part.anchorOffsetX = part.width / 2;
    part.x += part.width / 2;
}

/** Turns a card over: one side narrows, then the other widens. */
export class AnimateCardRevert {
    /** @param turns how often the back turns before the face comes @param ms time of half a turn */
    static CardReversalAnimate(card: Card, turns: number, ms: number, listener: { OnAnimateEnd(): void } | null = null): void {
        UIEffect.DelSeqAni(card?.flag as DisplayObjectContainer | undefined, 'kapai');
        const sides = sidesOf(card);
        if (!sides) return;
        const { back, face, name } = sides;
        for (const part of [back, ...face]) centre(part);
        ui.ShowCtrl(back, true);
        for (const part of [...face, name]) ui.ShowCtrl(part, false);
        Tween.get(back)
            .to({ scaleX: 0 }, ms)
            .call(() => {
                if (turns > 1) {
                    Tween.get(back)
                        .to({ scaleX: 1 }, ms)
                        .call(() => AnimateCardRevert.CardReversalAnimate(card, turns - 1, ms, listener));
                    return;
                }
                name.alpha = 0;
                for (const part of [...face, name]) ui.ShowCtrl(part, true);
                for (const part of face) {
                    part.scaleX = 0;
                    Tween.get(part).to({ scaleX: 1 }, ms);
                }
                Tween.get(name)
                    .wait(ms)
                    .call(() => {
                        ui.ShowCtrl(back, false);
                        back.scaleX = 1;
                        listener?.OnAnimateEnd();
                    })
                    .to({ alpha: 1 }, ms / 2);
            });
    }

    /** Shows the face at once. */
    static SpeedUp(card: Card): void {
        const sides = sidesOf(card);
        if (!sides) return;
        const { back, face, name } = sides;
        for (const part of [back, ...face, name]) {
            Tween.removeAll(part);
            part.scaleX = 1;
            ui.ShowCtrl(part, part !== back);
        }
        name.alpha = 1;
        ui.ShowCtrl(card?.sy_item, true);
    }
}
