import { Ins } from '#core';
import {
    ATTR,
    BOAT_OPEN_LEV,
    ENABLE_YAOSAI,
    EVT_DOCK_CHANGED,
    EVT_DOCK_SAILS_LEFT,
    EVT_DOCK_SITE_LOCK,
    EVT_DOCK_VOYAGE,
    FLAG,
    FlagBase,
    MainCommon,
    VESSELS_NAVIGATION_ATTR,
    type FlagTriggers,
} from '#game';
import { DockMgr } from '#late';

const KEY = { award: 0, voyage: 1, position: 2, crew: 3 };

/** An award waits in the dock, or a voyage, a position or a place for a card is left. */
export class DockFlag extends FlagBase {
    static get Ins(): DockFlag {
        return Ins(DockFlag);
    }

    override flagID = FLAG.dock;
    private hasClickBuy = false;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_DOCK_SAILS_LEFT, EVT_DOCK_SITE_LOCK, EVT_DOCK_VOYAGE, EVT_DOCK_CHANGED] };
    }

    protected override forgetRole(): void {
        this.hasClickBuy = false;
    }

    setBuyClick(hasClicked: boolean): void {
        this.hasClickBuy = hasClicked;
        this.OnNotifyToUpdate();
    }

    override UpdateOp(): void {
        this.Reset();
        if (!ENABLE_YAOSAI || !MainCommon.CheckTeamLev(BOAT_OPEN_LEV)) return;
        const dock = DockMgr.Ins,
            positions = Array.from({ length: VESSELS_NAVIGATION_ATTR }, (_, position) => position);
        const hasFreePlace = [...dock.dockSiteInfoObj.values()].some(site =>
            positions.some(position => site.IsOpen(position) && !site.GetCardByPos(position)),
        );
        this.Set(dock.CanGetAward, KEY.award);
        this.Set(dock.CanSail && dock.SailNum > 0, KEY.voyage);
        this.Set(!this.hasClickBuy && dock.canBuyNewPos(), KEY.position);
        this.Set(dock.CanSail && hasFreePlace && dock.GetBoatCardArr(0, 0).length > 0, KEY.crew);
    }
}
