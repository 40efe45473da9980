import { ATTR, MainCommon, ownAttr, ROOM_FOR_AWARDS, VQComAttrMgr } from '#game';

/** Free equipment cells; less than none when awards have filled the bag beyond its capacity. */
export const freeBagCells = () => ownAttr(ATTR.bagCapacity) - VQComAttrMgr.Ins.TotalOCBagNum;

export const hasBagRoom = (need = ROOM_FOR_AWARDS) => freeBagCells() > need;

/** Whether the bag has room for an award; if not, the player is asked to make some. */
export function checkBagRoom(showTip = true): boolean {
    const hasRoom = hasBagRoom();
    if (!hasRoom && showTip) MainCommon.BagUnenoughTips();
    return hasRoom;
}
