import { ATTR, MainCommon, ownAttr, VQComAttrMgr } from '#game';

/** More cells than that must be free before items are claimed or bought. */
const ROOM_FOR_AWARDS = 20;

/** Free equipment cells; less than none when awards have filled the bag beyond its capacity. */
export const freeBagCells = () => ownAttr(ATTR.bagCapacity) - VQComAttrMgr.Ins.TotalOCBagNum;

export const hasBagRoom = (need = ROOM_FOR_AWARDS) => freeBagCells() > need;

/** Whether the bag has room for an award; if not, the player is asked to make some. */
export function checkBagRoom(showTip = true): boolean {
    const hasRoom = hasBagRoom();
    if (!hasRoom && showTip) MainCommon.BagUnenoughTips();
    return hasRoom;
}
