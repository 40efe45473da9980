import { findSkin, player } from '#engine';
import { Config, gLoaderCfg, VQScreenAdapter } from '#core';

/** Tells the stage how high the phone's status bar is. */
export function SetStatusBarH(pixels: number): boolean {
    VQScreenAdapter.Ins.setStatusBarH(pixels);
    player.updateScreen();
    return true;
}

/** The fit of the stage follows the screen alone; hosts still call this. */
export function ResetMinWHRate(_rate: number): boolean {
    return true;
}

/** How skins are found: by their path, or by plain names when a theme knows them. */
export const skinPath = { plainNames: false };

/** What a component takes as its skin: the class of that name, or the path of its file. */
export function FrmPlixPath(name: string): any {
    if (skinPath.plainNames) return name;
    return findSkin(name) ?? `${Config.ZUK_RES_PATH ?? gLoaderCfg.ZUK_RES_PATH ?? 'resource/zuk_skins/'}${name}.skml`;
}

export const FrmPlixPathOld = FrmPlixPath;
export const FrmVizPath = FrmPlixPath;
