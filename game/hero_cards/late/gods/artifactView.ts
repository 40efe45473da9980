import { coloured, type Label } from '#engine';
import { MainCommon, PAPER_COLOR, s_sj_artifact_amend, s_skill, ui } from '#game';
import type { GMEquipSkin } from '#types';
import { TEXT } from '#texts';

/** The colour of an effect that isn't in force. */
export const FATE_LOCKED = 0x828982;

export function showArtifact(cell: GMEquipSkin, type: number, level: number): void {
    MainCommon.SetGMSoulItem(cell, type, level ? ui.text(TEXT.artifactLevel, level) : '');
}

/**
 * The effects that an artifact gives to its fate card, one to a line. Returns that card's type, or 0.
 * @param level up to which they are in force; -1 for none
 * @param withLevels also those in force tell the level that they took
 */
export function showFateEffects(label: Label, type: number, level: number, withLevels = false): number {
    const table = s_sj_artifact_amend.Ins,
        effects = table.GetArr(type).flatMap(([id]) => table.Query(id) ?? []);
    const lines = effects.map(({ desc, rank_lev, amend_skill_id }) => {
        const skill = amend_skill_id ? s_skill.Ins.Query(amend_skill_id * 1000 + 1)?.name : '',
            text = skill ? `【${skill}】${desc}` : desc;
        const isInForce = level >= rank_lev,
            need = isInForce && !withLevels ? '' : ui.text(TEXT.effectActiveAtLevel, rank_lev);
        return coloured(isInForce ? PAPER_COLOR.green : FATE_LOCKED, `${text}${need}`);
    });
    ui.SetTextFlow(label, lines.join('\n'));
    return effects[0]?.card_id ?? 0;
}
