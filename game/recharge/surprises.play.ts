import { SurpriseGiftMgr } from '#late';
import { ITEM, ui, USER_DATA, UserDataMgr, WND } from '#game';
import { held, type Play, type Plays } from '#play';

const PET = 3000059;

/** Opens the window of a line whose offer the server has just made. */
const offer = (line: number, wnd: number, step = 1) => ({
    async open(p: Play) {
        await p.command(`surprise ${line} ${step}`);
        await p.until(() => SurpriseGiftMgr.Ins.good(line));
        ui.openFor(wnd, line === 8 ? PET : 0);
    },
    mayDiffer: ['time'],
});

/** Recharges for the first time, and waits an hour for the second offer, which is of line 5. */
async function earnFirstOffer(p: Play): Promise<void> {
    await p.pauseFights();
    await p.command('pay 1');
    await p.close(WND.vipLevelUp);
    await p.command('away 65');
    await p.until(() => SurpriseGiftMgr.Ins.canShow(5));
}

export default {
    samples: {
        [WND.surpriseGift1]: offer(1, WND.surpriseGift1),
        [WND.surpriseGift2]: offer(2, WND.surpriseGift2),
        [WND.surpriseGift3]: offer(3, WND.surpriseGift3, 2),
        [WND.surpriseGift4]: offer(4, WND.surpriseGift4),
        [WND.surpriseGift5]: offer(5, WND.surpriseGift5, 3),
        [WND.surpriseGift6]: offer(6, WND.surpriseGift6, 2),
        [WND.surpriseGift7]: offer(7, WND.surpriseGift7, 2),
        [WND.surpriseGift8]: offer(8, WND.surpriseGift8),
    },
    ways: {
        'a minute after the first recharge an offer is announced; it is paid, claimed, and its icon goes': {
            role: 'novice',
            commands: ['guide', 'level 20'],
            async play(p) {
                // Nothing is announced while the hand points at a boss.
                await p.pauseFights();
                await p.command('pay 1');
                await p.close(WND.vipLevelUp);
                await p.wait(58000);
                p.equal(SurpriseGiftMgr.Ins.canShow(1), false);
                await p.wait(4000);
                await p.reads('旅途補給', WND.confirm);
                await p.confirm();
                await p.tap(WND.surpriseGift1, 'page.buy');
                await p.confirm();
                await p.until(() => SurpriseGiftMgr.Ins.canGet(1));
                await p.reads('領取', WND.surpriseGift1);
                await p.gone(WND.surpriseGift1, 'page.time_g');
                await p.wait(600);
                await p.tap(WND.surpriseGift1, 'page.buy');
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                await p.gone(WND.surpriseGift1);
                p.equal(SurpriseGiftMgr.Ins.canShow(1), false);
            },
        },
        'the first offer of a line is announced as it comes': {
            role: 'novice',
            commands: ['guide', 'level 20'],
            async play(p) {
                await earnFirstOffer(p);
                await p.reads('升級好禮', WND.confirm);
                await p.confirm();
                await p.shown(WND.surpriseGift5);
            },
        },
        'no question comes for an offer that was looked at, and the yes to one that has ended says so': {
            role: 'novice',
            commands: ['guide', 'level 20'],
            async play(p) {
                await earnFirstOffer(p);
                ui.openFor(WND.surpriseGift5);
                await p.shown(WND.surpriseGift5);
                await p.close(WND.surpriseGift5);
                await p.wait(10000);
                p.equal(p.question(), undefined, 'The question');
                await p.command('away 61');
                await p.until(() => p.question());
                await p.command('away 61');
                await p.confirm();
                await p.reads('情況可能已經改變');
            },
        },
        'the details of a pet on offer come in front of the offer': async p => {
            await p.command('surprise 4');
            await p.until(() => SurpriseGiftMgr.Ins.good(4));
            ui.openFor(WND.surpriseGift4);
            await p.tap(WND.surpriseGift4, 'page.detail');
            await p.shown(WND.petTraining);
            await p.gone(WND.surpriseGift4);
        },
        'an offer for premium money asks first, and is gone once it is bought': {
            async play(p) {
                UserDataMgr.Ins.SetData(USER_DATA.surprise5, 1);
                await p.command('surprise 5');
                await p.until(() => SurpriseGiftMgr.Ins.canShow(5));
                const before = held(ITEM.premiumMoney);
                ui.openFor(WND.surpriseGift5);
                await p.tap(WND.surpriseGift5, 'page.buy');
                await p.confirm();
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                p.equal(before - held(ITEM.premiumMoney), 120);
                p.equal(SurpriseGiftMgr.Ins.canShow(5), false);
            },
        },
    },
} satisfies Plays;
