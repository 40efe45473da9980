import { frameLoop } from '#engine';
import { BsnsSerInfoMgr, DAY_MS, HOUR_SECONDS, SECOND_MS, SerTimeMgr, WND } from '#game';
import type { Plays } from '#play';

/** How far the client's clock has moved against the device's since then, in units of 5 s. */
const moved = (since: number) => Math.round((SerTimeMgr.Ins.TimeDifValve - since) / (5 * SECOND_MS));

export default {
    ways: {
        'after two nights that nobody saw, and after a lost connection, the time and the day are right at once': {
            play: async p => {
                const { OpenDay: day } = BsnsSerInfoMgr.Ins,
                    first = SerTimeMgr.Ins.TimeDifValve;
                // What the server says meanwhile still arrives.
                frameLoop.pause();
                await p.wait(2 * DAY_MS, HOUR_SECONDS * SECOND_MS);
                frameLoop.resume();
                await p.wait(100);
                p.equal([moved(first), BsnsSerInfoMgr.Ins.OpenDay], [0, day + 2], 'The error of the clock, and the day');

                await p.silenceServer(true);
                await p.command('day');
                await p.wait(9 * SECOND_MS);
                await p.dropConnection();
                await p.tap(WND.connectionLost, 'Btn_Yes');
                await p.gone(WND.connectionLost);
                await p.wait(300);
                const told = SerTimeMgr.Ins.TimeDifValve;
                await p.wait(20 * SECOND_MS, 100);
                p.equal([moved(told), BsnsSerInfoMgr.Ins.OpenDay], [0, day + 3], 'The error of the clock, and the day');
            },
        },
    },
} satisfies Plays;
