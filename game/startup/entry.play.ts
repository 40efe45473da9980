import type { Plays } from '#play';
import { ATTR, VQComAttrMgr, WND } from '#game';

const playerId = () => VQComAttrMgr.Ins.Query(ATTR.id, 0, 0);

export default {
    ways: {
        'a veteran enters and idles, and the next account plays a role of its own': async p => {
            await p.shown(WND.bottomBar);
            await p.wait(15000);
            const first = playerId();
            await p.switchAccount();
            await p.wait(5000);
            p.equal(playerId() === first, false, 'The same role');
        },
    },
} satisfies Plays;
