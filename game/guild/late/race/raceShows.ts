import { BATTLE_RESULT, FAMILY_RACE_CFG, GetEffectVal, MainCommon, NumToChNum, PAPER_COLOR, partN, s_effect, ui } from '#game';
import { FamilyRaceMgr, setGloryFormation, type SingleTrupGloryFormation } from '#late';
import type { RaceSkillSkin, SeriesTeamSkin } from '#types';
import { TEXT } from '#texts';

/** So many of so many, such as the attacks that are left. */
export const countOf = (count: number, most: number): string => ui.text(TEXT.raceStarsOfMost, count, most);

export function showLeftFights(label: Parameters<typeof ui.SetTextByFlag>[0]): void {
    const left = FamilyRaceMgr.Ins.leftFightTimes;
    ui.SetTextByFlag(label, countOf(left, FAMILY_RACE_CFG.player_max_times), left > 0);
}

/** The stars of a fort: gold ones were taken. */
export function setFortStar<S extends object>(skin: S | null | undefined, stars: number, prefix: string, first = 1): void {
    for (let i = 0; i < FAMILY_RACE_CFG.max_fort_star; i++)
        ui.SetImg(ui.getCtrl(skin, prefix + (i + first)), i < stars ? 'vxbg1697_png' : 'vxbg1697_1_png');
}

/** Both sides in one round of an attack, from 0. */
export function setGloryFormationRound(
    panel: SeriesTeamSkin | undefined,
    attacker: SingleTrupGloryFormation | undefined,
    defender: SingleTrupGloryFormation | undefined,
    round: number,
    result: number,
): void {
    const isWon = result === BATTLE_RESULT.WIN;
    if (!panel) return;
    setGloryFormation(panel, attacker, 'Mercenary', 1);
    setGloryFormation(panel, defender, 'Mercenary', 11);
    ui.SetStr(panel.num, TEXT.raceRoundNumber, NumToChNum(round + 1));
    ui.SetAllTextAttr(panel.result1, ui.text(isWon ? TEXT.raceFightWon : TEXT.raceFightLost), isWon ? PAPER_COLOR.green : PAPER_COLOR.red);
    ui.SetImg(panel.bg1, isWon ? 'row_on_png' : 'row_png');
}

/** The race's skill: its level, and what it gives now and with the next one. */
export function showRaceSkill(skin: RaceSkillSkin | null | undefined): void {
    const race = FamilyRaceMgr.Ins,
        level = race.getCurrentSkillLev(),
        top = race.getMaxSkillLev();
    ui.SetPrgMaxVal(skin?.get_award1, top);
    ui.SetPrgVal(skin?.get_award1, level);
    ui.SetText(skin?.activity_num1, countOf(level, top));
    FAMILY_RACE_CFG.skill_buff.forEach(({ type, values }, i) => {
        ui.SetText(partN(skin, 'k_', 2 * i + 1), GetEffectVal(type, values[level]));
        ui.SetText(partN(skin, 'k_', 2 * i + 2), GetEffectVal(type, values[Math.min(top, level + 1)]));
        ui.SetText(partN(skin, 'effect_type', i + 1), s_effect.Ins.QueryDesc(type));
    });
    MainCommon.SetFamilyRaceSkillIcon(skin?.skill_image, race.getCurrentShowSkill());
}
