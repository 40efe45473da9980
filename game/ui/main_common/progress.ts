import { Event, Tween, type DisplayObject, type DisplayObjectContainer, type ProgressBar } from '#engine';
import { EFFECT_POS, UIEffect, type IEffectBase, type IVQAnimation } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    CardRankMgr,
    DigitalShowManager,
    PER_VARIATE_VAL,
    s_card_variance,
    s_rank_cost,
    ui,
    VQCardInfoMgr,
    type CardInfo,
    type s_rank_cost_item,
} from '#game';

const FILL_MS = 430,
    FADE_MS = 500;
const FAST_MARKS_BELOW_RANK = 3;
const FLOAT_STYLE = 3;
const GLOW = 'sj_ing';

type Bar = ProgressBar | null | undefined;
type Blink = DisplayObjectContainer | null | undefined;

/** Listener of parts that leave the stage: their movements end. */
export function TweenRemoved(e: Event): void {
    const part = e.currentTarget as DisplayObject;
    Tween.removeAll(part);
    part.removeEventListener(Event.REMOVED_FROM_STAGE, TweenRemoved, null);
}

function endWithStage(...parts: DisplayObject[]): void {
    for (const part of parts) part.addEventListener(Event.REMOVED_FROM_STAGE, TweenRemoved, null);
}

/** The glow that runs along a bar, at its start. */
function startGlow(bar: ProgressBar, blink: DisplayObjectContainer, x: number): IEffectBase | null {
    blink.x = bar.x;
    const glow = UIEffect.AddEffectFront(blink, GLOW);
    if (!glow) return null;
    Tween.removeAll(glow);
    glow.alpha = 1;
    glow.x = x;
    return glow;
}

/** How far a card's rank has come. Most kinds count experience, god mercenaries count steps. */
function rankProgress(card: CardInfo, row: s_rank_cost_item) {
    const { mainType, rank } = card,
        steps = card.GetAttr(CARD_ATTR.rankSteps, 0),
        countsSteps = mainType === CARD_KIND.godMercenary,
        isPet = countsSteps || mainType === CARD_KIND.mercenary;
    const total = countsSteps ? steps : steps * row.exp,
        markExp = Math.floor(row.rank_exp / CardRankMgr.Ins.getHighRankCount(mainType)),
        lastRank = isPet ? s_rank_cost.Ins.getMaxRankBySoul(mainType, card.GetAttr(CARD_ATTR.soulLevel, 0)) : Infinity;
    return {
        total,
        /** The bar begins anew at each mark. */
        shown: countsSteps ? steps : total % markExp,
        markExp,
        stepExp: countsSteps ? row.exp : row.exp * VQCardInfoMgr.Ins.getRankTimesChgVal(),
        isFull: total >= row.rank_exp || rank >= lastRank,
    };
}

/** Marks that the last step has passed light up. */
function lightMarks(skin: object, card: CardInfo, before: number, now: number): void {
    for (let n = before + 1; n <= now; n++) {
        const mark = UIEffect.AddEffectFront(
            ui.getCtrl(skin, `high_rank_ani${n}`),
            card.mainType === CARD_KIND.ring ? 'jiaxing_jh2' : 'wupin_jx',
            EFFECT_POS.center,
            1,
        ) as IVQAnimation | null;
        mark?.SetFrameRateSTD(card.rank < FAST_MARKS_BELOW_RANK ? 2 : 1);
    }
}

/**
 * A card's rank gains experience: the bar fills, a glow runs ahead, the gain floats up, and marks that are passed light up.
 * @param skin holds the marks `high_rank_ani1` ... @param addExp the gain to show, 0 for that of one step @param wrap the bar begins anew
 */
export function OnRankingPrgEffect(
    bar: Bar,
    blink: Blink,
    card: CardInfo | null | undefined,
    skin: object | null | undefined,
    addExp = 0,
    wrap = false,
): void {
    if (!bar || !blink || !card || !skin) return;
    const { mainType, rank } = card,
        isPet = mainType === CARD_KIND.mercenary || mainType === CARD_KIND.godMercenary;
    Tween.removeAll(bar);
    if (card.GetAttr(CARD_ATTR.rankSteps, 0) <= 0) UIEffect.AddEffectFront(bar, isPet ? 'sj_end' : 'jindutiao', EFFECT_POS.center, 1);
    const row = s_rank_cost.Ins.Query(mainType, rank);
    if (!row) return;
    const { total, shown, markExp, stepExp, isFull } = rankProgress(card, row),
        gain = addExp || (stepExp > 0 ? stepExp : row.rank_exp - total);
    if (gain > 0) DigitalShowManager.Ins.AddUIDgShow(bar, `+${gain}`, bar.width / 2, 0, FLOAT_STYLE);

    const { minimum: min, maximum: max, width } = bar,
        now = Math.floor(bar.value),
        unit = width / (max - min),
        glow = startGlow(bar, blink, unit * now);
    if (!glow) return;
    const third = FILL_MS / 3,
        glowing = Tween.get<DisplayObject>(glow),
        filling = Tween.get(bar);
    ui.SetPrgSlideDuration(bar, 0);
    if (wrap || shown >= max || shown <= now) {
        glowing.to({ x: width }, third);
        if (shown > 0) glowing.set({ x: 0 }).to({ x: (shown / (row.rank_exp - min)) * width }, third);
        filling.to({ value: max }, third);
        if (!isFull) filling.set({ value: min }).to({ value: shown }, third);
    } else {
        glowing.to({ x: unit * shown }, FILL_MS);
        filling.to({ value: shown }, FILL_MS);
    }
    glowing
        .wait(FADE_MS)
        .to({ alpha: 0 }, FADE_MS)
        .call(() => UIEffect.DelSeqAni(blink));
    // A filled rank keeps its bar until the step to the next one.
    if (isFull) filling.to({ value: max }, third);
    endWithStage(glow, bar);
    lightMarks(skin, card, Math.floor((total - stepExp) / markExp), Math.floor(total / markExp));
}

function endStep(bar: ProgressBar, blink: DisplayObjectContainer): void {
    UIEffect.DelSeqAni(blink);
    Tween.removeAll(bar);
}

/** A step of a bar that has equal ones: from a value on, by so much. */
function stepEffect(bar: ProgressBar, blink: DisplayObjectContainer, start: number, step: number): void {
    const { minimum: min, maximum: max, width } = bar,
        unit = width / (max - min);
    endStep(bar, blink);
    DigitalShowManager.Ins.AddUIDgShow(bar, `+${step}`, width + 30, 0, FLOAT_STYLE);
    const glow = startGlow(bar, blink, 0);
    blink.x = bar.x + unit * (start - min);
    if (glow) {
        Tween.get<DisplayObject>(glow)
            .to({ x: unit * step }, 200)
            .wait(1000)
            .to({ alpha: 0 }, FADE_MS);
        endWithStage(glow);
    }
    ui.SetPrgSlideDuration(bar, 0);
    Tween.get(bar).to({ value: start + step }, 200);
    endWithStage(bar);
}

/** A card has been changed once more. @param times how often at once */
export function OnVariancePrgEffect(bar: Bar, blink: Blink, card: CardInfo | null | undefined, times: number): void {
    if (!bar || !blink || !card) return;
    const count = card.GetAttr(CARD_ATTR.variations, 0);
    if (count > s_card_variance.Ins.GetMaxNum(card.TypeID)) return endStep(bar, blink);
    stepEffect(bar, blink, (count - times) * PER_VARIATE_VAL, times * PER_VARIATE_VAL);
}

/** A talent rises. @param toLevel 0 when it has become full */
export function OnTalentLevUpEffect(bar: Bar, blink: Blink, fromLevel: number, toLevel: number): void {
    if (!bar || !blink) return;
    if (toLevel <= 0) UIEffect.AddEffectFront(bar, 'jindutiao', EFFECT_POS.center, 1);
    else stepEffect(bar, blink, fromLevel, toLevel - fromLevel);
}
