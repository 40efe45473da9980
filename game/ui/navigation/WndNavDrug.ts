import { WND, WndNavMgr } from '#game';

/** The low frame for the drugs, under the same controller as the others. */
export class WndNavDrug {
    static get Ins(): WndNavMgr {
        return WndNavMgr.Ins;
    }
    static wnd = { ...WndNavMgr.wnd, id: WND.drugNavigation, skin: 'NavLowSkin' };
}
