import { GLORY_FORMATION_MAX_CARD_NUM, GodMerMgr, MainCommon, ui, type GMBuffObj } from '#game';
import { setGloryFormationBase, type ShownFormation } from '#late';
import type { TroopTeamSkin } from '#types';
import { TEXT } from '#texts';

const HIDDEN_POWER = '?';

/** The player whose team it is, for the hero's picture. */
export interface TeamOwner {
    jobQuality: number;
    lookFace: number;
    userId: number;
}

/** What the god mercenaries of a team give together. */
export function buffsOfTeam(team: ShownFormation | null | undefined): GMBuffObj {
    const positions = Array.from({ length: GLORY_FORMATION_MAX_CARD_NUM }, (_, i) => i + 1);
    return GodMerMgr.Ins.getBuffObjByTypeId(team ? positions.map(pos => team.GetCardByPos(pos)) : []);
}

/** One of three teams. @param place in the order of the fights, from 1 @param isCovered its cards aren't shown */
export function showTroopTeam(
    panel: TroopTeamSkin | null | undefined,
    place: number,
    team: ShownFormation | null | undefined,
    power: number,
    { jobQuality, lookFace, userId }: TeamOwner,
    isCovered = false,
    name = ui.text(TEXT.troopTeamNumber, place),
): void {
    if (!panel) return;
    ui.SetText(panel.team, name);
    ui.SetText(panel.pawer, isCovered ? HIDDEN_POWER : MainCommon.MoneyFormate(power));
    MainCommon.setGMPosBuffBtn(panel.bt_pos_skill, isCovered ? {} : buffsOfTeam(team));
    setGloryFormationBase(panel, team, jobQuality, lookFace, userId);
}
