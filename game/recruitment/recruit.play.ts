import type { Button } from '#engine';
import { WND_INFO } from '#core';
import {
    ATTR,
    GOAL,
    GodKingAltarMgr,
    GodMerMgr,
    HALL_TAB,
    ITEM,
    ownAttr,
    PlayerMainMgr,
    s_card,
    s_item_type,
    SHOP,
    ui,
    VQComStr,
    WND,
} from '#game';
import { RECRUIT_TIP, WndGMRecruit } from '#late';
import { held, type Play, type Plays } from '#play';
import { TEXT } from '#texts';

/** A god at his top star, his chips, and those of another one at her top star. */
const [ARCHER, ARCHER_CHIP, HEALER_CHIP] = [24000005, 60505, 60503];

const gods = () => GodMerMgr.Ins;

async function enter(p: Play, building = 'recruit'): Promise<void> {
    PlayerMainMgr.Ins.StopAtkDB();
    await p.visit(building);
}

async function skipShows(p: Play): Promise<void> {
    await p.tap(WND.recruitLeadIn, 'tg');
    await p.shown(WND.drawResult);
    await p.wait(4000);
}

export default {
    samples: {
        [WND.recruitShow]: { open: p => (ui.openFor(WND.recruitShow, 24200001), p.wait(3000)), mayDiffer: ['new'] },
        [WND.recruitLeadIn]: { open: () => ui.openFor(WND.recruitLeadIn), spare: true },
        [WND.recruitVipTip]: () => ui.openFor(WND.recruitVipTip, RECRUIT_TIP.altar),
        [WND.recruitPurchase]: () => ui.openFor(WND.recruitPurchase, 10, 3, ITEM.recruitTicket),
        [WND.extraRecruitPreview]: () => ui.openFor(WND.extraRecruitPreview, 3),
        [WND.drawOdds]: () => ui.openFor(WND.drawOdds, 1),
        [WND.godMercenaryAchievements]: () => ui.openFor(WND.welfareHall, HALL_TAB.godMercenaryGoals),
        [WND.callList]: () => ui.openFor(WND.callList, SHOP.mateCalls),
        [WND.callDiscounts]: () => ui.openFor(WND.welfareHall, HALL_TAB.callDiscounts),
        [WND.callTabs]: () => ui.openFor(WND.callTabs, 0),
        [WND.mateCall]: () => ui.openFor(WND.callTabs, 0),
        [WND.godMercenaryCall]: () => ui.openFor(WND.callTabs, 1),
        [WND.callCostShort]: () => ui.openFor(WND.callCostShort, s_item_type.Ins.Query(ITEM.callItem)!, 25, SHOP.mateCalls, 204004),
        [WND.godKingDecompose]: () => ui.openFor(WND.godKingDecompose, 60503),
    },
    ways: {
        'a first recruit is presented as new; the free draw, the question and the skipped shows': {
            role: 'novice',
            commands: ['level 30', 'item 101 50000', 'item 100 9000'],
            play: async p => {
                await enter(p);
                await p.shown(WND.recruit);
                const money = held(ITEM.money),
                    premium = held(ITEM.premiumMoney);
                await p.tap(WND.recruit, 'jc_bt1');
                await p.shown(WND.recruitLeadIn);
                await p.shown(WND.recruitShow, 'new');
                await p.wait(3000);
                await p.tapAt(360, 640);
                await p.shown(WND.drawResult);
                p.equal(money - held(ITEM.money), 20000, 'The price');
                const won = s_card.Ins.QueryByActItem([1, 2, 3, 4, 5, 6, 7].map(n => 60000 + n).find(held)!)!.id;
                await p.close(WND.drawResult);
                await p.close(WND.recruit);
                await p.openGod(won);
                await p.tap(WND.godMercenaryInfo, 'activate');
                await p.until(() => gods().IsCardActive(won));
                await p.wait(3000);
                for (const id of [WND.godMercenaryMain, WND.godMercenaryHub]) await p.close(id);

                // The level gift has brought tickets, which would pay and light the dot.
                await p.command(`item ${ITEM.recruitTicket} -${held(ITEM.recruitTicket)}`);
                await enter(p);
                await p.lit(WND.recruit, 'gj_flag1');
                await p.tap(WND.recruit, 'gj_bt2');
                await p.confirm();
                await skipShows(p);
                await p.close(WND.drawResult);
                p.equal(p.part(WND.recruit, 'gj_bt2').label, '1500', 'What is taken without a question now');
                await p.tap(WND.recruit, 'skip_fight');
                await p.tap(WND.recruit, 'gj_bt1');
                await p.shown(WND.drawResult);
                await p.reads('後免費', WND.recruit);
                await p.dark(WND.recruit, 'gj_flag1');
                p.equal(premium - held(ITEM.premiumMoney), 1500, 'Ten draws at the price of the week, and the free one');
                await p.wait(3000);
                await p.tap(WND.drawResult, 'call');
                await p.confirm();
                await p.until(() => gods().GetLotteryConut(1, 3) === 12);
                await p.reads('121/1000', WND.recruit);
                await p.reads('24/100', WND.recruit);
                p.equal(p.part(WND.recruit, 'zh_num').text, '8');
            },
            afterReload: async p => p.equal([gods().GetLotteryConut(1, 3), ownAttr(ATTR.freeRecruits)], [12, 0]),
        },

        'after a yes that can’t be paid, the buttons name what the next tap takes': {
            role: 'novice',
            commands: ['level 30'],
            play: async p => {
                await enter(p);
                await p.command(`item ${ITEM.recruitTicket} -${held(ITEM.recruitTicket)}`, `item 100 -${held(ITEM.premiumMoney)}`);
                await p.tap(WND.recruit, 'gj_bt2');
                await p.confirm();
                await p.confirm(false);
                p.equal(p.part(WND.recruit, 'gj_bt2').label, '1500');
            },
        },

        'the free draw of the best order looks open below its level, until it is taken': {
            role: 'novice',
            commands: ['level 20'],
            play: async p => {
                // Jumps lead there before the hall in the city opens.
                ui.openFor(WND.recruit);
                await p.shown(WND.recruit);
                const refusals = () => [1, 2].map(n => !!p.part<Button>(WND.recruit, `gj_bt${n}`).refusal);
                p.equal(refusals(), [false, true]);
                await p.picture('free');
                await p.tap(WND.recruit, 'gj_bt1');
                await skipShows(p);
                await p.close(WND.drawResult);
                p.equal(refusals(), [true, true]);
            },
        },

        'the extra recruit and the altar need their VIP levels and points': {
            role: 'novice',
            commands: ['level 30', 'recruit 1000 100'],
            play: async p => {
                await enter(p);
                await p.tap(WND.recruit, 'zhaomu');
                await p.tap(WND.recruitVipTip, 'close2');
                await p.tap(WND.recruit, 'zhaomu1');
                await p.reads('再儲值$29.99即可升至榮耀VIP4', WND.recruitVipTip);
                await p.tap(WND.recruitVipTip, 'close2');
                await p.command(`attr ${ATTR.vipLevel} 4`);
                await p.tap(WND.recruit, 'zhaomu');
                await p.tap((await p.row(WND.extraRecruit, 'ring', 0)).ck);
                await p.tap(WND.extraRecruitPreview, 'close');
                await p.tap(WND.extraRecruit, 'card1');
                await skipShows(p);
                p.equal([gods().GetAllExtraLotteryConut(), p.isShown(WND.extraRecruit)], [0, false]);
                await p.close(WND.drawResult);

                await p.tap(WND.recruit, 'zhaomu1');
                await p.tap(WND.altar, 'item1');
                await p.tap((await p.row(WND.altarCardChoice, 'list', 0)).Btn_Yes);
                await p.reads('赤霄武神', WND.altar);
                await p.wait(500);
                await p.picture('altar');
                await p.tap(WND.altar, 'Btn_zaohuang');
                await skipShows(p);
                await p.close(WND.drawResult);
                p.equal([gods().GetCallInfo().Lev, gods().GetCallInfo().Score], [2, 0]);
                await p.tap(WND.altar, 'Btn_zaohuang');
                await p.tap((await p.row(WND.itemSources, 'list')).parts.go);
                await p.gone(WND.altar);

                await p.command('recruit 0 1000');
                await p.tap(WND.recruit, 'zhaomu1');
                await p.tap(WND.altar, 'Btn_zaohuang');
                await p.until(() => held(s_card.Ins.QueryPiece(gods().GetCallInfo().PreCardID)) === 20, 5, 'Chips for a card that is held');
            },
        },

        'calls are bought once, and premium money makes up for call items': async p => {
            PlayerMainMgr.Ins.StopAtkDB();
            await p.openGod(24100001);
            await p.tap(await p.row(WND.godMercenaryMain, 'list', ([id]) => id === 24100009));
            await p.tap(WND.godMercenaryInfo, 'gowhere');
            await p.close(WND.recruit);
            await p.tap(WND.auctionSellPrompt, 'close');
            await p.tap(await p.row(WND.godMercenaryMain, 'list', ([id]) => id === 24100010));
            await p.tap(WND.godMercenaryInfo, 'gowhere');
            await p.tap(WND.callList, 'bt_get');
            await p.tap(WND.recruitLeadIn, 'tg');
            p.equal([held(60110), (await p.row(WND.callList, 'list', 0)).is_got.visible], [1, true]);
            await p.close(WND.callList);
            for (const id of [WND.godMercenaryMain, WND.godMercenaryHub]) await p.close(id);
            await enter(p);
            await p.tap(WND.recruit, 'calls');
            await p.shown(WND.mateCall);
            await p.close(WND.guidePrompt);
            await p.tap(WND.mateCall, 'rbt_mer3');
            await p.reads(`${held(ITEM.callItem)}/25`, WND.mateCall);
            const left = held(ITEM.premiumMoney) - (25 - held(ITEM.callItem)) * 140;
            await p.tap(WND.mateCall, 'bt_get');
            await p.tap(WND.callCostShort, 'btnbuy');
            await p.tap(WND.recruitLeadIn, 'tg');
            p.equal([held(60113), held(ITEM.callItem), held(ITEM.premiumMoney)], [1, 0, left]);
            await p.tap(WND.callTabs, 'rbt_shop_1');
            await p.reads('焚天戰將', WND.godMercenaryCall);
            await p.gone(WND.mateCall);
            const spar = held(ITEM.godKingSpar);
            await p.command('card 24100005');
            await p.tap(WND.godMercenaryCall, 'bt_get');
            await p.reads(VQComStr.Ins.Get(TEXT.godAlreadySummoned));
            p.equal(held(ITEM.godKingSpar), spar, 'The spar of a player who has the god already');
        },

        'a login day is claimed, and a later one says when it comes': {
            role: 'novice',
            play: async p => {
                ui.openFor(WND.welfareHall, HALL_TAB.loginGifts);
                const first = await p.row(WND.godMercenaryAchievements, 'award_list', 0),
                    { goal } = first;
                await p.reads(VQComStr.Ins.Format(TEXT.claimableInDays, 2), WND.godMercenaryAchievements);
                await p.tap(first.get);
                await p.until(() => goal.IsDone());
            },
        },

        'spare chips become spar, which calls at the god king altar': async p => {
            await enter(p, 'swjt');
            await p.tap(WND.godKingAltar, 'spar');
            const spar = held(ITEM.godKingSpar),
                row = await p.row(WND.godKingSpar, 'list', 0),
                chips = held(row.data);
            await p.tap(row.devote);
            await p.tap(WND.godKingDecompose, 'stepper.sub1');
            await p.picture('some chips');
            await p.tap(WND.godKingDecompose, 'sure');
            await p.confirm();
            await p.gone(WND.godKingDecompose);
            p.equal(held(ITEM.godKingSpar), spar + chips - 1);
            await p.tap(WND.godKingSpar, 'zhaomu1');
            await p.lit(WND.godKingAltar, 'award_flag');
            await p.tap(WND.godKingAltar, 'award');
            await p.tap(WND.godKingAltarAward, 'swlb_lq');
            await p.shown(WND.drawResult);
            await p.close(WND.drawResult);
            await p.dark(WND.godKingAltar, 'award_flag');
            await p.tap(WND.godKingAltar, 'call');
            await p.until(() => GodKingAltarMgr.Ins.score === 200 && !GodKingAltarMgr.Ins.callsLeft);
        },

        'one key takes spare chips apart, and those that their gods still need after a question': {
            commands: [`card ${ARCHER} 1000`],
            play: async p => {
                await enter(p, 'swjt');
                await p.tap(WND.godKingAltar, 'spar');
                const needed = held(HEALER_CHIP);
                await p.picture('chips');
                await p.tap(WND.godKingSpar, 'one_devote');
                await p.until(() => !held(ARCHER_CHIP));
                p.equal(held(HEALER_CHIP), needed, 'Chips that a god still needs');
                await p.wait(1000);
                await p.tap(WND.godKingSpar, 'one_devote');
                await p.picture('question');
                // More chips come meanwhile: the yes is only for those that were named.
                await p.command(`item ${HEALER_CHIP}`);
                await p.confirm();
                await p.reads(`x${needed + 1}仍有用處`);
                await p.confirm(false);
                p.equal(held(HEALER_CHIP), needed + 1, 'Chips after a no');
                await p.tap(WND.godKingSpar, 'one_devote');
                await p.confirm();
                await p.until(() => !held(HEALER_CHIP));
                await p.picture('nothing left');
            },
        },

        'the palace turns its carousel and trades souls for a god king': async p => {
            await enter(p, 'swdt');
            await p.reads('曜日神王', WND.godKingPalace);
            await p.reads('開天闢地的第一縷日光', WND.godKingPalace);
            await p.tap(WND.godKingPalace, 'btn_buy');
            await p.shown(WND.drawResult);
            await p.close(WND.drawResult);
            await p.tap(WND.godKingPalace, 'bth_jh');
            await p.until(() => held(60201) === 1);
        },

        'the ring layout draws at the order in front, logs the cards, and leads to the award for opening an order': async p => {
            WND_INFO[WND.recruit] = { ...WND_INFO[WND.recruit], cls: WndGMRecruit, skin: WndGMRecruit.skin };
            WndGMRecruit.Ins.openFor();
            await p.shown(WND.recruit);
            await p.wait(500);
            await p.tap(await p.row(WND.recruit, 'ring', 1));
            await p.wait(500);
            await p.picture('ring');
            p.equal(p.part(WND.recruit, 'ring').GetActIndex(), 1, 'The order in front');
            await p.tap(WND.recruit, 'ten');
            await p.until(() => gods().GetLotteryConut(1, 1) === 10);
            await skipShows(p);
            await p.close(WND.drawResult);
            await p.row(WND.recruit, 'log', 0);
            await p.command(`achieve ${GOAL.secondRecruitOrder} 999`);
            await p.tap(WND.recruit, 'go1');
            await p.lit(WND.recruitUnlock, 'receive_flag');
            await p.tap(WND.recruitUnlock, 'receive');
            await p.shown(WND.recruitUnlock, 'got');
        },
    },
} satisfies Plays;
