import { FORM_TYPE, FormationSkinSkillInfo, MsgVX3, SKILL_MAIN_TYPES, TRUP_TYPE2FORM_TYPES } from '#game';
import { on } from '../../game/answers';
import { cardOf, heroOf, placedCards, powerChanged, powerShare } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { isFormationType, sharingTypes } from '../../game/formations';
import { skillBonuses } from '../../game/skillBonuses';
import { skinSkillCards, skinSkillOf } from '../../game/skinSkills';

// The skills of the main formation strengthen all who stand in it, the hero by all that he has.
powerShare((c, card, attrs) => {
    const skills = (skinSkillCards(c)[FORM_TYPE.main] ?? []).map(uid => skinSkillOf(c, uid)),
        isInTeam = placedCards(c).some(([, it]) => it === card);
    return isInTeam && skills.some(Boolean) && skillBonuses(card, skills, card === heroOf(c) ? attrs : undefined);
});

function sendSkills(c: Connection, types: readonly number[]): void {
    c.send(
        MsgVX3,
        45,
        types.map(nType => FormationSkinSkillInfo.of({ nType, skills: (skinSkillCards(c)[nType] ?? []).map(uid => skinSkillOf(c, uid)) })),
    );
}

/** @param table for each slot, the uids of the formations */
function save(c: Connection, types: readonly number[], table: number[][]): number {
    const fits = (uids: number[], slot: number) =>
        uids.every(
            (uid, i) => !uid || (cardOf(c, uid)?.mainType === SKILL_MAIN_TYPES[slot] && skinSkillOf(c, uid) && uids.indexOf(uid) === i),
        );
    const ok = types.length > 0 && table.length === SKILL_MAIN_TYPES.length && table.every(fits);
    if (ok) types.forEach((type, i) => (skinSkillCards(c)[type] = table.map(uids => uids[i])));
    if (ok) powerChanged(c);
    return +ok;
}

on(MsgVX3.AskQueryFormationSkinSkill, (c, isTroop, type) => sendSkills(c, isTroop ? (TRUP_TYPE2FORM_TYPES[type] ?? []) : [type]));

on(MsgVX3.AskSetFormationSkinSkill, (c, type, uids) => {
    const standsAlone = type === FORM_TYPE.main || type === FORM_TYPE.coop || (isFormationType(type) && sharingTypes(type).length === 1);
    c.send(
        MsgVX3,
        46,
        save(
            c,
            standsAlone ? [type] : [],
            uids.map(uid => [uid]),
        ),
    );
});

on(MsgVX3.AskSetMultiFormationSkinSkill, (c, troop, table) => c.send(MsgVX3, 47, save(c, TRUP_TYPE2FORM_TYPES[troop] ?? [], table)));
