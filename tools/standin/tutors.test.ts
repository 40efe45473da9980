import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { ATTR, DAY_SECONDS, getMPTutorTaskGift, GOAL_CATEGORY, s_achieve } from '#game';
import { goalsOf, setProgress } from './game/achievements';
import { mailsOf } from './game/mail';
import { findPeople } from './game/people';
import { passServerTime } from './game/schedule';
import { beginRelation, countOf } from './game/tutors';
import { StandIn } from './server';
import { addRole } from './testRoles';

let time = Date.parse('2027-01-06T23:30:00+08:00');
const standIn = new StandIn({ time: () => time, seed: 1 });
after(() => standIn.close().catch(() => {}));

test('a pupil’s tasks count once, also over midnight, and each of a simulated one brings his tutor a gift', () => {
    const [r] = standIn.realms,
        [tutor, pupil] = ['ash', 'elm'].map(name => addRole(standIn, name, { [ATTR.level]: 80 })),
        [person] = findPeople(r),
        tasks = [...new Set(s_achieve.Ins.QueryTypeAchs(GOAL_CATEGORY.tutorTasks).map(row => s_achieve.Ins.CacheNew(row)!.AchieveType))],
        [own, simulated] = [pupil.role.id, person.id].map(id => beginRelation(r, tutor.role.id, id, r.now - 2 * DAY_SECONDS));
    const pass = (minutes: number) => {
        time += minutes * 60000;
        passServerTime(r);
    };
    pupil.role.day = r.store.clock.day;
    for (const type of tasks) setProgress(pupil, type, { reached: goalsOf(type).at(-1)!.GoalVal });
    pass(1);
    const gifts = mailsOf(tutor).filter(it => it.title === '徒弟任務獎勵');
    assert.equal(gifts.length, countOf(simulated));
    assert.ok(gifts.length && tasks.every(getMPTutorTaskGift));
    pass(60);
    assert.equal(countOf(own), tasks.length);
});
