import { clearTimeout, setTimeout } from '#engine';
import { Ins, Observer } from '#core';
import {
    ATTR,
    clockText,
    CONSUMPTION_PER_MINUTE_NUM,
    EVT_FREE_VIP,
    EVT_PET_BOX_FINISHED,
    EVT_PET_BOXES,
    EVT_RELOGIN,
    MsgVX4,
    PET_EQUIP_POS_OPEN_CONDITION,
    PET_LIST,
    PetEquipBoxInfo,
    PKG,
    s_item_type,
    SerTimeMgr,
    VQAttrObserver,
    VQComAttrMgr,
    type s_item_type_item,
    ui,
} from '#game';
import { TEXT } from '#texts';

export const SpiritRoomMaxPos = 6;
const CHECK_MS = 5000;

/** The premium money that finishes a box at once. */
export const petBoxSpeedUpPrice = (secondsLeft: number): number => Math.ceil(secondsLeft / 60) * CONSUMPTION_PER_MINUTE_NUM;

/** The slots in which boxes of pet equipment count down. */
export class PetEquipBoxMgr {
    static get Ins(): PetEquipBoxMgr {
        return Ins(PetEquipBoxMgr);
    }

    private nOpenNum = 0;
    /** The server has told the slots. */
    private isKnown = false;
    private readonly FrenchBallInfo = new Map<number, PetEquipBoxInfo>();
    private timer = 0;

    constructor() {
        const forget = () => {
            this.parseFrenchBallList(this.nOpenNum, PET_LIST.first, []);
            this.isKnown = false;
        };
        Observer.addEventListener(EVT_RELOGIN, forget, this);
        // Both VIP levels open slots, which only the list tells.
        const askAgain = () => this.isKnown && MsgVX4.AskPetEquipBoxReq().send();
        Observer.addEventListener(EVT_FREE_VIP, askAgain, this);
        VQAttrObserver.addEventListener(ATTR.vipLevel, askAgain, this);
    }

    /** The red dots need the slots. */
    static atLogin(): void {
        MsgVX4.AskPetEquipBoxReq().send();
    }

    parseFrenchBallList(openSlots: number, mode: number, slots: PetEquipBoxInfo[]): void {
        this.nOpenNum = openSlots;
        this.isKnown = true;
        if (mode === PET_LIST.first) this.FrenchBallInfo.clear();
        for (const slot of slots) this.FrenchBallInfo.set(slot.nPos, slot);
        this.checkTimer();
        if (mode === PET_LIST.change || mode === PET_LIST.last) Observer.dispatchEvent(EVT_PET_BOXES);
    }

    /** Whether the slots have yet to be asked for. */
    checkToAsk(): boolean {
        return !this.FrenchBallInfo.size;
    }

    getPosNum(): number {
        return this.nOpenNum;
    }

    getItemByPos(slot: number): s_item_type_item | undefined {
        const box = this.FrenchBallInfo.get(slot)?.idBall;
        return box ? s_item_type.Ins.Query(box) : undefined;
    }

    /** Seconds left. */
    getTimeByPos(slot: number): number {
        return Math.max(0, (this.FrenchBallInfo.get(slot)?.nEndTime ?? 0) - SerTimeMgr.Ins.NowRelSec);
    }

    getCanGetPos(): number[] {
        return this.openSlots.filter(slot => this.getItemByPos(slot) && !this.getTimeByPos(slot));
    }

    getCanSetPos(): number[] {
        return this.openSlots.filter(slot => !this.getItemByPos(slot));
    }

    /** Only the next slot to open names its level. */
    getUnlockCondition(slot: number): string {
        return slot === this.nOpenNum
            ? ui.text(TEXT.petBoxSlotNeedsFreeVip, PET_EQUIP_POS_OPEN_CONDITION[slot].freeVip)
            : ui.text(TEXT.petBoxSlotLocked);
    }

    getHHMMSS(seconds: number): string {
        return clockText(seconds);
    }

    /** The kinds of boxes that the player holds, the highest type first. */
    getPetEquipBoxArr(): s_item_type_item[] {
        return s_item_type.Ins.GetItemByPkgType(PKG.petEquipmentBoxes)
            .filter(box => VQComAttrMgr.Ins.HasItem(box.id))
            .sort((a, b) => b.id - a.id);
    }

    private get openSlots(): number[] {
        return Array.from({ length: this.nOpenNum }, (_, slot) => slot);
    }

    private get counting(): PetEquipBoxInfo[] {
        return [...this.FrenchBallInfo.values()].filter(slot => slot.idBall && !slot.isOpen);
    }

    private onTimer(): void {
        for (const slot of this.counting) {
            slot.isOpen = !this.getTimeByPos(slot.nPos);
            if (slot.isOpen) Observer.dispatchEvent(EVT_PET_BOX_FINISHED);
        }
        this.checkTimer();
    }

    private checkTimer(): void {
        clearTimeout(this.timer);
        if (this.counting.length) this.timer = setTimeout(this.onTimer, this, CHECK_MS);
    }
}
