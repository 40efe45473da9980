import { OnLoginEnd } from '#game';

/** What the first entry waits for. */
export enum FST_ENTER {
    role = 1,
    resources = 2,
}

const ALL = FST_ENTER.role | FST_ENTER.resources;

/** The login ends once the player's role is known and the first resources are there, whichever comes last; once for each login. */
export class DP_FstEnterGame {
    private static arrived = 0;

    static OnNotify(what: FST_ENTER): void {
        if (DP_FstEnterGame.arrived === ALL) return;
        DP_FstEnterGame.arrived |= what;
        if (DP_FstEnterGame.arrived === ALL) OnLoginEnd();
    }

    static get hasRole(): boolean {
        return !!(DP_FstEnterGame.arrived & FST_ENTER.role);
    }

    static Reset(): void {
        DP_FstEnterGame.arrived = 0;
    }
}
