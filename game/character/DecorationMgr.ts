import { Ins, type InBuffer } from '#core';

/** The player's decorations. @stub character */
export class DecorationMgr {
    static get Ins(): DecorationMgr {
        return Ins(DecorationMgr);
    }

    suggestActiveItemType(_itemType: number): boolean {
        return false;
    }
    isEquiped(_itemType: number): boolean {
        return false;
    }
    getActivedItemID(_itemType: number): number {
        return 0;
    }
    parseUserDecorateInfo(_r: InBuffer): void {}
    parseSetUserDecorateRet(_r: InBuffer): void {}
    parseSendDecorateInfo(_r: InBuffer): void {}
    parseSetActivaionDecorateRet(_r: InBuffer): void {}

    /** @stub character */
    setSelfDecoration(_image: object, _type: number): void {}
}
