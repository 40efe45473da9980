/*
 * Keeps which decorations are worn and which item instances are activated, and answers what the
 * player could activate or wear next. The parse methods take in server messages and tell listeners
 * through events; the req methods only send. Worn decorations are known by item type, activation
 * by the uid of a single instance, so questions about an item type go through the items in the
 * bag.
 */
import type { Image } from '#engine';
import { i64, Ins, MsgRecord, Observer, u8, type InBuffer } from '#core';
import {
    DATA_SET,
    DECORATION,
    DECORATION_CFG,
    EVT_DECORATION_ACTIVATED,
    EVT_DECORATION_WORN,
    EVT_DECORATIONS,
    EVT_RELOGIN,
    InfoParserList,
    MainCommon,
    MsgVX4,
    s_item_decorate,
    tipResult,
    ui,
    VQComAttrMgr,
    type s_item_decorate_item,
} from '#game';
import { TEXT } from '#texts';

/** One instance of a decoration item; `idDecorate` is its uid. */
export class DecorationInfo extends MsgRecord({ bActivation: u8, idDecorate: i64 }) {
    /**
     * Found through the item with this uid; 0 if there is no such item.
     */
    get itemType(): number {
        return VQComAttrMgr.Ins.QueryItem(this.idDecorate)?.TypeID ?? 0;
    }

    get decorationType(): number | undefined {
        return s_item_decorate.Ins.getDecorationType(this.itemType);
    }
}

/** The player's decorations: items that are activated once and stay in the bag. One of each type can be worn. */
export class DecorationMgr {
    static get Ins(): DecorationMgr {
        return Ins(DecorationMgr);
    }

    /** Item types by decoration type. */
    private worn: Record<number, number> = {};
    /**
     * Keyed by uid, so isItemIDActived can look up a single instance.
     */
    private readonly items = new InfoParserList('idDecorate', DecorationInfo, EVT_DECORATIONS);

    constructor() {
        // Both stores are emptied on a new login, so nothing from the session before is taken for
        // current.
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.worn = {};
            this.items.reset();
        });
    }

    /**
     * 0 means that nothing of this type is worn.
     */
    getEquipedItemType(type: number): number {
        return this.worn[type] ?? 0;
    }

    getEquipedItem(type: number): s_item_decorate_item | undefined {
        return s_item_decorate.Ins.Query(this.getEquipedItemType(type));
    }

    /**
     * An item that is no decoration has no type and is never worn.
     */
    isEquiped(itemType: number): boolean {
        const type = s_item_decorate.Ins.getDecorationType(itemType);
        return !!type && this.worn[type] === itemType;
    }

    isItemIDActived(uid: number): boolean {
        return !!this.items.get<DecorationInfo>(uid)?.bActivation;
    }

    /** Uid of the first activated instance of an item type; 0 without one. */
    getActivedItemID(itemType: number): number {
        return VQComAttrMgr.Ins.QueryTypeSet(DATA_SET.items, itemType).find(item => this.isItemIDActived(item.ID))?.ID ?? 0;
    }

    /**
     * Asks for at least one such item, activated or not; activation is a matter for
     * getActivedItemID.
     */
    hasActiveItem(itemType: number, tip = false): boolean {
        return MainCommon.CheckItemNumWithTip(itemType, 1, tip);
    }

    /**
     * True while the player holds the item and no instance of it is activated. A second copy of an
     * activated item therefore suggests nothing.
     */
    suggestActiveItemType(itemType: number): boolean {
        return this.hasActiveItem(itemType) && !this.getActivedItemID(itemType);
    }

    suggestActiveAny(type: number): boolean {
        return s_item_decorate.Ins.getItemTypes(type).some(itemType => this.suggestActiveItemType(itemType));
    }

    /**
     * Suggests wearing only where the place of that type is empty, not a change from one
     * decoration to another.
     */
    suggestEquipItemType(itemType: number): boolean {
        return !this.getEquipedItemType(s_item_decorate.Ins.getDecorationType(itemType) ?? 0) && !!this.getActivedItemID(itemType);
    }

    suggestEquipAny(type: number): boolean {
        return s_item_decorate.Ins.getItemTypes(type).some(itemType => this.suggestEquipItemType(itemType));
    }

    reqActive(uid: number): void {
        MsgVX4.AskSetActivaionDecorateReq(uid).send();
    }

    reqDecorate(type: number, itemType: number): void {
        MsgVX4.AskSetUserDecorateReq(type, itemType).send();
    }

    /**
     * Item type 0 in the request stands for wearing nothing.
     */
    reqTakeOffDecorate(type: number): void {
        this.reqDecorate(type, 0);
    }

    /**
     * An unknown item type, such as the 0 of an empty place, or a row without an image shows the
     * default picture of the decoration type.
     */
    setDecoration(image: Image | null | undefined, type: number, itemType: number): void {
        ui.SetImg(image, s_item_decorate.Ins.Query(itemType)?.image || DECORATION_CFG.default_img[type]);
    }

    setSelfDecoration(image: Image | null | undefined, type: number): void {
        this.setDecoration(image, type, this.getEquipedItemType(type));
    }

    /**
     * Reads one number for each decoration type, in the order of the values of DECORATION. That
     * order is the layout of the message: changing it would assign the numbers to the wrong types.
     */
    parseUserDecorateInfo(r: InBuffer): void {
        for (const type of Object.values(DECORATION)) this.worn[type] = r.popUint32();
        Observer.dispatchEvent(EVT_DECORATIONS);
    }

    /**
     * Only reports the result; the worn types are not touched here but in parseUserDecorateInfo.
     * The event passes the result on, and is sent after a failure too.
     */
    parseSetUserDecorateRet(r: InBuffer): void {
        const result = r.popUint8();
        tipResult(!!result, TEXT.decorationChanged, TEXT.decorationChangeFailed);
        Observer.dispatchEvent(EVT_DECORATION_WORN, result);
    }

    parseSendDecorateInfo(r: InBuffer): void {
        this.items.parse(r);
    }

    /**
     * The activation records are left as they are; they change through parseSendDecorateInfo.
     */
    parseSetActivaionDecorateRet(r: InBuffer): void {
        const result = r.popUint8();
        tipResult(!!result, TEXT.decorationActivated, TEXT.decorationActivationFailed);
        Observer.dispatchEvent(EVT_DECORATION_ACTIVATED, result);
    }
}
