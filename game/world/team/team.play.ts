import { Observer, WorldInfoMgr } from '#core';
import { BattleMgr, EVT_FORMATION, PlayerMainMgr, ROLE_ACT, RUN_FOR, s_map, type MapRoleBase } from '#game';
import type { Plays } from '#play';

/** The ground of this stage has two variants. */
const LOOP_STAGE = 100003;

const apart = (a: MapRoleBase, x: number, y: number) => Math.hypot(a.worldX - x, a.worldY - y);

export default {
    ways: {
        'the hero patrols, goes where the player taps, and his followers come to stand beside him': async p => {
            const team = PlayerMainMgr.Ins,
                { hero, pet } = team.heroTeam,
                world = WorldInfoMgr.Ins;
            await p.until(() => hero.CheckAct(ROLE_ACT.run));
            team.StopAtkDB();
            await p.until(() => BattleMgr.Ins.CanRun());
            const [x, y] = [world.StageToWorld_X(380), world.StageToWorld_Y(820)];
            await p.tapAt(380, 820);
            await p.until(() => !hero.IsInBusy && apart(hero, x, y) < 80);
            await p.until(() => pet.CheckAct(ROLE_ACT.idle) && apart(pet, hero.worldX, hero.worldY) < 100);
            await p.picture('team');
            // The pet also follows the hero when the team was built anew.
            Observer.dispatchEvent(EVT_FORMATION);
            await p.wait(100);
            team.RunToFor(hero.worldX, hero.worldY - 600, RUN_FOR.nothing);
            await p.until(() => !hero.IsInBusy && apart(pet, hero.worldX, hero.worldY) < 300);
        },
        'the gate at the end of the path leads to the other variant of the stage': async p => {
            const team = PlayerMainMgr.Ins,
                battle = BattleMgr.Ins;
            battle.EnterMapImm(s_map.Ins.Query(LOOP_STAGE)!);
            const gate = await p.until(() => team.gatePos);
            await p.until(() => team.isPreEnterMap, 900);
            p.equal(apart(team.hero, gate.x, gate.y) < 20, true, 'The hero stands in the gate');
            await p.picture('gate');
            await p.until(() => battle.txmIndex === 1 && team.gatePos, 120);
        },
    },
} satisfies Plays;
