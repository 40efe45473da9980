import { capabilities, RenderTexture } from '#engine';
import { MapMgr } from '#core';

/** Saves a picture of the map. */
export function ShotScreen(fileName: string): void {
    const picture = new RenderTexture();
    if (picture.drawToTexture(MapMgr.Ins)) void picture.saveToFile(fileName).finally(() => picture.dispose());
}

/** Inside one of the messaging apps' browsers. */
export function isWeiXinOrQQ(): boolean {
    return /micromessenger|qq/i.test(globalThis.navigator?.userAgent ?? '');
}

/** Name of the operating system, as the engine reports it. */
export function getPlatform(): string {
    return capabilities.os;
}

export function isAndroid(): boolean {
    return getPlatform().toLowerCase() === 'android';
}
