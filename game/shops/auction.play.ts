import { player } from '#engine';
import { UIMgr } from '#core';
import { ATTR, AUCTION, AUCTION_MENU, AUCTION_SHARE_BASE, AuctionFlag, AuctionMgr, DAILY_GOAL, ITEM, MsgShop, SHOP, ui, WND } from '#game';
import { MsgMail, MsgML2 } from '#late';
import { held, type Play, type Plays } from '#play';

const BOOK = 61001001;
const EGG = 3201;

async function openHouse(p: Play, tab = 'family2'): Promise<void> {
    await p.visit('auction');
    await p.tap(WND.auction, tab);
}

async function bidOnFirst(p: Play, button: 'bid' | 'fix'): Promise<void> {
    await p.tap((await p.row(WND.auction, 'list'))[button]);
    await p.confirm();
}

async function asSecondPlayer(p: Play): Promise<void> {
    await p.switchAccount();
    await p.command('level 30', `item ${ITEM.premiumMoney} 2000`);
}

export default {
    samples: {
        [WND.auction]: { open: () => ui.openFor(WND.auction, AUCTION.world), mayDiffer: ['list'] },
        [WND.auctionSell]: {},
        [WND.auctionPreview]: {},
        [WND.auctionFilter]: {},
        [WND.auctionProceeds]: {},
        [WND.auctionSellPrompt]: () => UIMgr.Ins.OpenWindow(WND.auctionSellPrompt),
        [WND.auctionGuildFund]: () => ui.openFor(WND.auction, AUCTION.fund),
        [WND.auctionLog]: {
            async open(p) {
                ui.openFor(WND.auction, AUCTION.world);
                await bidOnFirst(p, 'fix');
                ui.openFor(WND.auctionLog, AUCTION.world, 2, 1);
            },
            mayDiffer: ['list'],
        },
    },
    ways: {
        'who is outbid gets his money back and a dot until he has seen the log; a buy-out brings the item': {
            play: async p => {
                await openHouse(p);
                await bidOnFirst(p, 'bid');
                await p.reads('你的出價最高', WND.auction);
                await asSecondPlayer(p);
                const premium = held(ITEM.premiumMoney);
                await openHouse(p);
                await bidOnFirst(p, 'bid');
                p.equal(premium - held(ITEM.premiumMoney), 110, 'The second bid');
                // The question was answered with its box ticked.
                await p.tap((await p.row(WND.auction, 'list', 1)).bid);
                await p.until(() => premium - held(ITEM.premiumMoney) > 110);
            },
            afterReload: async p => {
                await p.tap(WND.bottomBar, 'btCity');
                await p.lit(WND.mainCity, 'auction.flag');
                await p.tap(WND.mainCity, 'auction');
                await p.lit(WND.auction, 'record_red');
                await p.tap(WND.auction, 'record');
                await p.reads('已退款', WND.auctionLog);
                await p.picture('outbid');
                await p.dark(WND.auction, 'record_red');
                await p.dark(WND.mainCity, 'auction.flag');
                await p.tap(WND.auctionLog, 'close');
                const { type } = (await p.row(WND.auction, 'list')).data.goods;
                const [premium, owned] = [held(ITEM.premiumMoney), held(type)];
                await bidOnFirst(p, 'fix');
                p.equal([premium - held(ITEM.premiumMoney), held(type) > owned], [500, true]);
            },
        },

        'two players bid against each other, each on his own screen': {
            second: { role: 'veteran' },
            async play(p) {
                const bob = await p.secondPlayer(),
                    premium = held(ITEM.premiumMoney);
                for (const player of [p, bob]) {
                    await openHouse(player);
                    await bidOnFirst(player, 'bid');
                    await player.reads('你的出價最高', WND.auction);
                }
                // The highest bidder can't outbid himself.
                await bob.tap((await bob.row(WND.auction, 'list')).bid);
                await bob.reads('你的出價已是最高');
                // The open page tells the other player of the higher bid, and she has her money back.
                const lot = await p.row(WND.auction, 'list');
                await p.until(() => lot.state1.visible && !lot.state2.visible, 2, 'the higher bid');
                await p.lit(WND.auction, 'record_red');
                await p.picture('outbid at once');
                p.equal(held(ITEM.premiumMoney), premium, 'Her money');
                // The lot that she is asked about is still the one that she buys when the list moves up.
                await p.tap((await p.row(WND.auction, 'list', 1)).fix);
                await bidOnFirst(bob, 'fix');
                await p.confirm();
                await p.reads('購買成功');
                // A lot that is sold under her finger leaves its place to the next one, which she doesn't mean.
                const first = await p.row(WND.auction, 'list'),
                    { goodId } = first.data,
                    { x, y } = first.bid.localToGlobal(first.bid.width / 2, first.bid.height / 2);
                player.touch.begin(x, y, 0);
                await bidOnFirst(bob, 'fix');
                await p.until(() => first.data.goodId !== goodId);
                player.touch.end(x, y, 0);
                await p.reads('情況可能已經改變');
                p.equal(p.question(), undefined, 'The question');
            },
        },

        'a sale that comes while the seller is asked about the proceeds is asked about, too': {
            second: { role: 'veteran' },
            async play(p) {
                const bob = await p.secondPlayer(),
                    { auctionPremiumMoney } = ATTR,
                    buy = async () => {
                        await bob.tap((await bob.row(WND.auction, 'list', lot => lot.giftId === BOOK)).fix);
                        await bob.confirm();
                    };
                for (let i = 0; i < 2; i++) MsgML2.AskAuctionSell(BOOK).send();
                await openHouse(bob, 'family3');
                await buy();
                await p.until(() => AuctionMgr.Ins.GetSumMoney() === 1000);
                await p.command(`attr ${auctionPremiumMoney} ${AuctionMgr.Ins.proceedsCap - 1000}`);
                ui.openFor(WND.auctionProceeds);
                await p.tap(WND.auctionProceeds, 'btn_get');
                await buy();
                await p.until(() => AuctionMgr.Ins.GetSumMoney() === 2000);
                await p.confirm();
                p.equal(AuctionMgr.Ins.GetSumMoney(), 2000, 'What waits until the second yes');
                await p.picture('asked again');
                await p.confirm();
                await p.until(() => !AuctionMgr.Ins.GetSumMoney());
            },
        },

        'goods are put up, found by the filter and bought; the seller collects, and what is not sold comes back': {
            play: async p => {
                await openHouse(p, 'family3');
                for (const type of [BOOK, EGG]) {
                    await p.tap(WND.auction, 'on');
                    await p.tap(WND.auctionSell, 'title1');
                    await p.tap(await p.row(WND.auctionSell, 'sort_list1'));
                    await p.tap((await p.row(WND.auctionSell, 'list', it => it.good.itemType === type)).on);
                    await p.confirm();
                    await p.row(WND.auction, 'own_list', lot => lot.giftId === type);
                }
                await p.picture('listings');
                await p.tap(WND.auction, 'on_item');
                await p.reads('還可上架18件', WND.auctionPreview);
                for (const id of [WND.auctionPreview, WND.auction]) await p.tap(id, 'close');
                if (!p.isShown(WND.mainCity)) await p.tap(WND.bottomBar, 'btCity');
                await p.tap(WND.mainCity, 'recruit');
                await p.tap(WND.recruit, 'close');
                await p.tap(WND.auctionSellPrompt, 'go');
                await p.row(WND.auctionSell, 'list');
                await asSecondPlayer(p);
                await openHouse(p, 'family3');
                await p.picture('market');
                await p.tap(WND.auction, 'all1');
                await p.tap((await p.row(WND.auctionFilter, 'list', type => type === BOOK)).item_name);
                await p.tap(WND.auctionFilter, 'Btn_Yes');
                await p.until(() => p.part(WND.auction, 'list').listData.length === 1);
                await bidOnFirst(p, 'fix');
                p.equal(held(BOOK), 1, 'The bought book');
            },
            afterReload: async p => {
                const [premium, eggs] = [held(ITEM.premiumMoney), held(EGG)];
                await openHouse(p, 'family3');
                await p.tap(WND.auction, 'bt_a98');
                await p.picture('proceeds');
                await p.tap(WND.auction, 'get_monry');
                await p.tap(WND.auctionProceeds, 'btn_get');
                await p.confirm();
                await p.picture('collected');
                await p.command('away 481');
                p.equal([held(ITEM.premiumMoney) - premium, held(EGG) - eggs], [1000, 1]);
            },
        },

        'what a guild bids goes into its fund, which its active members share in the evening': async p => {
            ui.openFor(WND.auction, AUCTION.guild);
            // The only lot of the first page, found by its class. The next page begins with all of its own.
            await p.tap(WND.auction, 'all');
            await p.tap(await p.row(WND.auction, 'all_list', choice => choice.label === '外觀'));
            await bidOnFirst(p, 'fix');
            await p.gone(WND.auction, 'bt_a4');
            await bidOnFirst(p, 'fix');
            await p.command(`achieve ${DAILY_GOAL.guildWorship} 1`, `achieve ${DAILY_GOAL.guildCopies} 2`);
            await p.tap(WND.auction, 'family4');
            await p.shown(WND.auctionGuildFund);
            const share = () => Number(p.part(WND.auctionGuildFund, 'fh_title').text);
            await p.until(() => share() >= 1200 / AUCTION_SHARE_BASE);
            // A member buys while the page is open.
            const before = share();
            MsgML2.AskAuctionGet(AUCTION.guild, AuctionMgr.Ins.GetAuctionById(AUCTION.guild, 12)[0].goodId).send();
            await p.until(() => share() > before, 2, 'a larger share');
            // Other mail of the day may hold money, too.
            await p.command('time 2329');
            MsgMail.CreateTakeAllItem().send();
            await p.wait(500);
            const [premium, due] = [held(ITEM.premiumMoney), share()];
            await p.command('time 2331');
            MsgMail.CreateTakeAllItem().send();
            await p.until(() => held(ITEM.premiumMoney) === premium + due);
            await p.tap(WND.auction, 'family0');
            await p.gone(WND.auctionGuildFund);
            await p.row(WND.auction, 'auction_ruleG');
            await p.picture('sources');
        },

        'enough purchases of its members bring a guild a lot': async p => {
            const bought = () => AuctionMgr.Ins.GetPrg(AUCTION_MENU.guildBuying);
            // Neither a look at the world's lots nor her own purchase keeps the news from her.
            ui.openFor(WND.auction, AUCTION.world);
            await p.row(WND.auction, 'list');
            await p.tap(WND.auction, 'close');
            ui.openFor(WND.auction, AUCTION.guild);
            await p.wait(500);
            const before = bought();
            await p.close(WND.auction);
            await p.command(`item ${ITEM.guildContribution} 100000`);
            for (let good = 1; good <= 7; good++) MsgShop.CreateBuyItemReq(SHOP.guild, 1000 * SHOP.guild + good, 5).send();
            await p.until(() => AuctionFlag.Ins.GetFlagById(AUCTION.guild, AUCTION_MENU.guildBuying), 2, 'the mark of a new lot');
            ui.openFor(WND.auction, AUCTION.guild);
            await p.until(() => bought() === before + 35);
            await p.row(WND.auction, 'list', it => it.giftId === 1601);
        },
    },
} satisfies Plays;
