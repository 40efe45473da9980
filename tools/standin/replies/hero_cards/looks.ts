// Soul beads, pills and skills of the growth lines, and the activation items that pets and looks take.
import type { OutBuffer } from '#core';
import {
    activationLimit,
    addAttrs,
    ATTR,
    beadAttrs,
    beadBonus,
    canTrainCardTake,
    CARD_ATTR,
    D_CARD_SKILL_SKILL_MAX,
    GAIN,
    growthAttrs,
    RANKED_LOOK_KINDS,
    MsgML,
    MsgQOLM,
    MsgVX3,
    pointsOf,
    s_card,
    s_card_skill_cost,
    s_card_soul_bead,
    s_skill,
    s_train_card_attr,
    s_train_card_cost,
    TRAINING,
    trainingItemOf,
    USER_CARD_ATTR,
} from '#game';
import { on } from '../../game/answers';
import { grow } from '../../game/cardRules';
import { cardAttr, infoOf, powerChanged, powerSource, setCardAttr, setKindField, slotOf, type Card } from '../../game/cards';
import { body, type Connection } from '../../game/Connection';
import { atLogin, forVeteran } from '../../game/hooks';
import { grant, pay, type Amount } from '../../game/items';
import { attr } from '../../game/role';
import { skillBonuses } from '../../game/skillBonuses';
import { roleState } from '../../game/state';

/** Steps taken, by "training,kind,item". */
const trainings = roleState('trainings', () => ({}) as Record<string, number>);

/** The skills of a line's card, at level 0 while they aren't learned. */
const lineSkills = (card: Card) => Array.from({ length: D_CARD_SKILL_SKILL_MAX }, (_, slot) => cardAttr(card, CARD_ATTR.firstSkill + slot));
const rankOf = (card: Card) => cardAttr(card, CARD_ATTR.rank);
const keyOf = (training: number, card: Card) => `${training},${card.mainType},${trainingItemOf(training, card)}`;
const stepsOf = (c: Connection, training: number, card: Card) => trainings(c)[keyOf(training, card)] ?? 0;
const activationOf = ({ mainType }: Card) => [TRAINING.pet, TRAINING.look].find(training => canTrainCardTake(mainType, training));

function writeTraining(c: Connection, w: OutBuffer, key: string): void {
    const [training, kind, item] = key.split(',').map(Number);
    w.pushUint8(training);
    w.pushUint8(kind);
    w.pushUint32(item);
    w.pushUint32(trainings(c)[key]);
}

function train(c: Connection, training: number, card: Card, steps: number, cost: Amount): boolean {
    if (!pay(c, [cost])) return false;
    const key = keyOf(training, card);
    trainings(c)[key] = stepsOf(c, training, card) + steps;
    const record = body(w => {
        writeTraining(c, w, key);
        w.pushInt64(card.ID);
    });
    c.send(MsgVX3, 59, record);
    powerChanged(c);
    return true;
}

atLogin(c => {
    const keys = Object.keys(trainings(c));
    const list = body(w => {
        w.pushUint32(keys.length);
        for (const key of keys) writeTraining(c, w, key);
    });
    c.send(MsgVX3, 58, list);
});

on(MsgQOLM.TakeCardGrowingUpPillReq, (c, kind, count) => {
    const ok = grow(c, slotOf(c, kind).base, card => {
        const taken = stepsOf(c, TRAINING.pills, card),
            tier = s_train_card_cost.Ins.queryByCount(kind, taken);
        if (!tier || count !== tier.cost_num || taken >= tier.max_count || rankOf(card) < tier.rank_lev) return false;
        return train(c, TRAINING.pills, card, 1, [tier.cost_type, count]);
    });
    c.send(MsgQOLM, 57, ok);
});

on(MsgQOLM.TakeActiveCardReq, (c, uid, count) => {
    const ok = grow(c, uid, card => {
        const training = activationOf(card),
            item = s_card.Ins.QueryActiveItem(card.TypeID);
        if (!training || !count || !s_train_card_attr.Ins.query(item)) return false;
        const left = activationLimit(infoOf(card), attr(c, ATTR.level)) - stepsOf(c, training, card);
        return count <= left && train(c, training, card, count, [item, count]);
    });
    c.send(MsgQOLM, 58, ok);
});

on(MsgML.CreateExciteSoulBeadReq, (c, kind) => {
    const { base, bead } = slotOf(c, kind);
    let rankNeeded = 0;
    const ok = grow(c, base, card => {
        const next = s_card_soul_bead.Ins.Query(kind, bead + 1);
        if (next && rankOf(card) < next.rank_req) rankNeeded = next.rank_req;
        if (!next || rankNeeded || !pay(c, [[next.item_type_req, next.item_num_req]])) return false;
        setKindField(c, kind, USER_CARD_ATTR.SOUL_BEAD, bead + 1);
        return true;
    });
    c.send(MsgML, 57, ok, rankNeeded);
});

on(MsgML.CreateCardTrainSkillUpReq, (c, kind, slot, level) => {
    const costs = s_card_skill_cost.Ins;
    const ok = grow(c, slotOf(c, kind).base, card => {
        const skill = lineSkills(card)[slot],
            next = skill && s_skill.getSkillLev(skill) === level - 1 && s_skill.Ins.Query(skill + 1),
            cost = next && costs.Query(kind, level) && costs.Query(kind, level - 1);
        if (!cost || rankOf(card) < cost.rank_req || !pay(c, [[cost.cost_item_type, cost.cost_item_num]])) return false;
        setCardAttr(c, card, CARD_ATTR.firstSkill + slot, skill + 1);
        return true;
    });
    c.send(MsgML, 58, ok);
});

powerSource((c, card) => {
    const { mainType: kind } = card,
        training = activationOf(card),
        { base, bead } = slotOf(c, kind);
    if (!training && !base) return undefined;
    const table = s_train_card_attr.Ins,
        taken = training ? stepsOf(c, training, card) : 0,
        attrs = (taken && table.query(s_card.Ins.QueryActiveItem(card.TypeID))?.getAttrObj(taken)) || {};
    if (base === card.ID) {
        addAttrs(attrs, table.getTotalDrugAttrObj(kind, rankOf(card), stepsOf(c, TRAINING.pills, card)));
        addAttrs(attrs, beadAttrs(kind, bead));
        addAttrs(attrs, skillBonuses(card, lineSkills(card)));
    }
    if (!bead) return attrs;
    // The bead raises everything in its line, the looks too.
    const all = addAttrs(growthAttrs(infoOf(card)), attrs);
    for (const type in all) addAttrs(attrs, { [type]: Math.floor((pointsOf(all[type]) * beadBonus(kind, bead)) / 100) });
    return attrs;
});

forVeteran(c => {
    const pills = new Set(RANKED_LOOK_KINDS.map(kind => s_train_card_cost.Ins.queryByCount(kind, 0)?.cost_type ?? 0));
    grant(
        c,
        [...pills].map((pill): Amount => [pill, 60]),
        GAIN.silent,
    );
});
