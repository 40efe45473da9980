import { Ins, MsgRecord, Observer, u8 } from '#core';
import {
    DATA_SET,
    EVT_PET_CALL,
    EVT_RELOGIN,
    s_pet_call,
    s_sys_open_limit,
    SYSTEM,
    VQCardInfoMgr,
    VQComAttrMgr,
    ATTR,
    BitTest,
    LIGHT_PETS_BIT,
    ownAttr,
} from '#game';

/** How far the player has come on one page. */
export class PetCallOrder extends MsgRecord({ type: u8, sub: u8, order: u8 }) {}

/** These pages are open from the start; each later one needs all before it. */
export const PET_CALL_OPEN_PAGES = 3;

/** The pet call: page by page, the pets are awakened in a fixed order. */
export class PetCallMgr {
    static get Ins(): PetCallMgr {
        return Ins(PetCallMgr);
    }

    /** By page, the place of the pet that comes next, or of the last one. 0 while the page is closed. */
    private prgList = new Map<number, number>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.prgList.clear());
    }

    typeToPage(type: number, sub: number): number {
        return type === 1 ? sub : type + PET_CALL_OPEN_PAGES - 1;
    }

    setOrder(orders: PetCallOrder[]): void {
        this.prgList = new Map(orders.map(({ type, sub, order }) => [this.typeToPage(type, sub), order]));
        Observer.dispatchEvent(EVT_PET_CALL);
    }

    getOrder(page: number): number {
        if (!this.prgList.has(page)) this.prgList.set(page, this.workOutOrder(page));
        return this.prgList.get(page)!;
    }

    isFinished(page: number): boolean {
        const order = this.getOrder(page);
        return order === s_pet_call.Ins.pageLength(page) && this.isGot(page, order);
    }

    /** Pets still to be awakened on the pages before this one. */
    getLeftNum(page: number): number {
        let left = 0;
        for (let earlier = 1; earlier < page; earlier++)
            if (!this.isFinished(earlier)) left += s_pet_call.Ins.pageLength(earlier) - Math.max(0, this.getOrder(earlier) - 1);
        return left;
    }

    /** The hall of the light pets is open to the player. */
    hasLightPets(): boolean {
        return BitTest(ownAttr(ATTR.flags), LIGHT_PETS_BIT);
    }

    checkOpen(showTip = false): boolean {
        return s_sys_open_limit.Ins.checkOpen(SYSTEM.petAwakening, showTip);
    }

    /** Whether the pet is activated, or the bag holds what activates it. */
    isGot(page: number, order: number): boolean {
        const row = s_pet_call.Ins.getOrderItem(page, order);
        return (
            !!row &&
            (VQCardInfoMgr.Ins.isActivated(row.typeId) || VQComAttrMgr.Ins.QueryAmount(row.itemId, 0, DATA_SET.items) >= row.itemCount)
        );
    }

    private workOutOrder(page: number): number {
        const length = s_pet_call.Ins.pageLength(page);
        if (page > PET_CALL_OPEN_PAGES && this.getLeftNum(page)) return 0;
        for (let order = 1; order <= length; order++) if (!this.isGot(page, order)) return 0;
        return length;
    }
}
