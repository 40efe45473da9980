import { Ins, MsgRecord, Observer, u32, u8 } from '#core';
import { EquipMgr, EVT_EQUIP_MASTER, EVT_EQUIP_SUITS, EVT_RELOGIN, MsgVX2, tipResult, type s_equip_suit_item } from '#game';
import { TEXT } from '#texts';

/** The master of a type that was activated last. */
export class d_equip_enhance_suit_info extends MsgRecord({ type: u32, lev: u32, quality: u8 }) {}

/** The enhancement masters that the player has activated. */
export class EquipEnhanceSuitMgr {
    static get Ins(): EquipEnhanceSuitMgr {
        return Ins(EquipEnhanceSuitMgr);
    }

    private readonly infoMap = new Map<number, d_equip_enhance_suit_info>();
    private askedForUpgrade = false;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.infoMap.clear());
    }

    getInfo(type: number): d_equip_enhance_suit_info | undefined {
        return this.infoMap.get(type);
    }

    setSuitList(suits: readonly d_equip_enhance_suit_info[]): void {
        for (const suit of suits) this.infoMap.set(suit.type, suit);
        Observer.dispatchEvent(EVT_EQUIP_SUITS);
        Observer.dispatchEvent(EVT_EQUIP_MASTER);
    }

    updateSuit(suit: d_equip_enhance_suit_info): void {
        this.setSuitList([suit]);
    }

    reqUpgrade(master: s_equip_suit_item | undefined): void {
        if (!master) return;
        this.askedForUpgrade = !!EquipMgr.Ins.CurMaster(master.mType);
        MsgVX2.AskEquipEnhanceSuitUpgrade(master.mType, master.mLev, master.mQua).send();
    }

    setUpgradeRet(done: boolean): void {
        if (this.askedForUpgrade) tipResult(done, TEXT.masterLevelled, TEXT.masterLevelFailed);
        else tipResult(done, TEXT.masterActivationDone, TEXT.masterActivationFailed);
    }
}
