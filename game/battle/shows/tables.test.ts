/*
 * Checks the show tables against the code and art they refer to. The tables are loaded once,
 * before the tests query them. One test adds up the hit shares of shows, the other looks up what
 * shows and buffs name; both flatten a show into its event rows first.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
    BuffEffectMgr,
    HIT_EVENTS,
    LAUNCH_EVENTS,
    MOVE_EVENTS,
    s_buff_info,
    s_look_show,
    s_skill,
    SkillEventMgr,
    SkillInfoMgr,
    SkillShowMgr,
    STAGE_EVENTS,
    valuesOf,
    type SkillEventRow,
} from '#game';
import animAliases from '../../../resource/art/anim-aliases.json';
import { recipes } from '../../../resource/art/recipes';
import actions from '../../../resource/files/action_info.json';
import { loadTables } from '../../../tools/standin/game/tables';

loadTables();

const HITS = [3, 22, 7, 16];
const CLONES = 17;
/** Which parameter names an animation, by kind. */
const ANIMATION_AT: Record<number, number | undefined> = { 3: 2, 22: 2, 4: 0, 6: 0, 24: 0, 7: 1, 16: 1, 10: 0, 18: 0, 32: 0 };
const drawn = { ...recipes.anims(), ...recipes.animAliases, ...animAliases };

const eventsOf = (show: number): SkillEventRow[] =>
    SkillShowMgr.Ins.Query(show)!.flatMap(([, ...ids]) => ids.map(id => SkillEventMgr.Ins.Query(id)!));
/**
 * A hit counts its first parameter, a clone event the whole sum of the show its clone plays. Hits
 * of 40 and 60 give 100, and so does a lone clone event whose inner show sums to 100. A show must
 * not reach itself through clones, or this never returns.
 */
const sharesOf = (show: number): number =>
    eventsOf(show).reduce(
        (sum, [, kind, share, , inner]) => sum + (HITS.includes(kind) ? Number(share) : kind === CLONES ? sharesOf(Number(inner)) : 0),
        0,
    );

test('every skill has a show whose hits apply all of its results', () => {
    const types = new Set(Object.keys(s_skill.Ins.GetDicSet()).map(id => s_skill.getSkillType(Number(id))));
    const ofLooks = Object.keys(s_look_show.Ins.GetDicSet()).flatMap(look => s_look_show.Ins.Query(look)!.shows);
    for (const show of [...ofLooks, ...[...types].map(type => SkillInfoMgr.Ins.Query(type))])
        assert.equal(sharesOf(show), 100, `show ${show}`);
});

test('shows and buffs name only events, animations and sounds that exist', () => {
    const kinds = { ...HIT_EVENTS, ...LAUNCH_EVENTS, ...MOVE_EVENTS, ...STAGE_EVENTS };
    for (const { id, steps } of SkillShowMgr.Ins.OrgData) {
        // Steps may share a time but not go back: 0, 300, 300 passes, 300, 0 fails.
        assert.ok(id < 1000 && steps.every(([time], i) => !i || time >= steps[i - 1][0]), `id and times of show ${id}`);
        for (const [, kind, ...params] of eventsOf(id)) {
            // Parameters are counted after the kind, so index 2 is the fifth column of the row. A
            // kind without an entry reads index -1, which is undefined, and skips the name check.
            const name = params[ANIMATION_AT[kind] ?? -1] as string | undefined;
            assert.ok(kinds[kind] && (!name || name in drawn), `show ${id}: kind ${kind} ${name}`);
            if (kind === 7 || kind === 16) assert.ok(name! in actions.object, `${name} has no action info`);
            if (kind === 25) assert.ok((params[0] as string) in recipes.sounds, `sound ${params[0]}`);
        }
    }
    for (const [type] of valuesOf<number[]>(s_buff_info.Ins.GetDicSet())) {
        // A buff may do without a show at either end, but one that is named must be found.
        for (const { tag, showskill_in, showskill_out } of Object.values(BuffEffectMgr.Ins.Query(s_buff_info.Ins.Query(type))!))
            assert.ok(tag in drawn && [showskill_in, showskill_out].every(show => !show || SkillShowMgr.Ins.Query(show)), `buff ${type}`);
    }
});
