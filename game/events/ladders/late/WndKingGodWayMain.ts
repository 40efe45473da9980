import { Ins, Observer, type WND_REG } from '#core';
import { DEPTH, EVT_MAP_ACTIVITY_PROGRESS, FLAG, WND } from '#game';
import { KING_WAY_TABS, KingGodWayMgr, WndPageHub, type HubPage } from '#late';
import { TEXT } from '#texts';

/** The king god's way, for those who have climbed the god trial far enough. */
export class WndKingGodWayMain extends WndPageHub {
    static get Ins(): WndKingGodWayMain {
        return Ins(WndKingGodWayMain);
    }
    static wnd: WND_REG = { id: WND.kingGodWayHub, skin: 'PageHubSkin', zVal: DEPTH.kingGodWay, need_black: true };

    protected readonly title = TEXT.kingGodWay;
    protected readonly pages: HubPage[] = KING_WAY_TABS.map(({ tab, label, icon, wnd }) => ({
        key: tab,
        label,
        icon,
        wnd,
        shows: () => KingGodWayMgr.Ins.isValid(tab),
        dots: [[FLAG.kingGodWay, tab]],
    }));

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_MAP_ACTIVITY_PROGRESS, this.OnUpdateUI);
    }
}
