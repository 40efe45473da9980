import type { Plays } from '#play';
import { ATTR, ownAttr, SessionMgr, WND, WndSweepConfirm } from '#game';

const QUESTION = 1;
const playerId = () => ownAttr(ATTR.id);

export default {
    ways: {
        'a veteran enters and idles, and the next account plays a role of its own': async p => {
            await p.shown(WND.bottomBar);
            await p.wait(15000);
            const first = playerId();
            SessionMgr.Ins.setSession(QUESTION, false);
            await p.switchAccount();
            await p.wait(5000);
            p.equal(playerId() === first, false, 'The same role');
            p.equal(WndSweepConfirm.Ins.needCheck(QUESTION), true, 'Asked again');
        },
    },
} satisfies Plays;
