import type { Plays } from '#play';
import { ATTR, CHOICE, ownAttr, SessionMgr, WND, WndSweepConfirm } from '#game';

const playerId = () => ownAttr(ATTR.id);

export default {
    ways: {
        'a veteran enters and idles, and the next account plays a role of its own': async p => {
            await p.shown(WND.bottomBar);
            await p.wait(15000);
            const first = playerId();
            SessionMgr.Ins.setSession(CHOICE.bid, false);
            await p.switchAccount();
            await p.wait(5000);
            p.equal(playerId() === first, false, 'The same role');
            p.equal(WndSweepConfirm.Ins.needCheck(CHOICE.bid), true, 'Asked again');
        },
    },
} satisfies Plays;
