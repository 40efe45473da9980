import type { Event } from '#engine';
import { loader, UIMgr, WND_EVT } from '#core';
import { OnLoginEnd, USER_DATA, UserDataMgr, WND, WndLoading } from '#game';

/** What the first entry waits for. */
export enum FST_ENTER {
    role = 1,
    resources = 2,
}

const ALL = FST_ENTER.role | FST_ENTER.resources;

/** The role has never been in the game. */
export const isFirstEntry = (): boolean => !UserDataMgr.Ins.GetData(USER_DATA.hasEntered);
/** The server keeps this mark for the next login. */
export const noteFirstEntry = (): void => UserDataMgr.Ins.SetData(USER_DATA.hasEntered, 1);

/** The login ends once the player's role is known and the first resources are there, whichever comes last; once for each login. A first entry shows the intro before. */
export class DP_FstEnterGame {
    private static arrived = 0;

    static OnNotify(what: FST_ENTER): void {
        if (DP_FstEnterGame.arrived === ALL) return;
        DP_FstEnterGame.arrived |= what;
        if (DP_FstEnterGame.arrived !== ALL) return;
        if (isFirstEntry()) UIMgr.Ins.OpenWindow(WND.gameIntro);
        if (!UIMgr.Ins.IsWndOpn(WND.gameIntro)) return OnLoginEnd();
        UIMgr.Ins.AddListener(WND_EVT.closed, DP_FstEnterGame.onWindowClosed);
        WndLoading.Ins.CloseWnd();
        loader.Clear();
    }

    private static onWindowClosed({ data: id }: Event): void {
        if (id !== WND.gameIntro) return;
        UIMgr.Ins.RemoveListener(WND_EVT.closed, DP_FstEnterGame.onWindowClosed);
        if (DP_FstEnterGame.arrived === ALL) OnLoginEnd();
    }

    static get hasRole(): boolean {
        return !!(DP_FstEnterGame.arrived & FST_ENTER.role);
    }

    static Reset(): void {
        DP_FstEnterGame.arrived = 0;
    }
}
