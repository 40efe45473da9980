import { Ins, UIMgr, UISkinBase } from '#core';
import { WND } from '#game';

/** The tabs of the main screen's bar, by the window that each opens; the first tab shows the map. */
const TABS: Record<number, number> = {
    [WND.role]: 2,
    [WND.petHub]: 3,
    [WND.godMercenaryHub]: 4,
    [WND.equipmentWorkshop]: 5,
    [WND.jobHub]: 6,
    [WND.mainCity]: 7,
};

/** The main screen's navigation. */
export class TopComLogic {
    static get Ins(): TopComLogic {
        return Ins(TopComLogic);
    }

    Init(): void {}

    /** Number of the tab whose window is in front of those of the others; 0 when none is open. */
    GetOpnLogTop(): number {
        const mgr = UIMgr.Ins,
            open = mgr.children.filter((it): it is UISkinBase => it instanceof UISkinBase && it.ID in TABS && mgr.IsWndVisible(it.ID));
        // A window that has just opened again isn't in its place yet.
        const front = Math.min(...open.map(it => it.zID));
        return TABS[open.findLast(it => it.zID === front)?.ID ?? 0] ?? 0;
    }
}
