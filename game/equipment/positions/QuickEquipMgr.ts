import { Ins, Observer } from '#core';
import {
    DynFlag,
    ENABLE_QUICK_EQUIP,
    EQUIP_POSITIONS,
    EVT_RELOGIN,
    FLAG,
    Flag,
    MainCommon,
    QUICK_EQUIP_OPEN_LEV,
    ui,
    VQComAttrMgr,
    WND,
    WndTurnMgr,
} from '#game';

/** Offers better equipment as it comes in, each piece once for each login. */
export class QuickEquipMgr {
    static get Ins(): QuickEquipMgr {
        return Ins(QuickEquipMgr);
    }

    private readonly showedEquip = new Set<number>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.showedEquip.clear());
    }

    init(): void {
        if (ENABLE_QUICK_EQUIP) Flag.RegToListnen(FLAG.equip, this.onEquipFlag, this);
    }

    /** The positions for which the bag holds something better. */
    private get flagged(): number[] {
        return EQUIP_POSITIONS.filter(position => Flag.Get(FLAG.equip, position));
    }

    onEquipFlag(): void {
        if (!DynFlag.IsLoginEnd || !MainCommon.CheckOpen(QUICK_EQUIP_OPEN_LEV)) return;
        const { flagged } = this,
            fresh = flagged
                .map(position => VQComAttrMgr.Ins.GetHighestPointEquipId(position))
                .filter(uid => uid && !this.showedEquip.has(uid));
        for (const uid of fresh) this.showedEquip.add(uid);
        if (fresh.length) WndTurnMgr.Ins.add(() => this.flagged.length && ui.openFor(WND.quickEquip));
        else if (!flagged.length) ui.callWndFn(WND.quickEquip, 'checkClose');
    }
}
