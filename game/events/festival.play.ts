import { BsnsSerInfoMgr, RANK_TYPE, ui, WND } from '#game';
import { held, type Plays } from '#play';

const [TICKET, COIN] = [14500000, 14500001];
const tab = (hub: typeof WND.festivalHub | typeof WND.secondFestivalHub, key: number) => () => ui.openFor(hub, key);
const first = (key: number) => tab(WND.festivalHub, key),
    second = (key: number) => tab(WND.secondFestivalHub, key);

export default {
    samples: {
        // A strip moves on by itself.
        [WND.festivalHub]: { open: first(1), mayDiffer: ['list'] },
        [WND.festivalIndex]: { open: first(1), mayDiffer: ['list'] },
        [WND.festivalLogin]: first(2),
        [WND.festivalDailyRecharge]: first(3),
        [WND.festivalCollectShop]: first(4),
        [WND.festivalLottery]: first(5),
        [WND.festivalPointShop]: first(6),
        [WND.festivalDrawRank]: first(9),
        [WND.festivalDrawRankAwards]: () => ui.openFor(WND.festivalDrawRankAwards, RANK_TYPE.festivalDraws),
        [WND.festivalRechargeCounts]: first(10),
        [WND.secondFestivalHub]: { open: second(1), mayDiffer: ['list'] },
        [WND.secondFestivalIndex]: { open: second(1), mayDiffer: ['list'] },
        [WND.secondFestivalLogin]: second(2),
        [WND.secondFestivalDailyRecharge]: second(3),
        [WND.secondFestivalCollectShop]: second(7),
        [WND.secondFestivalLottery]: second(5),
        [WND.secondFestivalPointShop]: second(8),
        [WND.secondFestivalDrawRank]: second(9),
        [WND.secondFestivalDrawRankAwards]: () => ui.openFor(WND.secondFestivalDrawRankAwards, RANK_TYPE.festivalDraws),
        [WND.secondFestivalRechargeCounts]: second(10),
        [WND.seasonalShop]: second(11),
    },
    ways: {
        'all that is announced is fetched at the login and again at midnight, for its dots and countdowns': async p => {
            const acts = BsnsSerInfoMgr.Ins,
                isFetched = () => Object.keys(acts.GetAllActType()).every(type => !acts.NeedRefreshContent(Number(type)));
            await p.until(isFetched);
            await p.command('day');
            await p.wait(1000);
            await p.until(isFetched);
        },
        'the festival gives for logins and payments, draws, exchanges and ranks': {
            async play(p) {
                await p.visit('jrhd');
                const hub = p.isShown(WND.festivalHub) ? WND.festivalHub : WND.secondFestivalHub;
                p.equal(p.isShown(hub), true, 'Whether a festival is open');
                ui.openFor(WND.festivalHub, 2);
                const today = await p.row(WND.festivalLogin, 'award_list', row => row.canGet);
                const tickets = held(TICKET);
                await p.tap(today.get);
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                p.equal(held(TICKET), tickets + 1, 'Tickets after the login gift');

                ui.openFor(WND.festivalHub, 5);
                await p.tap(WND.festivalLottery, 'start2');
                await p.wait(1500);
                await p.picture('spin');
                await p.shown(WND.drawResult);
                await p.close(WND.drawResult);
                p.equal(held(TICKET), tickets - 9, 'Tickets after ten draws');
                await p.reads('抽獎10次', WND.festivalLottery);

                ui.openFor(WND.festivalHub, 9);
                await p.reads('抽獎10次', WND.festivalDrawRank);
                await p.wait(600);
                await p.picture('ranking');
                await p.tap(WND.festivalDrawRank, 'look');
                await p.shown(WND.festivalDrawRankAwards);
                await p.close(WND.festivalDrawRankAwards);

                ui.openFor(WND.festivalHub, 4);
                await p.tap((await p.row(WND.festivalCollectShop, 'award_list')).buy);
                await p.until(() => held(TICKET) === tickets - 8);

                const coins = held(COIN);
                ui.openFor(WND.festivalHub, 6);
                await p.wait(600);
                await p.tap((await p.row(WND.festivalPointShop, 'award_list')).buy);
                await p.until(() => held(COIN) === coins - 20);

                ui.openFor(WND.festivalHub, 3);
                const offer = () => p.row(WND.festivalDailyRecharge, 'award_list');
                await p.tap((await offer()).get);
                await p.confirm();
                await p.wait(1000);
                await p.tap((await offer()).get);
                await p.shown(WND.drawResult);
            },
        },
    },
} satisfies Plays;
