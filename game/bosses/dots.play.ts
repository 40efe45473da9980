import { anyDotLit, COPY_TAB, Flag, FLAG, ui, WND } from '#game';
import type { Plays } from '#play';

const isLit = (dot: number, key?: number) => (key ? !!Flag.Get(dot, key) : anyDotLit([dot]));

export default {
    ways: {
        'the dots of bosses go when the player has used what they mark': {
            commands: ['time 1200', 'hunts 1'],
            play: async p => {
                await p.pauseFights();
                if (p.question()) await p.confirm();
                await p.until(() => isLit(FLAG.bossPeople) && isLit(FLAG.huntBoss, 2));
                await p.command('hunts 0');
                await p.until(() => !isLit(FLAG.bossPeople) && !isLit(FLAG.huntBoss, 2));

                await p.command('huntpoints 10');
                await p.until(() => isLit(FLAG.huntBoss, 1));
                ui.openFor(WND.huntAchievements);
                await p.tap(WND.huntAchievements, 'one_award');
                await p.until(() => !isLit(FLAG.huntBoss, 1));
                await p.close(WND.huntAchievements);

                ui.openFor(WND.activityMapHub, COPY_TAB.personalBoss);
                await p.lit(WND.activityMapHub, 'bt6.flag');
                await p.tap(WND.bossHall, 'bt_one_key');
                await p.gone(WND.bossHall, 'bt_one_key');
            },
        },
    },
} satisfies Plays;
