import { Event, Image } from '#engine';
import { gLoaderCfg, SceneMgr, VQScrObserver } from '#core';

const keys = { top: '', bottom: '' };
let topBanner: Image | null = null,
    bottomBanner: Image | null = null;

/** Puts pictures above and below the game, in mini-game hosts, whose screens are taller than it. */
export function InitBanner(top: string, bottom: string): void {
    if (!gLoaderCfg.isminigame) return;
    keys.top = top || 'jpg018_jpg';
    keys.bottom = bottom || 'jpg019_jpg';
    place();
    VQScrObserver.addEventListener(VQScrObserver.SIZE_CHG, place, null);
}

export function showBanner(visible: boolean): void {
    if (topBanner) topBanner.visible = visible;
    if (bottomBanner) bottomBanner.visible = visible;
    SceneMgr.Ins.showBanner(visible);
}

function place(): void {
    const stage = SceneMgr.Ins.Stage;
    if (!stage) return;
    topBanner ??= make(keys.top, true);
    bottomBanner ??= make(keys.bottom, false);
    const edge = SceneMgr.Ins.GameLayer.y;
    topBanner.y = edge;
    bottomBanner.y = stage.stageHeight - edge;
    stage.addChild(topBanner);
    stage.addChild(bottomBanner);
}

/** As wide as the stage; the one above hangs up from its place. */
function make(key: string, above: boolean): Image {
    const image = new Image();
    image.touchEnabled = false;
    image.visible = !!gLoaderCfg.bannerShow;
    image.addEventListener(Event.COMPLETE, () => {
        const { width, height } = image.texture!;
        if (above) image.anchorOffsetY = height;
        image.scaleX = image.scaleY = SceneMgr.Ins.Stage!.stageWidth / width;
    });
    image.source = key;
    return image;
}
