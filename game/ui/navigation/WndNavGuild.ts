import { DEPTH, WND, WndNavMgr } from '#game';

/** The frame for the pages of the guild, under the same controller as the others. */
export class WndNavGuild {
    static get Ins(): WndNavMgr {
        return WndNavMgr.Ins;
    }
    static wnd = { ...WndNavMgr.wnd, id: WND.guildNavigation, zVal: DEPTH.guildNavigation };
}
