import { MainCommon, ui, WND } from '#game';

/** Free cells that the bag must exceed before items are claimed. */
const BAG_ROOM = 20;

/** Whether the bag has room for an award; if not, the player is asked to make some. */
export function checkBagRoom(showTip = true): boolean {
    const isFull = ui.callWndFn(WND.bag, 'IsBagEnough', BAG_ROOM) === false;
    if (isFull && showTip) MainCommon.BagUnenoughTips();
    return !isFull;
}
