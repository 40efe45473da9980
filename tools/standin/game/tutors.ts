// Tutors and pupils. A relation lasts nine days; the end stays in sight of each side until it has taken its gift.
import {
    ATTR,
    DAY_SECONDS,
    FINISH_PUPIL_DAY_NUM,
    GOAL_CATEGORY,
    HOUR_SECONDS,
    MAX_PUPIL_NUM,
    MP_LEV_DELTA,
    MP_PUPIL_OPEN_LEV,
    MP_TUTOR_OPEN_LEV,
    s_achieve,
} from '#game';
import { MissionInfo, MPGiftInfo, MsgTutor, PupilInfo, SENDING, TutorInfo } from '#late';
import { goalsOf, progress } from './achievements';
import type { Connection } from './Connection';
import { personOf } from './people';
import { findPlayer, roleOf } from './players';
import type { Realm } from './Realm';
import { attr, hasBegunDay } from './role';
import { serverState } from './state';

export interface Relation {
    id: number;
    tutor: number;
    pupil: number;
    began: number;
    /** The server's day to which these belong: experience sent (`SENDING`) and taken, tasks done. */
    day: number;
    sending: number;
    isTaken: boolean;
    done: number[];
    /** Tasks done on all days before. */
    doneBefore: number;
    /** It is over; each side still has its gift to take. */
    end?: { isPerfect: boolean; tutorTook: boolean; pupilTook: boolean };
}

const state = serverState('tutors', () => ({ lastId: 0, relations: [] as Relation[] }));

/** Why there can be no relation, as the client knows it. */
export const REFUSAL = {
    none: 0,
    tooClose: 100,
    hasTutor: 101,
    full: 102,
    asked: 103,
    nobody: 104,
    noToken: 105,
    lowTutor: 106,
    lowPupil: 107,
};

/** The tutor of a pupil. A finished relation counts until the pupil has taken his gift. */
export const tutorOf = (r: Realm, pupil: number): Relation | undefined =>
    state(r).relations.find(it => it.pupil === pupil && !it.end?.pupilTook);
export const pupilsOf = (r: Realm, tutor: number): Relation[] => state(r).relations.filter(it => it.tutor === tutor && !it.end?.tutorTook);
export const relationsOf = (r: Realm): readonly Relation[] => state(r).relations;

export const dayOf = (r: Realm, { began }: Relation): number => {
    const begin = r.store.clock.midnight - DAY_SECONDS;
    return 1 + Math.max(0, Math.ceil((begin - began) / DAY_SECONDS));
};

export function refusalOf(r: Realm, tutorId: number, pupilId: number): number {
    const tutor = findPlayer(r, tutorId),
        pupil = findPlayer(r, pupilId);
    if (!tutor || !pupil || tutor === pupil) return REFUSAL.nobody;
    if (tutor.level < MP_TUTOR_OPEN_LEV) return REFUSAL.lowTutor;
    if (pupil.level < MP_PUPIL_OPEN_LEV) return REFUSAL.lowPupil;
    if (tutor.level < pupil.level + MP_LEV_DELTA) return REFUSAL.tooClose;
    if (tutorOf(r, pupilId)) return REFUSAL.hasTutor;
    return pupilsOf(r, tutorId).length >= MAX_PUPIL_NUM ? REFUSAL.full : REFUSAL.none;
}

export function beginRelation(r: Realm, tutor: number, pupil: number, began = r.now): Relation {
    const relation = {
        id: ++state(r).lastId,
        tutor,
        pupil,
        began,
        day: r.store.clock.day,
        sending: SENDING.open,
        isTaken: false,
        done: [],
        doneBefore: 0,
    };
    state(r).relations.push(relation);
    tellBoth(r, relation);
    return relation;
}

/** What belongs to a day begins anew. */
export function today(r: Realm, relation: Relation): Relation {
    const { day } = r.store.clock;
    if (relation.day !== day) {
        const doneBefore = relation.doneBefore + relation.done.length;
        Object.assign(relation, { day, sending: SENDING.open, isTaken: false, done: [], doneBefore });
    }
    return relation;
}

// The pupil's tasks

const taskTypes = () => [
    ...new Set(s_achieve.Ins.QueryTypeAchs(GOAL_CATEGORY.tutorTasks).map(row => s_achieve.Ins.CacheNew(row)!.AchieveType)),
];
/** Hours in which a simulated pupil does one. */
const HOURS_PER_TASK = 3;

/** Today's tasks that are done, of a real pupil by his progress, which is yesterday's until his day has begun. */
function doneBy(r: Realm, pupil: number): number[] {
    const role = personOf(pupil) ? undefined : roleOf(r, pupil),
        hours = r.store.clock.timeOfDay / HOUR_SECONDS;
    if (role && !hasBegunDay(role)) return [];
    return taskTypes().filter((type, i) =>
        role ? progress(role, type).reached >= (goalsOf(type).at(-1)?.GoalVal ?? Infinity) : hours >= HOURS_PER_TASK * (i + 1),
    );
}

/** Notes what a pupil has done since, tells both, and returns it. Tasks count from the second day to the last but one. */
export function countTasks(r: Realm, relation: Relation): number[] {
    const day = dayOf(r, relation),
        { done } = today(r, relation);
    if (relation.end || day < 2 || day >= FINISH_PUPIL_DAY_NUM) return [];
    const fresh = doneBy(r, relation.pupil).filter(it => !done.includes(it));
    if (!fresh.length) return fresh;
    done.push(...fresh);
    for (const type of fresh) roleIn(r, relation.tutor)?.send(MsgTutor, 18, relation.pupil, type);
    roleIn(r, relation.pupil)?.send(MsgTutor, 17, countOf(relation));
    return fresh;
}

export const countOf = (relation: Relation): number => relation.doneBefore + relation.done.length;

// What clients are told

export const roleIn = (r: Realm, id: number): Connection | undefined => (personOf(id) ? undefined : roleOf(r, id));

const giftId = ({ id }: Relation, isTutor: boolean) => 2 * id + Number(isTutor);

/** The relation to which a gift belongs, and for whom it is. */
export function relationOfGift(c: Connection, gift: number): { relation: Relation; isTutor: boolean } | undefined {
    const isTutor = gift % 2 === 1,
        relation = state(c).relations.find(it => it.end && giftId(it, isTutor) === gift && (isTutor ? it.tutor : it.pupil) === c.role.id);
    return relation && !(isTutor ? relation.end!.tutorTook : relation.end!.pupilTook) ? { relation, isTutor } : undefined;
}

/** All that the player shares with his tutor and pupils. */
export function sendRelations(c: Connection): void {
    const { id } = c.role,
        own = tutorOf(c, id),
        pupils = pupilsOf(c, id);
    for (const relation of [...pupils, ...(own ? [own] : [])]) today(c, relation);
    for (const it of pupils) {
        const missions = taskTypes().map(type => MissionInfo.of({ i64AchieveType: type, bComplete: it.done.includes(type) }));
        c.send(MsgTutor, 19, it.pupil, countOf(it), missions);
    }
    c.send(MsgTutor, 17, own ? countOf(own) : 0);
    c.send(
        MsgTutor,
        27,
        [...pupils, ...(own ? [own] : [])]
            .filter(it => it.end)
            .map(it => {
                const isTutor = it.tutor === id;
                return MPGiftInfo.of({
                    i64GiftId: giftId(it, isTutor),
                    bTutorGift: isTutor,
                    i64Sender: isTutor ? it.pupil : it.tutor,
                    bPerfectGift: it.end!.isPerfect,
                    u16Lev: attr(c, ATTR.level),
                });
            }),
    );
    c.send(
        MsgTutor,
        6,
        TutorInfo.of(
            own ? { idTutor: own.tutor, i64TutorTime: own.began, bRecieveFlag: own.sending > SENDING.open, bAcceptFlag: own.isTaken } : {},
        ),
        pupils.map(it => PupilInfo.of({ idPupil: it.pupil, i64PupilTime: it.began, u8TutorState: it.sending })),
    );
}

export function tellBoth(r: Realm, { tutor, pupil }: Relation): void {
    for (const id of [tutor, pupil]) {
        const role = roleIn(r, id);
        if (role) sendRelations(role);
    }
}

/** Each side finds its gift; simulated players take theirs at once. */
export function endRelation(r: Realm, relation: Relation, isPerfect: boolean): void {
    relation.end = { isPerfect, tutorTook: !!personOf(relation.tutor), pupilTook: !!personOf(relation.pupil) };
    tellBoth(r, relation);
}

export function forgetTaken(r: Realm): void {
    state(r).relations = state(r).relations.filter(it => !(it.end?.tutorTook && it.end.pupilTook));
}
