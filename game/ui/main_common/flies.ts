import { Bitmap, Ease, resources, Texture, Tween, type DisplayObject } from '#engine';
import { getScreenHeight, getScreenWidth, RandGet, UIMgr } from '#core';
import {
    EXP_BALL_CFG,
    EXP_BALL_ITEM_FLY_CFG,
    IconInfoMgr,
    ITEM,
    ui,
    UIFlyWndMgr,
    WND,
    WndTopLayer1,
    type ItemFlyCfg,
    type XY,
} from '#game';

/** How far from their start the icons may begin, to the right and down. */
const SPREAD_X = 200,
    SPREAD_Y = 100;

/**
 * Icons fly from a point to where their items are counted; each is of an item drawn by lot.
 * @param targets where each of the item types flies to @param onDone called when the last one has landed
 */
export function playItemsFly(
    from: XY,
    targets: readonly XY[],
    count: number,
    itemTypes: readonly number[],
    cfg: ItemFlyCfg,
    onDone: (() => void) | null = null,
): void {
    let left = count;
    const landed = () => {
        if (!--left) onDone?.();
    };
    for (let n = 0; n < count; n++) {
        const k = RandGet(itemTypes.length),
            start = { x: from.x + 100 - RandGet(SPREAD_X), y: from.y + 50 - RandGet(SPREAD_Y) };
        void resources.load(IconInfoMgr.Ins.QueryItem(itemTypes[k])).then(icon => {
            // An item without a picture must not keep the others from ending.
            if (icon instanceof Texture) fly(icon, start, targets[k], n, cfg, landed);
            else landed();
        });
    }
}

function fly(icon: Texture, from: XY, to: XY, place: number, cfg: ItemFlyCfg, landed: () => void): void {
    const bitmap = new Bitmap(icon),
        fade = Ease.powIn(cfg.ease_fade);
    bitmap.anchorOffsetX = icon.width / 2;
    bitmap.anchorOffsetY = icon.height / 2;
    bitmap.x = from.x;
    bitmap.y = from.y;
    bitmap.scaleX = cfg.scale_fade_in_beg;
    bitmap.scaleY = cfg.scale_fade_in_beg;
    bitmap.alpha = cfg.alpha_fade_in_beg;
    WndTopLayer1.Ins.Layer.addChild(bitmap);
    Tween.get(bitmap, { onChange: () => (bitmap.visible = !UIFlyWndMgr.Ins.holdsGains) })
        .to({ scaleX: cfg.scale_fade_in_end, scaleY: cfg.scale_fade_in_end, alpha: cfg.alpha_fade_in_end }, cfg.time_fade_in, fade)
        .wait(cfg.time_wait + cfg.interval_item * place)
        .to({ x: to.x, y: to.y, scaleX: cfg.scale_fly_end, scaleY: cfg.scale_fly_end }, cfg.time_fly, Ease.powIn(cfg.ease_fly))
        .call(() => {
            bitmap.parent?.removeChild(bitmap);
            landed();
        });
}

/** Experience flies to its bar on the main screen, unless a window has darkened that. */
export function playExpFly(_gained: number): void {
    const bar = (UIMgr.Ins.QuerySkin(WND.bottomBar) as { pro?: DisplayObject } | undefined)?.pro,
        { item_fly_min, item_fly_max } = EXP_BALL_CFG;
    if (!bar || UIMgr.Ins.IsWndOpn(WND.blackMask)) return;
    playItemsFly(
        { x: getScreenWidth() / 2, y: getScreenHeight() / 2 },
        [ui.CalcStagePos(bar, undefined, true)],
        Math.max(item_fly_min, item_fly_max),
        [ITEM.exp],
        EXP_BALL_ITEM_FLY_CFG,
    );
}
