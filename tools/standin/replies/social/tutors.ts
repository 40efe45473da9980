import { escapeMarkup } from '#engine';
import {
    ATTR,
    DAY_SECONDS,
    FINISH_PUPIL_DAY_NUM,
    FINISH_PUPIL_EXP_RATE,
    FINISH_PUPIL_RANK_BOOK,
    FINISH_PUPIL_TUTOR_POINT,
    FINISH_PUPIL_TUTOR_RANK_BOOK,
    GAIN,
    getMPTutorTaskGift,
    GOAL_CATEGORY,
    ITEM,
    MP_GET_EXP_PUPIL_EXP_RATE,
    MP_GET_EXP_TUTOR_EXP_RATE,
    MP_PUPIL_OPEN_LEV,
    MP_PUPIL_TASK_PUPIL_EXP_RATE,
    MP_TUTOR_OPEN_LEV,
    MP_TUTOR_TASK_TUTOR_POINT,
    PERFECT_FINISH_PUPIL_COST,
    PERFECT_FINISH_PUPIL_EXP_RATE,
    PERFECT_FINISH_PUPIL_MC,
    PERFECT_FINISH_PUPIL_RANK_BOOK,
    PERFECT_FINISH_PUPIL_TUTOR_RANK_BOOK,
    PERFECT_FINISH_TUTOR_POINT,
    s_team,
} from '#game';
import { MsgQOLM, MsgTutor, RmdPupilInfo, SENDING, TUTOR_RECORDS, TutorRecordInfo } from '#late';
import { onGoalClaimed } from '../../game/achievements';
import { command, on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { afterRequest, atLogin, atNewDay } from '../../game/hooks';
import { giftOf, grant, held, pay, type Amount } from '../../game/items';
import { sendMail } from '../../game/mail';
import { findPeople, people, personOf, type Person } from '../../game/people';
import { findPlayer, isOnline } from '../../game/players';
import type { Realm } from '../../game/Realm';
import { attr } from '../../game/role';
import { eachServerMinute } from '../../game/schedule';
import { dailyState, roleState } from '../../game/state';
import { broadcast, LOOKS_FOR_TUTOR } from '../../game/talk';
import {
    beginRelation,
    countOf,
    countTasks,
    dayOf,
    endRelation,
    forgetTaken,
    pupilsOf,
    refusalOf,
    REFUSAL,
    relationOfGift,
    relationsOf,
    roleIn,
    sendRelations,
    tellBoth,
    today,
    tutorOf,
    type Relation,
} from '../../game/tutors';

const LIST_LENGTH = 10;
/** Relations that a command makes have begun at noon. */
const HALF_DAY = DAY_SECONDS / 2;

/** Tutors who want to take the player. */
const applications = roleState('tutorApplications', () => ({ tutors: [] as number[] }));
/** Tutors whom the player has declined today: others answer his next search. */
const declined = dailyState('tutorsDeclined', () => ({ tutors: [] as number[] }));
/** Pupils whom the player has asked today. Nobody is asked twice on a day. */
const asked = dailyState('pupilsAsked', () => ({ pupils: [] as number[] }));

const levelExp = (c: Connection, rate: number): Amount => [ITEM.exp, s_team.Ins.GetExpRate(attr(c, ATTR.level), rate)];

function apply(c: Connection, tutor: number): void {
    const { tutors } = applications(c);
    if (!tutors.includes(tutor)) tutors.push(tutor);
    c.send(MsgTutor, 3, tutor);
}

atLogin(c => {
    sendRelations(c);
    for (const tutor of applications(c).tutors) c.send(MsgTutor, 3, tutor);
});
atNewDay(c => {
    c.send(MsgTutor, 22);
    sendRelations(c);
});

// A relation begins

on(MsgTutor.ApplyPupilReq, (c, id) => {
    const pupil = findPlayer(c, id),
        { pupils } = asked(c),
        why = refusalOf(c, c.role.id, id) || (held(c, ITEM.pupilToken) ? REFUSAL.none : REFUSAL.noToken);
    if (why || pupils.includes(id)) return c.send(MsgTutor, 2, 0, why || REFUSAL.asked);
    c.send(MsgTutor, 2, 1, 0);
    if (pupil?.role) {
        pupils.push(id);
        return apply(pupil.role, c.role.id);
    }
    pay(c, [[ITEM.pupilToken, 1]]);
    beginRelation(c, c.role.id, id);
});

on(MsgTutor.AgreePupilReq, (c, id) => {
    const { tutors } = applications(c),
        tutor = roleIn(c, id),
        why = !tutors.includes(id) ? REFUSAL.nobody : refusalOf(c, id, c.role.id);
    applications(c).tutors = tutors.filter(it => it !== id);
    if (why || (tutor && !pay(tutor, [[ITEM.pupilToken, 1]]))) return c.send(MsgTutor, 5, 0, id, why || REFUSAL.noToken);
    applications(c).tutors = [];
    c.send(MsgTutor, 5, 1, id, 0);
    beginRelation(c, id, c.role.id);
});

on(MsgQOLM.DeclineTutorReq, (c, id) => {
    applications(c).tutors = applications(c).tutors.filter(it => it !== id);
    declined(c).tutors.push(id);
});

const fitsTutor = (c: Connection) => (it: Person) => !refusalOf(c, it.id, c.role.id) && !declined(c).tutors.includes(it.id);

on(MsgTutor.FindTutorBroadcast, c => {
    if (attr(c, ATTR.level) < MP_PUPIL_OPEN_LEV || tutorOf(c, c.role.id)) return;
    broadcast(c, LOOKS_FOR_TUTOR, c.role.id, c.role.name);
    const [tutor] = findPeople(c, { level: attr(c, ATTR.level), online: true }).filter(fitsTutor(c));
    if (tutor) apply(c, tutor.id);
});

// Experience

/** Once a day, but no more on the last one. */
const maySend = (r: Realm, relation: Relation) =>
    !relation.end && dayOf(r, relation) < FINISH_PUPIL_DAY_NUM && today(r, relation).sending === SENDING.open;

on(MsgTutor.SendExpReq, (c, id) => {
    const relation = pupilsOf(c, c.role.id).find(it => it.pupil === id),
        isDue = !!relation && maySend(c, relation);
    if (!isDue) return c.send(MsgTutor, 8, 0, id);
    relation.sending = SENDING.awardWaits;
    tellBoth(c, relation);
    c.send(MsgTutor, 8, 1, id);
});

on(MsgTutor.GetSendExpAwardReq, (c, id) => {
    const relation = pupilsOf(c, c.role.id).find(it => it.pupil === id);
    if (!relation || today(c, relation).sending !== SENDING.awardWaits) return c.send(MsgTutor, 26, 0);
    relation.sending = SENDING.done;
    grant(c, [levelExp(c, MP_GET_EXP_TUTOR_EXP_RATE), [ITEM.tutorPoints, MP_TUTOR_TASK_TUTOR_POINT]], GAIN.toasts);
    sendRelations(c);
    c.send(MsgTutor, 26, 1);
});

on(MsgTutor.GetExpReq, c => {
    const relation = tutorOf(c, c.role.id),
        isDue = !!relation && today(c, relation).sending !== SENDING.open && !relation.isTaken;
    if (isDue) {
        relation.isTaken = true;
        grant(c, [levelExp(c, MP_GET_EXP_PUPIL_EXP_RATE)], GAIN.toasts);
        sendRelations(c);
    }
    c.send(MsgTutor, 11, Number(isDue), relation?.tutor ?? 0);
});

// Tasks: the pupil's claim brings him experience and his tutor a gift

onGoalClaimed((c, goal) => {
    const relation = tutorOf(c, c.role.id);
    if (goal.TypeID !== GOAL_CATEGORY.tutorTasks) return;
    grant(c, [levelExp(c, MP_PUPIL_TASK_PUPIL_EXP_RATE)], GAIN.toasts);
    if (relation) rewardTutor(c, relation, c.role.name, goal.AchieveType);
});

function rewardTutor(r: Realm, { tutor }: Relation, pupil: string, task: number): void {
    if (personOf(tutor)) return;
    sendMail(r, tutor, '徒弟任務獎勵', `${escapeMarkup(pupil)}完成了師徒任務。`, giftOf(getMPTutorTaskGift(task) ?? 0));
}

afterRequest(c => {
    const relation = tutorOf(c, c.role.id);
    if (relation) countTasks(c, relation);
});

eachServerMinute(r => {
    for (const relation of relationsOf(r)) {
        const tasks = countTasks(r, relation),
            pupil = personOf(relation.pupil);
        // A simulated pupil claims at once.
        if (pupil) for (const task of tasks) rewardTutor(r, relation, pupil.name, task);
        // A simulated tutor sends his experience early.
        if (!personOf(relation.tutor) || !maySend(r, relation)) continue;
        relation.sending = SENDING.done;
        roleIn(r, relation.pupil)?.send(MsgTutor, 9);
    }
});

// The end

on(MsgTutor.RemoveRelationReq, (c, isPerfect) => {
    const relation = tutorOf(c, c.role.id),
        day = relation && !relation.end ? dayOf(c, relation) : 0,
        isReady = isPerfect
            ? day === FINISH_PUPIL_DAY_NUM &&
              countOf(relation!) >= PERFECT_FINISH_PUPIL_MC &&
              pay(c, [[ITEM.premiumMoney, PERFECT_FINISH_PUPIL_COST]])
            : day >= FINISH_PUPIL_DAY_NUM;
    if (isReady) endRelation(c, relation!, isPerfect);
    c.send(MsgTutor, 13, Number(isReady));
});

on(MsgTutor.ForceRemoveRelationReq, (c, id) => {
    const relation = pupilsOf(c, c.role.id).find(it => it.pupil === id && !it.end),
        isReady = !!relation && dayOf(c, relation) > FINISH_PUPIL_DAY_NUM;
    if (isReady) endRelation(c, relation, false);
    c.send(MsgTutor, 15, Number(isReady));
});

function endGift(c: Connection, isTutor: boolean, isPerfect: boolean): Amount[] {
    if (isTutor)
        return [
            [ITEM.tutorPoints, isPerfect ? PERFECT_FINISH_TUTOR_POINT : FINISH_PUPIL_TUTOR_POINT],
            [ITEM.skillSoulBookB, isPerfect ? PERFECT_FINISH_PUPIL_TUTOR_RANK_BOOK : FINISH_PUPIL_TUTOR_RANK_BOOK],
        ];
    return [
        levelExp(c, isPerfect ? PERFECT_FINISH_PUPIL_EXP_RATE : FINISH_PUPIL_EXP_RATE),
        [ITEM.skillSoulBookB, isPerfect ? PERFECT_FINISH_PUPIL_RANK_BOOK : FINISH_PUPIL_RANK_BOOK],
    ];
}

on(MsgTutor.GetRemoveRelationGiftReq, (c, gift) => {
    const found = relationOfGift(c, gift);
    if (!found) return c.send(MsgTutor, 29, 0, gift);
    const { relation, isTutor } = found,
        end = relation.end!;
    end[isTutor ? 'tutorTook' : 'pupilTook'] = true;
    grant(c, endGift(c, isTutor, end.isPerfect), GAIN.awardWindow);
    c.send(MsgTutor, 29, 1, gift);
    sendRelations(c);
    forgetTaken(c);
});

// Lists

/** How often a simulated player has finished perfectly, as a pupil or with one. */
const graduations = ({ number }: Person) => (13 * number) % 9;

on(MsgTutor.QueryTutorRecordReq, (c, kind) => {
    const least = kind === TUTOR_RECORDS.tutors ? MP_TUTOR_OPEN_LEV : MP_PUPIL_OPEN_LEV,
        count = (it: Person) => (kind === TUTOR_RECORDS.tutors ? 1 + graduations(it) : PERFECT_FINISH_PUPIL_MC + graduations(it)),
        best = people(c.serverId)
            .filter(it => it.level >= least && (kind === TUTOR_RECORDS.tutors || it.level < MP_TUTOR_OPEN_LEV))
            .sort((a, b) => count(b) - count(a));
    const records = best.slice(0, LIST_LENGTH).map(it =>
        TutorRecordInfo.of({
            idUser: it.id,
            u16Count: count(it),
            u16Lev: it.level,
            i64BattlePower: it.power,
            i64Lookface: it.look,
            uName: it.name,
        }),
    );
    c.send(MsgTutor, 32, kind);
    c.send(MsgTutor, 33, records);
    c.send(MsgTutor, 34);
});

on(MsgTutor.QueryRmdPupilsReq, c => {
    const pupils = findPeople(c, { level: MP_PUPIL_OPEN_LEV }).filter(it => !refusalOf(c, c.role.id, it.id));
    c.send(MsgTutor, 36);
    c.send(
        MsgTutor,
        37,
        pupils.slice(0, LIST_LENGTH).map(it =>
            RmdPupilInfo.of({
                idUser: it.id,
                u32LookFace: it.look,
                bOnline: isOnline(c, it),
                i64BattlePower: it.power,
                u8Level: it.level,
                u8VipLevel: it.vip,
                szName: it.name,
                u32PerfectGraduate: graduations(it),
            }),
        ),
    );
    c.send(MsgTutor, 38);
});

// For developers

const since = (c: Connection, day: number) => c.store.clock.midnight - day * DAY_SECONDS + (day > 1 ? HALF_DAY : 0);

/** The player has a tutor for so many days. */
command('tutor [day] [tasks]', (c, day = 1, tasks = 0) => {
    const [tutor] = findPeople(c, { level: attr(c, ATTR.level) }).filter(fitsTutor(c));
    if (tutor) beginRelation(c, tutor.id, c.role.id, since(c, day)).doneBefore = tasks;
    sendRelations(c);
});

/** Has the player do so many tasks for his tutor. */
command('tutortasks <count>', (c, count) => {
    const relation = tutorOf(c, c.role.id);
    if (relation) relation.doneBefore = count;
    sendRelations(c);
});

/** Gives the player another pupil, for so many days. */
command('pupil [day]', (c, day = 1) => {
    const [pupil] = findPeople(c, { level: MP_PUPIL_OPEN_LEV }).filter(it => !refusalOf(c, c.role.id, it.id));
    if (pupil) countTasks(c, beginRelation(c, c.role.id, pupil.id, since(c, day)));
    sendRelations(c);
});

/** Has a tutor ask to take the player. */
command('tutorapplies', c => {
    for (const tutor of findPeople(c, { level: attr(c, ATTR.level) })
        .filter(fitsTutor(c))
        .slice(0, 2))
        apply(c, tutor.id);
});
