import type { Image, Label } from '#engine';
import { ui, VQServerIpMgr, type s_serverIp } from '#game';

export interface ServerIconParts {
    state?: Image;
    bg1?: Image;
    state1?: Image;
    star_time?: Label;
}

const CLOSED = 3,
    RECOMMENDED = 4;
const BY_ICON: Record<number, number> = { 1: 2, 2: 1, 3: 5 };

/** Shows how a server is doing: new, busy, closed ... and when a coming one opens. */
export function SetSerIcon(server: s_serverIp, parts: ServerIconParts | null | undefined, small = false): void {
    if (!parts) return;
    const state = server.s === 1 ? CLOSED : server.new ? RECOMMENDED : (BY_ICON[server.showicon] ?? 0);
    ui.ShowCtrl(parts.state, !!state);
    if (state) ui.SetImg(parts.state, small ? `vxwd725_${state}_png` : `new051_${state}_png`);
    const lamp = `vxbg1367_${state || 1}_png`;
    ui.SetImg(parts.bg1, lamp);
    ui.SetImg(parts.state1, lamp);
    const opening = VQServerIpMgr.Ins.getGSTime(server.id);
    ui.showInLayout(parts.star_time, !!opening);
    if (opening) ui.SetText(parts.star_time, opening);
}
