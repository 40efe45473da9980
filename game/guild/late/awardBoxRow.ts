import { TileLayout, TouchEvent } from '#engine';
import { MainCommon, ui } from '#game';
import type { AwardBoxRowSkin } from '#types';

export const awardBoxLayout = (): TileLayout =>
    Object.assign(new TileLayout(), { requestedColumnCount: 4, horizontalGap: 8, verticalGap: 10 });

/** Draws a box that members take after a contest of guilds: closed, or with what was in it and who took it. */
export function showAwardBox(
    { item1: opened, item2: closed }: AwardBoxRowSkin,
    isOpen: boolean,
    hasWon: boolean,
    { player, item, count }: { player: string; item: number; count: number },
): void {
    ui.ShowCtrl(opened, isOpen);
    ui.ShowCtrl(closed, !isOpen);
    ui.SetImg(closed.bx, hasWon ? 'vxbg1719_2_png' : 'vxbg1719_1_png');
    if (!isOpen) return;
    ui.SetText(opened.username, player);
    MainCommon.SetItemById(opened.item, item, count);
    ui.AddEvt(opened.item, TouchEvent.END, MainCommon.ShowItemTip, opened);
}
