import type { Plays } from '#play';
import { ATTR, BsnsSerInfoMgr, CHOICE, ownAttr, SessionMgr, VQShopMgr, WND, WndSweepConfirm } from '#game';

const playerId = () => ownAttr(ATTR.id);

export default {
    ways: {
        'a veteran enters and idles, and the next account plays a role of its own': async p => {
            await p.shown(WND.bottomBar);
            await p.wait(15000);
            const first = playerId();
            SessionMgr.Ins.setSession(CHOICE.bid, false);
            const shops = VQShopMgr.Ins,
                { OnLoginEnd: start } = shops;
            let day = 0;
            shops.OnLoginEnd = () => {
                day = BsnsSerInfoMgr.Ins.OpenDay;
                start.call(shops);
            };
            await p.switchAccount();
            await p.wait(5000);
            p.equal(playerId() === first, false, 'The same role');
            p.equal(WndSweepConfirm.Ins.needCheck(CHOICE.bid), true, 'Asked again');
            p.equal(day > 0, true, 'That the server had told its day before the red dots started');
        },
    },
} satisfies Plays;
