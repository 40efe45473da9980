import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    conditionsOfStage,
    costOfSkill,
    GAIN,
    giftOfStage,
    GOAL,
    ITEM,
    JOB_STAGE,
    MsgML,
    MsgQOLM,
    MsgVX2,
    refundOfSkills,
    ROLE_SKILL,
    s_skill,
    s_skill_soul_attr,
    SKILL_SOUL_POSITIONS,
} from '#game';
import { passiveAt } from '../../../../resource/tables/character/jobs';
import { progress, setProgress } from '../../game/achievements';
import { command, on } from '../../game/answers';
import { heroOf, onCardAttr, powerChanged, powerSource, setCardAttr } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { atLogin, beforeLogin, forVeteran } from '../../game/hooks';
import { fillUp, grant, pay, withPremium, type Amount } from '../../game/items';
import { castSlots, jobOf, jobSkills } from '../../game/jobs';
import { attr, setAttr } from '../../game/role';
import { tells } from '../../game/state';

const ATTACK = 2;
/** Attack for each level of a cast skill above the first, and for each star of a soul. */
const ATTACK_PER = { level: 20, star: 30 };
const VETERAN = { stage: 4, raised: { 1: 3, 2: 3, 3: 2, 5: 2 }, heartRank: 7 };
const VETERAN_STOCK: Amount[] = [
    [ITEM.roleSkillBook, 200],
    [ITEM.skillSoulBookA, 100],
    [ITEM.jobChangeItem, 2],
];

const sendOrder = tells(MsgML, 82, (c, tell) => tell(castSlots(c)));
const sendSouls = (c: Connection) => c.send(MsgML, 83, jobOf(c).souls);

/** Tells the client of the stage and the skills; the first ones stand on the hero's card too. */
function publish(c: Connection): void {
    const skills = jobSkills(c);
    skills.slice(0, SKILL_SOUL_POSITIONS).forEach((id, i) => setCardAttr(c, heroOf(c), CARD_ATTR.mainSkill + i, id));
    c.send(MsgVX2, 80, jobOf(c).stage, skills);
    powerChanged(c);
}

/** The gift of a stage comes with the transfer, so its goal can't be claimed. The heart rank, which skill souls need, rises with the stage. */
function setStage(c: Connection, stage: number): void {
    jobOf(c).stage = stage;
    setAttr(c, ATTR.heartRank, Math.max(attr(c, ATTR.heartRank), stage - JOB_STAGE.first + 1));
    did(c, 'jobStage', stage);
    setProgress(c, GOAL.jobStageGifts, { claimed: stage });
    publish(c);
}

beforeLogin(c => setStage(c, jobOf(c).stage));

atLogin(c => {
    c.send(MsgVX2, 80, jobOf(c).stage, jobSkills(c));
    sendSouls(c);
});

onCardAttr((c, card, id) => card.mainType === CARD_KIND.hero && id === CARD_ATTR.typeId && publish(c));

powerSource((c, card) => {
    if (card.mainType !== CARD_KIND.hero) return false;
    const attrs: Record<number, number> = { [ATTACK]: ATTACK_PER.star * jobOf(c).souls.reduce((sum, stars) => sum + stars) };
    jobSkills(c).forEach((id, i) => {
        const level = s_skill.getSkillLev(id),
            passive = passiveAt(i + 1);
        if (passive) attrs[passive[0]] = (attrs[passive[0]] ?? 0) + passive[1] * level;
        else if (level) attrs[ATTACK] += ATTACK_PER.level * (level - 1);
    });
    return attrs;
});

on(MsgVX2.JobTransferReq, c => {
    const stage = jobOf(c).stage + 1,
        ok = !!conditionsOfStage(heroOf(c).TypeID, stage)?.every(goal => progress(c, goal.AchieveType).reached >= goal.GoalVal);
    if (ok) {
        setStage(c, stage);
        grant(
            c,
            giftOfStage(stage).map(it => [it.itemtype, it.item_data]),
            GAIN.silent,
        );
    }
    c.send(MsgVX2, 81, ok);
});

on(MsgML.Creat_SKILL_LEVELUP_REQ, (c, skill, slot) => {
    const job = jobOf(c),
        cost = jobSkills(c)[slot - 1] === skill && costOfSkill(skill),
        ok = !!cost && attr(c, ATTR.level) >= cost.lev_req && job.stage >= cost.role_qua && pay(c, [[cost.exp_cost, cost.cost_num]]);
    if (ok) {
        job.raised[slot] = s_skill.getSkillLev(skill);
        did(c, 'roleSkillRaised');
        if (slot <= SKILL_SOUL_POSITIONS) setCardAttr(c, heroOf(c), CARD_ATTR.mainSkill + slot - 1, jobSkills(c)[slot - 1]);
        else publish(c);
    }
    c.send(MsgML, 81, ok);
});

on(MsgVX2.AskPlayerSkillReset, c => {
    const refund = refundOfSkills(jobSkills(c)),
        { itemtype, item_data } = ROLE_SKILL.reset_cost;
    if (!refund.length || !pay(c, withPremium(c, [[itemtype, item_data]]))) return;
    jobOf(c).raised = {};
    publish(c);
    grant(c, refund, GAIN.toasts);
});

on(MsgML.CreateRoleSkillPosChangeReq, (c, one, other) => {
    const order = castSlots(c);
    if (order[one - 1] && order[other - 1]) [order[one - 1], order[other - 1]] = [order[other - 1], order[one - 1]];
    jobOf(c).order = order;
    sendOrder(c);
});

// The skills that cost the most mana come first.
on(MsgQOLM.AutoSetSkillOrderReq, c => {
    const skills = jobSkills(c),
        mana = (slot: number) => s_skill.Ins.Query(skills[slot - 1])!.expend_MP;
    jobOf(c).order = castSlots(c).sort((a, b) => mana(b) - mana(a));
});

on(MsgML.CreateSkillSoulLevelUpReq, (c, index) => {
    const { souls } = jobOf(c),
        row = index < souls.length && s_skill_soul_attr.Ins.Query(index + 1, souls[index] + 1),
        isOpen = row && attr(c, ATTR.heartRank) >= row.heart_rank_lev_req && s_skill.getSkillLev(jobSkills(c)[index]) >= row.skill_lev_req;
    if (isOpen && pay(c, [[row.item_type_req, row.item_num_req]])) {
        souls[index]++;
        powerChanged(c);
    }
    sendSouls(c);
});

forVeteran(c => {
    const job = jobOf(c);
    job.raised = { ...VETERAN.raised, ...job.raised };
    did(
        c,
        'roleSkillRaised',
        Object.values(VETERAN.raised).reduce((sum, levels) => sum + levels),
    );
    setStage(c, Math.max(job.stage, VETERAN.stage));
    setAttr(c, ATTR.heartRank, VETERAN.heartRank);
    fillUp(c, VETERAN_STOCK);
});

command('job <stage>', (c, stage) => stage >= jobOf(c).stage && giftOfStage(stage).length && setStage(c, stage));
