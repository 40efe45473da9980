import { anyDotLit, BattleMgr, COPY_TAB, Flag, FLAG, HUNT_DOT, s_map, ui, WND, WORLD_MAP_TAB } from '#game';
import type { Plays } from '#play';

/** The stage from which on areas have bosses. */
const FIRST_AREA = 100006;
const isLit = (dot: number, key?: number) => (key ? !!Flag.Get(dot, key) : anyDotLit([dot]));

export default {
    ways: {
        'the bosses of areas have no dot until the player has reached the first area': {
            role: 'novice',
            commands: ['guide', 'level 60', 'time 1200'],
            play: async p => {
                await p.pauseFights();
                ui.openFor(WND.worldMap, WORLD_MAP_TAB.areaBosses);
                await p.reads('到達霧隱林後才能挑戰');
                p.equal(isLit(FLAG.bossPeople), false, 'The dot');
                await p.picture('locked areas');
                await p.close(WND.worldMap);
                await p.command('boss 200006');
                BattleMgr.Ins.TryEnterMap(s_map.Ins.Query(FIRST_AREA)!);
                await p.until(() => isLit(FLAG.bossPeople));
            },
        },
        'the dots of bosses go when the player has used what they mark': {
            commands: ['time 1200', 'hunts 1'],
            play: async p => {
                await p.pauseFights();
                if (p.question()) await p.confirm();
                await p.until(() => isLit(FLAG.bossPeople) && isLit(FLAG.huntBoss, HUNT_DOT.fight));
                await p.command('hunts 0');
                await p.until(() => !isLit(FLAG.bossPeople) && !isLit(FLAG.huntBoss, HUNT_DOT.fight));

                await p.command('huntpoints 10');
                await p.until(() => isLit(FLAG.huntBoss, HUNT_DOT.award));
                // The hall is shut at night; the way to the award leads over the boxes.
                await p.command('time 2230');
                await p.wait(500);
                if (p.question()) await p.confirm();
                ui.openFor(WND.guild);
                await p.lit(WND.guild, 'slbx_g.flag');
                await p.dark(WND.guild, 'Familyboss.flag');
                await p.tap(WND.guild, 'slbx_g');
                await p.lit(WND.huntBoxes, 'grjl_flag');
                await p.tap(WND.huntBoxes, 'grjl');
                await p.tap(WND.huntAchievements, 'one_award');
                await p.until(() => !isLit(FLAG.huntBoss, HUNT_DOT.award));
                for (const id of [WND.huntAchievements, WND.huntBoxes, WND.guild]) await p.close(id);

                ui.openFor(WND.activityMapHub, COPY_TAB.personalBoss);
                await p.lit(WND.activityMapHub, 'bt6.flag');
                await p.tap(WND.bossHall, 'bt_one_key');
                await p.gone(WND.bossHall, 'bt_one_key');
            },
        },
    },
} satisfies Plays;
