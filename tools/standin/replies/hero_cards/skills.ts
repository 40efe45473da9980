// Learning, raising and forgetting the skills of cards.
import {
    CARD_ATTR,
    CARD_KIND,
    CARD_SKILL_EXT_TYPE,
    comprehensionCost,
    D_GM_SKILL_SKILL_MAX,
    EXT_SKILL_NUM_MAX,
    GM_FORGET_SKILL_LEV,
    GM_SKILL_UP_LEV,
    MainCommon,
    MsgCard3,
    MsgVX,
    MsgVX4,
    s_card_learn_skill,
    s_card_star_cost,
    s_skill,
    s_skill_box_buy,
    s_skill_map,
    s_st_levup,
    GAIN,
} from '#game';
import { Groom_skill } from '#late';
import { on } from '../../game/answers';
import { grow } from '../../game/cardRules';
import { cardAttr, cardsOfKind, firstAttrs, infoOf, onCardAttr, powerSource, setCardAttr, type Card } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { forVeteran } from '../../game/hooks';
import { grant, pay } from '../../game/items';
import { skillBonuses } from '../../game/skillBonuses';

const VETERAN_STOCK = 1000,
    VETERAN_TALENTS = 2;
const typeOf = s_skill.getSkillType;
const isGod = (card: Card) => card.mainType === CARD_KIND.godMercenary;
const isOpen = (card: Card, slot: number) =>
    cardAttr(card, CARD_ATTR.rank) >= (s_skill_box_buy.Ins.getRankLevByAttrType(card.mainType, slot) ?? 0);

/** A god mercenary's own skills are one level higher for each soul level. */
onCardAttr((c, card, id, soul) => {
    if (id !== CARD_ATTR.soulLevel || !isGod(card)) return;
    const first = firstAttrs(card.TypeID);
    for (let slot: number = CARD_ATTR.mainSkill; slot <= CARD_ATTR.mainSkill + D_GM_SKILL_SKILL_MAX; slot++)
        if (first[slot]) setCardAttr(c, card, slot, Math.min(first[slot] + soul, s_skill.Ins.GetSkillMaxLevId(first[slot])));
});

// The skills of a star level raise the attributes that they name.
powerSource((_c, card) => {
    const star = s_card_star_cost.Ins.QueryByStar(card.TypeID, cardAttr(card, CARD_ATTR.starLevel));
    return star && skillBonuses(card, [star.skill1, star.skill2, star.skill3, star.skill4, star.skill5].filter(Boolean));
});

/** A card has a skill once, and never with its opposite. */
function learn(c: Connection, card: Card, slot: number, skill: number, ofRace: boolean): boolean {
    const row = s_card_learn_skill.Ins.Query(skill),
        info = infoOf(card),
        known = [...info.talents(), ...info.skillsIn(CARD_ATTR.firstExtSkill, EXT_SKILL_NUM_MAX)].filter(s_skill.getSkillLev).map(typeOf);
    if (!isGod(card) || !row || (row.learning_type === MainCommon.RACE_LEARNING) !== ofRace) return false;
    if (s_skill.getSkillLev(cardAttr(card, slot)) || !isOpen(card, slot) || info.rank < row.rank_lev) return false;
    if (known.includes(typeOf(skill)) || known.includes(typeOf(s_skill_map.Ins.GetMapSkillForTwo(skill)))) return false;
    if (!pay(c, [[row.cost_item, row.cost_num]])) return false;
    setCardAttr(c, card, slot, skill);
    return true;
}

function raise(c: Connection, card: Card, slot: number, skill: number): boolean {
    const row = s_st_levup.Ins.Query(skill),
        isPet = card.mainType === CARD_KIND.mercenary,
        cost = row && isPet ? comprehensionCost(infoOf(card)) : row;
    if (cardAttr(card, slot) !== skill || !cost || !isOpen(card, slot) || s_skill.getSkillLev(skill) >= GM_SKILL_UP_LEV) return false;
    if (!pay(c, [[cost.cost_type, cost.cost_num]])) return false;
    setCardAttr(c, card, slot, skill + 1);
    if (isPet) setCardAttr(c, card, CARD_ATTR.comprehension, cardAttr(card, CARD_ATTR.comprehension) + 1);
    return true;
}

on(MsgVX.AskGMSkillLearn, (c, uid, skill) => {
    const ok = grow(c, uid, card => {
        const boxes = Array.from({ length: cardAttr(card, CARD_ATTR.talentSlots) }, (_, i) => CARD_ATTR.firstTalent + i),
            empty = boxes.find(slot => !s_skill.getSkillLev(cardAttr(card, slot)));
        return !!empty && learn(c, card, empty, skill, false);
    });
    c.send(MsgVX, 55, ok);
});

/** The slot is the card attribute: a talent of a god mercenary, or a skill that a pet has learned. */
on(MsgCard3.BuyCardSkillLevReq, (c, kind, slot, skill, uid) => {
    const ok = grow(c, uid, card => {
        const first = isGod(card) ? CARD_ATTR.firstTalent : CARD_ATTR.firstSkill,
            mayRaise = isGod(card) || card.mainType === CARD_KIND.mercenary;
        return mayRaise && card.mainType === kind && slot >= first && slot <= CARD_ATTR.godSkill && raise(c, card, slot, skill);
    });
    c.send(MsgCard3, 53, +ok);
});

/** The requests about race skills have no answer but the changed card. */
function raceRule(rule: (c: Connection, card: Card, slot: number, skill: number) => boolean) {
    return (c: Connection, kind: number, place: number, skill: number, uid: number) => {
        if (kind === CARD_SKILL_EXT_TYPE.CARD_SKILL_EXT_TYPE_GOD_KING_RACE && place >= 1 && place <= EXT_SKILL_NUM_MAX)
            grow(c, uid, card => rule(c, card, CARD_ATTR.firstExtSkill + place - 1, skill));
    };
}

on(
    MsgVX4.LearnExtSkillReq,
    raceRule((c, card, slot, skill) => learn(c, card, slot, skill, true)),
);
on(MsgVX4.ExtSkillLevUpReq, raceRule(raise));
on(
    MsgVX4.ExtSkillForgetReq,
    raceRule((c, card, slot, skill) => {
        const ok = cardAttr(card, slot) === skill && cardAttr(card, CARD_ATTR.rank) >= GM_FORGET_SKILL_LEV;
        if (ok) setCardAttr(c, card, slot, 0);
        return ok;
    }),
);

/** The veteran's god mercenaries have learned some recommended talents, and each keeps an empty box. */
forVeteran(c => {
    for (const card of cardsOfKind(c, CARD_KIND.godMercenary)) {
        const talents = Groom_skill.Ins.Query(card.TypeID)?.skill_arr ?? [];
        talents
            .slice(0, Math.min(VETERAN_TALENTS, Math.max(0, cardAttr(card, CARD_ATTR.talentSlots) - 1)))
            .forEach((skill, i) => setCardAttr(c, card, CARD_ATTR.firstTalent + i, skill));
    }
    grant(
        c,
        s_card_learn_skill.Ins.GetCostArr().map(item => [item, VETERAN_STOCK]),
        GAIN.silent,
    );
});
